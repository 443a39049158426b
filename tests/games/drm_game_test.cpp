// The flow of Dere Zavazo in a bare room: a level's frames, what follows a death, and the texts that end a game.
#include "games/dreams/game/drm_story.h"
#include "tests/support/drm_room.h"

namespace dreams {

using K = Scancodes;

// Objects wake when they come into view and rest again only from 11 columns away, so that one at
// the edge doesn't switch to and fro. The view begins at column 25 and ends with column 45; a wide
// view of 1 adds a column on either side. What is removable goes instead of resting.
TEST(DrmPlay, ObjectsWakeNearTheViewAndRestFarFromIt) {
    const struct {
        const char *what;
        Activity before;
        int column, wide;
        int after;  // -1: it is gone
    } cases[] = {
        {"one column right of the view", no, 25 + 21, 0, no},
        {"its last column", no, 25 + 20, 0, yes},
        {"a wide view", no, 25 + 21, 1, yes},
        {"left of the view", no, 24, 0, no},
        {"a wide view's left", no, 24, 1, yes},
        {"eleven columns away", yes, 14, 0, no},
        {"ten columns away", yes, 15, 0, yes},
        {"it always acts", allways, 14, 0, allways},
        {"a shot", removable, 14, 0, -1},
        {"a shot that is near", removable, 15, 0, removable},
    };
    for (const auto &c : cases) {
        DrmRoom room;
        auto &engine = room.engine;
        room.play([&] {
            engine.RF_NewPosition(25 * TILEGLOBAL, 5 * TILEGLOBAL);
            // The limits are worked out from the place of the view, so this has to follow
            // RF_NewPosition.
            engine.CalcInactivate();
            engine.wide_tiles = c.wide;
            // The two objects that are there from the start stay active and get a harmless state,
            // as _run_objects goes through them too.
            engine.player->active = engine.scoreobj->active = allways;
            engine.player->state = engine.scoreobj->state = s_door;
            objtype &ob = engine.GetNewObj(false);
            ob.state = s_door;
            ob.obclass = doorobj;
            ob.active = c.before;
            ob.needtoclip = false;
            ob.x = uint16_t(c.column * TILEGLOBAL), ob.y = 10 * TILEGLOBAL;
            ob.tileleft = ob.tileright = uint16_t(c.column), ob.tiletop = ob.tilebottom = 10;
            room.next_frame(6);
            // Chance has a part in what happens, so one frame alone would prove little.
            for (int frame = 0; frame < 256; ++frame) engine._run_objects();  // each draws another random number
            // An object that was removed is no longer listed, and its activity then says nothing.
            EXPECT_EQ(ob.listed ? ob.active : -1, c.after) << c.what;
        });
    }
}

TEST(DrmPlay, TheViewFollowsZuvuAndItsEdgesEndALevel) {
    // The view may lie between these limits, in units of 256 to a tile: 2 tiles from the left, and
    // 22 columns or 15 rows before the far ends of the map.
    const int low = 512, high = (DrmRoom::WIDTH - 22) * 256, bottom = (DrmRoom::HEIGHT - 15) * 256;
    const struct {
        // Zuvu may move within the view from 2304 to 2816 before it follows. At 2816 + 32 it moves
        // by just those 32. The three cases at the edges go one unit too far: the right side is x
        // + 255 = high + 5121, where 5120 is still inside, and the lower side is y + 511 = bottom
        // + 3329.
        const char *what;
        int x, y;
        int view_x, view_y, ends;
    } cases[] = {
        {"in the middle", 4096 + 2500, 2048 + 1500, 4096, 2048, notdone},
        {"to the right", 4096 + 2816 + 32, 2048 + 1500, 4096 + 32, 2048, notdone},
        {"to the left and up", 4096 + 2304 - 16, 2048 + 1024 - 48, 4096 - 16, 2048 - 48, notdone},
        {"over the top", 4096 + 2500, -100, 4096, 512, notdone},
        {"off the left side", low - 1, 2048 + 1500, 4096, 2048, levelcomplete},
        {"off the right side", high + 5120 - 254, 2048 + 1500, 4096, 2048, levelcomplete},
        {"off the bottom", 4096 + 2500, bottom + 3328 - 510, 4096, 2048, died},
    };
    struct Falls : DrmRoom::Test {
        using Test::Test;
        // This stands in for the real death and spares whoever has godmode. A fall off the map
        // must therefore switch godmode off before it calls this, which the last check of the loop
        // confirms.
        void KillZuvu() override { playstate = godmode ? notdone : died; }
    };
    for (const auto &c : cases) {
        DrmRoom room;
        // The room's own engine lacks that override, so another one is set up by hand on the same
        // machine and data.
        Falls engine(room.data);
        engine.vm = &room.vm;
        engine.prepare_machine();
        engine.test = [&] {
            engine.CA_Startup();
            engine.RF_Startup();
            // The planes and the new map depend on the size, so it is set first.
            engine.mapwidth = DrmRoom::WIDTH, engine.mapheight = DrmRoom::HEIGHT;
            for (Words &plane : engine.mapsegs) plane.assign(DrmRoom::WIDTH * DrmRoom::HEIGHT, 0);
            engine.RF_NewMap();
            engine.RF_NewPosition(4096, 2048);
            engine.InitObjArray();
            engine.godmode = true;
            objtype &zuvu = *engine.player;
            // Positions are 16 bits wide: -100 becomes 65436 and has to be understood as above the
            // top, where the view stops at 512.
            zuvu.x = zuvu.left = uint16_t(c.x), zuvu.right = uint16_t(c.x + 255);
            zuvu.y = zuvu.top = uint16_t(c.y), zuvu.bottom = uint16_t(c.y + 511);
            engine.ScrollScreen();
        };
        engine.run();
        EXPECT_EQ(engine.quit_message, "");
        EXPECT_EQ(engine.playstate, c.ends) << c.what;
        EXPECT_EQ(engine.originxglobal, c.view_x) << c.what;
        EXPECT_EQ(engine.originyglobal, c.view_y) << c.what;
        EXPECT_EQ(engine.godmode, c.ends != died) << c.what;
    }
}

// A call gives at most one life and doubles the next goal, however many points come at once. 69990
// is past both 20000 and 40000, so the second life waits for the next call, even one with 0
// points.
TEST(DrmPlay, PointsGiveOneLifeAtATime) {
    DrmRoom room;
    gametype &game = room.engine.gamestate;
    room.play([&] {
        game.score = 19990, game.nextextra = 20000, game.lives = 3;
        room.engine.GivePoints(50000);
        EXPECT_EQ(game.score, 69990);
        EXPECT_EQ(game.nextextra, 40000);
        EXPECT_EQ(game.lives, 4);
        room.engine.GivePoints(0);
        EXPECT_EQ(game.lives, 5);
        room.engine.GivePoints(10);
        EXPECT_EQ(game.lives, 5) << "the next one comes at 80000";
    });
}

// The number was worked out from the list of what it covers.
TEST(DrmPlay, AFramesHashIsThatOfRecordedGames) {
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        // The values show whether widths and signs are kept: 513 has something in both its bytes,
        // -2 is negative, and 70000 doesn't fit in 16 bits.
        engine.player->x = 513, engine.player->temp4 = -2;
        engine.gamestate.score = 70000, engine.gamestate.leveldone[3] = true;
        EXPECT_EQ(engine._kl_state_hash(), 926897976u);
    });
}

