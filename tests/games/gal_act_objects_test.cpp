// What the levels and maps of Zuvu 4, 5 and 6 have in common: doors, items, platforms, turrets, what creatures do alike, and
// Zuvu on the world map.
#include "tests/support/gal_room.h"

namespace vedezu {

// Positions are counted in units, 256 to a tile, while spawning and the planes of the map count in
// tiles.
static constexpr int TILE = 256;

template <class Engine>
static void put(Engine &engine, CK_object &obj, int posX, int posY) {
    obj.posX = uint16_t(posX), obj.posY = uint16_t(posY);
    // The edges are kept apart from the position, so after a move by hand they must be set anew or
    // the checks would still see the old place.
    engine.CK_ResetClipRects(obj);
}

TEST(GalPlatforms, TurnAtMarksAndStayWhereTwoHoldThem) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        // Two marks in column 20 with one free row between them. A platform in that row has a mark
        // both above and below it.
        room.info(20, 10, 31), room.info(20, 12, 31);
        // Right and lower edges are the last unit inside. Going right from 19 * 256 - 19 = 4845,
        // the edge is at 4845 + 255 = 5100, 20 short of the mark at 5120. So the platform goes 20
        // units instead of 36 and turns there. Between two marks it doesn't move but still turns.
        const struct {
            const char *what;
            int direction, x, y;     // where its front edge lacks 20 units to the marked tile
            int stepX, stepY, then;  // of 36 units; the way it goes then
        } cases[] = {
            {"right", 1, 19 * TILE - 19, 10 * TILE, 20, 0, -1},
            {"left", 3, 21 * TILE + 20, 10 * TILE, -20, 0, 1},
            {"up", 0, 20 * TILE, 13 * TILE + 20, 0, -20, 1},
            {"down", 2, 20 * TILE, 10 * TILE - 384 - 19, 0, 20, -1},
            {"up, with a mark behind it", 0, 20 * TILE, 11 * TILE + 20, 0, 0, -1},
            {"down, with a mark behind it", 2, 20 * TILE, 12 * TILE - 384 - 19, 0, 0, 1},
            {"free", 1, 5 * TILE, 10 * TILE, 36, 0, 1},
        };
        for (const auto &c : cases) {
            SCOPED_TRACE(c.what);
            engine.CK_SpawnAxisPlatform(3, 3, c.direction, false);
            CK_object &platform = *engine.ck_lastObject;
            put(engine, platform, c.x, c.y);
            // The engine has one pair of these for all objects. The function leaves its step there
            // and doesn't move the platform, so what the last case left must go first.
            engine.ck_nextX = engine.ck_nextY = 0;
            engine.CK_AxisPlatform(platform);
            EXPECT_EQ(engine.ck_nextX, c.stepX);
            EXPECT_EQ(engine.ck_nextY, c.stepY);
            // Odd directions are level, 1 right and 3 left; even ones are upright, 0 up and 2
            // down.
            EXPECT_EQ(c.direction & 1 ? platform.xDirection : platform.yDirection, c.then);
        }
    });
}

