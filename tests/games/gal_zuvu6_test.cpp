// Who lives in Zuvu 6, and what each does with Zuvu, his shots and the ground.
#include "tests/support/gal_creature_room.h"
#include "tests/support/gal_game.h"

namespace vedezu {

// Puts single creatures into a small room, calls their think, touch and draw functions by hand,
// and checks the action, speed and direction that come out. Two helpers take the chance out of it:
// next_bytes gives the ranges, both ends included, for the coming random bytes, and drawn tells
// how many of them a call used, which shows how far its decisions went. Where a whole course
// matters, live runs a creature frame by frame, with a limit so that a stuck one fails instead of
// hanging. The last test plays a real level with a key held down.
static constexpr int TILE = 256;
using Game = GalZuvu6;
using Room = GalCreatureRoom<GalZuvu6>;

TEST(GalZuvu6, DrogguardsAreStunnedByTheirThirdShotFleexesByTheirFourth) {
    Room room;
    auto &engine = room.engine;
    // hits is the number of the shot that stuns, and hop the speed of the little jump that goes
    // with it, negative because up is negative.
    const struct {
        void (Game::*spawn)(int, int);
        void (Game::*touch)(CK_object &, CK_object &);
        int hits;
        const char *stunned;
        int hop;
    } cases[] = {{&Game::CK6_SpawnDrogguard, &Game::CK6_DrogguardCol, 3, "DrogguardStunned0", -24},
                 {&Game::CK6_SpawnFleex, &Game::CK6_FleexCol, 4, "FleexStunned0", -20}};
    room.play([&] {
        for (const auto &c : cases) {
            SCOPED_TRACE(c.stunned);
            CK_object &obj = room.spawned(c.spawn);
            // Stops one short of the stunning shot: two rounds for the Drogguard, three for the
            // Fleex.
            for (int hit = 1; hit < c.hits; ++hit) {
                CK_object &shot = room.shot();
                (engine.*c.touch)(obj, shot);
                EXPECT_EQ(shot.type, Game::CT_Friendly);
                // A hit makes the creature white for two drawings, and the third shows it as
                // usual. Running the flash out here gives the next shot the same start.
                for (const bool white : {true, true, false}) {
                    // Ground below and no wall at either side, set again before the drawing so
                    // that the creature counts as standing.
                    obj.topTI = 1, obj.leftTI = obj.rightTI = 0;
                    engine.CK6_MultihitDraw(obj);
                    EXPECT_EQ(obj.sde->maskOnly, white);
                }
            }
            EXPECT_NE(room.doing(obj), c.stunned);
            (engine.*c.touch)(obj, room.shot());
            EXPECT_EQ(room.doing(obj), c.stunned);
            EXPECT_EQ(obj.velY, c.hop);
        }
        // Found while it searches, it comes at once.
        CK_object &fleex = room.spawned(&Game::CK6_SpawnFleex);
        // He is 500 to the right and does not move, so walking first turns into searching.
        room.zuvu_at(fleex.posX + 500, fleex.posY);
        engine.CK6_FleexWalk(fleex);
        EXPECT_EQ(room.doing(fleex), "FleexSearch0") << "Zuvu stands still";
        // Facing away from him makes the turn to 1 visible when the shot wakes it.
        fleex.xDirection = -1;
        engine.CK6_FleexCol(fleex, room.shot());
        EXPECT_EQ(room.doing(fleex), "FleexWalk0");
        EXPECT_EQ(fleex.xDirection, 1);
        // The same call sent it searching a moment ago, with Zuvu standing just as still. While
        // the flash of the hit lasts, it keeps walking.
        engine.CK6_FleexWalk(fleex);
        EXPECT_EQ(room.doing(fleex), "FleexWalk0") << "it still flashes";
    });
}

TEST(GalZuvu6, ABlowStunsZuvuWhereverHeStands) {
    Room room;
    auto &engine = room.engine;
    // The blow needs him on the ground and in an action that has a collide function. Jumping fails
    // the first condition, and going through a door the second.
    const struct {
        const char *action;
        bool stands, stunned;
    } cases[] = {{"CK_ACT_zuvuStanding", true, true},
                 {"CK_ACT_zuvuJump1", false, false},
                 {"CK_ACT_zuvuEnterDoor0", true, false}};
    room.play([&] {
        CK_object &guard = room.spawned(&Game::CK6_SpawnDrogguard);
        for (const auto &c : cases) {
            // A copy, so that its collide function can be set without changing the engine's own
            // table.
            CK_action action = *engine.CK_ACTION(Name(std::string_view(c.action)));
            action.collide = std::string(c.action).ends_with("Door0") ? nullptr : engine.CK_FUNCTION("CK_ZuvuColFunc");
            room.zuvu_at(50 * TILE, 5 * TILE, c.stands);
            engine.ck_zuvuObj->currentAction = &action;
            engine.CK6_DrogguardSmash(guard);
            EXPECT_EQ(room.doing(*engine.ck_zuvuObj) == "zuvuStunned0", c.stunned) << c.action;
            // The screen shakes by the same distance in all three cases, whether he is stunned or
            // not.
            EXPECT_EQ(engine.ck6_smashScreenDistance, 23);
        }
        // He strikes only at whom he sees on his own floor.
        using Bytes = std::initializer_list<std::pair<int, int>>;
        // A first byte below 32 makes the guard turn to Zuvu, and a second one below 32 makes him
        // strike. The second is drawn only if Zuvu is ahead and on the same height. In the third
        // view he stands behind and the guard does not turn, so one byte is used; in the fourth
        // the guard turns first, and both are.
        const struct {
            Bytes bytes;
            int dx, dy, drawn;
            bool strikes;
        } views[] = {{{{32, 255}, {0, 31}}, 300, 0, 2, true},
                     {{{32, 255}, {32, 255}}, 300, 0, 2, false},
                     {{{32, 255}, {0, 31}}, -300, 0, 1, false},
                     {{{0, 31}, {0, 31}}, -300, 0, 2, true},
                     {{{32, 255}, {0, 31}}, 300, 16, 1, false}};
        for (const auto &c : views) {
            room.put(guard, 20 * TILE, 10 * TILE);
            guard.xDirection = 1;
            // A strike in the row before leaves the guard clubbing, so he is put back to walking.
            guard.currentAction = engine.CK_ACTION("CK6_ACT_DrogguardWalk0");
            room.zuvu_at(guard.posX + c.dx, guard.posY + c.dy);
            room.next_bytes(c.bytes);
            EXPECT_EQ(room.drawn([&] { engine.CK6_DrogguardWalk(guard); }), c.drawn);
            EXPECT_EQ(room.doing(guard) == "DrogguardClub0", c.strikes);
        }
    });
}

TEST(GalZuvu6, ADrogletDropsItsGemOnce) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        // Kinds 0 to 3 carry nothing, and 4 to 7 are the same four colours with a gem. Kind 6, for
        // example, is stunned as a B and drops item 2.
        for (int kind = 0; kind < 8; ++kind) {
            engine.CK6_SpawnDroglet(20, 10, kind);
            CK_object &droglet = *engine.ck_lastObject;
            // Gems of earlier rounds are still lying about, so only the difference counts.
            const int items = room.count(Game::CT6_Item);
            engine.CK6_DrogletCol(droglet, room.shot());
            EXPECT_EQ(room.doing(droglet), std::string("Droglet") + "RYBG"[kind % 4] + "Stunned0");
            EXPECT_EQ(room.count(Game::CT6_Item), items + (kind > 3));
            EXPECT_TRUE(kind < 4 || engine.ck_lastObject->user1 == kind - 4);
            // user1 is cleared with the drop, so nothing is left to be dropped a second time.
            EXPECT_EQ(droglet.user1, 0);
        }
    });
}

