// The grunt of Zuvu 2 and 3: walks, jumps and looks around.
// temp1: how long he has stood
#include "games/doruvidez/doru_acts.h"

namespace doru {

void DoruActs::SpawnGrunt(int x, int y) {
    Obj &ob = _new_object(gruntobj, x, y, S.GRUNTSTAND1SPR, Fn::GruntWalk, Fn::GruntContact);
    ob.health = 1;
    ob.xspeed = _toward_zuvu(ob, 90);
}

void DoruActs::GruntWalk() {
    obon.shapenum = (obon.xspeed > 0 ? S.GRUNTRIGHT1SPR : S.GRUNTLEFT1SPR) + (ticks16() >> 4 & 3);
    if (RndT() < 2 * tics && lightson) {  // in the dark they don't jump
        obon.yspeed = -Rnd(300);
        obon.think = Fn::GruntJump;
    } else if (RndT() < 2 * tics) {
        _change_pace();
    }
    DoGravity();
    const int blocked = MoveObon();
    _turn_at_walls(blocked, 90);
    if (!(blocked & BLOCK_DOWN)) obon.think = Fn::GruntJump;
}

void DoruActs::GruntJump() {
    obon.shapenum = obon.xspeed > 0 ? S.GRUNTJUMPLSPR : S.GRUNTJUMPRSPR;
    if (!_fly(90)) return;
    obon.think = Fn::GruntStand;
    obon.temp1 = 0;
}

// Four frames: the two standing sprites and, after them, the two jumping ones.
void DoruActs::GruntStand() { _look_around(S.GRUNTSTAND1SPR, 80, 90, Fn::GruntWalk); }

void DoruActs::GruntContact(Obj &ob, Obj &hit) {
    if (_shot_by_anyone(hit) && --ob.health <= 0) _die(ob, S.GRUNTDIE1SPR, 2, SND.DORUSCREAMSND);
}

void DoruActs::TouchGrunt(Obj &, Obj &) { HurtZuvu(); }

}  // namespace doru
