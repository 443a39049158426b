// How things move in Zuvu 4-6: against tiles, by their speeds, through their actions, and pushed by each other.
#include "tests/support/gal_room.h"

namespace vedezu {

// An engine in which it is noticed that Zuvu would die.
template <class Engine>
struct Mortal : Engine {
    int deaths = 0;
    void CK_KillZuvu() override { ++deaths; }
};

static constexpr int FLOOR = RoomData::FLOOR, SOLID = RoomData::SOLID;
static constexpr int TILE = 256, WIDTH = 256, HEIGHT = 384;  // of everybody's hit box

// Makes an object at a place given in units, TILE of them to a tile. The boxes are set last, after
// place and sprite, so that they match both; whoever changes posX or posY by hand has to call
// CK_ResetClipRects again before the next move.
template <class Engine>
static CK_object &thing(Engine &engine, int posX, int posY, int type = GalCK::CT_Friendly) {
    CK_object &obj = engine.CK_GetNewObj(false);
    obj.type = int16_t(type);
    obj.posX = uint16_t(posX), obj.posY = uint16_t(posY);
    obj.gfxChunk = 1;
    engine.CK_ResetClipRects(obj);
    return obj;
}
// The step is asked for in ck_nextX and ck_nextY. The way already gone is cleared first, so that
// afterwards the deltas hold this step alone.
template <class Engine>
static void move(Engine &engine, CK_object &obj, int x, int y) {
    obj.deltaPosX = obj.deltaPosY = 0;
    engine.ck_nextX = int16_t(x), engine.ck_nextY = int16_t(y);
    engine.CK_PhysUpdateNormalObj(obj);
}

// A step of 300 is longer than a tile's 256 and could pass one without touching it. It is cut to
// 239, except that a normal object may fall by 255; CK_PhysFullClipToWalls keeps to 239 there too.
TEST(GalPhysics, NothingMovesATileInAFrame) {
    GalRoom<GalZuvu5> room;
    auto &engine = room.engine;
    room.play([&] {
        const struct {
            int x, y, movedX, movedY;
            bool simple;
        } cases[] = {{300, 300, 239, 255, false}, {-300, -300, -239, -239, false}, {300, 300, 239, 239, true}};
        for (const auto &c : cases) {
            CK_object &obj = thing(engine, 10 * TILE, 10 * TILE, GalZuvu5::CT5_SliceStar);
            engine.ck_nextX = int16_t(c.x), engine.ck_nextY = int16_t(c.y);
            c.simple ? engine.CK_PhysFullClipToWalls(obj) : engine.CK_PhysUpdateNormalObj(obj);
            EXPECT_EQ(obj.deltaPosX, c.movedX);
            EXPECT_EQ(obj.deltaPosY, c.movedY);
        }
    });
}

TEST(GalPhysics, FloorsSlopesCeilingsAndWallsStopIt) {
    GalRoom<GalZuvu4> room;
    room.data->edges(2, 4, 0, 0, 0);  // a floor that falls to the right by a pixel each pixel
    room.data->edges(3, 0, 0, 7, 0);  // a ceiling that rises from its lower edge ... to its upper one, likewise
    auto &engine = room.engine;
    room.play([&] {
        // A slope is read under the middle of the box, 127 from its left side. In the slope case
        // that is 85 into the tile: 85 / 16 is 5, the sixth pixel, and 5 pixels down are 80 units.
        // So a fall from 60 to 100 below the floor's top is taken back to 80.
        room.tile(10, FLOOR, 2);
        room.tile(20, 5, 3);
        room.tile(30, 10, SOLID);
        const int on_floor = FLOOR * TILE - HEIGHT;
        const struct {
            const char *what;
            int x, y, stepX, stepY, atX, atY, top, right, bottom, left;
        } cases[] = {
            {"floor", 5 * TILE, on_floor - 10, 0, 60, 5 * TILE, on_floor, 1, 0, 0, 0},
            {"slope, at its sixth pixel", 10 * TILE + 85 - 127, on_floor + 60, 0, 40, 10 * TILE + 85 - 127,
             on_floor + 80, 4, 0, 0, 0},
            {"too deep in the floor to have come from above", 5 * TILE, on_floor + 17, 0, 0, 6 * TILE, on_floor + 17, 0,
             1, 0, 0},
            {"sloping ceiling, at its second pixel", 20 * TILE + 20 - 127, 6 * TILE - 220, 0, -30, 20 * TILE + 20 - 127,
             6 * TILE - 224, 0, 0, 7, 0},
            {"ceiling", 30 * TILE, 11 * TILE + 5, 0, -30, 30 * TILE, 11 * TILE, 0, 0, 1, 0},
            {"wall on the right", 29 * TILE - 20, 9 * TILE, 50, 0, 29 * TILE, 9 * TILE, 0, 0, 0, 1},
            {"wall on the left", 31 * TILE + 20, 9 * TILE, -50, 0, 31 * TILE, 9 * TILE, 0, 1, 0, 0},
        };
        for (const auto &c : cases) {
            SCOPED_TRACE(c.what);
            CK_object &obj = thing(engine, c.x, c.y);
            // A box that starts 17 units deep in the floor isn't lifted onto it. The floor tile
            // counts as a wall instead and sets it aside, from column 5 to column 6.
            move(engine, obj, c.stepX, c.stepY);
            EXPECT_EQ(obj.posX, c.atX);
            EXPECT_EQ(obj.posY, c.atY);
            // The names are sides of the tile, not of the object: a landing fills topTI, a bumped
            // head bottomTI, and a wall on the right leftTI. Top and bottom also tell the kind of
            // edge, such as 4 for the slope.
            EXPECT_EQ(obj.topTI, c.top);
            EXPECT_EQ(obj.rightTI != 0, c.right);
            EXPECT_EQ(obj.bottomTI, c.bottom);
            EXPECT_EQ(obj.leftTI != 0, c.left);
        }
    });
}

TEST(GalPhysics, WhoSticksToTheGroundFollowsItDownButNotOverALedge) {
    GalRoom<GalZuvu4> room("%action Walk 1 1 1 Frame 0 1 0 0 0 NULL NULL NULL NULL");
    room.data->edges(2, 4, 0, 0, 0);
    auto &engine = room.engine;
    room.play([&] {
        room.tile(10, FLOOR, 2);
        for (int x = 20; x < 30; ++x) room.tile(x, FLOOR, 0);
        // The middle of the box starts just at the slope's left edge. After 40 units it is on
        // pixel 40 / 16 = 2, which lies 2 * 16 = 32 lower, though the step asked for is level.
        CK_object &walker = thing(engine, 10 * TILE - 127, FLOOR * TILE - HEIGHT);
        walker.currentAction = engine.CK_ACTION("Walk");
        move(engine, walker, 40, 0);  // onto the slope's third pixel
        EXPECT_EQ(walker.posY, FLOOR * TILE - HEIGHT + 32);
        EXPECT_EQ(walker.topTI, 4);

        // The middle is now 3 units before the gap in columns 20 to 29, and the step takes it 37
        // beyond. With no floor there to follow, the walker keeps its height for this frame.
        walker.posX = 20 * TILE - 130, walker.posY = FLOOR * TILE - HEIGHT;
        engine.CK_ResetClipRects(walker);
        move(engine, walker, 40, 0);
        EXPECT_EQ(walker.posX, 20 * TILE - 90);
        EXPECT_EQ(walker.posY, FLOOR * TILE - HEIGHT);
        EXPECT_EQ(walker.topTI, 0) << "so that whoever draws it sees the ledge";
    });
}

// His box reaches 50 units over column 11 while his middle is still beside it, and the fall takes
// his feet 30 below the tile's top. Being caught moves him 128, half his width, onto the tile and
// lifts his feet to its top.
TEST(GalPhysics, ZuvuIsCaughtByALedgeUnlessAWallStandsOnIt) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        room.tile(11, 10, SOLID);
        // 0 is no wall, 9 and 8 are its row. On top of row 10 his 384 units would fill row 9 and
        // half of row 8, so a wall in either leaves no room: he is set back until his right side
        // is at column 11, and falls the full 40.
        for (const int wall : {0, 9, 8}) {
            SCOPED_TRACE(wall);
            // Clears the wall of the round before, or the last round would have two.
            room.tile(11, 9, 0), room.tile(11, 8, 0);
            if (wall) room.tile(11, wall, SOLID);
            CK_object &zuvu = *engine.ck_zuvuObj;
            zuvu.gfxChunk = 1;
            zuvu.xDirection = engine.IN_motion_Right;
            zuvu.posX = 10 * TILE + 50, zuvu.posY = 10 * TILE - HEIGHT - 10;
            engine.CK_ResetClipRects(zuvu);
            move(engine, zuvu, 0, 40);
            EXPECT_EQ(zuvu.topTI, wall ? 0 : 1);
            EXPECT_EQ(zuvu.posX, wall ? 10 * TILE : 10 * TILE + 50 + 128);
            EXPECT_EQ(zuvu.posY, 10 * TILE - HEIGHT + (wall ? 30 : 0));
        }
    });
}

