// The butler: a robot that no shot harms. It turns at ledges and shoves Zuvu along.
// temp1: how long it has stood; temp2: its speed afterwards
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

// Robots set out away from Zuvu when they are left of him, and so always to the right of him otherwise.
void DoruZuvu1::SpawnButler(int x, int y) {
    Obj &ob = _new_object(butlerobj, x, y, S.CANSTAND1SPR, Fn::ButlerWalk, Fn::ButlerContact);
    ob.xspeed = ob.x < objlist[0].x ? -90 : 90;
}

void DoruZuvu1::ButlerWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.CANLEFT1SPR : S.CANRIGHT1SPR) + (ticks16() >> 5 & 3);
    DoGravity();
    const int blocked = MoveObon();
    const auto turn = [&](int next_speed) {
        obon.temp2 = next_speed;
        obon.think = Fn::ButlerStand;
        obon.temp1 = 0;
        obon.xspeed = 0;
    };
    if (!(blocked & BLOCK_DOWN)) {  // a ledge: back onto the floor
        obon.xmove = -2 * obon.xmove;
        obon.ymove = 0;
        turn(-obon.xspeed);
    }
    if (blocked & BLOCK_RIGHT) turn(-90);  // also at a ledge, where the wall has already stopped it
    if (blocked & BLOCK_LEFT) turn(90);
}

void DoruZuvu1::ButlerStand() {
    obon.temp1 += tics;
    if (obon.temp1 > 50) {
        obon.xspeed = obon.temp2;
        obon.think = Fn::ButlerWalk;
    }
    obon.shapenum = S.CANSTAND1SPR + (ticks16() >> 5 & 1);
    DoGravity();
    MoveObon();
}

void DoruZuvu1::ButlerContact(Obj &ob, Obj &hit) {
    if (hit.obclass == shotobj) ob.temp1 = 0;
}

void DoruZuvu1::TouchButler(Obj &zuvu, Obj &hit) { _shove(zuvu, hit); }

}  // namespace doru
