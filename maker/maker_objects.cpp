// What a game's levels have again and again.
#include "maker/maker_objects.h"

#include <algorithm>

#include "maker/learning.h"

using namespace categories;

// Counts what stands beside what in the levels and turns it into kit entries. For each plane,
// learn_glue() finds the pairs of tiles that belong together and makes objects of their commonest
// arrangements; learn_stretches() and learn_backdrops() then add runs and patterns and drop the
// objects that were only pieces of them. The order matters: each_region() needs the groups that
// learn_glue() leaves in group_of, and throws for a plane that was not counted. The index of
// backdrops is filled after the sort, as it holds positions in `objects`.
void MakerObjects::build(const Levels &levels, const MakerParts &parts, const std::vector<int> &planes,
                         const std::map<int, std::set<int>> &nothing) {
    *this = {};
    empty = nothing;
    for (const int plane : planes) learn_glue(levels, plane, parts);
    learn_stretches(levels, parts);
    for (const int plane : planes)
        if (!parts.is_tile_plane(plane)) learn_backdrops(levels, plane);

    // Entries go by the place of their category in ORDER, then by how many cells they cover in
    // all: 6 cells seen 10 times (-60) come before 20 cells seen twice (-40). Equals keep the
    // order in which they were learned.
    const auto place = [](const KitEntry &entry) { return std::ranges::find(ORDER, entry.category) - ORDER.begin(); };
    std::ranges::stable_sort(objects, [&](const KitEntry &a, const KitEntry &b) {
        return std::pair(place(a), -int64_t(a.cells.size()) * a.seen) <
               std::pair(place(b), -int64_t(b.cells.size()) * b.seen);
    });
    // Whoever adds entries later must put them at the end, or these numbers point at others. A
    // tile in two patterns of a plane leads to the later entry.
    for (size_t entry = 0; entry < objects.size(); ++entry)
        for (const int tile : objects[entry].block) backdrops[objects[entry].plane][tile] = int(entry);
}

bool MakerObjects::is_empty(int plane, int tile) const {
    const auto found = empty.find(plane);
    return found != empty.end() && found->second.contains(tile);
}

// Packs a pair into one number that can be sorted and hashed: the neighbour in the low 16 bits,
// the tile in the next 16, `down` in bit 33 and the plane above. Both tiles must lie in 0 to
// 0xFFFF, or they spill into other fields. Plane 1, tile 2 above neighbour 3 gives 0x600020003.
static uint64_t pair_key(int plane, int tile, int neighbour, bool down) {
    return uint64_t(plane) << 34 | uint64_t(down) << 33 | uint64_t(tile) << 16 | uint64_t(neighbour);
}

// The order of the two counts: `tile` is the left or upper one, `neighbour` the right or lower
// one.
bool MakerObjects::glued(int plane, int tile, int neighbour, bool down) const {
    return glue.contains(pair_key(plane, tile, neighbour, down));
}

// Two tiles are glued when neither is seen much without the other on that side.
void MakerObjects::count_neighbours(const Levels &levels, int plane) {
    std::map<int, int> &counts = used[plane];
    std::vector<int> tiles(size_t(0x10000));
    std::vector<uint64_t> pairs;
    for (const ZuvuLevel *level : levels)
        for (int y = 0; y < level->height; ++y)
            for (int x = 0; x < level->width; ++x) {
                const int tile = level->get_word(plane, x, y);
                if (tile < 0 || is_empty(plane, tile)) continue;
                ++tiles[size_t(tile)];
                for (const bool down : {false, true}) {
                    const int neighbour = level->get_word(plane, x + !down, y + down);
                    // Only the right and the lower neighbour are noted, so each touching pair
                    // counts once. A tile beside its own like is left out, otherwise plain fills
                    // would be glued to themselves.
                    if (neighbour >= 0 && neighbour != tile && !is_empty(plane, neighbour))
                        pairs.push_back(pair_key(plane, tile, neighbour, down));
                }
            }
    for (size_t tile = 0; tile < tiles.size(); ++tile)
        if (tiles[tile]) counts.emplace_hint(counts.end(), int(tile), tiles[tile]);

    Groups<int> groups;
    std::ranges::sort(pairs);
    for (auto pair = pairs.begin(); pair != pairs.end();) {
        const auto next = std::upper_bound(pair, pairs.end(), *pair);
        const int seen = int(next - pair), tile = int(*pair >> 16 & 0xFFFF), neighbour = int(*pair & 0xFFFF);
        // Say the pair was seen 19 times. If both tiles lie in 20 cells, 18 are enough and they
        // are glued; if one of them lies in 25, it would take 22.5 and they are not. A pair seen
        // once proves nothing.
        if (seen >= 2 && seen >= GLUE * tiles[size_t(tile)] && seen >= GLUE * tiles[size_t(neighbour)]) {
            glue.insert(*pair);
            groups.join(tile, neighbour);
        }
        pair = next;
    }
    for (const auto &[tile, count] : counts)
        if (groups.has(tile)) group_of[plane][tile] = groups.of(tile);
}

