// The creatures and machines of the three episodes, each alone with Zuvu in a bare room. Frames last 6 tics.
#include "tests/support/doru_room.h"

namespace doru {

namespace {

// Zero is free for this, because a death counts at least one hit.
constexpr int NEVER = 0;
// `mark` is the number in the level's map that makes the creature. Each episode has its own
// numbers: 7 is a spark in Zuvu 2 but a ball in Zuvu 3.
struct Creature {
    const char *name;
    int mark, shots, enemy_shots;  // what kills it
    Fn zuvu;                       // his state after they touched
    int level = 1;
};

// It stands a few tiles from Zuvu, is hit until it dies, and another one touches him.
template <class Engine>
void meets(const Creature &c) {
    DoruRoom<Engine> room;
    auto &e = room.engine;
    // Hits the creature in slot 1 until something decisive changes and returns the number of the
    // hit that did it. The limit of 150 lies above the 105 that the toughest one takes, so whoever
    // is still there after it counts as proof against that kind of shot.
    const auto hits = [&](int shotobj) {
        const int obclass = e.objlist[1].obclass;
        int count = 0;
        while (count < 150 && e.objlist[1].obclass == obclass && e.objlist[1].think != Fn::DyingThink) {
            // A copy from before the hit, because the contact may rewrite the object in place.
            const Obj creature = e.objlist[1];
            Obj &shot = room.put_on(creature, shotobj);
            e._contact_pass();
            // Frees the shot's slot for the next try; otherwise up to 150 shots would crowd a pool
            // of 80.
            shot.obclass = e.nothing;
            // A new class or contact routine is taken as its death. `count` doesn't include this
            // hit yet, so a creature gone at the first shot gives 1.
            if (e.objlist[1].contact != creature.contact || e.objlist[1].obclass != obclass) return count + 1;
            ++count;
        }
        return NEVER;
    };
    room.play(
        [&] {
            // Kept as it was spawned, since the hits change it. Each later trial starts from this
            // copy, with numobj at 2 so that only Zuvu and the creature are in the list.
            const Obj creature = e.objlist[1];
            EXPECT_EQ(hits(e.shotobj), c.shots) << c.name;
            e.objlist[1] = creature;
            e.numobj = 2;
            EXPECT_EQ(hits(e.enemyshotobj), c.enemy_shots) << c.name;
            e.objlist[1] = creature;
            e.numobj = 2;
            // One pixel beside the creature, so that the boxes overlap. No frame runs before the
            // contact pass, so his box has to be renewed by hand.
            room.zuvu->x = creature.x + 256, room.zuvu->y = creature.y;
            e.UpdateObjHitbox(*room.zuvu);
            e._contact_pass();
            EXPECT_EQ(room.zuvu->think, c.zuvu) << c.name;
        },
        {{DoruRoom<Engine>::START_X + 4, DoruRoom<Engine>::START_Y, c.mark}}, c.level);
}

}  // namespace

TEST(DoruCreatures, OfZuvu1) {
    // The Doruvide stands here twice with the same mark: the level alone turns 4 hits into 105.
    // Robots take no harm from either kind of shot and leave him walking.
    const Creature cases[] = {
        {"Ziva", 1, 1, 1, Fn::ZuvuWalk},
        {"Zeru", 2, 1, 1, Fn::ZuvuDead},
        {"Doruvide", 3, 4, 4, Fn::ZuvuDead},
        {"the last Doruvide", 3, 105, 105, Fn::ZuvuDead, 16},
        {"butler robot", 4, NEVER, NEVER, Fn::ZuvuWalk},
        {"tank robot", 5, NEVER, NEVER, Fn::ZuvuWalk},
    };
    for (const Creature &c : cases) meets<DoruZuvu1>(c);
}

TEST(DoruCreatures, OfZuvu2) {
    // Enemy shots needn't work like his own: they kill a grunt at once but do nothing to an elite
    // or a spark.
    const Creature cases[] = {
        {"grunt", 1, 1, 1, Fn::ZuvuDead},
        {"youth", 2, 1, 1, Fn::ZuvuFrozen},
        {"elite", 3, 3, NEVER, Fn::ZuvuDead},
        {"scrub", 4, 1, 1, Fn::ZuvuWalk},
        {"guard robot", 5, NEVER, NEVER, Fn::ZuvuDead},
        {"platform", 6, NEVER, NEVER, Fn::ZuvuWalk},
        {"spark", 7, 1, NEVER, Fn::ZuvuWalk},
    };
    for (const Creature &c : cases) meets<DoruZuvu2>(c);
}

TEST(DoruCreatures, OfZuvu3) {
    // The same name can behave differently from episode to episode: a youth falls to an enemy shot
    // in Zuvu 2 but not here.
    const Creature cases[] = {
        {"grunt", 1, 1, 1, Fn::ZuvuDead},
        {"youth", 2, 1, NEVER, Fn::ZuvuFrozen},
        {"woman", 3, 5, NEVER, Fn::ZuvuWalk},
        {"meep", 4, 1, NEVER, Fn::ZuvuWalk},
        {"ninja", 5, 4, NEVER, Fn::ZuvuDead},
        {"foob", 6, 1, 1, Fn::ZuvuWalk},
        {"ball", 7, NEVER, NEVER, Fn::ZuvuWalk},
        {"jack", 8, NEVER, NEVER, Fn::ZuvuDead},
        {"platform", 9, NEVER, NEVER, Fn::ZuvuWalk},
        {"spark", 12, 1, NEVER, Fn::ZuvuWalk},
    };
    for (const Creature &c : cases) meets<DoruZuvu3>(c);
}

// Stunning takes two things at once: he is higher than the Ziva and he is falling. If either is
// missing he is shoved instead, at 240 for a Ziva that walks at 60.
TEST(DoruCreatures, ZivasAreStunnedFromAboveAndShoveFromTheSide) {
    DoruRoom<DoruZuvu1> room;
    auto &e = room.engine;
    room.play(
        [&] {
            Obj &ziva = e.objlist[1];
            ziva.xspeed = 60;
            const auto touch = [&](int above, int yspeed) {
                room.zuvu->x = ziva.x, room.zuvu->y = ziva.y - above;
                // His speed is set back to 0 for each touch, so 240 can only come from this one.
                room.zuvu->xspeed = 0, room.zuvu->yspeed = yspeed;
                e.ZuvuContact(*room.zuvu, ziva);
                return std::pair(room.zuvu->xspeed, ziva.think);
            };
            EXPECT_EQ(touch(0, 100), std::pair(240, Fn::ZivaWalk));
            EXPECT_EQ(touch(4096, 0), std::pair(240, Fn::ZivaWalk)) << "he isn't falling";
            EXPECT_EQ(touch(4096, 100), std::pair(0, Fn::ZivaStunned));
            EXPECT_EQ(touch(0, 100).first, 0) << "a stunned one does nothing";
            // Out of its reach, so that no new contact disturbs the stun while it runs out.
            room.zuvu->x = 10 << 12;
            // 133 frames are 798 tics, just short of the 800 that it stays stunned. The next frame
            // makes 804.
            room.frames(800 / 6);
            EXPECT_EQ(ziva.think, Fn::ZivaStunned);
            room.frame();
            EXPECT_EQ(ziva.think, Fn::ZivaStand);
            // _reactivate works on `obon` and not on the list, so a copy goes there and is put
            // back into the stunned state.
            e.obon = ziva;
            e.obon.think = Fn::ZivaStunned;
            e._reactivate();
            EXPECT_EQ(e.obon.think, Fn::ZivaStand) << "one that slept far away has come to";
        },
        {{DoruRoom<DoruZuvu1>::START_X + 4, 22, 1}});
}

// A robot at a ledge turns back, also when a wall stands there.
TEST(DoruCreatures, RobotsTurnAtLedgesAndWalls) {
    using Room = DoruRoom<DoruZuvu1>;
    for (const int mark : {4, 5}) {
        Room room;
        room.play(
            [&] {
                // On the right a gap of 4 tiles, open to the bottom of the map; on the left a
                // single wall. Between them the robot has columns START_X + 3 to START_X + 7 to
                // walk on.
                for (int x = Room::START_X + 8; x < Room::START_X + 12; ++x)
                    for (int y = Room::FLOOR; y < Room::HEIGHT; ++y) room.tile(x, y, 0);
                room.tile(Room::START_X + 2, 23, Room::SOLID);
                // Far to the left, where the robot on its side of the wall doesn't meet him.
                room.zuvu->x = 4 << 12;
                const Obj &robot = room.engine.objlist[1];
                // Lets it come to rest on the floor before its bottom is checked in each frame.
                room.frames(20);
                int least = robot.x, most = robot.x;
                for (int i = 0; i < 1500; ++i) {
                    room.frame();
                    ASSERT_EQ(robot.bottom, (Room::FLOOR << 12) - 1) << "it never falls";
                    least = std::min(least, robot.x), most = std::max(most, robot.x);
                }
                // x is the left edge of the box. Beside the wall it must get to the very next
                // column and no further. At the gap it must reach at least the last tile of the
                // floor; how far the box hangs over is left open.
                EXPECT_EQ(least >> 12, Room::START_X + 3);
                EXPECT_GE(most >> 12, Room::START_X + 7);
            },
            {{Room::START_X + 5, 22, mark}});
    }
}

TEST(DoruCreatures, IceFreezesAlsoAGodAndHeatMeltsIt) {
    DoruRoom<DoruZuvu1> room;
    auto &e = room.engine;
    room.play([&] {
        e.cheatmode = true;
        room.put_on(*room.zuvu, DoruZuvu1::iceballobj);
        e._contact_pass();
        // Takes the ice ball out of the list, or it would go on touching him in the frames that
        // follow.
        e.numobj = 1;
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuFrozen);
        // 141 frames are 846 tics, short of the 850 that he stays frozen. The next frame makes
        // 852.
        room.frames(850 / 6);
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuFrozen);
        room.frame();
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuWalk);

