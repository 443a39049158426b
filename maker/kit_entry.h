// What the maker learned from a game's own levels and offers as a part of its own: whole things of several tiles, stretches
// with two ends, patterns of the background, ramps, and styles of ground.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "games/releases/level_cell.h"

// What fills one cell of ground: a tile in Zuvu 1-3, else background tile x 65536 + the tile before it.
using PieceKey = int64_t;
constexpr PieceKey NO_PIECE = -1;
constexpr PieceKey piece_of(int background, int foreground) { return PieceKey(background) * 65536 + foreground; }
constexpr int background_of(PieceKey piece) { return int(piece >> 16); }
constexpr int foreground_of(PieceKey piece) { return int(piece & 0xFFFF); }

struct PlacedTile {
    LevelCell at;
    int tile = 0;
    auto operator<=>(const PlacedTile &) const = default;
};
using PlacedTiles = std::vector<PlacedTile>;

// A cell of an entry's picture: a piece, or -1 - n for the foreground tile n alone.
struct PicturePiece {
    LevelCell at;
    PieceKey value = 0;
    bool operator==(const PicturePiece &) const = default;
};

struct KitEntry {
    enum Kind {
        OBJECT,    // placed whole
        STRETCH,   // drawn from one end to the other
        BACKDROP,  // painted, in step with the level's own grid
        SLOPE,     // a ramp, drawn from end to end
        TERRAIN,   // a style of ground, painted: edges and corners fit themselves
    };
    Kind kind = OBJECT;
    int plane = 0;
    PlacedTiles cells;     // from its upper left corner, row by row; none in SLOPE and TERRAIN
    LevelCell size;        // of what holds them
    std::string category;  // see part_categories.h
    int seen = 0;          // how often the game's levels have it

    bool across = true;                   // STRETCH: else up and down
    int first = 0, middle = 0, last = 0;  // its tiles
    LevelCell period;                     // BACKDROP: the block that repeats,
    std::vector<int> block;               // period.x x period.y tiles, row by row
    int number = -1;                      // SLOPE, TERRAIN: which family or style
    std::vector<PicturePiece> picture;    // likewise
};

// Where a part is chosen from: a level's plane, or this, with the entry's number in the kit.
constexpr int KIT_PLANE = -2;
struct Part {
    int plane = 0, value = 0;
    bool operator==(const Part &) const = default;
    bool in_kit() const { return plane == KIT_PLANE; }
};
