// The control panel of Zuvu 4-6, worked by keys in a whole game.
#include "tests/support/gal_game.h"
#include "tests/support/gal_room.h"
#include "tests/support/obstacles.h"
#include "tests/support/plain_links.h"

namespace vedezu {
namespace {

using Keys = std::vector<int>;
constexpr int ESC = Scancodes::KEY_ESC, ENTER = Scancodes::KEY_ENTER, UP = Scancodes::KEY_UP,
              DOWN = Scancodes::KEY_DOWN, Y = Scancodes::KEY_Y;

// Plays a script on a whole game. press() and then() only queue keys and checks along a timeline,
// with now as the time reached so far; the game doesn't run until end() starts the engine. So a
// test writes down the complete course first and calls end() last, and whatever a check captures
// by reference has to live until then.
class Panel : public GalGameOnPc<GalZuvu4> {
public:
    // Opened from the title, or from play when the game begins in a level.
    explicit Panel(bool shell, int level = -1) {
        engine.play_level = level;
        // These two links turn the panel into the shell's; without them it has the cards of the
        // DOS game.
        if (shell) engine.options = &options, engine.cheat_pages = &cheats;
        if (level < 0) press({ESC, ESC});  // the intro, the title
    }
    // Keys follow each other after 0.4 seconds and are held for 0.1, so one is let go before the
    // next goes down. The extra step at the end gives the game time to act on the last key before
    // a check looks at the result.
    void press(const Keys &keys) {
        for (const int key : keys) {
            now += 0.4;
            if (key) vm.add_key(now, key, 0.1);  // 0: wait
        }
        now += 0.4;
    }
    // The small step puts whatever is queued next behind this check instead of at the same moment.
    void then(std::function<void()> what) { at(now, std::move(what)), now += 0.1; }
    void end() {
        bool over = false;
        // The last entry of the script stops the engine. If the game ends by itself before that,
        // over stays false, so checks that were never reached can't pass unnoticed.
        then([&] { over = true, engine.stop(); });
        // The limit is on the machine's own clock, 20 seconds after the script. Stopping at it
        // would look like a normal return from run(), hence the failure that is added.
        vm.time_limit = DosMachine::seconds_to_units(now + 20);
        vm.on_limit = [this] { engine.stop(), ADD_FAILURE() << "it hangs"; };
        engine.run();
        EXPECT_EQ(engine.quit_message, "");
        EXPECT_TRUE(over) << "it ended too early";
    }
    // Puts a whole card into one line, so a single comparison covers its title, the order of its
    // rows, the selection and what is closed.
    std::string open_card() const {  // "title: ITEM, *SELECTED, (CLOSED)"
        if (engine.us_cardStack.empty()) return "no panel";
        // Cards lie on a stack with the open one at the back; those beneath it aren't described.
        const US_Card &card = engine.us_cardStack.back();
        std::string text = card.title + ":";
        for (size_t i = 0; i < card.items.size(); ++i) {
            const std::string &caption = card.items[i].caption;
            // The star goes before the brackets, so a closed row that is selected reads "*(...)".
            text += (i ? ", " : " ") + std::string(int(i) == card.selectedItem ? "*" : "") +
                    (card.items[i].disabled ? "(" + caption + ")" : caption);
        }
        return text;
    }

