// Who lives in Zuvu 5, and what each does with Zuvu, his shots and the ground; its machines and its world map.
#include "tests/support/gal_creature_room.h"
#include "tests/support/gal_game.h"

namespace vedezu {

static constexpr int TILE = 256, GROUND = RoomData::FLOOR * TILE;
static constexpr int POLE = 40, COMPUTER = 41, HOLE = 42;  // tiles
using Game = GalZuvu5;

class GalZuvu5Room : public GalCreatureRoom<GalZuvu5> {
public:
    GalZuvu5Room() {
        data->edges(POLE, 0, 0, 0, 0, Game::MISCFLAG_POLE);
        data->edges(COMPUTER, 0, 0, 0, 0, Game::MISCFLAG_COMPUTER);
        data->edges(HOLE, 17, 0, 17, 0, Game::MISCFLAG_POLE);
    }
    const CK_action *action(const std::string &name) {
        return engine.CK_GetActionByName(Name(std::string_view("CK5_ACT_" + name)));
    }
    // What it does next, and the random bytes that it takes.
    std::pair<std::string, int> after(CK_object &obj, void (GalZuvu5::*think)(CK_object &)) {
        const int bytes = drawn([&] { (engine.*think)(obj); });
        return {doing(obj), bytes};
    }
};

TEST(GalZuvu5, WhoComesIntoALevel) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    const struct {
        int mark, step;  // to the value for the next difficulty; 0: it is there on each
        int type, x, y, layer;
    } cases[] = {
        {4, 1, Game::CT5_Sparky, 0, -256, 0},      {7, 1, Game::CT5_Mine, 0, -497, 0},
        {10, 1, Game::CT5_SliceStar, 0, 0, 2},     {13, 1, Game::CT5_Robo, 0, -1024, 0},
        {16, 1, Game::CT5_Spirogrip, 0, -256, 0},  {19, 1, Game::CT5_SliceStar, 0, 0, 2},
        {22, 1, Game::CT5_SliceStar, 0, 0, 2},     {28, 0, Game::CT5_Platform, 0, 0, 0},
        {42, 1, Game::CT5_Ampton, 0, -128, 0},     {45, 4, Game::CT5_Turret, 0, 0, 0},
        {48, 4, Game::CT5_Turret, 0, 0, 0},        {68, 0, Game::CT5_Item, 0, 0, 2},
        {70, 0, Game::CT5_Item, 0, 0, 2},          {74, 1, Game::CT5_Sparky, 0, 0, 0},
        {77, 1, Game::CT5_Spindred, 0, -128, 0},   {81, 0, Game::CT5_Platform, 64, 64, 0},
        {87, 0, Game::CT5_Platform, 64, 64, 0},    {88, 1, Game::CT5_Master, 0, -384, 0},
        {99, 1, Game::CT5_Vizaduri, 0, -256, 0},   {102, 1, Game::CT5_Shocksund, 0, -128, 0},
        {105, 1, Game::CT5_Sphereful, 0, -256, 1}, {124, 0, Game::CT5_Durura, 0, -128, 0},
    };
    room.play([&] {
        const auto scan = [&](int mark, int difficulty) {
            engine.ck_gameState.difficulty = int16_t(difficulty);
            engine.CK_SetupObjArray();
            room.info(30, 12, mark);
            engine.CK5_ScanInfoLayer();
            return engine.ck_numObjects - 2;
        };
        for (const auto &c : cases)
            for (int harder = 0; harder <= (c.step ? 2 : 0); ++harder)
                for (int difficulty = engine.D_Easy; difficulty <= engine.D_Hard; ++difficulty) {
                    SCOPED_TRACE(c.mark + harder * c.step);
                    ASSERT_EQ(scan(c.mark + harder * c.step, difficulty), difficulty > harder) << difficulty;
                    if (difficulty <= harder) continue;
                    const CK_object &obj = *engine.ck_lastObject;
                    EXPECT_EQ(obj.type, c.type);
                    EXPECT_EQ(obj.posX, 30 * TILE + c.x);
                    EXPECT_EQ(obj.posY, 12 * TILE + c.y);
                    EXPECT_EQ(obj.zLayer, c.layer);
                }
        for (const int mark : {26, 31, 91, 98, 125, 126}) EXPECT_EQ(scan(mark, engine.D_Hard), 0) << mark;

        room.info(10, 12, 41), room.info(20, 12, 41);
        EXPECT_EQ(scan(41, engine.D_Easy), 0) << "fuses are tiles";
        EXPECT_EQ(engine.ck_gameState.ck5_fusesRemaining(), 3);
        room.info(10, 12, 0), room.info(20, 12, 0);
        engine.ck_gameState.currentLevel = 12;
        EXPECT_EQ(scan(41, engine.D_Easy), 1);
        EXPECT_EQ(engine.ck_lastObject->type, Game::CT5_QED);
        EXPECT_EQ(engine.ck_gameState.ck5_fusesRemaining(), 4);
    });
}

