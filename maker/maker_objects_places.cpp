// Entries of the kit in a level: where they would lie, and which of them lies there.
#include <algorithm>

#include "maker/maker_objects.h"

// Lays kit entries out as cells and finds the entry that a cell of a level belongs to. object_at()
// and cells_at() ask in the same order: first for a stretch, by walking along its line; then
// _reach() collects the glued cells around the given one, and these are held against the backdrops
// and, in object_at(), against the shapes in `objects`. Answers of object_at() are positions in
// `objects`, so they hold only until it is sorted or rebuilt. The cell given to _reach() must lie
// in the level.
PlacedTiles MakerObjects::stretch_cells(const KitEntry &stretch, LevelCell from, LevelCell to) {
    const int start = stretch.across ? std::min(from.x, to.x) : std::min(from.y, to.y);
    const int end = stretch.across ? std::max(from.x, to.x) : std::max(from.y, to.y);
    PlacedTiles cells;
    // The line is the one through `from`; what `to` has on the other axis is ignored. Across from
    // x = 7 to x = 4 gives first at 4, middle at 5 and 6, last at 7. Two cells get first and last,
    // one cell only first.
    for (int at = start; at <= end; ++at)
        cells.push_back({stretch.across ? LevelCell{at, from.y} : LevelCell{from.x, at}, at == start ? stretch.first
                                                                                         : at == end ? stretch.last
                                                                                                     : stretch.middle});
    return cells;
}

int MakerObjects::backdrop_tile(const KitEntry &backdrop, LevelCell cell) {
    // In C++ -1 % 4 is -1, so the period is added and the remainder taken once more: -1 becomes 3,
    // and the pattern goes on to the left of the origin and above it.
    const auto within = [](int at, int period) { return (at % period + period) % period; };
    const int column = within(cell.x, backdrop.period.x), row = within(cell.y, backdrop.period.y);
    return backdrop.block[size_t(row * backdrop.period.x + column)];
}

int MakerObjects::Region::at(LevelCell cell) const {
    const LevelCell place = cell - corner;
    const bool inside = place.x >= 0 && place.y >= 0 && place.x < size.x && place.y < size.y;
    return inside ? tiles[size_t(place.y) * size_t(size.x) + size_t(place.x)] : -1;
}

PlacedTiles MakerObjects::Region::shape() const {
    PlacedTiles shape;
    // Row by row, whatever way the region was walked, since object_at() compares this list with an
    // entry's cells as it stands.
    for (int y = 0; y < size.y; ++y)
        for (int x = 0; x < size.x; ++x)
            if (const int tile = at(corner + LevelCell{x, y}); tile >= 0) shape.push_back({{x, y}, tile});
    return shape;
}

// The last cell found goes on first. What was visited before belongs to other regions.
MakerObjects::Region MakerObjects::_reach(const ZuvuLevel &level, int plane, LevelCell from, Visited &visited) const {
    Region region;
    std::vector<LevelCell> open = {from};
    LevelCell least = from, most = from;
    const auto place = [&](LevelCell cell) { return size_t(cell.y) * size_t(level.width) + size_t(cell.x); };
    while (!open.empty()) {
        const LevelCell cell = open.back();
        open.pop_back();
        // Several neighbours may have put the same cell on the list before its turn came.
        if (visited[place(cell)]) continue;
        visited[place(cell)] = true;
        const int tile = level.get_word(plane, cell);
        region.cells.push_back({cell, tile});
        least = {std::min(least.x, cell.x), std::min(least.y, cell.y)};
        most = {std::max(most.x, cell.x), std::max(most.y, cell.y)};
        const auto look = [&](LevelCell next, bool down, bool next_is_first) {
            if (!level.has(next) || visited[place(next)]) return;
            const int other = level.get_word(plane, next);
            // Pairs are kept with the left or upper tile first, so when looking left or up the
            // other tile goes in front.
            if (next_is_first ? glued(plane, other, tile, down) : glued(plane, tile, other, down)) open.push_back(next);
        };
        look(cell + LevelCell{1, 0}, false, false);
        look(cell - LevelCell{1, 0}, false, true);
        look(cell + LevelCell{0, 1}, true, false);
        look(cell - LevelCell{0, 1}, true, true);
    }
    region.corner = least, region.size = most - least + LevelCell{1, 1};
    region.tiles.assign(size_t(region.size.x) * size_t(region.size.y), -1);
    for (const PlacedTile &cell : region.cells) {
        const LevelCell at = cell.at - least;
        region.tiles[size_t(at.y) * size_t(region.size.x) + size_t(at.x)] = cell.tile;
    }
    return region;
}

MakerObjects::Region MakerObjects::_reach(const ZuvuLevel &level, int plane, LevelCell from) const {
    Visited visited(size_t(level.width) * size_t(level.height));
    return _reach(level, plane, from, visited);
}