        e.cheatmode = false;
        room.put_on(*room.zuvu, DoruZuvu1::iceballobj);
        e._contact_pass();
        e.numobj = 1;
        // A shot that hits him while he is frozen doesn't kill him: it sets temp1, the time of the
        // frost, to 0. The contact itself leaves his state as it was.
        room.put_on(*room.zuvu, e.enemyshotobj);
        e._contact_pass();
        e.numobj = 1;
        EXPECT_EQ(std::pair(room.zuvu->think, room.zuvu->temp1), std::pair(Fn::ZuvuFrozen, 0));
    });
}

TEST(DoruCreatures, TheChainDropsItsBlockOnTheLastDoruvide) {
    using Room = DoruRoom<DoruZuvu1>;
    Room room;
    auto &e = room.engine;
    room.play(
        [&] {
            // The test doesn't rely on the order in which the two are spawned. They hold slots 1
            // and 2, so the chain's slot is 3 less the Doruvide's.
            const int doruvide = e.objlist[2].obclass == DoruZuvu1::doruvideobj ? 2 : 1, chain = 3 - doruvide;
            room.put_on(e.objlist[chain], e.shotobj);
            e._contact_pass();
            // The same contact pass that hits the chain sets him dying; the block comes down in
            // the frames after it.
            EXPECT_EQ(e.objlist[doruvide].think, Fn::DyingThink);
            const int x = Room::START_X + 3;
            // 32 * 5 are 160 tics, cut to 26 whole frames or 156 tics.
            room.frames(32 * 5 / 6);
            const int column[] = {room.tile(x, 11), room.tile(x, 14), room.tile(x, 15), room.tile(x, 16)};
            EXPECT_EQ(column[0], 155) << "an empty shaft";
            EXPECT_EQ(std::pair(column[2], column[3]), std::pair(477, 490));
            // The block reaches 4 columns to either side of the chain: 476 is its left end, 477
            // its middle and 478 its right end.
            EXPECT_EQ(std::pair(room.tile(x - 4, 15), room.tile(x + 4, 15)), std::pair(476, 478));
        },
        {{Room::START_X + 3, 10, 10}, {Room::START_X + 3, 22, 3}});
}

