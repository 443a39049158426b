// Not written yet.
#include "games/doruvidez/doru_demo.h"

void DoruDemo::WorldMap() { not_ported("WorldMap"); }
void DoruDemo::ScanWorldMap() { not_ported("ScanWorldMap"); }
void DoruDemo::GetPlayerPosition(int32_t &, int32_t &) { not_ported("GetPlayerPosition"); }
void DoruDemo::ShowLives() { not_ported("ShowLives"); }
void DoruDemo::_mark_done_levels() { not_ported("_mark_done_levels"); }
bool DoruDemo::_episode_finished() const { const_cast<DoruDemo *>(this)->not_ported("_episode_finished"); }
void DoruDemo::WarpToSecretLevel() { not_ported("WarpToSecretLevel"); }
void DoruDemo::shell_play_level(int) { not_ported("shell_play_level"); }
bool DoruDemo::_shell_skip_scores() const { const_cast<DoruDemo *>(this)->not_ported("_shell_skip_scores"); }
