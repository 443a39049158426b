// The flow of Zuvu 4-6: the title round, what follows a level, saved games, pages of text, the story, high scores.
#include "tests/support/gal_game.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "base/text.h"

namespace vedezu {

namespace {

using testing::ElementsAre;
using K = Scancodes;

// Collects one state hash per display over 40 seconds of two fresh games with the same keys. Equal
// lists mean that the engine went through the same states in the same order, not just that it
// ended alike.
TEST(GalFlow, TheTitleRoundAndAGameGoAlikeTwice) {
    const auto run = [] {
        GalGameOnPc<GalZuvu4> game;
        game.engine.shell_next_demo = 1;
        game.vm.add_key(20, K::KEY_SPACE);
        game.vm.add_key(24, K::KEY_RIGHT, 1);
        game.vm.add_key(26, K::KEY_CTRL);
        game.vm.add_key(29, K::KEY_RIGHT, 4);
        std::vector<uint64_t> hashes;
        game.vm.on_display = [&] {
            hashes.push_back(game.engine.state_hash());
            if (game.vm.seconds() > 40) game.engine.stop();
        };
        game.play();
        return hashes;
    };
    const std::vector<uint64_t> first = run();
    // Two runs that stopped at once would compare equal as well, so the list has to show that the
    // game ran: over 2000 displays in 40 seconds is more than 50 a second.
    EXPECT_GT(first.size(), 2000u);
    EXPECT_EQ(first, run());
}

// What the intro and the story take of the DOS program's memory decides what is read again after them.
TEST(GalFlow, TitleAndStoryKeepTheirTablesInMemory) {
    // Step 0 has to hold more than 40000 bytes and step 2 more than 206384.
    const struct {
        int step, least;  // of the title round, and bytes
    } cases[] = {{0, 8 * 5000}, {2, 16384 + 190000}};
    for (const auto &c : cases) {
        GalGameOnPc<GalZuvu4> game;
        auto &engine = game.engine;
        engine.shell_next_demo = c.step;
        // Stays 0 if the callback doesn't run, and the check against `least` then fails.
        int64_t during = 0;
        game.at(7, [&] {
            // Block lengths count DOS paragraphs of 16 bytes, hence the factor. Blocks with
            // another kind of key don't enter the sum.
            for (const DosMemory::Block &block : engine.mm.blocks())
                during += block.key.kind == MemoryKey::SCREEN ? block.length * 16 : 0;
            if (!c.step) {
                EXPECT_TRUE(engine.ca_graphChunks[size_t(engine.CK_CHUNKNUM("PIC_TITLESCREEN"))])
                    << "reading it later would halt the picture";
                // At least one pixel must have bit 2 or 3 set. Colour 4 passes (4 & 12 = 4), while
                // colours 0 to 3 give 0 and don't count.
                EXPECT_TRUE(std::ranges::any_of(engine.vl_screen->pixels, [](int colour) { return colour & 12; }))
                    << "the credits pass before the words";
            }
            engine.stop();
        });
        game.play();
        EXPECT_GT(during, c.least) << c.step;
    }
}

// Each row is a command line and the message with which the game has to quit; an empty one means a
// normal end. The rows also fix the finer rules: a switch without its value reads as an empty one,
// the first /EPISODE wins over a second, a file name such as episode.ck4 will do for the number,
// and small letters work too. /PLAYDEMO 0 goes to the file of /DEMOFILE, but with 2 the file that
// can't be loaded does no harm.
TEST(GalFlow, SwitchesOfTheDosProgram) {
    const struct {
        std::vector<std::string> switches;
        const char *quit;
    } cases[] = {
        {{"/EPISODE"}, "Unsupported episode \"\"!"},
        {{"/EPISODE", "7", "/EPISODE", "4"}, "Unsupported episode \"7\"!"},
        {{"/EPISODE", "episode.ck4", "/ASLEV", "A.MAP"}, "Couldn't load map file A.MAP\n"},
        {{"/DEMOFILE", "A.DMO", "/PLAYDEMO", "0"}, "CK_PlayDemoFile: couldn't load A.DMO"},
        {{"/playdemo", "2", "/DEMOFILE", "A.DMO", "/CHECKSUM"}, ""},
        {{"/PLAYDEMO", "99"}, "There is no demo 99"},
        {{"/PLAYDEMO", "-1"}, "There is no demo -1"},
    };
    for (const auto &c : cases) {
        GalGameOnPc<GalZuvu4> game;
        game.engine.us_argv = c.switches;
        game.play({}, c.quit);
        // The lines to verify must grow beyond one exactly when /CHECKSUM was given, so the other
        // rows check that nothing is gathered unasked.
        EXPECT_EQ(game.engine.ck_verifyLines.size() > 1, std::ranges::count(c.switches, "/CHECKSUM") > 0);
    }
}

// Ends the level by hand, first with a death and then with success. `deaths` counts both ends, so
// 2 means that the level began twice and that the game stopped after the second.
TEST(GalFlow, ALevelPlayedAloneBeginsAgainAfterADeathAndThenEnds) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    engine.play_level = 1;
    engine.us_argv = {"hard"};
    int deaths = 0;
    game.vm.on_display = [&] {
        // Once a levelState is set, further displays return here until the level begins again.
        // Without that the count would go up at each display and the death would be overwritten at
        // once.
        if (!engine.shell_in_level || engine.vl_screenFaded || engine.ck_gameState.levelState) return;
        EXPECT_EQ(engine.ck_gameState.difficulty, engine.D_Hard);
        // Holds at the second beginning too: the death before it has cost no life.
        EXPECT_EQ(engine.ck_gameState.numLives, 3);
        // The old value of `deaths` decides: 0 gives LS_Died, 1 gives LS_LevelComplete.
        engine.ck_gameState.levelState = deaths++ ? engine.LS_LevelComplete : engine.LS_Died;
    };
    game.play();
    EXPECT_EQ(deaths, 2);
    EXPECT_TRUE(engine.played_level().completed);
}

// What moves while the first picture fades in doesn't count as a window over the level: smooth motion would wait for it to go.
TEST(GalFlow, NothingLiesOverALevelThatBegins) {
    GalGameOnPc<GalZuvu5> game;
    auto &engine = game.engine;
    engine.play_level = 3;
    engine.draw_capture = true;
    int listed = 0;
    game.vm.on_display = [&] {
        const FrameNotes notes = engine.frame_notes();
        // Displays without a list of what was drawn say nothing about windows and aren't counted.
        // The check for 60 after the game makes sure that enough of them had one.
        if (!engine.shell_in_level || engine.vl_screenFaded || !notes.list) return;
        EXPECT_EQ(notes.overlay_w, 0) << "frame " << listed;
        if (++listed == 60) engine.stop();
    };
    game.play();
    EXPECT_EQ(listed, 60);
}

// Owners write the list of numbers by hand.
std::shared_ptr<const GalData> with_number(const std::string &name, int wrong) {
    // A copy, so the release shared with other tests keeps its right numbers.
    std::map<std::string, Bytes> files = made_up_release("zuvu4").files;
    Bytes &list = files["GFXCHUNK.CK4"];
    // The right number is part of the text searched for, so it has to come from the intact data.
    // The line "%int NAME right" then becomes "%int NAME wrong".
    const int64_t right = made_up_data(4)->episode.get_int(name);
    list = bytes_of(
        replace_all(text_of(list), text_format("%%int %s %d", name, right), text_format("%%int %s %d", name, wrong)));
    const auto data = std::make_shared<GalData>();
    EXPECT_TRUE(data->load_game(ReleaseFiles(files), "CK4", source_path("data/vedezu"))) << data->error;
    // If the line wasn't found, nothing was replaced and the old number is still there; this tells
    // the caller's test apart from one that ran on intact data.
    EXPECT_EQ(data->episode.get_int(name), wrong);
    return data;
}

TEST(GalFlow, ALevelIsPlayedWithoutTheScoreBoxWhenTheFileHasNoSuchSprite) {
    // Walks up from the first sprite to the first chunk whose start is negative, which is how the
    // file marks one that it doesn't have. That number is valid in form but leads to no picture.
    int missing = made_up_data(4)->gfx.offSprites;
    while (made_up_data(4)->chunk_start(missing) >= 0) ++missing;
    GalGameOnPc<GalZuvu4> game;
    game.engine.use_data(with_number("SPR_SCOREBOX", missing));
    game.engine.play_level = 1;
    int frames = 0;
    game.vm.on_display = [&] {
        // Frames outside the level aren't counted, because `&&` skips the increment there. A game
        // that quits early over the sprite leaves the count below 60.
        if (game.engine.shell_in_level && ++frames == 60) game.engine.stop();
    };
    game.play();
    EXPECT_EQ(frames, 60);
}

// Without a demo behind them the high scores are left out.
TEST(GalFlow, TheTitleRoundGoesOnWithoutTheDemosThatTheListMisplaces) {
    // The list is tried with the demos one chunk too late and with number 0, which belongs to
    // something else altogether.
    const int first = int(made_up_data(4)->episode.get_int("DEMOSTART"));
    for (const int wrong : {first + 1, 0}) {
        GalGameOnPc<GalZuvu4> game;
        game.engine.use_data(with_number("DEMOSTART", wrong));
        // Begins at the step that would need a demo behind it, so the round must get past this one
        // before the title picture is read.
        game.engine.shell_next_demo = GalGame::HIGH_SCORES_STEP;
        bool title = false;
        game.vm.on_display = [&] {
            // Kept once seen, since the picture may be thrown out of memory again later.
            title |= game.engine.ca_graphChunks[size_t(game.engine.CK_CHUNKNUM("PIC_TITLESCREEN"))] != nullptr;
            if (title) game.engine.stop();
        };
        game.play();
        EXPECT_TRUE(title) << wrong;
    }
}

// Plays each of the five demos twice, once plain and once with a wider window, capture and cheats,
// and puts the hashes of both final states into one set. A demo is a list of inputs, so whatever
// changes the course of the game by a little would lead him astray by the end.
template <class Engine>
void demos_end_well_and_alike_in_every_window() {
    for (int demo = 0; demo < 5; ++demo) {
        std::set<uint64_t> ends;
        // Also serves as a switch: 0 turns capture and the cheats off, 4 turns them on.
        for (const int wide : {0, 4}) {
            GalGameOnPc<Engine> game;
            game.engine.wide_tiles = wide;
            game.engine.draw_capture = wide;
            for (const char *cheat : {"no_clip", "slow_motion", "freeze_enemies"})
                game.engine.shell_cheat_set(cheat, wide);  // left on by the last game
            game.play([&] {
                game.engine._run_demo(demo);
                // The player's cheat must still be set after the demo, yet the hashes must agree.
                // So a demo may neither obey the cheats nor lose them.
                EXPECT_EQ(game.engine.shell_cheat_get("no_clip"), wide != 0);
                EXPECT_EQ(game.engine.ck_gameState.levelState, Engine::LS_LevelComplete) << demo;
                EXPECT_FALSE(game.engine.ck_scrollDisabled) << "he dies in demo " << demo;
                ends.insert(game.engine.state_hash());
            });
        }
        // Two hashes mean that the window or the cheats changed the game; none means that the
        // demos weren't run.
        EXPECT_EQ(ends.size(), 1u) << demo;
    }
}

TEST(GalFlow, DemosOfZuvu4EndWellAndAlikeInEveryWindow) { demos_end_well_and_alike_in_every_window<GalZuvu4>(); }
TEST(GalFlow, DemosOfZuvu5EndWellAndAlikeInEveryWindow) { demos_end_well_and_alike_in_every_window<GalZuvu5>(); }
TEST(GalFlow, DemosOfZuvu6EndWellAndAlikeInEveryWindow) { demos_end_well_and_alike_in_every_window<GalZuvu6>(); }

// ---- After a level

struct TalkingZuvu4 : GalZuvu4 {
    // Does the counting without showing anything or waiting for a key. With it, 6 rescued become 7
    // and the game goes on, while 7 become 8 and lead to the ending.
    void CK4_ShowCouncilMessage() override { ++ck_gameState.ck4_membersRescued(); }
};

// Calls _after_level directly for each way in which a level can end here. A finished level is
// marked and leads to level 0, but map 0 is not marked and leaves currentLevel alone. Map 90 lies
// beyond the list of levels: it leads to 0 as well, with nothing marked.
TEST(GalLevelEnds, LeadOnAsTheyShould) {
    using E = GalZuvu4;
    GalGameOnPc<TalkingZuvu4> game;
    auto &engine = game.engine;
    game.play([&] {
        const struct {
            int ended, map, rescued;
            E::Next next;
            int level, done;  // the next one, and whether `map` is marked
        } cases[] = {
            {E::LS_LevelComplete, 2, 0, E::Next::LEVEL, 0, 1},  {E::LS_Foot, 2, 0, E::Next::LEVEL, 0, 1},
            {E::LS_LevelComplete, 0, 0, E::Next::LEVEL, 7, 0},  {E::LS_AboutToRecordDemo, 2, 0, E::Next::LEVEL, 7, 0},
            {E::LS_CouncilRescued, 2, 6, E::Next::LEVEL, 0, 1}, {E::LS_CouncilRescued, 2, 7, E::Next::ENDING, 0, 1},
            {E::LS_AbortGame, 2, 0, E::Next::LEAVE, 7, 0},      {E::LS_LevelComplete, 90, 0, E::Next::LEVEL, 0, 0},
        };
        for (const auto &c : cases) {
            // Must come first: it clears the marks of the case before, and would also reset the
            // values set below. The 7 matches no map in the table, so finding it afterwards shows
            // that currentLevel wasn't touched.
            engine.CK_NewGame();
            engine.ca_mapOn = c.map;
            engine.ck_gameState.currentLevel = 7;
            engine.ck_gameState.ck4_membersRescued() = int16_t(c.rescued);
            EXPECT_EQ(engine._after_level(c.ended), c.next) << c.ended;
            EXPECT_EQ(engine.ck_gameState.currentLevel, c.level) << c.ended;
            EXPECT_EQ(std::ranges::count(engine.ck_gameState.levelsDone, 1), c.done) << c.ended;
        }
    });
}

// Runs the menu after a death with keys typed ahead. Confirming the first entry keeps level 2, the
// second gives 0, and so does Esc. With no lives left there is no question: the count drops to -1
// and no key is needed.
TEST(GalLevelEnds, ADeathTakesALifeAndAsks) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    game.play([&] {
        const struct {
            int lives;
            bool endless;
            std::vector<int> keys;
            int level, left;
        } cases[] = {
            {1, false, {K::KEY_ENTER}, 2, 0},
            {1, false, {K::KEY_DOWN, K::KEY_ENTER}, 0, 0},
            {1, true, {K::KEY_DOWN, K::KEY_UP, K::KEY_CTRL}, 2, 1},
            {3, false, {K::KEY_ESC}, 0, 2},
            {0, false, {}, 2, -1},
        };
        for (const auto &c : cases) {
            // The keys have to be queued before CK_TryAgainMenu, which returns only when it has
            // its answer. They come half a second apart, the first half a second from now.
            double at = game.vm.seconds() + 0.5;
            for (const int key : c.keys) game.vm.add_key(at, key), at += 0.5;
            engine.ca_mapOn = engine.ck_gameState.currentLevel = 2;
            engine.ck_gameState.numLives = int16_t(c.lives);
            // Filled so that the zeros expected below show that the death took the gems away.
            engine.ck_gameState.keyGems.fill(1);
            engine.cheat_infiniteLives = c.endless;
            engine.CK_TryAgainMenu();
            EXPECT_EQ(engine.ck_gameState.currentLevel, c.level);
            EXPECT_EQ(engine.ck_gameState.numLives, c.left);
            EXPECT_THAT(engine.ck_gameState.keyGems, ElementsAre(0, 0, 0, 0));
            // Leaves a pause between the last key of one case and the menu of the next.
            engine.VL_DelayTics(70);
        }
    });
}

