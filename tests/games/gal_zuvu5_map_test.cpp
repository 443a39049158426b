// Zuvu 5's world map, its purple platforms, and the end without an ending.
#include "tests/support/gal_creature_room.h"
#include "tests/support/gal_game.h"

namespace vedezu {

// Drives the Zuvu 5 engine through its world map and its finale and compares positions, door tiles
// and the picture with fixed numbers. The first three tests put tiles and info marks into a small
// room and call engine functions directly inside room.play. The last one runs the whole game and
// hooks in after startup. TILE units make one tile, so a column or row times TILE is a position.
static constexpr int TILE = 256;
using Game = GalZuvu5;
using GalZuvu5Room = GalCreatureRoom<GalZuvu5>;

TEST(GalZuvu5Map, PurplePlatformsTurnAtMarksBesideThem) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        room.info(21, 6, 31), room.info(21, 16, 31);  // the column to the right of its own
        engine.CK_SpawnAxisPlatform(20, 10, 0, true);
        CK_object &platform = *engine.ck_lastObject;
        int top = 65535, bottom = 0;
        for (int frame = 0; frame < 300; ++frame) {
            room.live(platform);
            top = std::min<int>(top, platform.clipRects.unitY1),
            bottom = std::max<int>(bottom, platform.clipRects.unitY2);
        }
        // The platform keeps between its marks: its top edge gets to 7 * 256, right under the mark
        // in row 6, and its bottom edge to 16 * 256, where row 16 begins.
        EXPECT_EQ(top, 7 * TILE);
        EXPECT_EQ(bottom, 16 * TILE);
    });
}

TEST(GalZuvu5Map, DoorsOfTheMapOpenAsTheGameGoesOn) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        engine.ca_mapOn = 0, engine.ca_mapHeight = 110;
        for (Words &plane : engine.CA_mapPlanes) plane.assign(size_t(RoomData::WIDTH * 110), 0);
        // Six pictures of two by two tiles, numbered 50 (columns 0 and 1) to 55 (columns 10 and
        // 11), so a door's tile less 50 tells which picture it got.
        for (int x = 0; x < 12; ++x) room.tile(x, 0, 50 + x / 2), room.tile(x, 1, 50 + x / 2);
        const auto door = [&](int x, int y) { return room.tile(x + 1, y + 1) ? room.tile(x, y) - 50 : -1; };
        const struct {
            int row;
            bool fuses;
            int d76, d55, d55b, d30;  // 0 closed, 5 open, -1 as it was
        } cases[] = {{90, true, -1, -1, 5, -1}, {90, false, -1, -1, -1, -1}, {74, false, 0, 5, -1, -1},
                     {40, true, 0, 5, 5, -1},   {39, true, 0, 5, -1, -1},    {38, true, 0, 5, -1, 5},
                     {101, true, 0, 5, 5, 5}};
        for (const auto &c : cases) {
            SCOPED_TRACE(c.row);
            // Clearing each door's lower right tile makes door() give -1 unless this scan draws
            // the door anew; otherwise the last case's picture would still count.
            for (const auto &[x, y] : {std::pair{24, 76}, {22, 55}, {26, 55}, {24, 30}}) room.tile(x + 1, y + 1, 0);
            // Without the fuses, level 8 alone stays undone while the other three hold 1, so three
            // out of four must not open anything.
            for (const size_t level : {4, 6, 8, 10}) engine.ck_gameState.levelsDone[level] = c.fuses ? 14 : level != 8;
            room.info(5, c.row, 3);
            engine.CK5_ScanInfoLayer();
            room.info(5, c.row, 0);
            EXPECT_EQ(door(24, 76), c.d76);
            EXPECT_EQ(door(22, 55), c.d55);
            EXPECT_EQ(door(26, 55), c.d55b);
            EXPECT_EQ(door(24, 30), c.d30);
        }
        // Both marks are on the map, and the saved position is row 20, yet in this level state
        // mark 26 at (8, 105) decides where he appears.
        room.info(5, 20, 3), room.info(8, 105, 26);
        engine.ck_gameState.mapPosX = engine.ck_gameState.mapPosY = 20 * TILE;
        engine.ck_gameState.levelState = Game::LS_TeleportToDurura;
        engine.CK5_ScanInfoLayer();
        EXPECT_EQ(engine.ck_zuvuObj->posX, 8 * TILE);
        EXPECT_EQ(engine.ck_zuvuObj->posY, 105 * TILE);
    });
}

