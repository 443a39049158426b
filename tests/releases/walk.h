// A player who tries everything: walks, jumps and bounces over a level as Zuvu does, without its creatures, and tells
// what he could reach. So a level changed by hand can't be left without a way out.
#pragma once

#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "tests/releases/art.h"
#include "tests/releases/level_text.h"

struct Walk {
    bool exit = false, warp = false;
    std::vector<std::string> missed;     // "cherry_out at 12 5": things that he never touched
    std::vector<std::string> traps;      // "21 14": where he can get to, but from where no way leads out
    std::set<std::pair<int, int>> been;  // the cells that he passed through
};

struct WalkRules {
    bool pogo = false;                          // he has the stick from the start
    std::vector<int> ride_across, ride_down;    // marks of platforms
    std::vector<int> avoid_kinds, avoid_marks;  // what he must not touch: is there a way around it?
};

Walk walk_level(const Level &level, const ArtBook &art, const WalkRules &rules);

// A world map on foot, and by `ways`: who stands on the first cell can get to the second. Gives the entrances' numbers.
using MapCell = std::pair<int, int>;
std::set<int> walk_map(const Level &map, const ArtBook &art, const std::multimap<MapCell, MapCell> &ways);
