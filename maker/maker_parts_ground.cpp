// The ground brush, and what a new level is made of.
#include <algorithm>
#include <bit>
#include <set>

#include "maker/maker_parts.h"

// A shape is a sum of the side bits 1, 2, 4 and 8, so it runs from 0 to 15, and 15 has ground on
// all four sides.
static constexpr int SHAPES = 16, INSIDE = 15;

using Counts = std::map<PieceKey, int>;

// The map is sorted by key and max_element keeps the first maximum, which settles ties the same
// way on each run. Without counts the caller's fallback comes back.
static PieceKey most(const Counts &counts, PieceKey otherwise) {  // the smallest of equals
    const auto best = std::ranges::max_element(counts, {}, [](const auto &count) { return count.second; });
    return best == counts.end() ? otherwise : best->first;
}

PieceKey MakerParts::brush_key(const ZuvuLevel &level, LevelCell cell) const {
    const int tile = level.get_word(tile_plane(), cell);
    // Where tiles lie in plane 0 the tile is its own key; otherwise the word of plane 0 is part of
    // it, so one tile over two backgrounds makes two keys. A negative word is passed on unpacked.
    return tile_plane() == 0 || tile < 0 ? tile : piece_of(level.get_word(0, cell), tile);
}

int MakerParts::shape_at(const ZuvuLevel &level, LevelCell cell) const {
    static constexpr LevelCell SIDES[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    int shape = 0;
    // What lies outside the level counts as ground: a lone cell in the top left corner gets 1 + 8
    // = 9.
    for (int side = 0; side < 4; ++side)
        if (const LevelCell next = cell + SIDES[side]; !level.has(next) || is_ground(level, next)) shape |= 1 << side;
    return shape;
}

// One appearance on the edge of one level is enough to bar a piece in all the levels passed in.
std::set<PieceKey> MakerParts::border_pieces(const std::vector<const ZuvuLevel *> &levels) const {
    std::set<PieceKey> border;
    for (const ZuvuLevel *level : levels) {
        for (int x = 0; x < level->width; ++x)
            for (const int y : {0, level->height - 1}) border.insert(brush_key(*level, {x, y}));
        for (int y = 0; y < level->height; ++y)
            for (const int x : {0, level->width - 1}) border.insert(brush_key(*level, {x, y}));
    }
    return border;
}

std::vector<PieceKey> MakerParts::brush_of(const std::vector<const ZuvuLevel *> &levels) const {
    const std::set<PieceKey> border = border_pieces(levels);
    std::vector<Counts> counts(SHAPES);
    for (const ZuvuLevel *level : levels)
        for (int y = 0; y < level->height; ++y)
            for (int x = 0; x < level->width; ++x) {
                if (!is_ground(level->get_word(tile_plane(), x, y))) continue;
                const PieceKey piece = brush_key(*level, {x, y});
                if (!border.contains(piece)) ++counts[size_t(shape_at(*level, {x, y}))][piece];
            }
    const PieceKey fill = most(counts[INSIDE], NO_PIECE);
    std::vector<PieceKey> pieces;
    for (int shape = 0; shape < SHAPES; ++shape) {
        Counts &candidates = counts[size_t(shape)];
        // Fill often outnumbers the proper edge at an open side: of fill 10 and edge 3 the edge is
        // kept, but fill alone stays.
        if (shape != INSIDE && candidates.size() > 1) candidates.erase(fill);  // an edge, where there is one
        pieces.push_back(most(candidates, NO_PIECE));
    }
    return pieces;
}

void MakerParts::learn_brush(const std::vector<const ZuvuLevel *> &levels,
                             const std::vector<const ZuvuLevel *> &fallback) {
    brush = brush_of(levels);
    // The fallback is counted only if some shape found no piece, and it fills just those gaps.
    if (fallback.empty() || std::ranges::find(brush, NO_PIECE) == brush.end()) return;
    const std::vector<PieceKey> more = brush_of(fallback);
    for (size_t shape = 0; shape < brush.size(); ++shape)
        if (brush[shape] == NO_PIECE) brush[shape] = more[shape];
}

// Takes the known shape with the fewest differing sides, the lower shape on a tie. With only 1 and
// 15 learnt, 5 differs from them in one and two sides, so it gets the piece of 1. Before
// learn_brush it gives NO_PIECE.
PieceKey MakerParts::brush_tile(int bits) const {
    PieceKey best = NO_PIECE;
    int least = SHAPES;  // sides that differ
    for (size_t shape = 0; shape < brush.size(); ++shape) {
        const int differ = std::popcount(unsigned(shape) ^ unsigned(bits));
        if (brush[shape] != NO_PIECE && differ < least) best = brush[shape], least = differ;
    }
    return best;
}

MakerParts::Defaults MakerParts::defaults(const ZuvuLevel &level) const {
    const bool one_plane = tile_plane() == 0;  // so that the background is what isn't anything else
    const auto is_scenery = [&](int tile) { return use_of(tile_plane(), tile) == categories::SCENERY; };
    Counts backgrounds, tops, fills;
    // Row 0 is left out because each cell is judged with the one above it.
    for (int y = 1; y < level.height; ++y)
        for (int x = 0; x < level.width; ++x) {
            const int tile = level.get_word(tile_plane(), x, y), above = level.get_word(tile_plane(), x, y - 1);
            if (!one_plane || is_scenery(tile)) ++backgrounds[level.get_word(0, x, y)];
            const TileTraits edges = props(tile);
            if (!is_ground(tile) || !edges.top || !edges.right || !edges.bottom || !edges.left) continue;
            if (is_ground(above))
                ++fills[tile];
            else if (!one_plane || is_scenery(above))
                ++tops[tile];
        }
    Defaults found;
    found.background = int(most(backgrounds, 0));
    // Each falls back on the other before a fixed number, so a level without suitable ground gives
    // top 1 and fill 1.
    found.top = int(most(tops, most(fills, 1)));
    found.fill = int(most(fills, found.top));
    return found;
}

void MakerParts::put_first(const std::vector<int> &tiles) {
    for (PartCategory &category : categories) {
        if (category.plane != tile_plane()) continue;
        // Goes backwards, since each tile found moves to the very front: 5, 9 on a page 3, 5, 9
        // gives 9, 3, 5 and then 5, 9, 3.
        for (auto tile = tiles.rbegin(); tile != tiles.rend(); ++tile)
            if (const auto place = std::ranges::find(category.values, *tile); place != category.values.end())
                std::rotate(category.values.begin(), place, place + 1);
    }
}
