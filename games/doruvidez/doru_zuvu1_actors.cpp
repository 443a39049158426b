// Not written yet.
#include "games/doruvidez/doru_zuvu1.h"

int DoruZuvu1::_toward_zuvu(const Obj &, int) const { const_cast<DoruZuvu1 *>(this)->not_ported("_toward_zuvu"); }
void DoruZuvu1::SpawnZiva(int, int) { not_ported("SpawnZiva"); }
void DoruZuvu1::ZivaWalk() { not_ported("ZivaWalk"); }
void DoruZuvu1::ZivaStand() { not_ported("ZivaStand"); }
void DoruZuvu1::ZivaStunned() { not_ported("ZivaStunned"); }
void DoruZuvu1::ZivaContact(Obj &, Obj &) { not_ported("ZivaContact"); }
void DoruZuvu1::SpawnZeru(int, int) { not_ported("SpawnZeru"); }
void DoruZuvu1::ZeruWalk() { not_ported("ZeruWalk"); }
void DoruZuvu1::ZeruStand() { not_ported("ZeruStand"); }
void DoruZuvu1::ZeruContact(Obj &, Obj &) { not_ported("ZeruContact"); }
void DoruZuvu1::SpawnDoruvide(int, int) { not_ported("SpawnDoruvide"); }
void DoruZuvu1::DoruvideWalk() { not_ported("DoruvideWalk"); }
void DoruZuvu1::DoruvideJump() { not_ported("DoruvideJump"); }
void DoruZuvu1::DoruvideStand() { not_ported("DoruvideStand"); }
void DoruZuvu1::DoruvideContact(Obj &, Obj &) { not_ported("DoruvideContact"); }
void DoruZuvu1::SpawnButler(int, int) { not_ported("SpawnButler"); }
void DoruZuvu1::ButlerWalk() { not_ported("ButlerWalk"); }
void DoruZuvu1::ButlerStand() { not_ported("ButlerStand"); }
void DoruZuvu1::ButlerContact(Obj &, Obj &) { not_ported("ButlerContact"); }
void DoruZuvu1::SpawnTank(int, int) { not_ported("SpawnTank"); }
void DoruZuvu1::TankFall() { not_ported("TankFall"); }
void DoruZuvu1::TankMove() { not_ported("TankMove"); }
void DoruZuvu1::TankStand() { not_ported("TankStand"); }
void DoruZuvu1::TankFire() { not_ported("TankFire"); }
