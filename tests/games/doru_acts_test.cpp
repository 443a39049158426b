// Objects, physics and Zuvu's own moves in a bare room. Frames last 6 tics.
#include "tests/support/doru_room.h"

namespace doru {

using Room = DoruRoom<DoruZuvu1>;

// The expected moves are sums over the 6 tics of a frame, and each tic adds the speed it finds
// before raising it: 0+2+4+6+8+10 = 30, with a speed of 12 at the end. Gravity adds 3 a tic, hence
// 18 and 0+3+6+9+12+15 = 45.
TEST(DoruActs, SpeedsGrowOnceATic) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        e.obon = {};
        e.AccelerateX(2);
        EXPECT_EQ(std::pair(e.obon.xspeed, e.obon.xmove), std::pair(12, 30));
        e.DoGravity();
        EXPECT_EQ(std::pair(e.obon.yspeed, e.obon.ymove), std::pair(18, 45));
        e.obon = {};
        // Two below the limit: the first tic reaches 120 and the other five mustn't go past it.
        // Falling has a limit of its own, 200.
        e.obon.xspeed = 118;
        e.AccelerateX(2);
        EXPECT_EQ(e.obon.xspeed, 120);
        e.obon.yspeed = 199;
        e.DoGravity();
        EXPECT_EQ(e.obon.yspeed, 200);
        // Six tics of 3 would take 18 from a speed of 10; it has to end at 0 and not turn round to
        // -8.
        e.obon.xspeed = 10;
        e.slow_down(3);
        EXPECT_EQ(e.obon.xspeed, 0);
    });
}

TEST(DoruActs, WallsStopAnEdgeThatEntersThem) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        // The bottom of a box is the last unit inside it, so whoever stands on the floor ends one
        // unit before the floor tile begins. A tile has 4096 units, a pixel 256.
        const int ground = (Room::FLOOR << 12) - 1;
        EXPECT_EQ(room.zuvu->bottom, ground);
        // Each side has its own value in `blocked`: 1 for a wall on the left, 2 for a floor, 4 for
        // a wall on the right, 8 for a ceiling. The moves that remain are the gaps. The box is
        // 6144 units high, so the one that falls onto a floor ends at 9 * 4096 + 4000, the wall
        // begins at 10 * 4096, and 96 of the 1000 are left.
        const struct {
            const char *what;
            int x, y, xmove, ymove, blocked, moved_x, moved_y;
        } cases[] = {
            // At (30, 10) to (31, 10) and (31, 11) stand walls; the box is 16 x 24 pixels.
            {"free fall, cut to 15 pixels", 20 << 12, 10 << 12, 0, 20 * 256, 0, 0, 3840},
            {"onto a floor", 30 << 12, (9 << 12) - 6144 + 4000, 0, 1000, 2, 0, 96},
            {"up against a ceiling", 30 << 12, (11 << 12) + 100, 0, -1000, 8, 0, -100},
            {"against a wall on the right", (29 << 12) - 50, (10 << 12) - 100, 300, 0, 4, 50, 0},
            {"against a wall on the left", (32 << 12) + 50, (10 << 12) - 100, -300, 0, 1, -50, 0},
            {"inside a wall already", 31 << 12, 10 << 12, 100, 0, 0, 100, 0},
        };
        for (const int x : {30, 31}) room.tile(x, 10, Room::SOLID);
        // In the last case the box fills column 31, which is a wall, and its right edge goes on
        // into column 32, which is free. Nothing is blocked: what counts is the tile that an edge
        // newly enters, so an object stuck in a wall can still get out.
        for (const auto &c : cases) {
            e.obon = {};
            e.obon.x = c.x, e.obon.y = c.y;
            // The edges are worked out from x and y, so they are renewed before a move is clipped
            // against them.
            e.UpdateObonHitbox();
            e.obon.xmove = c.xmove, e.obon.ymove = c.ymove;
            EXPECT_EQ(e.ClipMoveObon(), c.blocked) << c.what;
            EXPECT_EQ(std::pair(e.obon.xmove, e.obon.ymove), std::pair(c.moved_x, c.moved_y)) << c.what;
        }
    });
}

