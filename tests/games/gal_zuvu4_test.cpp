// Who lives in Zuvu 4, and what each does with Zuvu, his shots and the ground. They have their own action rows, but all
// wear the bare room's picture: a box of 16 x 24 pixels.
#include "tests/support/gal_creature_room.h"

namespace vedezu {

// Positions count 256 units to a tile, hence 16 to a pixel: the room's picture of 16 x 24 pixels
// measures 256 x 384. Something put at 24 * TILE - 384 therefore has its lower edge at row 24.
static constexpr int TILE = 256;
using Game = GalZuvu4;
using GalZuvu4Room = GalCreatureRoom<GalZuvu4>;

// Each row places Zuvu relative to the mouth, runs one step of CK4_WormmouthMove and checks the
// action that follows. The rows come in pairs on either side of a limit. Facing right it bites at
// 129 and 383 but not at 128 or 384; facing left the far limit lies farther out, between 511 and
// 512. Up and down, 256 is still within reach and 257 is not.
TEST(GalZuvu4, WormmouthsPeepFromAfarAndBiteWhoStandsBeforeThem) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    const struct {
        int facing, dx, dy;
        const char *then;
        int bytes = 0;
    } cases[] = {{1, 128, 0, "WormmouthMove0"},    {1, 129, 0, "WormmouthBite0"},      {1, 383, 256, "WormmouthBite0"},
                 {1, 384, 0, "WormmouthMove0"},    {1, 200, 257, "WormmouthMove0"},    {-1, -128, 0, "WormmouthMove0"},
                 {-1, -129, 0, "WormmouthBite0"},  {-1, -511, -256, "WormmouthBite0"}, {-1, -512, 0, "WormmouthMove0"},
                 {-1, 200, 0, "WormmouthMove0"},   {1, 768, 0, "WormmouthMove0"},      {1, 769, 0, "WormmouthPeep0", 1},
                 {1, -769, 0, "WormmouthPeep0", 1}};
    room.play([&] {
        CK_object &mouth = room.spawned(&Game::CK4_SpawnWormmouth);
        for (const auto &c : cases) {
            // Facing and distance are packed into one number that tells the rows apart in a
            // failure message: 10128 is the first row, -10128 its mirror image.
            SCOPED_TRACE(c.facing * 10000 + c.dx);
            // A row that ended in a bite or a peep must not decide how the next one starts, so
            // action and direction are set again each time.
            mouth.currentAction = engine.CK_ACTION("CK4_ACT_WormmouthMove0");
            mouth.xDirection = int16_t(c.facing);
            room.zuvu_at(mouth.posX + c.dx, mouth.posY + c.dy);
            // The pair is a range for the next random byte. One is offered in every row, but just
            // the two rows beyond 768 units use it, so the count also shows that the near rows
            // leave chance alone.
            room.next_bytes({{0, 5}});
            EXPECT_EQ(room.drawn([&] { engine.CK4_WormmouthMove(mouth); }), c.bytes);
            // The room gives the name of the action without its CK4_ACT_ prefix.
            EXPECT_EQ(room.doing(mouth), c.then);
        }
    });
}

// The collision pass runs once with eleven inchworms and again with twelve, which fixes the limit
// exactly: eleven must stay as they are, and the twelfth turns the heap into one foot.
TEST(GalZuvu4, TwelveInchwormsInAHeapBecomeTheFoot) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        for (int i = 0; i < 11; ++i) room.spawned(&Game::CK4_SpawnInchworm);
        room.next_frame();
        engine._collide_objects();
        EXPECT_EQ(room.count(Game::CT4_Inchworm), 11);
        room.spawned(&Game::CK4_SpawnInchworm);
        room.next_frame();
        engine._collide_objects();
        EXPECT_EQ(room.count(Game::CT4_Inchworm), 0);
        EXPECT_EQ(room.count(Game::CT4_Foot), 1);
        // The first 2 are the objects that the room holds before anything is spawned, the 1 is the
        // foot and the 4 are its puffs. An inchworm left over in the list would make the sum too
        // large.
        EXPECT_EQ(engine.ck_numObjects, 2 + 1 + 4) << "and four puffs";
        // The foot must come straight after the score box in the object list, ahead of the puffs.
        const CK_object &foot = *engine.ck_scoreBoxObj->next;
        EXPECT_EQ(foot.type, Game::CT4_Foot);
        EXPECT_EQ(foot.posY, 5 * TILE);
    });
}