TEST(GalZuvu6, NospikesChargeTheirWayIntoTrouble) {
    Room room("%int SPR_NOSPIKE_QUESTIONMARK 1");
    auto &engine = room.engine;
    using Bytes = std::initializer_list<std::pair<int, int>>;
    // A first byte up to 15 makes it sit down. Otherwise a second is drawn, but only if Zuvu is on
    // its height: up to 32 it charges, from 33 on it walks on. The last row puts him 16 lower, so
    // even a byte of 0 is never asked for.
    const struct {
        Bytes bytes;
        int dy;
        const char *then;
        int drawn;
    } cases[] = {{{{0, 15}}, 0, "NospikeSit0", 1},
                 {{{16, 255}, {0, 32}}, 0, "NospikeCharge3", 2},
                 {{{16, 255}, {33, 255}}, 0, "NospikeWalk2", 2},
                 {{{16, 255}, {0, 0}}, 16, "NospikeWalk2", 1}};
    room.play([&] {
        CK_object &one = room.spawned(&Game::CK6_SpawnNospike);
        for (const auto &c : cases) {
            room.put(one, 20 * TILE, 10 * TILE);
            one.currentAction = engine.CK_ACTION("CK6_ACT_NospikeWalk2");
            room.zuvu_at(one.posX + 300, one.posY + c.dy);
            room.next_bytes(c.bytes);
            EXPECT_EQ(room.drawn([&] { engine.CK6_NospikeWalk(one); }), c.drawn);
            EXPECT_EQ(room.doing(one), c.then);
        }

        // Shots make it angry, until the fourth.
        one.user2 = 0;
        one.currentAction = engine.CK_ACTION("CK6_ACT_NospikeSit0");
        engine.CK6_NospikeCol(one, room.shot());
        EXPECT_EQ(room.doing(one), "NospikeCharge1");
        // The hits are kept in the upper part of user2. Bit 0 stays free for having seen Zuvu, and
        // is not set by a shot.
        EXPECT_EQ(one.user2, 1024);
        engine.CK6_NospikeCol(one, room.shot());
        engine.CK6_NospikeCol(one, room.shot());
        EXPECT_EQ(room.doing(one), "NospikeCharge1");

        // Only two that saw Zuvu, and run at each other, knock each other out.
        CK_object &two = room.spawned(&Game::CK6_SpawnNospike);
        // They face each other, but only the second has seen Zuvu. The first charges because it
        // was shot, so its bit 0 is still clear and the meeting has no effect.
        one.xDirection = 1, two.xDirection = -1, two.user2 = 1;
        engine.CK6_NospikeCol(one, two);
        EXPECT_EQ(two.type, Game::CT6_Nospike) << "the first only minds being hit";
        // Sets the bit without losing the hits counted in the same field.
        one.user2 |= 1;
        engine.CK6_NospikeCol(one, two);
        for (const CK_object *obj : {&one, &two}) {
            EXPECT_EQ(room.doing(*obj), "NospikeStunned0");
            // Once stunned it has another type, and user4 remembers the one it had.
            EXPECT_EQ(obj->user4, Game::CT6_Nospike);
            EXPECT_EQ(obj->velY, -24);
        }
        // Gone before the next scene, so that the third one runs alone.
        engine.CK_RemoveObj(two);

        // Over a ledge it runs on for six frames, wonders, and falls; then no question mark is left.
        CK_object &three = room.spawned(&Game::CK6_SpawnNospike);
        room.put(three, 20 * TILE, 10 * TILE);
        room.zuvu_at(22 * TILE, 10 * TILE);
        engine.CK_CentreCamera(*engine.ck_zuvuObj);
        three.xDirection = 1;
        engine.CK_SetAction2(three, engine.CK_ACTION("CK6_ACT_NospikeCharge0"));
        std::vector<std::string> seen;
        bool wondered = false;
        for (int frame = 0; frame < 100 && room.doing(three) != "NospikeStunned0"; ++frame) {
            room.live(three);
            // user3 is set only while the question mark is there, so it has to be caught on the
            // way. At the end it must be 0 again.
            wondered |= three.user3 != 0;
        }
        EXPECT_TRUE(wondered);
        EXPECT_EQ(room.doing(three), "NospikeStunned0");
        EXPECT_EQ(three.user3, 0);
    });
}

