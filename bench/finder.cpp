// How long a player waits for the games: 2,000 folders with 20,000 files under the search roots, a few of them games.
#include <benchmark/benchmark.h>

#include "bench/crowded_disk.h"
#include "shell/library/game_finder.h"
#include "tests/support/tiny_releases.h"

static void scan(benchmark::State &state) {
    const TemporaryFolder disk;
    crowd_disk(disk.path);
    for (int copy = 0; copy < 20; ++copy) TINY_ONE.write_to(text_format("%s/%d/game", disk.path, copy));
    GameFinder finder(tiny_table());
    size_t found = 0;
    for (auto _ : state) found = finder.scan_folder(disk.path).size();
    if (found != 20) state.SkipWithError("not every game was found");
}
BENCHMARK(scan)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
