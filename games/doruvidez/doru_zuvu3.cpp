// Zuvu 3: what levels hold, how Zuvu meets it, and the ankh that protects him.
#include "games/doruvidez/doru_zuvu3.h"

#include <algorithm>

namespace doru {

void DoruZuvu3::_spawn(int code, int x, int y) {
    switch (code) {
        ZUVU2_AND_3_CREATURES(SPAWN_CREATURE, NO_ROUTINE)
        ZUVU3_CREATURES(SPAWN_CREATURE, NO_ROUTINE)
        case 10: return SpawnLift(x, y);
        case 11: return SpawnGrunt(x, y);
        case 14: return SpawnTurret(x, y, Fn::TurretEThink);
        case 15: return SpawnTurret(x, y, Fn::TurretSThink);
        case 16: return SpawnArm(x, y);
        case 17: return SpawnFoot(x, y, -1);
        case 18: return SpawnFoot(x, y, 1);
    }
}

void DoruZuvu3::ZuvuContact(Obj &ob, Obj &hit) {
    switch (hit.obclass) {
        ZUVU2_AND_3_CREATURES(TOUCH_CREATURE, NO_ROUTINE)
        ZUVU3_CREATURES(TOUCH_CREATURE, NO_ROUTINE)
        case ep3_enemyshotobj:
        case meepwaveobj: HurtZuvu();
    }
}

// It blinks when the ankh runs out, and all the time in god mode without one.
void DoruZuvu3::_halo() {
    if (!ankhtime && !cheatmode) return;
    const bool steady = ankhtime > 250, shown = steady || (ticks16() >> 4 & 1);
    if (shown) {
        draw_owner = OWNER_HALO;
        const int step = steady ? ticks16() >> 4 & 1 : ticks16() >> 5 & 1;
        RF_PlaceSprite(objlist[0].x - PIXEL_TO_GLOBAL(8), objlist[0].y - PIXEL_TO_GLOBAL(8), S.GODHALOSPR + step);
        draw_owner = OWNER_NONE;
    }
    ankhtime = std::max(ankhtime - tics, 0);
}

// A foob that slept has calmed down.
void DoruZuvu3::_reactivate() {
    if (obon.think != Fn::FoobRun) return;
    obon.think = Fn::FoobWalk;
    obon.xspeed = -_toward_zuvu(obon, 50);
}

}  // namespace doru