TEST(GalPlatforms, OneThatFallsUnderZuvuComesBackToWhereItWas) {
    GalRoom<GalZuvu6> room(R"(
        %action CK_ACT_FallPlat0 1 1 1 Frame       0 0 0 0   0 CK_FallPlatSit  NULL NULL NULL
        %action CK_ACT_FallPlat1 2 1 1 Frame       0 0 0 0   0 CK_FallPlatFall NULL NULL NULL
        %action CK_ACT_FallPlat2 3 1 1 ScaledFrame 0 0 0 0 -16 CK_FallPlatRise NULL NULL NULL
    )");
    auto &engine = room.engine;
    room.play([&] {
        room.info(10, 20, 31);
        engine.CK_SpawnFallPlat(10, 8);
        CK_object &platform = *engine.ck_lastObject;
        const auto frame = [&] { room.next_frame(), engine.CK_RunAction(platform); };
        frame();
        EXPECT_EQ(platform.posY, 8 * TILE);
        // Being named here is all that tells the platform that Zuvu stands on it; he himself isn't
        // moved.
        engine.ck_zuvuState.platform = &platform;
        frame(), frame();
        // Two frames of 48 units bring it 96 down while it still counts as sitting. The third
        // frame makes it fall.
        EXPECT_EQ(platform.posY, 8 * TILE + 96);
        EXPECT_EQ(platform.currentAction, engine.CK_ACTION("CK_ACT_FallPlat0"));
        frame();
        EXPECT_EQ(platform.currentAction, engine.CK_ACTION("CK_ACT_FallPlat1"));
        for (int i = 0; i < 40; ++i) frame();
        // The lower edge is at 20 * 256 - 1 = 5119, the last unit above the marked row.
        EXPECT_EQ(platform.clipRects.unitY2, 20 * TILE - 1) << "it lies on the mark";
        // As long as he stands on it, it stays down; it begins to rise in the first frame after he
        // is gone.
        engine.ck_zuvuState.platform = nullptr;
        frame();
        EXPECT_EQ(platform.currentAction, engine.CK_ACTION("CK_ACT_FallPlat2"));
        for (int i = 0; i < 80; ++i) frame();
        // It must stop at exactly the height it was spawned at, 8 * 256 = 2048, and sit again, so
        // that it can fall another time.
        EXPECT_EQ(platform.posY, 8 * TILE);
        EXPECT_EQ(platform.currentAction, engine.CK_ACTION("CK_ACT_FallPlat0"));
    });
}

TEST(GalPlatforms, OneThatLosesItsTrackWaits) {
    GalRoom<GalZuvu5> room("%action CK5_ACT_purpleGoPlat 1 1 1 Frame 0 0 0 0 0 CK_GoPlatThink NULL NULL NULL");
    auto &engine = room.engine;
    room.play([&] {
        engine.CK_SpawnGoPlat(10, 10, 1, true);
        CK_object &platform = *engine.ck_lastObject;
        // It hangs a quarter of a tile, 64 units, to the right of its tile's corner, and keeps
        // that distance wherever it stops.
        EXPECT_EQ(platform.posX, 10 * TILE + 64);
        EXPECT_EQ(engine.CA_TileAtPos(10, 10, 2), 92);
        // The next tile gets a number that leads nowhere. The platform still reaches it, one tile
        // or 256 units on, and the remaining steps of the twenty must be 0.
        room.info(11, 10, 99);
        for (int i = 0; i < 20; ++i) {
            engine.ck_nextX = engine.ck_nextY = 0;
            engine.CK_GoPlatThink(platform);
            // No physics run here, so the test itself adds the step that the function left.
            platform.posX = uint16_t(platform.posX + engine.ck_nextX);
        }
        EXPECT_EQ(platform.posX, 11 * TILE + 64);
    });
}

TEST(GalPlatforms, TheSneakyOneRunsFromZuvusJump) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &zuvu = *engine.ck_zuvuObj;
        zuvu.gfxChunk = 1;
        // Zuvu must be near, at the same height, facing the platform and jumping. From the left
        // the reach ends between 256 + 1000 and 256 + 1030 units; 1600 units lower is too far. All
        // cases but the first and the last lack one of these.
        const struct {
            int distance, lower, facing;  // from the platform's corner to Zuvu's
            bool jumps, runs;
        } cases[] = {{-TILE - 1000, 0, 1, true, true},     {-TILE - 1030, 0, 1, true, false},
                     {-TILE - 1000, 0, -1, true, false},   {-TILE - 1000, 0, 1, false, false},
                     {-TILE - 1000, 1600, 1, true, false}, {TILE + 10, 0, -1, true, true}};
        for (const auto &c : cases) {
            SCOPED_TRACE(c.distance);
            engine.CK_SneakPlatSpawn(20, 10);
            CK_object &platform = *engine.ck_lastObject;
            put(engine, zuvu, 20 * TILE + c.distance, 10 * TILE + c.lower);
            zuvu.xDirection = int16_t(c.facing);
            // Falling isn't enough, though he is in the air then too: the platform looks for the
            // action of the jump.
            zuvu.currentAction = c.jumps ? engine.CK_ACTION("CK_ACT_zuvuJump1") : engine.CK_ACTION("CK_ACT_zuvuFall1");
            engine.CK_SneakPlatThink(platform);
            EXPECT_EQ(platform.currentAction == engine.CK_ACTION("CK_ACT_sneakPlatSneak"), c.runs);
            // It runs the way that Zuvu faces, which is away from him, since he must face it. One
            // that stays keeps direction 0.
            EXPECT_EQ(platform.xDirection, c.runs ? c.facing : 0);
        }
    });
}