int MakerObjects::_repeat(const Region &region, LevelCell step) {
    constexpr int ENOUGH = 20;          // pairs to compare
    constexpr double AGREEMENT = 0.97;  // a few cells may be painted over
    LevelCell far;
    // The smallest shift that fits wins, so a period of 4 is not reported as 8. Of 100 pairs 97
    // must agree; of 20, the fewest that count, all must, as 0.97 x 20 is 19.4.
    for (int n = 1; n <= MAX_REPEAT; ++n) {
        far = far + step;
        int both = 0, same = 0;
        for (const PlacedTile &cell : region.cells) {
            const int other = region.at(cell.at + far);
            both += other >= 0, same += other == cell.tile;
        }
        if (both >= ENOUGH && same >= AGREEMENT * both) return n;
    }
    return 0;
}

int MakerObjects::backdrop_with(int plane, int tile) const {
    const auto tiles = backdrops.find(plane);
    if (tiles == backdrops.end()) return -1;
    const auto entry = tiles->second.find(tile);
    return entry == tiles->second.end() ? -1 : entry->second;
}

// The whole region must belong to one entry; tiles of two patterns, or of none, give -1.
int MakerObjects::backdrop_of(const Region &region, int plane) const {
    const int entry = backdrop_with(plane, region.cells.front().tile);
    const bool all = std::ranges::all_of(
        region.cells, [&](const PlacedTile &cell) { return backdrop_with(plane, cell.tile) == entry; });
    return all ? entry : -1;
}

int MakerObjects::_stretch_at(const ZuvuLevel &level, int plane, LevelCell cell, std::vector<LevelCell> *cells) const {
    const int tile = level.get_word(plane, cell);
    if (!stretch_tiles.contains(tile)) return -1;
    for (size_t entry = 0; entry < objects.size(); ++entry) {
        const KitEntry &stretch = objects[entry];
        if (stretch.kind != KitEntry::STRETCH || stretch.plane != plane) continue;
        if (tile != stretch.first && tile != stretch.middle && tile != stretch.last) continue;
        const LevelCell step = stretch.across ? LevelCell{1, 0} : LevelCell{0, 1};
        const auto walk = [&](LevelCell at, LevelCell by, int end) {  // over middle tiles; NO_CELL: something else came
            do at = at + by;
            while (level.get_word(plane, at) == stretch.middle);
            return level.get_word(plane, at) == end ? at : NO_CELL;
        };
        // An end that looks like the other one may be either.
        for (const LevelCell first :
             {tile == stretch.first ? cell : NO_CELL, walk(cell, LevelCell{} - step, stretch.first)}) {
            // In a row 5 6 6 7, asked at x = 2, the walk back stops at x = 0 and the walk on from
            // there at x = 3. Both ends must be found, or the next start or entry is tried.
            const LevelCell last = first == NO_CELL ? NO_CELL : walk(first, step, stretch.last);
            if (last == NO_CELL) continue;
            if (cells)
                for (LevelCell at = first; at <= last; at = at + step) cells->push_back(at);
            return int(entry);
        }
    }
    return -1;
}

static constexpr size_t TOO_LARGE = size_t(MakerObjects::MAX_BACK.x) * MakerObjects::MAX_BACK.y;

int MakerObjects::object_at(const ZuvuLevel &level, int plane, LevelCell cell) const {
    if (level.get_word(plane, cell) < 0) return -1;
    // A stretch is asked for first: longer than the three cells of its entry, it would not match
    // them as a shape.
    if (const int stretch = _stretch_at(level, plane, cell, nullptr); stretch >= 0) return stretch;
    const Region region = _reach(level, plane, cell);
    // Backdrops come before the limit of 576 cells, as a pattern can fill far more than that.
    if (const int backdrop = backdrop_of(region, plane); backdrop >= 0) return backdrop;
    if (region.cells.size() > TOO_LARGE || region.cells.size() < 2) return -1;
    const PlacedTiles shape = region.shape();
    const auto object = std::ranges::find_if(
        objects, [&](const KitEntry &entry) { return entry.plane == plane && entry.cells == shape; });
    return object == objects.end() ? -1 : int(object - objects.begin());
}

std::vector<LevelCell> MakerObjects::cells_at(const ZuvuLevel &level, int plane, LevelCell cell) const {
    const int tile = level.get_word(plane, cell);
    if (tile < 0) return {};
    if (is_empty(plane, tile)) return {cell};
    std::vector<LevelCell> cells;
    if (_stretch_at(level, plane, cell, &cells) >= 0) return cells;
    const Region region = _reach(level, plane, cell);
    // Taking the region of a backdrop would take the background along with it, so there the answer
    // is the one cell.
    if (region.cells.size() > TOO_LARGE || backdrop_of(region, plane) >= 0) return {cell};
    for (const PlacedTile &part : region.cells) cells.push_back(part.at);
    return cells;
}
