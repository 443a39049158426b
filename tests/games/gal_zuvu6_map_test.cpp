// Zuvu 6's world map, what Zuvu looks for in its levels, and its big switches.
#include "tests/support/gal_creature_room.h"

namespace vedezu {

// Lays small scenes by hand on an empty map, calls the engine's touch and toggle functions on
// them, and reads back tiles, marks, positions and actions. The big switch is tried on its own.
// The story tests share a fixture that presses a key for conversations, and follow an item through
// its counter: 1 when Zuvu has it, 2 once it is used. Positions count 256 units to a tile, so most
// expected numbers are a column or row times TILE plus a small offset.
static constexpr int TILE = 256;
using Game = GalZuvu6;
using Room = GalCreatureRoom<GalZuvu6>;

// One switch is hit again and again while the things at its target change: first marks in the info
// plane, then a zapper, then a bridge. The order counts, since the zapper checks start from the on
// state that the hit before them left behind.
TEST(GalZuvu6Map, ABigSwitchWorksTracksZappersAndBridges) {
    constexpr int SWITCH = 40, TOP_ON = 50, BEAM_ON = 51, END_ON = 52, TOP_OFF = 53, BEAM_OFF = 54, END_OFF = 55,
                  BRIDGE = 60;
    Room room;
    // The steps lie in the seventh table of tileinfo as unsigned bytes, so a step of -6 is stored
    // as 250.
    const auto link = [&](int tile, int steps) {
        room.data->tileinfo[size_t(6 * RoomData::TILES + tile)] = uint8_t(steps);
    };
    for (int part = 0; part < 6; ++part) link(SWITCH + part, 6), link(SWITCH + 6 + part, -6);
    room.data->edges(TOP_ON, 0, 0, 0, 0, Game::MF_ZapperOn);
    room.data->edges(BEAM_ON, 0, 0, 0, 0, Game::MF_Deadly);
    room.data->edges(TOP_OFF, 0, 0, 0, 0, Game::MF_ZapperOff);
    room.data->edges(END_OFF, 0, 0, 0, 0, Game::MF_ZapperOff);
    room.data->edges(BRIDGE, 0, 0, 0, 0, Game::MF_Bridge);
    room.data->edges(BRIDGE + 1, 1, 0, 0, 0, Game::MF_Bridge);
    link(BRIDGE, 1), link(BRIDGE + 1, -1);
    auto &engine = room.engine;
    room.play([&] {
        // Two parts to a row: part 0 lies at 20, 12 and part 5 at 21, 14.
        for (int part = 0; part < 6; ++part) room.tile(20 + part % 2, 12 + part / 2, SWITCH + part);
        const int off_then_on[] = {TOP_OFF, BEAM_OFF, END_OFF, TOP_ON, BEAM_ON, END_ON};
        // The off pieces take columns 0 to 2 of the top row and the on pieces columns 3 to 5, so
        // an off piece lies three columns before its counterpart.
        for (int part = 0; part < 6; ++part) room.tile(part, 0, off_then_on[part]);
        // The target is packed into one number, column in the high byte and row in the low one: 35
        // * 256 + 10 leads to column 35, row 10.
        room.info(21, 13, 35 * 256 + 10);
        const auto column = [&] {
            std::vector<int> tiles;
            for (int y = 10; y < 15; ++y) tiles.push_back(room.tile(35, y));
            return tiles;
        };
        const auto hit = [&](bool from_above) {  // his feet are in its first row, or his head is under it
            room.put(*engine.ck_zuvuObj, 21 * TILE, from_above ? 12 * TILE - 368 : 14 * TILE);
            engine.CK6_ToggleBigSwitch(*engine.ck_zuvuObj, from_above);
        };
        // Looks at two opposite corners, the first part and the last, to tell that the whole block
        // has changed.
        const auto switched = [&] { return room.tile(20, 12) == SWITCH + 6 && room.tile(21, 14) == SWITCH + 11; };

        // The first hit, from above, turns 92 into 94, and the second, from below, turns it back.
        // The switch itself flips both times.
        room.info(35, 10, 92);
        hit(true);
        EXPECT_TRUE(switched());
        EXPECT_EQ(engine.CA_TileAtPos(35, 10, 2), 94);
        hit(false);
        EXPECT_FALSE(switched());
        EXPECT_EQ(engine.CA_TileAtPos(35, 10, 2), 92);
        // 0 and 31 trade places, which 31 - mark expresses for both. The mark is written anew
        // before the hit, so no round leans on what the last one left.
        for (const int mark : {0, 31, 0}) {
            room.info(35, 10, mark);
            hit(true);
            EXPECT_EQ(engine.CA_TileAtPos(35, 10, 2), 31 - mark);
        }

        room.info(35, 10, 0);
        // Rows 10 to 14 hold a top, two beams, an end and an empty tile. The last 0 must survive
        // in both lists, which shows that the change stops at the end piece.
        const std::vector<int> on = {TOP_ON, BEAM_ON, BEAM_ON, END_ON, 0},
                               off = {TOP_OFF, BEAM_OFF, BEAM_OFF, END_OFF, 0};
        for (int y = 10; y < 15; ++y) room.tile(35, y, on[size_t(y - 10)]);
        hit(true);
        EXPECT_EQ(column(), off);
        hit(true);
        EXPECT_EQ(column(), on);
        // Beams now fill the column from the old end piece to the bottom of the map, so a walk
        // down it meets the edge without finding an end.
        for (int y = 13; y < RoomData::HEIGHT; ++y) room.tile(35, y, BEAM_ON);  // no end: it stays as it is
        hit(true);
        EXPECT_EQ(room.tile(35, 10), TOP_ON);

        // The bridge is two rows high, and its lower row begins one column further left. An
        // untouched pair adds up to 120 and a half changed one to 121, so 122 means that both
        // tiles went from 60 to 61.
        for (int x = 35; x < 38; ++x) room.tile(x, 10, BRIDGE), room.tile(x - 1, 11, BRIDGE);
        hit(true);
        for (int x = 35; x < 38; ++x) EXPECT_EQ(room.tile(x, 10) + room.tile(x - 1, 11), 2 * BRIDGE + 2);
        EXPECT_EQ(room.tile(38, 10), 0);

        // Nothing behind it names a target: nothing happens.
        room.info(21, 13, 0);
        // The state is read first because it depends on how many hits came before.
        const bool before = switched();
        hit(true);
        EXPECT_EQ(switched(), before);
    });
}

// With a picture they would lose the boxes that the code gives them.
TEST(GalZuvu6Map, CliffsAndStationsHaveNoPicture) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        for (const CK_action *row :
             {engine.CK_ACTION("CK6_ACT_MapCliff0"), engine.CK_ACTION("CK6_ACT_SatelliteInvisible0")})
            EXPECT_TRUE(row->chunkLeft == 0 && row->chunkRight == 0) << row->name;
        EXPECT_EQ(engine.CK_ACTION("CK6_ACT_GrabbiterNapping0")->collide, nullptr) << "he lets Zuvu pass";
    });
}

