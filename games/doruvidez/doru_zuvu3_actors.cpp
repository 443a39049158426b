// Not written yet.
#include "games/doruvidez/doru_zuvu3.h"

// Hands the name of the called routine to not_ported, as a string equal to the method's own name,
// so a new stub must repeat its name there. No body reads its parameters, which is why they have
// no names. _toward_zuvu is const while not_ported is called on a non-const object, hence the
// const_cast. The ninja, foob, ball and jack call it while they are being spawned, and the foob
// once more before it runs.
int DoruZuvu3::_toward_zuvu(const Obj &, int) const { const_cast<DoruZuvu3 *>(this)->not_ported("_toward_zuvu"); }
void DoruZuvu3::SpawnGrunt(int, int) { not_ported("SpawnGrunt"); }
void DoruZuvu3::GruntWalk() { not_ported("GruntWalk"); }
void DoruZuvu3::GruntJump() { not_ported("GruntJump"); }
void DoruZuvu3::GruntStand() { not_ported("GruntStand"); }
void DoruZuvu3::GruntContact(Obj &, Obj &) { not_ported("GruntContact"); }
void DoruZuvu3::SpawnYouth(int, int) { not_ported("SpawnYouth"); }
void DoruZuvu3::YouthWalk() { not_ported("YouthWalk"); }
void DoruZuvu3::YouthJump() { not_ported("YouthJump"); }
void DoruZuvu3::YouthContact(Obj &, Obj &) { not_ported("YouthContact"); }
void DoruZuvu3::SpawnWoman(int, int) { not_ported("SpawnWoman"); }
void DoruZuvu3::WomanWalk() { not_ported("WomanWalk"); }
void DoruZuvu3::WomanShoot() { not_ported("WomanShoot"); }
void DoruZuvu3::WomanContact(Obj &, Obj &) { not_ported("WomanContact"); }
void DoruZuvu3::SpawnWomanShot(int32_t, int32_t, int) { not_ported("SpawnWomanShot"); }
void DoruZuvu3::WomanShotThink() { not_ported("WomanShotThink"); }
void DoruZuvu3::WomanShotContact(Obj &, Obj &) { not_ported("WomanShotContact"); }
void DoruZuvu3::SpawnMeep(int, int) { not_ported("SpawnMeep"); }
void DoruZuvu3::MeepWalk() { not_ported("MeepWalk"); }
void DoruZuvu3::MeepSing() { not_ported("MeepSing"); }
void DoruZuvu3::MeepContact(Obj &, Obj &) { not_ported("MeepContact"); }
void DoruZuvu3::MeepWaveThink() { not_ported("MeepWaveThink"); }
