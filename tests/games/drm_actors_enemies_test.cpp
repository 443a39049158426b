// The enemies of Dere Zavazo: where they begin, what they do when Zuvu is near, and how walls, ledges and poles lead them.
#include "tests/support/drm_room.h"

namespace dreams {

// Calls each spawn method through a member pointer with the same tile, column 12 and row 10, and
// reads the result from newobj. The height is compared relative to the tile's top, so a negative
// number means that the object begins above it.
TEST(DrmEnemies, BeginWhereTheMapSays) {
    using Spawn = void (DreamsGame::*)(int, int);
    const struct {
        Spawn spawn;
        ObjectClass obclass;
        StateName state;
        // For most walkers the sum is one tile up and two pushes down: -256 + 32 puts Brocco at 10
        // * 256 - 224 = 2336.
        int lower, xdir,
            ydir;  // units under the tile's top. Walkers are pushed down twice by 16, as they are in the air
    } cases[] = {
        {&DreamsGame::SpawnBrocco, broccoobj, s_broccowalk1, -256 + 32, 1, 0},
        {&DreamsGame::SpawnTomat, tomatobj, s_tomatbounce, -128, 1, 0},
        {&DreamsGame::SpawnCarrot, carrotobj, s_carrotwalk1, -256 + 32, 1, 1},
        {&DreamsGame::SpawnAspar, asparobj, s_asparwalk1, 32, 1, 0},
        {&DreamsGame::SpawnGrape, grapeobj, s_grapewait, 0, 1, 1},
        {&DreamsGame::SpawnTater, taterobj, s_taterwalk1, -256 + 15 + 32, 1, 1},
        {&DreamsGame::SpawnCart, cartobj, s_cartroll1, -48, 1, 1},
        {&DreamsGame::SpawnFrenchy, frenchyobj, s_frenchywalk1, -256 + 32, 1, 1},
        {&DreamsGame::SpawnSquasher, squashobj, s_squasherwalk1, -256 + 32, 1, 1},
        {&DreamsGame::SpawnApel, apelobj, s_apelwalk1, -256 + 32, 1, 1},
        {&DreamsGame::SpawnPeaPod, peapodobj, s_peapodwalk1, -256 + 32, 1, 1},
        {&DreamsGame::SpawnPeaBrain, peabrainobj, s_peabrainwalk1, 32, 0, 0},
        {&DreamsGame::SpawnDadivo, dadivoobj, s_dadivowalk1, -1408 + 32, -1, 0},
        {&DreamsGame::SpawnDoor, doorobj, s_door, -256, 1, -1},
    };
    // One room serves all the rows, so earlier objects stay in it. That does no harm, as newobj is
    // read right after each spawn and names the latest one.
    DrmRoom room;
    room.play([&] {
        for (const auto &c : cases) {
            (room.engine.*c.spawn)(12, 10);
            const objtype &ob = *room.engine.newobj;
            EXPECT_EQ(ob.obclass, c.obclass);
            EXPECT_EQ(ob.state, c.state);
            EXPECT_EQ(ob.x, 12 * 256) << c.state;
            EXPECT_EQ(ob.y - 10 * 256, c.lower) << c.state;
            EXPECT_EQ(ob.xdir, c.xdir) << c.state;
            EXPECT_EQ(ob.ydir, c.ydir) << c.state;
        }
    });
}

// What they decide when a step of their walk ends.
TEST(DrmEnemies, GoForZuvu) {
    using Think = void (DreamsGame::*)(objtype &);
    // Each think method is called directly on a hand-made object, so a row tests one decision and
    // no movement before it.
    const Think brocco = &DreamsGame::BroccoThink, tater = &DreamsGame::TaterThink,
                squasher = &DreamsGame::SquasherThink;
    const Think frenchy = &DreamsGame::FrenchyThink, grape = &DreamsGame::GrapeThink, dadivo = &DreamsGame::DadivoThink;
    const Think apel = &DreamsGame::ApelThink;
    const struct {
        Think think;
        StateName state;
        // Both are added to the enemy's own position: a positive right puts Zuvu to its right, a
        // positive lower puts him below it.
        int xdir, right, lower;  // where Zuvu is, from the enemy
        StateName then;
        // The speed differs from 0 just where the squasher jumps: 25 with the sign of its
        // direction.
        int then_xdir, xspeed;
        // The last four rows begin at -100, which is 65436 in an unsigned 16-bit coordinate. Zuvu,
        // 200 to the right, is then at 100, and a plain comparison of the two would put him far to
        // the left. The expected xdir of 1 holds only if the difference is taken with its wrap.
        int x = 30 * 256;
    } cases[] = {
        {brocco, s_broccowalk1, -1, -700, 0, s_broccosmash1, -1, 0},
        {brocco, s_broccowalk1, -1, -800, 0, s_broccowalk1, -1, 0},
        {brocco, s_broccowalk1, -1, 200, 0, s_broccowalk1, 1, 0},
        {brocco, s_broccowalk1, 1, -500, 0, s_broccowalk1, -1, 0},
        {brocco, s_broccowalk1, 1, 500, 600, s_broccowalk1, 1, 0},
        {tater, s_taterwalk1, 1, 455, 0, s_taterattack1, 1, 0},
        {tater, s_taterwalk1, 1, 600, 0, s_taterwalk1, 1, 0},
        {tater, s_taterwalk1, 1, 100, 0, s_taterwalk1, -1, 0},
        {squasher, s_squasherwalk1, 1, 1500, 0, s_squasherjump1, 1, 25},
        {squasher, s_squasherwalk1, -1, -1500, 700, s_squasherjump1, -1, -25},
        {squasher, s_squasherwalk1, 1, 1600, 0, s_squasherwalk1, 1, 0},
        {squasher, s_squasherwalk1, -1, 200, 0, s_squasherwalk1, 1, 0},
        {squasher, s_squasherwalk1, 1, -200, 0, s_squasherwalk1, 1, 0},  // it doesn't turn to him
        {frenchy, s_frenchywalk1, 1, -4000, 0, s_frenchythrow1, -1, 0},
        {frenchy, s_frenchywalk1, 1, -1024, 0, s_frenchyrun1, 1, 0},
        {frenchy, s_frenchywalk1, 1, 0, 0, s_frenchyrun1, -1, 0},
        {frenchy, s_frenchywalk1, -1, 1024, 0, s_frenchythrow1, 1, 0},
        {frenchy, s_frenchywalk1, -1, 2048, 0, s_frenchywalk1, 1, 0},
        {grape, s_grapewait, 1, 200, 1500, s_grapefall, 1, 0},
        {grape, s_grapewait, 1, 300, 1500, s_grapewait, 1, 0},
        {grape, s_grapewait, 1, 0, -10, s_grapewait, 1, 0},
        {grape, s_grapewait, 1, 0, 2560, s_grapewait, 1, 0},  // there is a floor between them
        {apel, s_apelwalk1, 1, 500, 1500, s_apelslide1, 1, 0},
        {apel, s_apelwalk1, 1, 500, -1500, s_apelclimb1, 1, 0},
        {dadivo, s_dadivowalk1, 1, -300, 1500, s_dadivowalk1, -1, 0},
        {dadivo, s_dadivowalk1, 1, 200, 1500, s_dadivojump, 1, 0},
        {dadivo, s_dadivowalk1, 1, 200, -1500, s_dadivojump, 1, 0},
        {dadivo, s_dadivowalk1, 1, 200, 100, s_dadivowalk1, 1, 0},
        // From beyond the map's left edge he is as near.
        {brocco, s_broccowalk1, -1, 200, 0, s_broccowalk1, 1, 0, -100},
        {tater, s_taterwalk1, -1, 400, 0, s_taterwalk1, 1, 0, -100},
        {squasher, s_squasherwalk1, 1, 1500, 0, s_squasherjump1, 1, 25, -100},
        {frenchy, s_frenchywalk1, 1, 900, 0, s_frenchyrun1, -1, 0, -100},
    };
    // Column 30 is the default x of a row, 30 * 256, so the pole built below lies in the enemy's
    // own column.
    constexpr int POLE = 2, X = 30, Y = 12;
    for (const auto &c : cases) {
        DrmRoom room;
        room.data->tinf(INTILE, POLE, 1);
        room.play([&] {
            objtype &ob = room.engine.GetNewObj(false);
            ob.state = c.state, ob.xdir = int16_t(c.xdir);
            room.put(ob, c.x, Y * 256);
            room.put(*room.engine.player, c.x + c.right, Y * 256 + c.lower);
            // The pole fills rows 12 and 13, where the Apel is. With Zuvu 1500 lower it slides
            // down, and with him 1500 higher it climbs. The other enemies get none, so that it
            // can't change what they decide.
            if (c.think == apel) room.tile(X, Y, POLE), room.tile(X, Y + 1, POLE);
            // This tile is in row 21, 9 * 256 = 2304 under the enemy's top. Zuvu at 1500 lower is
            // still above it, and the grape falls; at 2560 lower he is beneath it, and the grape
            // waits.
            room.tile(X, Y + 9, DrmRoomData::SOLID);
            (room.engine.*c.think)(ob);
            EXPECT_EQ(ob.state, c.then) << c.right;
            EXPECT_EQ(ob.xdir, c.then_xdir) << c.then << " " << c.right;
            EXPECT_EQ(ob.xspeed, c.xspeed) << c.then << " " << c.right;
        });
    }
}

// A walker takes back its step at a wall, and twice at a ledge.
TEST(DrmEnemies, TurnAtWallsAndLedges) {
    // The hit fields name the side of the wall that was met, so somebody who walks right meets a
    // west side. A hit on the other side is ignored, as the fifth row shows. With no floor but a
    // wall, the fourth row, the wall decides and one step is taken back.
    const struct {
        int xdir, north, east, west, back, then;
    } cases[] = {{1, 1, 0, 1, 100, -1}, {-1, 1, 1, 0, -100, 1}, {1, 0, 0, 0, 200, -1},
                 {1, 0, 0, 1, 100, -1}, {1, 1, 1, 0, 0, 1},     {0, 0, 0, 0, 0, 0}};
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            objtype &ob = room.engine.GetNewObj(false);
            room.put(ob, 5000, 2000);
            // The step of 100 counts as already made: 5000 is where it has led him. WalkReact has
            // to subtract xmove once or twice, and for xdir 0 there is nothing to subtract.
            ob.state = s_asparwalk1, ob.xdir = int16_t(c.xdir), ob.xmove = int16_t(100 * c.xdir);
            ob.hitnorth = int16_t(c.north), ob.hiteast = int16_t(c.east), ob.hitwest = int16_t(c.west);
            room.engine.WalkReact(ob);
            // The difference is positive for somebody put back to the left. At a ledge on the way
            // right he ends at 4800, so the difference is 200; a wall on the left puts him at
            // 5100, which gives -100.
            EXPECT_EQ(5000 - ob.x, c.back) << c.xdir << c.north;
            EXPECT_EQ(ob.xdir, c.then) << c.xdir << c.north;
        });
    }
}

