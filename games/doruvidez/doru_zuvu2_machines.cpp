// Not written yet.
#include "games/doruvidez/doru_zuvu2.h"

// Gives the guard, platform, spark and Tuvazus routines one-line bodies that pass their own name
// to not_ported. They read none of their arguments and touch no object, tile or shared state
// themselves.
void DoruZuvu2::SpawnGuard(int, int) { not_ported("SpawnGuard"); }
void DoruZuvu2::GuardMove() { not_ported("GuardMove"); }
void DoruZuvu2::GuardShoot() { not_ported("GuardShoot"); }
void DoruZuvu2::GuardStand() { not_ported("GuardStand"); }
void DoruZuvu2::SpawnPlatformX(int, int) { not_ported("SpawnPlatformX"); }
void DoruZuvu2::PlatformMove() { not_ported("PlatformMove"); }
void DoruZuvu2::PlatformTurn() { not_ported("PlatformTurn"); }
void DoruZuvu2::SpawnSpark(int, int) { not_ported("SpawnSpark"); }
void DoruZuvu2::SparkThink() { not_ported("SparkThink"); }
void DoruZuvu2::SparkContact(Obj &, Obj &) { not_ported("SparkContact"); }
void DoruZuvu2::TuvazusExplode(PObj &) { not_ported("TuvazusExplode"); }
void DoruZuvu2::ExplodeTile(int, int, int) { not_ported("ExplodeTile"); }
