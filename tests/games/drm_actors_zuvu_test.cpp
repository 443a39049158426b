// Zuvu of Dere Zavazo in a level, and on the world map.
#include <set>

#include "tests/support/drm_room.h"

namespace dreams {

static constexpr int START = 20;  // his tile column
// He is two tiles high, so his top is two tiles above the floor when he stands on it.
static constexpr int GROUND = (DrmRoom::FLOOR - 2) * TILEGLOBAL;

// Spawns him with nothing held and runs one frame, so that he has settled on the floor. Clearing
// ticcount and temp1 afterwards lets each test count its tics from 0.
static void stand(DrmRoom &room) {
    room.hold({});
    room.engine.SpawnZuvu(START, DrmRoom::FLOOR - 1, 1);
    room.frame(*room.engine.player);
    room.engine.player->ticcount = room.engine.player->temp1 = 0;
}

// Each row holds one set of controls for some frames, then another for some more, and compares
// state and place. A frame has 3 tics here: two frames of walking give 2 * 3 * 24 = 144.
TEST(DrmZuvu, ObeysTheControls) {
    enum { THIN = 2, DEADLY = 3, POLE = 4, SLOPE = 5 };
    using Held = DrmRoom::Held;
    const Held none, right{.x = 1}, up{.y = -1}, down{.y = 1}, jump{.jump = true}, throws{.throws = true};
    const struct {
        const char *what;
        int floor;  // under and beside him
        Held first;
        int frames;
        Held then;
        int more;
        StateName state;
        // Upwards is positive here, against the direction of y. A jump rises 40 a tic: one frame
        // gives 120, and seven frames, though they are 21 tics, give 16 * 40 = 640.
        int right, up;  // units
    } cases[] = {
        {"stands", 1, none, 3, none, 0, s_zuvustand, 0, 0},
        {"walks 24 a tic", 1, right, 2, none, 0, s_zuvuwalk1, 144, 0},
        {"and stops", 1, right, 1, none, 1, s_zuvustand, 144, 0},
        {"jumps for 16 tics", 1, jump, 7, none, 0, s_zuvujumpup2, 0, 640},
        {"or until he is let go", 1, jump, 1, none, 1, s_zuvujumpup2, 0, 120},
        {"jumps from a walk", 1, right, 1, {.x = 1, .jump = true}, 1, s_zuvujump1, 72, 0},
        {"looks up", 1, up, 1, none, 0, s_zuvulookup, 0, 0},
        {"ducks", 1, down, 1, none, 0, s_zuvuduck, 0, 0},
        {"a thick floor holds him", 1, down, 1, {.y = 1, .jump = true}, 1, s_zuvuduck, 0, 0},
        {"drops through a thin one", THIN, down, 1, {.y = 1, .jump = true}, 1, s_zuvujumpup3, 0, -64},
        {"throws", 1, throws, 1, none, 0, s_zuvuthrow1, 0, 0},
        {"throws up", 1, {.y = -1, .throws = true}, 1, none, 0, s_zuvuthrowup1, 0, 0},
        {"falls where there is no floor", 0, none, 2, none, 0, s_zuvujump3, 0, -16},
        {"dies of some floors", DEADLY, none, 2, none, 0, s_zuvudie1, 0, 0},
    };
    for (const auto &c : cases) {
        DrmRoom room;
        // The thin tile has a value for its top alone, which is why he can drop through it. The
        // deadly one differs from it by the value of its top.
        room.data->tinf(NORTHWALL, THIN, 1), room.data->tinf(NORTHWALL, DEADLY, 9);
        room.play([&] {
            stand(room);
            const objtype &zuvu = *room.engine.player;
            EXPECT_EQ(zuvu.y, GROUND);
            // The floor is changed after he has come to stand on the room's own, so all rows start
            // from the same place. It is replaced down to the room's last row, so nothing of the
            // old floor is left under a hole.
            for (int x = START - 1; x < START + 4; ++x)
                for (int y = DrmRoom::FLOOR; y < DrmRoom::HEIGHT; ++y) room.tile(x, y, c.floor);
            room.hold(c.first);
            for (int i = 0; i < c.frames; ++i) room.frame(*room.engine.player);
            room.hold(c.then);
            for (int i = 0; i < c.more; ++i) room.frame(*room.engine.player);
            EXPECT_EQ(zuvu.state, c.state) << c.what;
            EXPECT_EQ(zuvu.x - START * TILEGLOBAL, c.right) << c.what;
            EXPECT_EQ(GROUND - zuvu.y, c.up) << c.what;
        });
    }
}

TEST(DrmZuvu, ClimbsAPoleAndJumpsOffIt) {
    enum { POLE = 2 };
    DrmRoom room;
    room.data->tinf(INTILE, POLE, 1 | 128);
    room.play([&] {
        auto &engine = room.engine;
        objtype &zuvu = *engine.player;
        engine.SD_SetTimeCount(100);  // no jump is remembered
        stand(room);
        // The pole takes the place of the tiles in his starting column, from row 10 down to just
        // above the floor.
        for (int y = 10; y < DrmRoom::FLOOR; ++y) room.tile(START, y, POLE);
        room.hold({.y = -1});
        room.frame(zuvu);
        EXPECT_EQ(zuvu.state, s_zuvupole);
        // The grip moves him half a tile to the left of the pole's column.
        EXPECT_EQ(zuvu.x, START * TILEGLOBAL - 128);
        const int y = zuvu.y;
        // Two frames are 6 tics, but he rises 24, which is 3 tics at 8: one of the frames goes
        // into the change from holding to climbing.
        room.frame(zuvu), room.frame(zuvu);
        EXPECT_EQ(zuvu.state, s_zuvuclimb1);
        EXPECT_EQ(y - zuvu.y, 24) << "8 a tic";

        // From a pole he leaps off with 20 upwards, half as fast as from the floor.
        room.hold({.x = -1, .y = -1, .jump = true});
        room.frame(zuvu);
        EXPECT_EQ(zuvu.state, s_zuvujump1);
        EXPECT_EQ(zuvu.xspeed, -8);
        EXPECT_EQ(zuvu.yspeed, -20);
        // Up stays held, so he would take the pole again in any of the next six frames if leaving
        // it didn't forbid this for a while.
        room.hold({.y = -1});
        for (int tics = 0; tics < 18; tics += 3) {
            room.frame(zuvu);
            EXPECT_NE(zuvu.state, s_zuvupole) << "too early for another grip, after " << tics;
        }
        // He has flown off by now and is put back on the pole, so that the clock alone can refuse
        // him the grip.
        room.put(zuvu, START * TILEGLOBAL, 15 * TILEGLOBAL);
        // The clock is now earlier than the moment he left the pole. The time since then can't be
        // told from the difference, and waiting for the clock to catch up could take very long, so
        // the grip must be allowed.
        engine.SD_SetTimeCount(engine.leavepoletime - 10);
        EXPECT_TRUE(engine.CheckGrabPole(zuvu)) << "the clock was set back";
    });
}

TEST(DrmZuvu, FallsAsleepAndWakesUp) {
    DrmRoom room;
    room.play([&] {
        auto &engine = room.engine;
        objtype &zuvu = *engine.player;
        stand(room);
        // Collects each state he is in after a frame, so that the stages on the way can be checked
        // once he sleeps.
        std::set<StateName> seen;
        int frames = 0;
        // The frames have 2 tics to keep the count fine. The sum below is 2752 tics, or 1376
        // frames, and the limit of 2000 ends the loop if he stays awake.
        for (; zuvu.state != s_zuvusleep1 && frames < 2000; ++frames) room.frame(zuvu, 2), seen.insert(zuvu.state);
        for (const StateName state : {s_zuvupauselook, s_zuvuwait6, s_zuvuyawn4, s_zuvugosleep2})
            EXPECT_TRUE(seen.contains(state)) << state;
        // He is patient for more than 200 + 300 + 700 + 400 + 700 + 400 tics, and lies down in 40.
        EXPECT_EQ(frames * 2, 2700 + 6 * 2 + 40);

        objtype &zees = *engine.newobj;
        EXPECT_EQ(zees.state, s_zuvuzee1);
        // temp1 holds the object's old 16-bit address rather than a pointer, and _dosptr_to_obj
        // finds the object for it. This is how he can remove it when he wakes.
        EXPECT_EQ(engine._dosptr_to_obj(zuvu.temp1), &zees);
        // The button that would make him jump just gets him up here.
        room.hold({.jump = true});
        room.frame(zuvu);
        EXPECT_EQ(zuvu.state, s_zuvugetup);
        EXPECT_FALSE(zees.listed);
    });
}

// ZuvuContact is called directly, so the two needn't overlap. The state counts as well as the
// class: Brocco kills in the third and fourth stage of his smash, but not in the second and fifth.
TEST(DrmZuvu, DiesOfWhatIsDangerous) {
    const struct {
        int obclass;
        StateName state;
        bool dies;
    } cases[] = {{tomatobj, s_tomatbounce, true},     {asparobj, s_asparwalk1, true},
                 {taterobj, s_taterwalk1, false},     {taterobj, s_taterattack2, true},
                 {broccoobj, s_broccosmash2, false},  {broccoobj, s_broccosmash3, true},
                 {broccoobj, s_broccosmash4, true},   {broccoobj, s_broccosmash5, false},
                 {grapeobj, s_grapewait, false},      {grapeobj, s_grapefall, true},
                 {squashobj, s_squasherwalk1, false}, {squashobj, s_squasherjump2, true},
                 {frenchyobj, s_frenchywalk1, false}, {shotobj, s_fry1, true},
                 {melonobj, s_melonside, false},      {peabrainobj, s_peabrainwalk1, true},
                 {powerobj, s_flowerpower1, false},   {inertobj, s_flower1, false}};
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            stand(room);
            // An object without a spawn method, given just the class and state that the contact
            // looks at.
            objtype &hit = room.engine.GetNewObj(false);
            hit.obclass = uint16_t(c.obclass), hit.state = c.state;
            room.engine.ZuvuContact(*room.engine.player, hit);
            EXPECT_EQ(room.engine.player->state, c.dies ? s_zuvudie1 : s_zuvustand) << c.state;
        });
    }
}