// Puts six marks side by side on the map, calls CK_MapLevelMarkAsDone and reads back both planes.
// The low byte of a mark is the level: 0xF002 belongs to level 2, and 0xF012 to 18.
TEST(GalWorldMap, ShowsWhatIsDone) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    game.play([&] {
        engine.CK_NewGame();
        engine.CK_LoadLevel(true, true);
        const int before = engine.ck_numObjects;
        const int marks[] = {0xC001, 0xD001, 0xF001, 0xF002, 0xD003, 0xF012};
        for (int i = 0; i < 6; ++i)
            engine.CA_SetTileAtPos(4 + i, 4, 2, marks[i]), engine.CA_SetTileAtPos(4 + i, 4, 1, 9);
        // Level 3 isn't done, so 0xD003 stays. Level 18 is, but its mark 0xF012 has to stay all
        // the same.
        for (const size_t level : {1u, 2u, 18u}) engine.ck_gameState.levelsDone[level] = 1;
        engine.ck_lastLevelFinished = 2;
        engine.CK_MapLevelMarkAsDone();
        std::vector<int> info, tiles;
        for (int i = 0; i < 6; ++i)
            info.push_back(engine.CA_TileAtPos(4 + i, 4, 2)), tiles.push_back(engine.CA_TileAtPos(4 + i, 4, 1));
        EXPECT_THAT(info, ElementsAre(0, 0, 0, 0, 0xD003, 0xF012));
        // Of the six tiles set to 9, just the one under 0xD001 is cleared. Marks with C and F in
        // front lose their mark but keep the tile.
        EXPECT_THAT(tiles, ElementsAre(9, 0, 9, 9, 9, 9));
        EXPECT_EQ(engine.ck_numObjects, before + 4) << "two flags here, two more where the map has them";
        EXPECT_EQ(engine.ck_lastObject->type, engine.CT4_MapFlag);
    });
}