// Class 0 marks a free place. The loop that fills the pool therefore gives each new object a class
// at once: otherwise FindFreeObj would hand out the same place again and numobj would never reach
// MAXOBJECTS, which is 80.
TEST(DoruActs, AFullPoolGivesUpItsLastObject) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        while (e.numobj < e.MAXOBJECTS) e.FindFreeObj().obclass = 2;
        // A leftover value, to show that the last place is wiped before it is handed out again.
        e.objlist[79].health = 7;
        EXPECT_EQ(&e.FindFreeObj(), &e.objlist[79]);
        EXPECT_EQ(e.objlist[79].health, 0);
        // With slot 79 taken again, slot 5 is the one that is free. It is used without numobj
        // growing, since numobj bounds the places in use and doesn't count live objects.
        e.objlist[79].obclass = 2;
        e.objlist[5].obclass = 0;
        EXPECT_EQ(&e.FindFreeObj(), &e.objlist[5]);
        EXPECT_EQ(e.numobj, 80);
        // Cuts the list back to slot 0, which is Zuvu's, so the fillers take no part in what the
        // room still does.
        e.numobj = 1;
    });
}

// Falling asleep and waking have different borders, counted here in columns left of `ox`: a
// creature that is awake stays so at 8 columns and sleeps at 9, but one asleep doesn't wake at 2,
// only at 1. In between it keeps the state it had, so it doesn't switch to and fro at a border.
TEST(DoruActs, FarCreaturesSleepAndFarShotsVanish) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        const int ox = e.ox;
        const auto at = [&](int column, int obclass, bool awake) {
            Obj &ob = e.FindFreeObj();
            ob.obclass = obclass, ob.active = awake;
            ob.x = column << 12, ob.y = 20 << 12;
            // Null routines keep the object where it was put, so the distance alone decides.
            ob.think = Fn::NullThink, ob.contact = Fn::NullContact;
            room.frame();
            // Copied before the list is cut back: `ob` refers into the list, and the next call
            // gets the same slot.
            const auto now = std::pair(ob.obclass, ob.active);
            e.numobj = 1;
            return now;
        };
        EXPECT_EQ(at(ox - 8, DoruZuvu1::zeruobj, true), std::pair(int(DoruZuvu1::zeruobj), true));
        EXPECT_EQ(at(ox - 9, DoruZuvu1::zeruobj, true), std::pair(int(DoruZuvu1::zeruobj), false));
        EXPECT_EQ(at(ox - 9, e.shotobj, true).first, 0);
        EXPECT_FALSE(at(ox - 2, DoruZuvu1::zeruobj, false).second);
        EXPECT_TRUE(at(ox - 1, DoruZuvu1::zeruobj, false).second);
    });
}

// Each frame that JUMP is held after the press adds 36, which is 6 a tic: one frame gives -36 and
// six give -216. Letting go after one frame still leaves him crouching for 4.
TEST(DoruActs, ZuvuJumpsAsHighAsJumpWasHeld) {
    const struct { int held, frames, speed; } cases[] = {{1, 4, -36}, {6, 6, -216}};
    for (const auto &c : cases) {
        Room room;
        room.play([&] {
            room.frame({JUMP});  // he crouches in the frame of the press
            EXPECT_EQ(room.zuvu->think, Fn::ZuvuStartJump);
            int frames = 0;
            // The limit of 20 makes the test fail with a wrong count instead of hanging if he
            // never leaves the ground.
            while (room.zuvu->think == Fn::ZuvuStartJump && frames < 20)
                room.frame(frames++ < c.held ? std::vector<int>{JUMP} : std::vector<int>{});
            EXPECT_EQ(frames, c.frames);
            // Up is negative, so the 18 that gravity adds in a frame weaken the jump: -36 shows as
            // -18 and -216 as -198.
            EXPECT_EQ(room.zuvu->yspeed, c.speed + 18) << "gravity has pulled for a frame";
            room.frames(80);
            EXPECT_EQ(room.zuvu->think, Fn::ZuvuWalk);
        });
    }
}

