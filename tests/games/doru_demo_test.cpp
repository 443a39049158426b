// The title loop, the main menu, the world map and the high scores of Zuvu 1-3, played on made-up games.
#include "games/doruvidez/doru_demo.h"

#include "base/files.h"
#include "tests/support/doru_player.h"
#include "tests/support/plain_links.h"

namespace doru {

using Keys = std::vector<int>;

namespace {
constexpr int ESC = DoruLib::KEY_ESC, ENTER = DoruLib::KEY_ENTER, SPACE = DoruLib::KEY_SPACE, UP = DoruLib::KEY_UP,
              DOWN = DoruLib::KEY_DOWN, LEFT = DoruLib::KEY_LEFT, RIGHT = DoruLib::KEY_RIGHT, CTRL = DoruLib::KEY_CTRL,
              Y = DoruLib::KEY_Y, N = DoruLib::KEY_N;

// A whole game around one engine, with its own temporary folder for scores and saved games.
// Derived engines such as ScriptedLevels fit in as well, which lets a test replace parts of the
// play.
template <class Engine = DoruZuvu1>
struct WholeGame : DoruGame<Engine> {
    WholeGame(bool with_shell = true) {
        auto &engine = this->engine;
        // Members are constructed before the constructor's body runs, so the folder's path is
        // ready. Tests that want two games to share files overwrite this field afterwards.
        engine.user_files.folder = folder.path;
        engine.showIntro = false;
        // Without the shell, the engine gets neither options nor cheat pages nor shell controls,
        // and its main menu is the DOS one.
        if (!with_shell) return;
        // The engine gets the addresses of this object's own members, so the object must stay
        // where it is while the engine runs.
        engine.options = &options;
        engine.cheat_pages = &cheats;
        engine.shell_controls = {{"up", {UP}},     {"down", {DOWN}}, {"left", {LEFT}}, {"right", {RIGHT}},
                                 {"jump", {CTRL}}, {"pogo", {56}},   {"fire", {SPACE}}};
        engine.shell_one_fire = true;
    }
    // Inside a game, before its world map.
    void in_game(const std::function<void()> &test) {
        // The texts, the scores and a new game state are prepared before the test's body runs.
        // Scores are read from the folder here, so a test that needs a certain score file must
        // write it before calling in_game.
        this->play([&] {
            this->engine._prepare_texts();
            this->engine._load_scores();
            this->engine._new_game_state();
            this->engine.shell_playing = true;
            test();
        });
        // An engine that gave up with a message would otherwise go unnoticed, as the test's body
        // would just end early.
        EXPECT_EQ(this->engine.quit_message, "");
    }
    TemporaryFolder folder;
    PlainOptions options;
    PlainCheats cheats;
};
}  // namespace

// ---- the title loop

TEST(DoruTitle, FourScreensTakeTurnsUntilSomebodyWantsTheMenu) {
    WholeGame game;
    DoruZuvu1 &engine = game.engine;
    std::vector<double> times;
    const auto note = [&] { times.push_back(game.vm.seconds()); };
    DoruPlayer player(game);
    // The script is laid down before run() starts. Each step names a text to wait for, the keys to
    // press then and a check to make, so the order of the steps is the order of the screens.
    player.at("Nobody here wears a tie", {}, note).at("Zivay", {}, note).at("ZUVU HAS MORE TO DO!", {}, note);
    player.at("Nobody here wears a tie", {DoruLib::KEY_F1}, note).at("HOW TO GET HOME", {ESC});
    player.at("Nobody here wears a tie").at("Zivay", {DoruLib::KEY_A});  // the cycle went on, a letter ends it
    player.at("Use the arrows", {}, [&] { EXPECT_EQ(engine.originx, DoruLib::X_TITLE); }).leave();
    engine.run();
    ASSERT_EQ(times.size(), 4u);
    // About 16.5 seconds. Neighbouring screens are one such span apart, and the last pair is two
    // spans, about 33 seconds, apart because the title is not noted.
    constexpr double SCREEN = 2400 / 145.652;
    EXPECT_NEAR(times[1] - times[0], SCREEN, 1);
    EXPECT_NEAR(times[2] - times[1], SCREEN, 1);
    EXPECT_NEAR(times[3] - times[2], 2 * SCREEN, 2) << "the title lies between";
}

TEST(DoruTitle, AKeyInTheOpeningLeadsStraightToTheMenu) {
    WholeGame<DoruZuvu3> game;
    game.engine.showIntro = true;
    DoruPlayer player(game);
    // The flag is still set while the opening plays and must be cleared by the time run() returns.
    player.in_play({SPACE}, [&] { EXPECT_TRUE(game.engine.showIntro); });
    player.at("Use the arrows", {}, [&] { EXPECT_LT(game.vm.seconds(), 8); }).leave();
    game.engine.run();
    EXPECT_FALSE(game.engine.showIntro);
}

TEST(DoruTitle, EveryRowOfTheShellsMenuLeadsSomewhere) {
    WholeGame game;
    DoruPlayer player(game);
    // Each visit counts its arrows from the first row, so the menu must start there again after a
    // screen is left. DOWN once is therefore Continue, although another row was chosen before.
    player.in_play({SPACE}).at("New Game", {DOWN, ENTER}).at("Continue Which Game?", {ESC});
    player.at("Use the arrows", {DOWN, DOWN, ENTER}).at("Gameplay...", {ESC});
    player.at("Use the arrows", {DOWN, DOWN, DOWN, ENTER}).at("Original codes...", {ESC});
    player.at("Use the arrows", {UP, UP, UP, SPACE}).at("Zeruile", {SPACE});
    // UP on the first row wraps round to the last, so one press reaches Quit, two the submenu with
    // Restart Demo and three the high scores.
    player.at("Use the arrows", {UP, ENTER}).at("Quit (Y/N)?", {N});
    player.at("Use the arrows", {UP, UP, ENTER});
    player.at("Restart Demo", {ENTER}).at("HOW TO GET HOME", {ESC});
    player.at("Restart Demo", {DOWN, ENTER}).at("ESC to Exit", {ESC});
    player.at("Restart Demo", {DOWN, DOWN, ENTER}).at("wears a tie", {SPACE});
    player.at("Restart Demo", {DOWN, DOWN, DOWN, ENTER}).at("ZUVU HAS MORE", {SPACE});
    player.at("Restart Demo", {UP, UP, UP, ENTER}).at("ESC to Exit", {ESC});
    // 56 is the key that shell_controls gives to pogo. It leaves the submenu for the main menu,
    // where Esc then asks whether to quit.
    player.at("Restart Demo", {56}).at("New Game", {ESC}).at("Quit (Y/N)?", {N});  // pogo and Esc go back
    player.at("New Game", {SPACE}).at("Vivov Left").leave();
    game.engine.run();
    EXPECT_EQ(game.engine.quit_message, "");
}

TEST(DoruTitle, AHeldArrowThatMeansNothingKeepsNoMenuBusy) {
    for (const bool options : {false, true}) {
        WholeGame game;
        int idle = 0, held = 0;
        game.vm.add_key(4, SPACE);
        // The two DOWNs and ENTER open the third row, the options, and UP then wraps from their
        // first row to Back. The second round thus holds the arrow in another menu than the first.
        if (options) {
            game.vm.add_key(6, DOWN);
            game.vm.add_key(7, DOWN);
            game.vm.add_key(8, ENTER);
            game.vm.add_key(9.5, UP);  // Back
        }
        game.vm.add_key(12, RIGHT, 3);
        // Counts the calls of pace in two windows of one second, the first with no key down and
        // the second with RIGHT held. A menu that redrew or looped at once for a key without
        // meaning would call it far more often in the second.
        game.vm.pace = [&] {
            const double now = game.vm.seconds();
            idle += now > 11 && now < 12;
            held += now > 13 && now < 14;
            // Stops while the arrow is still down, since it is held from 12 for 3 seconds.
            if (now > 14) game.engine.stop();
        };
        game.engine.run();
        EXPECT_GT(idle, 0);
        EXPECT_LT(held, 2 * idle) << options;
    }
}

TEST(DoruTitle, TheDosMenuWorksWithoutTheShell) {
    WholeGame<DoruZuvu2> game(false);
    DoruPlayer player(game);
    // As in the shell's menu, the arrows count from the first row at each visit and UP wraps to
    // the last. That last row goes back to the title loop instead of asking to quit.
    player.in_play({SPACE}).at("Use the arrows", {DOWN, ENTER}).at("1-9 or ESC:", {ESC});
    player.at("Use the arrows", {DOWN, DOWN, ENTER}).at("ESC to Exit", {ESC});
    player.at("Use the arrows", {DOWN, DOWN, DOWN, ENTER}).at("wears a tie", {SPACE});
    player.at("Use the arrows", {DOWN, DOWN, DOWN, DOWN, ENTER}).at("Zeruile", {SPACE});
    player.at("Use the arrows", {UP, UP, UP, ENTER}).at("THE ZUVU TRILOGY", {SPACE});
    player.at("Use the arrows", {UP, UP, ENTER}).at("WHAT COMES NEXT", {ESC});
    player.at("Use the arrows", {UP, ENTER}).at("wears a tie", {SPACE});  // the title loop goes on
    player.at("Use the arrows", {ESC}).at("Quit (Y/N)?", {N}).at("Use the arrows", {CTRL}).at("Vivov Left").leave();
    game.engine.run();
    EXPECT_EQ(game.engine.quit_message, "");
}

TEST(DoruTitle, AGameCanBeLeftForANewOrASavedOne) {
    WholeGame game;
    DoruPlayer player(game);
    // F5 saves into the first slot, which the later "1  Score 0" finds again. Without this save
    // there would be nothing to continue.
    player.in_play({SPACE}).at("New Game", {ENTER}).at("Vivov Left", {SPACE}).in_play({DoruLib::KEY_F5});
    player.at("1  Empty", {ENTER}).at("Press a key:", {SPACE}).in_play({ESC});
    player.at("Resume", {DOWN, ENTER}).at("Leave this game", {Y});
    player.at("Vivov Left", {SPACE}, [&] { EXPECT_FALSE(game.engine.restoredGame); }).in_play({ESC});
    player.at("Resume", {DOWN, DOWN, ENTER}).at("Leave this game", {Y});
    // The game was already given up when the list of slots opened, so Esc here leads to the main
    // menu and not back into play.
    player.at("Continue Which Game?", {ESC}).at("Use the arrows", {DOWN, ENTER}).at("1  Score 0", {ENTER});
    player.at("Vivov Left", {SPACE}, [&] { EXPECT_TRUE(game.engine.restoredGame); }).in_play({ESC});
    player.at("Resume", {UP, ENTER}).at("(T)itle:", {DoruLib::KEY_T});
    player.at("Zeruile", {ESC}).at("Quit (Y/N)?", {Y});  // on the table of scores there is no game to pause
    game.engine.run();
    EXPECT_EQ(game.engine.quit_message, "");
    EXPECT_EQ(game.engine.exit_textScreen.size(), 4000u);
}

TEST(DoruTitle, AQuickloadStartsFromTheMenuAtOnce) {
    WholeGame game;
    DoruZuvu1 &engine = game.engine;
    // Takes the confirmation out of the options that are on, so the script has no question to
    // answer between a key and its effect.
    game.options.on.erase("quicksave_confirm");
    DoruPlayer player(game);
    player.in_play({SPACE}).at("New Game", {ENTER}).at("Vivov Left", {SPACE});
    player.in_play({DoruLib::KEY_F7}, [&] { engine.shell_warp = 2; }).at("Game quicksaved", {SPACE}).in_play({ESC});
    player.at("Resume", {UP, ENTER}).at("(T)itle:", {DoruLib::KEY_T}).at("Zeruile", {SPACE}).in_play({SPACE});
    player.at("Use the arrows", {DoruLib::KEY_F9}).at("Vivov Left", {SPACE});
    // The loaded game must stand in level 2, which shell_warp asked for around the quicksave, and
    // not on the world map.
    player.in_play({ESC}).at("Resume", {}, [&] { EXPECT_EQ(engine.shell_level, 2); }).leave();
    engine.run();
    EXPECT_TRUE(engine.shell_in_level);
}

// ---- the world map

TEST(DoruMap, ZuvuWalksFourPixelsAFrameAndWallsStopHim) {
    WholeGame game;
    DoruZuvu1 &engine = game.engine;
    game.in_game([&] {
        engine.ReadLevel(DoruLib::WORLDMAP);
        int32_t x, y;
        engine.GetPlayerPosition(x, y);
        Obj &zuvu = engine.objlist[0];
        // Puts Zuvu back at his starting place with a cleared object, and empties both planes of a
        // field of 7x7 tiles around him, so that walls from one part of the test don't stop him in
        // the next.
        const auto reset = [&] {
            zuvu = {};
            zuvu.x = x, zuvu.y = y, zuvu.shapenum = engine.S.MAPZUVUD1SPR;
            // Positions have 12 bits below the tile and 8 below the pixel, so a tile is 16 pixels.
            // The view starts 9 tiles left of him and 3 above.
            engine.originx = x - (9 << 12), engine.originy = y - (3 << 12);
            for (int row = -3; row <= 3; ++row)  // a free field
                for (int column = -3; column <= 3; ++column)
                    engine.SETTILE((x >> 12) + column, (y >> 12) + row, 0, 0),
                        engine.SETTILE((x >> 12) + column, (y >> 12) + row, 1, 0);
        };
        const auto walk = [&](int dir, int frames) {
            for (int i = 0; i < frames; ++i) engine.RF_Clear(), engine.ControlMapZuvu({dir}, zuvu), engine.RF_Refresh();
            // The distance is measured in pixels from the starting place and not from where this
            // walk began, so walks without a reset in between add up.
            return std::pair((zuvu.x - x) >> 8, (zuvu.y - y) >> 8);
        };
        reset();
        // Three frames of 4 pixels make 12 in each direction, and up is negative. A diagonal step
        // is not shortened.
        EXPECT_EQ(walk(DoruLib::northeast, 3), std::pair(12, -12));
        EXPECT_EQ(zuvu.shapenum, engine.S.MAPZUVUU1SPR);

        reset();  // an info value with its highest bit set is a wall, unless Tab and Shift are held
        // The wall stands two tiles, or 32 pixels, to the east, while 20 free frames would cover
        // 80.
        for (int row = -3; row <= 3; ++row) engine.SETTILE((x >> 12) + 2, (y >> 12) + row, 1, 0x8000);
        const int stopped = walk(DoruLib::east, 20).first;
        EXPECT_LT(stopped, 32);
        engine.keydown[DoruLib::KEY_TAB] = engine.keydown[DoruLib::KEY_LSHIFT] = 1;
        // Five frames add 5 * 4 = 20 pixels to the place where the wall had stopped him.
        EXPECT_EQ(walk(DoruLib::east, 5).first, stopped + 20);
        // Tab and Shift would otherwise stay down and carry him through the tile wall tested next.
        engine.ClearKeys();

        reset();
        // Finds the first tile that blocks from its west side, the side met when walking east. The
        // search has no end of its own and relies on the episode having such a tile.
        int wall = 0;
        while (!engine.westwall[wall]) ++wall;
        for (int row = -3; row <= 3; ++row) engine.SETTILE((x >> 12) + 2, (y >> 12) + row, 0, wall);
        EXPECT_LT(walk(DoruLib::east, 20).first, 32);
        engine.cheatmode = true;
        // He goes on from where the wall stopped him, so 20 unhindered frames of 4 pixels bring
        // the total above 80.
        EXPECT_GT(walk(DoruLib::east, 20).first, 80) << "God mode walks through everything";
    });
}

TEST(DoruMap, TeleportersLeadWhereTheirNumbersSay) {
    WholeGame game;
    DoruZuvu1 &engine = game.engine;
    game.in_game([&] {
        engine.ReadLevel(DoruLib::WORLDMAP);
        Obj &zuvu = engine.objlist[0];
        zuvu.shapenum = engine.S.MAPZUVUD1SPR;
        // The value is 38. Among the refused ones below, 36 is 32 + 4 * 1 without the last part,
        // 33 is 32 + 1 without the middle one, and 32 lacks both.
        EXPECT_TRUE(engine.CheckMapZuvuTiles(32 + 4 * 1 + 2, zuvu, 28, 6));
        EXPECT_EQ(std::pair(zuvu.x >> 12, zuvu.y >> 12), std::pair(36, 5));
        // The view follows him to the same distance as elsewhere on the map: 36 - 9 = 27 and 5 - 3
        // = 2.
        EXPECT_EQ(std::pair(engine.originx >> 12, engine.originy >> 12), std::pair(27, 2));
        // Both ends must hold tile 99 afterwards, the one he stepped on at 28, 6 and the one where
        // he arrived.
        EXPECT_EQ(std::pair(engine.GETTILE(28, 6, 0), engine.GETTILE(36, 5, 0)), std::pair(uint16_t(99), uint16_t(99)));
        for (const int nonsense : {32, 33, 36, 5}) EXPECT_FALSE(engine.CheckMapZuvuTiles(nonsense, zuvu, 1, 1));

        engine.gamestate.gotBattery = true;
        DoruPlayer player(game);
        // The answer has to be scripted before the call below, which shows the message and returns
        // only once it is dismissed.
        player.at("GO GET THEM!", {SPACE});
        EXPECT_TRUE(engine.CheckMapZuvuTiles(20, zuvu, 1, 1));
    });
}

TEST(DoruMap, ALevelIsEnteredMarkedAndThenClosed) {
    WholeGame game;
    DoruZuvu1 &engine = game.engine;
    game.in_game([&] {
        engine._start_game();
        engine.ReadLevel(DoruLib::WORLDMAP);
        engine.ScanWorldMap();
        // Looks for an entrance of type 1, which covers 2x2 tiles, to compare it with one that
        // covers a single tile.
        const auto wide = std::ranges::find(engine.entrances, 1, &DoruDemo::Entrance::type);
        ASSERT_NE(wide, engine.entrances.end());
        // The place in entrances is the level's number, while leveldone starts at zero, hence
        // number - 1 below. The single entrance is 1 unless the wide one took that number.
        const int number = int(wide - engine.entrances.begin()), single = number == 1 ? 2 : 1;
        const DoruDemo::Entrance block = *wide, one = engine.entrances[single];
        engine.gamestate.leveldone[number - 1] = engine.gamestate.leveldone[single - 1] = true;
        engine._mark_done_levels();
        // Runs through the block row by row: i = 3 is the tile one to the right and one down, and
        // must be 78 + 3 = 81. A zero in plane 1 means that nothing is left there to enter.
        for (int i = 0; i < 4; ++i) {
            EXPECT_EQ(engine.GETTILE(block.x + i % 2, block.y + i / 2, 0), 78 + i);
            EXPECT_EQ(engine.GETTILE(block.x + i % 2, block.y + i / 2, 1), 0);
        }
        EXPECT_EQ(engine.GETTILE(one.x, one.y, 0), 77);
        EXPECT_EQ(engine.GETTILE(one.x, one.y, 1), 0);
    });
}

// Levels that end as the test says, one after the other.
template <class Episode>
struct ScriptedLevels : Episode {
    struct Level {
        int number, exit;
    };
    std::deque<Level> script;
    int explosions = 0;

