// What follows a level.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::GameLoop() { not_ported("GameLoop"); }
void DrmGame::HandleDeath() { not_ported("HandleDeath"); }
void DrmGame::GameOver() { not_ported("GameOver"); }
void DrmGame::GameFinale() { not_ported("GameFinale"); }

}  // namespace dreams
