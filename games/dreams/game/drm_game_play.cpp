// A level's frames.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::PlayLoop() { not_ported("PlayLoop"); }
void DrmGame::CalcInactivate() { not_ported("CalcInactivate"); }
void DrmGame::ScrollScreen() { not_ported("ScrollScreen"); }
void DrmGame::GivePoints(int /*points*/) { not_ported("GivePoints"); }
void DrmGame::_complete_draw_list(ScrollList & /*list*/) const {}
FrameNotes DrmGame::frame_notes() { return DrmObj::frame_notes(); }
uint32_t DrmGame::_kl_state_hash() { not_ported("_kl_state_hash"); }

}  // namespace dreams