// A thing of several tiles. Its category is that of most of them.
static KitEntry object_of(const PlacedTiles &shape, int seen, int plane, const MakerParts &parts) {
    KitEntry object;
    object.plane = plane, object.cells = shape, object.seen = seen;
    Counted<std::string> uses;
    for (const auto &[at, tile] : shape) {
        object.size = {std::max(object.size.x, at.x + 1), std::max(object.size.y, at.y + 1)};
        uses.add(parts.is_tile_plane(plane) ? parts.use_of(plane, tile) : SCENERY);
    }
    object.category = uses.most(SCENERY);
    if (object.category.empty()) object.category = SCENERY;
    return object;
}

// Of each group of glued tiles, the arrangement that is seen most often is an object; among equals the largest.
void MakerObjects::learn_glue(const Levels &levels, int plane, const MakerParts &parts) {
    count_neighbours(levels, plane);
    const std::map<int, int> &groups = group_of[plane];
    std::vector<int> order;  // of groups, as they are met
    std::map<int, Counted<PlacedTiles>> shapes;
    each_region(levels, plane, [&](const Region &region) {
        const int group = groups.at(region.cells.front().tile);
        if (!shapes.contains(group)) order.push_back(group);
        shapes[group].add(region.shape());
    });
    for (const int group : order) {
        const std::pair<PlacedTiles, int> *best = nullptr;
        // 4 cells seen 5 times lose to 6 cells seen 5 times, and 9 cells seen 4 times lose to
        // both. If both numbers are equal, the shape met first in this loop stays.
        for (const auto &shape : shapes[group])
            if (!best || std::pair(shape.second, shape.first.size()) > std::pair(best->second, best->first.size()))
                best = &shape;
        KitEntry object = object_of(best->first, best->second, plane, parts);
        const LevelCell most = parts.is_tile_plane(plane) ? MAX_SIZE : MAX_BACK;
        const bool fits = object.size.x <= most.x && object.size.y <= most.y;
        if (fits && object.category != GROUND && object.category != SLOPES) objects.push_back(std::move(object));
    }
}

void MakerObjects::each_region(const Levels &levels, int plane, const std::function<void(const Region &)> &use) const {
    const std::map<int, int> &groups = group_of.at(plane);
    for (const ZuvuLevel *level : levels) {
        Visited visited(size_t(level->width) * size_t(level->height));
        for (int y = 0; y < level->height; ++y)
            for (int x = 0; x < level->width; ++x) {
                if (visited[size_t(y) * size_t(level->width) + size_t(x)]) continue;
                if (!groups.contains(level->get_word(plane, x, y))) continue;
                // _reach() marks the cells it walks in `visited`, so each region is handed over
                // once, from its first cell in reading order. A tile without its partners makes a
                // region of one cell and is not handed over.
                if (const Region region = _reach(*level, plane, {x, y}, visited); region.cells.size() > 1) use(region);
            }
    }
}

// Runs of one category with an end, a middle that repeats, and another end, in more than one length.
void MakerObjects::learn_stretches(const Levels &levels, const MakerParts &parts) {
    const int plane = parts.tile_plane();
    std::vector<int> kinds;  // by tile: the category's place in ORDER, or -1 of what ends a run
    for (int tile = 0; tile < parts.contents->tile_count(plane); ++tile) {
        const auto kind = std::ranges::find(ORDER, parts.use_of(plane, tile));
        kinds.push_back(is_empty(plane, tile) || kind == ORDER.end() ? -1 : int(kind - ORDER.begin()));
    }
    const auto kind_of = [&](int tile) { return tile >= 0 && tile < int(kinds.size()) ? kinds[size_t(tile)] : -1; };

    struct Run {
        bool down;
        int first, middle, last;
        auto operator<=>(const Run &) const = default;
    };
    Counted<Run> runs;
    std::map<Run, std::set<int>> lengths;
    // `tiles` is a whole run of one category. 5 6 6 7 is noted as first 5, middle 6, last 7 with
    // length 4; 5 6 7 elsewhere is the same run with length 3. 5 6 8 7 is refused for its mixed
    // middle, and 6 6 6 because it has no ends.
    const auto note = [&](const std::vector<int> &tiles, bool down) {
        if (tiles.size() < 3) return;
        const Run run{down, tiles.front(), tiles[1], tiles.back()};
        const std::string_view kind = ORDER[size_t(kind_of(run.middle))];
        if (run.first == run.middle || run.last == run.middle || kind == GROUND || kind == SLOPES) return;
        if (std::any_of(tiles.begin() + 1, tiles.end() - 1, [&](int tile) { return tile != run.middle; })) return;
        runs.add(run), lengths[run].insert(int(tiles.size()));
    };
    for (const ZuvuLevel *level : levels)
        for (const bool down : {false, true}) {
            const int lines = down ? level->width : level->height, length = down ? level->height : level->width;
            for (int line = 0; line < lines; ++line) {
                std::vector<int> tiles;
                for (int at = 0; at <= length; ++at) {  // beyond the end is no tile
                    const int tile = down ? level->get_word(plane, line, at) : level->get_word(plane, at, line);
                    const int kind = kind_of(tile);
                    // The step beyond the line has no kind, so it closes a run that touches the
                    // edge. The tile that ends a run is pushed after that, as it may begin the
                    // next one.
                    if (!tiles.empty() && kind != kind_of(tiles.front())) note(tiles, down), tiles.clear();
                    if (kind >= 0) tiles.push_back(tile);
                }
            }
        }

    std::vector<KitEntry> stretches;
    for (const auto &[run, seen] : runs) {
        // A run of a single length may be a thing of fixed size; a second length shows that its
        // middle can repeat.
        if (seen < 2 || lengths[run].size() < 2) continue;
        KitEntry stretch;
        stretch.kind = KitEntry::STRETCH;
        stretch.plane = plane, stretch.seen = seen;
        stretch.category = ORDER[size_t(kind_of(run.middle))];
        stretch.across = !run.down;
        stretch.first = run.first, stretch.middle = run.middle, stretch.last = run.last;
        const LevelCell step = run.down ? LevelCell{0, 1} : LevelCell{1, 0};
        stretch.cells = {{{0, 0}, run.first}, {step, run.middle}, {step + step, run.last}};
        stretch.size = step + step + LevelCell{1, 1};
        stretch_tiles.insert({run.first, run.middle, run.last});
        stretches.push_back(std::move(stretch));
    }
    // This must run before the stretches are appended, as they consist of nothing but stretch
    // tiles and would be erased too.
    std::erase_if(objects, [&](const KitEntry &object) {
        return object.plane == plane && std::ranges::all_of(object.cells, [&](const PlacedTile &cell) {
                   return stretch_tiles.contains(cell.tile);
               });
    });
    std::ranges::move(stretches, std::back_inserter(objects));
}