// Holds one room for a story test and gets it through conversations that wait for a key.
class GalZuvu6Talks : public testing::Test {
protected:
    // Somebody talks until a key is pressed.
    void talks(const std::function<void()> &what) {
        // The key has to be queued before the call, because the call does not come back until
        // somebody presses it. The time counts from the machine's present clock, so this works at
        // any point of a test.
        room.vm.add_key(room.vm.seconds() + 2, Scancodes::KEY_SPACE);
        what();
    }
    // Has to stand before engine, which is bound to a member of it.
    Room room;
    Room::Test &engine = room.engine;
};

TEST_F(GalZuvu6Talks, WhatZuvuFindsEndsTheLevelAndIsHis) {
    // The order of the rows matters: row i is expected to set ep[i], so the sandwich is 0, the
    // rope 1 and the passcard 2. The last find has nothing to show and is only checked for the way
    // it ends the level.
    const struct {
        void (Game::*spawn)(int, int);
        int ends;
        void (Game::*show)();
    } finds[] = {{&Game::CK6_SpawnSandwich, Game::LS_Sandwich, &Game::CK6_ShowGetSandwich},
                 {&Game::CK6_SpawnRope, Game::LS_Rope, &Game::CK6_ShowGetRope},
                 {&Game::CK6_SpawnPasscard, Game::LS_Passcard, &Game::CK6_ShowGetPasscard},
                 {&Game::CK6_SpawnVadez, Game::LS_Vadez, nullptr}};
    room.play([&] {
        engine.IN_Startup();
        for (size_t i = 0; i < 4; ++i) {
            CK_object &find = room.spawned(finds[i].spawn);
            // The row before left its own ending here, so the level has to be running again. A
            // shot must then leave it running, and only Zuvu's touch may end it.
            engine.ck_gameState.levelState = Game::LS_Playing;
            engine.CK6_StoryItemCol(find, room.shot());
            EXPECT_EQ(engine.ck_gameState.levelState, Game::LS_Playing);
            engine.CK6_StoryItemCol(find, *engine.ck_zuvuObj);
            EXPECT_EQ(engine.ck_gameState.levelState, finds[i].ends);
            const auto show = finds[i].show;
            if (!show) continue;
            talks([&] { (engine.*show)(); });
            EXPECT_EQ(engine.ck_gameState.ep[i], 1);
        }
    });
}

