// Not written yet.
#include "games/doruvidez/doru_acts.h"

void DoruActs::SpawnPlayerShot(int32_t, int32_t) { not_ported("SpawnPlayerShot"); }
void DoruActs::SpawnEnemyShot(int32_t, int32_t, int) { not_ported("SpawnEnemyShot"); }
void DoruActs::_splash(Obj &) { not_ported("_splash"); }
int DoruActs::_splash_shape() { not_ported("_splash_shape"); }
void DoruActs::ShotThink() { not_ported("ShotThink"); }
void DoruActs::ShotSplash() { not_ported("ShotSplash"); }
void DoruActs::ShotContact(Obj &, Obj &) { not_ported("ShotContact"); }
void DoruActs::EnemyShotContact(Obj &, Obj &) { not_ported("EnemyShotContact"); }
void DoruActs::_die(Obj &, int, int, int) { not_ported("_die"); }
void DoruActs::DyingThink() { not_ported("DyingThink"); }
void DoruActs::DeadThink() { not_ported("DeadThink"); }
void DoruActs::BorderFlash(PObj &) { not_ported("BorderFlash"); }
void DoruActs::_start_border_flash(int) { not_ported("_start_border_flash"); }
