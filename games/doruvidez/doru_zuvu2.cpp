// Zuvu 2: what levels hold, how Zuvu meets it, and the eight cities he saves.
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

void DoruZuvu2::_spawn(int code, int x, int y) {
    switch (code) {
        case 1: return SpawnGrunt(x, y);
        case 2: return SpawnYouth(x, y);
        case 3: return SpawnElite(x, y);
        case 4: return SpawnScrub(x, y);
        case 5: return SpawnGuard(x, y);
        case 6: return SpawnPlatformX(x, y);
        case 7: return SpawnSpark(x, y);
    }
}

void DoruZuvu2::ZuvuContact(Obj &ob, Obj &hit) {
    switch (hit.obclass) {
        case scrubobj:
        case platformobj: RideObj(ob, hit); break;
        case youthobj:
            if (ob.think != Fn::ZuvuFrozen) _freeze(ob, hit, 400);
            break;
        case gruntobj:
        case eliteobj:
        case guardobj:
        case ep2_enemyshotobj: HurtZuvu(); break;
    }
}

int DoruZuvu2::_city_of(int level) {
    static constexpr int LEVELS[NUMCITIES] = {4, 6, 7, 9, 11, 13, 15, 16};
    for (int city = 0; city < NUMCITIES; ++city)
        if (LEVELS[city] == level) return city;
    return -1;
}

void DoruZuvu2::_set_prize(int level, bool won) {
    if (const int city = _city_of(level); city >= 0) gamestate.citySaved[city] = won;
}

}  // namespace doru