TEST(GalDoors, OpenPictureByPicture) {
    GalRoom<GalZuvu5> room("%action CK_ACT_SecurityDoorOpen 1 0 0 Frame 0 0 0 0 0 CK_SecurityDoorOpen NULL NULL NULL");
    auto &engine = room.engine;
    room.play(
        [&] {
            for (int y = 0; y < 8; ++y)
                for (int x = 0; x < 4; ++x) room.tile(10 + x, 10 + y, 40 + y);
            CK_object &card_door = engine.CK_GetNewObj(false);
            // Doors keep their place in tiles, not in units, so 10 means the tile at column 10 and
            // row 10.
            card_door.posX = card_door.posY = 10;
            card_door.currentAction = engine.CK_ACTION("CK_ACT_SecurityDoorOpen");
            engine.CK_RunAction(card_door), engine.CK_RunAction(card_door);
            EXPECT_TRUE(card_door.listed);
            engine.CK_RunAction(card_door);
            EXPECT_FALSE(card_door.listed);
            // Three runs took 4 each from the tile numbers of the door: 43 - 12 = 31 in its lowest
            // row. The row beneath still has its 44. With the third run the door object is gone.
            EXPECT_EQ(room.tile(13, 13), 43 - 3 * 4);
            EXPECT_EQ(room.tile(13, 14), 44);

            CK_object &door = engine.CK_GetNewObj(false);
            // A user1 of 1 stands for a door of three tiles, rows 10 to 12. Opening adds 1 to
            // their numbers, 7 becoming 8, and leaves row 13 as it was.
            door.posX = 20, door.posY = 10, door.user1 = 1;
            room.tile(20, 12, 7);
            engine.CK_DoorOpen(door);
            EXPECT_EQ(room.tile(20, 10), 1);
            EXPECT_EQ(room.tile(20, 12), 8);
            EXPECT_EQ(room.tile(20, 13), 0);
            // With this height the engine must give up with the message that play is told to
            // expect, so the line after the call is never reached.
            door.user1 = 49;
            engine.CK_DoorOpen(door);
            FAIL() << "no door is so tall";
        },
        "Door too tall!");
}

TEST(GalItems, HaveTwoPicturesAndStopFallingOnTheGround) {
    GalRoom<GalZuvu6> room(R"(
        %int SPR_GEM_B1 20
        %action CK_ACT_item        1 0 0 UnscaledOnce 0 0 20 0 0 CK_PointItem   NULL NULL CK_ACT_item
        %action CK_ACT_fallingitem 2 0 0 Frame        0 0  0 0 0 CK_FallingItem NULL NULL NULL
    )");
    auto &engine = room.engine;
    room.play([&] {
        // Number 13 is refused without an object: the count stays at the two that were there
        // before.
        engine.CK_SpawnItem(10, 10, 13);
        EXPECT_EQ(engine.ck_numObjects, 2) << "there is no such item";
        engine.CK_SpawnItem(10, 10, 1);
        CK_object &gem = *engine.ck_lastObject;
        std::vector<int> pictures;
        // The picture is noted before the call, so the list begins with the one from spawning: 20,
        // then 21, then 20 again.
        for (int i = 0; i < 4; ++i) pictures.push_back(gem.gfxChunk), engine.CK_PointItem(gem);
        EXPECT_EQ(pictures, (std::vector{20, 21, 20, 21}));

        // Without clipping the floor wouldn't stop it, and it would never become a resting item
        // again.
        gem.clipped = engine.CLIP_normal;
        gem.currentAction = engine.CK_ACTION("CK_ACT_fallingitem");
        for (int i = 0; i < 60; ++i) room.next_frame(), engine.CK_RunAction(gem);
        EXPECT_EQ(gem.currentAction, engine.CK_ACTION("CK_ACT_item"));
        EXPECT_EQ(gem.clipRects.unitY2, RoomData::FLOOR * TILE - 1);
    });
}