TEST(GalZuvu4, HowTheyHop) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        // Fakes a landing: a nonzero topTI stands for ground underfoot, and the other three sides
        // are free. The creature's draw routine then picks the next hop, and the result is its
        // speed in x and y with the number of random bytes used.
        const auto land = [&](CK_object &obj, auto draw) {
            obj.topTI = 1, obj.bottomTI = obj.leftTI = obj.rightTI = 0;
            const int bytes = room.drawn([&] { (engine.*draw)(obj); });
            return std::tuple{int(obj.velX), int(obj.velY), bytes};
        };
        CK_object &mushroom = room.spawned(&Game::CK4_SpawnMushroom);
        // Every third hop is the high one, -68 instead of -40, and the fourth landing starts the
        // count again. The mushroom never moves sideways here and uses no random byte.
        for (const int speed : {-40, -40, -68, -40})
            EXPECT_EQ(land(mushroom, &Game::CK4_MushroomDraw), (std::tuple{0, speed, 0}));

        CK_object &bounder = room.spawned(&Game::CK4_SpawnBounder);
        const auto bounce = [&] { return land(bounder, &Game::CK4_BounderDraw); };
        // One byte for each of the three bounces that may go sideways, the third, fifth and
        // seventh: below 100 is left, 100 to 199 is right, and from 200 on it goes straight up.
        // The bounces between them are upright whatever the bytes are.
        room.next_bytes({{0, 99}, {100, 199}, {200, 255}});
        for (const int speed : {0, 0, -24, 0, 24, 0, 0, 0})
            EXPECT_EQ(std::get<0>(bounce()), speed) << "up, up, then a side every other time";
        // With Zuvu as its rider the bounder no longer asks chance but follows his weight. Up to
        // 64 units off its own position it bounces straight up; from 65 on it goes to his side at
        // 24. The jump is then -50, and no byte is drawn.
        engine.ck_zuvuState.platform = &bounder;
        for (const auto &[x, speed] : {std::pair{-64, 0}, {-65, -24}, {64, 0}, {65, 24}}) {
            // 384 is the height of Zuvu's box, so his feet are level with the bounder's top.
            room.zuvu_at(bounder.posX + x, bounder.posY - 384);
            EXPECT_EQ(bounce(), (std::tuple{speed, -50, 0}));
        }
        // He is still 65 units to the right, but he no longer rides it, so the bounce is upright
        // again.
        engine.ck_zuvuState.platform = nullptr;
        EXPECT_EQ(std::get<0>(bounce()), 0);

        // The flame needs Zuvu close: 383 to the right is near enough and 384 is not, 511 to the
        // left is and 512 is not, and 257 below is too far. Otherwise it hops towards him, at 16
        // up to 768 units away and at 32 beyond that.
        const struct {
            int dx, dy;
            const char *then;
            int velX, velY;
        } licks[] = {{383, 0, "LickFlame0", 0, 0},    {384, 0, "LickHop2", 16, -16},   {-511, 256, "LickFlame0", 0, 0},
                     {-512, 0, "LickHop2", -16, -16}, {100, 257, "LickHop2", 16, -16}, {768, 0, "LickHop2", 16, -16},
                     {-769, 0, "LickHop2", -32, -32}};
        for (const auto &c : licks) {
            SCOPED_TRACE(c.dx);
            // Each row gets a fresh lick, since the speeds of an earlier hop would otherwise show
            // up in the rows that expect 0.
            CK_object &lick = room.spawned(&Game::CK4_SpawnLick);
            room.zuvu_at(lick.posX + c.dx, lick.posY + c.dy);
            engine.CK4_LickMove(lick);
            EXPECT_EQ(room.doing(lick), c.then);
            EXPECT_EQ(lick.velX, c.velX);
            EXPECT_EQ(lick.velY, c.velY);
        }
    });
}

