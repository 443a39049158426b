// Learns a game's styles of ground: sets of pieces that belong together, and which of them fits which neighbours.
#pragma once

#include <functional>
#include <map>
#include <vector>

#include "maker/maker_parts.h"

struct GroundStyle {
    std::vector<std::pair<int, PieceKey>> pieces;  // by shape, in the order in which the shapes were first met
    std::map<int, PieceKey> placed;                // by shape and place within the period
    LevelCell period{1, 1};                        // of what fills it
    int cells = 0;                                 // it was learned from
    std::vector<PicturePiece> picture;

    int place(int shape, LevelCell cell) const;  // in `placed`: shape x 65536 + column x 256 + row
};

class MakerTerrain {
public:
    static constexpr double FAMILY = 0.35;
    static constexpr int MAX_PERIOD = 8, MIN_CELLS = 60;
    static constexpr int TOP = 110, INSIDE = 255;  // shapes: a flat surface; ground on all eight sides
    static constexpr LevelCell PICTURE_SIZE{6, 4};

    // maker_terrain.cpp
    void build(const std::vector<const ZuvuLevel *> &levels, const MakerParts &parts);
    std::vector<GroundStyle> styles;
    std::map<PieceKey, int> style_of;

    // maker_terrain_pieces.cpp: which piece where. Bits of a shape: 1 up, 2 right, 4 down, 8 left, then the corners
    // up right, down right, down left, up left, which count only with both their sides.
    static int shape(const ZuvuLevel &level, LevelCell cell, const std::function<bool(LevelCell)> &ground);
    // In a level of the game. A ramp above or beside a cell is ground that goes on.
    static int shape(const ZuvuLevel &level, LevelCell cell, const MakerParts &parts);
    static PieceKey piece(const GroundStyle &style, int bits, LevelCell cell = {});

private:
    void add_style(GroundStyle style, const std::set<PieceKey> &pieces, const MakerParts &parts);
    PieceKey _seen(const MakerParts &parts, PieceKey piece);  // the same of two pieces that look alike
    static std::vector<PicturePiece> _picture(const GroundStyle &style);
    std::map<int, bool> opaque;  // tiles that hide what is behind them
};