// Each step is 30 where a blocked side has 20 free, and what comes out is 30 or 0: the blocked
// direction is dropped whole, not cut to 20, and the other stays as asked.
TEST(GalPhysics, ABoxThatFliesKeepsThePartOfItsStepThatIsFree) {
    GalRoom<GalZuvu5> room;
    auto &engine = room.engine;
    room.play([&] {
        for (int y = 10; y < FLOOR; ++y) room.tile(20, y, SOLID);
        // Against tiles the star's box is 512 each way, larger than the hit box of 256 by 384; 20
        // units are left free beside it.
        const int above_floor = FLOOR * TILE - 512 - 20, beside_wall = 20 * TILE - 512 - 20;
        const struct {
            int x, y, movedX, movedY, top, left;
        } cases[] = {{10 * TILE, above_floor, 30, 0, 1, 0},
                     {beside_wall, 12 * TILE, 0, 30, 0, 1},
                     {beside_wall, above_floor, 0, 0, 1, 1}};
        for (const auto &c : cases) {
            CK_object &star = thing(engine, c.x, c.y, GalZuvu5::CT5_SliceStar);
            engine.ck_nextX = engine.ck_nextY = 30;
            engine.CK_PhysFullClipToWalls(star);
            EXPECT_EQ(star.deltaPosX, c.movedX);
            EXPECT_EQ(star.deltaPosY, c.movedY);
            EXPECT_EQ(star.topTI, c.top);
            EXPECT_EQ(star.leftTI, c.left);
            EXPECT_EQ(star.clipRects.unitX2, star.posX + WIDTH - 1) << "as others see it, it is as big as its sprite";
        }
    });
}

