// Zuvu under water and on Zuvu 4's world map, and who talks to him.
#include <set>

#include "tests/support/gal_creature_room.h"
#include "tests/support/gal_game.h"

namespace vedezu {

// Positions are counted in 256 units to a tile, so 10 * TILE is the edge of the tenth column or
// row.
static constexpr int TILE = 256;
using Game = GalZuvu4;
using GalZuvu4Room = GalCreatureRoom<GalZuvu4>;

TEST(GalZuvu4Map, ZuvuSwims) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &zuvu = *engine.ck_zuvuObj;
        engine.CK4_SpawnScubaZuvu(20, 10);
        // Runs his action in frames of 3 tics: swim(240) is 80 frames and swim(3) a single one.
        const auto swim = [&](int tics) {
            for (; tics > 0; tics -= 3) {
                room.next_frame();
                engine.CK_RunAction(zuvu);
            }
        };
        swim(240);
        EXPECT_TRUE(zuvu.velY == 4 || zuvu.velY == 5) << "he sinks slowly";
        EXPECT_TRUE(zuvu.velX == 0 || zuvu.velX == 1);
        // A bubble comes about every 63 tics, which makes 3 in 240, give or take one.
        EXPECT_NEAR(room.count(Game::CT_Friendly), 240 / 63, 1) << "bubbles";

        engine.ck_inputFrame.xDirection = 1;
        // Pressed now and not marked as pressed before, the button counts as a new stroke.
        engine.ck_zuvuState.jumpIsPressed = true;
        swim(3);
        EXPECT_GE(zuvu.velX, 17);
        EXPECT_EQ(room.doing(zuvu), "ZuvuSwimFast0");
        swim(60);
        EXPECT_EQ(room.doing(zuvu), "ZuvuSwim0") << "holding the button is no second stroke";
        // Clearing the mark does what letting go would do, so the same button counts again.
        engine.ck_zuvuState.jumpWasPressed = false;
        swim(3);
        EXPECT_EQ(room.doing(zuvu), "ZuvuSwimFast0");

        CK_object &member = room.spawned(&Game::CK4_SpawnCouncilMember);
        // The touch is called directly, with no need for him to swim there.
        engine.CK4_ZuvuSwimCol(zuvu, member);
        EXPECT_EQ(engine.ck_gameState.levelState, Game::LS_CouncilRescued);
    });
}

TEST(GalZuvu4Map, OnTheWorldMap) {
    constexpr int SHORE = 50;  // and the next three: north, east, south, west
    GalZuvu4Room room;
    // The four tiles have no solid edges and differ only in the shore flag.
    for (int side = 0; side < 4; ++side) room.data->edges(SHORE + side, 0, 0, 0, 0, Game::MF_WaterN + side);
    auto &engine = room.engine;
    room.play([&] {
        CK_object &zuvu = *engine.ck_zuvuObj;
        // Without the wetsuit he isn't let into the water.
        engine.ck_gameState.ck4_wetsuit() = 1;
        room.zuvu_at(10 * TILE, 10 * TILE);
        for (int side = 0; side < 4; ++side) {
            room.tile(10, 10, SHORE + side);
            // Directions are counted in eighths clockwise from 0 for north. The way in is opposite
            // to the shore's side, so the north shore, side 0, gives 4, which is south.
            const int into_water = (std::array{4, 6, 0, 2})[size_t(side)];
            zuvu.user3 = 0;
            zuvu.currentAction = engine.CK_ACTION("CK_ACT_MapZuvuWalk0");
            engine.CK4_MapMiscFlagsCheck(zuvu);
            EXPECT_EQ(zuvu.user1, into_water);
            EXPECT_EQ(room.doing(zuvu), "MapZuvuSwim0");
            // user3 holds the rest of the push away from the shore. It must last exactly three
            // thinks and then give him back to the player.
            for (int thinks = 0; thinks < 3; ++thinks) {
                EXPECT_NE(zuvu.user3, 0);
                engine.CK4_MapZuvuSwim(zuvu);
            }
            EXPECT_EQ(zuvu.user3, 0);
            // Each direction has two pictures that alternate, and halving the number makes both
            // the same.
            EXPECT_EQ(zuvu.gfxChunk / 2, (std::array{142, 143, 140, 141})[size_t(side)]);
            // The same tile met while swimming leads out again, the opposite way: 4 becomes (4 +
            // 4) % 8 = 0.
            engine.CK4_MapMiscFlagsCheck(zuvu);
            EXPECT_EQ(zuvu.user1, (into_water + 4) % 8) << "back on land";
            EXPECT_EQ(room.doing(zuvu), "CK_ACT_MapZuvuStart");
        }

        zuvu.user1 = 4, zuvu.velX = 10, zuvu.velY = -5;  // the foot's ride: 4 of these 3 + 3 tics
        engine.CK4_MapZuvuFoot(zuvu);
        // The first call uses 3 of the 4 tics, 3 * 10 = 30. The second has one left and moves only
        // 10, so the ride ends exactly where it should.
        EXPECT_EQ(engine.ck_nextX, 30);
        engine.CK4_MapZuvuFoot(zuvu);
        EXPECT_EQ(engine.ck_nextX, 10);
        EXPECT_EQ(engine.ck_nextY, -5);
        EXPECT_EQ(room.doing(zuvu), "CK_ACT_MapZuvuStart");

        CK_object &mirage = room.spawned(&Game::CK4_SpawnZerivuz, 8, 8);
        engine.CK4_Zerivuz0(mirage);
        EXPECT_EQ(room.doing(mirage), "Zerivuz7") << "Zuvu stands there";
    });
}

