// What keeps a level from being won, and what to do next.
#include <algorithm>
#include <array>
#include <set>

#include "base/text.h"
#include "games/doruvidez/doru_records.h"
#include "games/vedezu/play/ck_constants.h"
#include "maker/maker_model.h"

namespace {

using enum doru::DoruConstants::TileKind;
using enum vedezu::CK_Constants::TileKind;

// What only opens with a thing of its own colour. Colours count up from the first use of a tile, or the first marker.
struct Locks {
    const char *lock, *key;
    int first_lock, first_key;
    bool key_is_marker = false;
    std::array<const char *, 4> colours;

    int colour_of_lock(int use) const { return colour(use - first_lock); }
    int colour_of_key(int use, int marker) const { return colour((key_is_marker ? marker : use) - first_key); }
    int colour(int at) const { return at >= 0 && at < int(colours.size()) ? at : -1; }
};

const Locks *locks_of(GameFamily family) {
    static constexpr Locks DORUVIDEZ = {.lock = "door",
                                        .key = "keycard",
                                        .first_lock = TILE_DOOR,
                                        .first_key = TILE_CARD,
                                        .colours = {"yellow", "red", "green", "blue"}};
    static constexpr Locks VEDEZU = {.lock = "gem holder",
                                     .key = "gem",
                                     .first_lock = MF_KeyholderA,
                                     .first_key = 57,
                                     .key_is_marker = true,
                                     .colours = {"red", "yellow", "blue", "green"}};
    return family == GameFamily::DORUVIDEZ ? &DORUVIDEZ : family == GameFamily::VEDEZU ? &VEDEZU : nullptr;
}

// The colour of the key in a cell, or -1. In Zuvu 6 some droglets have swallowed a gem.
int key_colour(const KnownGame &game, const Locks &locks, int use, int marker) {
    constexpr int FIRST_DROGLET = 11;
    const int key = locks.colour_of_key(use, marker);
    return key < 0 && game.episode == 6 ? locks.colour(marker - FIRST_DROGLET) : key;
}

// Creatures and things that end a level when Zuvu meets or beats them.
struct EndingMarks {
    std::string_view game;
    int first, last;
};
constexpr EndingMarks ENDING_MARKS[] = {
    {"zuvu3", 13, 13},                                           // the machine's heart
    {"zuvu4", 4, 4},     {"zuvu4", 10, 10},  {"zuvu4", 35, 35},  // a council member, the foot, the wetsuit
    {"zuvu5", 41, 41},                                           // a fuse
    {"zuvu6", 21, 24},   {"zuvu6", 99, 101},                     // Vadez; the rope, the sandwich, the passcard
    {"vadadir", 61, 61},                                         // the king
};

// Zuvu 5 ends at once where a Volte-face has no track: an arrow beside it has to lead to its cell.
bool lacks_its_track(const ZuvuLevel &level, LevelCell cell, int marks) {
    constexpr int FIRST = 71, LAST = 73, UP = 91, RIGHT = 92, DOWN = 93, LEFT = 94;
    const int mark = level.get_word(marks, cell);
    const auto beside = [&](int x, int y) { return level.get_word(marks, cell + LevelCell{x, y}); };
    return mark >= FIRST && mark <= LAST && beside(-1, 0) != RIGHT && beside(1, 0) != LEFT && beside(0, -1) != DOWN &&
           beside(0, 1) != UP;
}

}  // namespace

std::vector<std::string> MakerModel::problems() const {
    if (!level) return {};
    std::vector<std::string> list;
    if (start_at() == NO_CELL) list.push_back("Zuvu has nowhere to start.");
    const Locks *const locks = locks_of(game->family);
    if (!locks || !parts) return list;
    std::vector<int> locked;  // colours, as they are met
    std::set<int> opened;
    bool trackless = false;
    for (const LevelCell cell : box({0, 0}, {level->width, level->height})) {
        trackless |= game->episode == 5 && lacks_its_track(*level, cell, parts->marker_plane());
        const int use = use_at(cell), lock = locks->colour_of_lock(use);
        if (lock >= 0 && std::ranges::find(locked, lock) == locked.end()) locked.push_back(lock);
        opened.insert(key_colour(*game, *locks, use, level->get_word(parts->marker_plane(), cell)));
    }
    if (trackless) list.push_back("A Volte-face needs a track that leads to it.");
    for (const int lock : locked) {
        const char *const colour = locks->colours[size_t(lock)];
        if (!opened.contains(lock))
            list.push_back(
                text_format("The %s %s has no %s %s in the level.", colour, locks->lock, colour, locks->key));
    }
    return list;
}

