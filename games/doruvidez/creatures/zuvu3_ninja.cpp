// The ninja: waits until Zuvu is near his height, then leaps at him.
#include <cstdlib>

#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

// Alternates between NinjaStand, which aims and waits without moving, and NinjaJump, which flies
// until it meets a floor. The speed set while standing carries the leap.
void DoruZuvu3::SpawnNinja(int x, int y) {
    Obj &ob = _new_object(ninjaobj, x, y, S.NINJAL1SPR, Fn::NinjaStand, Fn::NinjaContact);
    ob.health = 3;
    ob.xspeed = _toward_zuvu(ob, 1);
}

void DoruZuvu3::NinjaStand() {
    const bool right = obon.x < objlist[0].x;
    obon.xspeed = right ? 250 : -250;
    obon.shapenum = (right ? S.NINJAR1SPR : S.NINJAL1SPR) + (ticks16() >> 5 & 1);
    // Only height counts, up to and including five tiles above or below; Zuvu may be any distance
    // away sideways.
    if (std::abs(obon.y - objlist[0].y) > TILE_TO_GLOBAL(5)) return;
    if (RndT() < 3 * tics) {
        obon.yspeed = -Rnd(350);
        obon.think = Fn::NinjaJump;
    }
}

void DoruZuvu3::NinjaJump() {
    obon.shapenum = obon.xspeed > 0 ? S.NINJAJUMPRSPR : S.NINJAJUMPLSPR;
    DoGravity();
    if (MoveObon() & BLOCK_DOWN) obon.think = Fn::NinjaStand;
}

void DoruZuvu3::NinjaContact(Obj &ob, Obj &hit) {
    if (hit.obclass != shotobj) return;
    // Health 3 absorbs three shots, and the fourth kills.
    if (ob.health)
        --ob.health;
    else
        _die(ob, S.NINJADIE1SPR, 2, SND.DORUSCREAMSND);
}

void DoruZuvu3::TouchNinja(Obj &, Obj &) { HurtZuvu(); }

}  // namespace doru