// Whoever has crossed a shore goes where he likes: it neither holds him nor sends him back.
TEST(GalZuvu4Map, ZuvuTurnsAsideOnceHeHasCrossedTheShore) {
    constexpr int SHORE_ROW = 14;
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    // Sends him one way and returns whether he swims at the end. dir and the two axes describe the
    // same direction and must agree.
    const auto go = [&](int direction, int x, int y) {  // for two seconds, or until he has crossed it
        CK_object &zuvu = *engine.ck_zuvuObj;
        const auto swims = [&] { return zuvu.currentAction == engine.CK_ACTION("CK4_ACT_MapZuvuSwim0"); };
        const bool swam = swims();
        engine.ck_inputFrame.dir = int16_t(direction);
        engine.ck_inputFrame.xDirection = int16_t(x), engine.ck_inputFrame.yDirection = int16_t(y);
        // 70 frames of 2 tics are 140 tics, or two seconds. A change between walking and swimming
        // ends it early, before he can cross again.
        for (int frame = 0; frame < 70 && swims() == swam; ++frame) {
            engine.SD_SetSpriteSync(2);
            engine.CK_RunAction(zuvu);
            engine.CK4_MapMiscFlagsCheck(zuvu);
        }
        return swims();
    };
    game.play([&] {
        engine.CK_LoadLevel(true, true);
        engine.ck_gameState.ck4_wetsuit() = 1;
        // The tile's number isn't fixed here, so it is looked up by its flag.
        int shore = 0;  // land above it, water below
        while (engine.TI_ForeMisc(shore) != Game::MF_WaterN) ++shore;
        // Ten rows are laid across the whole width with the shore in the middle, so nothing else
        // stands in his way.
        for (int y = SHORE_ROW - 5; y < SHORE_ROW + 5; ++y)
            for (int x = 0; x < engine.ca_mapWidth; ++x) engine.CA_SetTileAtPos(x, y, 1, y == SHORE_ROW ? shore : 0);
        // The start moves down one unit at a time over 24 units, so that he meets the shore at
        // different points within his step.
        for (int start = 0; start < 24; ++start) {
            SCOPED_TRACE(start);
            engine.ck_gameState.mapPosX = 5 * TILE;
            engine.ck_gameState.mapPosY = uint16_t((SHORE_ROW - 2) * TILE + start);
            // The spawn is given 0, 0, so the place comes from the saved map position, two rows
            // above the shore.
            engine.CK_SpawnMapZuvu(0, 0);
            EXPECT_TRUE(go(GalConstants::IN_dir_South, 0, 1));
            EXPECT_TRUE(go(GalConstants::IN_dir_East, 1, 0)) << "along the coast";
            EXPECT_FALSE(go(GalConstants::IN_dir_North, 0, -1));
            EXPECT_FALSE(go(GalConstants::IN_dir_East, 1, 0)) << "on land";
        }
        // Ends the run, which would otherwise go on into the game itself.
        engine.Quit("");
    });
}

