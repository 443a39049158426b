// How long a level's secrets are looked for when the cheat goes on: one of 256 x 64 cells. Whether the game stumbles
// meanwhile is measured in host.cpp.
#include <benchmark/benchmark.h>

#include <algorithm>

#include "bench/made_up_disk.h"
#include "bench/open_level.h"
#include "games/engines.h"
#include "games/secrets/secret_finder.h"

static void find(benchmark::State &state, const char *id, int zuvu) {
    const GameContentsPtr contents = load_contents(made_up_game(id));
    const GameLevel level = open_level(*contents, 256, 64, zuvu);
    ptrdiff_t reached = 0;
    for (auto _ : state) reached = std::ranges::count(SecretFinder::analyse(*contents, level, 1).reach_gravity, 1);
    state.counters["reached"] = double(reached);
}
BENCHMARK_CAPTURE(find, zuvu1, "zuvu1", 255)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(find, zuvu4, "zuvu4", 1)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
