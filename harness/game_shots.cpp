// Games without a player at the keyboard: played from a list of keys, toured for pictures, measured against real time.
#include <algorithm>
#include <cstdio>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "harness/game_window.h"
#include "harness/key_script.h"
#include "platform/system.h"

enum Scancode { ESCAPE = 1, ENTER = 28, UP = 72, LEFT = 75, RIGHT = 77, DOWN = 80 };

// ---- play: without --keys and --shots it is an ordinary window

// Both are moments of machine time; a picture is a key without a scancode.
static bool play_steps(const ToolOptions &options, std::vector<ScriptedKey> &steps) {
    std::string error;
    if (options.has("keys") && !read_key_script(options.text("keys"), steps, error)) {
        std::fprintf(stderr, "%s: %s\n", options.text("keys").c_str(), error.c_str());
        return false;
    }
    for (const std::string &moment : options.list("shots")) steps.push_back({std::atof(moment.c_str()), 0, false});
    std::stable_sort(steps.begin(), steps.end(), [](const auto &a, const auto &b) { return a.at < b.at; });
    return true;
}

int run_play(const ToolOptions &options) {
    std::vector<ScriptedKey> steps;
    GameWindow game;
    if (!play_steps(options, steps) || !game.open(options, "1280x800")) return 1;
    if (!steps.empty()) game.use_own_files();
    game.host.speed = options.number("speed", 1);
    game.host.force_touch = options.has("touch");
    if (!game.start(game_of(options, "zuvu1"))) return 1;
    if (steps.empty()) {
        run_window(game.window, game.ui);
        return 0;
    }
    for (const ScriptedKey &step : steps) {
        while (game.host.running() && game.host.thread()->machine_t() < step.at) game.hold(0.001);
        if (step.scancode)
            game.host.send_key(step.scancode, step.down);
        else
            game.shoot(options.text("out", "play") + text_format("_%05.2f.png", step.at));
    }
    game.end();
    return 0;
}

// ---- native_shot: a game in the views

static std::string without_extension(const std::string &path) {
    const size_t point = path.rfind('.');
    return point == std::string::npos || path.find('/', point) != std::string::npos ? path : path.substr(0, point);
}

static void say_view(const GameWindow &game) {
    std::printf("  native view shown: %s\n", game.host.native_view_shown() ? "true" : "false");
}

static void tour(GameWindow &game, const std::string &base) {
    for (int i = 0; i < 10; ++i) {
        game.hold(0.2);
        game.shoot(base + text_format("_lives%d.png", i));
    }
    game.hold(4);
}

// From the world map through the game's own menu into a level.
static void tour_menu(GameWindow &game, const std::string &base) {
    game.shoot(base + "_map.png");
    game.press(ESCAPE);
    game.shoot(base + "_menu.png");
    for (int i = 0; i < 5; ++i) game.press(DOWN, 0.15, 0.2);
    game.press(ENTER);
    for (int i = 0; i < 3; ++i) game.press(UP, 0.15, 0.2);  // "Level select" is the last but two; the first ones vary
    game.press(ENTER);
    game.press(ENTER);
    game.hold(4);
    game.shoot(base + "_level.png");
}

static void walk(GameWindow &game, const ToolOptions &options, const std::string &base) {
    const int key = int(std::strtol(options.text("walk", "4d").c_str(), nullptr, 16));
    game.host.send_key(key, true);
    game.hold(0.3);
    for (int i = 0; i < int(options.number("frames", 0)); ++i) {
        game.turn();
        game.shoot(base + text_format("_%03d.png", i));
    }
    game.host.send_key(key, false);
}

int run_native_shot(const ToolOptions &options) {
    GameWindow game;
    const FoundGame found = game_of(options, "zuvu1");
    if (!game.open(options, "1280x800")) return 1;
    game.use_own_files(found.id, {{"native_resolution", options.text("native", "on") == "on"},
                                  {"smooth_motion", options.text("smooth", "on") == "on"},
                                  {"wide_view", options.text("wide", "off") == "on"}});
    if (!game.start(found)) return 1;
    const std::string base = without_extension(options.text("out"));
    const std::string last = options.text("out", join_path(user_dir(), "native.png"));
    if (const int pictures = int(options.number("attract", 0))) {
        for (int i = 0; i < pictures; ++i) {
            game.hold(options.number("every", 3));
            game.shoot(base + text_format("_attract%02d.png", i));
            say_view(game);
        }
        game.end();
        return 0;
    }
    const bool tours = options.has("tour");
    double wait = options.number("wait", 8);
    if (tours) {
        game.hold(3);
        game.shoot(base + "_intro.png");
        wait = std::max(0.0, wait - 3);
    }
    game.hold(wait);
    if (!found.play_test()) {
        game.press(ENTER);
        game.press(ENTER);
        if (tours) {
            tour(game, base);
            tour_menu(game, base);
        } else {
            game.hold(6);
        }
    }
    if (options.number("frames", 0) > 0)
        walk(game, options, without_extension(last));
    else
        game.shoot(last);
    say_view(game);
    game.end();
    return 0;
}

// ---- perf_shot: speed against real time

int run_perf_shot(const ToolOptions &options) {
    GameWindow game;
    const FoundGame found = game_of(options, "zuvu1");
    if (!game.open(options, "1280x800")) return 1;
    game.use_own_files(found.id, {{"native_resolution", options.text("native", "on") == "on"}});
    game.host.speed = options.number("speed", 50);
    if (!game.start(found)) return 1;
    const double every = std::max(0.1, options.number("every", 20));
    const int count = int(options.number("minutes", 5) * 60 / every);
    double before = 0;
    int frames_before = 0;
    for (int i = 0; i < count; ++i) {
        if (options.has("walk") && game.host.running()) {
            game.host.engine()->give_cheat("god", true);  // a long walk shouldn't end with the last life
            game.host.send_key(i % 2 ? RIGHT : LEFT, false);
            game.host.send_key(i % 2 ? LEFT : RIGHT, true);
        }
        game.hold(every);
        const GameThread *const thread = game.host.thread();
        const double now = thread ? thread->machine_t() : 0;
        const int frames = thread ? thread->frames_made() : 0;
        std::printf("%4ds wall: machine %7.1fs (+%5.1f, x%.1f)  frames +%d  stalls %d  mem %.0f MB\n",
                    int((i + 1) * every), now, now - before, (now - before) / every, frames - frames_before,
                    thread ? thread->stalls_dropped() : 0, double(memory_in_use()) / 1048576);
        std::fflush(stdout);
        before = now, frames_before = frames;
    }
    game.end();
    return 0;
}