template <class Engine>
static void shoot(int type, int active) {
    GalRoom<Engine> room;
    auto &engine = room.engine;
    room.play([&] {
        // Directions go round from up by way of right and down to left. Heights grow downwards, so
        // a shot upwards has speed -64.
        const int speeds[][2] = {{0, -64}, {64, 0}, {0, 64}, {-64, 0}};
        for (int direction = 0; direction < 4; ++direction) {
            engine.CK_TurretSpawn(10, 10, direction);
            // At the call the last object is the turret. By spawning the shot it becomes the shot,
            // which is why it is asked for again on the next line.
            engine.CK_TurretShoot(*engine.ck_lastObject);
            const CK_object &shot = *engine.ck_lastObject;
            EXPECT_EQ(shot.type, type);
            EXPECT_EQ(shot.active, active);
            EXPECT_EQ(shot.velX, speeds[direction][0]);
            EXPECT_EQ(shot.velY, speeds[direction][1]);
        }
    });
}

TEST(GalTurrets, ShootEachTheirWay) {
    shoot<GalZuvu4>(GalCK::CT4_EnemyShot, GalCK::OBJ_EXISTS_ONLY_ONSCREEN);
    shoot<GalZuvu5>(GalCK::CT5_EnemyShot, GalCK::OBJ_EXISTS_ONLY_ONSCREEN);
    // Here a shot stays active instead of existing just on the screen, so the expected state is
    // given with the type.
    shoot<GalZuvu6>(GalCK::CT6_EnemyShot, GalCK::OBJ_ACTIVE);
}

// ---- What creatures do alike

TEST(GalBehaviours, WalkersTurnAtWallsAndWhereTheirGroundEnds) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        // The sides are those of the tile that was met: one who walks right meets a tile's left
        // side. CK_BasicDrawFunc3 goes two steps back at a ledge and takes deadly ground, 9, for
        // one. A wall comes before a ledge and costs a single step in both functions.
        const struct {
            const char *what;
            int facing, top, right, left;  // what it met in its last step of 30 units
            int turned2, turned3;          // steps taken back by CK_BasicDrawFunc2 and 3; -1: it goes on
        } cases[] = {
            {"goes on", 1, 1, 0, 0, -1, -1},      {"wall ahead", 1, 1, 0, 1, 1, 1},
            {"wall behind", 1, 1, 1, 0, -1, -1},  {"wall ahead, to the left", -1, 1, 1, 0, 1, 1},
            {"ledge", 1, 0, 0, 0, 1, 2},          {"wall and ledge", 1, 0, 0, 1, 1, 1},
            {"deadly ground", 1, 9, 0, 0, -1, 2},
        };
        for (const auto &c : cases)
            for (const bool careful : {false, true}) {
                SCOPED_TRACE(c.what);
                CK_object &obj = engine.CK_GetNewObj(false);
                // With clipping on, the tiles of the room could change the sides that are set by
                // hand below.
                obj.clipped = engine.CLIP_not;
                put(engine, obj, 10 * TILE, 10 * TILE);
                obj.currentAction = engine.CK_ACTION("CK_ACT_NULL");
                obj.xDirection = int16_t(c.facing), obj.deltaPosX = int16_t(30 * c.facing);
                obj.topTI = int16_t(c.top), obj.rightTI = int16_t(c.right), obj.leftTI = int16_t(c.left);
                careful ? engine.CK_BasicDrawFunc3(obj) : engine.CK_BasicDrawFunc2(obj);
                const int steps = careful ? c.turned3 : c.turned2;
                EXPECT_EQ(obj.xDirection, steps < 0 ? c.facing : -c.facing);
                // A step is 30 units against the way it faced: at a ledge the careful one ends at
                // 2560 - 60 = 2500. The -1 of those that go on counts as no step.
                EXPECT_EQ(obj.posX, 10 * TILE - 30 * c.facing * std::max(steps, 0));
                EXPECT_LT(obj.timeUntillThink, 8);
                engine.CK_RemoveObj(obj);
            }
    });
}

