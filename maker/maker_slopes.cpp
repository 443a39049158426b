/*
 * Learns ramps from existing levels and lays new ones from what it learnt. Ramps walks each ramp
 * from left to right, counts what follows, covers and supports each slope tile, and joins tiles
 * that follow each other into groups. MakerSlopes::build then makes a family of each group met
 * often enough, keeping the most frequent answer to each question. Laying needs only a family's
 * start and its steps, so build can already use it to measure the rise and draw the picture, once
 * those two are filled in.
 */
#include "maker/maker_slopes.h"

#include <algorithm>

#include "maker/learning.h"

using Step = std::pair<int, int>;  // the next tile, and how much lower it lies
using Two = std::array<PieceKey, 2>;

namespace {

// What lies around a slope tile in all levels.
struct Around {
    Counted<Step> next;
    Counted<int> over;
    Counted<Two> under;
};

// Follows every ramp of the levels from its left end.
class Ramps {
public:
    // Looks up once which tiles are slopes, as the walk asks this for many cells. The parts are
    // held by reference and must outlive this object.
    explicit Ramps(const MakerParts &parts) : parts(parts), plane(parts.tile_plane()) {
        for (int tile = 0; tile < parts.contents->tile_count(plane); ++tile)
            slopes.push_back(parts.use_of(plane, tile) == categories::SLOPES);
    }

    std::map<int, Around> around;                 // by tile
    std::vector<std::pair<int, PieceKey>> fills;  // what was three cells below a tile
    Groups<int> groups;                           // of tiles that follow each other
    std::vector<int> starts;                      // first tiles of the ramps that are long enough

    void follow_all(const ZuvuLevel &in) {
        level = &in;
        // The marks belong to one level, while the counts and groups go on growing from level to
        // level.
        visited.assign(size_t(in.width) * size_t(in.height), false);
        for (int y = 0; y < in.height; ++y)
            for (int x = 0; x < in.width; ++x) {
                // A ramp starts where no slope touches from the left, in the same row or one above
                // or below. Starting in its middle would count a wrong first tile and too short a
                // run.
                const auto is_slope_at = [&](int down) { return is_slope({x - 1, y + down}); };
                if (is_free({x, y}) && !is_slope_at(0) && !is_slope_at(-1) && !is_slope_at(1)) follow({x, y});
            }
    }

private:
    bool is_slope(LevelCell cell) const {
        const int tile = level->get_word(plane, cell);
        return tile >= 0 && tile < int(slopes.size()) && slopes[size_t(tile)];
    }
    // Checks no bounds, so the cell must lie in the level; is_free comes here only after is_slope
    // has said yes.
    std::vector<bool>::reference visit(LevelCell cell) {
        return visited[size_t(cell.y) * size_t(level->width) + size_t(cell.x)];
    }
    bool is_free(LevelCell cell) { return is_slope(cell) && !visit(cell); }

    void follow(LevelCell cell) {
        constexpr int LEAST_TILES = 3;
        const int first = level->get_word(plane, cell);
        for (int length = 1;; ++length) {
            visit(cell) = true;
            // Tests for equality so that a ramp counts once, at its third tile, however long it
            // gets. Shorter ones still teach their steps.
            if (length == LEAST_TILES) starts.push_back(first);
            const int tile = level->get_word(plane, cell);
            look_around(cell, tile);
            // Tried in this order: level, one up, one down. With slopes in several of these cells
            // the first free one wins.
            static constexpr int WAYS[] = {0, -1, 1};
            const int *down = std::ranges::find_if(WAYS, [&](int way) { return is_free(cell + LevelCell{1, way}); });
            if (down == std::end(WAYS)) return;
            cell = cell + LevelCell{1, *down};
            const int next = level->get_word(plane, cell);
            around[tile].next.add({next, *down});
            groups.join(tile, next);
        }
    }

    void look_around(LevelCell cell, int tile) {
        const auto below = [&](int down) { return cell + LevelCell{0, down}; };
        const auto piece = [&](int down) { return parts.brush_key(*level, below(down)); };
        // A slope above is noted as 0, the same as no tile, because it is part of a ramp and not
        // something laid over one.
        if (level->has(below(-1))) around[tile].over.add(is_slope(below(-1)) ? 0 : level->get_word(plane, below(-1)));
        // The two cells below are counted as a pair, so that the pieces learnt were really seen
        // together.
        if (level->has(below(2))) around[tile].under.add({piece(1), piece(2)});
        if (level->has(below(3))) fills.emplace_back(tile, piece(3));
    }