    // The engine is handed the addresses of these two, so they are members and not locals of the
    // constructor.
    PlainOptions options;
    PlainCheats cheats;

private:
    // The first key thus goes down at 2.0 seconds.
    double now = 1.6;
};

TEST(GalMenu, OpensItsCardsByKeys) {
    // A letter selects the row that begins with it, and ENTER on a closed row opens no card: after
    // S and ENTER on SAVE GAME, C still finds the main card. The selection doesn't run round at
    // the top: UP from NEW GAME leaves it there in the DOS panel, and two UPs in the shell's end
    // on RETURN TO DEMO. Closed rows count as steps, so four DOWNs from NEW GAME pass SAVE GAME
    // and reach CHEATS.
    const struct {
        bool shell;
        Keys keys;
        const char *card;
    } cases[] = {
        {false,
         {},
         "PIC_MENUCARD: *NEW GAME, LOAD GAME, (SAVE GAME), CONFIGURE, RETURN TO DEMO, (END GAME), PADDLE WAR, QUIT"},
        {false, {UP, ENTER}, "PIC_NEWGAMECARD: BEGIN EASY GAME, *BEGIN NORMAL GAME, BEGIN HARD GAME"},
        {false,
         {Scancodes::KEY_S, ENTER, Scancodes::KEY_C, ENTER},
         "PIC_CONFIGURECARD: *SOUND, MUSIC, OPTIONS, USE KEYBOARD, (USE JOYSTICK #1), (USE JOYSTICK #2), "
         "(USE GRAVIS GAMEPAD (OFF))"},
        {false,
         {Scancodes::KEY_C, ENTER, Scancodes::KEY_O, ENTER, ENTER, ENTER},
         "PIC_OPTIONSCARD: *SCORE BOX (OFF), TWO-BUTTON FIRING (OFF), FIX JERKY MOTION (OFF), "
         "SVGA COMPATIBILITY (OFF)"},
        {true,
         {},
         "PIC_MENUCARD: RETURN TO DEMO, *NEW GAME, LOAD GAME, (SAVE GAME), OPTIONS, CHEATS, HIGH SCORES, EXTRAS, QUIT"},
        {true, {Scancodes::KEY_O, ENTER, Scancodes::KEY_C, ENTER, ENTER, ENTER}, "JUMP: *CHANGE, (ADD SECOND), CLEAR"},
        {true,
         {Scancodes::KEY_O, ENTER, Scancodes::KEY_O, ENTER, ENTER, ENTER},
         "PIC_OPTIONSCARD: *QUICKSAVE F7/F9 (ON), QUICKSAVE ASKS (ON), A NEW PAGE, SCORE BOX (ON), "
         "FIX JERKY MOTION (OFF)"},
        {true,
         {Scancodes::KEY_O, ENTER, Scancodes::KEY_S, ENTER},
         "PIC_SOUNDCARD: NO SOUND EFFECTS, PC SPEAKER, *ADLIB/SOUNDBLASTER, QUIET ADLIB/SOUNDBLASTER, "
         "EFFECTS VOLUME (OFF), A ROW THAT ACTS"},
        {true,  // digits select places of saved games; arrows, which type digits too, don't
         {Scancodes::KEY_L, ENTER, Scancodes::KEY_3, Scancodes::KEY_LEFT, Scancodes::KEY_RIGHT},
         "PIC_LOADCARD: (), (), *(), (), (), ()"},
        {true, {UP, UP, ENTER}, "no panel"},
        {true, {Scancodes::KEY_X, ENTER}, "EXTRAS: *HELP, PADDLE WAR"},
        {true, {Scancodes::KEY_Q, ENTER}, "QUIT: (END GAME), *QUIT"},
        {true,  // what can't be chosen says why: Escape closes that note, not the card
         {DOWN, DOWN, DOWN, DOWN, ENTER, ENTER, ESC},
         "CHEATS: *(GOD (OFF)), (INFINITE_AMMO (OFF)), (INFINITE_LIVES (OFF)), (NO_CLIP (OFF)), (JUMP (OFF)), "
         "(SLOW_MOTION (OFF)), (REVEAL_SECRETS (OFF)), (FREEZE_ENEMIES (OFF)), MORE CHEATS"},
        {true,
         {Scancodes::KEY_Q, ENTER, ESC, ESC, ESC},
         "PIC_MENUCARD: RETURN TO DEMO, NEW GAME, LOAD GAME, (SAVE GAME), OPTIONS, CHEATS, HIGH SCORES, EXTRAS, *QUIT"},
    };
    // Each case has a game of its own, since cards remember their selection. In the last one the
    // first ESC leaves the QUIT card, and the two after it find the main card and leave it open.
    for (const auto &c : cases) {
        SCOPED_TRACE(c.card);
        Panel panel(c.shell);
        panel.press(c.keys);
        panel.then([&] { EXPECT_EQ(panel.open_card(), c.card); });
        panel.end();
    }
}

// With letters of 6 pixels, which the DOS games have.
TEST(GalMenu, BoxesAreAsLargeAsInTheDosGames) {
    // FRAME is the bright colour of the frame. FRAME ^ 8 takes its bright bit away and gives 2,
    // the dim shade of the same colour. The other numbers bound the part of the screen that is
    // searched.
    constexpr int FRAME = 10, FACE_LEFT = 74, FACE_RIGHT = 234, FACE_TOP = 48, FACE_BOTTOM = 150;
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    game.play([&] {
        engine.CA_GetGrChunk(engine.CK_CHUNKNUM("FON_WATCHFONT"))->data[0] = 6;
        // Looks down the middle column, x = 154, for the first and last row in the colour of the
        // frame, and over the full width for dim pixels. Without a box it would give 150 and 0, as
        // both start at the opposite end.
        const auto rows = [&] {  // of the box, and whether its letters shine like its frame
            int first = FACE_BOTTOM, last = 0, dim = 0;
            for (int y = FACE_TOP; y < FACE_BOTTOM; ++y) {
                const uint8_t *const row = engine.vl_screen->at(0, y);
                if (row[(FACE_LEFT + FACE_RIGHT) / 2] == FRAME) first = std::min(first, y), last = std::max(last, y);
                dim += int(std::count(row + FACE_LEFT, row + FACE_RIGHT, FRAME ^ 8));
            }
            return std::tuple(first, last, dim > 0);
        };
        // A message doesn't wait for a key, so it can be measured right after the call: rows 91 to
        // 107, 17 in all, with no dim letters.
        engine.USL_LoadSaveMessage("Saving", "-");
        EXPECT_EQ(rows(), std::tuple(91, 107, false));
        std::tuple<int, int, bool> asked;
        // The dialog keeps control until it is answered, so the measuring is queued for half a
        // second later and the ESC that ends it for one second later. Both have to be in place
        // before the call.
        game.at(game.vm.seconds() + 0.5, [&] { asked = rows(); });
        game.vm.add_key(game.vm.seconds() + 1, ESC);
        engine.USL_CtlDialog("A", "-");
        // The question is 27 rows high, ten more than the message, and has dim letters.
        EXPECT_EQ(asked, std::tuple(86, 112, true));
    });
}

TEST(GalMenu, LongListsGoOnOnAnotherCard) {
    // Begun in a level, because the cheats are closed as long as no game is in progress.
    Panel panel(true, 1);
    panel.press({ESC, DOWN, DOWN, DOWN, DOWN, DOWN, ENTER});
    panel.then([&] {
        EXPECT_EQ(panel.open_card(),
                  "CHEATS: *GOD (OFF), INFINITE_AMMO (OFF), INFINITE_LIVES (OFF), NO_CLIP (OFF), "
                  "JUMP (OFF), SLOW_MOTION (OFF), REVEAL_SECRETS (OFF), FREEZE_ENEMIES (OFF), "
                  "MORE CHEATS");
    });
    // The second ENTER must not act on the row again, or god mode would be off at the check. M
    // then goes to the last row, which opens the second card, and L selects a row there.
    panel.press({ENTER, ENTER, Scancodes::KEY_M, ENTER, Scancodes::KEY_L});
    panel.then([&] {
        EXPECT_TRUE(panel.engine.ck_godMode);
        EXPECT_EQ(panel.open_card(), "MORE CHEATS: FREE_ITEMS, EXTRA_LIVES, SKIP_LEVEL, *LEVEL_SELECT, ORIGINAL CODES");
    });
    panel.press({ENTER, DOWN});
    // The level that the constructor asked for is withdrawn before the choice is made, so the map
    // checked below can only come from the list.
    panel.then([&] { panel.engine.play_level = -1; });
    panel.press({ENTER});
    panel.then([&] {
        EXPECT_EQ(panel.open_card(), "no panel");
        EXPECT_EQ(panel.engine.ca_mapOn, 2) << "the second level";
    });
    panel.end();
}

TEST(GalMenu, BindsTheKeysOfTheDosGame) {
    Panel panel(false);
    // All three sequences work on the row JUMP, which stays selected. The first binds N. The
    // second tries the space bar, which already fires, and closes the note about it. The third
    // gives up with ESC. Neither of the later two may change the N of the first.
    const Keys jump = {ENTER, Scancodes::KEY_N}, taken = {ENTER, Scancodes::KEY_SPACE, ENTER}, given_up = {ENTER, ESC};
    panel.press({Scancodes::KEY_C, ENTER, Scancodes::KEY_K, ENTER, Scancodes::KEY_B, ENTER});
    for (const Keys &keys : {jump, taken, given_up}) panel.press(keys);
    panel.then([&] {
        EXPECT_EQ(panel.engine.in_kbdControls[IN_Controls::CTL_JUMP], Scancodes::KEY_N);
        EXPECT_EQ(panel.open_card(), "PIC_BUTTONSCARD: *JUMP, POGO, FIRE");
    });
    panel.end();
}

TEST(GalMenu, AsksBeforeAGameIsLost) {
    Panel panel(true);
    auto &engine = panel.engine;
    // Normal is selected at first, so one DOWN leads to Hard. The zeros wait two seconds for the
    // game to begin.
    panel.press({ENTER, DOWN, ENTER, 0, 0, 0, 0, 0});
    panel.then([&] {
        EXPECT_EQ(engine.ck_gameState.difficulty, engine.D_Hard);
        // The score marks this game: as long as it is 700, no other one has begun.
        engine.ck_gameState.zuvuScore = 700;
    });
    // The card still has Hard selected from the first time, so UP leads to Normal. ESC then
    // answers the question with a no.
    panel.press({ESC, DOWN, ENTER, UP, ENTER, ESC});  // another game? No
    panel.then([&] { engine.shell_controls = {{"jump", {Scancodes::KEY_N}}}; });
    panel.press({ENTER, Scancodes::KEY_N});  // a no also for who jumps with it
    panel.then([&] {
        EXPECT_EQ(engine.ck_gameState.zuvuScore, 700);
        EXPECT_EQ(panel.open_card(), "PIC_NEWGAMECARD: BEGIN EASY GAME, *BEGIN NORMAL GAME, BEGIN HARD GAME");
    });
    // The same row again, now with a yes: the new difficulty and the score of 0 show that another
    // game has begun.
    panel.press({ENTER, Y, 0, 0, 0, 0, 0});
    panel.then([&] {
        EXPECT_EQ(engine.ck_gameState.difficulty, engine.D_Normal);
        EXPECT_EQ(engine.ck_gameState.zuvuScore, 0);
    });
    panel.end();
}

// ESC on the main card closes the panel only when it comes from a pad; from the keyboard the panel
// stays open. The key is the same in both rounds, and only the source noted for it differs.
TEST(GalMenu, APadsWayBackLeadsIntoTheGame) {
    for (const KeySource from : {KeySource::PAD, KeySource::KEYBOARD}) {
        Panel panel(true, 1);
        panel.press({0, 0, 0, ESC});
        // Set after the ESC that opens the panel and before the one that is tested, so opening it
        // doesn't depend on the source.
        panel.then([&] { panel.engine.shell_last_press = {ESC, from}; });
        panel.press({ESC});
        panel.then([&] { EXPECT_EQ(panel.open_card() == "no panel", from == KeySource::PAD); });
        panel.end();
    }
}

#ifndef _WIN32
TEST(GalMenu, AFailedSaveLeavesTheOlderGame) {
    // Declared first and so destroyed last, after the obstacles and the game that use the folder.
    const TemporaryFolder folder;
    Panel panel(true, 1);
    auto &engine = panel.engine;
    engine.user_files.folder = folder.path;
    // Reads the file from the disk itself, not from what the engine holds. A missing file gives no
    // bytes.
    const auto saved = [&] { return read_file(join_path(folder.path, "SAVEGAM0.CK4"), 1 << 20).value_or(Bytes()); };
    Bytes older;
    // Optional, so that the obstacles can be put up and taken down by checks in the middle of the
    // script.
    std::optional<FullDisk> full;
    std::optional<ReadOnlyFolder> read_only;

    panel.press({0, 0, 0, 0});
    panel.then([&] { engine.ck_gameState.zuvuScore = 700; });
    panel.press({ESC, Scancodes::KEY_S, ENTER, ENTER, Scancodes::KEY_A, ENTER});
    panel.then([&] {
        older = saved();
        // The file must be larger than the 1000 given to FullDisk, so that a save of this size
        // can't get through whole.
        EXPECT_GT(older.size(), 1000u);
        EXPECT_FALSE(engine.game_unsaved);
        full.emplace(1000);
    });
    // The first round meets the full disk, the second the read-only folder: the check at the end
    // of a round takes the one down and puts the other up.
    for (int obstacle = 0; obstacle < 2; ++obstacle) {
        panel.press({ESC, Scancodes::KEY_R, ENTER, 0, ESC});  // the game goes on for a while
        // The 900 makes the state differ from what was saved, so a save that did get through would
        // change the file.
        panel.then([&] { engine.game_unsaved = true, engine.ck_gameState.zuvuScore = 900; });
        panel.press({Scancodes::KEY_S, ENTER, ENTER, Scancodes::KEY_B, ENTER});
        panel.then([&] {
            // Three things have to stay as they were: the bytes on the disk, the name in the list,
            // which is still the "a" of the first save, and the mark that the game is unsaved.
            EXPECT_TRUE(saved() == older);
            EXPECT_EQ(engine.us_savefiles[0].name, "a");
            EXPECT_TRUE(engine.game_unsaved) << "nobody may believe that it is saved";
            full.reset();
            read_only.emplace(folder.path);
        });
        panel.press({ENTER});
    }
    panel.then([&] { read_only.reset(); });
    // Loading gives up the unsaved game, so Y has to confirm it. The 700 that comes back shows
    // that the older file isn't only unchanged but can still be loaded.
    panel.press({ESC, Scancodes::KEY_L, ENTER, ENTER, Y});
    panel.then([&] {
        EXPECT_EQ(engine.ck_gameState.zuvuScore, 700);
        EXPECT_EQ(panel.open_card(), "no panel");
    });
    panel.end();
}
#endif

// Quicksaves use the place with index 5, which is the file SAVEGAM5.CK4. The score tells what
// happened: 700 is the saved state, and 900 is set after it to show whether a load took place.
TEST(GalMenu, SavesAndLoadsQuicklyAndRefusesDamagedGames) {
    Panel panel(true, 1);
    auto &engine = panel.engine;
    panel.press({0, 0, 0, 0});
    panel.then([&] { engine.ck_gameState.zuvuScore = 700; });
    panel.press({Scancodes::KEY_F5, Y, ENTER});
    panel.then([&] {
        EXPECT_EQ(engine.us_savefiles[5].name, "QuickSave");
        engine.ck_gameState.zuvuScore = 900;
    });
    panel.press({Scancodes::KEY_F9, Scancodes::KEY_N});
    panel.then([&] { EXPECT_EQ(engine.ck_gameState.zuvuScore, 900); });
    panel.press({Scancodes::KEY_F9, Y, ENTER, 0});
    panel.then([&] {
        EXPECT_EQ(engine.ck_gameState.zuvuScore, 700);
        engine.ck_gameState.zuvuScore = 900;
        // Half of the file is cut off and written back under the same name, so the next F9 finds a
        // game that breaks off in the middle.
        Bytes damaged = engine.user_files.held("SAVEGAM5.CK4").bytes;
        damaged.resize(damaged.size() / 2);
        engine.user_files.write("SAVEGAM5.CK4", damaged);
    });
    // The game's clock is read while the note is open and again two waits later. If the game ran
    // on behind the note, the second reading would be higher.
    uint32_t stood = 0;
    panel.press({Scancodes::KEY_F9, Y, 0});
    panel.then([&] { stood = uint32_t(engine.SD_GetLastTimeCount()); });
    panel.press({0, 0});
    panel.then([&] { EXPECT_EQ(uint32_t(engine.SD_GetLastTimeCount()), stood) << "the player reads what is wrong"; });
    panel.press({ENTER, 0});
    panel.then([&] {
        EXPECT_EQ(engine.ck_gameState.zuvuScore, 900) << "the game goes on";
        EXPECT_TRUE(engine.game_in_progress);
    });
    panel.end();
}

// A wide view may show the level at another place than the card, so no strip of it may lie between the windows.
TEST(GalMenu, AQuicksavesQuestionAndItsHintAreOneInAWideView) {
    Panel panel(true, 1);
    auto &engine = panel.engine;
    // The wide view has to be set before the engine runs, so that the picture taken before the
    // question and the one with it have the same shape.
    engine.draw_capture = true, engine.wide_tiles = 4;
    panel.press({0, 0, 0, 0});
    Picture before;
    panel.then([&] { before = panel.shown(); });
    panel.press({Scancodes::KEY_F5});
    panel.then([&] {
        const FrameNotes notes = engine.frame_notes();
        const Picture open = panel.shown();
        // One window alone wouldn't reach this height, so the overlay must span the question and
        // its hint.
        EXPECT_GT(notes.overlay_h, 90) << "both";
        for (int y = notes.overlay_y; y < notes.overlay_y + notes.overlay_h; ++y) {
            int covered = 0;
            // A pixel counts as covered when one of its three bytes differs from the picture
            // without windows. Some may match by chance, so more than half of the overlay's width
            // is asked for in a row; a strip of bare level between the windows would stay far
            // below.
            for (int x = 0; x < 320; ++x) covered += !std::equal(open.at(x, y), open.at(x, y) + 3, before.at(x, y));
            EXPECT_GT(covered, notes.overlay_w / 2) << y;
        }
    });
    panel.press({Scancodes::KEY_N});
    panel.end();
}

// Cheats are of two kinds: switches, which are set and read back, and those that are fired once
// and answer with a message. The latter have no state, so free_items reads as off.
TEST(GalMenu, CheatsDoWhatTheySay) {
    GalRoom<GalZuvu4> room;
    room.play([&] {
        auto &engine = room.engine;
        CK_GameState &game = engine.ck_gameState;
        for (const char *cheat : {"god", "infinite_ammo", "infinite_lives", "no_clip", "jump", "slow_motion",
                                  "reveal_secrets", "freeze_enemies"}) {
            EXPECT_FALSE(engine.shell_cheat_get(cheat)) << cheat;
            engine.shell_cheat_set(cheat, true);
            EXPECT_TRUE(engine.shell_cheat_get(cheat)) << cheat;
        }
        EXPECT_FALSE(engine.shell_cheat_get("free_items"));
        game.currentLevel = 1, engine.ck_zuvuObj->type = engine.CT_Player;
        // Switching no_clip off must bring back the clipping that belongs to the level and not a
        // fixed one: map 17 has the simple kind, map 1 the normal.
        for (const auto &[map, clipping] : {std::pair(1, int(engine.CLIP_normal)), {17, int(engine.CLIP_simple)}}) {
            engine.ca_mapOn = map;
            for (const bool free : {true, false}) {
                engine.shell_cheat_set("no_clip", free);
                EXPECT_EQ(engine.ck_zuvuObj->clipped, free ? int(engine.CLIP_not) : clipping) << map;
            }
        }
        // Nine lives are added and 99 is the limit: 3 gives 12, and 95 stops at 99 instead of 104.
        // Who has more already, as with 120, keeps them.
        const struct {
            int lives, after;
            const char *message;
        } cases[] = {
            {3, 12, "12 lives"}, {95, 99, "99 lives"}, {99, 99, "Lives are full"}, {120, 120, "Lives are full"}};
        for (const auto &c : cases) {
            game.numLives = int16_t(c.lives);
            EXPECT_EQ(engine.shell_cheat_fire("extra_lives"), c.message);
            EXPECT_EQ(game.numLives, c.after);
        }
        EXPECT_EQ(engine.shell_cheat_fire("free_items"), "All keys, 99 shots, 1 life");
        EXPECT_EQ(game.numShots, 99);
        EXPECT_EQ(game.ck4_wetsuit(), 1);
    });
}

TEST(GalMenu, PaddleWarFollowsItsRules) {
    GalRoom<GalZuvu4> room;
    room.play([&] {
        auto &engine = room.engine;
        US_PaddleWar war;
        // The ball is served after SERVE_DELAY tics. A positive speed_y leads down the screen,
        // towards Zuvu's paddle.
        for (int tic = 0; tic < war.SERVE_DELAY; ++tic) engine._paddle_war_tic(war);
        EXPECT_EQ(war.serve_in, 0);
        EXPECT_EQ(war.speed_y, 3) << "the first one goes to Zuvu";
        EXPECT_EQ(war.y, 399);

        const struct {
            int ball, speed;  // from the paddle's left end, in pixels; what comes of it
        } cases[] = {{-5, -4}, {0, -2}, {3, -1}, {5, 1}, {10, 3}};
        for (const auto &c : cases) {
            // The ball is placed in quarters of a pixel and the paddle in whole ones, hence the
            // factor 4. It starts at the paddle's height, moving down and not sideways, so the
            // sideways speed after the tic comes from the place of the hit alone: 5 pixels left of
            // the end gives -4, 10 pixels right of it gives 3.
            war.x = (war.zuvu + c.ball) * 4, war.y = 132 * 4, war.speed_x = 0, war.speed_y = 3;
            engine._paddle_war_tic(war);
            EXPECT_EQ(std::pair(war.speed_x, war.speed_y), std::pair(c.speed, -3)) << c.ball;
        }
        // With one hit left the next one counts as the tenth, so the ball goes back at 4 instead
        // of 3.
        war.hits_left = 1;
        war.x = war.zuvu * 4, war.y = 132 * 4, war.speed_y = 3;
        engine._paddle_war_tic(war);
        EXPECT_EQ(war.speed_y, -4) << "every tenth hit makes it faster";
        // At y = 400, which is 100 pixels down, the ball is away from the paddle's height of 132,
        // so only the wall can turn it. The side changes and the speed of 2 stays.
        war.x = 78 * 4, war.y = 400, war.speed_x = -2;
        engine._paddle_war_tic(war);
        EXPECT_EQ(war.speed_x, 2) << "it turns at the wall";
    });
}

}  // namespace
}  // namespace vedezu
