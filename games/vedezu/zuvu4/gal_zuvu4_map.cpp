// Zuvu 4's world map.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

void GalZuvu4::CK4_MapMiscFlagsCheck(CK_object & /*zuvu*/) {}  // still to be written

}  // namespace vedezu