// With 12 chunks the number moves on with every second one, from 0 until it stops at 5. Three
// chunks are too few for the steps, so the number begins at 5 and stays there.
TEST(GalLoadingBox, CountsDownWhileChunksCome) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    game.play([&] {
        const auto steps = [&](int chunks) {
            engine.CK_BeginCacheBox("Fog", chunks);
            // The first value is taken before any chunk has come, so each list is one longer than
            // its number of chunks.
            std::vector<int> seen{engine.ck_cacheCountdownNum};
            for (int i = 0; i < chunks; ++i) engine.CK_UpdateCacheBox(), seen.push_back(engine.ck_cacheCountdownNum);
            return seen;
        };
        EXPECT_THAT(steps(12), ElementsAre(0, 0, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5, 5));
        EXPECT_THAT(steps(3), ElementsAre(5, 5, 5, 5));
    });
}

// ---- Saved games

TEST(GalSavedGame, ComesBackAsItWas) {
    // Saves a level that was changed in its map, its objects and the state of the game, then loads
    // it twice over a new game, once directly and once as the control panel does.
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    game.play([&] {
        engine.CK_NewGame();
        engine.ck_gameState.currentLevel = 1, engine.ck_gameState.difficulty = engine.D_Hard;
        engine.ck_gameState.zuvuScore = 123456, engine.ck_gameState.levelsDone[24] = 1;
        engine.ck_gameState.ck4_membersRescued() = 3;
        engine.CK_LoadLevel(true, true);
        engine.CA_SetTileAtPos(10, 10, 1, 7);
        CK_object &removed = engine.CK_GetNewObj(false), &fish = engine.CK_GetNewObj(false);
        CK_object &victim = engine.CK_GetNewObj(false);
        // Leaves a gap before the fish and the victim. When loading packs the objects together,
        // the victim lands elsewhere, and an offset copied unchanged into user4 would point to the
        // wrong object.
        engine.CK_RemoveObj(removed);
        fish.type = engine.CT4_Gulpfish, fish.user4 = int16_t(engine.CK_ConvertObjPointerTo16BitOffset(&victim));
        victim.type = engine.CT4_Schoolfish, victim.posX = 4711;
        engine.ck_zuvuObj->posX = 5000;
        engine.ck_zuvuState.platform = &victim;
        const int objects = engine.ck_numObjects;
        GalLib::FS_File file;
        ASSERT_TRUE(engine.CK_SaveGame(file));
        // The score takes two words; this is the lower one, 123456 - 65536 = 57920.
        EXPECT_EQ(word_at(file.data, 54), 123456 & 65535);
        // Saving drops the platform under him, as a pointer would mean nothing in the file.
        EXPECT_EQ(engine.ck_zuvuState.platform, nullptr);

        for (const bool from_panel : {false, true}) {
            if (from_panel) engine.CA_UpLevel();
            engine.CK_NewGame();
            engine.CK_LoadLevel(true, true);
            // Set after CK_NewGame and before loading, so that it is the value that loading has to
            // leave alone.
            engine.ck_gameState.jumpCheat = true;
            // The same file is read twice; without going back to its start, the second load would
            // begin where the first one ended.
            file.pos = 0;
            ASSERT_TRUE(engine.CK_LoadGame(file, from_panel));
            if (from_panel) engine.CA_DownLevel();
            EXPECT_EQ(engine.ca_mapOn, 1);
            EXPECT_EQ(engine.CA_TileAtPos(10, 10, 1), 7);
            EXPECT_EQ(engine.ck_numObjects, objects);
            EXPECT_EQ(engine.ck_zuvuObj->posX, 5000);
            EXPECT_EQ(engine.ck_gameState.zuvuScore, 123456);
            EXPECT_EQ(engine.ck_gameState.ck4_membersRescued(), 3);
            EXPECT_TRUE(engine.ck_gameState.jumpCheat) << "no file holds it";
            // The victim was made last and the fish just before it, so they are found at the end
            // of the list by their order. The old references can't be used once the level was
            // loaded anew.
            const CK_object *eaten = engine.CK_ConvertObj16BitOffsetToPointer(engine.ck_lastObject->prev->user4);
            EXPECT_EQ(eaten, engine.ck_lastObject) << "the fish still has the same victim";
            EXPECT_EQ(eaten->posX, 4711);
            EXPECT_EQ(engine.ck_scoreBoxObj->user1, -1);
        }
        GalLib::FS_File again;
        ASSERT_TRUE(engine.CK_SaveGame(again));
        EXPECT_EQ(again.data.size(), file.data.size());
    });
}