// Choosing the upper line keeps the level, 7, while the lower one or Escape leads to the world
// map, 0. Whatever is chosen, a life and the keys are gone.
TEST(DrmFlow, AfterADeathThePlayerChooses) {
    const struct {
        const char *what;
        std::vector<int> keys;
        bool patient;
        int map;
    } cases[] = {
        {"again", {K::KEY_ENTER}, true, 7},
        {"the lower one", {K::KEY_DOWN, K::KEY_SPACE}, true, 0},
        {"down and up", {K::KEY_DOWN, K::KEY_UP, K::KEY_ENTER}, true, 7},
        {"Escape leaves", {K::KEY_ESC}, true, 0},
        {"by the button to jump", {K::KEY_DOWN, K::KEY_CTRL}, false, 0},
    };
    for (const auto &c : cases) {
        DrmRoom room;
        auto &engine = room.engine;
        room.play([&] {
            engine.IN_Startup();
            engine.fixes["dreams_death_box"] = c.patient;
            gametype &game = engine.gamestate;
            // Bombs found in the level where Zuvu died are taken back: 5 - 3 = 2.
            game.mapon = 7, game.lives = 1, game.keys = 2, game.dadivobombs = 5, game.bombsthislevel = 3;
            // The keys come 0.3 seconds apart, the first only when the box has had time to open.
            // Afterwards the variable lies 0.3 seconds behind the last key.
            double at = room.vm.seconds() + 0.3;
            for (const int key : c.keys) room.vm.add_key(at, key), at += 0.3;
            engine.HandleDeath();
            EXPECT_EQ(game.mapon, c.map) << c.what;
            EXPECT_EQ(game.lives, 0);
            EXPECT_EQ(game.keys, 0);
            EXPECT_EQ(game.dadivobombs, 2);
            // The box must close soon after the last key and not wait for more.
            EXPECT_LT(room.vm.seconds(), at + 0.3) << c.what;
            engine.HandleDeath();  // the last one: nobody is asked
            EXPECT_EQ(game.lives, -1);
        });
    }
}

