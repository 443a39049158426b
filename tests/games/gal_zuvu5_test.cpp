// Who walks and flies in Zuvu 5, and what each does with Zuvu, his shots and the ground.
#include "tests/support/gal_creature_room.h"

namespace vedezu {

static constexpr int TILE = 256, GROUND = RoomData::FLOOR * TILE;
static constexpr int POLE = 40, COMPUTER = 41, HOLE = 42;  // tiles
using Game = GalZuvu5;

// Adds the three special tiles before a test starts. HOLE carries the pole flag like POLE but has
// edge values too, since it stands in a floor row where a pole passes through.
class GalZuvu5Room : public GalCreatureRoom<GalZuvu5> {
public:
    GalZuvu5Room() {
        data->edges(POLE, 0, 0, 0, 0, Game::MISCFLAG_POLE);
        data->edges(COMPUTER, 0, 0, 0, 0, Game::MISCFLAG_COMPUTER);
        data->edges(HOLE, 17, 0, 17, 0, Game::MISCFLAG_POLE);
    }
};

// ---- Who walks

TEST(GalZuvu5, SparkysChargeAtWhomTheySee) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &sparky = room.spawned(&Game::CK5_SpawnSparky);
        // Offsets are mirrored by side, so a negative dx means ahead of it whichever way it looks.
        // Height counts from -256 up to 255; -257 and 256 are already out. Straight on top of it,
        // at dx 0, he goes unseen, while 3000 units ahead isn't too far.
        const struct {
            int dx, dy;
            bool seen;
        } cases[] = {{-10, 0, true},     {0, 0, false},      {10, 0, false},   {-10, -256, true},
                     {-10, -257, false}, {-3000, 255, true}, {-10, 256, false}};
        for (const auto &c : cases)
            for (const int side : {-1, 1}) {
                SCOPED_TRACE(c.dx * side);
                // Seeing him changes the action, so each case has to start from the search again.
                sparky.currentAction = room.action("SparkySearch0");
                room.zuvu_at(sparky.posX - side * c.dx, sparky.posY + c.dy);
                side < 0 ? engine.CK5_SparkySearchLeft(sparky) : engine.CK5_SparkySearchRight(sparky);
                EXPECT_EQ(room.doing(sparky) == "SparkyPrepCharge0", c.seen);
                EXPECT_TRUE(!c.seen || sparky.xDirection == side);
            }
        // user1 counts the calls down: with 3, two calls leave the action as it is and the third
        // starts the charge.
        sparky.currentAction = room.action("SparkyPrepCharge0"), sparky.user1 = 3;
        for (const char *then : {"SparkyPrepCharge0", "SparkyPrepCharge0", "SparkyCharge0"})
            EXPECT_EQ(room.after(sparky, &Game::CK5_SparkyPrepareCharge).first, then);

        // It runs until its ground ends, and turns there.
        room.put(sparky, 20 * TILE, GROUND - 384);
        // The gap starts at column 30, ten tiles from the start at column 20. At 96 units a frame
        // that takes 2560 / 96, about 26 frames.
        for (int y = 24; y < 28; ++y) room.tile(30, y, 0), room.tile(31, y, 0);
        sparky.xDirection = 1;
        int frames = 0;
        while (room.doing(sparky) != "SparkyTurn0" && frames < 100) room.live(sparky), ++frames;
        EXPECT_NEAR(frames, 10 * TILE / 96, 2);
        EXPECT_EQ(sparky.xDirection, -1);
        // Still on the ground after turning, so it didn't run over the edge.
        EXPECT_EQ(sparky.topTI, 1);
        engine.CK5_SparkyCol(sparky, room.shot());
        EXPECT_EQ(sparky.type, Game::CT5_StunnedCreature);
    });
}