// The spark of a ray machine: touched, the city is saved; shot, the machine breaks up in eleven stages.
TEST(DoruCreatures, TheTuvazusMachineBreaksUp) {
    using Room = DoruRoom<DoruZuvu2>;
    Room room;
    auto &e = room.engine;
    room.play(
        [&] {
            Obj &spark = e.objlist[1];
            // Any class but a shot will do for the plain touch. It saves the city but gives no
            // points.
            room.put_on(spark, DoruZuvu2::gruntobj);
            e._contact_pass();
            e.numobj = 2;
            EXPECT_EQ(e.gamestate.citySaved[e.CITY_CAIRO], 1);
            EXPECT_EQ(e.gamestate.score, 0);
            // 6 is the level this room plays; with false its prize is taken back.
            e._set_prize(6, false);
            EXPECT_EQ(e.cities_saved(), 0) << "dying there undoes it";

            // Read before the shot, since `spark` refers into the list and the contact may change
            // what is there. The stages are measured from this tile.
            const int x = spark.x >> 12, y = spark.y >> 12;
            e.objlist[2].obclass = e.nothing;
            room.put_on(spark, e.shotobj);
            e._contact_pass();
            // Spark and shot are dropped from the list and the machine still breaks up: that work
            // is done in pobjlist.
            e.numobj = 1;
            EXPECT_EQ(e.gamestate.score, 10000);
            EXPECT_EQ(e.cities_saved(), 1);
            // A stage falls due every 40 tics, and dx and dy lead from the spark to a tile that it
            // changes. The entries have to stay in the order of their stages, because the time
            // only runs forward.
            const struct {
                int stage, dx, dy, tile;
            } stages[] = {{1, 0, 0, 547}, {1, -3, 4, 506}, {2, -2, 0, 492}, {3, 2, 0, 492},
                          {6, 0, 5, 505}, {10, 6, 4, 549}, {11, -6, 3, 533}};
            int tics = 0;
            for (const auto &s : stages) {
                // Asked only while the stage is still to come. At the second entry for stage 1 the
                // clock already stands at 42, so its tile has changed.
                if (tics < 40 * s.stage) {
                    EXPECT_NE(room.tile(x + s.dx, y + s.dy), s.tile) << "stage " << s.stage;
                }
                // Frames of 6 tics don't always hit a multiple of 40: stage 1 is seen after 7
                // frames, at 42 tics, stage 3 at exactly 120. `tics` runs on through all entries,
                // so the rounding doesn't add up.
                for (; tics < 40 * s.stage; tics += 6) room.frame();
                EXPECT_EQ(room.tile(x + s.dx, y + s.dy), s.tile) << "stage " << s.stage;
            }
            EXPECT_EQ(e.pobjlist[0].type, e.POBJ_NOTHING);
        },
        {{Room::START_X + 8, 16, 7}}, 6);
}

