// Games without a player at the keyboard: played from a list of keys, measured against real time, and two short runs for
// pictures.
#include <algorithm>
#include <cstdio>
#include <map>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "harness/game_window.h"
#include "harness/key_script.h"
#include "harness/level_tools.h"
#include "platform/system.h"

// ---- play: without --keys and --shots it is an ordinary window

// Both are moments of machine time; a picture is a key without a scancode.
static bool play_steps(const ToolOptions &options, std::vector<ScriptedKey> &steps) {
    std::string error;
    if (options.has("keys") && !read_key_script(options.text("keys"), steps, error)) {
        std::fprintf(stderr, "%s: %s\n", options.text("keys").c_str(), error.c_str());
        return false;
    }
    for (const std::string &moment : options.list("shots")) steps.push_back({std::atof(moment.c_str()), 0, false});
    // Stable, and the keys were put in first: a key and a picture both at 2.0 keep that order, and
    // the picture is taken after the key was sent.
    std::stable_sort(steps.begin(), steps.end(), [](const auto &a, const auto &b) { return a.at < b.at; });
    return true;
}

int run_play(const ToolOptions &options) {
    std::vector<ScriptedKey> steps;
    GameWindow game;
    if (!above_zero(options, {"speed"}) || !play_steps(options, steps) || !game.open(options, "1280x800")) return 1;
    // A scripted run gets settings and saves of its own, so that it neither depends on the
    // player's nor changes them. This has to come before start.
    if (!steps.empty()) game.use_own_files();
    game.host.speed = options.number("speed", 1);
    game.host.force_touch = options.has("touch");
    if (!game.start(game_of(options, "zuvu1"))) return 1;
    if (steps.empty()) {
        run_window(game.window, game.ui);
        return game.end();
    }
    // Waits in short holds until the machine's clock reaches the step, so --speed changes how long
    // the run takes but not when a key comes in the game. If the game ends early, the waiting
    // stops and the other steps are run through without a pause.
    for (const ScriptedKey &step : steps) {
        while (game.host.running() && !game.closed() && game.host.thread()->machine_t() < step.at) game.hold(0.001);
        if (step.scancode)
            game.host.send_key(step.scancode, step.down);
        else
            game.shoot(options.text("out", "play") + text_format("_%05.2f.png", step.at));
    }
    return game.end();
}

// ---- perf_shot: speed against real time

// What the DOS program has cached, as the game's own thread sees it.
static void print_memory(GameThread &thread) {
    std::map<std::string, int> kinds;
    int blocks = 0, paragraphs = 0;
    const bool seen = thread.visit([&](GameEngine &engine) {
        const DosMemory *const memory = dos_memory_of(engine);
        if (!memory) return;
        for (const DosMemory::Block &block : memory->blocks()) {
            if (block.key.kind == MemoryKey::FIXED) continue;
            const std::string name = block.key.text();  // "graphics 400"
            // The number after the last space goes, so "graphics 400" and "graphics 401" are both
            // counted under "graphics". A name without a space stays whole.
            ++kinds[name.substr(0, name.rfind(' '))], ++blocks, paragraphs += block.length;
        }
    });
    if (!seen || blocks == 0) return;
    std::puts(
        text_format("        mm: %d blocks, %d paragraphs; by kind %s", blocks, paragraphs, tally_text(kinds)).c_str());
}