// Each tic adds the speed to the step, and on odd tics the speed grows first. The tics before 6
// are 3, 4 and 5: from rest the strong pull gives 4, 4 and 8. Those before 5 are 2, 3 and 4, which
// give 0, 4 and 4.
TEST(GalPhysics, SpeedsGrowOnOddTics) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        using Object = CK_object;
        const struct {
            const char *what;
            int last_tic, velocity, step, after;  // of three tics, the last one before `last_tic`
            std::function<void(Object &)> pull;
        } falls[] = {
            {"two odd tics", 6, 0, 4 + 4 + 8, 8, [&](Object &obj) { engine.CK_PhysGravityHigh(obj); }},
            {"one odd tic", 5, 0, 0 + 4 + 4, 4, [&](Object &obj) { engine.CK_PhysGravityHigh(obj); }},
            {"the top of a jump", 6, -2, -2, 0, [&](Object &obj) { engine.CK_PhysGravityHigh(obj); }},
            {"fastest", 6, 69, 210, 70, [&](Object &obj) { engine.CK_PhysGravityHigh(obj); }},
            {"weaker", 6, 0, 3 + 3 + 6, 6, [&](Object &obj) { engine.CK_PhysGravityMid(obj); }},
            {"weakest, a level's first frame", 3, 0, 3, 1, [&](Object &obj) { engine.CK_PhysGravityLow(obj); }},
            {"weakest, later", 6, 5, 15, 5, [&](Object &obj) { engine.CK_PhysGravityLow(obj); }},
            {"limited", 6, 9, 30, 10, [&](Object &obj) { engine.CK_PhysAccelVert1(obj, 5, 10); }},
        };
        // At -2 a pull of 4 would turn the jump into a fall, so the speed stops at 0 and the rest
        // of the frame adds nothing to the -2. At 69 it is held at 70, and three tics give 210.
        // CK_PhysGravityLow pulls at tic 0, for 1 + 1 + 1, but not at tics 3 to 5, where 5 stays
        // 5.
        for (const auto &c : falls) {
            SCOPED_TRACE(c.what);
            CK_object obj;
            obj.velY = int16_t(c.velocity);
            engine.SD_SetLastTimeCount(uint32_t(c.last_tic));
            engine.ck_nextY = 0;
            c.pull(obj);
            EXPECT_EQ(engine.ck_nextY, c.step);
            EXPECT_EQ(obj.velY, c.after);
        }

        engine.SD_SetLastTimeCount(6);
        CK_object obj;
        obj.velX = 1;
        engine.ck_nextX = 0;
        // Tic 3 takes the speed from 1 to 0 before it counts, and tic 5 must not take it below.
        engine.CK_PhysDampHorz(obj);
        EXPECT_EQ(engine.ck_nextX, 0);
        EXPECT_EQ(obj.velX, 0);
        obj.velX = -1, obj.xDirection = engine.IN_motion_Left;
        // Tic 3 turns -1 into 1 and tic 5 makes it 3. The speed has changed its sign, so the
        // direction set just before has to turn with it.
        engine.CK_PhysAccelHorz(obj, 2, 10);
        EXPECT_EQ(engine.ck_nextX, 1 + 1 + 3);
        EXPECT_EQ(obj.xDirection, engine.IN_motion_Right) << "it faces where it goes";
    });
}

