// How long a level's secrets are looked for when the cheat goes on: one of 256 x 64 cells, nearly all of which can be
// reached.
#include <benchmark/benchmark.h>

#include <algorithm>

#include "bench/made_up_disk.h"
#include "games/engines.h"
#include "games/secrets/secret_finder.h"

// Open air over a floor, with ledges all over it.
static void find(benchmark::State &state, const char *id, int zuvu) {
    constexpr int W = 256, H = 64;
    const GameContentsPtr contents = load_contents(made_up_game(id));
    const int plane = contents->tile_plane;
    const auto tile_with = [&](auto right) {
        int tile = 1;
        while (tile < contents->tile_count(plane) && !right(contents->traits(plane, tile))) ++tile;
        return uint16_t(tile);
    };
    const uint16_t air = plane ? 0 : tile_with([](const TileTraits &tile) { return !tile.solid() && tile.use == 0; });
    const uint16_t ledge = tile_with([](const TileTraits &tile) { return tile.top == 1 && tile.only_top(); });
    GameLevel level{W, H, "", std::vector(size_t(contents->marker_plane) + 1, Words(W * H))};
    for (int y = 0; y < H; ++y)
        for (int x = 0; x < W; ++x)
            level.plane[size_t(plane)][size_t(y * W + x)] = y == H - 3 || (y % 5 == 0 && x % 16 < 6) ? ledge : air;
    level.plane[size_t(contents->marker_plane)][size_t((H - 6) * W + 20)] = uint16_t(zuvu);
    ptrdiff_t reached = 0;
    for (auto _ : state) reached = std::ranges::count(SecretFinder::analyse(*contents, level, 1).reach_gravity, 1);
    state.counters["reached"] = double(reached);
}
BENCHMARK_CAPTURE(find, zuvu1, "zuvu1", 255)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(find, zuvu4, "zuvu4", 1)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
