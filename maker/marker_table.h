// Creatures, items, platforms and whatever else a game puts where a number stands on a level's marker plane.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Marker {
    int value;
    const char *name;
    const char *sprite;    // its picture; "": the game has none, and its name's first letters stand for it
    const char *category;  // see part_categories.h
    int normal = 0;        // the same, but only from Normal on; 0: there is no such number
    int hard = 0;          // only on Hard

    bool is_object() const;  // it takes a place among the moving things of a level; marks for platforms don't
};
const std::vector<Marker> &markers_of(std::string_view game_id);
