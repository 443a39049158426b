// Not written yet.
#include "games/doruvidez/doru_acts.h"

int DoruActs::LevelLoop(int) { not_ported("LevelLoop"); }
void DoruActs::_start_level(int) { not_ported("_start_level"); }
void DoruActs::_think_pass() { not_ported("_think_pass"); }
void DoruActs::_contact_pass() { not_ported("_contact_pass"); }
void DoruActs::_draw_pass() { not_ported("_draw_pass"); }
bool DoruActs::_cheat_frozen(const Obj &) { not_ported("_cheat_frozen"); }
