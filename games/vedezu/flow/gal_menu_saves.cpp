// Saved games from the control panel, and quick ones.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

bool GalMenu::US_LoadMain(int /*slot*/, bool /*fromMenu*/) { not_ported("US_LoadMain"); }

bool GalMenu::US_SaveMain(int /*slot*/) { not_ported("US_SaveMain"); }

bool GalMenu::US_QuickSave() { not_ported("US_QuickSave"); }

bool GalMenu::US_QuickLoad() { not_ported("US_QuickLoad"); }

bool GalMenu::shell_quicksave_on() { return false; }  // still to be written

}  // namespace vedezu
