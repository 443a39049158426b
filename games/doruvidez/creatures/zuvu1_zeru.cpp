// Zeru: looks around, then charges at who stands on its floor.
// temp1: how long it has stood; while it walks, 1 after its leap over a gap
#include <cstdlib>

#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

void DoruZuvu1::SpawnZeru(int x, int y) { _new_object(zeruobj, x, y, S.ZERUSTAND1SPR, Fn::ZeruStand, Fn::ZeruContact); }

// 60 is a walk, 220 a charge, which ends at a wall and leaps over the first gap.
void DoruZuvu1::ZeruWalk() {
    if (obon.yspeed == 0 && std::abs(obon.xspeed) < 220 && RndT() < tics) {
        obon.think = Fn::ZeruStand;
        obon.temp1 = 0;
    }
    obon.shapenum = (obon.xspeed > 0 ? S.ZERURIGHT1SPR : S.ZERULEFT1SPR) + (ticks16() >> 4 & 1);
    DoGravity();
    const int blocked = MoveObon();
    _turn_at_walls(blocked, 60);
    if (blocked & BLOCK_DOWN) {
        obon.temp1 = 0;
    } else if (std::abs(obon.xspeed) == 220 && !obon.temp1) {
        obon.temp1 = 1;
        obon.yspeed = -200;
    }
}

void DoruZuvu1::ZeruStand() {
    obon.xspeed = 0;
    obon.shapenum = S.ZERUSTAND1SPR + (ticks16() >> 5 & 3);
    obon.temp1 += tics;
    DoGravity();
    MoveObon();
    if (obon.temp1 < 80) return;
    const bool same_floor = obon.y + PIXEL_TO_GLOBAL(8) == objlist[0].y;
    obon.xspeed = _toward_zuvu(obon, same_floor ? 220 : 60);
    obon.think = Fn::ZeruWalk;
}

void DoruZuvu1::ZeruContact(Obj &ob, Obj &hit) {
    if (!_shot_by_anyone(hit)) return;
    _die(ob, S.ZERUCORPSE1SPR, 2, SND.ZERUSCREAMSND);
    ob.yspeed = -80;
}

void DoruZuvu1::TouchZeru(Obj &, Obj &) { HurtZuvu(); }

}  // namespace doru
