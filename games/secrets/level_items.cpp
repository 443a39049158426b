/*
 * Names the items of a level and tells which of them are covered. items_of() asks each cell's
 * marker first and the tile's own use only when the marker names nothing; hidden_items() goes by
 * markers alone and keeps those behind a front tile that covers enough. An empty name means no
 * item throughout, so the lookups return "" and never null.
 */
#include "games/secrets/level_items.h"

#include <algorithm>
#include <array>

#include "games/doruvidez/doru_records.h"
#include "games/vedezu/play/ck_constants.h"

namespace {

using enum doru::DoruConstants::TileKind;
using enum vedezu::CK_Constants::TileKind;

constexpr std::array LATER_ITEMS = {"red gem", "yellow gem", "blue gem", "green gem", "100", "200",
                                    "500",     "1000",       "2000",     "5000",      "1UP", "ammo"};
constexpr std::array DREAMS_ITEMS = {"100", "200",     "500",    "1000",        "2000", "5000",
                                     "1UP", "eyeball", "flower", "superflower", "bomb", "key"};

// By what a tile of Zuvu 1-3 does. Points and cards of each sort have a kind of their own, one after the other.
const struct {
    int first_kind;
    std::vector<const char *> names;
} FIRST_ITEMS[] = {
    {TILE_POINTS, {"500", "100", "200", "1000", "5000"}},
    {TILE_RAYGUN, {"ammo"}},
    {TILE_POGO, {"pogo"}},
    {TILE_EXIT, {"exit"}},
    {TILE_CARD, {"yellow card", "red card", "green card", "blue card"}},
    {TILE_WARP, {"warp exit"}},
    {TILE_ANKH, {"ankh"}},
    {TILE_SHOT, {"ammo"}},
};

template <size_t COUNT>
const char *name_from(const std::array<const char *, COUNT> &names, int at) {
    // Callers subtract the first marker without a check, so a marker of 0 comes in as a negative
    // index and has to give "".
    return at >= 0 && at < int(COUNT) ? names[size_t(at)] : "";
}

const char *item_of_tile(GameFamily family, int use) {
    constexpr int GEMS = 4;  // the first of the names: those are no tiles
    if (family == GameFamily::VEDEZU) {
        if (use == MF_Centilife) return "drop";
        // MF_Points100 lands on index 4, "100", just past the four gems.
        return use >= MF_Points100 && use <= MF_Stunner ? LATER_ITEMS[size_t(use - MF_Points100 + GEMS)] : "";
    }
    // The names follow the kinds one by one: TILE_POINTS + 3 is "1000", so their order matters.
    if (family == GameFamily::DORUVIDEZ)
        for (const auto &[first_kind, names] : FIRST_ITEMS)
            if (use >= first_kind && use < first_kind + int(names.size())) return names[size_t(use - first_kind)];
    return "";
}

// Some levels of Zuvu 1-3 have no markers at all.
int marker_at(const GameContents &contents, const GameLevel &level, size_t cell) {
    // As a size_t a negative plane number is huge, so it fails the check below as well and the
    // cell counts as unmarked.
    const size_t plane = size_t(contents.marker_plane);
    return plane < level.plane.size() ? level.plane[plane][cell] : 0;
}

}  // namespace

const char *item_of_marker(const KnownGame &game, int marker) {
    constexpr int FIRST_LATER = 57, AMMO = 69, KEYCARD = 70, FIRST_DREAMS = 21;
    if (game.family == GameFamily::DREAMS) return name_from(DREAMS_ITEMS, marker - FIRST_DREAMS);
    if (game.family != GameFamily::VEDEZU) return "";
    // Others of the three have creatures there.
    if (marker == AMMO && game.episode != 4) return "ammo";
    if (marker == KEYCARD && game.episode == 5) return "keycard";
    // The twelve names serve markers 57 to 68. 69 and 70 would be index 12 and 13, which is why
    // they have checks of their own above and give "" in the other episodes.
    return name_from(LATER_ITEMS, marker - FIRST_LATER);
}

std::vector<LevelItem> items_of(const GameContents &contents, const GameLevel &level) {
    std::vector<LevelItem> items;
    const Words &tiles = level.plane[size_t(contents.tile_plane)];
    for (size_t cell = 0; cell < tiles.size(); ++cell) {
        std::string name = item_of_marker(contents.game, marker_at(contents, level, cell));
        // The tile is asked only if the marker gave nothing, so a cell yields one item at most.
        if (name.empty())
            name = item_of_tile(contents.game.family, contents.traits(contents.tile_plane, tiles[cell]).use);
        if (!name.empty()) items.push_back({int(cell), std::move(name)});
    }
    return items;
}

int cover_of(const GameContents &contents, int front_tile) {
    const Bytes cover = contents.tile(contents.tile_plane, front_tile).cover;
    // The division rounds down: of 256 pixels, 191 drawn ones give 74 percent, just short of
    // MOST_OF_IT, and 192 give 75.
    return int(std::ranges::count(cover, 1) * 100 / (GameContents::TILE * GameContents::TILE));
}

bool hides(const GameContents &contents, int front_tile, int least_cover) {
    // The trait is tested first, so pictures are fetched only for tiles in front.
    return contents.traits(contents.tile_plane, front_tile).in_front && cover_of(contents, front_tile) >= least_cover;
}

std::vector<LevelItem> hidden_items(const GameContents &contents, const GameLevel &level, int least_cover) {
    std::vector<LevelItem> hidden;
    const Words &tiles = level.plane[size_t(contents.tile_plane)];
    // Items that are tiles themselves are left out here: they are in the front plane and so can't
    // lie behind it.
    for (size_t cell = 0; cell < tiles.size(); ++cell)
        if (std::string name = item_of_marker(contents.game, marker_at(contents, level, cell));
            !name.empty() && hides(contents, tiles[cell], least_cover))
            hidden.push_back({int(cell), std::move(name)});
    return hidden;
}