// Steering gives 2 a tic and friction 3. On a normal floor both work against his old direction, 6
// * 5 = 30 in a frame, and without a key friction alone takes 18. A slippery floor leaves only the
// steering, 12 in a frame. A slide ignores the key and throws him to -180, past the 120 where
// AccelerateX stops.
TEST(DoruActs, FloorsHoldZuvuMoreOrLess) {
    const struct {
        const char *what;
        int floor, speed, key, after;
    } cases[] = {
        {"normal: he turns with the help of friction", 1, -100, RIGHT, -100 + 6 * 5},
        {"normal: he stops", 1, 30, 0, 30 - 18},
        {"slippery: steering alone", 2, -100, RIGHT, -100 + 6 * 2},
        {"slippery: he goes on", 2, 30, 0, 30},
        {"a slide: no control", 3, -30, RIGHT, -180},
    };
    for (const auto &c : cases) {
        Room room;
        room.play([&] {
            // The kind of floor belongs to the tile's number, so the whole floor row is laid with
            // tile 2 to put him on it wherever he stands.
            room.engine.northwall[2] = int16_t(c.floor);
            for (int x = 0; x < Room::WIDTH; ++x) room.tile(x, Room::FLOOR, 2);
            room.zuvu->xspeed = c.speed;
            // His last direction has to fit the speed, as if he had been moving that way before
            // this frame.
            room.engine.lastdir = c.speed;
            room.frame(c.key ? std::vector<int>{c.key} : std::vector<int>{});
            EXPECT_EQ(room.zuvu->xspeed, c.after) << c.what;
        });
    }
}

// The steps build on each other in one room: no stick, an empty gun, a loaded one, and then the
// stick. JUMP and POGO together fire.
TEST(DoruActs, ThePogoStickAndTheGunNeedToBeThere) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        room.frames(10, {RIGHT});
        room.frame({RIGHT, POGO});
        EXPECT_EQ(std::pair(room.zuvu->think, room.zuvu->xspeed), std::pair(Fn::ZuvuWalk, 0))
            << "no stick: he only stops";

        e.cheat_infiniteAmmo = true;
        // What the walk sounded like is dropped here, so that the list below holds the click and
        // nothing else.
        room.heard();
        e.StopSound();
        room.frame({JUMP, POGO});
        room.frames(2, {JUMP, POGO});
        EXPECT_EQ(room.heard(), std::vector<int>{e.SND.GUNCLICKSND})
            << "an empty gun clicks, infinite ammunition or not";
        EXPECT_EQ(room.count(e.shotobj), 0);
        // He stays in the shooting state while the buttons are down, so they have to be released
        // before the loaded gun can be tried.
        room.frames(20, {JUMP, POGO});
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuShoot) << "until the buttons are let go";
        room.frames(2);
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuWalk);

        e.gamestate.ammo = 3;
        e.cheat_infiniteAmmo = false;
        room.frames(3, {JUMP, POGO});
        // The buttons were down for three frames, yet there is one shot and the ammunition went
        // from 3 to 2.
        EXPECT_EQ(std::pair(room.count(e.shotobj), int(e.gamestate.ammo)), std::pair(1, 2));
        room.frames(10);
        e.gamestate.gotPogo = true;
        room.frame({POGO});
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuPogoGround);
        // The stick stays on the ground for a moment before it springs, so the upward speed of 200
        // is looked for a few frames after the press.
        room.frames(4);
        EXPECT_EQ(std::pair(room.zuvu->think, room.zuvu->yspeed), std::pair(Fn::ZuvuPogoAir, -200));
    });
}