TEST(GalZuvu6, GiksLeapFromTheRightDistanceAndSlide) {
    Room room;
    auto &engine = room.engine;
    // The leap needs Zuvu between 256 and 1792 to the side, both included, and from 0 to 1024
    // higher. Height and ground are looked at first: where they fail, the Gik does not even turn
    // and facing stays 0. At 255 or 1793 it turns to him but keeps walking.
    const struct {
        int dx, higher, facing, velX, ground = 1;
    } cases[] = {{255, 0, 1, 0},  {256, 0, 1, 40},   {-256, 1024, -1, -40}, {1792, 0, 1, 40},
                 {1793, 0, 1, 0}, {500, 1025, 0, 0}, {500, -1, 0, 0},       {500, 0, 0, 0, 9}};
    room.play([&] {
        for (const auto &c : cases) {
            SCOPED_TRACE(c.dx);
            CK_object &gik = room.spawned(&Game::CK6_SpawnGik);
            gik.xDirection = 0;
            gik.topTI = int16_t(c.ground);
            room.zuvu_at(gik.posX + c.dx, gik.posY - c.higher);
            engine.CK6_GikWalk(gik);
            EXPECT_EQ(gik.xDirection, c.facing);
            EXPECT_EQ(gik.velX, c.velX);
            EXPECT_EQ(room.doing(gik), c.velX ? "GikJump0" : "GikWalk0");
        }
        // Eight frames make the 24 tics, three to a frame. On ground 1 it loses 3 of its 40 in
        // either direction. On ground 2 it loses 6 going left and nothing going right, and on
        // ground 7 it loses 12 going right and nothing going left.
        const struct {
            int slope, facing, slower;  // in 24 tics
        } slides[] = {{1, 1, 3}, {1, -1, 3}, {2, 1, 0}, {2, -1, 6}, {7, 1, 12}, {7, -1, 0}};
        CK_object &gik = room.spawned(&Game::CK6_SpawnGik);
        for (const auto &c : slides) {
            gik.xDirection = int16_t(c.facing);
            gik.velX = int16_t(c.facing * 40);
            gik.topTI = int16_t(c.slope);
            for (int frame = 0; frame < 8; ++frame) room.next_frame(), engine.CK6_GikSlide(gik);
            // The speed is negative on the way left, so only its size is compared.
            EXPECT_EQ(40 - std::abs(gik.velX), c.slower) << c.slope;
        }
        // With no speed left, the next think ends the slide.
        gik.velX = 0;
        engine.CK6_GikSlide(gik);
        EXPECT_EQ(room.doing(gik), "GikEndSlide0");
    });
}

