// Who hunts Zuvu in Zuvu 5: masters, vizaduri, shocksunds and mines, whose splinters break the QED.
#include "tests/support/gal_creature_room.h"

namespace vedezu {

// GROUND is the height of the floor's upper edge; a box 384 units high stands on it when it is put
// at GROUND - 384.
static constexpr int TILE = 256, GROUND = RoomData::FLOOR * TILE;
using Game = GalZuvu5;
using GalZuvu5Room = GalCreatureRoom<GalZuvu5>;

// A byte below 64 lets the master go on standing. From 64 on it acts, and its acts alternate: it
// throws, vanishes and throws again, whatever the rest of the byte says.
TEST(GalZuvu5Hunters, MastersThrowAndVanishInTurn) {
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
        // The thrown ball is the newest object. It leaves with 48 forward, to the right here, and
        // 16 upwards.
        engine.CK5_MasterShoot(master);
        CK_object &ball = *engine.ck_lastObject;
        EXPECT_EQ(ball.velX, 48);
        EXPECT_EQ(ball.velY, -16);
        for (int frame = 0; room.doing(ball).starts_with("MasterBall") && frame < 200; ++frame) room.live(ball);
        EXPECT_EQ(room.doing(ball), "MasterSparks0");
        // The ball itself becomes the spark that runs on to the right, and one new object is its
        // twin to the left.
        EXPECT_EQ(ball.velX, 48);
        EXPECT_EQ(engine.ck_lastObject->velX, -48);
        for (int frame = 0; frame < 30; ++frame) room.live(ball);
        EXPECT_EQ(ball.listed, 0u);

        // In the air around Zuvu, 5 x 5 tiles of room; in a narrow place it stays.
        room.zuvu_at(30 * TILE, 12 * TILE);
        const int oldX = master.posX, oldY = master.posY;
        // Two bytes from the middle of their range, one for each axis, give a place near Zuvu at
        // the first try.
        room.next_bytes({{96, 159}, {96, 159}});
        EXPECT_EQ(room.drawn([&] { engine.CK5_MasterTele(master); }), 2);
        EXPECT_NEAR(master.posX, 30 * TILE, 4 * TILE);
        EXPECT_NEAR(master.posY, 13 * TILE, 4 * TILE);
        room.put(master, oldX, oldY);
        master.currentAction = room.action("MasterTele1");
        // In every row each fourth tile is solid, shifted by one from row to row. Any five tiles
        // side by side therefore hold a solid one, and there is no free square of 5 x 5 anywhere.
        for (int y = 0; y < RoomData::HEIGHT; ++y)
            for (int x = y % 4; x < RoomData::WIDTH; x += 4) room.tile(x, y, RoomData::SOLID);
        // It tries other places until it gives up after 19 bytes, and then it stands where it was.
        EXPECT_EQ(room.drawn([&] { engine.CK5_MasterTele(master); }), 19);
        EXPECT_EQ(room.doing(master), "Master0");
        // In x the pending step belongs to the place, so it is added before comparing; y must be
        // right by itself.
        EXPECT_EQ(master.posX + engine.ck_nextX, oldX);
        EXPECT_EQ(master.posY, oldY);
    });
}

