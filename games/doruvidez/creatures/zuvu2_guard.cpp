// The guard robot of Zuvu 2: no shot harms it.
// temp1: how long it has stood or fired; temp2: its speed afterwards, and the time since its last shot
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

void DoruZuvu2::SpawnGuard(int x, int y) {
    Obj &ob = _new_object(guardobj, x, y, S.GUARDSTAND1SPR, Fn::GuardMove, Fn::GuardContact);
    ob.health = 99;
    ob.xspeed = 100;
}

void DoruZuvu2::_guard_shape() {
    obon.shapenum = (obon.xspeed > 0 ? S.GUARDLEFT1SPR : S.GUARDRIGHT1SPR) + (ticks16() >> 4 & 3);
}

void DoruZuvu2::GuardMove() {
    _guard_shape();
    if (RndT() < tics) {
        obon.think = Fn::GuardShoot;
        obon.temp1 = obon.temp2 = 0;
    }
    const int blocked = MoveObon();
    if (!(blocked & (BLOCK_LEFT | BLOCK_RIGHT))) return;
    obon.temp2 = blocked & BLOCK_LEFT ? 100 : -100;
    obon.temp1 = 0;
    obon.think = Fn::GuardStand;
}

// From 50 to 150 tics, a shot every 20.
void DoruZuvu2::GuardShoot() {
    _guard_shape();
    obon.temp1 += tics;
    if (obon.temp1 <= 50) return;
    if (obon.temp1 > 150) obon.think = Fn::GuardMove;
    obon.temp2 += tics;
    if (obon.temp2 <= 20) return;
    obon.temp2 = 0;
    PlaySound(SND.TANKFIRESND);
    SpawnEnemyShot(obon.x, obon.y - PIXEL_TO_GLOBAL(4), obon.xspeed < 0 ? -350 : 350);
}

void DoruZuvu2::GuardStand() {
    obon.temp1 += tics;
    if (obon.temp1 > 50) {
        obon.xspeed = obon.temp2;
        obon.think = Fn::GuardMove;
    }
    obon.shapenum = S.GUARDSTAND1SPR + (ticks16() >> 4 & 1);
}

void DoruZuvu2::TouchGuard(Obj &, Obj &) { HurtZuvu(); }

}  // namespace doru