// CK_LoadGame has to check the whole file before it takes anything over: each damaged copy must be
// refused with the state hash as it was.
TEST(GalSavedGame, ADamagedOneChangesNothing) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    game.play([&] {
        engine.CK_NewGame();
        engine.ck_gameState.difficulty = engine.D_Easy;
        engine.CK_LoadLevel(true, true);
        GalLib::FS_File whole;
        ASSERT_TRUE(engine.CK_SaveGame(whole));
        // Makes the running game differ from the saved one. Otherwise a load that took over the
        // score and then failed would leave the same hash and go unnoticed.
        engine.ck_gameState.zuvuScore = 99;
        const uint64_t before = engine.state_hash();
        const auto refused = [&](const Bytes &bytes) {
            GalLib::FS_File file{bytes};
            return !engine.CK_LoadGame(file, false) && engine.state_hash() == before;
        };
        const auto changed = [&](size_t at, int value) {
            ByteWriter out;
            out.data = whole.data;
            out.put_u16(at, uint16_t(value));
            return out.data;
        };
        // Tries each length up to 7, then in growing steps: 9, 11, 13, 15, 18 and so on. The full
        // length is left out, since that file is good.
        for (size_t size = 0; size < whole.data.size(); size += 1 + size / 7)
            EXPECT_TRUE(refused(Bytes(whole.data.begin(), whole.data.begin() + std::ptrdiff_t(size)))) << size;
        EXPECT_TRUE(refused(changed(74 + 4, 98))) << "a level that doesn't exist";
        EXPECT_TRUE(refused(changed(78 + 4, 0))) << "no difficulty";
        EXPECT_TRUE(refused(changed(86, 2))) << "a plane too short";
        // The objects stand at the end of the file with 76 bytes each, and his record is the
        // first. Word n of it lies at zuvu + 2 * n.
        const size_t zuvu = whole.data.size() - 76 * size_t(engine.ck_numObjects);
        EXPECT_TRUE(refused(changed(zuvu + 2 * 14, 1))) << "an action that nobody knows";
        for (const size_t edge : {24u, 25u})
            EXPECT_TRUE(refused(changed(zuvu + 2 * edge, 65000))) << "a box larger than any map";
        Bytes crowd = changed(whole.data.size() - 4, 1);
        for (int i = 0; i < 100; ++i) crowd.insert(crowd.end(), crowd.end() - 76, crowd.end());
        EXPECT_TRUE(refused(crowd));
    });
}