TEST(DoruCreatures, AScrubCrawlsAllAroundABlock) {
    using Room = DoruRoom<DoruZuvu2>;
    Room room;
    auto &e = room.engine;
    room.play(
        [&] {
            // Ends every sprite's box at 4095, the last unit of a tile, so that the scrub is no
            // taller than the tiles it crawls along.
            for (SpriteEntry &copy : e.spritetable) copy.yh = 4095;
            for (int x = 30; x < 34; ++x)
                for (int y = 14; y < 17; ++y) room.tile(x, y, Room::SOLID);
            e.objlist[1].think = Fn::ScrubWalkLeft, e.objlist[1].temp1 = 0;
            e.objlist[1].y = 13 << 12;
            std::set<Fn> ways;
            for (int i = 0; i < 600; ++i) {
                room.frame();
                ways.insert(e.objlist[1].think);
                ASSERT_NE(e.objlist[1].think, Fn::ScrubFall) << i;
                // The block's lowest row is 16. A scrub that hangs under it is in row 17, so
                // reaching row 18 would mean that it has come off.
                ASSERT_LT(e.objlist[1].y, 18 << 12);
            }
            // It has one way of crawling for each side of the block, so four of them show that it
            // got round all sides.
            EXPECT_EQ(ways.size(), 4u);
        },
        {{31, 13, 4}});
}

