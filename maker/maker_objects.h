// Learns from all levels of a game what its makers built of several tiles and used again and again: whole objects, stretches
// of any length, and patterns of the background. Every choice keeps the order of counting, so it is the same at every start.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <unordered_set>
#include <vector>

#include "maker/maker_parts.h"

class MakerObjects {
public:
    static constexpr double GLUE = 0.9;
    static constexpr LevelCell MAX_SIZE{12, 12}, MAX_BACK{24, 24};
    static constexpr int MAX_REPEAT = 16, BACKDROP_CELLS = 64;

    // maker_objects.cpp: on these planes, in this order; `empty` holds what counts as nothing on a plane
    void build(const std::vector<const ZuvuLevel *> &levels, const MakerParts &parts, const std::vector<int> &planes,
               const std::map<int, std::set<int>> &empty);
    std::vector<KitEntry> objects;           // the model adds ramps and styles of ground
    std::map<int, std::map<int, int>> used;  // by plane and tile: in how many cells

    // maker_objects_places.cpp: an entry in a level
    static PlacedTiles stretch_cells(const KitEntry &stretch, LevelCell from, LevelCell to);
    static int backdrop_tile(const KitEntry &backdrop, LevelCell cell);
    int object_at(const ZuvuLevel &level, int plane, LevelCell cell) const;                    // -1: none
    std::vector<LevelCell> cells_at(const ZuvuLevel &level, int plane, LevelCell cell) const;  // what goes with it
    int backdrop_with(int plane, int tile) const;                                              // -1: none

private:
    // Cells whose tiles belong together, each to its neighbour.
    struct Region {
        PlacedTiles cells;       // as they were walked
        LevelCell corner, size;  // of what holds them
        std::vector<int> tiles;  // size.x x size.y, row by row; -1: not one of them
        int at(LevelCell cell) const;
        PlacedTiles shape() const;  // from its corner, row by row
    };
    using Visited = std::vector<bool>;  // cells of a level
    using Levels = std::vector<const ZuvuLevel *>;

    void count_neighbours(const Levels &levels, int plane);
    void learn_glue(const Levels &levels, int plane, const MakerParts &parts);
    void learn_stretches(const Levels &levels, const MakerParts &parts);
    void learn_backdrops(const Levels &levels, int plane);
    static std::optional<KitEntry> pattern_of(const Region &region, int plane);
    // Of two cells and more, level by level
    void each_region(const Levels &levels, int plane, const std::function<void(const Region &)> &use) const;
    bool is_empty(int plane, int tile) const;
    bool glued(int plane, int tile, int neighbour, bool down) const;

    // maker_objects_places.cpp
    Region _reach(const ZuvuLevel &level, int plane, LevelCell from, Visited &visited) const;
    Region _reach(const ZuvuLevel &level, int plane, LevelCell from) const;
    static int _repeat(const Region &region, LevelCell step);  // after how many steps it looks the same; 0: never
    int backdrop_of(const Region &region, int plane) const;    // -1: none
    int _stretch_at(const ZuvuLevel &level, int plane, LevelCell cell, std::vector<LevelCell> *cells) const;

    std::map<int, std::set<int>> empty;
    std::unordered_set<uint64_t> glue;           // neighbours that belong together; only ever asked
    std::map<int, std::map<int, int>> group_of;  // by plane and tile: one tile that stands for all that are glued
    std::set<int> stretch_tiles;
    std::map<int, std::map<int, int>> backdrops;  // by plane and tile: the entry
};