TEST(GalZuvu4, AnEggBecomesABirdThatRestsBeforeItHunts) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &egg = room.spawned(&Game::CK4_SpawnEgg);
        room.zuvu_at(egg.posX + 100, egg.posY);
        // The collision routine is called directly, so the two needn't overlap for real.
        engine.CK4_EggCol(egg, *engine.ck_zuvuObj);
        EXPECT_EQ(egg.type, Game::CT_Friendly);
        // The broken egg stays in the list as a harmless object. With the 2 of the room, the egg
        // and the bird, there are three more objects beside them.
        EXPECT_EQ(engine.ck_numObjects, 2 + 1 + 1 + 3);
        // The bird has to be the first object made by the breaking egg, because it is found as the
        // egg's neighbour in the list.
        CK_object &bird = *egg.next;
        EXPECT_EQ(bird.type, Game::CT4_Bird);
        EXPECT_EQ(bird.posY, egg.posY - 128);
        // Zuvu was put 100 units to the right of the egg, and the bird comes out facing him.
        EXPECT_EQ(bird.xDirection, 1);
        room.put(bird, 20 * TILE, 24 * TILE - 384);
        int tics = 0;
        // The collide function of the current action marks the resting time: as long as it is the
        // hatched one, the bird hasn't begun to hunt. Each frame of the room lasts 3 tics, and the
        // bound of 300 ends the loop if the bird never wakes.
        for (; bird.currentAction->collide == engine.CK_FUNCTION("CK4_BirdHatchedCol") && tics < 300; tics += 3) {
            room.next_frame();
            engine.CK_RunAction(bird);
            // No game loop runs here, so the draw routine of the action has to be called by hand
            // after the action itself.
            if (bird.visible) engine.call(bird.currentAction->draw, bird);
        }
        EXPECT_GT(tics, 90) << "time to get away";
        EXPECT_EQ(room.doing(bird), "BirdWalk0");

        // The bird takes off when Zuvu is at least 768 units higher and stands on something. At
        // 767 it keeps walking, and at 900 it also does so while he is merely in the air.
        const struct {
            int higher;
            bool stands, flies;
        } cases[] = {{768, true, true}, {767, true, false}, {900, false, false}};
        for (const auto &c : cases) {
            room.put(bird, 20 * TILE, 15 * TILE);
            bird.currentAction = engine.CK_ACTION("CK4_ACT_BirdWalk0");
            room.zuvu_at(22 * TILE, 15 * TILE - c.higher, c.stands);
            engine.CK4_BirdWalk(bird);
            EXPECT_EQ(room.doing(bird) == "BirdFly0", c.flies) << c.higher;
        }

        // A shot stuns it for some seconds; then it walks again, without stars.
        bird.clipped = engine.CLIP_normal;
        room.put(bird, 20 * TILE, 24 * TILE - 384);
        engine.CK4_BirdCol(bird, room.shot());
        EXPECT_EQ(bird.type, Game::CT4_StunnedCreature);
        // The end of the stun is seen by the type, which goes back from stunned creature to bird.
        // The bound of 1000 tics ends the loop if that doesn't happen.
        for (tics = 0; bird.type != Game::CT4_Bird && tics < 1000; tics += 3) {
            room.next_frame();
            engine.CK_RunAction(bird);
            if (bird.visible) engine.call(bird.currentAction->draw, bird);
        }
        EXPECT_GT(tics, 240);
        EXPECT_LT(tics, 400);
        // A zero here means that no stars are left over its head.
        EXPECT_EQ(bird.user3, 0);
    });
}

TEST(GalZuvu4, ShotsPushSkypestsAndPogoSticksSquashThem) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &pest = room.spawned(&Game::CK4_SpawnSkypest);
        // The pairs are the directions of the shot: right, left, down and up. The push is 20 along
        // the shot's own axis and nothing along the other.
        for (const auto &[x, y] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
            // Without this, the push of one shot would still be in the speed when the next one is
            // checked.
            pest.velX = pest.velY = 0;
            CK_object &shot = room.shot(x, y);
            engine.CK4_SkypestAirCol(pest, shot);
            EXPECT_EQ(pest.velX, 20 * x);
            EXPECT_EQ(pest.velY, 20 * y);
            EXPECT_EQ(shot.type, Game::CT_Friendly) << "it is spent";
        }
        CK_object &zuvu = *engine.ck_zuvuObj;
        // Falling comes first, because it must leave the pest whole for the second round; the pogo
        // stick then squashes it.
        for (const bool pogo : {false, true}) {
            zuvu.currentAction = pogo ? engine.CK_ACTION("CK_ACT_zuvuPogo2") : engine.CK_ACTION("CK_ACT_zuvuFall1");
            engine.CK4_SkypestGroundCol(pest, zuvu);
            EXPECT_EQ(room.doing(pest) == "SkypestSquish0", pogo);
        }
    });
}