TEST_F(GalZuvu6Talks, TheGrabbiterWantsASandwichTheCliffARope) {
    room.play([&] {
        engine.IN_Startup();
        CK_object &zuvu = *engine.ck_zuvuObj;
        const auto walks_into = [&, &game = engine](CK_object &obj, auto touch) {
            room.zuvu_at(5000, 3000);
            zuvu.xDirection = -1;
            // Pretends that he has just gone 36 to the left and 12 down. Being turned away takes
            // that step back: 5000 + 36 is 5036, and 3000 - 12 is 2988.
            zuvu.deltaPosX = -36, zuvu.deltaPosY = 12;
            talks([&] { (game.*touch)(obj, zuvu); });
        };
        CK_object &grabbiter = room.spawned(&Game::CK6_SpawnGrabbiter);
        engine.CK6_SpawnMapCliff(20, 10, 1);
        // Has to be taken before anything else is spawned, since ck_lastObject moves on.
        CK_object &top = *engine.ck_lastObject;
        for (const bool cliff : {false, true}) {
            cliff ? walks_into(top, &Game::CK6_MapCliffCol) : walks_into(grabbiter, &Game::CK6_GrabbiterCol);
            EXPECT_EQ(zuvu.posX, 5036) << "back where he came from";
            EXPECT_EQ(zuvu.posY, 2988);
            EXPECT_EQ(zuvu.xDirection, 0);
        }
        // With 1 he has the sandwich to give. A shot must not hand it over; his own touch does,
        // and sets it to 2.
        engine.ck_gameState.ck6_sandwich() = 1;
        engine.CK6_GrabbiterCol(grabbiter, room.shot());
        EXPECT_EQ(engine.ck_gameState.ck6_sandwich(), 1);
        walks_into(grabbiter, &Game::CK6_GrabbiterCol);
        EXPECT_EQ(room.doing(grabbiter), "GrabbiterNapping0");
        EXPECT_EQ(engine.ck_gameState.ck6_sandwich(), 2);

        // The rope is thrown once. Then it brings him up and down over two rows of rock.
        engine.CK6_SpawnMapCliff(20, 13, 0);
        engine.ck_gameState.ck6_rope() = 1;
        zuvu.xDirection = zuvu.yDirection = 0;
        room.zuvu_at(20 * TILE, 13 * TILE - 10);
        engine._collide_objects();
        EXPECT_EQ(engine.ck_gameState.ck6_rope(), 2);
        // Counted after the collision, so exactly one object may appear while he throws.
        const int others = engine.ck_numObjects;
        for (int frame = 0; frame < 20 && room.doing(zuvu) != "CK_ACT_MapZuvuStart"; ++frame) room.live(zuvu);
        EXPECT_EQ(engine.ck_numObjects, others + 1);
        for (const int way : {-1, 1}) {
            // Upwards he starts at 3318 and downwards at 2443. The first step of 64 is taken at
            // once, which leaves him at 3254 or 2507.
            const int from = way < 0 ? 13 * TILE - 10 : 11 * TILE - 373;  // his box touches the line
            room.zuvu_at(20 * TILE, from);
            engine._collide_objects();
            ASSERT_EQ(room.doing(zuvu), "MapZuvuClimbRope0") << way;
            EXPECT_EQ(zuvu.posY, from + way * 64);
            EXPECT_EQ(zuvu.type, Game::CT_Friendly);
            // His type is friendly as long as he climbs, so the loop ends when he is himself
            // again, or after 40 frames if that never happens.
            for (int frame = 0; frame < 40 && zuvu.type == Game::CT_Friendly; ++frame) room.live(zuvu);
            EXPECT_EQ(room.doing(zuvu), "CK_ACT_MapZuvuStart");
            // Multiplying by way makes both directions count as positive. The first 64 are
            // included, since the distance runs from where he touched the line.
            const int climbed = way * (zuvu.posY - from);
            EXPECT_TRUE(climbed > 704 && climbed < 784) << climbed;
        }
    });
}