std::string MakerModel::way_out() const {
    constexpr int OUT_OF_HERE = 0xB1B1;  // a door's mark in Zuvu 5
    if (!level || !parts) return "";
    const int tiles = parts->tile_plane();
    const auto ends = [&](LevelCell cell) {
        const int mark = level->get_word(parts->marker_plane(), cell), use = use_at(cell);
        if (game->family == GameFamily::DORUVIDEZ && (use == TILE_EXIT || use == TILE_WARP)) return true;
        const bool is_door = use == MF_Door || use == MF_KeycardDoor;
        if (game->episode == 5 && is_door && (mark == 0 || mark == OUT_OF_HERE)) return true;
        return std::ranges::any_of(ENDING_MARKS, [&](const EndingMarks &marks) {
            return marks.game == game->id && mark >= marks.first && mark <= marks.last;
        });
    };
    // Zuvu is two tiles high, and out of the level as soon as he is in its frame.
    const auto is_open = [&](int x, int y) {
        const TileTraits tile = parts->props(level->get_word(tiles, x, y));
        return !(x < NEW_FRAME ? tile.right : tile.left);
    };
    for (const LevelCell cell : box({0, 0}, {level->width, level->height})) {
        if (ends(cell)) return "";
        const bool at_side = cell.x == NEW_FRAME - 1 || cell.x == level->width - NEW_FRAME;
        const bool between = cell.y >= NEW_FRAME && cell.y < level->height - NEW_FRAME;
        if (family().walks_out && at_side && between && is_open(cell.x, cell.y) && is_open(cell.x, cell.y - 1))
            return "";
    }
    return "There is no way out yet.";
}

NextStep MakerModel::next_step() {
    const bool is_new = _undo.size() > _paired_at;
    _paired_at = _undo.size();
    if (!is_new || !parts || !level) return {};
    const Locks *const locks = locks_of(game->family);
    if (!locks) return {};
    const int tiles = parts->tile_plane(), marks = parts->marker_plane();
    std::map<int, bool> keys;  // by colour: a box full of locks asks for the same one again and again
    const auto has_key = [&](int colour) {
        const auto [known, is_new] = keys.try_emplace(colour);
        if (is_new)
            known->second = std::ranges::any_of(box({0, 0}, {level->width, level->height}), [&](LevelCell cell) {
                return key_colour(*game, *locks, use_at(cell), level->get_word(marks, cell)) == colour;
            });
        return known->second;
    };
    const auto tile_with_use = [&](int use) {  // the first that the palette shows; -1: none
        for (const PartCategory &category : parts->categories)
            for (const int tile : category.values)
                if (category.plane == tiles && tile >= 0 && parts->props(tile).use == use) return tile;
        return -1;
    };

    for (const CellChange &change : _undo.back()) {
        const int lock = locks->colour_of_lock(use_at(change.at));
        if (lock < 0) continue;
        const char *const colour = locks->colours[size_t(lock)];
        const bool built = change.plane == tiles && change.after == level->get_word(tiles, change.at);
        if (!locks->key_is_marker) {
            const int key = built && !has_key(lock) ? tile_with_use(locks->first_key + lock) : -1;
            if (key < 0) continue;
            return {.part = Part{tiles, key},
                    .say = text_format("Now place the %s keycard: the door opens with it.", colour)};
        }
        const bool linked = parts->link_target(*level, change.at) != NO_CELL;
        if (built && !linked)
            return {.link_from = change.at, .say = text_format("Now pick the door this %s gem holder opens.", colour)};
        if (change.plane == marks && linked && !has_key(lock))
            return {.part = Part{marks, locks->first_key + lock},
                    .say = text_format("Now place the %s gem: the holder takes it.", colour)};
    }
    return {.done = true};
}
