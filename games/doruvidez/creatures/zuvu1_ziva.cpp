// Ziva: a heap that walks about and shoves Zuvu along. Who lands on its head stuns it.
// temp1: how long it has stood, or lain stunned
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

void DoruZuvu1::SpawnZiva(int x, int y) {
    Obj &ob = _new_object(zivaobj, x, y, S.ZIVASTAND1SPR, Fn::ZivaWalk, Fn::ZivaContact);
    ob.y += PIXEL_TO_GLOBAL(8);
    ob.xspeed = _toward_zuvu(ob, 60);
}

void DoruZuvu1::ZivaWalk() {
    if (obon.yspeed == 0) {
        if (RndT() < tics) {
            obon.yspeed = -Rnd(128);
        } else if (RndT() < tics) {
            obon.think = Fn::ZivaStand;
            obon.temp1 = 0;
        }
    }
    obon.shapenum = (obon.xspeed > 0 ? S.ZIVARIGHT1SPR : S.ZIVALEFT1SPR) + (ticks16() >> 4 & 1);
    DoGravity();
    _turn_at_walls(MoveObon(), 60);
}

void DoruZuvu1::ZivaStand() { _look_around(S.ZIVASTAND1SPR, 200, 60, Fn::ZivaWalk); }

void DoruZuvu1::ZivaStunned() {
    obon.shapenum = S.ZIVASTUN1SPR + (ticks16() >> 4 & 1);
    obon.temp1 += tics;
    if (obon.temp1 >= 800) {
        obon.temp1 = 0;
        obon.think = Fn::ZivaStand;
    }
    obon.xspeed = 0;
    DoGravity();
    MoveObon();
}

void DoruZuvu1::ZivaContact(Obj &ob, Obj &hit) {
    if (!_shot_by_anyone(hit)) return;
    _die(ob, S.ZIVACORPSE1SPR, 2, SND.ZIVASCREAMSND);
    ob.yspeed = -80;
}

void DoruZuvu1::TouchZiva(Obj &zuvu, Obj &hit) {
    if (hit.think == Fn::ZivaStunned) return;
    if (zuvu.yspeed <= 0 || zuvu.y + PIXEL_TO_GLOBAL(8) > hit.y) return _shove(zuvu, hit);
    hit.think = Fn::ZivaStunned;  // he lands on its head
    hit.temp1 = 0;
    zuvu.yspeed = 0;
    zuvu.think = Fn::ZuvuWalk;
    PlaySound(SND.ZIVABOPSND);
}

}  // namespace doru
