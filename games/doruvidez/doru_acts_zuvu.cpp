// Not written yet.
#include "games/doruvidez/doru_acts.h"

void DoruActs::ZuvuWalk() { not_ported("ZuvuWalk"); }
void DoruActs::ZuvuStartJump() { not_ported("ZuvuStartJump"); }
void DoruActs::ZuvuJump() { not_ported("ZuvuJump"); }
void DoruActs::ZuvuShoot() { not_ported("ZuvuShoot"); }
void DoruActs::ZuvuPogoAir() { not_ported("ZuvuPogoAir"); }
void DoruActs::ZuvuPogoGround() { not_ported("ZuvuPogoGround"); }
void DoruActs::ZuvuExit() { not_ported("ZuvuExit"); }
void DoruActs::ZuvuDead() { not_ported("ZuvuDead"); }
void DoruActs::_start_jump() { not_ported("_start_jump"); }
void DoruActs::_start_shoot() { not_ported("_start_shoot"); }
int DoruActs::_floor_kind() const { const_cast<DoruActs *>(this)->not_ported("_floor_kind"); }
int DoruActs::_steer(int) { not_ported("_steer"); }
void DoruActs::_bump_sound(int) { not_ported("_bump_sound"); }
void DoruActs::HurtZuvu() { not_ported("HurtZuvu"); }
void DoruActs::KillZuvu() { not_ported("KillZuvu"); }
void DoruActs::PlayerCheckMapBorders() { not_ported("PlayerCheckMapBorders"); }
