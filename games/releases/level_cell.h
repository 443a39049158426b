// A place in a level, in tiles from its upper left corner.
#pragma once

#include <compare>

struct LevelCell {
    int x = 0, y = 0;
    auto operator<=>(const LevelCell &) const = default;
    LevelCell operator+(const LevelCell &by) const { return {x + by.x, y + by.y}; }
    LevelCell operator-(const LevelCell &by) const { return {x - by.x, y - by.y}; }
};
inline constexpr LevelCell NO_CELL{-1, -1};
