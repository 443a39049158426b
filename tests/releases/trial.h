// What only the running game can tell about a made-up level or map of Zuvu 1 to 3.
#pragma once

#include <string>

#include "tests/releases/walk.h"

// Plays each level without a key, a few times over: a line for every start at which Zuvu doesn't live for 15 seconds.
std::string standing_still_report(const std::string &id);

// How one gets about the world map without walking: by its gates, and on Ravora's back as far as she really swims.
std::multimap<MapCell, MapCell> ways_on_the_map(const std::string &id, const Level &map);
