// The control panel: the way through its cards, and what a choice leads to.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Still to be written: until then any key begins a game.
void GalMenu::US_RunCards() {
    if (game_in_progress) return;
    CK_NewGame();
    ck_startingDifficulty = D_Normal;
}

void GalMenu::USL_BeginCards() { not_ported("USL_BeginCards"); }

void GalMenu::USL_UpdateCards() { not_ported("USL_UpdateCards"); }

void GalMenu::USL_EndCards() { not_ported("USL_EndCards"); }

bool GalMenu::USL_ConfirmComm(US_Comm /*command*/) { not_ported("USL_ConfirmComm"); }

void GalMenu::USL_HandleComm(US_Comm /*command*/) { not_ported("USL_HandleComm"); }

}  // namespace vedezu