// A flying creature may move no farther in a frame than its speed times the tics of that frame.
// The largest step of each flight is recorded, and it has to be exactly that product, so both a
// jerk and a flight that never gets up to speed would fail.
TEST(GalZuvu4, NobodyJerksInTheAir) {
    GalZuvu4Room room;
    room.data->sprite_table[0].yh = 496;  // as tall as a bluebird, whose wings must be clear of the ground
    auto &engine = room.engine;
    room.play([&] {
        // Zuvu is far to the right and above the spawn point at column 10, row 22, which gives
        // both creatures something to fly to.
        room.zuvu_at(35 * TILE, 17 * TILE);
        const struct {
            void (Game::*spawn)(int tileX, int tileY);
            std::string flies;
            int speed;
        } cases[] = {{&Game::CK4_SpawnSkypest, "SkypestFly", 20}, {&Game::CK4_SpawnBird, "BirdFly", 16}};
        for (const auto &c : cases) {
            CK_object &obj = room.spawned(c.spawn, 10, 22);
            int fastest = 0;
            for (int frame = 0; frame < 150; ++frame) {  // of 2 tics, as in any game
                // The clock is moved by hand, since the frames of the room are 3 tics long and
                // these must be 2. Sync and time count have to go forward together, so that the
                // frame length agrees with the time that has passed.
                engine.SD_SetSpriteSync(2);
                engine.SD_SetLastTimeCount(engine.SD_GetLastTimeCount() + 2);
                engine.CK_RunAction(obj);
                if (obj.currentAction->draw) engine.call(obj.currentAction->draw, obj);
                // Steps made while walking or resting don't count, and the prefix takes in every
                // numbered frame of the flight.
                if (room.doing(obj).starts_with(c.flies)) fastest = std::max(fastest, std::abs(obj.deltaPosX));
            }
            // With 2 tics to a frame this is 40 units for the skypest and 32 for the bird.
            EXPECT_EQ(fastest, 2 * c.speed) << c.flies;
        }
    });
}

// The cloud stops at multiples of 128 units to strike. At speed 10 it would go 30 units in a frame
// of 3 tics. From 100 that would pass 128, so the step is cut to 28 and it strikes; from 90 it
// only reaches 120 and flies on. To the left, 20 is cut to a step of -20, while 40 gives the full
// -30.
TEST(GalZuvu4, CloudsStrikeAtTheNextHalfTile) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &cloud = room.spawned(&Game::CK4_SpawnCloud);
        const struct {
            int past_half, speed, step;
            bool strikes;
        } cases[] = {{100, 10, 28, true}, {90, 10, 30, false}, {20, -10, -20, true}, {40, -10, -30, false}};
        for (const auto &c : cases) {
            cloud.currentAction = engine.CK_ACTION("CK4_ACT_CloudCheckStrike0");
            cloud.posX = uint16_t(20 * TILE + c.past_half);
            cloud.velX = int16_t(c.speed), cloud.xDirection = c.speed > 0 ? 1 : -1;
            // The step is read from this shared variable, so what the row before left in it has to
            // go first.
            engine.ck_nextX = 0;
            engine.CK4_CloudCheckStrike(cloud);
            EXPECT_EQ(engine.ck_nextX, c.step);
            EXPECT_EQ(room.doing(cloud) == "CloudStrike0", c.strikes);
        }
        engine.CK4_CloudStrike(cloud);
        EXPECT_EQ(engine.ck_lastObject->type, Game::CT4_Bolt);
        // The bolt starts one whole tile to the right of the cloud's corner.
        EXPECT_EQ(engine.ck_lastObject->posX, cloud.posX + 256);
    });
}

