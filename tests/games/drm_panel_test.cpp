// The control panel of Dere Zavazo, worked by keys.
#include "base/text.h"
#include "tests/support/drm_game.h"
#include "tests/support/drm_room.h"
#include "tests/support/obstacles.h"
#include "tests/support/plain_links.h"

namespace dreams {
namespace {

using Keys = std::vector<int>;
// Works the control panel by keys pressed at set times and compares a short text that tells how it
// ended. Panel::after starts the engine's parts, lays out the keys, opens the panel, and reports
// either the flags it left behind or the card still open when time ran out. The tests differ in
// what they prepare before that: ingame, a folder for saved games, the shell's pages, or where the
// last press came from. The last test runs two games on one folder instead, one to save and one to
// load.
constexpr int ESC = Scancodes::KEY_ESC, ENTER = Scancodes::KEY_ENTER, SPACE = Scancodes::KEY_SPACE,
              UP = Scancodes::KEY_UP, DOWN = Scancodes::KEY_DOWN, LEFT = Scancodes::KEY_LEFT,
              RIGHT = Scancodes::KEY_RIGHT, F1 = Scancodes::KEY_F1, F2 = Scancodes::KEY_F2, F3 = Scancodes::KEY_F3,
              F5 = Scancodes::KEY_F5, F6 = Scancodes::KEY_F6, A = Scancodes::KEY_A, C = Scancodes::KEY_C,
              Y = Scancodes::KEY_Y, Z = Scancodes::KEY_Z;

// The engine outlives the play inside after(), so a test sets its fields before that call and
// reads them once it has returned.
class Panel : public DrmRoom {
public:
    using DrmRoom::DrmRoom;

    // Opens it by one key, presses the others (0: waits), and tells what has come of it.
    std::string after(int opened_by, const Keys &keys) {
        std::string result;
        play([&] {
            engine.IN_Startup();
            engine.SD_Startup();
            engine.US_Startup();
            engine.US_Setup();
            double now = vm.seconds() + 0.5;
            for (const int key : keys) {
                // Keys come 0.8 seconds apart, so a right Shift held for a whole second is still
                // down when the next key comes.
                if (key) vm.add_key(now, key, key == Scancodes::KEY_RSHIFT ? 1 : 0.1);
                now += 0.8;
            }
            // The limit falls 0.8 seconds after the last key. A panel still open then is described
            // by its card, and stop() doesn't come back to the lines after US_ControlPanel, which
            // would write over that text.
            vm.time_limit = DosMachine::seconds_to_units(now);
            vm.on_limit = [&] { result = open_card(), engine.stop(); };
            // The panel picks its first card by the last key heard: F2 opens card 4, F3 card 3 and
            // F6 card 2.
            engine.IN_SetLastScan(opened_by);
            engine.US_ControlPanel();
            // restartgame is also the difficulty, 2 for Normal Mode, and zero when no new game was
            // asked for.
            result = engine.restartgame  ? "new game " + std::to_string(engine.restartgame)
                     : engine.loadedgame ? "loaded"
                     : engine.ResumeGame ? "resumed"
                                         : "left";
        });
        // Leaving for DOS skips the lines above as well, so result is still empty then.
        return result.empty() && engine.QuitToDos ? "exit" : result;
    }
    std::string open_card() {  // "card, item below the pointer"
        const ItemPlace place = engine.USL_IsInRect(engine.cursorx, engine.cursory);
        return text_format("%d, %s at %d %d", engine.CtlPanelButton, place ? engine._item(place).help : "nothing",
                           engine.cursorx, engine.cursory);
    }
};

}  // namespace

TEST(DrmPanel, IsWorkedByKeys) {
    // With right Shift, a digit opens the card numbered one less: 3 gives card 2, and 6 gives card
    // 5. The pointer stays where it was and may then have nothing below it. In the last case five
    // presses of UP bring it to the top edge, 0.
    const struct {
        bool ingame;
        int opened_by;
        Keys keys;
        const char *result;
    } cases[] = {
        {false, SPACE, {}, "0, Start New Game in Normal Mode at 192 100"},
        {false, ENTER, {ENTER}, "new game 2"},
        {false, SPACE, {LEFT, ENTER}, "new game 1"},
        {false, F5, {RIGHT, SPACE}, "new game 3"},
        {true, A, {}, "0, Resume Current Game at 192 100"},
        {true, A, {ENTER}, "resumed"},
        {true, A, {UP, LEFT, ENTER, ESC}, "left"},
        {false, ESC, {}, "2, Really Exit to DOS at 192 112"},
        {false, ESC, {ENTER}, "exit"},
        {false, ESC, {ESC}, "left"},
        {false, F6, {}, "2, Load This Game at 96 64"},
        {false, F6, {ENTER}, "2, Load This Game at 96 64"},  // there is none
        {false, F2, {}, "4, Use AdLib Sound Effects at 192 32"},
        {false, SPACE, {UP, LEFT, LEFT, UP}, "0, Start or Resume a Game at 40 28"},
        {false, SPACE, {UP, LEFT, LEFT, UP, RIGHT}, "0, Choose Difficulty for the New Game at 168 32"},
        {false, SPACE, {Scancodes::KEY_RSHIFT, Scancodes::KEY_3}, "2, nothing at 192 100"},
        {false, F6, {Scancodes::KEY_2}, "2, nothing at 96 64"},
        {false, F2, {RIGHT, RIGHT, Scancodes::KEY_RSHIFT, Scancodes::KEY_6, UP, UP, UP, UP, UP}, "5, nothing at 232 0"},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.result);
        Panel panel;
        panel.engine.ingame = c.ingame;
        EXPECT_EQ(panel.after(c.opened_by, c.keys), c.result);
    }
}

