// Zuvu 4: which objects a level's info plane asks for.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

void GalZuvu4::add_all_routines() { GalMenu::add_all_routines(); }

void GalZuvu4::CK4_ScanInfoLayer() { not_ported("CK4_ScanInfoLayer"); }

}  // namespace vedezu
