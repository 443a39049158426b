// What the shell's cheats do in these games.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

std::vector<std::string> GalMenu::shell_cheat_supported() { not_ported("shell_cheat_supported"); }

bool GalMenu::shell_in_game() { return game_in_progress; }  // still to be written

bool GalMenu::shell_cheat_get(const std::string & /*cheat*/) { not_ported("shell_cheat_get"); }

void GalMenu::shell_cheat_set(const std::string & /*cheat*/, bool /*on*/) { not_ported("shell_cheat_set"); }

std::string GalMenu::shell_cheat_fire(const std::string & /*cheat*/) { not_ported("shell_cheat_fire"); }

std::vector<std::pair<int, std::string>> GalMenu::shell_levels() { not_ported("shell_levels"); }

std::string GalMenu::shell_warp_to(int /*level*/) { not_ported("shell_warp_to"); }

}  // namespace vedezu
