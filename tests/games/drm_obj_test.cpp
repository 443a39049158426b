// What all of play in Dere Zavazo stands on: the list of objects, and the addresses that states and objects had under DOS.
#include "tests/support/drm_room.h"

namespace dreams {

// Hands out, removes and counts objects, turns states and objects into their DOS addresses and
// back, and compares a saved game word by word. The later tests lean on the same addresses: a
// saved object holds its state as one, and a wall past the table of bounces can yield one in place
// of an angle. What changes the list or saves runs within room.play; the rest asks the engine
// directly.
TEST(DrmObjects, AreHandedOutAndTakenBack) {
    DrmRoom room;
    auto &engine = room.engine;
    room.play(
        [&] {
            objtype &first = engine.GetNewObj(false), &second = engine.GetNewObj(false);
            EXPECT_EQ(engine.player->next, engine.scoreobj);
            EXPECT_EQ(engine.scoreobj->next, &first);
            first.obclass = broccoobj;
            engine.RemoveObj(first);
            EXPECT_EQ(first.obclass, nothing);
            EXPECT_EQ(first.next, &second) << "whoever was there goes on";
            EXPECT_EQ(engine.scoreobj->next, &second);
            // If this put the object among the free ones twice, both calls below would return it.
            engine.RemoveObj(first);  // a second time changes nothing
            EXPECT_EQ(&engine.GetNewObj(false), &first);
            EXPECT_NE(&engine.GetNewObj(false), &first);

            while (&engine.GetNewObj(true) != &engine.dummyobj) continue;
            int count = 0;
            for (objtype *ob = engine.player; ob; ob = ob->next) ++count;
            EXPECT_EQ(count, MAXACTORS);
            // A full list gives dummyobj to a caller that passes true; with false the game ends
            // with the message that room.play is told to expect.
            engine.GetNewObj(false);
        },
        "GetNewObj: No free spots in objarray!");
}

TEST(DrmObjects, HaveTheirAddressesOfDos) {
    const struct {
        bool later;
        // Objects lie 76 bytes apart: 28996 + 99 * 76 = 36520, and the spare one stands 76 before
        // the player. In the later release states lie 260 higher and objects 202 lower.
        int stand, last_state, player, last_object, spare;
    } cases[] = {{false, 4072, 9834, 28996, 36520, 28920}, {true, 4332, 10094, 28794, 36318, 28718}};
    for (const auto &c : cases) {
        DrmRoom room(c.later);
        auto &engine = room.engine;
        EXPECT_EQ(engine.compatdospointer(s_zuvustand), c.stand);
        EXPECT_EQ(engine.compatdospointer(s_deathboom6), c.last_state);
        EXPECT_EQ(engine.VodIzir_GetObjStatePtrFromDOSPointer(c.stand), s_zuvustand);
        EXPECT_EQ(engine.VodIzir_GetObjStatePtrFromDOSPointer(c.stand + 1), no_state);
        EXPECT_EQ(engine.VodIzir_GetObjStatePtrFromDOSPointer(0), no_state);
        EXPECT_EQ(engine._obj_to_dosptr(&engine.objarray[0]), c.player);
        EXPECT_EQ(engine._obj_to_dosptr(&engine.objarray[99]), c.last_object);
        // An address inside an object still finds that object, here by the last byte of the second
        // one, while an address inside a state finds no_state.
        EXPECT_EQ(engine._dosptr_to_obj(c.player + 76 + 75), &engine.objarray[1]);
        EXPECT_EQ(engine._obj_to_dosptr(&engine.dummyobj), c.spare);
        EXPECT_EQ(engine._dosptr_to_obj(c.spare), &engine.dummyobj);
        EXPECT_EQ(engine._dosptr_to_obj(0), nullptr);
    }
}

// Word by word as the DOS program writes it: the game's state, three planes in which runs are packed, each object.
TEST(DrmObjects, AreSavedAsUnderDos) {
    constexpr int TAG = 0xABCD, DONE = 1, PLAYER_STANDS = 4072;
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        // The level is set here and not in gamestate, yet the saved gamestate must hold this 10,
        // between keys and lives.
        engine.mapon = 10, engine.mapwidth = 3, engine.mapheight = 2;
        engine.mapsegs = {Words{7, 7, 7, 7, 7, 9}, Words{1, 1, 1, TAG, 2, 3}, Words(6)};
        gametype &game = engine.gamestate;
        game = {.worldx = 1, .worldy = 2, .score = 0x12345, .nextextra = 20000, .flowerpowers = 3, .dadivobombs = 4};
        game.bombsthislevel = 5, game.keys = 6, game.lives = 8, game.difficulty = gd_Normal;
        game.leveldone[16] = true;
        objtype &zuvu = *engine.player;
        int16_t number = 100;
        // Numbers that count up from 101 show by their place which word was written where.
        zuvu.each_word([&](auto &word) { word = std::remove_reference_t<decltype(word)>(++number); });
        zuvu.state = s_zuvustand, zuvu.needtoclip = false, zuvu.xdir = -1;
        engine.scoreobj->each_word([](auto &word) { word = {}; });
        engine.scoreobj->state = no_state;

        // leveldone begins at word 2, counted from 0, so its entry 16 is word 18. The score
        // 0x12345 goes low word first, as 0x2345 and 1.
        Words words = {1, 2, 0, 0,    0,      0, 0,     0, 0, 0, 0, 0, 0,  0, 0,
                       0, 0, 0, DONE, 0x2345, 1, 20000, 0, 3, 4, 5, 6, 10, 8};
        words.push_back(gd_Normal);
        // Before each plane stands its packed length in bytes: TAG, 5, 7, 9 are four words, so 8.
        // Three equal words stay as they are, but a lone TAG is packed, or it would read as the
        // start of a run.
        for (const int word : {8, TAG, 5, 7, 9, 16, 1, 1, 1, TAG, 1, TAG, 2, 3, 6, TAG, 6, 0})
            words.push_back(uint16_t(word));
        for (const int word :
             {101, 102, 1,   0,   105, 106, 107, -1,  109, 110, 111, 112, 113, 114, 115, PLAYER_STANDS, 117, 118, 119,
              120, 121, 122, 123, 124, 125, 126, 127, 128, 129, 130, 131, 132, 133, 134, 135,           0,   1,   0})
            words.push_back(uint16_t(word));
        // The score object is zero throughout: 38 words, the 76 bytes of one object.
        words.resize(words.size() + 38);
        EXPECT_EQ(engine.SaveGame(), words_to_bytes(words));
    });
}

TEST(DrmObjects, BounceByTheirFloorAlsoPastTheTable) {
    const struct {
        int wall, angle, out;
    } cases[] = {{1, 0, 7}, {4, 7, 12}, {8, 2, 2}, {10, 4, 10}, {14, 2, 5}, {49, 4, 1}, {49, 7, 4}};
    for (const bool later : {false, true}) {
        DrmRoom room(later);
        for (const auto &c : cases) EXPECT_EQ(room.engine._bounceangle(c.wall, c.angle), c.out) << c.wall;
        // The two results differ by 260, just as the addresses of states do between the releases.
        EXPECT_EQ(room.engine._bounceangle(11, 5), later ? 3588 : 3328) << "the address of a state is no angle";
        for (const int wall : {60, -1}) EXPECT_EQ(room.engine._bounceangle(wall, 3), 65535) << wall;
    }
}

}  // namespace dreams
