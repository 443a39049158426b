// The pointer is away meanwhile.
#include "games/dreams/game/drm_us.h"

namespace dreams {

bool DrmUS::US_LineInput(int /*x*/, int /*y*/, std::string & /*text*/, bool /*escok*/, int /*maxchars*/,
                         int /*maxwidth*/) {
    not_ported("US_LineInput");
}

}  // namespace dreams
