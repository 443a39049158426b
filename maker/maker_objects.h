// Learns from all levels of a game what its makers built of several tiles and used again and again: whole objects, stretches
// of any length, and patterns of the background. Every choice keeps the order of counting, so it is the same at every start.
#pragma once

#include <array>
#include <map>
#include <set>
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
    int object_at(const ZuvuLevel &level, int plane, LevelCell cell) const;  // -1: none
    std::vector<LevelCell> cells_at(const ZuvuLevel &level, int plane, LevelCell cell) const;

private:
    struct Pair {  // neighbours that belong together
        int plane, tile, neighbour;
        bool down;
        auto operator<=>(const Pair &) const = default;
    };
    void learn_glue(const std::vector<const ZuvuLevel *> &levels, int plane, const MakerParts &parts);
    void learn_stretches(const std::vector<const ZuvuLevel *> &levels, const MakerParts &parts);
    void learn_backdrops(const std::vector<const ZuvuLevel *> &levels, int plane);
    PlacedTiles _reach(const ZuvuLevel &level, int plane, LevelCell from) const;  // the glued region, as it was walked
    int _repeat(const PlacedTiles &region, LevelCell step) const;                 // 0: none
    int _stretch_at(const ZuvuLevel &level, int plane, LevelCell cell, std::vector<LevelCell> *cells) const;
    bool is_empty(int plane, int tile) const;

    std::set<Pair> glue;
    std::map<int, std::set<int>> empty;
    std::set<int> stretch_tiles;
    std::map<int, std::map<int, int>> backdrop_of;  // by plane and tile: the entry
};
