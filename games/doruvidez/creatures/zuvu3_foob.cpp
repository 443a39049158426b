// The foob: runs away from Zuvu, and dies of fright when he touches it.
// temp1: how long it has yelled
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

void DoruZuvu3::SpawnFoob(int x, int y) {
    Obj &ob = _new_object(foobobj, x, y, S.FOOBL1SPR, Fn::FoobWalk, Fn::FoobContact);
    ob.health = 1;
    ob.xspeed = _toward_zuvu(ob, 50);
}

void DoruZuvu3::FoobWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.FOOBR1SPR : S.FOOBL1SPR) + (ticks16() >> 5 & 1);
    const int tx = GLOBAL_TO_TILE(obon.x), ty = GLOBAL_TO_TILE(obon.y);
    if (tx > ox && ty > oy && tx < ox + 19 && RndT() < 2 * tics && ty < oy + 12) {  // it sees Zuvu
        obon.temp1 = 0;
        obon.think = Fn::FoobYell;
        PlaySound(SND.ZIVASCREAMSND);
    }
    DoGravity();
    _turn_at_walls(MoveObon(), 50);
}

void DoruZuvu3::FoobYell() {
    obon.shapenum = S.FOOBYELL1SPR + (ticks16() / 10 & 1);
    obon.temp1 += tics;
    if (obon.temp1 <= 24) return;
    obon.xspeed = -_toward_zuvu(obon, 250);
    obon.think = Fn::FoobRun;
}

void DoruZuvu3::FoobRun() {
    obon.shapenum = (obon.xspeed > 0 ? S.FOOBR1SPR : S.FOOBL1SPR) + (ticks16() >> 3 & 1);
    DoGravity();
    const int blocked = MoveObon();
    if (blocked & BLOCK_LEFT)
        obon.xspeed = -1;  // it stays pressed against the wall
    else if (blocked & BLOCK_RIGHT)
        obon.xspeed = 1;
}

void DoruZuvu3::TouchFoob(Obj &, Obj &) {}

void DoruZuvu3::FoobContact(Obj &ob, Obj &hit) {
    if (hit.obclass == zuvuobj || _shot_by_anyone(hit)) _die(ob, S.FOOBDIE1SPR, 3, SND.ZIVASCREAMSND);
}

}  // namespace doru
