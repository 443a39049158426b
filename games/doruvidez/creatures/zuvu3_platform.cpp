// The platforms of Zuvu 3 slide sideways or up and down.
// temp1: how long it has rested; temp2, temp3: its speeds afterwards
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

void DoruZuvu3::SpawnPlatform(int x, int y) {
    Obj &ob = _new_object(platformobj, x, y, S.PLATFORM1SPR, Fn::PlatformThink, Fn::NullContact);
    ob.y -= PIXEL_TO_GLOBAL(4);
    ob.xspeed = 75;
}

void DoruZuvu3::SpawnLift(int x, int y) {
    _new_object(platformobj, x, y, S.PLATFORM1SPR, Fn::PlatformThink, Fn::NullContact).yspeed = 75;
}

// They rest at both sides and at the top, but turn up from the floor at once.
void DoruZuvu3::PlatformThink() {
    obon.shapenum = S.PLATFORM1SPR + (ticks16() >> 5 & 1);
    const int blocked = MoveObon();
    const auto rest = [this](int next_xspeed, int next_yspeed) {
        obon.temp2 = next_xspeed;
        obon.temp3 = next_yspeed;
        obon.temp1 = 0;
        obon.think = Fn::PlatformTurn;
    };
    if (blocked & (BLOCK_LEFT | BLOCK_RIGHT)) {
        obon.xspeed = 0;
        rest(blocked & BLOCK_LEFT ? 75 : -75, 0);
    }
    if (blocked & BLOCK_UP) {
        obon.yspeed = 0;
        rest(0, 75);
    } else if (blocked & BLOCK_DOWN) {
        obon.yspeed = -75;
    }
}

void DoruZuvu3::PlatformTurn() {
    obon.temp1 += tics;
    if (obon.temp1 <= 75) return;
    obon.xspeed = obon.temp2;
    obon.yspeed = obon.temp3;
    obon.think = Fn::PlatformThink;
}

void DoruZuvu3::TouchPlatform(Obj &zuvu, Obj &hit) { RideObj(zuvu, hit); }

}  // namespace doru