// A shot is tested against walls when it appears and again while it flies, and the two tests look
// at different sides of a tile. Giving tile 2 first only an east wall and then only a west wall
// tells them apart.
TEST(DoruActs, AShotInAWallSplashesAtOnce) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        const int x = 30 << 12, y = 20 << 12;
        // Two rows of wall, so that a shot which starts somewhat below y meets it too.
        for (const int row : {20, 21}) room.tile(31, row, 2);
        e.eastwall[2] = 1;
        e.SpawnPlayerShot(x, y);
        EXPECT_EQ(e.objlist[1].obclass, e.splashobj) << "shots to the right test the east wall";
        e.eastwall[2] = 0, e.westwall[2] = 1;
        e.SpawnPlayerShot(x, y);
        // The splash holds slot 1, so the second shot is in slot 2. It gets past its appearance
        // because the tile no longer has an east wall.
        EXPECT_EQ(e.objlist[2].obclass, e.shotobj);
        room.frames(2);
        EXPECT_EQ(e.objlist[2].obclass, e.deadobj) << "and stop at the west wall when they fly";
        room.frames(5);
        EXPECT_EQ(room.count(e.deadobj), 0);
    });
}

// What Zuvu stands in: the tile's kind, and what became of it all.
TEST(DoruActs, TilesGiveAndTake) {
    // `given` looks at the game state after a single frame in the tile, and `left` is the tile
    // that must lie there afterwards. What is taken leaves a background, 143 or, for the one
    // outside, 276. A kind that does nothing in this episode leaves the tile alone: the ankh stays
    // 400.
    const struct {
        const char *what;
        int kind;
        std::function<bool(const GameState &)> given;
        int tile, left;
    } cases[] = {
        {"points", 8, [](const GameState &g) { return g.score == 200; }, 300, 143},
        {"points outside", 10, [](const GameState &g) { return g.score == 5000; }, 305, 276},
        {"joystick", 11, [](const GameState &g) { return g.gotJoystick && g.score == 10000; }, 300, 143},
        {"bottle", 14, [](const GameState &g) { return g.gotEverclear; }, 300, 143},
        {"ammunition", 15, [](const GameState &g) { return g.ammo == 5; }, 400, 143},
        {"pogo stick", 16, [](const GameState &g) { return g.gotPogo; }, 400, 143},
        {"third card", 20, [](const GameState &g) { return g.keys[2]; }, 400, 143},
        {"ankh: Zuvu 3 only", 27, [](const GameState &g) { return g.score == 0; }, 400, 400},
    };
    for (const auto &c : cases) {
        Room room;
        room.play([&] {
            // A kind belongs to a tile number and not to a place, so the test can give any number
            // the kind it needs.
            room.engine.intile[c.tile] = int16_t(c.kind);
            room.tile(Room::START_X, Room::START_Y, c.tile);
            room.frame();
            EXPECT_TRUE(c.given(room.engine.gamestate)) << c.what;
            EXPECT_EQ(room.tile(Room::START_X, Room::START_Y), c.left) << c.what;
        });
    }
    DoruRoom<DoruZuvu3> room;
    room.play([&] {
        // Tiles are grouped by 13. This one is 13 * 20 + 5 = 265, and taking it leaves the first
        // of its group, 260.
        room.engine.intile[13 * 20 + 5] = 27;
        room.tile(Room::START_X, Room::START_Y, 13 * 20 + 5);
        room.frame();
        EXPECT_EQ(room.engine.ankhtime, 1400);
        EXPECT_EQ(room.tile(Room::START_X, Room::START_Y), 13 * 20) << "the background of its group";
    });
}