TEST(DrmZuvu, TakesItems) {
    // The row's index is the kind given to SpawnBonus, and what isn't named is 0. Kind 7 gives
    // three things at once: 10000 points, 3 lives and 8 flowers.
    const struct {
        int score = 0, lives = 0, flowers = 0, bombs = 0, keys = 0;
    } gains[] = {{100},  {200},         {500},     {1000},    {2000},       {5000},
                 {0, 1}, {10000, 3, 8}, {0, 0, 1}, {0, 0, 5}, {0, 0, 0, 1}, {0, 0, 0, 0, 1}};
    DrmRoom room;
    room.play([&] {
        auto &engine = room.engine;
        stand(room);
        for (int kind = 0; kind < 12; ++kind) {
            const auto &gain = gains[kind];
            // Cleared for each kind, so the gains can be compared as they are, without what the
            // kinds before gave.
            engine.gamestate = {};
            // Clearing has set this mark to 0 as well. Put far above the points, it keeps them
            // from adding a life to those expected.
            engine.gamestate.nextextra = 1000000;
            engine.SpawnBonus(10, 10, kind);
            objtype &bonus = *engine.newobj;
            EXPECT_EQ(bonus.shapenum, bonusshape[size_t(kind)]);
            engine.ZuvuContact(*engine.player, bonus);
            EXPECT_EQ(bonus.state, s_bonusrise);
            // The sprites that show the gains lie in the order of the kinds.
            EXPECT_EQ(bonus.shapenum, BONUS100SPR + kind);
            EXPECT_EQ(engine.gamestate.score, gain.score) << kind;
            EXPECT_EQ(engine.gamestate.lives, gain.lives) << kind;
            EXPECT_EQ(engine.gamestate.flowerpowers, gain.flowers) << kind;
            EXPECT_EQ(engine.gamestate.dadivobombs, gain.bombs) << kind;
            EXPECT_EQ(engine.gamestate.bombsthislevel, gain.bombs) << kind;
            EXPECT_EQ(engine.gamestate.keys, gain.keys) << kind;
            // The bonus is still in the list while it rises, so touching it again must give
            // nothing.
            engine.ZuvuContact(*engine.player, bonus);
            EXPECT_EQ(engine.gamestate.score, gain.score) << "once";
        }
    });
}

