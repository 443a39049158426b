// What a game's levels have again and again.
#include "maker/maker_objects.h"

#include <algorithm>

#include "maker/learning.h"

using namespace categories;

void MakerObjects::build(const Levels &levels, const MakerParts &parts, const std::vector<int> &planes,
                         const std::map<int, std::set<int>> &nothing) {
    *this = {};
    empty = nothing;
    for (const int plane : planes) learn_glue(levels, plane, parts);
    learn_stretches(levels, parts);
    for (const int plane : planes)
        if (!parts.is_tile_plane(plane)) learn_backdrops(levels, plane);

    const auto place = [](const KitEntry &entry) { return std::ranges::find(ORDER, entry.category) - ORDER.begin(); };
    std::ranges::stable_sort(objects, [&](const KitEntry &a, const KitEntry &b) {
        return std::pair(place(a), -int64_t(a.cells.size()) * a.seen) <
               std::pair(place(b), -int64_t(b.cells.size()) * b.seen);
    });
    for (size_t entry = 0; entry < objects.size(); ++entry)
        for (const int tile : objects[entry].block) backdrops[objects[entry].plane][tile] = int(entry);
}

bool MakerObjects::is_empty(int plane, int tile) const {
    const auto found = empty.find(plane);
    return found != empty.end() && found->second.contains(tile);
}

static uint64_t pair_key(int plane, int tile, int neighbour, bool down) {
    return uint64_t(plane) << 34 | uint64_t(down) << 33 | uint64_t(tile) << 16 | uint64_t(neighbour);
}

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
        if (seen >= 2 && seen >= GLUE * tiles[size_t(tile)] && seen >= GLUE * tiles[size_t(neighbour)]) {
            glue.insert(*pair);
            groups.join(tile, neighbour);
        }
        pair = next;
    }
    for (const auto &[tile, count] : counts)
        if (groups.has(tile)) group_of[plane][tile] = groups.of(tile);
}

// Of each group of glued tiles, the arrangement that is seen most often is an object.
void MakerObjects::learn_glue(const Levels &levels, int plane, const MakerParts &parts) {
    count_neighbours(levels, plane);
    const std::map<int, int> &groups = group_of[plane];
    std::vector<int> order;  // of groups, as they are met
    std::map<int, Counted<PlacedTiles>> shapes;
    for (const ZuvuLevel *level : levels) {
        Visited visited(size_t(level->width) * size_t(level->height));
        for (int y = 0; y < level->height; ++y)
            for (int x = 0; x < level->width; ++x) {
                if (visited[size_t(y) * size_t(level->width) + size_t(x)]) continue;
                const auto group = groups.find(level->get_word(plane, x, y));
                if (group == groups.end()) continue;
                const Region region = _reach(*level, plane, {x, y}, visited);
                if (region.cells.size() < 2) continue;
                if (!shapes.contains(group->second)) order.push_back(group->second);
                shapes[group->second].add(region.shape());
            }
    }

    const bool tile_plane = parts.is_tile_plane(plane);
    const LevelCell most = tile_plane ? MAX_SIZE : MAX_BACK;
    for (const int group : order) {
        const std::pair<PlacedTiles, int> *best = nullptr;
        for (const auto &shape : shapes[group])
            if (!best || std::pair(shape.second, shape.first.size()) > std::pair(best->second, best->first.size()))
                best = &shape;
        KitEntry object;
        object.plane = plane, object.cells = best->first, object.seen = best->second;
        Counted<std::string> uses;
        for (const PlacedTile &cell : object.cells) {
            object.size.x = std::max(object.size.x, cell.at.x + 1),
            object.size.y = std::max(object.size.y, cell.at.y + 1);
            uses.add(tile_plane ? parts.use_of(plane, cell.tile) : SCENERY);
        }
        object.category = uses.most(SCENERY);
        if (object.category.empty()) object.category = SCENERY;
        if (object.size.x > most.x || object.size.y > most.y || object.category == GROUND || object.category == SLOPES)
            continue;
        objects.push_back(std::move(object));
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
                    if (!tiles.empty() && kind != kind_of(tiles.front())) note(tiles, down), tiles.clear();
                    if (kind >= 0) tiles.push_back(tile);
                }
            }
        }

    std::vector<KitEntry> stretches;
    for (const auto &[run, seen] : runs) {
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
    std::erase_if(objects, [&](const KitEntry &object) {
        return object.plane == plane && std::ranges::all_of(object.cells, [&](const PlacedTile &cell) {
                   return stretch_tiles.contains(cell.tile);
               });
    });
    std::ranges::move(stretches, std::back_inserter(objects));
}

// Large regions that repeat both ways. A pattern keeps the place that it has on the level's grid.
void MakerObjects::learn_backdrops(const Levels &levels, int plane) {
    constexpr int LEAST_SHOWN = 4;  // columns and rows of its picture
    const std::map<int, int> &groups = group_of[plane];
    std::vector<KitEntry> found;
    for (const ZuvuLevel *level : levels) {
        Visited visited(size_t(level->width) * size_t(level->height));
        for (int y = 0; y < level->height; ++y)
            for (int x = 0; x < level->width; ++x) {
                if (visited[size_t(y) * size_t(level->width) + size_t(x)]) continue;
                if (!groups.contains(level->get_word(plane, x, y))) continue;
                const Region region = _reach(*level, plane, {x, y}, visited);
                if (int(region.cells.size()) < BACKDROP_CELLS) continue;
                KitEntry backdrop;
                backdrop.period = {_repeat(region, {1, 0}), _repeat(region, {0, 1})};
                if (!backdrop.period.x || !backdrop.period.y) continue;

                constexpr int UNKNOWN = -1;
                backdrop.block.assign(size_t(backdrop.period.x) * size_t(backdrop.period.y), UNKNOWN);
                for (const PlacedTile &cell : region.cells) {
                    const int column = cell.at.x % backdrop.period.x, row = cell.at.y % backdrop.period.y;
                    int &tile = backdrop.block[size_t(row * backdrop.period.x + column)];
                    if (tile == UNKNOWN) tile = cell.tile;
                }
                if (std::ranges::find(backdrop.block, UNKNOWN) != backdrop.block.end()) continue;
                const auto known = std::ranges::find_if(found, [&](const KitEntry &other) {
                    return other.period == backdrop.period && other.block == backdrop.block;
                });
                if (known != found.end()) {
                    ++known->seen;
                    continue;
                }
                backdrop.kind = KitEntry::BACKDROP;
                backdrop.plane = plane, backdrop.category = BACKGROUND, backdrop.seen = 1;
                backdrop.size = {std::max(backdrop.period.x, LEAST_SHOWN), std::max(backdrop.period.y, LEAST_SHOWN)};
                for (int row = 0; row < backdrop.size.y; ++row)
                    for (int column = 0; column < backdrop.size.x; ++column)
                        backdrop.cells.push_back({{column, row}, backdrop_tile(backdrop, {column, row})});
                found.push_back(std::move(backdrop));
            }
    }
    std::ranges::stable_sort(found, std::ranges::greater(), &KitEntry::seen);
    std::erase_if(objects, [&](const KitEntry &object) {
        return object.plane == plane && object.kind != KitEntry::STRETCH &&
               std::ranges::any_of(found, [&](const KitEntry &backdrop) {
                   return std::ranges::all_of(object.cells, [&](const PlacedTile &cell) {
                       return std::ranges::find(backdrop.block, cell.tile) != backdrop.block.end();
                   });
               });
    });
    std::ranges::move(found, std::back_inserter(objects));
}
