// Keys of play beside the controls.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::CheckKeys() { not_ported("CheckKeys"); }
void DrmGame::StatusWindow() { not_ported("StatusWindow"); }
bool DrmGame::DebugKeys() { not_ported("DebugKeys"); }

}  // namespace dreams