TEST(DrmPanel, SetsTheGamesOwnKeys) {
    // jump is the key expected for jumping afterwards. Escape and Up leave it at Ctrl. A 0 marks a
    // key that is passed over: the panel goes on waiting after the left Shift, and takes the Z
    // that follows.
    const struct {
        int key, jump;
    } cases[] = {{Z, Z}, {ESC, Scancodes::KEY_CTRL}, {UP, Scancodes::KEY_CTRL}, {Scancodes::KEY_LSHIFT, 0}};
    for (const auto &c : cases) {
        Panel panel;
        EXPECT_EQ(panel.after(F3, {ENTER, c.key, c.jump ? 0 : Z}), "3, Define Key for Jumping at 120 96");
        EXPECT_EQ(panel.engine.KbdDefs[panel.engine.MAP_JUMP], c.jump ? c.jump : Z);
    }
}

TEST(DrmPanel, KeepsItsChoicesHoweverItEnds) {
    // With 0 the time limit stops the engine while the card is open; with Escape the panel is left
    // in the usual way. The sound chosen by the key 2 must hold in both.
    for (const int last : {0, ESC}) {
        Panel panel;
        EXPECT_EQ(panel.after(F2, {Scancodes::KEY_2, last}), last ? "left" : "4, Use AdLib Sound Effects at 192 32");
        EXPECT_EQ(panel.engine.sd_soundMode, panel.engine.sdm_PC);
    }
}

TEST(DrmPanel, SavesGames) {
    const TemporaryFolder folder;
    const std::string file = join_path(folder.path, "SAVEGM0.KDR");
    // A new engine for each save knows of the earlier ones what it reads from the folder. The
    // steps below build on one another, so their order matters.
    const auto save = [&](const Keys &keys) {
        Panel panel;
        panel.engine.user_files.folder = folder.path;
        panel.engine.ingame = true;
        const std::string result = panel.after(F6, keys);
        return result + (panel.engine.GameIsDirty ? ", not saved: " : ", saved: ") + panel.engine.Games[0].name;
    };
    const std::string there = "2, Save Current Game Here at 136 64";
    // Escape while the name is being typed gives up the save, and no file appears.
    EXPECT_EQ(save({RIGHT, ENTER, A, ESC}), there + ", not saved: Empty");
    EXPECT_FALSE(exists(file));
    EXPECT_EQ(save({RIGHT, ENTER, ENTER}), there + ", saved: Untitled");
    // The lengths are given because a zero byte would otherwise end the text early.
    EXPECT_EQ(text_of(read_file(file).value_or(Bytes())).substr(0, 15), std::string("KDR\0\0\0Untitled\0", 15));
    EXPECT_EQ(save({RIGHT, ENTER, A, ENTER}), there + ", saved: Untitleda");
    const Bytes whole = read_file(file).value_or(Bytes());
    // The old name is there to be added to, so one A makes "Untitleda". The fifth byte is 1 now,
    // where the first save into the empty place wrote 0.
    EXPECT_EQ(text_of(whole).substr(0, 16), std::string("KDR\0\1\0Untitleda\0", 16));
#ifndef _WIN32
    {
        const ReadOnlyFolder closed(folder.path);
        EXPECT_EQ(save({RIGHT, ENTER, A, ENTER, 0, ENTER}), there + ", not saved: Untitleda")
            << "Enter ends the message";
        // A save that fails must leave the earlier game as it was, byte for byte.
        EXPECT_EQ(read_file(file), whole);
    }
#endif
    // A game of which the end is missing: the panel stays.
    write_file(file, Bytes(whole.begin(), whole.begin() + 90));
    // The first 90 bytes still hold the name, so the game is listed, but it can't be loaded.
    EXPECT_EQ(save({ENTER, ENTER}), "2, Load This Game at 96 64, not saved: Untitleda");
}