TEST(GalZuvu4, BerkeloidsThrowAtRandomOrWhenZuvuIsAhead) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    using Bytes = std::initializer_list<std::pair<int, int>>;
    // The bytes are asked for in a fixed order. The first turns the creature if it is below 32,
    // the second throws if it is below 8, and the third throws if it is below 64 and Zuvu is
    // ahead. A throw by the second byte ends the questions, so the first row holds just two.
    const struct {
        Bytes bytes;
        int dx;  // it faces right
        bool throws;
    } cases[] = {{{{32, 255}, {0, 7}}, -500, true},
                 {{{32, 255}, {8, 255}, {0, 63}}, 500, true},
                 {{{32, 255}, {8, 255}, {0, 63}}, -500, false},
                 {{{0, 31}, {8, 255}, {0, 63}}, -500, true},  // it turns first
                 {{{32, 255}, {8, 255}, {64, 255}}, 500, false}};
    room.play([&] {
        CK_object &fire = room.spawned(&Game::CK4_SpawnBerkeloid);
        for (const auto &c : cases) {
            fire.currentAction = engine.CK_ACTION("CK4_ACT_BerkeloidMove0");
            fire.xDirection = 1;
            // The distance counts from where the creature is now, and its direction was set to the
            // right just before, so a positive dx means ahead unless the first byte turns it.
            room.zuvu_at(fire.posX + c.dx, fire.posY + 256);
            room.next_bytes(c.bytes);
            // In the third row Zuvu is behind and it doesn't throw, yet the third byte is still
            // used up: where he is gets asked in addition to chance, not instead of it.
            EXPECT_EQ(room.drawn([&] { engine.CK4_BerkeloidMove(fire); }), int(c.bytes.size()));
            EXPECT_EQ(room.doing(fire) == "BerkeloidThrow0", c.throws);
        }
        CK_object &shot = room.shot();
        engine.CK4_BerkeloidCol(fire, shot);
        EXPECT_EQ(fire.type, Game::CT4_Berkeloid) << "nothing stuns it";
        EXPECT_EQ(shot.type, Game::CT_Friendly);

        // At a ledge it goes back twice its step, and turns.
        fire.topTI = fire.leftTI = fire.rightTI = 0;
        // The 24 units count as already walked. Going back 48 thus leaves it 24 units before the
        // place where the step began, clear of the edge.
        fire.deltaPosX = 24, fire.xDirection = 1;
        const int x = fire.posX;
        engine.CK4_BerkeloidDraw(fire);
        EXPECT_EQ(fire.posX, x - 48);
        EXPECT_EQ(fire.xDirection, -1);
    });
}

