// A game in its window against the clock on the wall: its pace, its top speed, and how fast it starts and ends.
// --benchmark_filter=... chooses one; the pace alone takes a minute.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <random>

#include "base/clock.h"
#include "harness/game_window.h"
#include "platform/system.h"
#include "tests/releases/releases.h"

static FoundGame made_up_game(int level = -1) {
    static const TemporaryFolder disk;
    static const bool written = write_releases(disk.path);
    FoundGame found;
    found.id = found.title = "zuvu1";
    found.folder = written ? join_path(disk.path, found.id) : "";
    found.play_level = level;
    return found;
}

static bool open(GameWindow &game, benchmark::State &state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    if (game.open(ToolOptions(), "1280x800")) {
        game.use_own_files();
        return true;
    }
    state.SkipWithError("no window");
    return false;
}

static void pace(benchmark::State &state) {
    GameWindow game;
    if (!open(game, state)) return;
    for (auto _ : state) {
        game.start(made_up_game());
        game.hold(1);
        const double began = game.host.thread()->machine_t() - double(clock_usec()) / 1e6;
        double ahead = 0, behind = 0;
        for (int i = 0; i < 6000; ++i) {
            game.hold(0.01);
            const double off = game.host.thread()->machine_t() - double(clock_usec()) / 1e6 - began;
            ahead = std::max(ahead, off), behind = std::max(behind, -off);
        }
        state.counters["ahead_ms"] = ahead * 1000;
        state.counters["behind_ms"] = behind * 1000;
        state.counters["stalls"] = game.host.thread()->stalls_dropped();
        state.counters["sound_frames_missing"] = double(game.host.sound_missing());
        game.end();
    }
}
BENCHMARK(pace)->Iterations(1)->Unit(benchmark::kSecond);

static void top_speed(benchmark::State &state) {
    GameWindow game;
    if (!open(game, state)) return;
    game.host.speed = 50;
    for (auto _ : state) {
        game.start(made_up_game(1));
        game.hold(0.5);
        const double began = game.host.thread()->machine_t();
        const int64_t clock = clock_usec();
        game.hold(10);
        state.counters["times_real"] = (game.host.thread()->machine_t() - began) / (double(clock_usec() - clock) / 1e6);
        game.end();
    }
}
BENCHMARK(top_speed)->Iterations(1)->Unit(benchmark::kSecond);

// At random moments, from the loading of the release on.
static void starts_and_ends(benchmark::State &state) {
    std::mt19937 random(1);
    double slowest_start = 0, slowest_end = 0;
    GameWindow window;
    if (!open(window, state)) return;
    for (auto _ : state) {
        auto &host = window.ui.add<GameHost>();
        host.settings_path = window.host.settings_path;
        host.saves_dir = window.host.saves_dir;
        host.speed = double(1 + random() % 50);
        int64_t clock = clock_usec();
        host.start(made_up_game(int(random() % 3) - 1));
        slowest_start = std::max(slowest_start, double(clock_usec() - clock) / 1000);
        window.hold(double(random() % 100) / 1000);
        clock = clock_usec();
        host.close();
        window.turn();  // deletes it
        slowest_end = std::max(slowest_end, double(clock_usec() - clock) / 1000);
    }
    state.counters["slowest_start_ms"] = slowest_start;
    state.counters["slowest_end_ms"] = slowest_end;
}
BENCHMARK(starts_and_ends)->Iterations(200)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