TEST(GalZuvu5Hunters, VizadurisSendLightningAlongPoles) {
    constexpr int POLE = 40;
    GalZuvu5Room room;
    room.data->edges(POLE, 0, 0, 0, 0, Game::MISCFLAG_POLE);
    auto &engine = room.engine;
    room.play([&] {
        CK_object &vizaduri = room.spawned(&Game::CK5_SpawnVizaduri);
        const int row = RoomData::FLOOR - 2;
        // The pole fills the eight rows above the floor in column 20.
        for (int y = row - 6; y < RoomData::FLOOR; ++y) room.tile(20, y, POLE);
        // Zuvu is noticed up to 256 units above or below, and then no byte is needed. At 257 above
        // he is too far: a byte up to 15 makes it rest, and with a higher one it uses the pole if
        // it stands exactly in the pole's column. 64 units beside it, it walks on.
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
            // The byte in the table stands for its whole side of the limit: 15 for 0 to 15, and 16
            // for the rest.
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
        // The lightning is followed until it leaves the list, and the smallest y is kept as the
        // highest point it reached.
        for (; zap.listed && frames < 200; ++frames) room.live(zap), top = std::min<int>(top, zap.posY);
        EXPECT_NEAR(top, (row - 6) * TILE, 100) << "up to the pole's end";
        // Seven tiles at 48 units a frame are 1792 / 48, about 37 frames.
        EXPECT_NEAR(frames, 7 * TILE / 48, 5);

        // Three hits only make it flash, and the fourth stuns it. The counter is set to 2 again by
        // each of the first three.
        for (int hit = 1; hit <= 4; ++hit) {
            engine.CK5_VizaduriCol(vizaduri, room.shot());
            EXPECT_EQ(vizaduri.type == Game::CT5_StunnedCreature, hit == 4);
            EXPECT_TRUE(hit == 4 || vizaduri.user3 == 2) << "it will be white twice";
        }
    });
}

TEST(GalZuvu5Hunters, ShocksundsLeapOnlyTowardsZuvu) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &dog = room.spawned(&Game::CK5_SpawnShocksund);
        // A first byte below 16 makes the dog stand, and no second one is asked for. Otherwise a
        // second byte below 128 makes it shoot, and a higher one makes it leap, but only if Zuvu
        // isn't on exactly its own height: 9 units lower is enough, while at 0 it keeps running.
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
            // Zuvu is 800 units to the left, and it turns to him in every row, even when it only
            // stands.
            EXPECT_EQ(dog.xDirection, -1);
        }
        // If he is beyond the ledge, it leaps over it without asking chance. If he is behind it,
        // one byte is drawn and the dog turns round.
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
        // The wall is at column 24 in the two rows above the floor, between the dog at column 20
        // and Zuvu at column 30.
        room.tile(24, 22, RoomData::SOLID), room.tile(24, 23, RoomData::SOLID);
        // Zuvu is 1000 units higher than the dog, since it wouldn't leap if they were level.
        room.zuvu_at(30 * TILE, GROUND - 384 - 1000);
        dog.currentAction = room.action("Shocksund0"), dog.timeUntillThink = 0;
        room.next_bytes({{16, 255}, {128, 255}});
        engine.CK5_ShocksundSearch(dog);
        for (int frame = 0; room.doing(dog) == "ShocksundJump0" && frame < 100; ++frame) room.live(dog);
        // A leap that stopped at the wall would end short of this.
        EXPECT_GT(dog.posX, 23 * TILE);
        EXPECT_EQ(room.doing(dog), "Shocksund0");
        // The first hit leaves it a shocksund, and the second one stuns it.
        engine.CK5_ShocksundCol(dog, room.shot());
        EXPECT_EQ(dog.type, Game::CT5_Shocksund);
        engine.CK5_ShocksundCol(dog, room.shot());
        EXPECT_EQ(dog.type, Game::CT5_StunnedCreature);
    });
}

// ---- Mines and the QED

