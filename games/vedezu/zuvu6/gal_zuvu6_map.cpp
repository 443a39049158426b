// Zuvu 6's world map.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

void GalZuvu6::CK6_MapMiscFlagsCheck(CK_object & /*zuvu*/) {}  // still to be written

}  // namespace vedezu
