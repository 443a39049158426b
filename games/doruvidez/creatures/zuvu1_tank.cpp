// The tank: a robot that stops to fire.
// temp1: how long it has stood; temp2: its speed afterwards, and while it fires 1 after the shot; temp3: where it faced
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

void DoruZuvu1::SpawnTank(int x, int y) {
    Obj &ob = _new_object(tankobj, x, y, S.TANKSTAND1SPR, Fn::TankFall, Fn::TankContact);
    ob.y += PIXEL_TO_GLOBAL(8);
    ob.xspeed = ob.x < objlist[0].x ? -90 : 90;
}

void DoruZuvu1::TankFall() {
    DoGravity();
    if (MoveObon() & BLOCK_DOWN) obon.think = Fn::TankMove;
}

// Gravity only feels for the floor: a tank that moves never falls.
void DoruZuvu1::TankMove() {
    const bool faces_right = obon.xspeed > 0;
    obon.shapenum = (faces_right ? S.TANKLEFT1SPR : S.TANKRIGHT1SPR) + (ticks16() >> 3 & 3);
    if (RndT() < tics) {
        obon.think = Fn::TankFire;
        obon.temp1 = obon.temp2 = 0;
        obon.temp3 = obon.xspeed;
        obon.xspeed = 0;
    }
    DoGravity();
    const int blocked = MoveObon();
    obon.ymove = obon.yspeed = 0;
    const auto turn = [&](int next_speed) {
        obon.temp2 = next_speed;
        obon.think = Fn::TankStand;
        obon.temp1 = 0;
        obon.xspeed = 0;
    };
    if (!(blocked & BLOCK_DOWN)) {
        obon.xmove = (faces_right ? -180 : 180) * tics;
        turn(faces_right ? -90 : 90);
    } else if (blocked & BLOCK_RIGHT) {
        turn(-90);
    } else if (blocked & BLOCK_LEFT) {
        turn(90);
    }
}

void DoruZuvu1::TankStand() {
    obon.temp1 += tics;
    obon.shapenum = S.TANKSTAND1SPR + (ticks16() >> 4 & 1);
    if (obon.temp1 > 50) {
        obon.xspeed = obon.temp2;
        obon.think = Fn::TankMove;
    }
}

void DoruZuvu1::TankFire() {
    obon.temp1 += tics;
    if (obon.temp1 > 80 && !obon.temp2) {
        obon.temp2 = 1;
        PlaySound(SND.TANKFIRESND);
        SpawnEnemyShot(obon.x, obon.y, obon.temp3 < 0 ? -350 : 350);
    }
    if (obon.temp1 > 120) {
        obon.temp2 = _toward_zuvu(obon, 90);
        obon.temp1 = 0;
        obon.think = Fn::TankStand;
    }
}

void DoruZuvu1::TouchTank(Obj &zuvu, Obj &hit) { _shove(zuvu, hit); }

}  // namespace doru
