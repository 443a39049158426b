// A level in which a search has the most to do: open air over a floor, with ledges all over it, nearly all of which can be
// reached.
#pragma once

#include "games/releases/game_contents.h"

// `zuvu` is the game's mark for where he starts.
inline GameLevel open_level(const GameContents &contents, int w, int h, int zuvu) {
    const int plane = contents.tile_plane;
    const auto tile_with = [&](auto right) {
        int tile = 1;
        while (tile < contents.tile_count(plane) && !right(contents.traits(plane, tile))) ++tile;
        return uint16_t(tile);
    };
    const uint16_t air = plane ? 0 : tile_with([](const TileTraits &tile) { return !tile.solid() && tile.use == 0; });
    const uint16_t ledge = tile_with([](const TileTraits &tile) { return tile.top == 1 && tile.only_top(); });
    GameLevel level{w, h, "", std::vector(size_t(contents.marker_plane) + 1, Words(size_t(w * h)))};
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            level.plane[size_t(plane)][size_t(y * w + x)] = y == h - 3 || (y % 5 == 0 && x % 16 < 6) ? ledge : air;
    level.plane[size_t(contents.marker_plane)][size_t((h - 6) * w + 20)] = uint16_t(zuvu);
    return level;
}