// The pattern of a large region that repeats both ways. It keeps the place that it has on the level's grid.
std::optional<KitEntry> MakerObjects::pattern_of(const Region &region, int plane) {
    constexpr int UNKNOWN = -1, LEAST_SHOWN = 4;  // columns and rows of its picture
    if (int(region.cells.size()) < BACKDROP_CELLS) return std::nullopt;
    KitEntry pattern;
    pattern.period = {_repeat(region, {1, 0}), _repeat(region, {0, 1})};
    if (!pattern.period.x || !pattern.period.y) return std::nullopt;

    pattern.block.assign(size_t(pattern.period.x) * size_t(pattern.period.y), UNKNOWN);
    for (const auto &[at, tile] : region.cells) {
        // The place in the block comes from the level's own coordinates: with a period of 4 x 2,
        // cell (9, 5) falls on row 1, column 1, so index 5. The first tile walked there stays,
        // whatever other repeats of the pattern show.
        int &known = pattern.block[size_t(at.y % pattern.period.y * pattern.period.x + at.x % pattern.period.x)];
        if (known == UNKNOWN) known = tile;
    }
    if (std::ranges::find(pattern.block, UNKNOWN) != pattern.block.end()) return std::nullopt;

    pattern.kind = KitEntry::BACKDROP;
    pattern.plane = plane, pattern.category = BACKGROUND, pattern.seen = 1;
    pattern.size = {std::max(pattern.period.x, LEAST_SHOWN), std::max(pattern.period.y, LEAST_SHOWN)};
    for (int y = 0; y < pattern.size.y; ++y)
        for (int x = 0; x < pattern.size.x; ++x) pattern.cells.push_back({{x, y}, backdrop_tile(pattern, {x, y})});
    return pattern;
}

void MakerObjects::learn_backdrops(const Levels &levels, int plane) {
    std::vector<KitEntry> found;
    each_region(levels, plane, [&](const Region &region) {
        std::optional<KitEntry> pattern = pattern_of(region, plane);
        if (!pattern) return;
        // Blocks are tied to the level's grid, so the same picture shifted by one cell can count
        // as another pattern.
        const auto known = std::ranges::find_if(found, [&](const KitEntry &other) {
            return other.period == pattern->period && other.block == pattern->block;
        });
        if (known != found.end())
            ++known->seen;
        else
            found.push_back(std::move(*pattern));
    });
    std::ranges::stable_sort(found, std::ranges::greater(), &KitEntry::seen);

    // What was learned of pieces of a pattern goes.
    const auto is_part_of = [](const KitEntry &object, const KitEntry &pattern) {
        return std::ranges::all_of(object.cells, [&](const PlacedTile &cell) {
            return std::ranges::find(pattern.block, cell.tile) != pattern.block.end();
        });
    };
    // Again before the new entries are appended: a pattern is part of itself and would go as well.
    std::erase_if(objects, [&](const KitEntry &object) {
        return object.plane == plane && object.kind != KitEntry::STRETCH &&
               std::ranges::any_of(found, [&](const KitEntry &pattern) { return is_part_of(object, pattern); });
    });
    std::ranges::move(found, std::back_inserter(objects));
}