TEST(GalZuvu6, BobbasLookBeforeTheyHop) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        // They stand in column 20, and a gap of one column lies so far ahead.
        const auto with_gap = [&](int ahead, auto think, CK_object &obj) {
            // Solid floor from column 10 to 29 with one hole. An ahead of -1 puts the hole into
            // column 19, behind the creature, where it must not matter.
            for (int x = 10; x < 30; ++x) room.tile(x, 15, x == 20 + ahead ? 0 : RoomData::SOLID);
            room.put(obj, 20 * TILE, 15 * TILE - 384);
            obj.xDirection = 1;
            // user1 counts towards the shot, so it goes back to 0 to make sure of a hop.
            obj.user1 = 0;
            // From 4 on the byte keeps the Babobba awake; 0 to 3 would send it to sleep.
            room.next_bytes({{4, 255}});
            (engine.*think)(obj);
            return int(obj.velX);
        };
        CK_object &bobba = room.spawned(&Game::CK6_SpawnBobba), &babobba = room.spawned(&Game::CK6_SpawnBabobba);
        // A hole one or three columns ahead turns them round, while one at four columns or behind
        // lets them hop on. Both kinds decide alike and differ only in speed, 32 against 24.
        for (const int ahead : {1, 3, 4, -1}) {
            const int way = ahead == 1 || ahead == 3 ? -1 : 1;
            EXPECT_EQ(with_gap(ahead, &Game::CK6_Bobba, bobba), 32 * way) << ahead;
            EXPECT_EQ(with_gap(ahead, &Game::CK6_BabobbaSit, babobba), 24 * way) << ahead;
        }
        // At the map's end they look into the next row, and beyond the map there is nothing.
        room.put(bobba, (RoomData::WIDTH - 1) * TILE, (RoomData::HEIGHT - 1) * TILE - 384);
        engine.CK6_Bobba(bobba);

        // At 2 the count is full, and the Bobba shoots instead of hopping.
        bobba.user1 = 2;
        engine.CK6_Bobba(bobba);
        EXPECT_EQ(room.doing(bobba), "BobbaShoot0");
        EXPECT_EQ(room.doing(*engine.ck_lastObject), "BobbaTwinkle0");
        const int facing = bobba.xDirection;
        // A shot does not hurt it but turns it round, and its type stays the same.
        engine.CK6_BobbaCol(bobba, room.shot());
        EXPECT_EQ(bobba.xDirection, -facing);
        EXPECT_EQ(bobba.type, Game::CT6_Bobba);

        babobba.user1 = 2;
        room.next_bytes({{4, 255}});
        engine.CK6_BabobbaSit(babobba);
        CK_object &shot = *engine.ck_lastObject;
        EXPECT_EQ(room.doing(shot), "BabobbaShotStart0");
        int thinks = 0;
        // Follows the shot through flying and vanishing until it is taken off the list. The limit
        // of 30 is twice the 15 thinks it should live.
        for (; shot.listed && thinks < 30; ++thinks)
            room.doing(shot) == "BabobbaShotVanish0" ? engine.CK6_BabobbaShotVanish(shot)
                                                     : engine.CK6_BabobbaShot(shot);
        EXPECT_EQ(thinks, 15);
        // Below 2 there is no shot, so the byte decides, and 0 to 3 means a nap, which also sets
        // the count back to 0.
        babobba.user1 = 1;
        room.next_bytes({{0, 3}});
        engine.CK6_BabobbaSit(babobba);
        EXPECT_EQ(room.doing(babobba), "BabobbaNap0");
        EXPECT_EQ(babobba.user1, 0);
    });
}