TEST(GalBehaviours, SplintersBounceBySlopeUntilTheyAreSlow) {
    GalRoom<GalZuvu5> room;
    auto &engine = room.engine;
    room.play([&] {
        // On level ground half the speed is left: 64 down becomes 32 up. At a slant, -60 and 50,
        // half the sideways speed goes both ways, -30 and -30; nearly level, -80 and 20, a quarter
        // of it goes up, -20. Walls and ceilings turn and halve one speed and leave the other.
        const struct {
            int velX, velY, top, bottom, left, thenX, thenY;
            bool gone;
        } cases[] = {
            {0, 64, 1, 0, 0, 0, -32, false},                                           // straight down: half of it, up
            {0, 30, 1, 0, 0, 0, -15, true},                                            // too slow to bounce again
            {-80, 20, 1, 0, 0, -40, -20, false},                                       // nearly level, to the left
            {80, 20, 1, 0, 0, 40, -20, false},   {-60, 50, 1, 0, 0, -30, -30, false},  // slanting
            {0, 64, 4, 0, 0, 28, -14, false},                                          // a steep slope throws it aside
            {50, -40, 0, 1, 0, 50, 20, false},                                         // a ceiling
            {50, 10, 0, 0, 1, -25, 10, false},                                         // a wall
        };
        for (const auto &c : cases) {
            SCOPED_TRACE(std::to_string(c.velX) + ", " + std::to_string(c.velY));
            CK_object &obj = engine.CK_GetNewObj(false);
            put(engine, obj, 10 * TILE, 10 * TILE);
            obj.currentAction = engine.CK_ACTION("CK_ACT_NULL");
            obj.velX = int16_t(c.velX), obj.velY = int16_t(c.velY);
            obj.topTI = int16_t(c.top), obj.bottomTI = int16_t(c.bottom), obj.leftTI = int16_t(c.left);
            engine.CK_ShrapnelTileCol(obj);
            EXPECT_EQ(obj.velX, c.thenX);
            EXPECT_EQ(obj.velY, c.thenY);
            // A splinter that is too slow takes itself off the list, so being unlisted is the sign
            // that it is gone.
            EXPECT_EQ(!obj.listed, c.gone);
        }
    });
}

// Counts the calls instead of carrying them out, so one shot and one Zuvu serve for all cases.
struct Shooting : GalZuvu4 {
    int hits = 0, deaths = 0;
    void CK_ShotHit(CK_object &) override { ++hits; }
    void CK_KillZuvu() override { ++deaths; }
};

TEST(GalBehaviours, AStunnedCreatureHopsAndItsStarsTurn) {
    GalRoom<Shooting> room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &shot = engine.CK_GetNewObj(false);
        // The hop takes 24 from the speed, but no further than -48: 30 gives 6, -10 gives -34, and
        // -40 would give -64 and stops at -48.
        const struct { int velY, then; } cases[] = {{30, 6}, {-10, -34}, {-40, -48}};
        for (const auto &c : cases) {
            CK_object &slug = engine.new_creature(10, 10, GalZuvu4::CT4_Slug);
            // The 7 must be cleared by the stunning, or the stars would begin with a picture that
            // isn't theirs.
            slug.velY = int16_t(c.velY), slug.user2 = 7;
            engine.CK_StunCreature(slug, shot, engine.CK_ACTION("CK_ACT_NULL"));
            EXPECT_EQ(slug.velY, c.then);
            EXPECT_EQ(slug.type, GalZuvu4::CT4_StunnedCreature);
            // The type now says no more than that it is stunned, so what it was is kept in user4.
            EXPECT_EQ(slug.user4, GalZuvu4::CT4_Slug);
            std::vector<int> pictures;
            for (int frame = 0; frame < 16; ++frame) engine.CK_BasicDrawFunc4(slug), pictures.push_back(slug.user2);
            // The stars go round in ten frames, three with each of the first two pictures and four
            // with the last.
            EXPECT_EQ(pictures, (std::vector{0, 0, 0, 1, 1, 1, 2, 2, 2, 2, 0, 0, 0, 1, 1, 1}));
        }
        EXPECT_EQ(engine.hits, 3);
        shot.type = engine.CT_Stunner;
        // One of the two functions strikes a stunner's shot, as the hits rise from 3 to 4. Both
        // kill Zuvu, as the two deaths below show.
        engine.CK_DeadlyCol(shot, shot), engine.CK_LethalCol(shot, shot);
        EXPECT_EQ(engine.hits, 4);
        engine.CK_DeadlyCol(shot, *engine.ck_zuvuObj), engine.CK_LethalCol(shot, *engine.ck_zuvuObj);
        EXPECT_EQ(engine.deaths, 2);
    });
}

