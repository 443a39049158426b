// What lies about in a level for Zuvu to take, and which of it one can't see.
#pragma once

#include <string>
#include <vector>

#include "games/releases/game_contents.h"

struct LevelItem {
    enum State { UNREACHED, OPEN, SECRET };
    int cell = 0;  // y x width + x
    std::string name;
    State state = UNREACHED;  // the secret finder's word
};

std::vector<LevelItem> items_of(const GameContents &contents, const GameLevel &level);
const char *item_of_marker(const KnownGame &game, int marker);  // "" when it is none, as in all of Zuvu 1-3

// Items behind tiles that are drawn in front of everybody.
constexpr int MOST_OF_IT = 75;                               // percent of a tile that hides what is behind it
int cover_of(const GameContents &contents, int front_tile);  // its drawn pixels in percent
bool hides(const GameContents &contents, int front_tile, int least_cover = MOST_OF_IT);
std::vector<LevelItem> hidden_items(const GameContents &contents, const GameLevel &level, int least_cover = MOST_OF_IT);
