// The woman of Zuvu 3, and the fire that she spits.
// temp1: how long she has aimed; temp2: 1 after the shot; temp3: her speed afterwards. Of her fire, temp1:
// its first sprite
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

void DoruZuvu3::SpawnWoman(int x, int y) {
    Obj &ob = _new_object(womanobj, x, y, S.WOMANL1SPR, Fn::WomanWalk, Fn::WomanContact);
    ob.health = 5;
    ob.xspeed = _toward_zuvu(ob, 50);
}

// She turns round to shoot, and at ledges.
void DoruZuvu3::WomanWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.WOMANR1SPR : S.WOMANL1SPR) + (ticks16() >> 4 & 1);
    if (RndT() < tics) {
        obon.temp3 = -obon.xspeed;
        obon.temp1 = obon.temp2 = 0;
        obon.xspeed = 0;
        obon.think = Fn::WomanShoot;
    }
    DoGravity();
    const int blocked = MoveObon();
    if (!(blocked & BLOCK_DOWN)) {
        obon.xspeed = -obon.xspeed;
        obon.x += 2 * obon.xspeed;
    }
    _turn_at_walls(blocked, 50);
}

void DoruZuvu3::WomanShoot() {
    obon.shapenum = obon.temp3 < 0 ? S.WOMANBLSPR : S.WOMANBRSPR;
    obon.temp1 += tics;
    if (obon.temp1 < 30) return;
    if (!obon.temp2) {
        obon.temp2 = 1;
        PlaySound(SND.TANKFIRESND);
        SpawnWomanShot(obon.x, obon.y - PIXGLOBAL, obon.temp3 < 0 ? -150 : 150);
    }
    if (obon.temp1 > 50) {
        obon.xspeed = obon.temp3;
        obon.think = Fn::WomanWalk;
    }
}

void DoruZuvu3::WomanContact(Obj &ob, Obj &hit) {
    if (hit.obclass == shotobj && --ob.health <= 0) _die(ob, S.WOMANDIE1SPR, 2, SND.DORUSCREAMSND);
}

void DoruZuvu3::SpawnWomanShot(int32_t x, int32_t y, int speed) {
    const int shape = speed >= 0 ? S.WOMANFIRER1SPR : S.WOMANFIREL1SPR;
    Obj &shot = _new_object(enemyshotobj, 0, 0, shape, Fn::WomanShotThink, Fn::WomanShotContact);
    shot.x = x;
    shot.y = y + PIXEL_TO_GLOBAL(13);
    shot.temp1 = shape;
    _launch(shot, speed, x, y);
}

void DoruZuvu3::WomanShotThink() {
    obon.shapenum = obon.temp1 + (ticks16() >> 3 & 1);
    if (MoveObon()) _splash(obon);
}

void DoruZuvu3::WomanShotContact(Obj &ob, Obj &hit) {
    if (hit.obclass != womanobj && hit.obclass != deadobj) _hit_something(ob);
}

void DoruZuvu3::TouchWoman(Obj &zuvu, Obj &hit) { PushObj(zuvu, hit); }

}  // namespace doru
