// Windows, saved games, the shell's pages and the text viewer of Zuvu 1-3, played on made-up games.
#include "games/doruvidez/doru_screens.h"

#include "base/files.h"
#include "base/text.h"
#include "tests/support/doru_player.h"
#include "tests/support/plain_links.h"

namespace doru {

using Game = DoruGame<DoruZuvu1>;
using Keys = std::vector<int>;

namespace {
// JUMP is the same code, 29, that MapGame gives to "jump", so a test can press the jump button
// like a plain key.
constexpr int ESC = DoruLib::KEY_ESC, ENTER = DoruLib::KEY_ENTER, SPACE = DoruLib::KEY_SPACE, UP = DoruLib::KEY_UP,
              DOWN = DoruLib::KEY_DOWN, LEFT = DoruLib::KEY_LEFT, RIGHT = DoruLib::KEY_RIGHT, F1 = DoruLib::KEY_F1,
              F2 = DoruLib::KEY_F2, F3 = DoruLib::KEY_F3, F5 = DoruLib::KEY_F5, F7 = DoruLib::KEY_F7,
              Y = DoruLib::KEY_Y, N = DoruLib::KEY_N, JUMP = 29;

// A game with the shell's pages, on its world map.
struct MapGame : Game {
    // Saved games go to a temporary folder either way. Without the shell, the engine gets no
    // options, cheat pages or shell controls here, and the plain DOS dialogs come up.
    MapGame(bool with_shell = true) {
        engine.user_files.folder = folder.path;
        if (!with_shell) return;
        engine.options = &options;
        engine.cheat_pages = &cheats;
        engine.shell_controls = {{"up", {UP}},       {"down", {DOWN}}, {"left", {LEFT}},
                                 {"right", {RIGHT}}, {"jump", {29}},   {"pogo", {56}}};
    }
    void on_map(const std::function<void()> &test) {
        play([&] {
            engine._prepare_texts();
            engine._new_game_state();
            // Tests clear one of these flags to get the other behaviour: without canSave F5 is
            // refused, without shell_playing the pages act as they do outside a game.
            engine.shell_playing = engine.canSave = true;
            engine.ReadLevel(DoruLib::WORLDMAP);
            engine.originx = engine.originxmin, engine.originy = engine.originymin;
            engine.FadeIn();
            test();
        });
        // play() comes back even when the engine quits early, which would skip the rest of a test
        // unnoticed. An empty message shows that it did not quit with an error.
        EXPECT_EQ(engine.quit_message, "");
    }
    TemporaryFolder folder;
    PlainOptions options;
    struct : PlainCheats {
        std::vector<CheatRow> rows(GameEngine &engine) override {  // as many as a game with known secrets has
            std::vector<CheatRow> made = PlainCheats::rows(engine);
            // Copies of the last row fill the list up to 12, too many to see at once, so "Back"
            // starts out of sight. PlainCheats has to give at least one row, as back() needs one.
            made.resize(12, made.back());
            return made;
        }
    } cheats;
};
}  // namespace

// _shell_pick() returns the index of the chosen row, 0 for "Yes" and 1 for "No", or -1 for Esc.
// Row 1 is marked at first: Up leads to 0, and Down runs past the end to 0 as well.
TEST(DoruWindows, AQuestionIsAnsweredByArrowsOrLetters) {
    const struct {
        const char *what;
        Keys keys;
        int answer;
    } cases[] = {
        {"the marked row", {ENTER}, 1},
        {"up from the last row", {UP, SPACE}, 0},
        {"down wraps around", {DOWN, ENTER}, 0},
        {"a letter", {Y}, 0},
        {"the other letter", {N}, 1},
        {"Esc", {ESC}, -1},
        {"other keys do nothing", {F1, DoruLib::KEY_Q, RIGHT, ENTER}, 1},
    };
    MapGame game;
    game.on_map([&] {
        for (const auto &c : cases) {
            DoruPlayer player(game);
            // The keys are scripted before the window is opened, because the call below returns
            // only when it has its answer. The same order holds for the menus in the other tests.
            player.at("  No", c.keys);
            EXPECT_EQ(game.engine._shell_pick("Quit (Y/N)?", 12, {"Yes", "No"}, "YN", 1), c.answer) << c.what;
        }
        game.engine.options = nullptr;  // as the DOS game asked
        // Space gives -1 here, although it chose the marked row in the shell's window above. The
        // first pair names the type that the braces after it take.
        for (const auto &[key, answer] : {std::pair(Y, 0), {N, 1}, {SPACE, -1}}) {
            DoruPlayer player(game);
            player.at("Sound (Y/N)?", {key});
            EXPECT_EQ(game.engine._ask("Sound (Y/N)?", 13, {"Yes", "No"}, "YN", 0), answer);
        }
    });
}

// Zuvu has walked up to what says it, so an arrow is held, too. If it ended before, it would come again at once.
TEST(DoruWindows, AMessageEndsWhenItsButtonIsLetGo) {
    MapGame game;
    game.on_map([&] {
        const double now = game.vm.seconds();
        // Up is held from 0.1 to 5.1 seconds, jump from 0.2 to 2.2. Ack() has to return at 2.2:
        // sooner would mean that the press was enough, later that it waited for the arrow, too.
        game.vm.add_key(now + 0.1, UP, 5);
        game.vm.add_key(now + 0.2, JUMP, 2);
        // Both keys have to be down before Ack() starts, or it would not meet a button that is
        // already held.
        game.engine.WaitVBL(35);
        game.engine.Ack();
        EXPECT_NEAR(game.vm.seconds() - now, 2.2, 0.1);
    });
}

TEST(DoruWindows, FunctionKeysWorkEverywhereAndCostNoPlayTime) {
    MapGame game;
    DoruZuvu1 &engine = game.engine;
    const auto press = [&](int key) {
        // Feeds the keyboard interrupt by hand. Bit 7 marks a release, so a key code of 59 arrives
        // as 187, 59, 187, and the key is up again when DoFkeys() looks for it.
        for (const int code : {key | 128, key, key | 128}) game.vm.port60 = uint8_t(code), engine.Int9ISR();
        // A window may have waited for keys inside DoFkeys(), yet the clock has to read the same
        // afterwards, or reading the help would use up game time.
        const uint32_t before = engine.timecount;
        const bool handled = engine.DoFkeys();
        EXPECT_EQ(engine.timecount, before);
        return handled;
    };
    game.on_map([&] {
        DoruPlayer player(game);
        EXPECT_FALSE(press(DoruLib::KEY_F6));
        EXPECT_FALSE(press(DoruLib::KEY_A));
        // With its option off, F7 is treated like a key without a function: false tells the caller
        // that nothing was done.
        game.options.on.erase("quicksave");
        EXPECT_FALSE(press(F7)) << "quicksave is off";

        player.at("HOW TO GET HOME", {ESC});
        EXPECT_TRUE(press(F1));
        player.at("Sound (Y/N)?", {N});
        EXPECT_TRUE(press(F2));
        EXPECT_EQ(engine.soundmode, 0);
        // The answer before turned the sound off, so Esc must leave soundmode at 0.
        player.at("Sound (Y/N)?", {ESC});
        EXPECT_TRUE(press(F2));
        EXPECT_EQ(engine.soundmode, 0);
        player.at("Resume", {ENTER});
        EXPECT_TRUE(press(ESC));
        // F5 still counts as handled when saving is not allowed: it says why and returns true.
        engine.canSave = false;
        player.at("ONLY on the World Map!", {SPACE});
        EXPECT_TRUE(press(F5));

        // Outside a game, Esc asks the DOS question instead of opening the pause page, and T sets
        // resetgame.
        engine.shell_playing = false;
        player.at("Quit to (D)os or", {DoruLib::KEY_T});
        EXPECT_TRUE(press(ESC));
        EXPECT_TRUE(engine.resetgame);
    });
}

TEST(DoruWindows, TheDosDialogTeachesNewKeys) {
    MapGame game(false);
    game.on_map([&] {
        DoruPlayer player(game);
        // Left Shift can't be chosen; a key that is no digit ends the dialog.
        player.at("Modify which action:", {DoruLib::KEY_8}).at("new key:", {DoruLib::KEY_LSHIFT, DoruLib::KEY_M});
        // Each step waits for what the one before should have drawn. M beside button1 shows that
        // Left Shift was passed over and the dialog went on waiting for another key.
        player.at("8 button1  : M", {DoruLib::KEY_1}).at("new key:", {DoruLib::KEY_F10});
        player.at("1 northeast: F10", {ENTER});
        game.engine.CalibrateKeys();
        EXPECT_EQ(game.engine.keyB1, DoruLib::KEY_M);
        EXPECT_EQ(game.engine.key[DoruLib::northeast], DoruLib::KEY_F10);
        player.at("button 1:", {ESC});
        game.engine.CalibrateJoy(1);  // there is no joystick: only Esc ends it
        // Giving up the calibration leaves player 1 on the keyboard.
        EXPECT_EQ(game.engine.playermode[1], DoruLib::keyboard);
    });
}

// ---- saved games

TEST(DoruSaves, ASavedGameComesBackFromTheSlotThatIsMarked) {
    MapGame game;
    DoruZuvu1 &engine = game.engine;
    game.on_map([&] {
        DoruPlayer player(game);
        engine.gamestate.score = 1200;
        engine.worldzuvux = 77 << 12;
        player.at("1  Empty", {ENTER}).at("Press a key:", {SPACE});
        engine.SaveMenu();
        engine.gamestate.score = 3400;
        player.at("1  Score 1200", {ENTER}).at("Press a key:", {SPACE});  // the first empty slot is marked
        engine.SaveMenu();
        EXPECT_TRUE(exists(game.folder.path + "/SAVED2.CK1"));

        // "No" asks for a slot again, Esc saves nothing.
        engine.gamestate.score = 5;
        player.at("2  Score 3400", {DoruLib::KEY_1}).at("Overwrite it?:", {N}).at("1  Score 1200", {DoruLib::KEY_2});
        player.at("Overwrite it?:", {ESC});
        engine.SaveMenu();

        // Cleared so that the position checked below can't come from worldzuvux itself.
        engine.worldzuvux = 0;
        const auto second = system_path(game.folder.path + "/SAVED2.CK1");
        // Both files were written moments apart, so their times might be equal. An hour less for
        // slot 2 makes slot 1 the newest, and Enter alone must bring back 1200. That score also
        // shows that "No" kept slot 1 from being overwritten with 5.
        std::filesystem::last_write_time(second, std::filesystem::last_write_time(second) - std::chrono::hours(1));
        player.at("Which Game?", {ENTER});  // the newest game is marked
        EXPECT_TRUE(engine.RestoreMenu());
        EXPECT_EQ(engine.gamestate.score, 1200);
        EXPECT_EQ(engine.gamestate.worldx, 77 << 12);
        EXPECT_TRUE(engine.restoredGame);
        player.at("Which Game?", {ESC});
        EXPECT_FALSE(engine.RestoreMenu());
    });
}

TEST(DoruSaves, DamagedAndMissingGamesAreToldApart) {
    MapGame game;
    // Slot 3 gets bytes that the game can't use, slot 4 a file of no length, and slot 5 no file.
    // The last two lead to the same message; only the first is called incompatible.
    write_file(game.folder.path + "/SAVED3.CK1", Bytes(91));
    write_file(game.folder.path + "/SAVED4.CK1", Bytes());
    const Keys numbers = {DoruLib::KEY_3, DoruLib::KEY_4, DoruLib::KEY_5};
    for (const bool with_shell : {true, false}) {
        game.on_map([&] {
            game.engine.options = with_shell ? &game.options : nullptr;
            DoruPlayer player(game);
            player.at("1-9 or ESC:", {numbers[0]}, [&] {
                // The shell's list tells the state of a slot before it is chosen, the DOS question
                // only afterwards, so both checks expect true in the first round and false in the
                // second.
                EXPECT_EQ(player.shows("3  Incompatible"), with_shell);
                EXPECT_EQ(player.screen(true).find("5  Empty") != std::string::npos, with_shell) << "greyed";
            });
            player.at("incompatible", {SPACE}).at("1-9 or ESC:", {numbers[1]}).at("hasn't", {SPACE});
            player.at("1-9 or ESC:", {numbers[2]}).at("been saved yet!", {SPACE}).at("1-9 or ESC:", {ESC});
            // A refused slot leads back to the question, so it takes Esc to end the menu, and
            // false says that no game was loaded.
            EXPECT_FALSE(game.engine.RestoreMenu());
        });
    }
}

// ---- the shell's pages

TEST(DoruOptions, BackLeadsUpThePagesThatWouldHaveLedThere) {
    MapGame game;
    game.on_map([&] {
        DoruPlayer player(game);
        player.at("Jump", {ESC}).at("Keyboard...", {ESC}).at("Gameplay...", {ESC});
        // The menu opens straight at the keys, with no other page visited. Esc still climbs to the
        // controls and then to the top page, where a third Esc leaves.
        game.engine.OptionsMenu("keys");
        // Left and right change a value in place.
        player.at("Controls...", {DOWN, ENTER}).at("Quicksave F7/F9          On", {RIGHT, LEFT, DOWN, ENTER});
        player.at("Quicksave asks          Off", {ESC, ESC});
        game.engine.OptionsMenu();
        // Right is recorded as 1 and Left as -1 for the first row. Enter on the row below works
        // like Right and gives 1.
        EXPECT_EQ(game.options.calls,
                  (std::vector<std::string>{"step quicksave 1", "step quicksave -1", "step quicksave_confirm 1"}));
    });
}

TEST(DoruOptions, ThePausePageSaysWhatIsMissingAndLeavesForANewGame) {
    MapGame game;
    DoruZuvu1 &engine = game.engine;
    game.on_map([&] {
        DoruPlayer player(game);
        player.at("High Scores", {UP, UP, UP, ENTER}).at("From the title screen", {SPACE}).in_play({ESC});
        engine.OptionsMenu("pause");
        EXPECT_FALSE(engine.resetgame);
        // After "No" the mark is still on "New Game", so the next Enter asks again without another
        // Down.
        player.at("New Game", {DOWN, ENTER}).at("Leave this game (Y/N)?", {N}).at("Cheats...", {ENTER});
        player.at("Leave this game (Y/N)?", {Y});
        engine.OptionsMenu("pause");
        EXPECT_TRUE(engine.resetgame);
        EXPECT_EQ(engine.shell_menu_go, "new");
    });
}

TEST(DoruOptions, EveryCheatCanBeSeenAndTried) {
    MapGame game;
    DoruZuvu1 &engine = game.engine;
    game.on_map([&] {
        DoruPlayer player(game);
        // Up from the first row leads to the last one, which the list has to scroll for.
        player.at("god", {RIGHT, UP}, [&] { EXPECT_FALSE(player.shows("Back")); });
        // The row above "Back" opens the page about the codes. When Esc closes it the mark is
        // still there, so one more Up reaches the levels.
        player.at("Back", {UP, ENTER}).at("God mode on or off.", {ESC}).at("Original codes...", {UP, ENTER});
        // Enter is pressed at once where Level 16 shows, and shell_warp becomes 11, so the mark
        // starts on level 11 there and not on 16.
        player.at("Level 10", {UP, UP, ENTER}).at("Level 16", {ENTER});
        engine.OptionsMenu("cheats");
        EXPECT_TRUE(engine.cheat_god);
        EXPECT_EQ(engine.shell_warp, 11);

        engine.shell_playing = false;
        // God mode is still on from the first visit. If Enter worked outside a game, it would
        // switch it off and the check below would fail.
        player.at("god", {ENTER}).at("Only during a game", {SPACE, ESC});
        engine.OptionsMenu("cheats");
        EXPECT_TRUE(engine.cheat_god);
    });
}

TEST(DoruOptions, AKeyIsCaughtOrTheWaitEndsByItself) {
    MapGame game;
    DoruZuvu1 &engine = game.engine;
    game.on_map([&] {
        DoruPlayer player(game);
        // No key is pressed during the first countdown. The callback hands over 1234 as the caught
        // key, and that number must reach the options at the end of "capture keys jump 0 1234".
        player.at("Jump", {ENTER}).at("Change", {ENTER}).at("Esc cancels        5", {}, [&] {
            EXPECT_EQ(engine.controls_capture, Capture::KEYS);
            engine.give_captured(1234);
            engine.empty_mailbox();
        });
        // The second wait is given nothing. It counts down to 1, ends by itself and is passed on
        // as -1.
        player.at("jump: changed", {SPACE}).at("Ctrl", {ENTER}).at("Change", {ENTER}).at("Esc cancels        1");
        player.at("Not changed", {SPACE}).at("Ctrl", {ENTER}).at("Change", {DOWN, ENTER}).at("jump: none", {SPACE});
        player.at("Ctrl", {ESC}).at("Reset to defaults", {DOWN, DOWN, ENTER}).at("every control", {Y});
        player.at("The controls are reset", {SPACE}).in_play({ESC, ESC});
        engine.OptionsMenu("keys");
        EXPECT_EQ(game.options.calls, (std::vector<std::string>{"capture keys jump 0 1234", "capture keys jump 0 -1",
                                                                "clear keys jump", "reset"}));
        EXPECT_EQ(engine.controls_capture, Capture::NONE);
    });
}

// "Fire" presses both buttons: it chooses, and only the second button alone goes back.
TEST(DoruOptions, FireChoosesAndPogoGoesBack) {
    MapGame game;
    game.engine.shell_controls["fire"] = {SPACE};
    game.engine.shell_one_fire = true;
    game.on_map([&] {
        DoruPlayer player(game);
        // Space, bound to "fire", chooses "Controls...". Alt, the pogo key, goes up one page and
        // then closes the menu from the top page.
        player.at("Controls...", {SPACE}).at("Keyboard...", {DoruLib::KEY_ALT}).at("Gameplay...", {DoruLib::KEY_ALT});
        game.engine.OptionsMenu();
    });
}

// ---- the text viewer

TEST(DoruText, ParagraphsAreJoinedAndBrokenAnew) {
    Game game;
    DoruZuvu1 &engine = game.engine;
    const auto prepared = [&](const std::string &text) {
        const Bytes out = engine.PrepareText(Bytes(text.begin(), text.end()));
        // Only the part before the end mark, 26, is compared. Without a mark, find() gives the end
        // and the whole text counts.
        return std::string(out.begin(), std::find(out.begin(), out.end(), 26));
    };
    const auto lines = [&](const std::string &text) {
        const Bytes bytes(text.begin(), text.end());
        // The result is the index of the last line, not their number: three lines give 2. The
        // table itself ends with a start of 65535.
        const int before_last = engine.GetLineOffsets(bytes, 38, 200);
        std::vector<std::string> found;
        for (int i = 0; engine.line_offsets[i].start != 65535; ++i)
            found.push_back(text.substr(engine.line_offsets[i].start, engine.line_offsets[i].length));
        EXPECT_EQ(int(found.size()), before_last + 1);
        return found;
    };
    const std::string word(45, 'W'), end = "\x1a";
    game.play([&] {
        // A single line break becomes a space, while two or more in a row separate paragraphs and
        // stay. The next case shows that a single break at the very end becomes a space, too.
        EXPECT_EQ(prepared("ABC\r\nDEF\r\n\r\nGHI" + end), "ABC DEF\r\n\r\nGHI");
        EXPECT_EQ(prepared("A\r\n\r\n\r\n\r\nB\r\nC\r\n" + end), "A\r\n\r\n\r\n\r\nB C ");
        // The byte 0x1f before a line feed keeps a single break: it turns into \r instead of the
        // pair becoming a space.
        EXPECT_EQ(prepared("A\x1f\nB" + end + "\r\nC"), "A\r\nB");
        EXPECT_EQ(prepared("no end"), "no end");

        using Lines = std::vector<std::string>;
        // A line that ends at a break keeps its \r but not its \n, so an empty line has length 1.
        EXPECT_EQ(lines("ABC DEF\r\n\r\nGHI" + end), (Lines{"ABC DEF\r", "\r", "GHI"}));
        // Without a space to break at, 45 letters are cut at the width, into 38 and 7.
        EXPECT_EQ(lines(word + end), (Lines{word.substr(0, 38), word.substr(38)}));
        // These 40 characters break at the last space that fits, after 32, and the space belongs
        // to neither line.
        EXPECT_EQ(lines("A line of more than thirty-eight letters" + end),
                  (Lines{"A line of more than thirty-eight", "letters"}));
        // PrepareText() must quit out of play() here, so the next line is reached only if it
        // returns.
        engine.PrepareText({});
        ADD_FAILURE() << "an empty text ends the game";
    });
    EXPECT_EQ(engine.quit_message, "Missing a text file!");
}

TEST(DoruText, ScrollsByLinesAndPages) {
    MapGame game;
    DoruZuvu1 &engine = game.engine;
    std::string text = "~Heading\r\n";
    for (int line = 2; line <= 30; ++line) text += text_format("Line %d\r\n", line);
    text += "Last\x1a";
    const Bytes bytes(text.begin(), text.end());
    constexpr int VISIBLE = 10;
    const auto shows = [&](DoruPlayer &player, int first) {  // whole window, against what was drawn line by line
        const std::vector<std::string> rows = split(player.screen(), '\n');
        for (int row = 0; row < VISIBLE; ++row) {
            const std::string wanted = first + row == 31 ? "Last" : text_format("Line %d", first + row);
            EXPECT_EQ(strip(rows[row + 1]), wanted) << "row " << row;
        }
    };
    game.on_map([&] {
        DoruPlayer player(game);
        player.at("Heading", {DoruLib::KEY_PGDN},
                  [&] { EXPECT_NE(player.screen(true).find("Heading"), std::string::npos); });
        player.at("Line 19", {DoruLib::KEY_PGDN}, [&] { shows(player, 10); });
        player.at("Line 28", {DoruLib::KEY_PGDN}, [&] { shows(player, 19); });
        player.at("Last", {DOWN, UP}, [&] { shows(player, 22); });
        player.at("Line 19", {DOWN, ESC}, [&] { EXPECT_FALSE(player.shows("Last")); });
        engine.ShowText(bytes, 0, VISIBLE + 1);
    });
}

}  // namespace doru
