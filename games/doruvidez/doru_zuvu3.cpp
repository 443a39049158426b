// Zuvu 3: what levels hold, how Zuvu meets it, and the ankh that protects him.
#include "games/doruvidez/doru_zuvu3.h"

#include <algorithm>

namespace doru {

void DoruZuvu3::_spawn(int code, int x, int y) {
    switch (code) {
        case 1:
        case 11: return SpawnGrunt(x, y);
        case 2: return SpawnYouth(x, y);
        case 3: return SpawnWoman(x, y);
        case 4: return SpawnMeep(x, y);
        case 5: return SpawnNinja(x, y);
        case 6: return SpawnFoob(x, y);
        case 7: return SpawnBall(x, y);
        case 8: return SpawnJack(x, y);
        case 9: return SpawnPlatform(x, y, true);
        case 10: return SpawnPlatform(x, y, false);
        case 12: return SpawnSpark(x, y);
        case 13: return SpawnHeart(x, y);
        case 14: return SpawnTurret(x, y, Fn::TurretEThink);
        case 15: return SpawnTurret(x, y, Fn::TurretSThink);
        case 16: return SpawnArm(x, y);
        case 17: return SpawnFoot(x, y, -1);
        case 18: return SpawnFoot(x, y, 1);
    }
}

void DoruZuvu3::ZuvuContact(Obj &ob, Obj &hit) {
    switch (hit.obclass) {
        case ballobj:
        case platformobj: RideObj(ob, hit); break;
        case youthobj:
            if (ob.think != Fn::ZuvuFrozen && !cheatmode && !ankhtime) _freeze(ob, hit, 400);
            break;
        case womanobj:
        case meepobj: PushObj(ob, hit); break;
        case gruntobj:
        case ninjaobj:
        case jackobj:
        case ep3_enemyshotobj:
        case meepwaveobj: HurtZuvu(); break;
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
