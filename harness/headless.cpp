// --tool=headless: plays a release by a script of keys without a window, as fast as it goes, and writes down what came
// of it: a hash of the game's state for every frame, pictures at chosen times, and with --frames=DIR every picture. Nothing
// depends on the real clock.
#include <algorithm>
#include <cstdio>
#include <utility>

#include "base/files.h"
#include "base/picture.h"
#include "base/text.h"
#include "games/engines.h"
#include "harness/frame_writer.h"
#include "harness/game_window.h"
#include "harness/key_script.h"
#include "sim/dos_machine.h"

namespace {
// One scripted run. play hangs its callbacks on the machine and then lets the engine run; all the
// work happens inside engine.run(), as the machine calls pace for keys and on_display for hashes,
// pictures and frames. Failures on the way are gathered in failed and don't stop the game, so the
// hashes are written even after a picture was lost. The options are held by reference and must
// outlive the run.
class Run {
public:
    Run(const ToolOptions &given) : options(given), out(given.text("out")) {
        for (const std::string &time : options.list("shots")) shots.push_back(std::atof(time.c_str()));
        // on_display compares only the next time with the clock, so an unsorted late time would
        // hold back the earlier ones behind it.
        std::ranges::sort(shots);
    }

    int play(GameEngine &engine, DosMachine &vm, const std::vector<ScriptedKey> &keys) {
        if (options.has("frames") && !frames.open(options.text("frames"))) return fail(frames.error);
        engine.user_files.folder = options.text("save_dir");
        // next lives in the callback itself and goes on from call to call, so a key is sent once.
        // Keys go out in the order of the script: one with an earlier time than the key before it
        // waits for that key.
        vm.pace = [&, next = size_t(0)]() mutable {
            for (; next < keys.size() && DosMachine::seconds_to_units(keys[next].at) <= vm.now; ++next) {
                if (keys[next].down)
                    vm.key_down_now(keys[next].scancode);
                else
                    vm.key_up_now(keys[next].scancode);
            }
        };
        vm.time_limit = DosMachine::seconds_to_units(options.number("seconds", 60));
        vm.on_limit = [&] { engine.stop(); };
        // At most one shot is taken per displayed frame; of two times that fall into the same
        // frame, the second is taken at the next one.
        vm.on_display = [&] {
            hashes += text_format("%.6f %016x\n", vm.seconds(), engine.state_hash());
            if (next_shot < shots.size() && vm.seconds() >= shots[next_shot]) take_picture(vm, shots[next_shot++]);
            if (options.has("frames")) store_frame(engine, vm);
        };
        engine.run();
        // Both callbacks refer to this Run, to keys or to the engine. The Run is a temporary in
        // run_headless, gone before the machine is.
        vm.pace = vm.on_display = nullptr;
        if (!write_text(join_path(out, "hashes.txt"), hashes) ||
            !write_text(join_path(out, "quit.txt"), engine.quit_message + "\n"))
            fail(out + " can't be written.");
        if (options.has("frames") && !frames.close({{"game", options.text("game")}})) fail(frames.error);
        std::printf("%.3f seconds of machine time%s\n", vm.seconds(),
                    engine.quit_message.empty() ? "" : (": " + engine.quit_message).c_str());
        // A quit message counts as a failure, even when every file could be written.
        return failed || !engine.quit_message.empty() ? 1 : 0;
    }

private:
    int fail(const std::string &why) {
        if (!std::exchange(failed, true)) std::fprintf(stderr, "%s\n", why.c_str());  // the first tells enough
        return 1;
    }

    // The name carries the time that was asked for, not that of the frame. It is padded to seven
    // characters, 3.5 giving shot_0003.50.png, so that names sort by time.
    void take_picture(const DosMachine &vm, double at) {
        const Picture picture(EgaCard::WIDTH, EgaCard::HEIGHT, vm.card.frame_rgb());
        if (!save_picture(join_path(out, text_format("shot_%07.2f.png", at)), picture)) failed = true;
    }

    void store_frame(const GameEngine &engine, const DosMachine &vm) {
        const int now = engine.shell_in_level ? engine.shell_level.load() : NO_LEVEL;
        // A level starts when the number changes to a real one. Levels 3, none, 3 start twice,
        // while staying in 3 starts nothing. It comes before add, so that the first frame already
        // counts to the new level.
        if (std::exchange(level, now) != now && now != NO_LEVEL) frames.start_level();
        if (!frames.add(vm.card.frame_rgb())) fail(frames.error);
    }

    const ToolOptions &options;
    const std::string out;
    std::vector<double> shots;
    size_t next_shot = 0;
    std::string hashes;

    static constexpr int NO_LEVEL = -1;
    FrameWriter frames;
    int level = NO_LEVEL;
    bool failed = false;
};
}  // namespace

int run_headless(const ToolOptions &options) {
    const auto fail = [](const std::string &what) {
        std::fprintf(stderr, "%s\n", what.c_str());
        return 1;
    };
    const FoundGame game = game_of(options, "");
    // Everything that is lacking is gathered first, so that one message names it all.
    std::string lacks;
    if (game.id.empty()) lacks += " --game=zuvu1";
    if (game.folder.empty()) lacks += " --game_data=FOLDER";
    if (!options.has("out")) lacks += " --out=FOLDER";
    if (!lacks.empty()) return fail("headless needs" + lacks);
    std::string error;
    std::vector<ScriptedKey> keys;
    if (options.has("keys") && !read_key_script(options.text("keys"), keys, error))
        return fail(options.text("keys") + ": " + error);

    if (const CopyUse use = use_of(game); !use.playable) return fail(use.why_not);
    const GameDataPtr data = load_game_data(game, &error);
    if (!data) return fail(error);
    // Declared before the engine that is made with it, so it is destroyed after it.
    DosMachine vm;
    const auto engine = make_engine(data, vm);
    engine->play_level = game.play_level;
    return Run(options).play(*engine, vm, keys);
}