// ---- Who walks

TEST(GalZuvu5, SparkysChargeAtWhomTheySee) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &sparky = room.spawned(&Game::CK5_SpawnSparky);
        const struct {
            int dx, dy;
            bool seen;
        } cases[] = {{-10, 0, true},     {0, 0, false},      {10, 0, false},   {-10, -256, true},
                     {-10, -257, false}, {-3000, 255, true}, {-10, 256, false}};
        for (const auto &c : cases)
            for (const int side : {-1, 1}) {
                SCOPED_TRACE(c.dx * side);
                sparky.currentAction = room.action("SparkySearch0");
                room.zuvu_at(sparky.posX - side * c.dx, sparky.posY + c.dy);
                side < 0 ? engine.CK5_SparkySearchLeft(sparky) : engine.CK5_SparkySearchRight(sparky);
                EXPECT_EQ(room.doing(sparky) == "SparkyPrepCharge0", c.seen);
                EXPECT_TRUE(!c.seen || sparky.xDirection == side);
            }
        sparky.currentAction = room.action("SparkyPrepCharge0"), sparky.user1 = 3;
        for (const char *then : {"SparkyPrepCharge0", "SparkyPrepCharge0", "SparkyCharge0"})
            EXPECT_EQ(room.after(sparky, &Game::CK5_SparkyPrepareCharge).first, then);

        // It runs until its ground ends, and turns there.
        room.put(sparky, 20 * TILE, GROUND - 384);
        for (int y = 24; y < 28; ++y) room.tile(30, y, 0), room.tile(31, y, 0);
        sparky.xDirection = 1;
        int frames = 0;
        while (room.doing(sparky) != "SparkyTurn0" && frames < 100) room.live(sparky), ++frames;
        EXPECT_NEAR(frames, 10 * TILE / 96, 2);
        EXPECT_EQ(sparky.xDirection, -1);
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
        const auto walk = [&](int x, std::initializer_list<std::pair<int, int>> bytes) {
            room.put(ampton, x, GROUND - 384);
            ampton.currentAction = room.action("Ampton1");
            if (bytes.size()) room.next_bytes(bytes);
            return room.after(ampton, &Game::CK5_AmptonWalk);
        };
        const int head = RoomData::FLOOR - 2;  // its top row; its feet are in the next one
        room.tile(21, head, COMPUTER);
        EXPECT_EQ(walk(20 * TILE, {}), (std::pair<std::string, int>{"Ampton1", 0})) << "exactly on a tile";
        EXPECT_EQ(walk(20 * TILE + 64, {}), (std::pair<std::string, int>{"AmptonComp0", 0}));

        const struct {
            bool above, below;
            std::initializer_list<std::pair<int, int>> bytes;
            int way;
        } cases[] = {{true, false, {{0, 195}}, -1},         {false, true, {{0, 195}}, 1},
                     {true, true, {{0, 195}, {0, 127}}, 1}, {true, true, {{0, 195}, {128, 255}}, -1},
                     {true, true, {{196, 255}}, 0},         {false, false, {{0, 195}}, 0}};
        for (const auto &c : cases) {
            room.tile(21, head, POLE);
            room.tile(21, head - 2, c.above ? POLE : 0), room.tile(21, head + 2, c.below ? HOLE : RoomData::SOLID);
            const auto [then, bytes] = walk(20 * TILE + 64, c.bytes);
            EXPECT_EQ(then, c.way ? "AmptonPole0" : "Ampton1");
            EXPECT_EQ(bytes, int(c.bytes.size()));
            EXPECT_TRUE(!c.way || ampton.yDirection == c.way);
        }

        // Up a pole that ends two tiles above the next floor, it steps off there, exactly on the pole's middle.
        const int upper = head - 6;
        for (int x = 10; x < 30; ++x) room.tile(x, upper, RoomData::SOLID);
        for (int y = upper - 2; y <= head + 1; ++y) room.tile(21, y, y == upper ? HOLE : POLE);
        room.tile(21, head + 2, RoomData::SOLID);
        ampton.xDirection = 1;
        ampton.timeUntillThink = 0;
        EXPECT_EQ(walk(20 * TILE + 64, {{0, 195}}).first, "AmptonPole0");
        int frames = 0;
        for (; room.doing(ampton) != "Ampton0" && frames < 200; ++frames) {
            room.live(ampton);
            if (room.doing(ampton) != "AmptonPole2") continue;
            engine.ck_godMode = true;
            EXPECT_EQ(ampton.posX, 20 * TILE + 128);
        }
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
        const int others = engine.ck_numObjects - 1;
        for (int frames = 0; shelley.listed && frames < 200; ++frames) room.live(shelley);
        EXPECT_EQ(engine.ck_numObjects - others, 3);
        EXPECT_EQ(room.doing(*engine.ck_lastObject), "ShellyBits1");

        CK_object &walker = room.spawned(&Game::CK5_SpawnShelly);
        walker.topTI = 1;
        room.zuvu_at(walker.posX - 200, walker.posY);
        engine.CK5_ShellyCol(walker, *engine.ck_zuvuObj);
        EXPECT_TRUE(room.doing(walker).starts_with("Shelly0")) << "his middle isn't over it";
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
            engine.CK5_RoboCol(robo, hit);
            EXPECT_EQ(hit.type, Game::CT_Friendly);
            EXPECT_EQ(robo.type, Game::CT5_Robo);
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
            room.info(19, 10, 92), room.info(20, 9, 93), room.info(21, 10, 93), room.info(21, 11, 94),
                room.info(20, 11, 91);
            CK_object &volte = room.spawned(&Game::CK5_SpawnVolte);
            EXPECT_EQ(engine.CA_TileAtPos(20, 10, 2), 92) << "the left neighbour comes first";
            for (int frame = 0; frame < 4 * TILE / 96 + 1; ++frame) room.live(volte);
            EXPECT_LT(std::max(std::abs(volte.posX - 20 * TILE), std::abs(volte.posY - 10 * TILE)), 96)
                << "once around";
            engine.CK5_VolteCol(volte, room.shot());
            EXPECT_EQ(room.doing(volte), "VolteStunned");
            EXPECT_EQ(volte.type, Game::CT5_Volte);
            for (int frame = 0; frame < 105; ++frame) room.live(volte);
            EXPECT_TRUE(room.doing(volte).starts_with("Volte") && room.doing(volte) != "VolteStunned");
            room.spawned(&Game::CK5_SpawnVolte, 40, 10);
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
        for (const auto &[star, health] : {std::pair{&across, 20}, {&slanting, 50}})
            for (int hit = 1; hit <= health; ++hit) {
                CK_object &shot = room.shot();
                engine.CK5_SliceCol(*star, shot);
                EXPECT_EQ(room.doing(*star) == "SliceDie0", hit == health) << hit;
                engine.CK_RemoveObj(shot);
            }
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
            for (int x = 0; x < RoomData::WIDTH; ++x) one.tile(x, 4, RoomData::SOLID);
            for (int y = 4; y < RoomData::FLOOR; ++y)
                one.tile(10, y, RoomData::SOLID), one.tile(30, y, RoomData::SOLID);
            CK_object &grip = one.spawned(&Game::CK5_SpawnSpirogrip, 20, 14);
            grip.currentAction = one.action(spin);
            one.next_bytes({{21, 255}});
            EXPECT_EQ(one.after(grip, &Game::CK5_SpirogripSpin), (std::pair<std::string, int>{spin, 1}));
            one.next_bytes({{20, 20}});
            const std::string flies = one.after(grip, &Game::CK5_SpirogripSpin).first;
            if (std::string(spin) == "SpirogripSpin2") {
                EXPECT_EQ(flies, spin) << "it points between two ways";
                return;
            }
            for (int frame = 0; one.doing(grip) == flies && frame < 100; ++frame) one.live(grip);
            EXPECT_EQ(one.doing(grip), "SpirogripAttach" + flies.substr(12));
            const bool right = flies == "SpirogripFlyRight", left = flies == "SpirogripFlyLeft";
            EXPECT_EQ(grip.posX, right ? 30 * TILE - 256 : left ? 11 * TILE : 20 * TILE);
        });
    }
}