// ---- The world map

TEST(GalWorldMap, ZuvuEntersTheFirstLevelThatHeTouches) {
    GalRoom<GalZuvu6> room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &zuvu = *engine.ck_zuvuObj;
        engine.ck_gameState.mapPosX = 5 * TILE, engine.ck_gameState.mapPosY = 6 * TILE;
        engine.CK_SpawnMapZuvu(20, 20);
        EXPECT_EQ(zuvu.posX, 5 * TILE) << "where he was";
        // A remembered place at 0 means that there is none, and the tile given to the call is
        // used. The x alone decides: mapPosY still holds its 6 * 256.
        engine.ck_gameState.mapPosX = 0;
        engine.CK_SpawnMapZuvu(20, 20);
        EXPECT_EQ(zuvu.posX, 20 * TILE);

        // An entrance is 0xC000 plus the number of its level.
        room.info(20, 21, 0xC003), room.info(20, 20, 0xC000 + 19), room.info(19, 21, 0xC004);
        zuvu.gfxChunk = 1;
        // At 20 * 256 - 10 he covers parts of columns 19 and 20, and of rows 20 and 21. They are
        // searched row by row from the left: nothing, 19, then 4, so the 3 is never reached.
        put(engine, zuvu, 20 * TILE - 10, 20 * TILE + 5);
        engine.CK_MapZuvuStill(zuvu);
        EXPECT_EQ(engine.ck_gameState.levelState, engine.LS_Playing) << "he presses nothing";
        engine.ck_zuvuState.pogoIsPressed = true;
        engine.CK_MapZuvuStill(zuvu);
        EXPECT_EQ(engine.ck_gameState.levelState, engine.LS_LevelComplete);
        EXPECT_EQ(engine.ck_gameState.currentLevel, 4) << "19 is none, and 4 comes before 3 in the row";
        // His place is kept at the moment he enters, and CK_SpawnMapZuvu puts him there when the
        // map comes back.
        EXPECT_EQ(engine.ck_gameState.mapPosX, 20 * TILE - 10);
    });
}

TEST(GalWorldMap, ZuvuWalksWhereTheControlsSayUnlessSomethingLeadsHim) {
    GalRoom<GalZuvu4> room("%int SPR_MAPZUVU_WALK1_E 30 %int SPR_MAPZUVU_WALK1_N 40");
    auto &engine = room.engine;
    room.play([&] {
        CK_object &zuvu = *engine.ck_zuvuObj;
        engine.ck_inputFrame.dir = engine.IN_dir_East, engine.ck_inputFrame.xDirection = 1;
        std::vector<int> pictures;
        engine.CK_MapZuvuStill(zuvu), pictures.push_back(zuvu.gfxChunk);
        for (int i = 0; i < 3; ++i) engine.CK_MapZuvuWalk(zuvu), pictures.push_back(zuvu.gfxChunk);
        // Each way has its pictures in a row, the third of them for standing. He is still at 32 as
        // he sets out and then steps through 30, 32 and 31.
        EXPECT_EQ(pictures, (std::vector{32, 30, 32, 31}));
        EXPECT_EQ(zuvu.xDirection, 1);

        // While user3 runs down he keeps going east, though the controls already say north. The
        // sixth step is the first to obey them.
        zuvu.user3 = 18;  // for five steps
        engine.ck_inputFrame = {.yDirection = -1, .dir = GalConstants::IN_dir_North};
        for (int i = 0; i < 5; ++i) engine.CK_MapZuvuWalk(zuvu);
        EXPECT_EQ(zuvu.xDirection, 1);
        engine.CK_MapZuvuWalk(zuvu);
        EXPECT_EQ(zuvu.xDirection, 0);
        EXPECT_EQ(zuvu.yDirection, -1);
        engine.ck_inputFrame = {};
        engine.CK_MapZuvuWalk(zuvu);
        // Without a direction he stands still, but goes on looking north: 40 + 2 is the standing
        // picture of that way.
        EXPECT_EQ(zuvu.gfxChunk, 42);
        EXPECT_EQ(zuvu.currentAction, engine.CK_ACTION("CK_ACT_MapZuvuStart"));
    });
}

