// The catalogue of a game's building parts: what each tile and marker is, in the kinds of part_categories.h.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "maker/kit_entry.h"
#include "maker/maker_games.h"
#include "maker/marker_table.h"
#include "maker/part_categories.h"
#include "maker/zuvu_level.h"

// A page of the palette.
struct PartCategory {
    std::string name;
    int plane = 0;
    std::vector<int> values;           // tiles or markers; -1 - n stands for entry n of the kit
    std::map<int, std::string> names;  // of markers
    bool objects = false;              // there are kit entries among them

    Part part(size_t at) const { return values[at] < 0 ? Part{KIT_PLANE, -1 - values[at]} : Part{plane, values[at]}; }
};

class MakerParts {
public:
    explicit MakerParts(GameContentsPtr contents);
    const GameContentsPtr contents;
    const MakerFamily &family;
    int tile_plane() const { return contents->tile_plane; }
    int marker_plane() const { return contents->marker_plane; }
    bool is_tile_plane(int plane) const { return plane == tile_plane(); }

    // maker_parts.cpp: what tiles are for
    std::vector<PartCategory> categories;       // the model folds the kit into them ...
    std::vector<PartCategory> tile_categories;  // ... and keeps here what was found at first
    TileTraits props(int tile) const { return contents->traits(tile_plane(), tile); }
    const char *use_of_tile(int tile) const;
    std::string use_of(int plane, int value) const;  // "" of what has no category
    bool is_ground(int tile) const;
    bool is_ground(const ZuvuLevel &level, LevelCell cell) const;
    bool is_slope(const ZuvuLevel &level, LevelCell cell) const;
    void add_tile_use(const std::vector<const ZuvuLevel *> &levels);  // gem doors, which only the levels tell

    // maker_parts_doors.cpp: what a gem opens: a column of equal tiles, and the two below it
    bool is_gem_holder(int tile) const;
    std::vector<PlacedTiles> gem_doors;                                                // that the levels have
    bool is_gem_door(int tile) const;                                                  // one of the equal ones
    std::vector<LevelCell> gem_door_at(const ZuvuLevel &level, LevelCell cell) const;  // all of it; none: not whole

    // maker_parts_markers.cpp: creatures, items, platforms, and what leads somewhere
    std::string marker_name(int value) const;  // "" when it is no marker
    std::string variant(int value) const;      // "N" from Normal on, "H" only on Hard, "" always
    ImageRecord marker_sprite(int value) const;
    bool is_object(int value) const;  // takes a place among a level's moving things
    bool is_linking(int tile) const;
    LevelCell link_target(const ZuvuLevel &level, LevelCell cell) const;  // NO_CELL: none
    LevelCell link_target(const ZuvuLevel &level, int x, int y) const { return link_target(level, LevelCell{x, y}); }

    // maker_parts_ground.cpp: the ground brush, and what a new level is made of
    PieceKey brush_key(const ZuvuLevel &level, LevelCell cell) const;  // what fills it
    int shape_at(const ZuvuLevel &level, LevelCell cell) const;        // 1 north, 2 east, 4 south, 8 west are ground
    void learn_brush(const std::vector<const ZuvuLevel *> &levels, const std::vector<const ZuvuLevel *> &fallback = {});
    PieceKey brush_tile(int bits) const;
    // What stands around the levels, which teaches nothing about ground
    std::set<PieceKey> border_pieces(const std::vector<const ZuvuLevel *> &levels) const;
    struct Defaults {
        int background = 0, top = 1, fill = 1;
    };
    Defaults defaults(const ZuvuLevel &level) const;
    void put_first(const std::vector<int> &tiles);  // in their pages

private:
    bool is_used(int tile, const char *category) const;
    void build_categories();                                                       // maker_parts.cpp
    void learn_gem_door(const ZuvuLevel &level, LevelCell top);                    // maker_parts_doors.cpp
    std::vector<PieceKey> brush_of(const std::vector<const ZuvuLevel *> &) const;  // maker_parts_ground.cpp

    std::vector<const char *> tile_uses;    // by tile: its category, "" of what is no tile
    std::map<int, const Marker *> markers;  // by value, also that of Normal and of Hard
    std::vector<PieceKey> brush;            // by shape
};