TEST(GalZuvu5, SpindredsFallToTheOtherSideAtTheThirdLanding) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        for (int x = 0; x < RoomData::WIDTH; ++x) room.tile(x, 14, RoomData::SOLID);
        CK_object &spindred = room.spawned(&Game::CK5_SpawnSpindred, 20, 20);
        std::string landings;
        for (int frame = 0; frame < 400 && landings.size() < 9; ++frame) {
            const int before = spindred.user1, way = spindred.yDirection;
            room.live(spindred);
            if (spindred.user1 != before) landings += way > 0 ? 'v' : '^';
            EXPECT_LE(std::abs(spindred.velY), 70);
        }
        EXPECT_EQ(landings, "vvv^^^vvv");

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
        const struct {
            int falling, zuvu, then;
        } cases[] = {{8, 0, -7}, {8, -1, -9}, {2, 0, -4}, {2, -1, -4}, {13, -1, -12}};
        for (const auto &c : cases) {
            room.zuvu_at(ball.posX, ball.posY + c.zuvu);
            ball.velY = int16_t(c.falling), ball.topTI = 1;
            engine.CK5_SpherefulTileCol(ball);
            EXPECT_EQ(ball.velY, c.then);
        }
        engine.SD_SetLastTimeCount(0);
        engine.CK5_SpherefulTileCol(ball);
        const struct {
            int16_t handle;
            int x, y, layer;
        } diamonds[] = {
            {ball.user1, 384, 384, 0}, {ball.user2, 0, 384, 0}, {ball.user3, 0, 0, 2}, {ball.user4, 384, 0, 2}};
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
            engine.ck_nextX = engine.ck_nextY = 0;
            engine.CK5_SpherefulBounce(ball);
        }
        EXPECT_EQ(ball.velX, 3) << "in 48 tics";
        EXPECT_EQ(ball.velY, 3);
    });
}

