// What Dere Zavazo's levels hide, straight from their tiles: some look exactly alike and act differently.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "games/releases/game_contents.h"

// Why a tile isn't what it looks like.
enum class TileFake : char {
    POLE = 'p',
    OPEN = 'f',   // looks like a wall
    SOLID = 'h',  // looks like nothing, or like a pole
    DEADLY = 'x',
    SAFE = 's',
    OTHER = 'o',
};

struct TileTwins {
    std::vector<int> tiles;  // that look alike, in the order in which the level has them
    std::map<int, TileFake> fakes;
};

class DreamsSecrets {
public:
    explicit DreamsSecrets(const GameContents &contents) : contents(contents) {}

    std::vector<TileTwins> twins(const GameLevel &level) const;  // groups whose tiles don't all act alike
    std::string behaviour(int tile) const;                       // "pole", "open", "wall f deadly"
    static bool kills(const TileTraits &tile);                   // who stands on it
    std::map<LevelCell, bool> cells(
        const GameLevel &level) const;  // secrets by cell, items behind tiles too; true: a trap

private:
    Bytes look(int tile) const;  // alike for tiles that look alike

    const GameContents &contents;
};
