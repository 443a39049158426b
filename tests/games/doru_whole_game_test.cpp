// Whole games of Zuvu 1-3, played by keys from the title to the finale, and played again.
#include "base/files.h"
#include "tests/support/doru_compose.h"
#include "tests/support/doru_game.h"
#include "tests/support/doru_pilot.h"

namespace doru {

namespace {

// One game from the program's start, under a pilot or by the keys of an earlier one, with the state's hash at every frame
// that the display shows.
template <class Engine>
class Playthrough : public DoruGame<Engine> {
public:
    using DoruGame<Engine>::engine;
    using DoruGame<Engine>::vm;

    // The machine calls pace as it runs, and done is asked before the pilot acts, so no key is
    // pressed once the goal is reached. The pilot is held by reference, which is allowed because
    // run() ends and drops the callback before this method returns.
    void fly(DoruPilot &pilot, const std::function<bool()> &done) {
        vm.pace = [&, done] {
            if (done()) return engine.stop();
            pilot.tick();
        };
        run();
    }
    // Keys go in by machine time and not by frame. Each call delivers every key whose time has
    // come, so two keys due at 500 and 510 both go down in a call at 512, in the order of the
    // script. The game stops when as many frames are hashed as were asked for.
    void repeat(const std::vector<PlayedKey> &script, size_t frames) {
        vm.pace = [&, next = size_t(0)]() mutable {
            for (; next < script.size() && script[next].at <= vm.now; ++next)
                script[next].down ? vm.key_down_now(script[next].scancode) : vm.key_up_now(script[next].scancode);
            if (hashes.size() >= frames) engine.stop();
        };
        run();
    }
    int levels_done() const { return int(std::ranges::count(engine.gamestate.leveldone, true)); }