// ---- Who hunts

TEST(GalZuvu5, MastersThrowAndVanishInTurn) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &master = room.spawned(&Game::CK5_SpawnMaster);
        room.zuvu_at(master.posX + 1000, master.posY);
        room.next_bytes({{0, 63}});
        EXPECT_EQ(room.after(master, &Game::CK5_MasterStand).first, "Master0");
        for (const char *act : {"MasterShoot0", "MasterTele0", "MasterShoot0"}) {
            room.next_bytes({{64, 255}});
            EXPECT_EQ(room.after(master, &Game::CK5_MasterStand).first, act);
        }
        for (const int dx : {-1000, 0, 1000}) {
            room.zuvu_at(master.posX + dx, master.posY);
            engine.CK5_MasterCol(master, room.shot());
            EXPECT_EQ(master.xDirection, dx ? 1 : -1);
            EXPECT_EQ(room.doing(master), "MasterShoot0");
            EXPECT_EQ(master.user1, 1) << "then it goes";
        }

        // Its ball falls and becomes two sparks, which go out some time later.
        master.xDirection = 1;
        engine.CK5_MasterShoot(master);
        CK_object &ball = *engine.ck_lastObject;
        EXPECT_EQ(ball.velX, 48);
        EXPECT_EQ(ball.velY, -16);
        for (int frame = 0; room.doing(ball).starts_with("MasterBall") && frame < 200; ++frame) room.live(ball);
        EXPECT_EQ(room.doing(ball), "MasterSparks0");
        EXPECT_EQ(ball.velX, 48);
        EXPECT_EQ(engine.ck_lastObject->velX, -48);
        for (int frame = 0; frame < 30; ++frame) room.live(ball);
        EXPECT_EQ(ball.listed, 0u);

        // In the air around Zuvu, 5 x 5 tiles of room; in a narrow place it stays.
        room.zuvu_at(30 * TILE, 12 * TILE);
        const int oldX = master.posX, oldY = master.posY;
        room.next_bytes({{96, 159}, {96, 159}});
        EXPECT_EQ(room.drawn([&] { engine.CK5_MasterTele(master); }), 2);
        EXPECT_NEAR(master.posX, 30 * TILE, 4 * TILE);
        EXPECT_NEAR(master.posY, 13 * TILE, 4 * TILE);
        room.put(master, oldX, oldY);
        master.currentAction = room.action("MasterTele1");
        for (int y = 0; y < RoomData::HEIGHT; ++y)
            for (int x = y % 4; x < RoomData::WIDTH; x += 4) room.tile(x, y, RoomData::SOLID);
        EXPECT_EQ(room.drawn([&] { engine.CK5_MasterTele(master); }), 19);
        EXPECT_EQ(room.doing(master), "Master0");
        EXPECT_EQ(master.posX + engine.ck_nextX, oldX);
        EXPECT_EQ(master.posY, oldY);
    });
}

