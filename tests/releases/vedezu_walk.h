// What Zuvu 4 to 6's tiles mean to somebody who walks, for the levels (vedezu_walk.cpp) and the maps (vedezu_walk_map.cpp).
#pragma once

#include <set>

#include "tests/releases/build.h"
#include "tests/releases/walker.h"

namespace vedezu_walk {

enum Kind {
    POLE = 1,
    DOOR,
    DEADLY,
    DROP,
    LEVER,
    LEVER_DOWN,
    HOLDER,
    SHORE = 11,
    BRIDGE_LEVER = 15,
    BRIDGE = 18,
    ZAPPER,
    TELEPORTER,
    ITEM
};
inline constexpr int LAST_ITEM = 29, CARD_DOOR = 32, LIFT = 33, TURN = 31, TRACK = 91;
inline constexpr int BIG_SWITCH = 33;  // as a tile's top and underside
inline constexpr int GEM_MARK = 57, LAST_ITEM_MARK = 68, SWIMMER = 42;

std::set<int> entrances_of(const MadeUpParts &parts, int episode);  // the levels that he gets to on the map

}  // namespace vedezu_walk
