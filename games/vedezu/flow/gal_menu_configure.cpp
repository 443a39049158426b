// The game's own options and keys.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

void GalMenu::CK_US_UpdateOptionsMenus() { not_ported("CK_US_UpdateOptionsMenus"); }

}  // namespace vedezu