TEST(GalZuvu5, VizadurisSendLightningAlongPoles) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &vizaduri = room.spawned(&Game::CK5_SpawnVizaduri);
        const int row = RoomData::FLOOR - 2;
        for (int y = row - 6; y < RoomData::FLOOR; ++y) room.tile(20, y, POLE);
        const struct {
            const char *what;
            int x, zuvuX, below;
            int byte;  // -1: none is drawn
            const char *then;
            int facing;
        } cases[] = {
            {"Zuvu in the pole's column", 20 * TILE, 20 * TILE, -256, -1, "VizaduriPole0", 1},
            {"it turns to him", 20 * TILE, 15 * TILE, 256, -1, "VizaduriWalk0", -1},
            {"he is near, but not there", 20 * TILE, 21 * TILE, 0, -1, "VizaduriWalk0", 1},
            {"he is far above", 20 * TILE, 15 * TILE, -257, 16, "VizaduriPole0", 1},
            {"between two tiles", 20 * TILE + 64, 15 * TILE, -257, 16, "VizaduriWalk0", 1},
            {"it rests", 20 * TILE, 15 * TILE, -257, 15, "VizaduriStand0", 1},
        };
        room.put(vizaduri, 20 * TILE, GROUND - 384);
        engine.CK_CentreCamera(vizaduri);
        for (const auto &c : cases) {
            SCOPED_TRACE(c.what);
            room.put(vizaduri, c.x, GROUND - 384);
            vizaduri.xDirection = 1;
            vizaduri.currentAction = room.action("VizaduriWalk0");
            room.zuvu_at(c.zuvuX, vizaduri.posY + c.below);
            if (c.byte >= 0) room.next_bytes({{c.byte == 15 ? 0 : 16, c.byte == 15 ? 15 : 255}});
            const auto [then, bytes] = room.after(vizaduri, &Game::CK5_VizaduriWalk);
            EXPECT_EQ(then, c.then);
            EXPECT_EQ(bytes, c.byte >= 0);
            EXPECT_EQ(vizaduri.xDirection, c.facing);
        }

        room.put(vizaduri, 20 * TILE, GROUND - 384);
        room.zuvu_at(20 * TILE, 10 * TILE);
        vizaduri.xDirection = -1;
        engine.CK5_VizaduriPole(vizaduri);
        CK_object &zap = *engine.ck_lastObject;
        int top = zap.posY, frames = 0;
        for (; zap.listed && frames < 200; ++frames) room.live(zap), top = std::min<int>(top, zap.posY);
        EXPECT_NEAR(top, (row - 6) * TILE, 100) << "up to the pole's end";
        EXPECT_NEAR(frames, 7 * TILE / 48, 5);

        for (int hit = 1; hit <= 4; ++hit) {
            engine.CK5_VizaduriCol(vizaduri, room.shot());
            EXPECT_EQ(vizaduri.type == Game::CT5_StunnedCreature, hit == 4);
            EXPECT_TRUE(hit == 4 || vizaduri.user3 == 2) << "it will be white twice";
        }
    });
}