    std::vector<uint64_t> hashes;
    // SIZE_MAX means no bound. A lower value ends the recording while the game itself plays on.
    size_t most_hashes = SIZE_MAX;

private:
    // Both ways of playing share this, and pace must be set before it. A game that reaches the
    // time limit fails the test and is stopped, so a pilot that finds no way can't hang the run.
    void run() {
        vm.on_display = [this] {
            if (hashes.size() < most_hashes) hashes.push_back(engine.state_hash());
        };
        vm.time_limit = DosMachine::seconds_to_units(1200);
        vm.on_limit = [this] { ADD_FAILURE() << "he is stuck in level " << engine.shell_level, engine.stop(); };
        engine.run();
        // The callbacks refer to locals of fly() or repeat() and must not outlive them.
        vm.pace = vm.on_display = nullptr;
        EXPECT_EQ(engine.quit_message, "");
    }
};

template <class Engine>
void plays_to_the_finale(std::vector<int> levels) {
    // The first game is flown to its end, but its hashes stop a little after the second level. The
    // second game then needs to replay that much only.
    Playthrough<Engine> first;
    DoruPilot pilot(first.engine, levels);
    bool played = false, finale = false;
    first.fly(pilot, [&] {
        // With two levels done at frame 5000 the bound becomes 5100. The next call offers 5101,
        // and min keeps 5100, so the bound stays where it was first set.
        if (first.levels_done() == 2) first.most_hashes = std::min(first.most_hashes, first.hashes.size() + 100);
        // shell_playing is false on the title screen too, so its being false means the end only
        // after it was true once. finale is kept in the same way, as the level may change again
        // before play ends.
        played = played || first.engine.shell_playing;
        finale = finale || (played && first.engine.level == DoruLib::ENDINGMAP);
        return played && !first.engine.shell_playing;
    });
    EXPECT_TRUE(finale);
    EXPECT_EQ(first.engine.highscores.rows[0].score, first.engine.gamestate.score);

    Playthrough<Engine> second;
    // The pilot's script holds the keys it pressed with their times. Equal hashes at every frame
    // show that the engine depends on nothing but these keys and the machine's clock.
    second.repeat(pilot.script, first.hashes.size());
    EXPECT_EQ(second.levels_done(), 2);
    EXPECT_TRUE(second.hashes == first.hashes) << "the same keys, another game";
}

// A level in play, drawn once by the card and once from the draw list.
template <class Engine>
void draws_alike() {
    // Draws from a list that the engine hands out with the frame, and compares the result with the
    // pixels of the emulated card. Frames with an overlay are passed over, and of the rest those
    // whose retrace count divides by 4 are taken.
    DoruGame<Engine> game;
    DoruPilot pilot(game.engine, {2});
    game.engine.draw_capture = true;
    int compared = 0, differing = 0, missing = 0;
    game.vm.pace = [&] {
        if (game.engine.gamestate.leveldone[1]) return game.engine.stop();
        pilot.tick();
    };
    game.vm.on_display = [&] {
        const FrameNotes notes = game.engine.frame_notes();
        const auto *list = static_cast<const DoruDrawList *>(notes.list.get());
        // Frames without a list count as missing only after the first comparison, since screens
        // before play may have none.
        missing += compared && !list;
        if (!list || notes.overlay_w || game.vm.vbl_count % 4) return;
        ++compared;
        differing += compose_list(*list) != game.vm.card.frame_pixels;
    };
    game.engine.run();
    // Without a least number of comparisons the test would also pass if no list ever came.
    EXPECT_GT(compared, 300);
    EXPECT_EQ(differing, 0);
    EXPECT_EQ(missing, 0) << "from the map into the level without a change of the view";
}

}  // namespace

TEST(DoruWholeGame, LevelsLookTheSameFromTheDrawList) {
    draws_alike<DoruZuvu1>();
    draws_alike<DoruZuvu2>();
    draws_alike<DoruZuvu3>();
}

TEST(DoruWholeGame, Zuvu1EndsAtHome) {
    // Level 13 is not in this list, and the finale is reached without it.
    plays_to_the_finale<DoruZuvu1>({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 14, 15, 16});
}
TEST(DoruWholeGame, Zuvu2EndsWithTheEarthSaved) {
    plays_to_the_finale<DoruZuvu2>({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16});
}
TEST(DoruWholeGame, Zuvu3EndsWithTheMachineBroken) {
    plays_to_the_finale<DoruZuvu3>({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16});
}

// Two levels, a save on the map; two new engines go on with it alike.
TEST(DoruWholeGame, ASavedGameGoesOnTheSameEveryTime) {
    using C = DoruConstants;
    TemporaryFolder folder;
    GameState saved;
    {
        Playthrough<DoruZuvu1> game;
        game.engine.user_files.folder = folder.path;
        DoruPilot pilot(game.engine, {1, 2});
        bool asked = false;
        game.fly(pilot, [&] {
            // Saving waits until the engine allows it, and asked lets the keys be queued once,
            // though this runs again and again.
            if (!asked && game.levels_done() == 2 && game.engine.canSave) {
                asked = true;
                for (const int key : {int(C::KEY_F5), int(C::KEY_3), int(C::KEY_ENTER)}) pilot.tap({key}, 6, 60);
            }
            // The file may be there while keys are still queued, so the game goes on until the
            // pilot has no more to do. The state read afterwards is then the one that was saved.
            return asked && file_entry(folder.path + "/SAVED3.CK1") && pilot.idles();
        });
        saved = game.engine.gamestate;
        EXPECT_EQ(read_file(folder.path + "/SAVED3.CK1"), saved.to_bytes());
    }
    std::vector<uint64_t> first;
    // The first pass sets the hashes and so agrees with itself. The second pass, with a new engine
    // and the same file, is the real comparison.
    for (int time = 0; time < 2; ++time) {
        Playthrough<DoruZuvu1> game;
        game.engine.user_files.folder = folder.path;
        DoruPilot pilot(game.engine, {1, 2, 4});
        // The menu's second row is "Continue Game".
        pilot.tap({}, 300, 1);
        // These choose the menu's row and then slot 3, the one that SAVED3.CK1 was written from.
        for (const int key : {int(C::KEY_ENTER), int(C::KEY_DOWN), int(C::KEY_ENTER), int(C::KEY_3)})
            pilot.tap({key}, 6, 90);
        // Levels 1 and 2 come done from the file, so the third is level 4, played after loading.
        game.fly(pilot, [&] { return game.levels_done() == 3; });
        // Tells a loaded game from a new one, which could have reached three levels as well.
        EXPECT_TRUE(game.engine.restoredGame);
        EXPECT_GE(game.engine.gamestate.score, saved.score);
        if (first.empty()) first = game.hashes;
        EXPECT_TRUE(game.hashes == first);
    }
}

}  // namespace doru
