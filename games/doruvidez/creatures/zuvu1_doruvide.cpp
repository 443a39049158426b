// The Doruvide of Zuvu 1: walks, jumps and looks around. The last one, in level 16, takes 105 shots.
// temp1: how long he has stood
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

void DoruZuvu1::SpawnDoruvide(int x, int y) {
    Obj &ob = _new_object(doruvideobj, x, y, S.DORUSTAND1SPR, Fn::DoruvideWalk, Fn::DoruvideContact);
    ob.health = level == 16 ? 104 : 3;
    ob.xspeed = _toward_zuvu(ob, 90);
}

void DoruZuvu1::DoruvideWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.DORURIGHT1SPR : S.DORULEFT1SPR) + (ticks16() >> 4 & 3);
    if (RndT() < 2 * tics) {
        obon.yspeed = -Rnd(300);
        obon.think = Fn::DoruvideJump;
    } else if (RndT() < 2 * tics) {
        _change_pace();
    }
    DoGravity();
    _turn_at_walls(MoveObon(), 90);
}

void DoruZuvu1::DoruvideJump() {
    obon.shapenum = obon.xspeed > 0 ? S.DORUJUMPLSPR : S.DORUJUMPRSPR;
    if (!_fly(90)) return;
    obon.think = Fn::DoruvideStand;
    obon.temp1 = 0;
}

// Four frames: the two standing sprites and, after them, the two jumping ones.
void DoruZuvu1::DoruvideStand() { _look_around(S.DORUSTAND1SPR, 80, 90, Fn::DoruvideWalk); }

void DoruZuvu1::DoruvideContact(Obj &ob, Obj &hit) {
    if (!_shot_by_anyone(hit)) return;
    if (ob.health) {
        --ob.health;
        return;
    }
    _die(ob, S.DORUDIE1SPR, 6, SND.DORUSCREAMSND);
    _start_border_flash(POBJ_BORDERFLASH);
}

void DoruZuvu1::TouchDoruvide(Obj &, Obj &) { HurtZuvu(); }

}  // namespace doru
