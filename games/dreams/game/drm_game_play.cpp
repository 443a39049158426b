// A level's frames.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::PlayLoop() { not_ported("PlayLoop"); }
void DrmGame::CalcInactivate() { not_ported("CalcInactivate"); }
void DrmGame::ScrollScreen() { not_ported("ScrollScreen"); }
void DrmGame::GivePoints(int /*points*/) { not_ported("GivePoints"); }
void DrmGame::_complete_draw_list(ScrollList & /*list*/) const {}

}  // namespace dreams
