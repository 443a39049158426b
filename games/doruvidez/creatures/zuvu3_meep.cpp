// The meep, whose song hurts.
// temp1: how long it has sung; temp2: 1 after the note; temp3: its speed afterwards. Of a note, temp1: its first sprite
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

void DoruZuvu3::SpawnMeep(int x, int y) {
    Obj &ob = _new_object(meepobj, x, y, S.MEEPL1SPR, Fn::MeepWalk, Fn::MeepContact);
    ob.y += PIXEL_TO_GLOBAL(8);
    ob.health = 1;
    ob.xspeed = _toward_zuvu(ob, 65);
}

// A meep that steps off a ledge sings before it falls.
void DoruZuvu3::MeepWalk() {
    const auto sing = [this] {
        obon.temp3 = obon.xspeed;
        obon.temp1 = obon.temp2 = 0;
        obon.xspeed = 0;
        obon.think = Fn::MeepSing;
    };
    obon.shapenum = (obon.xspeed > 0 ? S.MEEPR1SPR : S.MEEPL1SPR) + (ticks16() >> 4 & 1);
    if (RndT() < tics) sing();
    DoGravity();
    const int blocked = MoveObon();
    if (!(blocked & BLOCK_DOWN)) sing();
    _turn_at_walls(blocked, 65);
}

void DoruZuvu3::MeepSing() {
    const bool left = obon.temp3 < 0;
    obon.shapenum = left ? S.MEEPSINGLSPR : S.MEEPSINGRSPR;
    obon.temp1 += tics;
    if (obon.temp1 >= 60 && !obon.temp2) {
        obon.temp2 = 1;
        PlaySound(SND.MEEPSND);
        const int shape = left ? S.MEEPWAVEL1SPR : S.MEEPWAVER1SPR;
        Obj &wave = _new_object(meepwaveobj, 0, 0, shape, Fn::MeepWaveThink, Fn::NullContact);
        wave.x = left ? obon.x : obon.x + TILEGLOBAL;
        wave.y = obon.y + PIXEL_TO_GLOBAL(4);
        wave.xspeed = left ? -200 : 200;
        wave.temp1 = shape;
    }
    if (obon.temp1 > 80) {
        obon.xspeed = obon.temp3;
        obon.think = Fn::MeepWalk;
    }
}

void DoruZuvu3::MeepContact(Obj &ob, Obj &hit) {
    if (hit.obclass == shotobj && --ob.health <= 0) _die(ob, S.MEEPDIE1SPR, 2, SND.DORUSCREAMSND);
}

// Sound goes through walls.
void DoruZuvu3::MeepWaveThink() {
    obon.shapenum = obon.temp1 + (ticks16() >> 3 & 1);
    obon.xmove = obon.xspeed * tics;
}

void DoruZuvu3::TouchMeep(Obj &zuvu, Obj &hit) { PushObj(zuvu, hit); }

}  // namespace doru