TEST(GalZuvu5, AmptonsTypeAndClimbPolesThroughFloors) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &ampton = room.spawned(&Game::CK5_SpawnAmpton);
        // Puts it back on the floor in its walking action, takes one step, and returns the action
        // that follows with the number of bytes used. An empty list leaves the bytes alone, for
        // steps that shouldn't draw one.
        const auto walk = [&](int x, std::initializer_list<std::pair<int, int>> bytes) {
            room.put(ampton, x, GROUND - 384);
            ampton.currentAction = room.action("Ampton1");
            if (bytes.size()) room.next_bytes(bytes);
            return room.after(ampton, &Game::CK5_AmptonWalk);
        };
        // Its position is 384 units, one and a half tiles, above the floor, so its top lies in row
        // FLOOR - 2 and head + 2 is the floor row itself.
        const int head = RoomData::FLOOR - 2;  // its top row; its feet are in the next one
        room.tile(21, head, COMPUTER);
        EXPECT_EQ(walk(20 * TILE, {}), (std::pair<std::string, int>{"Ampton1", 0})) << "exactly on a tile";
        EXPECT_EQ(walk(20 * TILE + 64, {}), (std::pair<std::string, int>{"AmptonComp0", 0}));

        // A first byte up to 195 takes the pole and 196 passes it by. The second is drawn only
        // when the pole leads both ways: up to 127 means down, from 128 up. A pole that leads
        // nowhere costs one byte and changes nothing.
        const struct {
            bool above, below;
            std::initializer_list<std::pair<int, int>> bytes;
            int way;
        } cases[] = {{true, false, {{0, 195}}, -1},         {false, true, {{0, 195}}, 1},
                     {true, true, {{0, 195}, {0, 127}}, 1}, {true, true, {{0, 195}, {128, 255}}, -1},
                     {true, true, {{196, 255}}, 0},         {false, false, {{0, 195}}, 0}};
        for (const auto &c : cases) {
            room.tile(21, head, POLE);
            // A pole two rows above the head opens the way up, and a hole in the floor opens the
            // way down; solid ground closes it.
            room.tile(21, head - 2, c.above ? POLE : 0), room.tile(21, head + 2, c.below ? HOLE : RoomData::SOLID);
            const auto [then, bytes] = walk(20 * TILE + 64, c.bytes);
            EXPECT_EQ(then, c.way ? "AmptonPole0" : "Ampton1");
            EXPECT_EQ(bytes, int(c.bytes.size()));
            EXPECT_TRUE(!c.way || ampton.yDirection == c.way);
        }

        // Up a pole that ends two tiles above the next floor, it steps off there, exactly on the pole's middle.
        const int upper = head - 6;
        for (int x = 10; x < 30; ++x) room.tile(x, upper, RoomData::SOLID);
        // The pole runs from two rows above the upper floor down to the creature's feet, with the
        // hole where it crosses that floor. The lower floor is solid again, so up is the one way
        // left and a single byte is enough.
        for (int y = upper - 2; y <= head + 1; ++y) room.tile(21, y, y == upper ? HOLE : POLE);
        room.tile(21, head + 2, RoomData::SOLID);
        ampton.xDirection = 1;
        // A value above 0 would keep it from looking at poles, as the last check of this test
        // shows.
        ampton.timeUntillThink = 0;
        EXPECT_EQ(walk(20 * TILE + 64, {{0, 195}}).first, "AmptonPole0");
        int frames = 0;
        for (; room.doing(ampton) != "Ampton0" && frames < 200; ++frames) {
            room.live(ampton);
            if (room.doing(ampton) != "AmptonPole2") continue;
            engine.ck_godMode = true;
            // It started at 20 * 256 + 64, so it must have been moved to the middle, 128, before
            // climbing.
            EXPECT_EQ(ampton.posX, 20 * TILE + 128);
        }
        // Its feet end one unit above the upper floor's row, and clipping is back to normal, so it
        // stands there and doesn't fall through the hole.
        EXPECT_EQ(ampton.clipRects.unitY2, upper * TILE - 1);
        EXPECT_EQ(ampton.clipped, Game::CLIP_normal);
        EXPECT_GT(ampton.timeUntillThink, 0) << "it walks on before it looks at poles again";
    });
}

