// The shell's pages as cards of the control panel.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

void GalMenu::CK_US_ShellCards() { not_ported("CK_US_ShellCards"); }

void GalMenu::CK_US_ShellCaptions() { not_ported("CK_US_ShellCaptions"); }

}  // namespace vedezu
