// A game in its window against the clock on the wall: its pace, its top speed, and how fast it starts and ends.
// --benchmark_filter=... chooses one; a game's pace takes a minute, the long play ten.
#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <memory>
#include <random>
#include <thread>

#include "base/clock.h"
#include "base/folders.h"
#include "bench/made_up_disk.h"
#include "bench/open_level.h"
#include "games/engines.h"
#include "games/secrets/revealed_secrets.h"
#include "harness/game_window.h"
#include "platform/system.h"

// One window for all: its driver takes longer to open than all games together.
static GameWindow &window() {
    static GameWindow window;
    // Opened at the first call only. The drivers must be set before that, as SDL reads them when
    // it starts; ones already chosen in the environment stay.
    if (window.window.w() == 0) {
        if (environment("SDL_VIDEODRIVER").empty()) set_environment("SDL_VIDEODRIVER", "offscreen");
        if (environment("SDL_AUDIODRIVER").empty()) set_environment("SDL_AUDIODRIVER", "dummy");
        // Nothing here can be measured without a window, so the whole program ends.
        if (!window.open(ToolOptions(), "1280x800")) std::exit(1);
        window.use_own_files();
    }
    return window;
}

// The host belongs to the window's ui; the reference holds until close(). It shares the settings
// and saves of the window's own host, and its speed is set before start().
static GameHost &new_host(double speed) {
    auto &host = window().ui.add<GameHost>();
    host.settings_path = window().host.settings_path;
    host.saves_dir = window().host.saves_dir;
    host.speed = speed;
    return host;
}

// The host is gone afterwards, so callers read their counters first.
static void close(GameHost &host) {
    host.close();
    window().turn();  // deletes it
}

// Looks for the secrets of a level as large as can be, without a pause: in a game that happens once a level.
class Searching {
public:
    explicit Searching(const char *id) : contents(load_contents(made_up_game(id))) {}
    int count() const { return searches; }

private:
    // The order of these members matters: the thread starts as soon as it is made and uses the two
    // above it. They are destroyed in reverse, so the jthread stops and joins while both still
    // exist.
    const GameContentsPtr contents;
    std::atomic<int> searches = 0;
    std::jthread thread{[this](const std::stop_token &stop) {
        const GameLevel level = open_level(*contents, 512, 63, 1);
        // The stop is looked at only between two searches, so destroying this waits for the
        // running one to end.
        for (; !stop.stop_requested(); ++searches) RevealedSecrets::find(*contents, level, 1);
    }};
};

static void pace(benchmark::State &state, const char *id, int level, bool search = false) {
    for (auto _ : state) {
        const auto searching = search ? std::make_unique<Searching>(id) : nullptr;
        GameHost &host = new_host(1);
        host.start(made_up_game(id, level));
        // A second for loading, so that it doesn't count as falling behind.
        window().hold(1);
        // The game's time less the wall clock, both in seconds. The number itself means nothing;
        // only its change since `began` does. If it falls by 0.03, the game is 30 ms behind.
        const auto lead = [&] { return host.thread()->machine_t() - double(clock_usec()) / 1e6; };
        const double began = lead();
        double ahead = 0, behind = 0;
        for (const int64_t end = clock_usec() + 60'000'000; clock_usec() < end;) {
            window().hold(0.01);
            const double off = lead() - began;
            // Keeps the worst in each direction, so a short lag shows even if the game catches up
            // later.
            ahead = std::max(ahead, off), behind = std::max(behind, -off);
        }
        if (searching) state.counters["searches"] = searching->count();
        state.counters["ahead_ms"] = ahead * 1000;
        state.counters["behind_ms"] = behind * 1000;
        state.counters["stalls"] = host.thread()->stalls_dropped();
        state.counters["sound_frames_missing"] = double(host.sound_missing());
        close(host);
    }
}
// One pass already takes a whole minute, so the library must not choose the number of passes.
#define PACE(name, ...) BENCHMARK_CAPTURE(pace, name, __VA_ARGS__)->Iterations(1)->Unit(benchmark::kSecond)
PACE(zuvu1, "zuvu1", -1);
PACE(zuvu4, "zuvu4", 1);  // whose levels have music
PACE(zuvu4_while_secrets_are_found, "zuvu4", 1, true);
PACE(zuvu5, "zuvu5", 1);
PACE(zuvu6, "zuvu6", 1);
PACE(vadadir, "vadadir193", 2);

