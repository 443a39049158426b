// What Dere Zavazo's levels hide, straight from their tiles: some look exactly alike and act differently.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "games/game_contents.h"

// Why a tile isn't what it looks like.
enum class TileFake : char { NONE = 0, POLE = 'p', OPEN = 'f', SOLID = 'h', DEADLY = 'x', SAFE = 's', OTHER = 'o' };

struct TileTwins {
    std::vector<int> tiles;  // that look alike, in the order in which the level has them
    std::map<int, TileFake> fakes;
};

class DreamsSecrets {
public:
    explicit DreamsSecrets(const GameContents &contents) : contents(contents) {}

    // dreams_secrets.cpp
    std::vector<TileTwins> twins(const GameLevel &level) const;  // groups whose tiles don't all act alike
    std::string behaviour(int tile) const;                       // "pole", "open", "wall f deadly"
    int cover(int tile) const;                                   // drawn pixels in percent
    bool over_zuvu(int tile, int least_cover = 75) const;        // drawn in front of him, and that much of it
    static const char *item_name(int info);                      // "" when it is none
    std::map<int, bool> cells(const GameLevel &level) const;     // secrets by cell; true: a trap

private:
    const GameContents &contents;
};