// Kind 3 asks for keys[1]. Opening uses up the card and clears both tiles at once; an object in
// pobjlist carries on the sinking and gives its place back at the end.
TEST(DoruActs, DoorsTakeTheirCardAndSink) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        constexpr int DOOR = 400, X = Room::START_X + 2;
        e.intile[DOOR] = e.intile[DOOR + 1] = 3;
        room.tile(X, 22, DOOR), room.tile(X, 23, DOOR + 1);
        room.frames(40, {RIGHT});
        EXPECT_LT(room.zuvu->x >> 12, X) << "locked: he is set back";
        e.gamestate.keys[1] = true;
        room.frames(20, {RIGHT});
        EXPECT_FALSE(e.gamestate.keys[1]);
        EXPECT_EQ(std::pair(room.tile(X, 22), room.tile(X, 23)), std::pair(143, 143));
        EXPECT_EQ(e.pobjlist[0].think, Fn::DoorThink);
        // Whole division gives 27 frames, 162 tics. The door had already begun to sink during the
        // 20 frames before, so that is enough.
        room.frames(165 / 6);
        EXPECT_EQ(e.pobjlist[0].type, e.POBJ_NOTHING);
    });
}

// The bridge begins 3 columns right of the lever and 5 rows above it. The mark on the lever's tile
// agrees with that byte by byte: 0x03 is 3, and 0xFB as a signed byte is -5, which leads from row
// 23 to row 18.
TEST(DoruActs, ASwitchBuildsItsBridgeAndTakesItBack) {
    Room room;
    auto &e = room.engine;
    room.play(
        [&] {
            constexpr int LEVER = 480, FLIPPED = 493, BRIDGE = 270;
            // Both pictures of the lever need the kind of a switch, or the thrown one couldn't be
            // thrown back.
            e.intile[LEVER] = e.intile[FLIPPED] = 23;
            room.tile(Room::START_X, 23, LEVER);
            // This wall ends the bridge and leaves room for 6 tiles, from START_X + 3 to START_X +
            // 8.
            room.tile(Room::START_X + 9, 18, Room::SOLID);
            const auto bridge = [&] {
                int length = 0;
                for (int x = Room::START_X + 3; x < Room::START_X + 9; ++x) length += room.tile(x, 18) == BRIDGE;
                return length;
            };
            room.frame();
            room.frame({POGO});
            EXPECT_EQ(room.tile(Room::START_X, 23), FLIPPED);
            room.frames(2 * 3);
            EXPECT_EQ(bridge(), 3) << "a tile every 12 tics";
            room.frame({POGO});
            EXPECT_EQ(room.tile(Room::START_X, 23), LEVER);
            // 8 frames are 48 tics, more than the 36 that the three tiles took to build.
            room.frames(8);
            EXPECT_EQ(bridge(), 0) << "it shrinks from where it was";
            room.frame({POGO});
            room.frames(20);
            EXPECT_EQ(bridge(), 6);
        },
        {{Room::START_X, 23, 0xFB03}});
}

TEST(DoruActs, LightSwitchesDimThePalette) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        e.intile[271] = 25;
        room.tile(Room::START_X, 22, 271);
        room.frame();
        // A copy of the palette as it was, to compare with after each press.
        const auto bright = e.vm->card.atc;
        room.frame({POGO});
        EXPECT_FALSE(e.lightson);
        EXPECT_NE(e.vm->card.atc, bright);
        // A frame without POGO, so that the second press is a new one and not the first still
        // held.
        room.frame();
        room.frame({POGO});
        EXPECT_TRUE(e.lightson);
        EXPECT_EQ(e.vm->card.atc, bright);
    });
}

