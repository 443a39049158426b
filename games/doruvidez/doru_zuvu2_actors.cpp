// Not written yet.
#include "games/doruvidez/doru_zuvu2.h"

int DoruZuvu2::_toward_zuvu(const Obj &, int) const { const_cast<DoruZuvu2 *>(this)->not_ported("_toward_zuvu"); }
void DoruZuvu2::SpawnGrunt(int, int) { not_ported("SpawnGrunt"); }
void DoruZuvu2::GruntWalk() { not_ported("GruntWalk"); }
void DoruZuvu2::GruntJump() { not_ported("GruntJump"); }
void DoruZuvu2::GruntStand() { not_ported("GruntStand"); }
void DoruZuvu2::GruntContact(Obj &, Obj &) { not_ported("GruntContact"); }
void DoruZuvu2::SpawnYouth(int, int) { not_ported("SpawnYouth"); }
void DoruZuvu2::YouthWalk() { not_ported("YouthWalk"); }
void DoruZuvu2::YouthJump() { not_ported("YouthJump"); }
void DoruZuvu2::YouthContact(Obj &, Obj &) { not_ported("YouthContact"); }
void DoruZuvu2::SpawnElite(int, int) { not_ported("SpawnElite"); }
void DoruZuvu2::EliteWalk() { not_ported("EliteWalk"); }
void DoruZuvu2::EliteShoot() { not_ported("EliteShoot"); }
void DoruZuvu2::EliteJump() { not_ported("EliteJump"); }
void DoruZuvu2::EliteContact(Obj &, Obj &) { not_ported("EliteContact"); }
void DoruZuvu2::SpawnScrub(int, int) { not_ported("SpawnScrub"); }
void DoruZuvu2::ScrubWalkLeft() { not_ported("ScrubWalkLeft"); }
void DoruZuvu2::ScrubWalkDown() { not_ported("ScrubWalkDown"); }
void DoruZuvu2::ScrubWalkRight() { not_ported("ScrubWalkRight"); }
void DoruZuvu2::ScrubWalkUp() { not_ported("ScrubWalkUp"); }
void DoruZuvu2::ScrubFall() { not_ported("ScrubFall"); }
void DoruZuvu2::ScrubContact(Obj &, Obj &) { not_ported("ScrubContact"); }