TEST(DoruCreatures, TheCrushingMachinePumpsAndFallsApart) {
    using Room = DoruRoom<DoruZuvu3>;
    Room room;
    auto &e = room.engine;
    constexpr int SHAFT = 597, CLAW = 618, STOP = 471, FLOOR = 430, EMPTY = 169;
    // Each entry is column, row and mark. The loop adds the six sparks, mark 12, in columns 12 and
    // 13 by turns from row 5 down to row 10.
    std::vector<std::array<int, 3>> marks = {{6, 8, 16}, {12, 8, 17}, {13, 4, 13}};
    for (int i = 0; i < 6; ++i) marks.push_back({12 + i % 2, 5 + i, 12});
    room.play(
        [&] {
            room.tile(6, 16, STOP), room.tile(6, 7, SHAFT), room.tile(12, 12, FLOOR);
            // 3 frames are 18 tics, enough for one row. With the 10 that follow it is 78 tics or
            // five rows, which brings the claw from row 9 to row 13, three above the stop in row
            // 16.
            room.frames(3);
            EXPECT_EQ(std::pair(room.tile(6, 9), room.tile(5, 9)), std::pair(SHAFT, CLAW)) << "a row every 15 tics";
            room.frames(10);
            EXPECT_EQ(room.tile(5, 13), CLAW) << "down to three rows over the mark";
            room.frames(20);
            EXPECT_NE(room.tile(5, 13), CLAW);

            // Finds the first object of a class and calls its contact routine directly, so that no
            // other object is touched. What put_on leaves in the list is of class nothing and
            // harmless; only the local copy is a shot, at the right place.
            const auto shoot = [&](int obclass) {
                for (int slot = 1; slot < e.numobj; ++slot)
                    if (e.objlist[slot].obclass == obclass) {
                        Obj &shot = room.put_on(e.objlist[slot], e.nothing);
                        Obj bullet = shot;
                        bullet.obclass = e.shotobj;
                        e.call(e.objlist[slot].contact, e.objlist[slot], bullet);
                        return;
                    }
            };
            // With five of the six sparks shot the arm still works. The last one ends it and
            // brings the foot.
            for (int i = 0; i < 5; ++i) shoot(DoruZuvu3::sparkobj);
            const auto parts = [&](int type) {
                return std::count_if(e.pobjlist.begin(), e.pobjlist.end(),
                                     [&](const PObj &p) { return p.type == type; });
            };
            EXPECT_EQ(parts(DoruZuvu3::POBJ_ARM), 1);
            shoot(DoruZuvu3::sparkobj);
            EXPECT_EQ(std::pair(int(parts(DoruZuvu3::POBJ_ARM)), int(parts(DoruZuvu3::POBJ_FOOT))), std::pair(0, 1));
            // After 65 frames the shaft has been cleared down to the background, and the object
            // that took the arms apart has given up its place.
            room.frames(390 / 6);
            EXPECT_EQ(room.tile(6, 9), EMPTY);
            EXPECT_EQ(parts(DoruZuvu3::POBJ_DESTROYARMS), 0);

            shoot(DoruZuvu3::heartobj);
            // Hitting the heart empties the list down to Zuvu at once, but the level runs on for a
            // while: it isn't over after 432 tics and is over by 444.
            EXPECT_EQ(e.numobj, 1);
            room.frames(432 / 6);
            EXPECT_EQ(e.LevelDone, e.ex_nothing);
            room.frames(2);
            EXPECT_EQ(e.LevelDone, e.ex_completed);
            EXPECT_EQ(e.gamestate.score, 7000);
        },
        marks, 16);
}