static void top_speed(benchmark::State &state) {
    for (auto _ : state) {
        // 50 is the speed asked for, and so about the highest result to expect; less means that
        // the machine could not keep up.
        GameHost &host = new_host(50);
        host.start(made_up_game("zuvu1", 1));
        window().hold(0.5);
        const double began = host.thread()->machine_t();
        const int64_t clock = clock_usec();
        window().hold(10);
        // Divides by the time really elapsed, as hold() may take longer than asked. 400 seconds of
        // the game in 10 give 40.
        state.counters["times_real"] = (host.thread()->machine_t() - began) / (double(clock_usec() - clock) / 1e6);
        close(host);
    }
}
BENCHMARK(top_speed)->Iterations(1)->Unit(benchmark::kSecond);

// At random moments, from the loading of the release on.
static void starts_and_ends(benchmark::State &state) {
    // The fixed seed gives the same speeds, levels and pauses in every run, so results can be
    // compared.
    std::mt19937 random(1);
    double slowest_start = 0, slowest_end = 0;
    made_up_game();
    // The first call of window() opens it; done here, that isn't counted as part of the first
    // start.
    window().turn();
    for (auto _ : state) {
        GameHost &host = new_host(double(1 + random() % 50));
        int64_t clock = clock_usec();
        host.start(made_up_game("zuvu1", random() % 2 ? 1 : -1));
        // The slowest of all passes is kept, since a mean would hide a single bad start.
        slowest_start = std::max(slowest_start, double(clock_usec() - clock) / 1000);
        window().hold(double(random() % 100) / 1000);
        clock = clock_usec();
        close(host);
        slowest_end = std::max(slowest_end, double(clock_usec() - clock) / 1000);
    }
    state.counters["slowest_start_ms"] = slowest_start;
    state.counters["slowest_end_ms"] = slowest_end;
}
BENCHMARK(starts_and_ends)->Iterations(200)->Unit(benchmark::kMillisecond);

static void long_play(benchmark::State &state) {
    constexpr int MINUTES = 10;
    for (auto _ : state) {
        GameHost &host = new_host(50);
        host.start(made_up_game("zuvu1", 70));  // without a way out
        host.engine()->give_cheat("god", true);
        double first = 0, last = 0, played = 0;
        // 30 steps of 2 seconds make a minute. At the full speed of 50, ten minutes are 500 of the
        // game's, a little over 8 hours.
        for (int step = 0; step < MINUTES * 30 && host.running(); ++step) {
            // The two keys take turns: step 0 sends 75 with false and 77 with true, step 1 the
            // other way round.
            host.send_key(step % 2 ? 77 : 75, false);
            host.send_key(step % 2 ? 75 : 77, true);
            window().hold(2);
            // The game may have ended during the hold; the figures then stay those of the step
            // before.
            if (!host.running()) break;
            last = double(memory_in_use()) / 1048576;
            played = host.thread()->machine_t();
            // Taken after 15 steps, about 30 seconds, so that memory from loading isn't mistaken
            // for growth. Compare it with last_MB; it stays 0 if the game ends sooner.
            if (step == 14) first = last;
            if (step % 30 == 14) std::fprintf(stderr, "%6.0f s played: %.1f MB\n", played, last);
        }
        if (!host.running()) state.SkipWithError("the level ended early");
        state.counters["machine_hours"] = played / 3600;
        state.counters["first_MB"] = first;
        state.counters["last_MB"] = last;
        close(host);
    }
}
BENCHMARK(long_play)->Iterations(1)->Unit(benchmark::kSecond);

BENCHMARK_MAIN();
