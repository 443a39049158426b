// Not written yet.
#include "games/doruvidez/doru_zuvu2.h"

void DoruZuvu2::LoadLevel(int) { not_ported("LoadLevel"); }
void DoruZuvu2::_spawn(int, int, int) { not_ported("_spawn"); }
void DoruZuvu2::ZuvuContact(Obj &, Obj &) { not_ported("ZuvuContact"); }
void DoruZuvu2::ZuvuFrozen() { not_ported("ZuvuFrozen"); }
void DoruZuvu2::_lose_items(int) { not_ported("_lose_items"); }
int DoruZuvu2::_city_of(int) { throw EngineStop(); }
