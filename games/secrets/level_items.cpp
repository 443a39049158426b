#include "games/secrets/level_items.h"

#include <algorithm>
#include <array>
#include <map>

namespace {

constexpr std::array LATER_ITEMS = {"red gem", "yellow gem", "blue gem", "green gem", "100", "200",
                                    "500",     "1000",       "2000",     "5000",      "1UP", "ammo"};
constexpr std::array DREAMS_ITEMS = {"100", "200",     "500",    "1000",        "2000", "5000",
                                     "1UP", "eyeball", "flower", "superflower", "bomb", "key"};

// By what a tile of Zuvu 1-3 does.
const std::map<int, const char *> FIRST_ITEMS = {
    {6, "500"},         {7, "100"},        {8, "200"},        {9, "1000"},         {10, "5000"},
    {15, "ammo"},       {16, "pogo"},      {17, "exit"},      {18, "yellow card"}, {19, "red card"},
    {20, "green card"}, {21, "blue card"}, {24, "warp exit"}, {27, "ankh"},        {28, "ammo"},
};

template <size_t COUNT>
const char *name_from(const std::array<const char *, COUNT> &names, int at) {
    return at >= 0 && at < int(COUNT) ? names[size_t(at)] : "";
}

const char *item_of_tile(GameFamily family, int use) {
    constexpr int DROP = 4, FIRST_POINTS = 21, LAST_POINTS = 28, POINTS_NAME = 4;
    if (family == GameFamily::VEDEZU) {
        if (use == DROP) return "drop";
        return use >= FIRST_POINTS && use <= LAST_POINTS ? LATER_ITEMS[size_t(use - FIRST_POINTS + POINTS_NAME)] : "";
    }
    const auto found = FIRST_ITEMS.find(use);
    return family == GameFamily::DORUVIDEZ && found != FIRST_ITEMS.end() ? found->second : "";
}

// Some levels of Zuvu 1-3 have no markers at all.
int marker_at(const GameContents &contents, const GameLevel &level, size_t cell) {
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
    return name_from(LATER_ITEMS, marker - FIRST_LATER);
}

std::vector<LevelItem> items_of(const GameContents &contents, const GameLevel &level) {
    std::vector<LevelItem> items;
    const Words &tiles = level.plane[size_t(contents.tile_plane)];
    for (size_t cell = 0; cell < tiles.size(); ++cell) {
        std::string name = item_of_marker(contents.game, marker_at(contents, level, cell));
        if (name.empty())
            name = item_of_tile(contents.game.family, contents.traits(contents.tile_plane, tiles[cell]).use);
        if (!name.empty()) items.push_back({int(cell), std::move(name)});
    }
    return items;
}

int cover_of(const GameContents &contents, int front_tile) {
    const Bytes cover = contents.tile(contents.tile_plane, front_tile).cover;
    return int(std::ranges::count(cover, 1) * 100 / (GameContents::TILE * GameContents::TILE));
}

bool hides(const GameContents &contents, int front_tile, int least_cover) {
    return contents.traits(contents.tile_plane, front_tile).in_front && cover_of(contents, front_tile) >= least_cover;
}

std::vector<LevelItem> hidden_items(const GameContents &contents, const GameLevel &level, int least_cover) {
    std::vector<LevelItem> hidden;
    const Words &tiles = level.plane[size_t(contents.tile_plane)];
    for (size_t cell = 0; cell < tiles.size(); ++cell)
        if (std::string name = item_of_marker(contents.game, marker_at(contents, level, cell));
            !name.empty() && hides(contents, tiles[cell], least_cover))
            hidden.push_back({int(cell), std::move(name)});
    return hidden;
}