TEST(DrmZuvu, OpensADoorWithAKeyOnly) {
    DrmRoom room;
    room.play([&] {
        auto &engine = room.engine;
        stand(room);
        engine.SpawnDoor(START + 1, DrmRoom::FLOOR - 1);
        objtype &door = *engine.newobj, &zuvu = *engine.player;
        // He is 15 deep in the door after a move of 20, so he has come into it in this very frame
        // and can be pushed back by 15.
        zuvu.xmove = 20, zuvu.right = u16(door.left + 15);
        const int x = zuvu.x;
        engine.ZuvuContact(zuvu, door);
        EXPECT_EQ(door.state, s_door);
        EXPECT_EQ(zuvu.x, x - 15) << "pushed back";
        // With two keys and two contacts, one key must be left: the door that is already rising
        // takes no other.
        engine.gamestate.keys = 2;
        engine.ZuvuContact(zuvu, door), engine.ZuvuContact(zuvu, door);
        EXPECT_EQ(door.state, s_doorraise);
        EXPECT_EQ(engine.gamestate.keys, 1);
    });
}

// ---- The world map

TEST(DrmWorld, HeWalksInEightDirections) {
    DrmRoom room;
    room.play([&] {
        objtype &zuvu = *room.engine.player;
        room.engine.SpawnWorldZuvu(10, 10);
        EXPECT_EQ(zuvu.shapenum, WORLDZUVUL3SPR);
        room.hold({.x = 1, .y = 1});
        const int x = zuvu.x;
        // The sprites go 3, 1, 3, 2 and round again, one with each frame of 4 tics. Number 3 is
        // also the one he stands still with.
        const int sprites[] = {WORLDZUVUDR3SPR, WORLDZUVUDR1SPR, WORLDZUVUDR3SPR, WORLDZUVUDR2SPR, WORLDZUVUDR3SPR};
        for (const int sprite : sprites) {
            room.frame(zuvu, 4);
            EXPECT_EQ(zuvu.shapenum, sprite);
        }
        EXPECT_EQ(zuvu.x - x, 4 * 4 * PIXGLOBAL) << "a pixel a tic; the first frame only turns him";
        EXPECT_EQ(zuvu.y - 10 * TILEGLOBAL, 4 * 4 * PIXGLOBAL);
        room.hold({});
        room.frame(zuvu, 4);
        EXPECT_EQ(zuvu.state, s_worldzuvu);
        EXPECT_EQ(zuvu.shapenum, WORLDZUVUDR3SPR);
    });
}