// Whoever still holds the button to jump has chosen at once, unless that is mended.
TEST(DrmFlow, AButtonHeldFromPlayChoosesOnlyInTheOldWay) {
    for (const bool mended : {false, true}) {
        DrmRoom room;
        auto &engine = room.engine;
        room.play([&] {
            engine.IN_Startup();
            engine.fixes["dreams_death_box"] = mended;
            engine.gamestate.lives = 3;
            const double start = room.vm.seconds();
            room.vm.add_key(start, K::KEY_CTRL, 2);
            room.vm.add_key(start + 3, K::KEY_ENTER);
            // By now the button is down, as it would be when play ends in a jump.
            engine.wait_vbl(5);
            engine.HandleDeath();
            // The button is let go after 2 seconds and Enter comes after 3. Without the mending
            // the box is gone at once; with it, only Enter closes it.
            EXPECT_EQ(room.vm.seconds() > start + 2.9, mended);
        });
    }
}

// Only the later release has a name for level 6. Numbers outside the list, negative ones too, give
// an empty name instead of reading beyond it.
TEST(DrmFlow, LevelsHaveTheNamesOfTheirRelease) {
    const DrmRoom first, later(true);
    EXPECT_EQ(first.engine.levelnames(6), "");
    EXPECT_EQ(later.engine.levelnames(6), "Level 6");
    EXPECT_EQ(first.engine.levelnames(14), "Squash Marsh");
    for (const int map : {-1, 17, 20, 300}) EXPECT_EQ(later.engine.levelnames(map), "") << map;
}

TEST(DrmFlow, FinishedLevelsCloseOnTheWorldMap) {
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        // The entrance to a level is its number + 2 in plane 2: 7 stands for level 5, which is
        // done, and 8 for level 6, which isn't.
        engine.gamestate.leveldone[5] = true;
        room.info(10, 10, 7), room.tile(10, 10, 90);
        room.info(12, 10, 7), room.tile(12, 10, 130);
        room.info(14, 10, 8), room.tile(14, 10, 90);
        engine.PatchWorldMap();
        const struct {
            // A finished entrance loses its number. Tile 90 becomes 133, with 132 above it and 131
            // to the left of that, while tile 130 simply vanishes. The entrance of level 6 stays
            // as it was.
            int plane, x, y, value;
        } cells[] = {{2, 10, 10, 0}, {1, 10, 10, 133}, {1, 9, 9, 131}, {1, 10, 9, 132},
                     {2, 12, 10, 0}, {1, 12, 10, 0},   {2, 14, 10, 8}, {1, 14, 10, 90}};
        for (const auto &cell : cells) EXPECT_EQ(engine.map_at(cell.plane, cell.x, cell.y), cell.value) << cell.x;
    });
}

