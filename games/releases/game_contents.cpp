/*
 * Turns tables and map records into the common terms of GameContents: traits for a tile, a
 * GameLevel for a map, a key for a sprite's name. What is missing gives plain defaults, NONE or
 * nullopt.
 */
#include "games/releases/game_contents.h"

#include "base/digest.h"
#include "base/text.h"

// The numbers go in as text before the planes' words; the level's name has no part in it.
std::string GameLevel::fingerprint(int number) const {
    Bytes bytes = bytes_of(text_format("%d %d %d", number, width, height));
    for (const Words &words : plane) {
        const Bytes more = words_to_bytes(words);
        bytes.insert(bytes.end(), more.begin(), more.end());
    }
    return sha256(bytes);
}

// `release` is declared before `game` and so is set first, which the lookup needs. Its id must be
// in KNOWN_GAMES, as the result is dereferenced.
GameContents::GameContents(GameDataPtr data, int tile_plane)
    : release(std::move(data)),
      game(*known_game(release->stage.game)),
      tile_plane(tile_plane),
      marker_plane(tile_plane + 1) {}

int GameContents::sprite_key(std::string_view name) const {
    const auto found = release->stage.keys.find(name);
    return found == release->stage.keys.end() ? NONE : found->second;
}

TileTraits traits_of_tables(ByteView tables, int back_tiles, int front_tiles, int plane, int number) {
    TileTraits traits{.next = number};
    const int count = plane == 0 ? back_tiles : plane == 1 ? front_tiles : 0;
    if (number < plane || number >= count) return traits;  // 0 of the second plane is no tile
    const size_t first = plane == 0 ? 0 : 2 * size_t(back_tiles);
    const auto value = [&](int table) {
        // With 100 back and 200 front tiles, the right edge (table 1) of front tile 5 is at 200 +
        // 200 + 5 = 405.
        const size_t at = first + size_t(table) * size_t(count) + size_t(number);
        return at < tables.size() ? int(tables[at]) : 0;
    };
    // The step is a signed byte: 255 means one tile back, as at the end of an animation.
    const int step = int8_t(value(plane == 0 ? 1 : 4));
    traits.next += step;
    if (step != 0) traits.time = value(plane == 0 ? 0 : 6);
    if (plane == 0) return traits;
    constexpr int IN_FRONT = 128;
    traits.top = value(0), traits.right = value(1), traits.bottom = value(2), traits.left = value(3);
    traits.use = value(5) & ~IN_FRONT, traits.in_front = value(5) & IN_FRONT;
    return traits;
}

std::optional<GameLevel> level_of_map(std::optional<MapRecord> map) {
    if (!map) return std::nullopt;
    return GameLevel{map->width,
                     map->height,
                     std::move(map->name),
                     {std::make_move_iterator(map->plane.begin()), std::make_move_iterator(map->plane.end())}};
}