struct Lots {  // always the same ones
    // A fixed start makes a failing round fail again in the same way. The product wraps at 32
    // bits, as unsigned numbers do.
    uint32_t lot = 7;
    size_t operator()(size_t limit) {
        lot = lot * 1664525 + 1013904223;
        // Drops the low 8 bits, which repeat after short periods in such a generator. The result
        // runs from 0 to limit - 1, so the limit must not be 0.
        return size_t(lot >> 8) % limit;
    }
};
int fuzz_rounds() {
    const char *const wanted = std::getenv("TOVA_FUZZ");
    // Text that isn't a number gives 0 rounds, and the tests that use it then fail, as they want
    // more results than that.
    return wanted ? std::atoi(wanted) : 40;
}

// Whatever a damaged file says, the game goes on or ends with a message.
template <class Engine>
void load_damaged_games() {
    Lots below;
    int loaded = 0;
    for (int round = 0; round < fuzz_rounds(); ++round) {
        GalGameOnPc<Engine> game;
        Engine &engine = game.engine;
        engine.after_startup = [&] {
            engine.CK_NewGame();
            // The rounds take levels 0, 1 and 2 in turn.
            engine.ck_gameState.currentLevel = int16_t(round % 3), engine.ck_gameState.difficulty = engine.D_Hard;
            engine.CK_LoadLevel(true, true);
            GalLib::FS_File file;
            engine.CK_SaveGame(file);
            const size_t records = file.data.size() - size_t(engine.ck_numObjects) * 76;
            for (int attempt = 0; attempt < 20; ++attempt) {
                // Each attempt starts from the whole file, so damage doesn't pile up from one to
                // the next.
                GalLib::FS_File damaged{file.data};
                for (size_t changes = 1 + below(6); changes > 0; --changes) {
                    // About half of the changes are bound to hit the object records; the others
                    // may fall anywhere in the file, records included.
                    const size_t from = below(2) ? records : 0;
                    // The right side of an assignment is worked out first, so the value is drawn
                    // before the place. Swapping the two would change what each round tests.
                    damaged.data[from + below(damaged.data.size() - from)] = uint8_t(below(256));
                }
                // A refused file needs no play. One that loads is played for 8 frames, since bad
                // values may show their effect only when the objects move and are drawn.
                if (!engine.CK_LoadGame(damaged, false)) continue;
                ++loaded;
                engine._start_play();
                for (int frame = 0; frame < 8; ++frame) engine._play_frame();
            }
        };
        engine.run();
    }
    // Out of 20 attempts a round, more than one on average has to load; for 40 rounds that is over
    // 40 of 800. Otherwise the test would hardly get beyond the refusals.
    EXPECT_GT(loaded, fuzz_rounds());
}