// Shots, by the random number 8 that comes first: half a unit less or more a tic.
TEST(DrmEnemies, ThrowAndSpit) {
    using Think = void (DreamsGame::*)(objtype &);
    // temp1 chooses where MelonSpitThink shoots. With xdir 1 in both rows, 1 sends a seed to the
    // right at 48 a tic, and 2 sends one straight down at 20, from a lower point and in another
    // state.
    const struct {
        Think think;
        int xdir, temp1;
        int obclass, right, lower, xspeed, yspeed;
        StateName state;
    } cases[] = {
        {&DreamsGame::FrenchyThrow, 1, 0, shotobj, 384, 128, 40, -20, s_fry1},
        {&DreamsGame::FrenchyThrow, -1, 0, shotobj, 0, 128, -40, -20, s_fry1},
        {&DreamsGame::MelonSpitThink, -1, 0, shotobj, 384, 128, -48, -20, s_melonseed1},
        {&DreamsGame::MelonSpitThink, 1, 1, shotobj, 0, 128, 48, -20, s_melonseed1},
        {&DreamsGame::MelonSpitThink, 1, 2, shotobj, 128, 384, 0, 20, s_melonseedd1},
        {&DreamsGame::SpitPeaBrain, 1, 1, peabrainobj, 128, 128, 48, -20, s_peabrainfly},
    };
    // Each row has a room of its own, so the random numbers start afresh and the speeds can be
    // exact. The think method runs twice: once with places free, and once after GetNewObj(true)
    // has been called until it gives out dummyobj.
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            objtype &ob = room.engine.GetNewObj(false);
            room.put(ob, 5000, 2000);
            ob.xdir = int16_t(c.xdir), ob.temp1 = int16_t(c.temp1);
            (room.engine.*c.think)(ob);
            // The thrower was newobj until the think method took a new object, so this must be
            // read after the call.
            objtype &shot = *room.engine.newobj;
            EXPECT_EQ(shot.obclass, c.obclass);
            EXPECT_EQ(shot.state, c.state);
            EXPECT_EQ(shot.x - ob.x, c.right) << c.state;
            EXPECT_EQ(shot.y - ob.y, c.lower) << c.state;
            EXPECT_EQ(shot.xspeed, c.xspeed) << c.state;
            EXPECT_EQ(shot.yspeed, c.yspeed) << c.state;
            // Shots are marked removable, but the spat pea brain is an enemy like a spawned one
            // and gets yes.
            EXPECT_EQ(shot.active, c.obclass == shotobj ? removable : yes);

            while (&room.engine.GetNewObj(true) != &room.engine.dummyobj) continue;
            (room.engine.*c.think)(ob);  // without a place in the list it is nobody's, and the game goes on
        });
    }
}