// Both boxes are 4096 wide and 6144 high, and the platform moves 450 in the frame, 75 a tic.
// Landing hands that move on to him, 100 + 450 = 550, and sets him 128, half a pixel, clear of its
// top. From below or from the side he is put where the boxes just meet, 6144 under it or 4096
// beside it, and isn't carried.
TEST(DoruActs, PlatformsCarryZuvuAndPushHim) {
    DoruRoom<DoruZuvu2> room;
    auto &e = room.engine;
    room.play([&] {
        const auto meet = [&](int dx, int dy, int zuvu_ymove, Fn think) {
            Obj plat;
            plat.x = 30 << 12, plat.y = 15 << 12;
            plat.xmove = 450, plat.xspeed = 75;
            e.UpdateObjHitbox(plat);
            *room.zuvu = Obj{};
            // The object has just been wiped, so class, place and state are set anew and nothing,
            // such as temp4, is left from an earlier meeting.
            room.zuvu->obclass = e.zuvuobj;
            room.zuvu->x = plat.x + dx, room.zuvu->y = plat.y + dy;
            room.zuvu->ymove = zuvu_ymove, room.zuvu->yspeed = zuvu_ymove / 6;
            room.zuvu->think = think;
            e.UpdateObjHitbox(*room.zuvu);
            e.RideObj(*room.zuvu, plat);
            return std::tuple(room.zuvu->x - plat.x, room.zuvu->y - plat.y, room.zuvu->think);
        };
        EXPECT_EQ(meet(100, -6000, 1000, Fn::ZuvuJump), std::tuple(550, -6144 - 128, Fn::ZuvuWalk));
        // This belongs to the landing just above and has to come before the next call, which wipes
        // him.
        EXPECT_EQ(room.zuvu->temp4, 1) << "he stands on it";
        EXPECT_EQ(meet(100, -6000, 1000, Fn::ZuvuPogoAir), std::tuple(550, -6144 - 128, Fn::ZuvuPogoGround));
        EXPECT_EQ(meet(100, 6000, -1000, Fn::ZuvuJump), std::tuple(100, 6144, Fn::ZuvuJump)) << "he bumps his head";
        EXPECT_EQ(meet(-4000, 100, 0, Fn::ZuvuWalk), std::tuple(-4096, 100, Fn::ZuvuWalk)) << "held at its side";
    });
}

TEST(DoruActs, GodModeHelpsAgainstEverythingButTheEndOfTheMap) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        e.cheatmode = true;
        // Kind 1 is deadly without the cheat. Here he stands in it for a frame and goes on
        // walking.
        e.intile[5] = 1;
        room.tile(Room::START_X, 22, 5);
        room.frame();
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuWalk);
        // One unit past playerymax is enough, and cheatmode makes no difference there.
        room.zuvu->y = e.playerymax + 1;
        room.zuvu->think = Fn::ZuvuJump;
        room.frame();
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuDead);
        room.frames(80);
        EXPECT_EQ(room.zuvu->obclass, e.nothing) << "he has flown out of the view";
    });
}

// How a level ends, and what that costs. The air itself kills, lets out or warps.
TEST(DoruActs, LevelsEndInTheirWays) {
    const struct {
        const char *what;
        int air;
        bool done_before;
        int result;
        bool battery;
    } cases[] = {
        {"he dies", 1, false, 0, false},
        {"he dies in a level that was finished before", 1, true, 0, true},
        {"he walks out", 17, false, 1, true},
        {"he finds a warp", 24, false, 2, true},
    };
    for (const auto &c : cases) {
        Room room;
        auto &e = room.engine;
        room.play(
            [&] {
                // Tile 0 is the air of the bare room, so he stands in such a tile from the start
                // and the loop ends by itself.
                e.intile[0] = int16_t(c.air);
                e.gamestate.gotBattery = true;
                e.gamestate.keys.fill(true);
                // Levels count from 1 but leveldone from 0, so index 2 belongs to level 3.
                e.gamestate.leveldone[2] = c.done_before;
                EXPECT_EQ(e.LevelLoop(3), c.result) << c.what;
                EXPECT_EQ(e.gamestate.gotBattery, c.battery) << c.what;
                EXPECT_EQ(std::ranges::count(e.gamestate.keys, true), 0) << c.what;
            },
            {}, 3);
    }
}