TEST(GalZuvu5, ShelleysDiveAtWhoPassesBelow) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &shelley = room.spawned(&Game::CK5_SpawnShelly);
        // He must be 257 to 767 units ahead and no higher than its feet. 256 and 768 fall just
        // outside, and so does anything behind it. Both facings are tried with the same distances.
        const struct {
            int ahead, below;  // from its middle, from its feet
            bool dives;
        } cases[] = {{257, 0, true},  {767, 500, true}, {256, 0, false},
                     {768, 0, false}, {400, -1, false}, {-400, 0, false}};
        for (const auto &c : cases)
            for (const int facing : {-1, 1}) {
                shelley.currentAction = room.action("ShellyWait0");
                shelley.xDirection = int16_t(facing);
                room.zuvu_at(shelley.posX + facing * c.ahead, shelley.clipRects.unitY2 + c.below);
                EXPECT_EQ(room.after(shelley, &Game::CK5_ShellyWait).first == "ShellyDive0", c.dives) << c.ahead;
                EXPECT_TRUE(!c.dives || shelley.velX == 16 * facing);
            }
        // It lands and bursts: a cloud that kills, and then two pieces.
        shelley.currentAction = room.action("ShellyDive0");
        // The shelley itself is taken off the count, because it is gone by the time of the
        // comparison: the three that remain are the cloud and the two pieces.
        const int others = engine.ck_numObjects - 1;
        for (int frames = 0; shelley.listed && frames < 200; ++frames) room.live(shelley);
        EXPECT_EQ(engine.ck_numObjects - others, 3);
        EXPECT_EQ(room.doing(*engine.ck_lastObject), "ShellyBits1");

        CK_object &walker = room.spawned(&Game::CK5_SpawnShelly);
        // Standing on ground, it can be stamped on, but 200 units to the side isn't enough for
        // that.
        walker.topTI = 1;
        room.zuvu_at(walker.posX - 200, walker.posY);
        engine.CK5_ShellyCol(walker, *engine.ck_zuvuObj);
        EXPECT_TRUE(room.doing(walker).starts_with("Shelly0")) << "his middle isn't over it";
        // An enemy's shot kills it as well and is used up doing so, hence the count of 0.
        CK_object &laser = engine.CK_GetNewObj(false);
        laser.type = Game::CT5_EnemyShot;
        engine.CK5_ShellyCol(walker, laser);
        EXPECT_EQ(room.doing(walker), "ShellyDieGround");
        EXPECT_EQ(room.count(Game::CT5_EnemyShot), 0);
    });
}

TEST(GalZuvu5, RobosFireTenShotsAndAreNeverStunned) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &robo = room.spawned(&Game::CK5_SpawnRobo);
        // It looks for him at some places only: 0, 63 and 128 units into a tile use a byte, 64
        // doesn't. He may be up to 382 units lower; 383 either way is too far. Where it looks, a
        // byte up to 15 starts the shooting.
        const struct {
            int x, zuvu_below;
            int bytes;
        } cases[] = {{0, 0, 1}, {63, 0, 1}, {64, 0, 0}, {128, 382, 1}, {128, 383, 0}, {0, -383, 0}};
        for (const auto &c : cases) {
            room.put(robo, 20 * TILE + c.x, 10 * TILE);
            room.zuvu_at(5 * TILE, 10 * TILE + c.zuvu_below);
            robo.currentAction = room.action("Robo0");
            room.next_bytes({{0, 15}});
            EXPECT_EQ(room.after(robo, &Game::CK5_RoboMove).second, c.bytes) << c.x << ", " << c.zuvu_below;
            EXPECT_EQ(room.doing(robo) == "RoboShoot0", c.bytes == 1);
        }
        for (const int side : {-1, 1}) {
            room.zuvu_at(robo.posX + 900 * side, robo.posY);
            CK_object &hit = room.shot();
            // A hit uses up the shot and leaves its type alone, but makes it shoot towards him at
            // once.
            engine.CK5_RoboCol(robo, hit);
            EXPECT_EQ(hit.type, Game::CT_Friendly);
            EXPECT_EQ(robo.type, Game::CT5_Robo);
            // The action is checked before each shot, so it must last through all ten, and after
            // the tenth it walks again. Shots leave from its front, 896 units to the right or 0 to
            // the left, alternately rising (odd) and sinking (even).
            for (int shot = 1; shot <= 10; ++shot) {
                EXPECT_EQ(room.doing(robo), "RoboShoot0");
                engine.CK5_RoboShoot(robo);
                const CK_object &fired = *engine.ck_lastObject;
                EXPECT_EQ(fired.posX, robo.posX + (side > 0 ? 896 : 0));
                EXPECT_EQ(fired.velX, 60 * side);
                EXPECT_EQ(fired.velY, shot % 2 ? -8 : 8);
                EXPECT_EQ(engine.ck_nextX, -64 * side) << "it is pushed back";
            }
            EXPECT_EQ(room.doing(robo), "Robo0");
        }
    });
}

