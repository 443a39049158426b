// A game from its first level to its end: what follows each level.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_GameLoop() { not_ported("CK_GameLoop"); }

void GalGame::CK_TryAgainMenu() { not_ported("CK_TryAgainMenu"); }

void GalGame::CK_GameOver() { not_ported("CK_GameOver"); }

}  // namespace vedezu