TEST(GalZuvu4, SmirkyStealsAndGoesWhereItemsAre) {
    constexpr int DROP = 7, HIGH = 3 * TILE;
    GalZuvu4Room room;
    // A tile without solid edges whose only property is that it can be collected, so Smirky can
    // jump through it.
    room.data->edges(DROP, 0, 0, 0, 0, Game::MF_Centilife);
    auto &engine = room.engine;
    room.play([&] {
        CK_object &smirky = room.spawned(&Game::CK4_SpawnSmirky);
        room.put(smirky, 20 * TILE, 24 * TILE - 384);  // rows 22 and 23, on the ground
        smirky.xDirection = 1;
        // One search in the present surroundings, given as the new action and the speed of the
        // jump. A jump of (20, -24) goes forward, and (0, -48) goes straight up to something it
        // has seen.
        const auto search = [&] {
            engine.CK4_SmirkySearch(smirky);
            return std::tuple{room.doing(smirky), int(smirky.velX), int(smirky.velY)};
        };
        const std::string jump = "SmirkyJump0", away = "SmirkyTele0";
        EXPECT_EQ(search(), (std::tuple{jump, 20, -24}));
        room.tile(20, 18, DROP);
        EXPECT_EQ(search(), (std::tuple{jump, 20, -24})) << "four rows above its head";
        // Its head is in row 22, so row 19 is the third row above and is seen, whereas row 18 was
        // too high.
        room.tile(20, 19, DROP);
        EXPECT_EQ(search(), (std::tuple{jump, 0, -48}));
        // Both tiles must go, or they would draw the jumps that the item is meant to cause.
        room.tile(20, 19, 0), room.tile(20, 18, 0);

        CK_object &item = engine.CK_GetNewObj(false);
        item.type = Game::CT4_Item;
        for (const auto &[above, up] : {std::pair{1, true}, {HIGH - 1, true}, {HIGH, false}}) {
            // The item's box is 384 units high and its last unit is at posY + 383, so its lower
            // edge ends up exactly "above" units over Smirky's head. It is seen at 1 and at 767,
            // but no longer at 768.
            room.put(item, 20 * TILE, smirky.clipRects.unitY1 - above - 383);
            EXPECT_EQ(search(), (std::tuple{jump, up ? 0 : 20, up ? -48 : -24})) << above;
        }
        for (int y = 20; y < 26; ++y) room.tile(24, y, 0);  // a pit ahead
        // Before the pit it jumps backwards while it still faces right. The next search finds no
        // better way and makes it vanish.
        EXPECT_EQ(search(), (std::tuple{jump, -20, -24}));
        EXPECT_EQ(smirky.xDirection, 1);
        EXPECT_EQ(std::get<0>(search()), away);
        // The item now lies on the ground at column 40, out of reach by jumping, so it is where
        // the teleport should lead.
        room.put(item, 40 * TILE, 24 * TILE - 384);
        for (int tics = 0; tics < 90; tics += 3) room.next_frame(), engine.CK_RunAction(smirky);
        // It appears half a tile to the left of the item.
        EXPECT_EQ(smirky.posX, 40 * TILE - 128);
        EXPECT_TRUE(room.doing(smirky).starts_with("Smirky1") || room.doing(smirky) == "Smirky0") << room.doing(smirky);

        room.tile(40, 23, DROP);
        engine.CK4_SmirkyCheckTiles(smirky);
        EXPECT_EQ(room.tile(40, 23), 0);
        engine.CK4_SmirkyCol(smirky, item);
        EXPECT_EQ(item.type, Game::CT_Friendly);
        // The tile and the item have both been taken, so the teleport finds no goal and Smirky
        // leaves the game: listed is 0 for an object that is no longer in the list.
        engine.CK4_SmirkyTeleport(smirky);
        EXPECT_EQ(smirky.listed, 0u) << "nothing is left to steal";
    });
}

// A waiting rock gets up when Zuvu is more than 768 units away and looks the other way. Once it
// walks, it jumps at 1023 units or nearer, keeps walking at 1024, and turns back into a rock as
// soon as he faces it.
TEST(GalZuvu4, MimrocksMoveBehindZuvusBack) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    const struct {
        const char *from;
        int dx, facing;  // Zuvu's; a walking one faces right
        const char *then;
    } cases[] = {{"CK4_ACT_Mimrock0", 769, 1, "MimrockWalk0"},      {"CK4_ACT_Mimrock0", 769, -1, "Mimrock0"},
                 {"CK4_ACT_Mimrock0", 768, 1, "Mimrock0"},          {"CK4_ACT_Mimrock0", -769, -1, "MimrockWalk0"},
                 {"CK4_ACT_MimrockWalk0", 1023, 1, "MimrockJump0"}, {"CK4_ACT_MimrockWalk0", 1024, 1, "MimrockWalk0"},
                 {"CK4_ACT_MimrockWalk0", 1023, -1, "Mimrock0"}};
    room.play([&] {
        CK_object &rock = room.spawned(&Game::CK4_SpawnMimrock);
        for (const auto &c : cases) {
            SCOPED_TRACE(c.dx);
            rock.currentAction = engine.CK_GetActionByName(Name(std::string_view(c.from)));
            rock.xDirection = 1;
            room.zuvu_at(rock.posX + c.dx, rock.posY);
            engine.ck_zuvuObj->xDirection = int16_t(c.facing);
            // The starting action decides which routine is under test: the waiting one or the one
            // that looks for a chance to jump.
            rock.currentAction->name == "CK4_ACT_Mimrock0" ? engine.CK4_MimrockWait(rock)
                                                           : engine.CK4_MimrockCheckJump(rock);
            EXPECT_EQ(room.doing(rock), c.then);
        }
    });
}