TEST(DoruActs, CheatsOfTheShellDoWhatTheySay) {
    Room room;
    auto &e = room.engine;
    room.play([&] {
        // Only switches can be set and read back; the others are fired by name. Each switch is
        // turned off again so that it doesn't disturb what follows.
        for (const std::string &cheat : e.shell_cheat_supported()) {
            if (!e._cheat_switch(cheat)) continue;
            e.shell_cheat_set(cheat, true);
            EXPECT_TRUE(e.shell_cheat_get(cheat)) << cheat;
            e.shell_cheat_set(cheat, false);
        }
        EXPECT_EQ(e.shell_cheat_fire("free_items"), "Pogo, keys, 100 shots");
        EXPECT_EQ(e.gamestate.ammo, 100);
        // Nine are added, up to a limit of 99: 4 becomes 13, but 95 only 99. A count that is
        // already above the limit, such as 120, isn't cut down.
        const struct {
            int before, after;
            const char *answer;
        } lives[] = {
            {4, 13, "13 lives"}, {95, 99, "99 lives"}, {99, 99, "Lives are full"}, {120, 120, "Lives are full"}};
        for (const auto &c : lives) {
            e.gamestate.lives = int16_t(c.before);
            EXPECT_EQ(e.shell_cheat_fire("extra_lives"), c.answer);
            EXPECT_EQ(e.gamestate.lives, c.after);
        }
        EXPECT_EQ(e.shell_levels().size(), 16u);
        EXPECT_EQ(e.shell_warp_to(5), "Only during a game");
        // A warp is refused until a game is on. Then it is noted in shell_warp and LevelDone.
        e.shell_playing = true;
        EXPECT_EQ(e.shell_warp_to(5), "");
        EXPECT_EQ(std::pair(e.shell_warp, e.LevelDone), std::pair(5, int(e.ex_shellwarp)));
        EXPECT_EQ(e.shell_cheat_fire("skip_level"), "Level skipped");
        EXPECT_EQ(e.LevelDone, e.ex_completed);
        // Who skips every level still finishes the game: what each is about is won with it.
        for (e.shell_level = 1; e.shell_level <= e.NUMLEVELS; ++e.shell_level) e.shell_cheat_fire("skip_level");
        EXPECT_TRUE(e._episode_finished());
        e.shell_in_level = false;
        EXPECT_EQ(e.shell_cheat_fire("skip_level"), "Only inside a level");

        // This comes last because he falls through the floor from here on. Held by it, his bottom
        // would be one unit less than FLOOR << 12.
        e.shell_cheat_set("no_clip", true);
        room.frame();
        room.frames(5);
        EXPECT_GT(room.zuvu->bottom, Room::FLOOR << 12) << "the floor doesn't hold him";
    });
    // The second episode is about its cities, so the same round of skips has to win those.
    DoruRoom<DoruZuvu2> cities;
    cities.play([&] {
        auto &e = cities.engine;
        for (e.shell_level = 1; e.shell_level <= e.NUMLEVELS; ++e.shell_level) e.shell_cheat_fire("skip_level");
        EXPECT_TRUE(e._episode_finished());
    });
}

// Ravora, teleporters and scenes move the view without Zuvu: what stands in front of a sprite is still what lies there.
TEST(DoruActs, FrontTilesAreThoseOfTheViewAsItIs) {
    DoruRoom<DoruZuvu3> room;
    room.play([&] {
        auto &e = room.engine;
        constexpr int FRONT = 2, X = 12, Y = 8;
        e.intile[FRONT] = -1;
        room.tile(X, Y, FRONT);
        // The expected column starts at 4 and adds 2 for each tile from the view's left edge: 28
        // with the origin at 0, 26 at 1 and 18 at 5. Reckoned from `ox`, which doesn't change
        // here, the three couldn't differ.
        for (const int moved : {0, 1, 5}) {
            e.originx = moved << 12, e.originy = 2 << 12;  // `ox` stays behind
            // Placing a sprite adds to the list, so it is emptied for each view to leave exactly
            // one entry.
            e.tilelist.clear();
            e.RF_PlaceSprite(X << 12, Y << 12, e.S.RAVORALD1SPR);
            ASSERT_EQ(e.tilelist.size(), 1u) << moved;
            EXPECT_EQ(e.tilelist[0].number, FRONT);
            EXPECT_EQ(e.tilelist[0].column, 4 + 2 * (X - moved));
        }
    });
}

}  // namespace doru