TEST(GalZuvu5, DururaThinksNowAndThenAndIsPushy) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &durura = room.spawned(&Game::CK5_SpawnDurura);
        // From 10 up it walks on and one byte is enough. Below that it stops, and a second byte
        // picks the side, 128 or more meaning left.
        room.next_bytes({{10, 255}});
        EXPECT_EQ(room.after(durura, &Game::CK5_DururaWalk), (std::pair<std::string, int>{"DururaWalk1", 1}));
        room.next_bytes({{0, 9}, {128, 255}});
        EXPECT_EQ(room.after(durura, &Game::CK5_DururaWalk), (std::pair<std::string, int>{"DururaWait", 2}));
        EXPECT_EQ(durura.xDirection, -1);
        engine.CK5_DururaColFunc(durura, room.shot());
        EXPECT_EQ(room.doing(durura), "DururaStun0");
    });
}

// ---- Who flies

TEST(GalZuvu5, VoltefacesFollowTheirTrackWhateverHitsThem) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play(
        [&] {
            // The marks send it round a square: 92 to the right, 93 down, 94 left and 91 up. The
            // square's first tile, (20, 10), has no mark; the spawn fills it in from a neighbour
            // that points there. Both (19, 10) and (20, 9) do.
            room.info(19, 10, 92), room.info(20, 9, 93), room.info(21, 10, 93), room.info(21, 11, 94),
                room.info(20, 11, 91);
            CK_object &volte = room.spawned(&Game::CK5_SpawnVolte);
            EXPECT_EQ(engine.CA_TileAtPos(20, 10, 2), 92) << "the left neighbour comes first";
            // Four tiles at 96 units a frame: 1024 / 96 + 1 gives 11 frames, or 1056 units, so it
            // should be within one step of its start.
            for (int frame = 0; frame < 4 * TILE / 96 + 1; ++frame) room.live(volte);
            EXPECT_LT(std::max(std::abs(volte.posX - 20 * TILE), std::abs(volte.posY - 10 * TILE)), 96)
                << "once around";
            engine.CK5_VolteCol(volte, room.shot());
            EXPECT_EQ(room.doing(volte), "VolteStunned");
            // Its type stays the same, so it isn't turned into a stunned creature for good and
            // flies on within 105 frames.
            EXPECT_EQ(volte.type, Game::CT5_Volte);
            for (int frame = 0; frame < 105; ++frame) room.live(volte);
            EXPECT_TRUE(room.doing(volte).starts_with("Volte") && room.doing(volte) != "VolteStunned");
            room.spawned(&Game::CK5_SpawnVolte, 40, 10);
            // Reached only if the spawn returns; it should leave with the message given to play.
            FAIL() << "nothing leads there";
        },
        "Volte spawned at bad spot!");
}

