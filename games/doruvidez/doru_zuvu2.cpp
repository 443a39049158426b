// Zuvu 2: what levels hold, how Zuvu meets it, and the eight cities he saves.
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

// Turns level codes into actors, sends Zuvu's contacts to the matching creature routine, and
// records saved cities. The creature cases come from the macro lists, and _set_prize goes through
// _city_of to find its flag.
void DoruZuvu2::_spawn(int code, int x, int y) {
    switch (code) {
        ZUVU2_AND_3_CREATURES(SPAWN_CREATURE, NO_ROUTINE)
        ZUVU2_CREATURES(SPAWN_CREATURE, NO_ROUTINE)
    }
}

void DoruZuvu2::ZuvuContact(Obj &ob, Obj &hit) {
    switch (hit.obclass) {
        ZUVU2_AND_3_CREATURES(TOUCH_CREATURE, NO_ROUTINE)
        ZUVU2_CREATURES(TOUCH_CREATURE, NO_ROUTINE)
        case ep2_enemyshotobj: HurtZuvu();
    }
}

int DoruZuvu2::_city_of(int level) {
    // The position is the citySaved index and must match the order of CITIES in the status box:
    // level 9 gives 3, level 5 gives -1 and sets nothing.
    static constexpr int LEVELS[NUMCITIES] = {4, 6, 7, 9, 11, 13, 15, 16};
    for (int city = 0; city < NUMCITIES; ++city)
        if (LEVELS[city] == level) return city;
    return -1;
}

void DoruZuvu2::_set_prize(int level, bool won) {
    if (const int city = _city_of(level); city >= 0) gamestate.citySaved[city] = won;
}

}  // namespace doru
