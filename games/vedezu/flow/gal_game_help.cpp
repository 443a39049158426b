// The help screens, the ending's pages, and what a key in the title round leads to.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

int GalGame::ShowHelp() { not_ported("ShowHelp"); }

void GalGame::HelpScreens() { not_ported("HelpScreens"); }

void GalGame::help_endgame() { not_ported("help_endgame"); }

void GalGame::CK_HandleDemoKeys() { not_ported("CK_HandleDemoKeys"); }

}  // namespace vedezu