TEST(GalZuvu5Hunters, MinesFindTheirWayToZuvu) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &mine = room.spawned(&Game::CK5_SpawnMine);
        EXPECT_EQ(mine.posY, 8 * TILE + 15);
        // One bit for each side of the mine that can be blocked; it moves to the right, so the
        // fourth side lies behind it.
        enum { N = 1, E = 2, S = 4 };
        // Of two ways to Zuvu the mine takes the shorter first: 3 tiles right and 1 down sends it
        // down, 1 right and 3 down sends it right, and if both are equal it goes down. It doesn't
        // turn back for him. When the way ahead is blocked, a byte over 128 sends it up and a
        // lower one down; it goes back only when all three sides are closed.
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
            // Writing 0 for a side that isn't blocked also takes away the walls of the row before.
            room.tile(21, 7, c.blocked & N ? RoomData::SOLID : 0),
                room.tile(21, 10, c.blocked & S ? RoomData::SOLID : 0);
            room.tile(23, 8, c.blocked & E ? RoomData::SOLID : 0);
            mine.xDirection = 1, mine.yDirection = 0;
            room.zuvu_at(mine.posX + c.dx * TILE, mine.posY + c.dy * TILE);
            // A row without a byte has an empty pair, whose second number is 0. Then nothing is
            // prepared, and nothing may be drawn.
            if (c.byte.second) room.next_bytes({c.byte});
            EXPECT_EQ(room.drawn([&] { engine.CK5_SeekZuvu(mine); }), c.byte.second > 0);
            EXPECT_EQ(std::pair(int(mine.xDirection), int(mine.yDirection)), std::pair(c.x, c.y));
        }
        // How near Zuvu must be for the mine to explode, once while it moves to the right and once
        // while it looks around. On the way it reaches 512 units farther ahead, up to 1279 instead
        // of 767. Behind it, the limit is 511 for both.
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
            // The first check may have left the mine exploding, so it is put back before the
            // second one.
            mine.currentAction = room.action("Mine1");
            EXPECT_EQ(room.after(mine, &Game::CK5_MineMoveDotsToCenter).first == "MineExplode0", c.looking);
        }
        // The mine of the tables goes away first, so that the count at the end holds only the
        // hunter's remains.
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
        // The 2 belong to the room; the mine itself is gone and six pieces are left.
        EXPECT_EQ(engine.ck_numObjects, 2 + 6) << "its pieces";
    });
}

TEST(GalZuvu5Hunters, SplintersBreakTheQedOnceAndThatIsTheEnd) {
    GalZuvu5Room room;
    auto &engine = room.engine;
    room.play([&] {
        // The number of a tile in the store of 8 x 2 tiles at the map's upper left corner, from
        // which the broken QED is later taken. They run from 60 to 75, so every tile can be
        // recognised.
        const auto spare = [](int x, int y) { return 60 + y * 8 + x; };
        for (int i = 0; i < 16; ++i) room.tile(i % 8, i / 8, spare(i % 8, i / 8));
        engine.CK5_QEDSpawn(17, 12);
        CK_object &qed = *engine.ck_lastObject, &mine = room.spawned(&Game::CK5_SpawnMine);
        EXPECT_EQ(qed.clipRects.unitX2 - qed.clipRects.unitX1, 544);
        room.put(mine, 17 * TILE, 12 * TILE);
        EXPECT_EQ(room.drawn([&] { engine.CK5_MineExplode(mine); }), 4);
        // Four bytes serve for the first four pieces, whose sideways speeds vary within these
        // limits; the last two have a fixed speed. The pieces come in pairs, a tile apart.
        const struct {
            int x, least, most, velY;
        } pieces[] = {{0, -31, 0, -48},     {256, 0, 31, -48}, {0, 40, 55, -24},
                      {256, -40, -25, -24}, {0, 24, 24, 16},   {256, 24, 24, 16}};
        // The pieces follow the mine in the list in the order in which they were made, which is
        // the order of the table.
        const CK_object *piece = mine.next;
        for (const auto &c : pieces) {
            ASSERT_NE(piece, nullptr);
            EXPECT_EQ(piece->posX, mine.posX + c.x);
            EXPECT_TRUE(piece->velX >= c.least && piece->velX <= c.most) << piece->velX;
            EXPECT_EQ(piece->velY, c.velY);
            piece = piece->next;
        }
        // Several splinters touch the QED in the same pass, but it breaks once: four flashes
        // appear, not four for each splinter.
        engine._collide_objects();
        EXPECT_EQ(qed.listed, 0u);
        EXPECT_EQ(room.count(Game::CT5_Lightning), 4);
        // The 4 x 4 tiles are taken from two blocks of 4 x 2 that lie side by side in the store.
        // Row 2, column 1 comes from spare(5, 0), which is tile 65.
        for (int row = 0; row < 4; ++row)
            for (int column = 0; column < 4; ++column)
                EXPECT_EQ(room.tile(16 + column, 11 + row), spare(column + row / 2 * 4, row % 2));
        // The same object ends both levels. The map decides which end it brings, and 60 frames are
        // enough for it to run out.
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

}  // namespace vedezu