TEST(GalZuvu5, ShocksundsLeapOnlyTowardsZuvu) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &dog = room.spawned(&Game::CK5_SpawnShocksund);
        const struct {
            int below;
            std::initializer_list<std::pair<int, int>> bytes;
            const char *then;
        } cases[] = {{0, {{0, 15}}, "ShocksundStand0"},
                     {0, {{16, 255}, {128, 255}}, "Shocksund0"},
                     {0, {{16, 255}, {0, 127}}, "ShocksundShoot0"},
                     {9, {{16, 255}, {128, 255}}, "ShocksundJump0"},
                     {9, {{16, 255}, {0, 127}}, "ShocksundShoot0"}};
        for (const auto &c : cases) {
            dog.currentAction = room.action("Shocksund0");
            room.zuvu_at(dog.posX - 800, dog.posY + c.below);
            room.next_bytes(c.bytes);
            const auto [then, bytes] = room.after(dog, &Game::CK5_ShocksundSearch);
            EXPECT_EQ(then, c.then);
            EXPECT_EQ(bytes, int(c.bytes.size()));
            EXPECT_EQ(dog.xDirection, -1);
        }
        for (const int zuvu : {-500, 500}) {  // at a ledge on its left
            dog.currentAction = room.action("Shocksund0");
            dog.xDirection = -1, dog.topTI = dog.leftTI = dog.rightTI = 0;
            room.zuvu_at(dog.posX + zuvu, dog.posY);
            EXPECT_EQ(room.drawn([&] { engine.CK5_ShocksundGroundTileCol(dog); }), zuvu > 0);
            EXPECT_EQ(room.doing(dog) == "ShocksundJump0", zuvu < 0);
            EXPECT_EQ(dog.xDirection, zuvu < 0 ? -1 : 1);
        }
        // Over a wall two tiles high
        room.put(dog, 20 * TILE, GROUND - 384);
        room.tile(24, 22, RoomData::SOLID), room.tile(24, 23, RoomData::SOLID);
        room.zuvu_at(30 * TILE, GROUND - 384 - 1000);
        dog.currentAction = room.action("Shocksund0"), dog.timeUntillThink = 0;
        room.next_bytes({{16, 255}, {128, 255}});
        engine.CK5_ShocksundSearch(dog);
        for (int frame = 0; room.doing(dog) == "ShocksundJump0" && frame < 100; ++frame) room.live(dog);
        EXPECT_GT(dog.posX, 23 * TILE);
        EXPECT_EQ(room.doing(dog), "Shocksund0");
        engine.CK5_ShocksundCol(dog, room.shot());
        EXPECT_EQ(dog.type, Game::CT5_Shocksund);
        engine.CK5_ShocksundCol(dog, room.shot());
        EXPECT_EQ(dog.type, Game::CT5_StunnedCreature);
    });
}

// ---- Mines and the QED

