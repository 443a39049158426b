// The tiles of a level as a few large pictures, so that a whole level is drawn as fast as a corner of it. Each picture
// remembers what it shows: a cell that has changed is put in when it is drawn next.
#pragma once

#include <map>
#include <unordered_map>
#include <vector>

#include "shell/maker/maker_tiles.h"

class LevelSheet {
public:
    explicit LevelSheet(MakerTiles &tiles) : tiles(tiles) {}

    // Cells from `first` up to `end`, which isn't drawn. `corner` is where the level's upper left one begins.
    void draw(Canvas &canvas, const ZuvuLevel &level, const MakerParts &parts, Point corner, float zoom,
              LevelCell first, LevelCell end);

private:
    static constexpr int SIDE = 16;  // cells of a picture, across and down
    static constexpr size_t MOST = 96;

    struct Sheet {
        TexturePtr texture;
        std::vector<PieceKey> shown;  // SIDE x SIDE, row by row
        bool in_sight = false;
    };
    // Seen from afar all is made smaller before it is put together, which is quicker and looks better.
    struct Detail {
        std::unordered_map<PieceKey, Picture> pieces;
        std::map<LevelCell, Sheet> sheets;
    };
    static int pixels_of(float zoom);  // of a cell
    static Picture shrunk(const Picture &picture, int side);
    const Picture &piece(Detail &detail, PieceKey key, int side);
    void refresh(Sheet &sheet, Detail &detail, int side, const ZuvuLevel &level, const MakerParts &parts,
                 LevelCell corner);

    MakerTiles &tiles;
    std::map<std::pair<int, bool>, Detail> details;  // by pixels of a cell, and whether they are smoothed
};
