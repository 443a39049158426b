// Not written yet.
#include "games/doruvidez/doru_zuvu3.h"

void DoruZuvu3::SpawnNinja(int, int) { not_ported("SpawnNinja"); }
void DoruZuvu3::NinjaStand() { not_ported("NinjaStand"); }
void DoruZuvu3::NinjaJump() { not_ported("NinjaJump"); }
void DoruZuvu3::NinjaContact(Obj &, Obj &) { not_ported("NinjaContact"); }
void DoruZuvu3::SpawnFoob(int, int) { not_ported("SpawnFoob"); }
void DoruZuvu3::FoobWalk() { not_ported("FoobWalk"); }
void DoruZuvu3::FoobYell() { not_ported("FoobYell"); }
void DoruZuvu3::FoobRun() { not_ported("FoobRun"); }
void DoruZuvu3::FoobContact(Obj &, Obj &) { not_ported("FoobContact"); }
void DoruZuvu3::SpawnBall(int, int) { not_ported("SpawnBall"); }
void DoruZuvu3::BallThink() { not_ported("BallThink"); }
void DoruZuvu3::SpawnJack(int, int) { not_ported("SpawnJack"); }
void DoruZuvu3::JackThink() { not_ported("JackThink"); }
void DoruZuvu3::_bounce() { not_ported("_bounce"); }
void DoruZuvu3::SpawnPlatform(int, int, bool) { not_ported("SpawnPlatform"); }
void DoruZuvu3::PlatformThink() { not_ported("PlatformThink"); }
void DoruZuvu3::PlatformTurn() { not_ported("PlatformTurn"); }
void DoruZuvu3::SpawnTurret(int, int, Fn) { not_ported("SpawnTurret"); }
void DoruZuvu3::TurretEThink(PObj &) { not_ported("TurretEThink"); }
void DoruZuvu3::TurretSThink(PObj &) { not_ported("TurretSThink"); }
void DoruZuvu3::TankShotThink() { not_ported("TankShotThink"); }