// The data starts without texts from a program, so the built-in ones appear first. Once the copy
// has its own, those take their place page by page.
TEST(DrmFlow, TheEndIsToldInTheWordsOfThePlayersCopyOrInOurs) {
    for (const bool later : {false, true}) {
        DrmRoomData data(later);
        const std::vector<StoryPage> ours = finale_pages(data);
        ASSERT_EQ(ours.size(), later ? 3u : 5u);
        EXPECT_NE(ours[later ? 2 : 3].text.find("THE END"), std::string::npos);
        EXPECT_TRUE(title_pages(data).publisher.ends_with("SPACE to Start"));
        data.pages.finale = {"So", "it", "ends"};
        data.pages.publisher = "By us";
        EXPECT_EQ(finale_pages(data)[2].text, "ends");
        EXPECT_EQ(finale_pages(data)[2].down, 23);
        EXPECT_EQ(title_pages(data).publisher, "By us");
    }
}

TEST(DrmFlow, CheatsOfTheShell) {
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        gametype &game = engine.gamestate;
        // Lives are filled up to 99, but whoever has more keeps them: 120 stays 120.
        const struct {
            int lives, then;
            const char *said;
        } cases[] = {{95, 99, "99 Lives"}, {99, 99, "Lives Are Full"}, {120, 120, "Lives Are Full"}};
        for (const auto &c : cases) {
            game.lives = int16_t(c.lives);
            EXPECT_EQ(engine.shell_cheat_fire("extra_lives"), c.said);
            EXPECT_EQ(game.lives, c.then);
        }
        for (const std::string &cheat : engine.shell_cheat_supported()) {
            // These four act once and have no state, so they read as off even right after they
            // were set. The others stay on.
            const bool toggle =
                cheat != "free_items" && cheat != "extra_lives" && cheat != "skip_level" && cheat != "level_select";
            engine.shell_cheat_set(cheat, true);
            EXPECT_EQ(engine.shell_cheat_get(cheat), toggle) << cheat;
        }
        EXPECT_EQ(engine.shell_warp_to(5), "Only During a Game");

        // Who skips a level misses none of the bombs that the last one needs.
        engine.SpawnBonus(20, 10, 10), engine.SpawnBonus(22, 10, 10), engine.SpawnBonus(24, 10, 0);
        // Map 0 is the world map, where there is no level to skip, so nothing may change.
        game.mapon = 0;
        EXPECT_EQ(engine.shell_cheat_fire("skip_level"), "Only Inside a Level");
        EXPECT_EQ(engine.playstate, notdone);
        game.mapon = 1;
        engine.shell_cheat_fire("skip_level");
        EXPECT_EQ(engine.playstate, levelcomplete);
        // The two objects of kind 10 lying in the level are counted as bombs, the one of kind 0
        // isn't.
        EXPECT_EQ(game.dadivobombs, 2);
        // The skipped level 15 ends the game with a victory instead of leading back to the map.
        engine.mapon = game.mapon = 15;
        engine.shell_cheat_fire("skip_level");
        EXPECT_EQ(engine.playstate, victorious);
        EXPECT_EQ(game.dadivobombs, 2);
    });
}

// Switches are understood in small letters too, and one that shows a text ends the program before
// the game starts. /COMP lets the later program go on, and the earlier one doesn't know /VER.
TEST(DrmFlow, SwitchesOfTheLaterProgram) {
    const struct {
        bool later;
        const char *given;
        bool ends;
    } cases[] = {{true, "/ver", true}, {true, "/?", true}, {true, "/COMP", false}, {false, "/VER", false}};
    for (const auto &c : cases) {
        DrmRoom room(c.later);
        room.engine.main_argv = {c.given};
        room.play([&] { EXPECT_EQ(room.engine._obey_switches(), c.ends) << c.given; });
        const std::string screen = text_of(room.engine.text_screen());
        // The letter is on the screen only if a text was printed, so a switch that doesn't end the
        // program must leave none.
        EXPECT_EQ(screen.find('D') != screen.npos, c.ends) << c.given;
    }
}

}  // namespace dreams
