// Which piece where.
#include <algorithm>
#include <bit>

#include "maker/maker_terrain.h"

static constexpr int SIDES = 15;  // the bits of a shape that aren't corners

// A corner counts only when both sides next to it are ground, so `ground` isn't asked about the
// others. With only the top open, right, down and left give 14 and the two lower corners 96:
// together 110, which is TOP.
template <class IsGround>
static int shape_of(LevelCell cell, const IsGround &ground) {
    const bool up = ground(cell + LevelCell{0, -1}), right = ground(cell + LevelCell{1, 0});
    const bool down = ground(cell + LevelCell{0, 1}), left = ground(cell + LevelCell{-1, 0});
    return up | right << 1 | down << 2 | left << 3 | (up && right && ground(cell + LevelCell{1, -1})) << 4 |
           (down && right && ground(cell + LevelCell{1, 1})) << 5 |
           (down && left && ground(cell + LevelCell{-1, 1})) << 6 |
           (up && left && ground(cell + LevelCell{-1, -1})) << 7;
}

// Cells outside the level count as ground, so no edge is drawn along its border and the callback
// gets only cells within it.
int MakerTerrain::shape(const ZuvuLevel &level, LevelCell cell, const std::function<bool(LevelCell)> &ground) {
    return shape_of(cell, [&](LevelCell next) { return !level.has(next) || ground(next); });
}

int MakerTerrain::shape(const ZuvuLevel &level, LevelCell cell, const MakerParts &parts) {
    return shape(level, cell, [&](LevelCell next) {
        // A ramp in the row below, corners included, counts as open.
        return parts.is_ground(level, next) || (next.y <= cell.y && parts.is_slope(level, next));
    });
}

int GroundStyle::place(int shape, LevelCell cell) const {
    // The second remainder brings negative cells into the period: -1 with length 4 gives 3, not
    // -1. The period must not be 0.
    const auto within = [](int at, int length) { return (at % length + length) % length; };
    return shape << 16 | within(cell.x, period.x) << 8 | within(cell.y, period.y);
}

PieceKey MakerTerrain::piece(const GroundStyle &style, int bits, LevelCell cell) {
    const auto placed = style.placed.find(style.place(bits, cell));
    if (placed != style.placed.end()) return placed->second;
    PieceKey best = NO_PIECE;
    int most = -1;
    for (const auto &[shape, piece] : style.pieces) {  // sides that agree outweigh corners
        const unsigned differ = unsigned(shape ^ bits);
        // A side is worth 8 and the four corners together 4, so no set of corners makes up for a
        // side. Shape 255 against 110 differs in one side and two corners: 24 + 2 = 26.
        const int alike = (4 - std::popcount(differ & SIDES)) * 8 + 4 - std::popcount(differ & ~unsigned(SIDES));
        // On a tie the shape that was met first stays. A style without pieces gives NO_PIECE.
        if (alike > most) best = piece, most = alike;
    }
    return best;
}

// In Zuvu 4-6 many backgrounds go on behind the same ground, where nobody sees them.
PieceKey MakerTerrain::_seen(const MakerParts &parts, PieceKey piece) {
    const int tile = foreground_of(piece);
    if (parts.contents->game.family != GameFamily::VEDEZU || tile == 0) return piece;
    const auto [known, is_new] = opaque.try_emplace(tile);
    // The pixels are searched once a tile, then the answer comes from `opaque`. A single 0 in the
    // cover, or no cover, keeps the background in the key.
    if (is_new) {
        const Bytes cover = parts.contents->tile(parts.tile_plane(), tile).cover;
        known->second = !cover.empty() && std::ranges::find(cover, 0) == cover.end();
    }
    return known->second ? PieceKey(tile) : piece;
}

// A piece of ground with a step in it, open above and at its sides.
std::vector<PicturePiece> MakerTerrain::_picture(const GroundStyle &style) {
    constexpr int STEP = 2;
    const auto ground = [](LevelCell cell) {
        // Ground goes on below the picture, so its lowest row gets no underside. The top row
        // starts at column 2, which makes the step.
        if (cell.y >= PICTURE_SIZE.y) return true;
        return cell.y >= 0 && cell.x >= (cell.y == 0 ? STEP : 0) && cell.x < PICTURE_SIZE.x;
    };
    std::vector<PicturePiece> picture;
    for (int y = 0; y < PICTURE_SIZE.y; ++y)
        for (int x = 0; x < PICTURE_SIZE.x; ++x)
            if (const LevelCell cell{x, y}; ground(cell))
                picture.push_back({cell, piece(style, shape_of(cell, ground), cell)});
    return picture;
}