TEST_F(GalZuvu6Talks, ARocketFliesBetweenItsPadsASatelliteBetweenItsStations) {
    room.play([&] {
        engine.IN_Startup();
        engine.ck_gameState.currentLevel = 0;
        CK_object &zuvu = *engine.ck_zuvuObj;
        engine.CK6_SpawnRocket(10, 20, 0);
        CK_object &rocket = *engine.ck_lastObject;
        // The marks fill columns 10 to 13, and the rocket sits down in column 14, the first one
        // without a mark.
        for (int x = 10; x < 14; ++x) room.info(x, 19, 92);
        room.zuvu_at(rocket.posX, rocket.posY);
        zuvu.currentAction = engine.CK_ACTION("CK_ACT_MapZuvuStart");
        // Without the passcard there is only talk, and the rocket stays where it is.
        talks([&] { engine.CK6_RocketCol(rocket, zuvu); });
        EXPECT_EQ(room.doing(rocket), "RocketSit0");
        engine.ck_gameState.ck6_passcard() = 1;
        engine.CK6_RocketCol(rocket, zuvu);
        for (int frame = 0; frame < 100 && room.doing(rocket) != "RocketSit0"; ++frame) {
            room.live(rocket);
            // Nothing runs the collisions here, so the touch that carries him is called by hand.
            // The action is asked again because the rocket may have landed in this very frame.
            if (room.doing(rocket) != "RocketSit0") engine.CK6_RocketFlyCol(rocket, zuvu);
        }
        EXPECT_EQ(rocket.posX, 14 * TILE);
        EXPECT_EQ(rocket.posY, 19 * TILE);
        EXPECT_EQ(zuvu.posX, 15 * TILE + 16);
        EXPECT_EQ(zuvu.posY, 20 * TILE);
        EXPECT_EQ(room.doing(zuvu), "CK_ACT_MapZuvuStart");
        EXPECT_EQ(engine.ck_gameState.ck6_inRocket(), 1);
        // Otherwise it would still be on the map when the collisions run below.
        engine.CK_RemoveObj(rocket);

        // A round of arrows; the stations lie under its lower row.
        for (int x = 9; x < 32; ++x) room.info(x, 10, x == 9 ? 91 : 94), room.info(x, 8, x == 31 ? 93 : 92);
        room.info(9, 9, 91), room.info(31, 9, 93);
        engine.CK6_SpawnSatelliteLoading(12, 11, 0), engine.CK6_SpawnSatelliteLoading(28, 11, 1);
        CK_object &satellite = room.spawned(&Game::CK6_SpawnSatellite, 20, 10);
        room.zuvu_at(28 * TILE, 11 * TILE);
        std::vector<std::pair<bool, int>> rides;  // he hangs from it or not; column
        for (int frame = 0; frame < 600; ++frame) {
            room.live(satellite);
            engine._collide_objects();
            const bool hangs = room.doing(zuvu) == "ZuvuSatellite0";
            // An entry is added only when hanging starts or stops. Three entries therefore mean
            // waiting, riding and set down, and that in 600 frames he was not picked up again.
            if (rides.empty() || rides.back().first != hangs) rides.emplace_back(hangs, zuvu.posX / TILE);
        }
        ASSERT_EQ(rides.size(), 3u);
        EXPECT_TRUE(rides[1].second >= 27 && rides[1].second <= 30) << rides[1].second;
        EXPECT_EQ(rides[2].second, 12);
        EXPECT_EQ(zuvu.clipped, Game::CLIP_normal);
    });
}

}  // namespace vedezu
