// The high scores, drawn into a level.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_SetDefaultHighScores() { not_ported("CK_SetDefaultHighScores"); }

void GalGame::CK_OverlayHighScores() { not_ported("CK_OverlayHighScores"); }

void GalGame::CK_SubmitHighScore(uint32_t /*score*/, int /*arg4*/) { not_ported("CK_SubmitHighScore"); }

void GalGame::CK_DoHighScores() { not_ported("CK_DoHighScores"); }

}  // namespace vedezu