TEST(GalZuvu6, AnOrbatrixCurlsBouncesAndRises) {
    Room room(  // as a ball it has a picture of its own
        "%action CK6_ACT_OrbatrixBounce0 60000 2 2 Frame 0 0 0 0 0 CK_Fall2 CK6_OrbatrixCol2 CK6_OrbatrixBounceDraw "
        "NULL");
    auto &engine = room.engine;
    room.play([&] {
        CK_object &orb = room.spawned(&Game::CK6_SpawnOrbatrix);
        room.put(orb, 20 * TILE, 24 * TILE - 384);
        // At a distance of 1280, five tiles, it goes on floating and only turns to Zuvu; one unit
        // nearer it curls up. Both sides are tried because the distance has no sign.
        for (const auto &[dx, then] :
             {std::pair{1280, "OrbatrixFloat0"}, {-1280, "OrbatrixFloat0"}, {1279, "OrbatrixCurl0"}}) {
            room.zuvu_at(orb.posX + dx, orb.posY);
            room.next_bytes({{32, 255}});
            engine.CK6_OrbatrixFloat(orb);
            EXPECT_EQ(room.doing(orb), then);
            EXPECT_EQ(orb.xDirection, dx < 0 ? -1 : 1);
        }
        int bounces = 0, speed = 0, top = 0;
        for (int frame = 0; frame < 2000 && room.doing(orb) != "OrbatrixUncurl1"; ++frame) {
            room.live(orb);
            const bool bouncing = room.doing(orb) == "OrbatrixBounce0";
            // A bounce is a change of sign between two speeds in a row. The old speed is 0 outside
            // the bouncing action, so the start of the roll does not count as one.
            bounces += speed * orb.velX < 0;
            speed = bouncing ? orb.velX : 0;
            // Remembers the goal in the first frame of uncurling: 384, a tile and a half, above
            // where the ball came to rest.
            if (room.doing(orb) == "OrbatrixUncurl0" && !top) top = orb.posY - 384;
        }
        EXPECT_EQ(bounces, 5);
        EXPECT_EQ(orb.posY, top);
        ASSERT_EQ(room.doing(orb), "OrbatrixUncurl1");
        for (int frame = 0; frame < 100 && room.doing(orb) != "OrbatrixFloat0"; ++frame) room.live(orb);
        EXPECT_EQ(room.doing(orb), "OrbatrixFloat0") << "wherever the ground is";
    });
}