TEST(GalSavedGame, AnyBytesMayStandInIt) {
    load_damaged_games<GalZuvu4>();
    load_damaged_games<GalZuvu5>();
    load_damaged_games<GalZuvu6>();
}

// ---- Texts

TEST(GalText, PagesAreLaidOutByTheirCommands) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    // CacheLayoutGraphics has to run before PageLayout, as it goes through the whole text and
    // counts the pages. PageLayout then lays out one page and moves on to the next, so
    // help_cur_page is 1 after the first.
    const auto lay_out = [&](const std::string &text, int pages = 1) {
        engine.help_text = bytes_of(text);
        engine.CacheLayoutGraphics();
        EXPECT_EQ(engine.help_num_pages, pages);
        engine.PageLayout(true);
    };
    game.play([&] {
        const int face = engine.CK_CHUNKNUM("PIC_ZUVUTALK1");  // 48 x 64
        const std::string number = std::to_string(face);
        lay_out("\r\n^P\r\nOne\r\n^P\r\nTwo ^E", 2);
        EXPECT_EQ(engine.help_cur_page, 1);
        engine.PageLayout(true);
        EXPECT_EQ(engine.help_cur_page, 2);
        engine.BackPage(), engine.BackPage();
        // Going back must stop at the ^P itself: from there ^, P, \r and \n are four bytes, and
        // the O of "One" follows.
        EXPECT_EQ(engine.help_text[size_t(engine.help_ptr) + 4], 'O');
        EXPECT_EQ(engine.help_cur_page, 0);

        lay_out("^P\n^G20,16," + number + "\n^L 35 and 50\nx ^E");
        EXPECT_EQ(engine.help_line_startx[0], 10);
        EXPECT_EQ(engine.help_line_startx[1], 16 + 48 + 8);
        EXPECT_EQ(engine.help_line_startx[7], 72);
        EXPECT_EQ(engine.help_line_startx[8], 10);
        EXPECT_EQ(engine.us_printY, 30);
        EXPECT_GT(engine.us_printX, 50);
        // Commands work in small letters too. This picture is on the right, so it moves the end of
        // the lines instead, to 200 - 8 = 192. The huge number must end at the last line rather
        // than wrap around.
        lay_out("^p\n^g 0,200," + number + "\n^L 9999999999 5\n^E");
        EXPECT_EQ(engine.help_line_endx[5], 192);
        EXPECT_EQ(engine.us_printY, 180) << "no line lies below the last";

        const struct {
            std::string text, quit;
        } cases[] = {
            {"Hello^P\n^E", "PageLayout: Text not headed with ^P"},
            {"^P\n" + std::string(80, 'x') + "\n^E", "PageLayout: Word limit exceeded"},
            {"^P\n^G1,1,1\n^E", "tried to render a graphics chunk with invalid ID"},
            {"^P\nHello", "CacheLayoutGraphics: No ^E to terminate file!"},
            {"^P\n^G 1", "ParseNumber: read past the end of the text"},
        };
        for (const auto &c : cases) {
            // Each case ends its game with a message, so it gets one of its own while the outer
            // game stays in use.
            GalGameOnPc<GalZuvu4> other;
            other.play(
                [&] {
                    other.engine.help_text = bytes_of(c.text);
                    other.engine.CacheLayoutGraphics();
                    other.engine.PageLayout(false);
                },
                c.quit);
        }
    });
}

