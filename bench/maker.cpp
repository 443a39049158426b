// How long the level maker takes to open a game: its data is read, and all its levels teach what it offers.
#include <benchmark/benchmark.h>

#include "bench/made_up_disk.h"
#include "maker/maker_model.h"

static void open_found(benchmark::State &state, const FoundGame &found) {
    MakerModel model;
    for (auto _ : state)
        if (!model.open(found)) return state.SkipWithError(model.error.c_str());
    state.counters["levels"] = double(model.slot_choices().size());
    state.counters["learned"] = double(model.kit->objects.size());
}

static void open_game(benchmark::State &state, const char *id) { open_found(state, made_up_game(id)); }
BENCHMARK_CAPTURE(open_game, zuvu1, "zuvu1")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(open_game, zuvu4, "zuvu4")->Unit(benchmark::kMillisecond);

// Twenty levels, each as large as the game allows, with the landscapes of its own ones side by side.
static FoundGame game_of_large_levels() {
    constexpr int LEVELS = 20, WIDTH = 512, HEIGHT = 63;
    FoundGame found = made_up_game("zuvu4");
    MakerModel model;
    if (!model.open(found, false)) return found;
    TedMaps maps(GameFamily::VEDEZU);
    if (!maps.read(model.contents->level_files())) return found;
    const std::vector<LevelSlot> own = model.slot_choices();
    for (int number = 1; number <= LEVELS; ++number) {
        const ZuvuLevel &from = *model.original(own[size_t(number) % own.size()].number);
        ZuvuLevel large = ZuvuLevel::create(GameFamily::VEDEZU, WIDTH, HEIGHT, "Large");
        for (int plane = 0; plane < large.plane_count(); ++plane)
            for (int y = 0; y < HEIGHT; ++y)
                for (int x = 0; x < WIDTH; ++x)
                    large.set_word(plane, x, y, from.get_word(plane, x % from.width, y % from.height));
        maps.maps[size_t(number)] = std::move(large);
    }
    if (const auto files = maps.write()) found.maker_maphead = files->maphead, found.maker_gamemaps = files->gamemaps;
    return found;
}
static void twenty_large_levels(benchmark::State &state) { open_found(state, game_of_large_levels()); }
BENCHMARK(twenty_large_levels)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
