// Not written yet.
#include "games/doruvidez/doru_acts.h"

std::vector<std::string> DoruActs::shell_cheat_supported() { not_ported("shell_cheat_supported"); }
bool DoruActs::shell_cheat_get(const std::string &) { not_ported("shell_cheat_get"); }
void DoruActs::shell_cheat_set(const std::string &, bool) { not_ported("shell_cheat_set"); }
std::string DoruActs::shell_cheat_fire(const std::string &) { not_ported("shell_cheat_fire"); }
std::vector<std::pair<int, std::string>> DoruActs::shell_levels() { not_ported("shell_levels"); }
std::string DoruActs::shell_warp_to(int) { not_ported("shell_warp_to"); }
bool *DoruActs::_cheat_switch(const std::string &) { not_ported("_cheat_switch"); }