TEST(GalZuvu4, GulpfishSwallowsAndSwimsBack) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        // Lets fish and victim meet, and then moves the victim to a measured distance from the
        // mouth, which lies 32 units left of the fish's corner and 256 below it. The position is
        // set after the collision, so the next step of eating starts from a known gap.
        const auto caught = [&](CK_object &victim, int mouth_to_victim) -> CK_object & {
            CK_object &fish = room.spawned(&Game::CK4_SpawnGulpfish);
            room.put(fish, 20 * TILE, 10 * TILE);
            room.put(victim, 20 * TILE + 10, 11 * TILE);
            engine.CK4_GulpfishCol(fish, victim);
            room.put(victim, fish.posX - 32 + mouth_to_victim, fish.posY + 256);
            return fish;
        };
        CK_object &zuvu = *engine.ck_zuvuObj;
        room.zuvu_at(0, 0);
        engine.ck_godMode = true;
        EXPECT_EQ(room.doing(caught(zuvu, 20)), "GulpfishSwim0");
        engine.ck_godMode = false;

        // The fish comes closer by at most 96 units in one step. From 100 it goes 96 and is still
        // eating; from 20 it goes the whole way, the food is removed and the fish burps.
        for (const auto &[distance, step] : {std::pair{100, 96}, {20, 20}}) {
            CK_object &food = room.spawned(&Game::CK4_SpawnSchoolfish), &fish = caught(food, distance);
            EXPECT_EQ(room.doing(food), "SchoolfishEaten0");
            engine.CK4_GulpfishEat(fish);
            EXPECT_EQ(engine.ck_nextX, step);
            EXPECT_EQ(food.listed == 0, distance == 20);
            EXPECT_EQ(room.doing(fish), distance == 20 ? "GulpfishBurp0" : "GulpfishEat0");
            if (distance == 20) continue;
            engine.CK_RemoveObj(food);  // another one was faster
            // The new object gets the storage of the removed food, so the fish's old reference now
            // leads to the slug. The fish must notice that this isn't its meal: it burps, and the
            // slug stays in the list.
            CK_object &stranger = room.spawned(&Game::CK4_SpawnSlug);
            EXPECT_EQ(&stranger, &food) << "... and somebody else has its place";
            engine.CK4_GulpfishEat(fish);
            EXPECT_NE(stranger.listed, 0u);
            EXPECT_EQ(room.doing(fish), "GulpfishBurp0");
        }

        CK_object &fish = caught(zuvu, 20);
        EXPECT_EQ(room.doing(zuvu), "ZuvuEaten0");
        // A hundred frames carry both through the rest of the meal. Zuvu's actions end in his
        // death, and the fish goes back to swimming with its simple clipping.
        for (int tics = 0; tics < 300; tics += 3) {
            room.next_frame();
            engine.CK_RunAction(zuvu), engine.CK_RunAction(fish);
        }
        EXPECT_EQ(engine.ck_gameState.levelState, Game::LS_Died);
        EXPECT_TRUE(room.doing(fish).starts_with("GulpfishSwim"));
        EXPECT_EQ(fish.clipped, Game::CLIP_simple);
    });
}

TEST(GalZuvu4, SpritesShootWhenZuvuIsLevelWithThem) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &sprite = room.spawned(&Game::CK4_SpawnSprite);
        room.zuvu_at(10 * TILE, 15 * TILE);
        // The extremes start at the wrong ends of the 16-bit range, so the first position replaces
        // them both.
        int top = 65535, bottom = 0;
        const auto run_for = [&](int tics) {
            for (; tics > 0; tics -= 3) {
                room.next_frame();
                engine.CK_RunAction(sprite);
                top = std::min<int>(top, sprite.posY), bottom = std::max<int>(bottom, sprite.posY);
            }
        };
        // With Zuvu five rows lower it must not shoot, and 600 tics are time enough to reach both
        // ends of its bobbing, half a tile above and below row 10.
        run_for(600);
        EXPECT_EQ(room.doing(sprite), "Sprite0");
        EXPECT_NEAR(top, 10 * TILE - 128, 16) << "it bobs around its home";
        EXPECT_NEAR(bottom, 10 * TILE + 128, 16);
        room.zuvu_at(10 * TILE, 10 * TILE);
        run_for(120);
        // The shot has the same type as the sprite itself, and it flies to the left.
        EXPECT_EQ(engine.ck_lastObject->type, Game::CT4_Sprite);
        EXPECT_EQ(engine.ck_lastObject->xDirection, -1);
    });
}

