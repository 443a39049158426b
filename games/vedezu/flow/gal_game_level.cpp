// A new game, and maps that come into play.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_NewGame() { not_ported("CK_NewGame"); }

void GalGame::CK_ExitMenu() { not_ported("CK_ExitMenu"); }

void GalGame::CK_LoadLevel(bool /*doCache*/, bool /*silent*/) { not_ported("CK_LoadLevel"); }

void GalGame::CK_MapLevelMarkAsDone() { not_ported("CK_MapLevelMarkAsDone"); }

void GalGame::CK_BeginFadeDrawing() { not_ported("CK_BeginFadeDrawing"); }

void GalGame::CK_UpdateFadeDrawing() { not_ported("CK_UpdateFadeDrawing"); }

}  // namespace vedezu