// Left alone for some time: each comes to where it should.
TEST(DrmEnemies, LiveTheirLives) {
    DrmRoom room;
    room.play([&] {
        auto &engine = room.engine;
        // Far from all of them, so that their attacks don't start by themselves. He is to the
        // left, which decides where the tomato goes.
        room.put(*engine.player, 300, 300);  // far away
        // Runs one object alone for a number of frames, and stops early when it has left the list.
        const auto live = [&](objtype &ob, int frames) {
            for (int i = 0; i < frames && ob.listed; ++i) room.frame(ob);
        };

        engine.SpawnCart(20, 20);  // on a track of five tiles
        objtype &cart = *engine.newobj;
        // The track covers columns 18 to 22, from 4608 to 5888. There is no wall at its ends, so
        // the cart has to turn at the ledges.
        for (int x = 18; x < 23; ++x) room.tile(x, 22, DrmRoomData::SOLID);
        int turns = 0;
        for (int i = 0, xdir = cart.xdir; i < 100; ++i) {
            live(cart, 1);
            if (cart.xdir != xdir) ++turns, xdir = cart.xdir;
            // The bounds leave half a tile beyond either end of the track, 4480 on the left and
            // 6016 on the right, as the cart may reach over the edge before it turns.
            EXPECT_GE(cart.x, 17 * 256 + 128);
            EXPECT_LE(cart.right, 23 * 256 + 128);
        }
        EXPECT_GE(turns, 5);

        engine.SpawnGrape(30, 12);  // falls, bounces, and rises to its vine
        objtype &grape = *engine.newobj;
        // The tile right above the grape is what stops its rise, so it ends at the row where it
        // was spawned, 12 * 256 = 3072.
        room.tile(30, 11, DrmRoomData::SOLID);
        // The fall is started by hand, since Zuvu isn't beneath it.
        grape.state = s_grapefall;
        live(grape, 400);
        EXPECT_EQ(grape.state, s_grapewait);
        EXPECT_EQ(grape.y, 12 * 256);

        engine.SpawnFrenchy(40, DrmRoom::FLOOR - 1);  // its fry bounces until it is slow
        engine.FrenchyThrow(*engine.newobj);
        // newobj was the thrower in the line above; the throw has made it the fry.
        objtype &fry = *engine.newobj;
        live(fry, 200);
        EXPECT_FALSE(fry.listed);

        engine.SpawnTomat(40, DrmRoom::FLOOR - 4);  // bounces on and on, towards Zuvu
        objtype &tomat = *engine.newobj;
        live(tomat, 100);
        EXPECT_LT(tomat.x, 40 * 256);
        // Looked at once, after the last frame: wherever it is in its bounce, it isn't inside the
        // floor.
        EXPECT_LE(tomat.bottom, DrmRoom::FLOOR * 256);
    });
}

}  // namespace dreams
