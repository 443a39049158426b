// What tiles are for.
#include "maker/maker_parts.h"

#include <algorithm>

#include "games/doruvidez/doru_records.h"
#include "games/dreams/data/dreams_data.h"
#include "games/vedezu/play/ck_constants.h"

using namespace categories;
using enum doru::DoruConstants::TileKind;
using enum vedezu::CK_Constants::TileKind;

// A tile's use makes it more than ground or scenery. What no row names is special.
struct UseRule {
    const char *category;
    // Both ends belong to the range, and `last` follows `first` when it is left out: {EXIT,
    // TILE_EXIT} stands for one value.
    int first, last = first;
};

// use_of_tile() takes the first row that fits, so where ranges overlap the order of the rows
// decides.
static const std::vector<UseRule> &rules_of(GameFamily family) {
    static const std::vector<UseRule> DORUVIDEZ = {
        {HAZARDS, TILE_HURTS},
        {DOORS, TILE_DOOR, TILE_LAST_DOOR},
        {ITEMS, TILE_POINTS, TILE_POGO},  // also shots and the parts of his ship
        {EXIT, TILE_EXIT},
        {DOORS, TILE_CARD, TILE_LAST_CARD},
        {ITEMS, TILE_MESSAGE},  // a rarer find
    };
    static const std::vector<UseRule> VEDEZU = {
        {POLES, MF_Pole},
        {EXIT, MF_Door},  // to go through
        {HAZARDS, MF_Deadly},
        {ITEMS, MF_Centilife},                 // a hundred of them are a life
        {DOORS, MF_SwitchOff, MF_KeyholderD},  // switches for platforms, gem holders
        {DOORS, MF_BridgeSwitch},
        {DOORS, MF_Bridge},
        {DOORS, MF_Teleporter},
        {ITEMS, MF_Points100, MF_SecurityCard},  // also lives and shots
        {DOORS, MF_KeycardDoor},
    };
    static const std::vector<UseRule> DREAMS = {{POLES, dreams::TILE_POLE}};
    switch (family) {
        case GameFamily::DORUVIDEZ: return DORUVIDEZ;
        case GameFamily::VEDEZU: return VEDEZU;
        case GameFamily::NONE:
        case GameFamily::DREAMS: break;
    }
    return DREAMS;
}

// `family` is read through `contents`, as `from` has been moved away by then; `contents` must
// therefore stay declared before `family`.
MakerParts::MakerParts(GameContentsPtr from) : contents(std::move(from)), family(maker_family(contents->game.family)) {
    const int first = tile_plane() == 0 ? 0 : 1;  // 0 before a background is no tile
    // Where tile 0 is no tile it keeps the "" from here, and so falls into no category.
    tile_uses.assign(size_t(contents->tile_count(tile_plane())), "");
    for (size_t tile = size_t(first); tile < tile_uses.size(); ++tile) tile_uses[tile] = use_of_tile(int(tile));
    // One marker can be found under up to three values; a 0 among them is passed over. The map
    // keeps pointers, so the list from markers_of() must live as long as this object.
    for (const Marker &marker : markers_of(contents->game.id))
        for (const int value : {marker.value, marker.normal, marker.hard})
            if (value != 0) markers[value] = &marker;
    build_categories();
}

// What a tile is used for comes before its shape: a solid tile with a hazard's use is a hazard and
// not ground. Among tiles without a use, slopes are asked for first, so a top of 3 in a VEDEZU
// game is a slope even if only_top() holds.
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

// Gives "" for a value out of range, an unknown marker or a plane that is neither of the two. A
// marker's `normal` and `hard` values lead to the same category as its own.
std::string MakerParts::use_of(int plane, int value) const {
    if (plane == tile_plane()) return value >= 0 && value < int(tile_uses.size()) ? tile_uses[size_t(value)] : "";
    if (plane != marker_plane()) return "";
    const auto marker = markers.find(value);
    return marker == markers.end() ? "" : marker->second->category;
}

// Compares the text, since equal category names need not be the same pointer.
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
                // From now on this tile counts as a door wherever it lies, in any level, and no
                // longer as ground. MakerObjects::build() reads these uses, so it has to come
                // after.
                tile_uses[size_t(door)] = DOORS;
                learn_gem_door(*level, top);
            }
    // The lists made in the constructor still have such tiles under their old category.
    build_categories();
}

// Runs again after add_tile_use(), hence the clear. Each name gives up to two entries, tiles
// before markers, and empty ones are left out, so a position in `categories` is not the place in
// ORDER.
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
        // The map hands the values over in rising order and each once. They are the markers' own
        // values; the `normal` and `hard` ones are not listed for themselves.
        for (const auto &[value, marker] : things.names) things.values.push_back(value);
        for (PartCategory *category : {&tiles, &things})
            if (!category->values.empty()) categories.push_back(std::move(*category));
    }
}