    const MakerParts &parts;
    const int plane;
    std::vector<bool> slopes;  // by tile
    const ZuvuLevel *level = nullptr;
    std::vector<bool> visited;  // its cells
};

}  // namespace

void MakerSlopes::build(const std::vector<const ZuvuLevel *> &levels, const MakerParts &parts) {
    families.clear();
    Ramps ramps(parts);
    for (const ZuvuLevel *level : levels) ramps.follow_all(*level);

    Counted<int> runs;  // by group
    std::map<int, Counted<int>> starts;
    // Groups are asked for only now, after the last level, since a later ramp may still join two
    // of them.
    for (const int tile : ramps.starts) runs.add(ramps.groups.of(tile)), starts[ramps.groups.of(tile)].add(tile);
    std::vector<std::pair<int, int>> groups(runs.begin(), runs.end());
    std::ranges::stable_sort(groups, std::ranges::greater(), &std::pair<int, int>::second);
    for (const auto &[group, times] : groups) {
        // The groups are sorted by runs, so the rest are at least as rare.
        if (times < MIN_RUNS) break;
        SlopeFamily family;
        family.runs = times, family.start = starts[group].most(0);
        for (const auto &[tile, around] : ramps.around) {
            if (ramps.groups.of(tile) != group) continue;
            // A tile without a successor gets no entry here, and lay then falls back on the step
            // of the first tile.
            if (const auto [next, down] = around.next.most({}); next) family.next[tile] = {next, down};
            if (!around.over.empty()) family.over[tile] = around.over.most(0);
            if (!around.under.empty()) family.under[tile] = around.under.most({});
        }
        Counted<PieceKey> fills;
        for (const auto &[tile, piece] : ramps.fills)
            if (ramps.groups.of(tile) == group) fills.add(piece);
        family.fill = fills.most(NO_PIECE);
        // Eight columns are seven steps apart. A ramp that climbs one row every second column ends
        // at row -3, so its rise is -3 / 7, about -0.43.
        family.rise = lay(family, {}, PICTURE).back().at.y / double(PICTURE - 1);
        if (family.rise == 0) continue;  // a bump
        family.picture = _picture(family);
        families.push_back(std::move(family));
    }
}

// A tile that nothing ever followed is followed as the first one is, so that the ramp goes on.
PlacedTiles MakerSlopes::lay(const SlopeFamily &family, LevelCell at, int columns) {
    PlacedTiles cells;
    int tile = family.start;
    for (int column = 0; column < columns; ++column) {
        cells.push_back({at, tile});
        auto step = family.next.find(tile);
        if (step == family.next.end()) step = family.next.find(family.start);
        // If even the first tile has no step, it is repeated in the same row.
        const SlopeFamily::Step next = step == family.next.end() ? SlopeFamily::Step{family.start, 0} : step->second;
        at = at + LevelCell{1, next.down};
        tile = next.tile;
    }
    return cells;
}

std::vector<PicturePiece> MakerSlopes::_picture(const SlopeFamily &family) {
    const PlacedTiles ramp = lay(family, {}, PICTURE);
    int top = 0;
    // Leaves one row free above the highest tile: if that lies at -3, top is -4, so it is drawn in
    // row 1 and what is over it in row 0.
    for (const PlacedTile &cell : ramp) top = std::min(top, cell.at.y - 1);
    std::vector<PicturePiece> picture;
    for (const auto &[at, tile] : ramp) {
        const LevelCell cell = at - LevelCell{0, top};
        // Tiles of the ramp and over it go in as -1 - tile, 5 as -6, while what lies under it goes
        // in as piece keys.
        picture.push_back({cell, -1 - tile});
        if (const auto over = family.over.find(tile); over != family.over.end() && over->second != 0)
            picture.push_back({cell - LevelCell{0, 1}, -1 - over->second});
        if (const auto under = family.under.find(tile); under != family.under.end())
            for (int down = 1; down <= 2; ++down)
                picture.push_back({cell + LevelCell{0, down}, under->second[size_t(down - 1)]});
    }
    return picture;
}