TEST(GalWorldMap, ATeleporterTakesZuvuWhereItsTileSays) {
    GalRoom<GalZuvu5> room;
    auto &engine = room.engine;
    room.play([&] {
        engine.ca_graphChunks.resize(3000), engine.ca_graphChunkNeeded.resize(3000);  // its tiles are 2687, 2688, 1063
        // The column is in the upper byte and the row in the lower: 40 * 256 + 15 leads to the
        // tile at column 40, row 15.
        room.info(10, 10, 40 << 8 | 15);
        CK_object &zuvu = *engine.ck_zuvuObj, &flag = engine.new_creature(42, 16, GalZuvu5::CT5_MapFlag);
        engine.ck_gameState.mapPosX = 10 * TILE + 100, engine.ck_gameState.mapPosY = 10 * TILE + 40;
        // The remembered place is used and not the 0, 0 given here, so he begins on the
        // teleporter's tile.
        engine.CK_SpawnMapZuvu(0, 0);
        // The flag sleeps beside the place where he will arrive. It must be awake afterwards, as
        // the view has moved there with him.
        flag.gfxChunk = 1, flag.active = engine.OBJ_INACTIVE;
        engine.CK_ResetClipRects(flag);
        engine.CK_AnimateMapTeleporter(10, 10);
        EXPECT_EQ(zuvu.posX, 40 * TILE);
        // He comes out at the top of row 15 and walks south, so at the end he is 270 to 284 units
        // below it.
        EXPECT_GE(zuvu.posY, 15 * TILE + 3 * 90);
        EXPECT_LT(zuvu.posY, 15 * TILE + 3 * 95);
        EXPECT_EQ(zuvu.user1, engine.IN_dir_South);
        EXPECT_EQ(room.tile(10, 10), 1063);
        // The tile where he comes out is changed just for the while and has its old number again
        // at the end.
        EXPECT_EQ(room.tile(40, 15), 0);
        EXPECT_EQ(flag.active, engine.OBJ_ACTIVE);
        EXPECT_TRUE(engine.CK_ObjectVisible(zuvu));
    });
}

TEST(GalWorldMap, AThrownFlagLandsWhereStandingOnesAre) {
    GalRoom<GalZuvu6> room;
    auto &engine = room.engine;
    room.play([&] {
        engine.ck_gameState.mapPosX = 11 * TILE, engine.ck_gameState.mapPosY = 13 * TILE;
        room.tile(20, 10, 50), room.tile(30, 10, 60);
        engine.CK_MapFlagSpawn(30, 10);
        EXPECT_EQ(room.tile(30, 10), 61) << "its socket";
        // A copy and not a reference, as the next spawn makes another object the last one. It
        // shows where a flag in its socket belongs.
        const CK_object standing = *engine.ck_lastObject;
        engine.CK_FlippingFlagSpawn(20, 10);
        CK_object &flag = *engine.ck_lastObject;
        // The throw begins one tile left of and one above Zuvu's remembered place: 11 and 13
        // become 10 and 12.
        EXPECT_EQ(flag.posX, 10 * TILE);
        EXPECT_EQ(flag.posY, 12 * TILE);
        flag.user3 = 21;
        engine.CK_MapFlagFall(flag);  // to point 12 of 30, of which 24 lead aside
        // Half of the way aside is done at point 12 of 24: 2560 + 2784 * 12 / 24 = 3952. In height
        // it is 3072 - 1056 * 12 / 30 - 512 = 3072 - 422 - 512 = 2138.
        EXPECT_EQ(flag.posX, 10 * TILE + (10 * TILE + 224) * 12 / 24);
        EXPECT_EQ(flag.posY, 12 * TILE - (2 * TILE + 416 + 128) * 12 / 30 - 512);
        for (int i = 0; i < 20; ++i) engine.CK_MapFlagFall(flag);
        // The standing flag is ten columns further right, so ten tiles less is the same place
        // within the tile. More frames than the flight needs must not carry the flag past it.
        EXPECT_EQ(flag.posX, standing.posX - 10 * TILE);
        engine.CK_MapFlagLand(flag);
        EXPECT_EQ(flag.posX, standing.posX - 10 * TILE);
        EXPECT_EQ(flag.posY, standing.posY);
        // The socket changes when the flag lands, from 50 to 51, while a flag that stands from the
        // beginning changes its own at once.
        EXPECT_EQ(room.tile(20, 10), 51);
    });
}