TEST(GalZuvu4, MachinesAndFinds) {
    GalZuvu4Room room;
    auto &engine = room.engine;
    room.play([&] {
        // Flames: (x, y) from the platform's corner
        engine.CK4_SpawnAxisPlatform(20, 10, 1);
        CK_object &platform = *engine.ck_lastObject;
        // Where a flame is drawn, relative to the platform. A handle without a sprite gives (0,
        // 0), which is also the value of an empty pair, so "none" in the table compares equal to
        // it.
        const auto flame = [&](int16_t handle) {
            const RF_SpriteDrawEntry *entry = engine.RF_ConvertSpriteArray16BitOffsetToPtr(handle);
            return entry ? std::pair{entry->ux - platform.posX, entry->uy - platform.posY} : std::pair{0, 0};
        };
        const std::pair<int, int> none;
        // Moving right, the platform burns at its left end, and the other way round. Moving up or
        // down it has both flames; on the way down they are lit at time 4 and out at time 8. The
        // rows share one platform, so each also shows that the flames of the row before were moved
        // or put out.
        const struct {
            int x, y, time;
            std::pair<int, int> left, right;
        } cases[] = {{1, 0, 0, {-16, 48}, none},
                     {-1, 0, 0, none, {768, 80}},
                     {0, -1, 0, {32, 144}, {736, 128}},
                     {0, 1, 4, {32, 144}, {736, 128}},
                     {0, 1, 8, none, none}};
        for (const auto &c : cases) {
            platform.xDirection = int16_t(c.x), platform.yDirection = int16_t(c.y);
            engine.SD_SetLastTimeCount(uint32_t(c.time));
            engine.CK4_PlatformDraw(platform);
            EXPECT_EQ(flame(platform.user2), c.left) << c.x << c.y << c.time;
            EXPECT_EQ(flame(platform.user3), c.right) << c.x << c.y << c.time;
        }

        // The directions count clockwise from up: 0 up, 1 right, 2 down, 3 left. The four arrays
        // use that order.
        for (int direction = 0; direction < 4; ++direction) {
            engine.CK4_SpawnDartGun(30, 10, direction);
            // The gun has to be remembered before it fires, because its dart then becomes the last
            // object.
            CK_object &gun = *engine.ck_lastObject;
            EXPECT_EQ(gun.gfxChunk, (std::array{380, 384, 382, 386})[size_t(direction)]);
            engine.CK4_DartGun(gun);
            CK_object &dart = *engine.ck_lastObject;
            room.next_frame();
            engine.CK_RunAction(dart);
            // One frame of 3 tics at 64 units each takes the dart 192 units along its own axis and
            // none along the other.
            EXPECT_EQ(dart.posX - gun.posX, 192 * (std::array{0, 1, 0, -1})[size_t(direction)]);
            EXPECT_EQ(dart.posY - gun.posY, 192 * (std::array{-1, 0, 1, 0})[size_t(direction)]);
        }

        engine.ck_godMode = true;
        engine.CK4_SpawnMine(20, 10, 0);
        // Touching the mine sets it off even though Zuvu can't be hurt.
        engine.CK4_MineCol(*engine.ck_lastObject, *engine.ck_zuvuObj);
        EXPECT_EQ(room.doing(*engine.ck_lastObject), "MineExplode0");
        EXPECT_EQ(engine.ck_invincibilityTimer, 0) << "Zuvu lives";

        CK_object &suit = room.spawned(&Game::CK4_SpawnWetsuit);
        room.zuvu_at(suit.posX, suit.posY, false);
        engine.CK4_WetsuitCol(suit, *engine.ck_zuvuObj);
        EXPECT_EQ(engine.ck_gameState.ck4_wetsuit(), 0) << "he is still in the air";
    });
}

}  // namespace vedezu