TEST(GalZuvu5, SlicestarsBounceAndTakeManyShots) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        engine.CK5_SpawnSlice(20, 10, Game::CD_east);
        CK_object &across = *engine.ck_lastObject, &slanting = room.spawned(&Game::CK5_SpawnSliceDiag);
        // The straight one takes 20 hits and the slanting one 50. Each hit uses a new shot, and
        // just the last one may bring on the dying action.
        for (const auto &[star, health] : {std::pair{&across, 20}, {&slanting, 50}})
            for (int hit = 1; hit <= health; ++hit) {
                CK_object &shot = room.shot();
                engine.CK5_SliceCol(*star, shot);
                EXPECT_EQ(room.doing(*star) == "SliceDie0", hit == health) << hit;
                engine.CK_RemoveObj(shot);
            }
        // A tile's top or left side turns it back up or to the left, its bottom or right side the
        // other way. In the last two rows the touched side belongs to an axis without movement,
        // which must stay 0.
        const struct {
            int x, y, top, right, bottom, left, thenX, thenY;
        } cases[] = {{1, 1, 1, 0, 0, 1, -1, -1},
                     {-1, -1, 0, 1, 1, 0, 1, 1},
                     {1, 1, 0, 0, 0, 0, 1, 1},
                     {0, -1, 0, 0, 0, 1, 0, -1},
                     {-1, 0, 1, 0, 0, 0, -1, 0}};
        for (const auto &c : cases) {
            slanting.xDirection = int16_t(c.x), slanting.yDirection = int16_t(c.y);
            slanting.topTI = int16_t(c.top), slanting.rightTI = int16_t(c.right);
            slanting.bottomTI = int16_t(c.bottom), slanting.leftTI = int16_t(c.left);
            engine.CK5_SliceDiagTileCol(slanting);
            EXPECT_EQ(slanting.xDirection, c.thenX);
            EXPECT_EQ(slanting.yDirection, c.thenY);
        }
        // Each quarter of the byte's range gives one start direction. The first and last quarters
        // both mean up and to the left, so up and to the right doesn't occur.
        for (const auto &[byte, x, y] : {std::tuple{0, -1, -1}, {64, 1, 1}, {128, -1, 1}, {192, -1, -1}}) {
            room.next_bytes({{byte, byte + 63}});
            const CK_object &star = room.spawned(&Game::CK5_SpawnSliceDiag);
            EXPECT_EQ(star.xDirection, x);
            EXPECT_EQ(star.yDirection, y);
        }
    });
}

TEST(GalZuvu5, SpirogripsFlyWhereTheyPointAndHoldOnThere) {
    GalZuvu5Room one;
    for (const char *spin :
         {"SpirogripSpin1", "SpirogripSpin3", "SpirogripSpin5", "SpirogripSpin7", "SpirogripSpin2"}) {
        one.play([&] {
            // A ceiling and two walls, so that whichever way it flies from (20, 14) it meets
            // something solid; below is the room's own floor.
            for (int x = 0; x < RoomData::WIDTH; ++x) one.tile(x, 4, RoomData::SOLID);
            for (int y = 4; y < RoomData::FLOOR; ++y)
                one.tile(10, y, RoomData::SOLID), one.tile(30, y, RoomData::SOLID);
            CK_object &grip = one.spawned(&Game::CK5_SpawnSpirogrip, 20, 14);
            grip.currentAction = one.action(spin);
            // 21 keeps it spinning and 20 lets it go, if it points straight along an axis.
            one.next_bytes({{21, 255}});
            EXPECT_EQ(one.after(grip, &Game::CK5_SpirogripSpin), (std::pair<std::string, int>{spin, 1}));
            one.next_bytes({{20, 20}});
            const std::string flies = one.after(grip, &Game::CK5_SpirogripSpin).first;
            if (std::string(spin) == "SpirogripSpin2") {
                EXPECT_EQ(flies, spin) << "it points between two ways";
                return;
            }
            for (int frame = 0; one.doing(grip) == flies && frame < 100; ++frame) one.live(grip);
            // The name after "SpirogripFly", 12 letters long, is the direction, and the matching
            // attach action has to follow.
            EXPECT_EQ(one.doing(grip), "SpirogripAttach" + flies.substr(12));
            const bool right = flies == "SpirogripFlyRight", left = flies == "SpirogripFlyLeft";
            // Flying right, it stops a tile's width short of the wall at column 30, flying left,
            // right behind the one at column 10. Up and down leave its column as it was.
            EXPECT_EQ(grip.posX, right ? 30 * TILE - 256 : left ? 11 * TILE : 20 * TILE);
        });
    }
}