TEST(GalText, AnyLettersMayStandInIt) {
    Lots below;
    int read = 0;
    for (int round = 0; round < fuzz_rounds(); ++round) {
        GalGameOnPc<GalZuvu4> game;
        auto &engine = game.engine;
        engine.after_startup = [&] {
            const std::string picture = std::to_string(engine.CK_CHUNKNUM("PIC_ZUVUTALK1"));
            const std::vector<std::string> parts = {"^",
                                                    "\n",
                                                    "^P\n",
                                                    "^E",
                                                    "^C",
                                                    "^C7",
                                                    "^L 50,",
                                                    "^B1,2,3,4",
                                                    "\xFF",
                                                    "word ",
                                                    "70000",
                                                    "-5, ",
                                                    " ",
                                                    "^T9,9," + picture + ",2\n",
                                                    "^G" + std::to_string(below(300)) + ",200," + picture + "\n"};
            // Parts are drawn between a valid head and a valid end, so the rounds reach the
            // commands instead of failing at the frame of the text.
            std::string text = "^P\n";
            for (size_t i = below(60); i > 0; --i) text += parts[below(parts.size())];
            engine.help_text = bytes_of(text + "\n^E");
            engine.CacheLayoutGraphics();
            while (engine.help_cur_page < engine.help_num_pages) engine.PageLayout(true), ++read;
        };
        engine.run();
    }
    // Broken commands may end a round before a page is done, so half a page per round is enough;
    // for 40 rounds more than 20 must be laid out.
    EXPECT_GT(read, fuzz_rounds() / 2);
}