TEST(GalZuvu6, BipshipsShootAheadAndTurnInTime) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        // A byte below 12 fires, but it is drawn only if Zuvu is ahead and at most 256 higher or
        // lower. Being behind turns the ship without a draw. A wall or a hole turns it at four
        // columns, while a wall at three columns does not.
        const struct {
            int dx, dy, byte, wall, hole;  // the random byte is below that, or not below -that; columns ahead
            int drawn;
            bool fires, turns;
        } cases[] = {{500, 0, 12, 0, 0, 1, true, false},   {500, 256, -12, 0, 0, 1, false, false},
                     {500, 257, 0, 0, 0, 0, false, false}, {-500, 0, 0, 0, 0, 0, false, true},
                     {500, 999, 0, 4, 0, 0, false, true},  {500, 999, 0, 3, 0, 0, false, false},
                     {500, 999, 0, 0, 4, 0, false, true}};
        for (const auto &c : cases) {
            SCOPED_TRACE(c.dx * 1000 + c.dy);
            // The floor with its hole is row 15 and the wall stands on it in row 14. A hole of 0
            // means none, and has to be excluded or it would open column 20 below the ship.
            for (int x = 10; x < 30; ++x) room.tile(x, 15, x == 20 + c.hole && c.hole ? 0 : RoomData::SOLID);
            for (int x = 21; x < 30; ++x) room.tile(x, 14, x == 20 + c.wall ? RoomData::SOLID : 0);
            CK_object &ship = room.spawned(&Game::CK6_SpawnBipship);
            room.put(ship, 20 * TILE, 15 * TILE - 384);
            ship.xDirection = 1, ship.velX = 20;
            room.zuvu_at(ship.posX + c.dx, ship.posY + c.dy);
            // Turns the signed number into a range: 12 becomes 0 to 11, -12 becomes 12 to 255, and
            // 0 leaves the byte open.
            room.next_bytes({{c.byte < 0 ? -c.byte : 0, c.byte > 0 ? c.byte - 1 : 255}});
            EXPECT_EQ(room.drawn([&] { engine.CK6_BipshipFly(ship); }), c.drawn);
            // If nothing was fired, the last object is still the ship itself.
            EXPECT_EQ(room.doing(*engine.ck_lastObject) == "BipShot0", c.fires);
            EXPECT_EQ(room.doing(ship) == "BipshipTurn0", c.turns);
        }
        // Shot down it leaves smoke, and its pilot on his feet.
        CK_object &ship = room.spawned(&Game::CK6_SpawnBipship);
        room.put(ship, 20 * TILE, 12 * TILE);
        engine.CK6_BipshipCol(ship, room.shot());
        for (int frame = 0; frame < 60; ++frame) room.live(ship);
        EXPECT_EQ(room.doing(ship), "BipshipCrash1");
        // Has to hold before the pilot is taken from ck_lastObject.
        ASSERT_EQ(room.count(Game::CT6_Bip), 1);
        CK_object &bip = *engine.ck_lastObject;
        // The harmless touch comes first, since being squished is final: afterwards the pilot is
        // friendly. With a deltaPosY of 30 he stays on his feet, with 0 he is flattened.
        for (const auto &[fallen, then] : {std::pair{30, "BipStand0"}, {0, "BipSquished0"}}) {
            engine.ck_zuvuObj->deltaPosY = int16_t(fallen);
            engine.CK6_BipCol(bip, *engine.ck_zuvuObj);
            EXPECT_EQ(room.doing(bip), then);
        }
        EXPECT_EQ(bip.type, Game::CT_Friendly);
    });
}

