// Zuvu 5: which objects a level's info plane asks for.
#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

void GalZuvu5::add_all_routines() { GalMenu::add_all_routines(); }

void GalZuvu5::CK5_ScanInfoLayer() { not_ported("CK5_ScanInfoLayer"); }

}  // namespace vedezu