TEST(DoruCreatures, TheAnkhProtectsAndItsHaloBlinksAtTheEnd) {
    DoruRoom<DoruZuvu3> room;
    auto &e = room.engine;
    room.play([&] {
        // Counts the frames in which _halo adds a sprite. The list is measured right around that
        // call, so the sprites that the frame itself placed don't count.
        const auto halos = [&](int frames) {
            int shown = 0;
            for (int i = 0; i < frames; ++i) {
                room.frame();
                const size_t before = e.spritelist.size();
                e._halo();
                shown += e.spritelist.size() > before;
            }
            return shown;
        };
        EXPECT_EQ(halos(16), 0);
        // 16 frames use up 96 tics, so the halo shows steadily until the time has come down to
        // 250. Below that it blinks.
        e.ankhtime = 250 + 16 * 6;
        room.put_on(*room.zuvu, DoruZuvu3::gruntobj);
        e._contact_pass();
        e.numobj = 1;
        EXPECT_EQ(room.zuvu->think, Fn::ZuvuWalk);
        EXPECT_EQ(halos(16), 16);
        // These 32 frames take 192 of the 250 tics. The halo shows in roughly half of them, and
        // the bounds leave room for where in its blinking it begins.
        const int blinking = halos(32);
        EXPECT_GT(blinking, 8);
        EXPECT_LT(blinking, 24);
        // 58 tics are left and 120 go by: the time has to stop at 0 and not run below it.
        halos(20);
        EXPECT_EQ(e.ankhtime, 0);
        EXPECT_EQ(halos(16), 0);
    });
}

TEST(DoruCreatures, FrozenEnemiesStandStillButPlatformsDont) {
    using Room = DoruRoom<DoruZuvu3>;
    Room room;
    auto &e = room.engine;
    room.play(
        [&] {
            e.cheat_freezeEnemies = true;
            // The platform is in slot 1 and the grunt in slot 2. Both places are noted before the
            // frames run.
            const int grunt = e.objlist[2].x, platform = e.objlist[1].x;
            room.frames(10);
            EXPECT_EQ(e.objlist[2].x, grunt);
            EXPECT_NE(e.objlist[1].x, platform);
            // A frozen grunt won't come to him, so he is put where it stands.
            room.zuvu->x = grunt;
            room.frame();
            room.frame();
            EXPECT_EQ(room.zuvu->think, Fn::ZuvuDead) << "it still hurts";
        },
        {{Room::START_X + 3, 14, 9}, {Room::START_X + 3, 22, 1}});
}

TEST(DoruCreatures, TheFatalSwitchShakesTheScreenAndEndsTheLevel) {
    using Room = DoruRoom<DoruZuvu2>;
    Room room;
    auto &e = room.engine;
    room.play([&] {
        // God mode is on to show that it doesn't help: the switch ends the level all the same.
        e.cheatmode = true;
        e.intile[5] = 23;
        room.tile(Room::START_X, 23, 5);
        room.tile(Room::START_X + 3, 28, 479);
        room.frame();
        // Taken right before the press, because the shaking happens inside the single frame that
        // follows. That frame must last more than 258 refreshes of the screen.
        const int64_t before = e.vm->vbl_count;
        room.frame({POGO});
        EXPECT_EQ(e.LevelDone, e.ex_tuvazus);
        EXPECT_GT(e.vm->vbl_count - before, 79 * 2 + 100);
    });
}