// Higher rows are narrower and further behind. The step is 688128 divided by the width and rounded
// down: 688128 / 320 = 2150 in the bottom row, 688128 / 40 = 17203 in the top one.
TEST(GalStory, LiesBackFromRowToRow) {
    const GalGame::StoryRows rows = GalGame::story_rows();
    const struct {
        size_t row;
        int width, behind, step;
    } cases[] = {{199, 320, 0, 2150},   {198, 318, 1, 2163},  {150, 250, 57, 2752},
                 {100, 180, 136, 3822}, {50, 110, 253, 6255}, {0, 40, 491, 17203}};
    for (const auto &c : cases) {
        EXPECT_EQ(rows[c.row].width, c.width) << c.row;
        EXPECT_EQ(rows[c.row].behind, c.behind) << c.row;
        EXPECT_EQ(rows[c.row].step, c.step) << c.row;
    }
    // Capitals begin at 32 and small letters follow at 58, so z is 58 + 25 = 83. The signs take 84
    // to 90, and the 7, which has no place of its own, comes out as 84 like the full stop.
    EXPECT_EQ(GalGame::CK_TranslateString("Az.,-\" !'7"), (std::string{32, 83, 84, 85, 86, 87, 88, 89, 90, 84}));
}

// ---- High scores

TEST(GalHighScores, TakeTheirPlace) {
    // Declared before the game, so it is destroyed after it and the folder is still there while
    // the game writes its files.
    TemporaryFolder folder;
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    engine.user_files.folder = folder.path;
    game.play([&] {
        // Submits a score to a fresh default table and returns its place from 0, or -1 if it
        // didn't get in; the table must then be unchanged. The keys are queued beforehand because
        // CK_SubmitHighScore waits for the name.
        const auto rank = [&](uint32_t score, int arg) {
            engine.CK_SetDefaultHighScores();
            const HighScores before = engine.ck_highScores;
            game.vm.add_key(game.vm.seconds() + 3, K::KEY_Z);
            game.vm.add_key(game.vm.seconds() + 4, K::KEY_ENTER);
            engine.CK_SubmitHighScore(score, arg);
            const auto mine = std::ranges::find(engine.ck_highScores, "z", &HighScore::name);
            if (mine == engine.ck_highScores.end()) {
                EXPECT_EQ(engine.ck_highScores, before);
                return -1;
            }
            EXPECT_EQ(mine->score, score);
            EXPECT_FALSE(engine.ck_inHighScores);
            return int(mine - engine.ck_highScores.begin());
        };
        EXPECT_EQ(rank(9000, 0), 2) << "behind an equal one";
        // With equal scores the second number decides: 1 puts the new entry before the old 9000,
        // while 0 put it behind.
        EXPECT_EQ(rank(9000, 1), 1);
        EXPECT_EQ(rank(3000, 0), -1);
    });
    EXPECT_TRUE(exists(join_path(folder.path, "CONFIG.CK4")));
}

}  // namespace

}  // namespace vedezu