// The two calls treat a 0 for the side faced differently. Facing right, LeftOnly gets its left
// sprite 12 from CK_SetAction, while CK_SetAction2 keeps the 1 that thing() gave. Facing left,
// RightOnly keeps that 1 with CK_SetAction and gets 0 from CK_SetAction2. With -1 both give 0.
TEST(GalPhysics, ActionsShowTheirSpriteForEachSide) {
    GalRoom<GalZuvu4> room(R"(
        %action LeftOnly  1 12  0 Frame 0 0 0 0 0 NULL NULL NULL NULL
        %action RightOnly 2  0 13 Frame 0 0 0 0 0 NULL NULL NULL NULL
        %action Hidden    3 -1 -1 Frame 0 0 0 0 0 NULL NULL NULL NULL
    )");
    auto &engine = room.engine;
    room.play([&] {
        const struct {
            std::string_view action;
            int facing, first, second;  // sprites after CK_SetAction and CK_SetAction2
        } cases[] = {{"LeftOnly", 1, 12, 1}, {"RightOnly", -1, 1, 0}, {"RightOnly", 1, 13, 13}, {"Hidden", 1, 0, 0}};
        for (const auto &c : cases) {
            SCOPED_TRACE(c.action);
            const CK_action *action = engine.CK_GetActionByName(Name(c.action));
            for (const bool second : {false, true}) {
                CK_object &obj = thing(engine, 10 * TILE, 10 * TILE);
                // The 7 is time already spent: CK_SetAction lets it run on, CK_SetAction2 starts
                // from 0.
                obj.xDirection = int16_t(c.facing), obj.actionTimer = 7;
                second ? engine.CK_SetAction2(obj, action) : engine.CK_SetAction(obj, action);
                EXPECT_EQ(obj.gfxChunk, second ? c.second : c.first);
                EXPECT_EQ(obj.actionTimer, second ? 0 : 7);
            }
        }
    });
}