// Her course is a ring of tiles with one that she waits for, and a shore beside it. She takes the first way that she finds
// in the columns from the left, diagonals too, so she swims around in the left half.
TEST(DoruCreatures, RavoraSwimsHerRoundAndCarriesZuvu) {
    using Room = DoruRoom<DoruZuvu3>;
    Room room;
    auto &e = room.engine;
    room.play([&] {
        // The course is 4 tiles wide and 3 high around a hole of 2. She waits at its lower left
        // corner, and the shore lies left of the middle of its left side.
        constexpr int X = Room::WIDTH / 2 - 1, Y = 8, COURSE = 0x2000, WAIT = 0x2100, SHORE = 0x2200;
        for (int x = 0; x < 4; ++x)
            for (int y = 0; y < 3; ++y)
                if (x == 0 || x == 3 || y != 1) e.SETTILE(X + x, Y + y, 1, COURSE);
        e.SETTILE(X, Y + 2, 1, WAIT);
        e.SETTILE(X - 1, Y + 1, 1, SHORE);
        Obj &zuvu = *room.zuvu;
        e._spawn_ravora();
        EXPECT_EQ(std::pair(e.ravorax >> 12, e.ravoray >> 12), std::pair(X + 1, Y));
        std::set<std::pair<int, int>> been;
        int still = 0, longest = 0;
        for (int frame = 0; frame < 600; ++frame) {
            const auto before = std::pair(e.ravorax, e.ravoray);
            e._update_ravora(zuvu);
            // Counts updates in a row without a move. The wait shows up as the longest such run,
            // 122.
            still = before == std::pair(e.ravorax, e.ravoray) ? still + 1 : 0;
            longest = std::max(longest, still);
            // Only places where she lies exactly on a tile are noted. Between two tiles the shift
            // would name one that she covers only in part.
            if (e.ravorax % 4096 == 0 && e.ravoray % 4096 == 0) been.insert({e.ravorax >> 12, e.ravoray >> 12});
        }
        EXPECT_EQ(been.size(), 5u);
        for (const auto &[x, y] : been) EXPECT_NE(e.GETTILE(x, y, 1) & 0x2000, 0) << "she stays on her course";
        EXPECT_EQ(longest, 122);

        zuvu.x = e.ravorax, zuvu.y = e.ravoray;
        e._ravora_touch(zuvu);
        ASSERT_TRUE(e.ravorastate) << "he gets on";
        // All keys are cleared first, so that LEFT, the way to the shore, is the only one held.
        e.keydown.fill(0);
        e.keydown[LEFT] = 1;
        for (int frame = 0; frame < 600 && e.ravorastate; ++frame) e._update_ravora(zuvu);
        EXPECT_FALSE(e.ravorastate);
        EXPECT_EQ(std::pair(zuvu.x >> 12, zuvu.y >> 12), std::pair(X - 1, Y + 1)) << "off at the shore";
        int frames = 0;
        // Only the touch runs in this loop and no update, so the rest after getting off is counted
        // in _ravora_touch itself: 30 touches are refused and the 31st takes him. He is set onto
        // her each time, so that his place can't be the reason for a refusal.
        do {
            zuvu.x = e.ravorax, zuvu.y = e.ravoray;
            e._ravora_touch(zuvu);
            ++frames;
        } while (!e.ravorastate && frames < 100);
        EXPECT_EQ(frames, 31) << "and on again only after a rest";
    });
}

TEST(DoruCreatures, TeleportersOfZuvu3LeadToEachOther) {
    using Room = DoruRoom<DoruZuvu3>;
    Room room;
    auto &e = room.engine;
    room.play([&] {
        // The two values differ only in the order of their last two hex digits, and each leads to
        // the place noted for the other.
        const struct { int value, x, y; } spots[] = {{0x0F12, 5, 4}, {0x0F21, 40, 12}};
        e._clear_warps();
        for (const auto &spot : spots) e._note_warp(spot.value, spot.x, spot.y);
        Obj &zuvu = *room.zuvu;
        EXPECT_TRUE(e.CheckMapZuvuTiles(0x0F12, zuvu, 5, 4));
        // The view's origin is set 10 columns left of him and 6 rows above: 40 - 10 = 30 and 12 -
        // 6 = 6.
        EXPECT_EQ(std::tuple(zuvu.x >> 12, zuvu.y >> 12, e.originx >> 12, e.originy >> 12), std::tuple(40, 12, 30, 6));
        EXPECT_TRUE(e.CheckMapZuvuTiles(0x0F21, zuvu, 40, 12));
        // Here 5 - 10 and 4 - 6 would be below zero, so the origin stops at 2 both ways.
        EXPECT_EQ(std::tuple(zuvu.x >> 12, zuvu.y >> 12, e.originx >> 12, e.originy >> 12), std::tuple(5, 4, 2, 2));
        // Water gives true just like a teleporter, so the answer alone doesn't say whether he was
        // moved. The number of a level gives false.
        EXPECT_TRUE(e.CheckMapZuvuTiles(0x2100, zuvu, 5, 4)) << "water";
        EXPECT_FALSE(e.CheckMapZuvuTiles(7, zuvu, 5, 4)) << "a level";
    });
}

}  // namespace doru