TEST(GalZuvu5Map, LiftsTakeZuvuUpAndDown) {
    GalZuvu5Room room("%int SPR_MAPZUVU_WALK1_S 10\n");
    room.data->edges(50, 0, 0, 0, 0, Game::MISCFLAG_LEFTELEVATOR);
    auto &engine = room.engine;
    int behind_doors = 0, stands = 0;  // a height; so often the clock found him standing there
    // The old handler is copied into the lambda before the assignment replaces it, so the clock
    // still runs and the count comes on top.
    room.vm.int8 = [&, tick = room.vm.int8] {
        tick();
        const CK_object *zuvu = engine.ck_zuvuObj;
        stands += zuvu && zuvu->posY == behind_doors && zuvu->sde && zuvu->sde->chunk == 12;
    };
    room.play([&] {
        // The first two rides belong together: one ends at (26, 6), just below the lift at (26,
        // 5), which leads back to (10, 21). The third stays in its column.
        const struct { int x, y, toX, toY; } rides[] = {{10, 20, 26, 6}, {26, 5, 10, 21}, {30, 8, 30, 18}};
        for (const auto &ride : rides) {
            SCOPED_TRACE(ride.x);
            CK_object &zuvu = *engine.ck_zuvuObj;
            engine.ck_gameState.mapPosX = uint16_t(ride.x * TILE + 30),
            engine.ck_gameState.mapPosY = uint16_t(ride.y * TILE);
            engine.CK_SpawnMapZuvu(0, 0);
            engine.CK_CentreCamera(zuvu);
            room.tile(ride.x, ride.y, 50);
            // Target column in the high byte, 128 plus the row behind the doors in the low one:
            // for (26, 6) that is 26 << 8 | 128 | 5. He comes to rest one row lower.
            room.info(ride.x, ride.y, ride.toX << 8 | 128 | (ride.toY - 1));
            engine.CK5_MapMiscFlagsCheck(zuvu);
            EXPECT_EQ(room.doing(zuvu), "MapZuvuElevator");
            behind_doors = (ride.toY - 1) * TILE, stands = 0;
            int frames = 0;
            for (; room.doing(zuvu) == "MapZuvuElevator" && frames < 200; ++frames) {
                engine.SD_SetSpriteSync(2);  // short steps: the first ones still lie on the lift
                engine.CK_RunAction(zuvu);
                engine.CK5_MapMiscFlagsCheck(zuvu);
            }
            EXPECT_LT(frames, 200);
            EXPECT_EQ(zuvu.posX, ride.toX * TILE);
            EXPECT_EQ(zuvu.posY, ride.toY * TILE);
            EXPECT_EQ(zuvu.clipped, Game::CLIP_normal);
            EXPECT_GT(stands, 10) << "until the doors are open";
            room.tile(ride.x, ride.y, 0);
        }
    });
}

// ---- The end without an ending

TEST(GalZuvu5Map, TheStationExplodesAlikeEachTime) {
    GalGameOnPc<GalZuvu5> game;
    auto &engine = game.engine;
    std::vector<int> stars;
    std::vector<double> took;
    engine.after_startup = [&] {
        engine.CA_LoadAllSounds();
        for (const bool impatient : {false, false, true}) {
            const double start = game.vm.seconds();
            // Both the look at the screen and the keys have to be scheduled first, because the
            // explosion returns only when it is over.
            game.at(start + 5, [&] {
                const Picture shown = game.shown();
                int white = 0;
                for (int y = 0; y < 200; ++y)
                    for (int x = 0; x < 320; ++x) white += shown.at(x, y)[0] == 255 && shown.at(x, y)[2] == 255;
                stars.push_back(white);
            });
            // The key at 2 seconds skips the stars before the count at 5, and the one at 6 ends
            // the rest, hence about 6 seconds in all.
            if (impatient) game.vm.add_key(start + 2, Game::KEY_SPACE), game.vm.add_key(start + 6, Game::KEY_SPACE);
            engine.CK5_ExplodeVedezu();
            took.push_back(game.vm.seconds() - start);
        }
        engine.Quit("");
    };
    engine.run();
    EXPECT_GT(stars.at(0), 1000);
    EXPECT_GT(stars.at(1), 1000) << "in the same run, too";
    EXPECT_EQ(stars.at(2), 0) << "a key leads past them";
    EXPECT_NEAR(took.at(0), 31, 1) << "nobody pressed anything";
    EXPECT_NEAR(took.at(2), 6, 0.5);
}

}  // namespace vedezu
