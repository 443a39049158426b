// Zuvu 5's world map.
#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

void GalZuvu5::CK5_MapMiscFlagsCheck(CK_object & /*zuvu*/) {}  // still to be written

}  // namespace vedezu
