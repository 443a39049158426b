// Cheats and levels for the shell.
#include "games/dreams/game/drm_game.h"

namespace dreams {

std::vector<std::string> DrmGame::shell_cheat_supported() { return {}; }
bool DrmGame::shell_cheat_get(const std::string & /*key*/) { return false; }
void DrmGame::shell_cheat_set(const std::string & /*key*/, bool /*on*/) {}
std::string DrmGame::shell_cheat_fire(const std::string & /*key*/) { return ""; }
std::vector<std::pair<int, std::string>> DrmGame::shell_levels() { return {}; }
std::string DrmGame::shell_warp_to(int /*level*/) { return "Not now"; }

}  // namespace dreams