TEST(DrmPanel, HasTheShellsPages) {
    constexpr int G = Scancodes::KEY_G;
    const struct {
        bool ingame;
        int opened_by;
        Keys keys;
        // What the pages ask of the options, in order. Where the result is null, the way the panel
        // ended isn't compared.
        std::vector<std::string> calls;
        const char *result;
    } cases[] = {
        {false,
         G,
         {RIGHT, DOWN, LEFT, UP, ENTER},
         {"step quicksave 1", "step quicksave_confirm -1", "step quicksave 1"},
         nullptr},
        {false, F3, {DOWN, DOWN, ENTER, ENTER}, {}, nullptr},  // a second Enter isn't a yes
        {false, F3, {DOWN, DOWN, ENTER, Y}, {"reset"}, nullptr},
        {false, F3, {ENTER, ENTER, DOWN, ENTER}, {"clear keys jump"}, nullptr},
        {false, F3, {ENTER, ENTER, ENTER, 0, 0, 0, 0, 0, 0, 0}, {"capture keys jump 0 -1"}, nullptr},
        {false, F3, {ESC}, {}, "3, nothing at 192 100"},
        {false, F3, {ESC, ESC}, {}, "left"},
        {false, C, {ENTER}, {}, nullptr},
        {true, C, {ENTER}, {"god"}, nullptr},
        {true, C, {UP, UP, UP, ENTER}, {}, "resumed"},  // skips the level; the room has none to select
        {false, Scancodes::KEY_S, {}, {}, nullptr},
        {false, Scancodes::KEY_S, {ENTER, RIGHT}, {}, "1, Read Story & Game Tips at 200 32"},
        {false, ESC, {ENTER}, {}, "exit"},
    };
    for (const auto &c : cases) {
        // Both stand before the panel so that they outlive the engine that points to them.
        PlainOptions options;
        PlainCheats cheats;
        Panel panel;
        panel.engine.options = &options;
        panel.engine.cheat_pages = &cheats;
        // In a game, C and Enter turn on god mode; outside one the same keys do nothing.
        panel.engine.ingame = c.ingame;
        const std::string result = panel.after(c.opened_by, c.keys);
        SCOPED_TRACE(text_format("%d, %d keys: %s", c.opened_by, int(c.keys.size()), result));
        if (c.result) {
            EXPECT_EQ(result, c.result);
        }
        // God mode shows as a flag of the engine and not as a call, so it is added to the list to
        // be compared with the rest.
        if (panel.engine.godmode) options.calls.push_back("god");
        EXPECT_EQ(options.calls, c.calls);
        EXPECT_FALSE(panel.engine.shell_menu_keys);
    }
}

TEST(DrmPanel, APadsPauseLeadsBackToTheGame) {
    Panel panel;
    panel.engine.ingame = true;
    // From the keyboard, Escape opens the card that asks about leaving for DOS, where Enter means
    // yes. From a pad the same Enter must go on with the game.
    panel.engine.shell_last_press = {ESC, KeySource::PAD};
    EXPECT_EQ(panel.after(ESC, {ENTER}), "resumed");
}

TEST(DrmPanel, LoadsWhatAnotherRunHasSaved) {
    for (const bool later : {false, true}) {
        const TemporaryFolder folder;
        // Returns the game after its play has ended, so that two runs can be compared. The keys
        // are timed from "menu", the first after half a second and the others a second apart.
        const auto open_disk_card = [&](const Keys &keys, const std::function<void(DreamsGame &)> &before) {
            auto game = std::make_unique<DrmGameOnPc>(later);
            game->engine.user_files.folder = folder.path;
            double after = 0.5;
            for (const int key : keys) game->vm.add_key_after("menu", after, key), after += 1;
            game->play([&] {
                before(game->engine);
                game->engine.IN_SetLastScan(F6);
                game->engine.US_ControlPanel();
            });
            return game;
        };
        const auto first = open_disk_card({RIGHT, ENTER, Z, ENTER, 0, ESC}, [](DreamsGame &engine) {
            engine.NewGame();
            // Level and difficulty have to be in place before SetupGameLevel, and after NewGame,
            // which begins a game afresh.
            engine.gamestate.mapon = 1;
            engine.gamestate.difficulty = gd_Hard;
            engine.SetupGameLevel(true);
            engine.ingame = true;
        });
        EXPECT_EQ(first->engine.Games[0].name, "z");
        EXPECT_FALSE(first->engine.loadedgame);
        // Nothing is prepared here, so the level, the difficulty and the player's place have to
        // come from the file.
        const auto second = open_disk_card({ENTER}, [](DreamsGame &) {});
        EXPECT_TRUE(second->engine.loadedgame);
        EXPECT_TRUE(second->engine.in_Paused);
        EXPECT_EQ(second->engine.mapon, 1);
        EXPECT_EQ(second->engine.gamestate.difficulty, gd_Hard);
        EXPECT_EQ(second->engine.player->x, first->engine.player->x);
    }
}

}  // namespace dreams
