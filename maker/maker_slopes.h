// Learns how the ramps of Zuvu 4-6 are built: which sloped tile follows which, and what lies over and under them.
#pragma once

#include <array>
#include <map>
#include <vector>

#include "maker/maker_parts.h"

struct SlopeFamily {
    struct Step {
        int tile = 0, down = 0;  // the next one, and how many rows lower it lies: -1, 0 or 1
    };
    int start = 0;
    std::map<int, Step> next;
    std::map<int, int> over;  // the tile above; 0: none
    std::map<int, std::array<PieceKey, 2>> under;
    PieceKey fill = NO_PIECE;  // from the third cell below on
    int runs = 0;
    double rise = 0;  // rows a column, below 0: it climbs to the right
    std::vector<PicturePiece> picture;
};

class MakerSlopes {
public:
    static constexpr int MIN_RUNS = 2, PICTURE = 8;

    // maker_slopes.cpp
    void build(const std::vector<const ZuvuLevel *> &levels, const MakerParts &parts);
    static PlacedTiles lay(const SlopeFamily &family, LevelCell at, int columns);
    std::vector<SlopeFamily> families;

private:
    static std::vector<PicturePiece> _picture(const SlopeFamily &family);
};