TEST(GalPhysics, ThingsPushAndCarryZuvu) {
    GalRoom<Mortal<GalZuvu4>> room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &zuvu = *engine.ck_zuvuObj, &other = thing(engine, 10 * TILE, 10 * TILE);
        // Clears what the push before left on him, so that each is judged alone. A movement of his
        // own has to be set after this call.
        const auto place = [&](int x, int y, int movedX, int movedY) {  // from the other's corner; what it moved
            zuvu.gfxChunk = 1;
            zuvu.posX = uint16_t(other.posX + x), zuvu.posY = uint16_t(other.posY + y);
            zuvu.deltaPosX = zuvu.deltaPosY = zuvu.topTI = zuvu.rightTI = zuvu.bottomTI = zuvu.leftTI = 0;
            engine.CK_ResetClipRects(zuvu);
            engine.ck_nextX = engine.ck_nextY = 0;
            engine.ck_zuvuState.platform = nullptr;
            other.deltaPosX = int16_t(movedX), other.deltaPosY = int16_t(movedY);
        };
        // He must go 30 units to get out, and the other came 40, so the overlap is its doing and
        // it moves him. When it came only 20, he is left where he is.
        place(WIDTH - 31, 0, 40, 0);  // 30 units into him
        engine.CK_PhysPushX(zuvu, other);
        EXPECT_EQ(zuvu.posX, other.posX + WIDTH - 1);
        EXPECT_EQ(zuvu.rightTI, 1);
        place(WIDTH - 31, 0, 20, 0);  // he was there before
        engine.CK_PhysPushX(zuvu, other);
        EXPECT_EQ(zuvu.posX, other.posX + WIDTH - 31);

        // His feet are 30 units below the other's top. He fell 40 and it rose 10, together 50, so
        // he came from above and is set with his lowest unit on its highest.
        place(0, 31 - HEIGHT, 0, -10);
        zuvu.deltaPosY = 40;
        engine.CK_PhysPushY(zuvu, other);
        EXPECT_EQ(zuvu.posY, other.posY + 1 - HEIGHT);
        EXPECT_EQ(zuvu.topTI, engine.ON_AN_OBJECT);
        EXPECT_EQ(engine.ck_zuvuState.platform, &other);

        // Between a platform and a wall he is crushed.
        room.tile(12, 10, SOLID);
        other.posX = 10 * TILE + 5;
        engine.CK_ResetClipRects(other);
        // The push has to move him 9 units, and the wall is 5 from his right side. The count of
        // deaths isn't reset between rounds, so the one without squish has to come first.
        for (const bool squish : {false, true}) {
            place(TILE - 10, 0, 20, 0);
            engine.CK_PhysPushXY(zuvu, other, squish);
            EXPECT_EQ(engine.deaths, squish);
        }
    });
}

// ---- The runner

struct Thinker : GalZuvu4 {
    int thoughts = 0;
    CK_object *made = nullptr;

    void Count(CK_object &) { ++thoughts; }
    // The action vanishes while the runner is at work on it, so the runner has to look again after
    // a think; the object is then removed.
    void Stop(CK_object &obj) { obj.currentAction = nullptr; }
    void Replace(CK_object &obj) {  // itself by another object, which takes the same record
        CK_RemoveObj(obj);
        made = &CK_GetNewObj(false);
        made->currentAction = CK_ACTION("Walk");
    }
    // The base's routines stay, and these three join them so that action rows can name them; a row
    // that names an unknown routine ends the game.
    void add_all_routines() override {
        using Module = Thinker;
        GalZuvu4::add_all_routines();
        add_routines({ROUTINE(Count), ROUTINE(Stop), ROUTINE(Replace)});
    }
};