TEST(GalZuvu5, MinesFindTheirWayToZuvu) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &mine = room.spawned(&Game::CK5_SpawnMine);
        EXPECT_EQ(mine.posY, 8 * TILE + 15);
        enum { N = 1, E = 2, S = 4 };
        const struct {
            int dx, dy, blocked;
            std::pair<int, int> byte;
            int x, y;
        } cases[] = {{3, 1, 0, {}, 0, 1},       {1, 3, 0, {}, 1, 0},
                     {2, 2, 0, {}, 0, 1},       {-3, 0, 0, {}, 1, 0},
                     {3, 1, S, {}, 1, 0},       {3, 0, E, {129, 255}, 0, -1},
                     {3, 0, E, {0, 128}, 0, 1}, {3, 0, N | E | S, {0, 255}, -1, 0}};
        for (const auto &c : cases) {
            SCOPED_TRACE(c.dx * 100 + c.dy * 10 + c.blocked);
            room.tile(21, 7, c.blocked & N ? RoomData::SOLID : 0),
                room.tile(21, 10, c.blocked & S ? RoomData::SOLID : 0);
            room.tile(23, 8, c.blocked & E ? RoomData::SOLID : 0);
            mine.xDirection = 1, mine.yDirection = 0;
            room.zuvu_at(mine.posX + c.dx * TILE, mine.posY + c.dy * TILE);
            if (c.byte.second) room.next_bytes({c.byte});
            EXPECT_EQ(room.drawn([&] { engine.CK5_SeekZuvu(mine); }), c.byte.second > 0);
            EXPECT_EQ(std::pair(int(mine.xDirection), int(mine.yDirection)), std::pair(c.x, c.y));
        }
        const struct {
            int dx, dy;  // from the mine to Zuvu
            bool going, looking;
        } windows[] = {{1279, 0, true, false}, {1280, 0, false, false}, {-511, 0, true, true}, {-512, 0, false, false},
                       {767, 0, true, true},   {768, 0, true, false},   {0, 79, true, true},   {0, 80, false, true},
                       {0, -767, true, true},  {0, -768, false, false}};
        for (const auto &c : windows) {
            room.zuvu_at(mine.posX + c.dx, mine.posY + c.dy);
            mine.xDirection = 1, mine.yDirection = 0, mine.velX = 200;
            mine.currentAction = room.action("Mine3");
            EXPECT_EQ(room.after(mine, &Game::CK5_MineMove).first == "MineExplode0", c.going) << c.dx << ", " << c.dy;
            mine.currentAction = room.action("Mine1");
            EXPECT_EQ(room.after(mine, &Game::CK5_MineMoveDotsToCenter).first == "MineExplode0", c.looking);
        }
        engine.CK_RemoveObj(mine);

        // From its corner of the room it comes to him, around a wall.
        for (int y = 4; y < 20; ++y) room.tile(25, y, RoomData::SOLID);
        CK_object &hunter = room.spawned(&Game::CK5_SpawnMine, 12, 12);
        room.zuvu_at(40 * TILE, 10 * TILE);
        int frames = 0, most = 0;
        for (; hunter.listed && frames < 3000; ++frames) {
            room.live(hunter);
            most = std::max(most, engine.ck_numObjects - 3);
        }
        EXPECT_LT(frames, 3000);
        EXPECT_EQ(engine.ck_numObjects, 2 + 6) << "its pieces";
    });
}

TEST(GalZuvu5, SplintersBreakTheQedOnceAndThatIsTheEnd) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        const auto spare = [](int x, int y) { return 60 + y * 8 + x; };
        for (int i = 0; i < 16; ++i) room.tile(i % 8, i / 8, spare(i % 8, i / 8));
        engine.CK5_QEDSpawn(17, 12);
        CK_object &qed = *engine.ck_lastObject, &mine = room.spawned(&Game::CK5_SpawnMine);
        EXPECT_EQ(qed.clipRects.unitX2 - qed.clipRects.unitX1, 544);
        room.put(mine, 17 * TILE, 12 * TILE);
        EXPECT_EQ(room.drawn([&] { engine.CK5_MineExplode(mine); }), 4);
        const struct {
            int x, least, most, velY;
        } pieces[] = {{0, -31, 0, -48},     {256, 0, 31, -48}, {0, 40, 55, -24},
                      {256, -40, -25, -24}, {0, 24, 24, 16},   {256, 24, 24, 16}};
        const CK_object *piece = mine.next;
        for (const auto &c : pieces) {
            ASSERT_NE(piece, nullptr);
            EXPECT_EQ(piece->posX, mine.posX + c.x);
            EXPECT_TRUE(piece->velX >= c.least && piece->velX <= c.most) << piece->velX;
            EXPECT_EQ(piece->velY, c.velY);
            piece = piece->next;
        }
        engine._collide_objects();
        EXPECT_EQ(qed.listed, 0u);
        EXPECT_EQ(room.count(Game::CT5_Lightning), 4);
        for (int row = 0; row < 4; ++row)
            for (int column = 0; column < 4; ++column)
                EXPECT_EQ(room.tile(16 + column, 11 + row), spare(column + row / 2 * 4, row % 2));
        for (const int map : {12, 4}) {
            engine.ca_mapOn = map;
            engine.ck_gameState.levelState = Game::LS_Playing;
            engine.CK5_SpawnLevelEnd();
            CK_object &end = *engine.ck_lastObject;
            for (int frame = 0; frame < 60; ++frame) room.live(end);
            EXPECT_EQ(engine.ck_gameState.levelState, map == 12 ? Game::LS_DestroyedQED : Game::LS_DururaFuse);
        }
    });
}

