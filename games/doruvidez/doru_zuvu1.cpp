// Not written yet.
#include "games/doruvidez/doru_zuvu1.h"

void DoruZuvu1::LoadLevel(int) { not_ported("LoadLevel"); }
void DoruZuvu1::_spawn(int, int, int) { not_ported("_spawn"); }
void DoruZuvu1::ZuvuContact(Obj &, Obj &) { not_ported("ZuvuContact"); }
void DoruZuvu1::ZuvuFrozen() { not_ported("ZuvuFrozen"); }
void DoruZuvu1::_shove(Obj &, const Obj &) { not_ported("_shove"); }
void DoruZuvu1::ShowMessage() { not_ported("ShowMessage"); }
void DoruZuvu1::_reactivate() { not_ported("_reactivate"); }
void DoruZuvu1::_lose_items(int) { not_ported("_lose_items"); }
