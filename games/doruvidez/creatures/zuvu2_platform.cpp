// The platforms of Zuvu 2 slide sideways and rest at walls.
// temp1: how long it has rested; temp2: its speed afterwards
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

void DoruZuvu2::SpawnPlatform(int x, int y) {
    Obj &ob = _new_object(platformobj, x, y, S.PLATFORM1SPR, Fn::PlatformMove, Fn::NullContact);
    ob.y -= PIXEL_TO_GLOBAL(4);
    ob.xspeed = 75;
}

void DoruZuvu2::PlatformMove() {
    obon.shapenum = S.PLATFORM1SPR + (ticks16() >> 5 & 1);
    const int blocked = MoveObon();
    if (!(blocked & (BLOCK_LEFT | BLOCK_RIGHT))) return;
    obon.temp2 = blocked & BLOCK_LEFT ? 75 : -75;
    obon.temp1 = 0;
    obon.xspeed = 0;
    obon.think = Fn::PlatformTurn;
}

void DoruZuvu2::PlatformTurn() {
    obon.temp1 += tics;
    if (obon.temp1 <= 75) return;
    obon.xspeed = obon.temp2;
    obon.think = Fn::PlatformMove;
}

void DoruZuvu2::TouchPlatform(Obj &zuvu, Obj &hit) { RideObj(zuvu, hit); }

}  // namespace doru
