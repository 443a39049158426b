// A typed line: names, and the numbers that debug keys ask for. Pads type as well.
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

bool GalUS::US_LineInput(int /*x*/, int /*y*/, std::string & /*text*/, bool /*escok*/, int /*maxchars*/,
                         int /*maxwidth*/) {
    not_ported("US_LineInput");
}

}  // namespace vedezu
