// Start and end.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::main() { not_ported("main"); }
void DrmGame::shut_down() {}
bool DrmGame::_obey_switches() { not_ported("_obey_switches"); }
void DrmGame::InitGame() { not_ported("InitGame"); }
void DrmGame::_show_notice() { not_ported("_show_notice"); }
void DrmGame::_ask_for_memory() { not_ported("_ask_for_memory"); }
void DrmGame::_play_one_level() { not_ported("_play_one_level"); }
PlayedLevel DrmGame::played_level() const { return {}; }

}  // namespace dreams