// ---- The score box

TEST(GalScoreBox, ShowsWhatItKnowsInAllFourPlaces) {
    static constexpr int TILES8 = 0, BOX = 20, WIDTH = 10, HEIGHT = 28;  // chunks; bytes and rows of the box
    GalRoom<GalZuvu4> room("%int SPR_SCOREBOX 20");
    room.data->gfx.offTiles8 = TILES8;
    room.data->sprite_table[BOX - 1] = {.width = WIDTH, .height = HEIGHT, .shifts = 4};
    auto &engine = room.engine;
    room.play([&] {
        // Each tile of 8 x 8 is filled with its number, in all colour planes.
        auto tiles = std::make_shared<ShiftedSprite>();
        // A tile takes 32 bytes, 8 rows in 4 planes. As they all hold its number, any one byte
        // found in the box tells which tile was drawn there.
        for (int tile = 0; tile < 108; ++tile) tiles->data.insert(tiles->data.end(), 32, uint8_t(tile));
        engine.ca_graphChunks[TILES8] = tiles;
        // Five parts of 10 * 28 bytes, the mask and four planes, from which the copies for the
        // four places are made.
        const auto box = std::make_shared<ShiftedSprite>(*shift_sprite(Bytes(WIDTH * HEIGHT * 5), WIDTH, HEIGHT, 4));
        engine.ca_graphChunks[BOX] = box;
        const auto shown = [&](int row, int column, int cells) {
            std::string text;
            for (int cell = 0; cell < cells; ++cell) {
                // Skips the mask and three planes, 1120 bytes, and reads from the last plane of
                // the first copy: row 4, column 1 is byte 1120 + 41 = 1161. Tile 42 is the digit
                // 0, as 42 + 6 is its character code, and 41 is the blank.
                const uint8_t tile = box->data[size_t(WIDTH * HEIGHT * 4 + row * WIDTH + column + cell)];
                text += tile == 41 ? '.' : char(tile + 6);
            }
            return text;
        };

        engine.ck_scoreBoxEnabled = true;
        engine.CK_DemoSignSpawn();
        // Numbers stand at the right with blanks before them, and 0 still shows a digit. What
        // doesn't fit is shown as all nines: 120 shots as 99. The cases share one box, so old
        // digits must be overwritten by blanks.
        const struct {
            int score, lives, shots;
            const char *texts[3];
        } cases[] = {{700, 7, 120, {"......700", ".7", "99"}},
                     {123456789, 12, 0, {"123456789", "12", ".0"}},
                     {2000000000, 99, 9, {"999999999", "99", ".9"}}};
        for (const auto &c : cases) {
            engine.ck_gameState.zuvuScore = c.score;
            engine.ck_gameState.numLives = int16_t(c.lives), engine.ck_gameState.numShots = int16_t(c.shots);
            engine.CK_UpdateScoreBox(*engine.ck_scoreBoxObj);
            EXPECT_EQ(shown(4, 1, 9), c.texts[0]);
            EXPECT_EQ(shown(20, 3, 2), c.texts[1]);
            EXPECT_EQ(shown(20, 8, 2), c.texts[2]);
            // Shifting the changed box once more must give the same bytes. If the new digits were
            // drawn into the first copy alone, the other three would differ here.
            const ShiftedSprite fresh = *shift_sprite(box->data, WIDTH, HEIGHT, 4);
            EXPECT_EQ(box->data, fresh.data) << "the copies for places between two bytes";
        }
    });
}

}  // namespace vedezu