TEST(GalZuvu5, SpindredsFallToTheOtherSideAtTheThirdLanding) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        // A ceiling at row 14, for the landings after it has turned upwards.
        for (int x = 0; x < RoomData::WIDTH; ++x) room.tile(x, 14, RoomData::SOLID);
        CK_object &spindred = room.spawned(&Game::CK5_SpawnSpindred, 20, 20);
        std::string landings;
        for (int frame = 0; frame < 400 && landings.size() < 9; ++frame) {
            // The direction is read before the frame, because the third landing changes it and
            // still has to count for the old side. Any change of user1 counts as a landing, even
            // if the counter goes back.
            const int before = spindred.user1, way = spindred.yDirection;
            room.live(spindred);
            if (spindred.user1 != before) landings += way > 0 ? 'v' : '^';
            EXPECT_LE(std::abs(spindred.velY), 70);
        }
        EXPECT_EQ(landings, "vvv^^^vvv");

        // Slowing down, it reaches 0 within this frame. It moves those 2 units once, not for each
        // of the three tics, and the speed stays at 0 until the next frame.
        spindred.yDirection = 1, spindred.velY = -2;
        engine.SD_SetLastTimeCount(12);  // tics 9, 10 and 11
        engine.ck_nextY = 0;
        engine.CK5_SpindredBounce(spindred);
        EXPECT_EQ(engine.ck_nextY, -2);
        EXPECT_EQ(spindred.velY, 0);
    });
}

TEST(GalZuvu5, SpherefulsBounceHigherWhenZuvuIsHigher) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &ball = room.spawned(&Game::CK5_SpawnSphereful);
        // The bounce is one slower than the fall if he is level with it (8 gives -7) and one
        // faster if he is higher (8 gives -9). The result is kept between -4 and -12: 2 can't give
        // less than 4, and 13 is cut to 12.
        const struct {
            int falling, zuvu, then;
        } cases[] = {{8, 0, -7}, {8, -1, -9}, {2, 0, -4}, {2, -1, -4}, {13, -1, -12}};
        for (const auto &c : cases) {
            room.zuvu_at(ball.posX, ball.posY + c.zuvu);
            ball.velY = int16_t(c.falling), ball.topTI = 1;
            engine.CK5_SpherefulTileCol(ball);
            EXPECT_EQ(ball.velY, c.then);
        }
        // The clock is set to a known value before the diamonds are placed, so their offsets can
        // be compared exactly.
        engine.SD_SetLastTimeCount(0);
        engine.CK5_SpherefulTileCol(ball);
        const struct {
            int16_t handle;
            int x, y, layer;
        } diamonds[] = {
            {ball.user1, 384, 384, 0}, {ball.user2, 0, 384, 0}, {ball.user3, 0, 0, 2}, {ball.user4, 384, 0, 2}};
        // The handles in user1 to user4 lead to four sprites with one picture, at the corners of a
        // 384 unit square; the lower two are on layer 0 and the upper two on layer 2.
        for (const auto &diamond : diamonds) {
            const RF_SpriteDrawEntry *sprite = engine.RF_ConvertSpriteArray16BitOffsetToPtr(diamond.handle);
            ASSERT_NE(sprite, nullptr);
            EXPECT_EQ(sprite->ux - ball.posX, diamond.x);
            EXPECT_EQ(sprite->uy - ball.posY, diamond.y);
            EXPECT_EQ(sprite->zLayer, diamond.layer);
            EXPECT_EQ(sprite->chunk, 362);
        }
        ball.velX = ball.velY = 0, ball.topTI = 0;
        room.zuvu_at(ball.posX + 500, ball.posY);
        for (int frame = 0; frame < 16; ++frame) {
            room.next_frame();
            // The bounce adds its movement to these, so they start each frame at 0.
            engine.ck_nextX = engine.ck_nextY = 0;
            engine.CK5_SpherefulBounce(ball);
        }
        // He is to the right and nothing is underfoot: both speeds grow by one every 16 tics, so
        // 48 tics give 3.
        EXPECT_EQ(ball.velX, 3) << "in 48 tics";
        EXPECT_EQ(ball.velY, 3);
    });
}

}  // namespace vedezu