TEST(GalZuvu6, FlectsReturnShotsThatMeetTheirFace) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &flect = room.spawned(&Game::CK6_SpawnFlect);
        flect.xDirection = 1;
        // The Flect looks to the right, so the shot flying left meets its face and the one flying
        // right comes from behind. Only the first is sent back, with user4 set to 1 as a mark.
        // Neither harms the Flect; a shot from below or above, with no sideways direction, does.
        CK_object &front = room.shot(-1), &behind = room.shot(1);
        engine.CK6_FlectCol(flect, front);
        EXPECT_EQ(front.xDirection, 1);
        EXPECT_EQ(front.user4, 1);
        engine.CK6_FlectCol(flect, behind);
        EXPECT_EQ(behind.user4, 0);
        EXPECT_EQ(flect.type, Game::CT6_Flect);
        engine.CK6_FlectCol(flect, room.shot(0, -1));
        EXPECT_EQ(room.doing(flect), "FlectStunned0");
    });
}

TEST(GalZuvu6, BlorbsBounceAndCeilicksStrikeDownwards) {
    Room room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &blorb = room.spawned(&Game::CK6_SpawnBlorb);
        // The fields name the side of the tile that was struck. A top is met on the way down and a
        // left side on the way right, so the Blorb must now go up and left.
        blorb.topTI = blorb.leftTI = 1, blorb.bottomTI = blorb.rightTI = 0;
        engine.CK6_BlorbDraw(blorb);
        EXPECT_EQ(blorb.xDirection, -1);
        EXPECT_EQ(blorb.yDirection, -1);

        CK_object &lick = room.spawned(&Game::CK6_SpawnCeilick);
        // The limits of its reach: from 0 to 640 below it and up to 271 to either side, with the
        // first value beyond them tried as well.
        const struct {
            int dx, dy;
            bool strikes;
        } cases[] = {{0, 0, true},     {0, -1, false},    {0, 640, true},   {0, 641, false},
                     {271, 300, true}, {272, 300, false}, {-271, 300, true}};
        for (const auto &c : cases) {
            lick.currentAction = engine.CK_ACTION("CK6_ACT_CeilickWait0");
            room.zuvu_at(lick.posX + c.dx, lick.posY + c.dy);
            engine.CK6_Ceilick(lick);
            EXPECT_EQ(room.doing(lick) == "CeilickStrike00", c.strikes) << c.dx << " " << c.dy;
        }
        // Stands for a Ceilick that has come down to strike. When shot it goes back to the row
        // where it was spawned, and it must still hang there ten frames later instead of falling.
        lick.posY = uint16_t(lick.posY + 100);
        engine.CK6_CeilickCol(lick, room.shot());
        EXPECT_EQ(lick.posY, 10 * TILE);
        EXPECT_EQ(lick.user4, Game::CT6_Ceilick);
        for (int frame = 0; frame < 10; ++frame) room.live(lick);
        EXPECT_NE(lick.user3, 0) << "stars";
        EXPECT_EQ(lick.posY, 10 * TILE);
    });
}

// Whenever its tongue begins to come down: it needs longer than he does.
TEST(GalZuvu6, WhoRunsPassesUnderACeilick) {
    // Four starts, 0.05 seconds apart, meet the tongue at different moments. A fresh game for each
    // makes the delay the only difference.
    for (const double later : {0.0, 0.05, 0.1, 0.15}) {
        GalGameOnPc<GalZuvu6> game;
        auto &engine = game.engine;
        engine.play_level = 3;
        game.vm.add_key(2.5 + later, Scancodes::KEY_RIGHT, 4.3);
        // Getting past column 30 by then shows that nothing held him up. Stopping the engine here
        // is what lets play return.
        game.at(7, [&] {
            EXPECT_GT(engine.ck_zuvuObj->posX, 30 * 256) << later;
            engine.stop();
        });
        game.play();
    }
}

}  // namespace vedezu
