// Not written yet.
#include "games/doruvidez/doru_zuvu3.h"

void DoruZuvu3::LoadLevel(int) { not_ported("LoadLevel"); }
void DoruZuvu3::_spawn(int, int, int) { not_ported("_spawn"); }
void DoruZuvu3::ZuvuContact(Obj &, Obj &) { not_ported("ZuvuContact"); }
void DoruZuvu3::ZuvuFrozen() { not_ported("ZuvuFrozen"); }
void DoruZuvu3::_halo() { not_ported("_halo"); }
void DoruZuvu3::_reactivate() { not_ported("_reactivate"); }
