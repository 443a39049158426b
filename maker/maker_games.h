// What the level maker must know of a family of games before one is open. Whoever wants to know something asks a column here.
#pragma once

#include <vector>

#include "games/releases/known_games.h"
#include "games/releases/level_cell.h"

struct MakerFamily {
    GameFamily family;
    std::vector<const char *> planes;  // of a level, in their order
    int start_plane;                   // where Zuvu's start and all other markers stand
    std::vector<int> start_markers;    // a new level gets the first
    const char *start_sprite;          // their picture
    LevelCell new_size;                // of a new level
    int start_height;                  // how many rows above the ground his start stands there
    int object_limit;                  // markers that a level may hold; the engine keeps 11 places more
    int first_slot, last_slot;         // numbers that can be played: no world maps, nor what only the story starts
    LevelCell least_size, most_size;   // that its engine plays: places have no more bits
    bool links = false;                // switches, gem holders and doors have a target
    bool walks_out = false;            // who leaves a level at its side has won it; else it needs an exit
};

constexpr int NEW_SLOT = 1;     // the level that a new one starts from and plays as
constexpr int NEW_GROUND = 4;   // rows of ground at the bottom of a new level
constexpr int NEW_FRAME = 2;    // thickness of the solid frame around it, as the games themselves have it
constexpr int NEW_WAY_OUT = 4;  // rows over the ground in which its right side is open
constexpr int MOST_CELLS = 32767;

const MakerFamily &maker_family(GameFamily family);
bool is_start_marker(const KnownGame &game, int value);  // in Zuvu 4 also where he begins under water