    int LevelLoop(int number) override {
        // The list must not be empty here, so a script needs one entry for each level the map will
        // enter. The entry is removed before go_on, which then warps to the following one, or sets
        // 0 after the last.
        const Level level = script.front();
        script.pop_front();
        EXPECT_EQ(number, level.number);
        go_on();
        return level.exit;
    }
    void go_on() { this->shell_warp = script.empty() ? 0 : script.front().number; }  // as the level select does
    void TheEarthExplodes() override { ++explosions; }
};

TEST(DoruMap, LivesAreCountedToTheEndOfTheGame) {
    WholeGame<ScriptedLevels<DoruZuvu1>> game;
    auto &engine = game.engine;
    game.in_game([&] {
        engine.gamestate.lives = 1;
        engine.cheat_infiniteLives = true;
        // The count is shown at the start and after each failed level. The first failure costs
        // nothing because of the cheat, which is then switched off. The third entry takes the
        // count from 1 to 0 and the fourth to -1, which ends the game with the high scores.
        engine.script = {
            {1, DoruLib::ex_nothing}, {2, DoruLib::ex_completed}, {1, DoruLib::ex_nothing}, {1, DoruLib::ex_nothing}};
        // Sets the warp to the first level. LevelLoop does it only for those that follow.
        engine.go_on();
        DoruPlayer player(game);
        const auto lives = [&](int left) { return [&engine, left] { EXPECT_EQ(engine.gamestate.lives, left); }; };
        player.at("Vivov Left", {SPACE}, lives(1)).at("Vivov Left", {SPACE}, [&] {
            EXPECT_EQ(engine.gamestate.lives, 1);
            engine.cheat_infiniteLives = false;
        });
        player.at("Vivov Left", {SPACE}, lives(0)).at("Zeruile", {SPACE}, lives(-1));  // none after a finished level
        engine.WorldMap();
        EXPECT_TRUE(engine.script.empty());
        // Index 1 is level 2, the only one that was completed.
        EXPECT_TRUE(engine.gamestate.leveldone[1]);
        EXPECT_FALSE(engine.gamestate.leveldone[0]);
    });
}

TEST(DoruMap, EachEpisodeEndsInItsOwnWay) {
    WholeGame<ScriptedLevels<DoruZuvu1>> one;
    one.in_game([&] {
        auto &engine = one.engine;
        GameState &state = engine.gamestate;
        // With the four parts in hand, completing a level leads to the ending instead of back to
        // the map.
        state.gotJoystick = state.gotBattery = state.gotVacuum = state.gotEverclear = true;
        engine.script = {{3, DoruLib::ex_completed}};
        engine.go_on();
        DoruPlayer player(one);
        player.at("Vivov Left", {SPACE}).at("With all four parts aboard").leave();
        engine.WorldMap();
    });
    WholeGame<ScriptedLevels<DoruZuvu2>> two;
    two.in_game([&] {
        // This way out of a level must set off the explosion exactly once and then go to the high
        // scores.
        two.engine.script = {{3, DoruLib::ex_tuvazus}};
        two.engine.go_on();
        DoruPlayer player(two);
        player.at("Vivov Left", {SPACE}).at("Zeruile", {SPACE});
        two.engine.WorldMap();
        EXPECT_EQ(two.engine.explosions, 1);
    });
}

// Who saved on Ravora's back is on the shore again when the game is loaded, and the view with him.
TEST(DoruMap, ALoadedGameShowsZuvu) {
    WholeGame<DoruZuvu3> game;
    DoruZuvu3 &engine = game.engine;
    game.in_game([&] {
        const int32_t tile = 4096, x = 20 * tile, y = 17 * tile;
        // He stands at tile 20, 17. The view at 12, 12 shows him and is kept. The one at 40, 12
        // does not, so it is replaced by 20 - 9 = 11 and 17 - 3 = 14.
        for (const int view : {12, 40}) {
            engine.restoredGame = true;
            engine.gamestate.worldx = x, engine.gamestate.worldy = y;
            engine.gamestate.worldoriginx = view * tile, engine.gamestate.worldoriginy = 12 * tile;
            engine._start_game();
            EXPECT_EQ(engine.worldCamX, (view == 12 ? 12 : 11) * tile) << "a view that shows him stays";
            EXPECT_EQ(engine.worldCamY, (view == 12 ? 12 : 14) * tile);
        }
    });
}

TEST(DoruMap, ReedsStandInFrontOfRavoraAllTheWayRound) {
    WholeGame<DoruZuvu3> game;
    DoruZuvu3 &engine = game.engine;
    game.in_game([&] {
        engine._start_game();
        engine.FadeIn();
        engine.ravorastate = 1;
        engine.originx = engine.ravorax - (9 << 12), engine.originy = engine.ravoray - (5 << 12);
        Obj zuvu;
        int fronts = 0;
        for (int frame = 0; frame < 1500; ++frame) {
            // Each frame starts with an empty list of tiles, or those of earlier frames would be
            // compared with a view and a map place they don't belong to.
            engine.RF_Clear();
            engine._update_ravora(zuvu);
            engine._place_ravora(frame);
            for (const auto &front : engine.tilelist) {
                // Turns a place on the screen back into a map tile: columns count half tiles from
                // 4 and rows count pixels from 32. Column 6 and row 48 give the tile one to the
                // right and one down from the view's corner.
                const int x = (engine.originx >> 12) + (front.column - 4) / 2,
                          y = (engine.originy >> 12) + (front.row - 32) / 16;
                // The top bit is masked off before the comparison, and the rest must be the map's
                // own tile at that place.
                ASSERT_EQ(front.number & 0x7FFF, engine.GETTILE(x, y, 0)) << frame;
                ++fronts;
            }
            engine.RF_Refresh();
        }
        // Without a single tile in front in 1500 frames, the comparison above would have proved
        // nothing.
        EXPECT_GT(fronts, 0);
    });
}

// ---- high scores

TEST(DoruScores, ReadsEveryFormOfTheFile) {
    HighScores table;
    for (int i = 0; i < 7; ++i) table.rows[i] = {700 - i * 100, 1, 0, 0, 0, int16_t(i), 0, "Somebody"};
    Bytes whole = table.to_bytes(), shorter(whole.begin(), whole.end() - 1), cut(whole.begin(), whole.begin() + 100);
    // A missing or empty file yields the standard table, whose best score is 100, and is written
    // out at 204 bytes. A file one byte short is still read and left as it is, while one of 100
    // bytes is renamed to .bad and replaced.
    const struct {
        const char *what;
        std::optional<Bytes> file;
        int best;
        size_t size_afterwards;
    } cases[] = {{"no file", {}, 100, 204},
                 {"an empty one", Bytes(), 100, 204},
                 {"203 bytes", shorter, 700, 203},
                 {"cut short: put aside", cut, 100, 204}};
    for (const auto &c : cases) {
        WholeGame game;
        const std::string path = game.folder.path + "/SCORES.CK1";
        if (c.file) write_file(path, *c.file);
        game.in_game([&] {
            EXPECT_EQ(game.engine.highscores.rows[0].score, c.best) << c.what;
            EXPECT_EQ(read_file(path).value().size(), c.size_afterwards) << c.what;
            // A row without a file holds an empty optional, which equals no bytes, so only the cut
            // file is expected to have been put aside.
            EXPECT_EQ(exists(path + ".bad"), c.file == cut) << c.what;
        });
    }
}

TEST(DoruScores, AHigherScoreEarnsItsPlace) {
    // The table holds 700 down to 100. A score of 100 only equals the last and earns nothing, 101
    // beats it and takes index 6, and 350 lies below 400 and above 300 and so becomes the fifth,
    // index 4.
    const struct {
        int score;
        const char *place;
        Keys typed;
        int row;
        const char *name;
    } cases[] = {{100, nullptr, {}, 0, ""},
                 {101, "last", {DoruLib::KEY_A, DoruLib::KEY_B, ENTER}, 6, "AB"},
                 {350, "fifth", {DoruLib::KEY_A, ESC}, 4, "A"},  // Esc keeps what was typed
                 {9999999, "first", {ENTER}, 0, ""}};
    for (const auto &c : cases) {
        WholeGame<DoruZuvu2> game;
        auto &engine = game.engine;
        game.in_game([&] {
            for (int i = 0; i < 7; ++i) engine.highscores.rows[i].score = 700 - i * 100;
            // The table must be in the file too, because _add_score takes in what the file holds
            // before it adds a row.
            engine.user_files.write("SCORES.CK2", engine.highscores.to_bytes());
            engine.ReadLevel(DoruLib::WORLDMAP);
            engine.originx = engine.originy = 5 << 12;
            engine.gamestate.score = c.score;
            // One saved city gives the singular in the message and a 1 in the stored row.
            engine.gamestate.citySaved[3] = 1;
            DoruPlayer player(game);
            if (c.place)
                player.at("You saved 1 city!").at(std::string("You got ") + c.place + " place!").at("name:", c.typed);
            else
                player.in_play({SPACE});
            player.at("Zeruile", {SPACE});
            engine.CheckHighScore();
            HighScores stored;
            ASSERT_TRUE(stored.from_bytes(read_file(game.folder.path + "/SCORES.CK2").value()));
            if (!c.place) {
                EXPECT_EQ(stored.rows[6].score, 100) << "nothing was written";
                return;
            }
            EXPECT_EQ(stored.rows[c.row].score, c.score);
            EXPECT_EQ(stored.rows[c.row].name, c.name);
            EXPECT_EQ(stored.rows[c.row].citiesSaved, 1);
            // A new row pushes the lower ones down and 100 falls off the end, so 200 is last,
            // unless the new score itself took the seventh place.
            EXPECT_EQ(stored.rows[6].score, c.row < 6 ? 200 : c.score) << "the seventh is gone";
        });
    }
}

TEST(DoruScores, TwoRunningCopiesKeepEachOthersEntries) {
    WholeGame one, two;
    two.engine.user_files.folder = one.folder.path;
    const auto best = [](DoruZuvu1 &engine, int place) { return engine.highscores.rows[place].name; };
    // Both read the table before either adds to it, so the second copy has not yet seen the first
    // one's entry.
    one.engine._load_scores();
    two.engine._load_scores();
    HighScores::Row row;
    row.score = 9000, row.name = "One";
    EXPECT_TRUE(one.engine._add_score(row));
    row.score = 8000, row.name = "Two";
    // This works only if the file is read again before the row goes in. Writing the table from
    // memory would wipe out the entry of 9000.
    EXPECT_TRUE(two.engine._add_score(row));
    EXPECT_EQ(best(two.engine, 0), "One");
    EXPECT_EQ(best(two.engine, 1), "Two");
}

TEST(DoruScores, WhoLeftForANewGameStillSeesTheTable) {
    WholeGame game;
    DoruZuvu1 &engine = game.engine;
    game.in_game([&] {
        engine.ReadLevel(DoruLib::WORLDMAP);
        engine.originx = engine.originy = 5 << 12;
        engine.gamestate.score = 5000;
        // The choice of a new game is already waiting when the scores are checked. It must neither
        // cut short the entry of the name or the table, nor be lost on the way.
        engine.shell_menu_go = "new";
        DoruPlayer player(game);
        player.at("name:", {DoruLib::KEY_A, ENTER}).at("Zeruile", {SPACE});
        engine.CheckHighScore();
        EXPECT_EQ(engine.shell_menu_go, "new") << "and then it begins";
    });
}

}  // namespace doru
