// The main screen's own time: until its first picture, and how long it keeps a player waiting while it searches 2,000
// folders with 20,000 files. The window and its driver aren't in it.
#include <benchmark/benchmark.h>

#include "base/clock.h"
#include "base/folders.h"
#include "base/main_thread.h"
#include "bench/crowded_disk.h"
#include "platform/recording_canvas.h"
#include "shell/launcher.h"

namespace {

// The launcher belongs to `ui`, so the reference lasts no longer than `ui` does. The library gets
// its folder and finder before `start`, so that a search can't begin with the defaults.
Launcher &open_main_screen(Ui &ui, const std::string &games) {
    ui.resize(1280, 720);
    auto &launcher = ui.add<Launcher>();
    launcher.library.folders = {games};
    // Steam and GOG are answered with empty lists, so the result doesn't depend on what is
    // installed on the machine that runs the bench.
    launcher.library.make_finder = [] {
        auto finder = std::make_shared<GameFinder>();
        finder->steam_folders = [] { return std::vector<std::string>(); };
        finder->gog_games = [] { return std::vector<GogGame>(); };
        return finder;
    };
    ui.layout();
    launcher.start();
    return launcher;
}

}  // namespace

static void first_picture(benchmark::State &state) {
    const TemporaryFolder disk;
    replace_platform_user_dir(disk.path);
    for (auto _ : state) {
        Ui ui;
        RecordingCanvas canvas(1280, 720);
        open_main_screen(ui, disk.path);
        ui.draw(canvas);
    }
}
BENCHMARK(first_picture)->Unit(benchmark::kMillisecond);

static void search_while_it_answers(benchmark::State &state) {
    const TemporaryFolder disk;
    replace_platform_user_dir(join_path(disk.path, "user"));
    crowd_disk(join_path(disk.path, "games"));
    double longest = 0;
    for (auto _ : state) {
        Ui ui;
        RecordingCanvas canvas(1280, 720);
        Launcher &launcher = open_main_screen(ui, join_path(disk.path, "games"));
        // At least two turns run, even if `scanning` is false from the beginning; after them the
        // search itself decides when to stop.
        for (int turn = 0; turn < 2 || launcher.library.scanning(); ++turn) {
            const int64_t before = clock_usec();
            run_deferred_calls();
            ui.frame(0.016);
            canvas.clear();
            ui.draw(canvas);
            // Microseconds become milliseconds here. The maximum is kept over all iterations, and
            // the sleep below isn't part of a turn.
            longest = std::max(longest, double(clock_usec() - before) / 1000);
            sleep_usec(1000);
        }
    }
    state.counters["longest_turn_ms"] = longest;
}
// Real time, because the sleeps between turns use hardly any processor time.
BENCHMARK(search_while_it_answers)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK_MAIN();