// ---- Machines, and the world map

TEST(GalZuvu5, PurplePlatformsTurnAtMarksBesideThem) {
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
        EXPECT_EQ(top, 7 * TILE);
        EXPECT_EQ(bottom, 16 * TILE);
    });
}

TEST(GalZuvu5, DoorsOfTheMapOpenAsTheGameGoesOn) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        engine.ca_mapOn = 0, engine.ca_mapHeight = 110;
        for (Words &plane : engine.CA_mapPlanes) plane.assign(size_t(RoomData::WIDTH * 110), 0);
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
            for (const auto &[x, y] : {std::pair{24, 76}, {22, 55}, {26, 55}, {24, 30}}) room.tile(x + 1, y + 1, 0);
            for (const size_t level : {4, 6, 8, 10}) engine.ck_gameState.levelsDone[level] = c.fuses ? 14 : level != 8;
            room.info(5, c.row, 3);
            engine.CK5_ScanInfoLayer();
            room.info(5, c.row, 0);
            EXPECT_EQ(door(24, 76), c.d76);
            EXPECT_EQ(door(22, 55), c.d55);
            EXPECT_EQ(door(26, 55), c.d55b);
            EXPECT_EQ(door(24, 30), c.d30);
        }
        room.info(5, 20, 3), room.info(8, 105, 26);
        engine.ck_gameState.mapPosX = engine.ck_gameState.mapPosY = 20 * TILE;
        engine.ck_gameState.levelState = Game::LS_TeleportToDurura;
        engine.CK5_ScanInfoLayer();
        EXPECT_EQ(engine.ck_zuvuObj->posX, 8 * TILE);
        EXPECT_EQ(engine.ck_zuvuObj->posY, 105 * TILE);
    });
}

TEST(GalZuvu5, LiftsTakeZuvuUpAndDown) {
    GalZuvu5Room room;
    room.data->edges(50, 0, 0, 0, 0, Game::MISCFLAG_LEFTELEVATOR);
    auto &engine = room.engine;
    room.play([&] {
        const struct { int x, y, toX, toY; } rides[] = {{10, 20, 26, 6}, {26, 5, 10, 21}, {30, 8, 30, 18}};
        for (const auto &ride : rides) {
            SCOPED_TRACE(ride.x);
            CK_object &zuvu = *engine.ck_zuvuObj;
            engine.ck_gameState.mapPosX = uint16_t(ride.x * TILE + 30),
            engine.ck_gameState.mapPosY = uint16_t(ride.y * TILE);
            engine.CK_SpawnMapZuvu(0, 0);
            engine.CK_CentreCamera(zuvu);
            room.tile(ride.x, ride.y, 50);
            room.info(ride.x, ride.y, ride.toX << 8 | 128 | (ride.toY - 1));
            engine.CK5_MapMiscFlagsCheck(zuvu);
            EXPECT_EQ(room.doing(zuvu), "MapZuvuElevator");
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
            room.tile(ride.x, ride.y, 0);
        }
    });
}

// ---- The end without an ending

TEST(GalZuvu5, TheStationExplodesAlikeEachTime) {
    GalGameOnPc<GalZuvu5> game;
    auto &engine = game.engine;
    std::vector<int> stars;
    std::vector<double> took;
    engine.after_startup = [&] {
        engine.CA_LoadAllSounds();
        for (const bool impatient : {false, false, true}) {
            const double start = game.vm.seconds();
            game.at(start + 5, [&] {
                const Picture shown = game.shown();
                int white = 0;
                for (int y = 0; y < 200; ++y)
                    for (int x = 0; x < 320; ++x) white += shown.at(x, y)[0] == 255 && shown.at(x, y)[2] == 255;
                stars.push_back(white);
            });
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
