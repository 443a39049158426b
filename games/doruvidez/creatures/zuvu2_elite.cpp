// The elite Doruvide of Zuvu 2: walks, jumps and shoots.
// temp1: how long he has aimed; temp2: 1 after the shot
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

// EliteWalk is the hub: random draws send him into a leap, a new pace or a shot, and EliteJump and
// EliteShoot both lead back to it. His speed's sign carries his direction through all three.
void DoruZuvu2::SpawnElite(int x, int y) {
    Obj &ob = _new_object(eliteobj, x, y, S.ELITELEFT1SPR, Fn::EliteWalk, Fn::EliteContact);
    ob.health = 2;
    ob.xspeed = _toward_zuvu(ob, 100);
}

void DoruZuvu2::EliteWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.ELITERIGHT1SPR : S.ELITELEFT1SPR) + (ticks16() >> 4 & 3);
    if (RndT() < 2 * tics && lightson) {
        obon.yspeed = -Rnd(300);
        obon.think = Fn::EliteJump;
    } else if (RndT() < 2 * tics) {
        // The heights must match exactly, with 8 pixels between the two origins; only then does he
        // run at 200.
        const bool same_floor = obon.y + PIXEL_TO_GLOBAL(8) == objlist[0].y;
        obon.xspeed = _toward_zuvu(obon, same_floor ? 200 : 100);
    } else if (RndT() < 2 * tics) {
        obon.think = Fn::EliteShoot;
        obon.temp1 = obon.temp2 = 0;
    }
    DoGravity();
    const int blocked = MoveObon();
    _turn_at_walls(blocked, 100);
    // This comes last, so a missing floor overrides a shot chosen above.
    if (!(blocked & BLOCK_DOWN)) obon.think = Fn::EliteJump;
}

void DoruZuvu2::EliteShoot() {
    obon.shapenum = obon.xspeed < 0 ? S.ELITEFIRELSPR : S.ELITEFIRERSPR;
    obon.temp1 += tics;
    // Frames vary in length, so temp2 keeps it to one shot: with 5 tics a frame he fires at 30 and
    // walks again at 55.
    if (obon.temp1 >= 30 && !obon.temp2) {
        obon.temp2 = 1;
        PlaySound(SND.TANKFIRESND);
        SpawnEnemyShot(obon.x, obon.y - PIXGLOBAL, obon.xspeed < 0 ? -350 : 350);
    }
    if (obon.temp1 > 50) obon.think = Fn::EliteWalk;
}

void DoruZuvu2::EliteJump() {
    obon.shapenum = obon.xspeed > 0 ? S.ELITEJUMPLSPR : S.ELITEJUMPRSPR;
    if (_fly(100)) obon.think = Fn::EliteWalk;
}

void DoruZuvu2::EliteContact(Obj &ob, Obj &hit) {
    if (hit.obclass != shotobj) return;
    // The hit that finds 0 kills, so health 2 takes three shots.
    if (ob.health > 0)
        --ob.health;
    else
        _die(ob, S.ELITEDIE1SPR, 2, SND.DORUSCREAMSND);
}

void DoruZuvu2::TouchElite(Obj &, Obj &) { HurtZuvu(); }

}  // namespace doru
