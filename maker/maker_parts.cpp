// What tiles are for.
#include "maker/maker_parts.h"

#include <algorithm>

using namespace categories;

// A tile's use, in its family's numbers, makes it more than ground or scenery. What no row names is special.
struct UseRule {
    int first, last;
    const char *category;
};

static const std::vector<UseRule> &rules_of(GameFamily family) {
    static const std::vector<UseRule> DORUVIDEZ = {
        {1, 1, HAZARDS},  // kills Zuvu
        {2, 5, DOORS},    // doors
        {6, 16, ITEMS},   // points, shots, parts of his ship
        {17, 17, EXIT},   // the way out
        {18, 21, DOORS},  // keycards
        {22, 22, ITEMS},  // a rarer find
    };
    static const std::vector<UseRule> VEDEZU = {
        {1, 1, POLES},    // to climb
        {2, 2, EXIT},     // doors to go through
        {3, 3, HAZARDS},  // kills Zuvu
        {4, 4, ITEMS},    // a hundred of them are a life
        {5, 10, DOORS},   // switches for platforms, gem holders
        {15, 15, DOORS},  // a bridge's switch
        {18, 18, DOORS},  // a bridge
        {20, 20, DOORS},  // a teleporter
        {21, 29, ITEMS},  // points, lives, shots, the keycard
        {32, 32, DOORS},  // the keycard's door
    };
    static const std::vector<UseRule> DREAMS = {{1, 1, POLES}};
    switch (family) {
        case GameFamily::DORUVIDEZ: return DORUVIDEZ;
        case GameFamily::VEDEZU: return VEDEZU;
        case GameFamily::NONE:
        case GameFamily::DREAMS: break;
    }
    return DREAMS;
}

MakerParts::MakerParts(GameContentsPtr from) : contents(std::move(from)), family(maker_family(contents->game.family)) {
    const int first = tile_plane() == 0 ? 0 : 1;  // 0 before a background is no tile
    tile_uses.assign(size_t(contents->tile_count(tile_plane())), "");
    for (size_t tile = size_t(first); tile < tile_uses.size(); ++tile) tile_uses[tile] = use_of_tile(int(tile));
    for (const Marker &marker : markers_of(contents->game.id))
        for (const int value : {marker.value, marker.normal, marker.hard})
            if (value != 0) markers[value] = &marker;
    build_categories();
}

const char *MakerParts::use_of_tile(int tile) const {
    const TileTraits tile_props = props(tile);
    if (tile_props.use != 0) {
        for (const UseRule &rule : rules_of(contents->game.family))
            if (tile_props.use >= rule.first && tile_props.use <= rule.last) return rule.category;
        return SPECIAL;
    }
    const bool slope = contents->game.family == GameFamily::VEDEZU && tile_props.top >= 2 && tile_props.top <= 7;
    return slope ? SLOPES : tile_props.only_top() ? PLATFORMS : tile_props.solid() ? GROUND : SCENERY;
}

std::string MakerParts::use_of(int plane, int value) const {
    if (plane == tile_plane()) return value >= 0 && value < int(tile_uses.size()) ? tile_uses[size_t(value)] : "";
    if (plane != marker_plane()) return "";
    const auto marker = markers.find(value);
    return marker == markers.end() ? "" : marker->second->category;
}

bool MakerParts::is_used(int tile, const char *category) const {
    return tile >= 0 && tile < int(tile_uses.size()) && tile_uses[size_t(tile)] == std::string_view(category);
}

bool MakerParts::is_ground(int tile) const { return is_used(tile, GROUND); }

bool MakerParts::is_ground(const ZuvuLevel &level, LevelCell cell) const {
    return is_used(level.get_word(tile_plane(), cell), GROUND);
}

bool MakerParts::is_slope(const ZuvuLevel &level, LevelCell cell) const {
    return is_used(level.get_word(tile_plane(), cell), SLOPES);
}

// A gem's door is a wall like any other, but for the holder that opens it.
void MakerParts::add_tile_use(const std::vector<const ZuvuLevel *> &levels) {
    if (!family.links) return;
    for (const ZuvuLevel *level : levels)
        for (int y = 0; y < level->height; ++y)
            for (int x = 0; x < level->width; ++x) {
                if (!is_gem_holder(level->get_word(tile_plane(), x, y))) continue;
                const LevelCell top = link_target(*level, {x, y});
                const int door = level->get_word(tile_plane(), top);
                if (door <= 0 || !props(door).solid()) continue;
                tile_uses[size_t(door)] = DOORS;
                learn_gem_door(*level, top);
            }
    build_categories();
}

void MakerParts::build_categories() {
    categories.clear();
    for (const char *name : ORDER) {
        PartCategory tiles{name, tile_plane(), {}, {}};
        for (size_t tile = 0; tile < tile_uses.size(); ++tile)
            if (tile_uses[tile] == std::string_view(name)) tiles.values.push_back(int(tile));
        if (name == std::string_view(BACKGROUND) && tile_plane() != 0) {
            tiles.plane = 0;
            for (int tile = 0; tile < contents->tile_count(0); ++tile) tiles.values.push_back(tile);
        }
        PartCategory things{name, marker_plane(), {}, {}};
        for (const Marker &marker : markers_of(contents->game.id))
            if (marker.category == std::string_view(name)) things.names[marker.value] = marker.name;
        for (const auto &[value, marker] : things.names) things.values.push_back(value);
        for (PartCategory *category : {&tiles, &things})
            if (!category->values.empty()) categories.push_back(std::move(*category));
    }
}