// A frame has three tics. Walk at 8 uses 2 of them, 2 * 20, and the third moves Short by 7. Walk
// at 10 would leave Short all three, more than the 2 it lasts, so it gets 1. Jerk at 3 moves its
// 50 once, whatever the tics, and the 2 left fill Protected, 2 * 7, which ends in Walk at 0.
TEST(GalRunner, GoesThroughActionsByTheirTime) {
    GalRoom<Thinker> room(R"(
        %action Walk      1 1 1 ScaledOnce    0 0 10 20 5 Count NULL NULL Short
        %action Short     2 1 1 ScaledOnce    0 0  2  7 0 NULL NULL NULL Walk
        %action Protected 3 1 1 ScaledOnce    1 0  2  7 0 NULL NULL NULL Walk
        %action Jerk      4 1 1 UnscaledOnce  0 0  4 50 0 Count NULL NULL Protected
        %action Always    5 1 1 ScaledFrame   0 0 10  3 0 Count NULL NULL NULL
        %action Endless   6 1 1 UnscaledFrame 0 0  0  3 0 Count NULL NULL Walk
        %action Frame     7 1 1 Frame         0 0  0  3 0 Count NULL NULL Walk
        %action Last      8 1 1 ScaledOnce    0 0  3  3 0 NULL NULL NULL NULL
        %action Stops     9 1 1 Frame         0 0  0  0 0 Stop NULL NULL Walk
    )");
    auto &engine = room.engine;
    room.play([&] {
        const struct {
            std::string_view action;
            int timer, delay;  // tics spent in it, thinks to leave out
            int movedX, thoughts;
            std::string_view then;
            int then_timer;
        } cases[] = {
            {"Walk", 0, 0, 60, 0, "Walk", 3},
            {"Walk", 8, 0, 2 * 20 + 7, 1, "Short", 1},  // one tic is left for the next action
            {"Walk", 10, 0, 0 + 7, 1, "Short", 1},      // three are left; all but one would end it at once
            {"Jerk", 3, 0, 50 + 2 * 7, 1, "Walk", 0},   // a protected one may end at once
            {"Jerk", 0, 0, 0, 0, "Jerk", 3},
            {"Always", 0, 0, 9, 1, "Always", 3},
            {"Always", 0, 2, 9, 0, "Always", 3},
            {"Endless", 9, 0, 0, 1, "Endless", 12},
            {"Frame", 5, 0, 0, 1, "Frame", 5},
            {"Last", 0, 0, 0, 0, "", 0},
            {"Stops", 0, 0, 0, 0, "", 0},
        };
        // The Once kinds think when their time is up, so Walk from 0 moves 60 without a thought;
        // the Frame kinds think in each frame unless a delay holds them back. Endless has a length
        // of 0 and just counts on from 9 to 12.
        for (const auto &c : cases) {
            SCOPED_TRACE(testing::Message() << c.action << " " << c.timer);
            CK_object &obj = thing(engine, 10 * TILE, 10 * TILE);
            obj.clipped = engine.CLIP_not;
            obj.xDirection = engine.IN_motion_Right;
            obj.currentAction = engine.CK_GetActionByName(Name(c.action));
            obj.actionTimer = int16_t(c.timer), obj.timeUntillThink = uint16_t(c.delay);
            engine.thoughts = 0;
            const int before = engine.ck_numObjects;
            engine.CK_RunAction(obj);
            EXPECT_EQ(engine.thoughts, c.thoughts);
            EXPECT_EQ(obj.deltaPosX, c.movedX);
            EXPECT_EQ(obj.currentAction, engine.CK_GetActionByName(Name(c.then)));
            const bool ends = c.then.empty();
            EXPECT_EQ(obj.actionTimer, ends ? obj.actionTimer : c.then_timer);
            EXPECT_EQ(engine.ck_numObjects, before - ends);
            // Last and Stops have removed it already, and a second removal does nothing.
            engine.CK_RemoveObj(obj);
        }

        CK_object &lost = thing(engine, 10 * TILE, 10 * TILE);
        lost.xDirection = engine.IN_motion_Right;
        engine.CK_RunAction(lost);
        EXPECT_FALSE(lost.listed) << "without an action it goes";
        EXPECT_EQ(lost.posX, 10 * TILE);
    });
}

TEST(GalRunner, LeavesAnObjectAloneThatTookTheRecordOfARemovedOne) {
    GalRoom<Thinker> room(R"(
        %action Walk   1 1 1 ScaledOnce 0 0 10 20 5 NULL NULL NULL NULL
        %action Change 2 1 1 ScaledOnce 0 0  2 20 5 Replace NULL NULL NULL
    )");
    auto &engine = room.engine;
    room.play([&] {
        CK_object &obj = thing(engine, 10 * TILE, 10 * TILE);
        obj.currentAction = engine.CK_ACTION("Change");
        // After Replace the runner's reference means another object. Change used 2 of the three
        // tics, and the one left must not reach the newcomer, whose timer stays 0.
        engine.CK_RunAction(obj);
        EXPECT_EQ(engine.made, &obj);
        EXPECT_TRUE(obj.listed);
        EXPECT_EQ(obj.currentAction, engine.CK_ACTION("Walk"));
        EXPECT_EQ(obj.actionTimer, 0);
        // A room begins with two objects, and the new one took the place of the old.
        EXPECT_EQ(engine.ck_numObjects, 3);
    });
}

}  // namespace vedezu