// Lets the game run at a high speed and prints, after each stretch of real time, how far the
// machine got in it. With --walk, Zuvu runs to and fro meanwhile.
int run_perf_shot(const ToolOptions &options) {
    GameWindow game;
    const FoundGame found = game_of(options, "zuvu4");
    if (!above_zero(options, {"speed", "every", "minutes"}) || !game.open(options, "1280x800")) return 1;
    game.use_own_files(found.id, {{"native_resolution", options.text("native", "on") == "on"}});
    game.host.speed = options.number("speed", 50);
    if (!game.start(found)) return 1;
    const double every = options.number("every", 20);
    // With the defaults this is 5 * 60 / 20 = 15 rounds. The upper bound keeps the number within
    // an int when --every is tiny; if --every is longer than the whole run, there are no rounds at
    // all.
    const int count = int(std::min(options.number("minutes", 5) * 60 / every, 1e6));
    double before = 0;
    int frames_before = 0;
    for (int i = 0; i < count; ++i) {
        if (options.has("walk") && game.host.running()) {
            game.host.engine()->give_cheat("god", true);  // a long walk shouldn't end with the last life
            // Round 0 releases left and presses right, round 1 releases right and presses left,
            // and so on. The old key is released first so that the two are not held together.
            const int ways[] = {Scancodes::KEY_RIGHT, Scancodes::KEY_LEFT};
            game.host.send_key(ways[(i + 1) % 2], false);
            game.host.send_key(ways[i % 2], true);
        }
        game.hold(every);
        // Fetched anew after every hold, because the game may have ended during it and then there
        // may be no thread to ask.
        GameThread *const thread = game.host.thread();
        if (!thread || game.closed()) {
            std::puts("The game has ended.");
            break;
        }
        // The counters run from the start of the game, so each line shows the difference to the
        // line before. If the machine went 1000 s further in a stretch of 20 s, that prints as
        // x50.0.
        const double now = thread->machine_t();
        const int frames = thread->frames_made();
        std::printf("%4ds wall: machine %7.1fs (+%5.1f, x%.1f)  frames +%d  stalls %d  mem %.0f MB\n",
                    int((i + 1) * every), now, now - before, (now - before) / every, frames - frames_before,
                    thread->stalls_dropped(), double(memory_in_use()) / 1048576);
        print_memory(*thread);
        std::fflush(stdout);
        before = now, frames_before = frames;
    }
    return game.end();
}

// ---- dreams_shot: Dere Zavazo from its start, which is a page of text

int run_dreams_shot(const ToolOptions &options) {
    // game_of reads --game, so the release's folder is put there in a copy of the options. The
    // window still gets the options as they were given.
    ToolOptions of_game = options;
    of_game.values["game"] = options.text("folder", "vadadir193");
    const FoundGame found = game_of(of_game, "");
    const std::string base = without_extension(options.text("out", join_path(user_dir(), "dreams.png")));
    GameWindow game;
    if (!game.open(options, "1280x800")) return 1;
    game.use_own_files();
    if (!game.start(found)) return 1;
    game.hold(2.5);
    game.shoot(base + "_text.png");
    // Each Enter is held for 0.2 s and followed by 1.5 s for the game to react. With --enters 0
    // the pictures go on from the page of text.
    for (int i = 0; i < options.whole("enters", 1); ++i) game.press(Scancodes::KEY_ENTER, 0.2, 1.5);
    for (int i = 0; i < options.whole("shots", 6); ++i) {
        game.hold(options.number("every", 3));
        game.shoot(base + text_format("_after%02d.png", i));
    }
    return game.end();
}

// ---- reveal_shot: a level with its secrets hidden and shown

int run_reveal_shot(const ToolOptions &options) {
    GameWindow game;
    FoundGame found = game_of(options, "zuvu4");
    // The pictures need a level, so the first one is taken unless the options already lead into
    // one.
    if (!found.play_test()) found.play_level = 1;
    const std::string base = without_extension(options.text("out", join_path(temporary_dir(), "reveal.png")));
    if (!game.open(options, "1280x800")) return 1;
    game.use_own_files(found.id, {{"native_resolution", true}, {"wide_view", options.text("wide", "on") == "on"}});
    if (!game.start(found)) return 1;
    game.hold(options.number("wait", 4));
    // Hidden comes first, so the first picture can't show anything left over from the cheat. Both
    // are taken in the same run and differ by little more than the cheat and the short hold.
    for (const bool on : {false, true}) {
        if (game.host.running()) game.host.engine()->give_cheat("reveal_secrets", on);
        game.hold(on ? 1 : 0.5);  // a level that nobody knows is searched first
        game.shoot(base + (on ? "_on.png" : "_off.png"));
    }
    // The cheat is read back from the engine, so the printed line tells whether it took hold and
    // not just that it was asked for. It stays "false" if the visit doesn't take place.
    if (GameThread *const thread = game.host.thread()) {
        bool shown = false;
        thread->visit([&](GameEngine &engine) { shown = engine.shell_cheat_get("reveal_secrets"); });
        std::printf("shots: %s_off.png, %s_on.png (cheat %s)\n", base.c_str(), base.c_str(), shown ? "true" : "false");
    }
    return game.end();
}