// The level is the tile's info less 2, for 3 to 18: 3 leads to level 1 and 18 to level 16, while 2
// and 19 lead nowhere. Level 15 also asks for 12 bombs, as many as Dadivo takes.
TEST(DrmWorld, AButtonEntersTheLevelUnderHim) {
    const struct {
        int info, bombs, level;
        bool message;  // which waits for a key
    } cases[] = {{3, 0, 1, false},  {18, 0, 16, false}, {17, 12, 15, false},
                 {17, 11, 0, true}, {2, 0, 0, false},   {19, 0, 0, false}};
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            auto &engine = room.engine;
            engine.gamestate = {};
            engine.gamestate.dadivobombs = int16_t(c.bombs);
            engine.SpawnWorldZuvu(10, 10);
            // The tile that counts is the one under his upper half, so the info goes one row below
            // the place where he is spawned.
            room.info(10, 11, c.info);
            room.hold({.jump = true});
            engine.IN_Startup();
            engine.SD_Startup();
            engine.VW_Startup();
            // The key comes after two seconds of the machine's own time. A frame that doesn't wait
            // ends long before that, so the clock afterwards tells whether a message was waiting
            // for it.
            const double key = room.vm.seconds() + 2;
            room.vm.add_key(key, engine.KEY_SPACE);
            room.frame(*engine.player);
            EXPECT_EQ(room.vm.seconds() >= key, c.message) << c.info;
            EXPECT_EQ(engine.gamestate.mapon, c.level);
            EXPECT_EQ(engine.playstate, c.level ? levelcomplete : notdone);
            // His place on the map is kept when he enters a level, to 10 * 256 = 2560; otherwise
            // it stays at the 0 it was cleared to.
            EXPECT_EQ(engine.gamestate.worldx, c.level ? 10 * TILEGLOBAL : 0);
        });
    }
}

}  // namespace dreams