TEST(GalZuvu4Map, PeopleTalkUntilAKeyAndGiveTheLevelBack) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    const struct {
        // A pointer to a method lets one loop show all the talks.
        void (GalZuvu4::*show)();
        int windows;
    } cases[] = {{&Game::CK4_ShowPrincessMessage, 3},
                 {&Game::CK4_ShowJanitorMessage, 5},
                 {&Game::CK4_ShowCantSwimMessage, 1},
                 {&Game::CK4_ShowWetsuitMessage, 2},
                 {&Game::CK4_ShowCouncilMessage, 3}};
    engine.after_startup = [&] {
        engine.CK_NewGame();
        engine.ck_gameState.currentLevel = 1;
        engine.CK_LoadLevel(true, true);
        for (const auto &c : cases) {
            const double began = game.vm.seconds();
            std::set<std::vector<uint8_t>> seen;
            // A talk returns only when it is over, so its keys and samples are queued beforehand:
            // the picture of each window is taken half a second before the key that closes it.
            for (int i = 0; i < c.windows; ++i) {
                game.vm.add_key(began + 2 * i + 2, GalConstants::KEY_SPACE);
                game.at(began + 2 * i + 1.5, [&] { seen.insert(game.shown().rgba); });
            }
            (engine.*c.show)();
            // A set keeps equal pictures once, so the count is right only if each window looked
            // different.
            EXPECT_EQ(int(seen.size()), c.windows);
            // For three windows this is 6 s. A key that closed two of them, or none, would change
            // the time.
            EXPECT_NEAR(game.vm.seconds(), began + 2 * c.windows, 0.5);
            // The graphics a talk needs are cached one level up, and that level has to be given
            // back.
            EXPECT_EQ(engine.ca_levelnum, 0);
        }
        // Only the council's message counts a rescued member.
        EXPECT_EQ(engine.ck_gameState.ck4_membersRescued(), 1);
    };
    engine.run();
    EXPECT_EQ(engine.quit_message, "");
}

// In a large level there is hardly any memory left, and a face pushes out what comes first.
TEST(GalZuvu4Map, TheScoreIsStillThereAfterATalk) {
    GalGameOnPc<GalZuvu4> game;
    auto &engine = game.engine;
    engine.after_startup = [&] {
        engine.CK_NewGame();
        engine.ck_gameState.currentLevel = 0;
        engine.CK_LoadLevel(true, true);
        // The numbers are drawn into the sprite in memory. If the sprite were merely loaded again
        // after being pushed out, they would be gone.
        const auto score_box = [&] {
            engine.CK_UpdateScoreBox(*engine.ck_scoreBoxObj);
            return engine.CA_GetGrChunk(engine.CK_CHUNKNUM("SPR_SCOREBOX"))->data;
        };
        const Bytes before = score_box();
        // Failing to get memory is expected here, so it mustn't end the engine. It is made fatal
        // again before the talk.
        engine.mm.fatal = false;
        int filler = 1000;
        // Blocks from 512 KB down to 16 bytes are taken, each size until none fits, so even small
        // gaps are filled. A new number for each makes them separate blocks.
        for (int bytes = 1 << 19; bytes >= 16; bytes /= 2)
            while (engine.mm.get({MemoryKey::SCREEN, filler}, bytes)) ++filler;
        engine.mm.fatal = true;
        game.vm.add_key(game.vm.seconds() + 2, GalConstants::KEY_SPACE);
        engine.CK4_ShowCantSwimMessage();
        // The box is updated first, as play would do, and must then match the earlier copy byte
        // for byte.
        EXPECT_TRUE(score_box() == before);
    };
    engine.run();
    EXPECT_EQ(engine.quit_message, "");
}

}  // namespace vedezu
