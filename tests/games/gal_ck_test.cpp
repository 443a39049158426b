// What all of play in Zuvu 4-6 stands on: names of the episode's files, action rows, the list of objects.
#include "tests/support/gal_room.h"

namespace vedezu {

TEST(GalNames, MeanWhatTheEpisodeSays) {
    GalRoom<GalZuvu5> room(
        "%int CK5_VolteSpeed 40 %string ck_str_paused \"Wait\" %intarray CK_LevelMusic 3, -1 %stringarray names \"a\", "
        "\"b\"");
    auto &engine = room.engine;
    // The text after the lambda is the message with which the game has to quit. The last call asks
    // for a third of two names and must not return, so FAIL is reached only if it does.
    room.play(
        [&] {
            EXPECT_EQ(engine.CK_INT("CK5_VolteSpeed", 32), 40);
            // The second argument counts only where the episode doesn't set the name; above, its
            // 40 wins over the 32.
            EXPECT_EQ(engine.CK_INT("CK5_Unheard", 32), 32);
            EXPECT_EQ(engine.CK_SOUNDNUM("SOUND_UNHEARD"), -1) << "0 is a sound";
            EXPECT_EQ(engine.CK_STRING("ck_str_paused"), "Wait");
            EXPECT_EQ(engine.CK_STRING("ck_str_unheard"), "ck_str_unheard");
            EXPECT_EQ(engine.CK_INTELEMENT("CK_LevelMusic", 1), -1);
            EXPECT_EQ(engine.CK_STRINGELEMENT("names", 1), "b");
            EXPECT_EQ(engine.CT_CLASS(engine.Kind::Turret), GalZuvu5::CT5_Turret);
            engine.CK_STRINGELEMENT("names", 2);
            FAIL() << "beyond the list";
        },
        "CK_VAR_GetStringArrayElement: Index out of range!");
}

TEST(GalNames, AreFoundAmongThousands) {
    std::vector<std::string> texts;
    for (int i = 0; i < 3000; ++i) texts.push_back("NAME" + std::to_string(i));
    NameTable<int> table;
    EXPECT_EQ(table.find("NAME7"), nullptr);
    for (int i = 0; i < 3000; ++i) table.put(Name(texts[size_t(i)]), i);
    // A second put under the same name replaces the value, and the others have to be found as
    // before.
    table.put("NAME7", -7);
    for (int i = 0; i < 3000; ++i) ASSERT_EQ(*table.find(Name(texts[size_t(i)])), i == 7 ? -7 : i);
    EXPECT_EQ(table.find("NAME3000"), nullptr);
}

// A names B as its next before B has a row, and the links still hold both ways. So twin = B finds
// B, which has been named by then, while nothing has named C yet when later = C is read.
TEST(GalActions, AreLinkedWhateverTheirOrder) {
    GalRoom<GalZuvu4> room(R"(
        %int SPR_A 12
        %function fall CK_Fall
        %action A 30 @SPR_A @SPR_NONE ScaledFrame 1 1 7 $10 -3 fall CK_DeadlyCol CK_BasicDrawFunc1 B
        %action twin = B
        %action later = C
        %action B 60 0 0 2 0 0 -5 0 0 NULL NULL NULL A
        %action C 90 0 0 Frame 0 0 0 0 0 NULL NULL NULL NULL
        %action A 30 13 0 Frame 0 0 0 0 0 CK_Fall2 NULL NULL B
    )");
    auto &engine = room.engine;
    room.play(
        [&] {
            const CK_action *a = engine.CK_ACTION("A"), *b = engine.CK_ACTION("B");
            // A name that has two rows means the last one, in the place of the first.
            EXPECT_EQ(a->chunkLeft, 13);
            EXPECT_EQ(a->think, engine.CK_FUNCTION("CK_Fall2"));
            EXPECT_EQ(a->next, b);
            EXPECT_EQ(b->next, a);
            // B gives its kind as the number 2 instead of a word.
            EXPECT_EQ(b->type, GalCK::AT_Frame);
            EXPECT_EQ(b->timer, 0) << "time never runs back";
            EXPECT_EQ(engine.CK_ACTION("twin"), b);
            EXPECT_EQ(engine.CK_GetActionByName("later"), nullptr) << "it had no row yet";
            EXPECT_EQ(engine.CK_FUNCTION("fall"), engine.CK_FUNCTION("CK_Fall"));
            EXPECT_EQ(engine.CK_LookupActionFrom16BitOffset(60), b);
            EXPECT_EQ(engine.CK_LookupActionFrom16BitOffset(61), nullptr);
            engine.CK_ACTION("D");
            FAIL() << "there is no D";
        },
        "action missing: D");
}

TEST(GalActions, RefuseRowsThatNameWhatDoesNotExist) {
    const struct {
        const char *row, *quit;
    } cases[] = {
        {"%action A 1 0 0 Frame 0 0 0 0 0 CK_Fly NULL NULL NULL",
         "ACTION.CK6: A names the routine CK_Fly, which doesn't exist"},
        {"%action A 1 0 0 Frame 0 0 0 0 0 CK_DeadlyCol NULL NULL NULL",
         "ACTION.CK6: A names CK_DeadlyCol for one object"},
        {"%action A 1 0 0 Frame 0 0 0 0 0 NULL CK_Fall NULL NULL", "ACTION.CK6: A names CK_Fall for collisions"},
        {"%action A 1 0 0 Frame 0 0 0", "ACTION.CK6: A has 7 fields, not 13"},
        {"%action A 7 0 0 Frame 0 0 0 0 0 NULL NULL NULL NULL\n"
         "%action B 7 0 0 Frame 0 0 0 0 0 NULL NULL NULL NULL\n"
         "%action C 8 0 0 Frame 0 0 0 0 0 NULL NULL NULL NULL",
         "ACTION.CK6: B has the number 7 of A; 9 is free"},
        {"%function up CK_Fly", "ACTION.CK6: up names the routine CK_Fly, which doesn't exist"},
    };
    // The rows have to be refused before the body of play runs, so getting there is the failure.
    // Fields are counted without the name: the short row has 7 of 13. For B the number 9 is
    // offered because C, a later row, has 8; the check therefore knows all the rows.
    for (const auto &c : cases) GalRoom<GalZuvu6>(c.row).play([&] { ADD_FAILURE() << c.row; }, c.quit);
}

// The room begins with objects 0 and 1, so the three made here take 2, 3 and 4. A freed slot is
// used again, but its new object goes to the end of the list, which is why 3 comes after 4.
TEST(GalObjects, AreListedByAgeAndTakenOutOnce) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    const auto slot = [&](const CK_object &obj) { return &obj - engine.ck_objArray.data(); };
    const auto list = [&] {
        std::vector<int64_t> slots;
        for (const CK_object *obj = engine.ck_zuvuObj; obj; obj = obj->next) slots.push_back(slot(*obj));
        return slots;
    };
    room.play(
        [&] {
            CK_object &two = engine.CK_GetNewObj(false), &three = engine.CK_GetNewObj(false);
            engine.CK_GetNewObj(false);
            engine.CK_RemoveObj(three);
            EXPECT_EQ(slot(*three.next), 4) << "a walk goes on from it";
            // A second removal must not free the slot twice, or the next two objects would share
            // it; they get 3 and 5.
            engine.CK_RemoveObj(three);
            EXPECT_EQ(slot(engine.CK_GetNewObj(false)), 3);
            EXPECT_EQ(slot(engine.CK_GetNewObj(false)), 5);
            EXPECT_EQ(list(), (std::vector<int64_t>{0, 1, 2, 4, 3, 5}));

            // An object's number is 4096 plus 76 for each record before it, so the third has 4248.
            // Its last byte, 4323, still leads back to it; a record 100 doesn't exist, and
            // ck_tempObj has a number of its own.
            EXPECT_EQ(engine.CK_ConvertObjPointerTo16BitOffset(&two), 4096 + 2 * 76);
            EXPECT_EQ(engine.CK_ConvertObj16BitOffsetToPointer(4096 + 2 * 76 + 75), &two);
            EXPECT_EQ(engine.CK_ConvertObj16BitOffsetToPointer(4096 + 100 * 76), nullptr);
            EXPECT_EQ(engine.CK_ConvertObj16BitOffsetToPointer(65278), &engine.ck_tempObj);
            EXPECT_EQ(engine.CK_ConvertObjPointerTo16BitOffset(nullptr), 0);

            while (engine.ck_numObjects < GalCK::CK_MAX_OBJECTS) engine.CK_GetNewObj(true);
            // Asked with true, a full list gives ck_tempObj instead of quitting. It isn't one of
            // the listed objects, so removing it leaves the count as it was.
            EXPECT_EQ(&engine.CK_GetNewObj(true), &engine.ck_tempObj);
            engine.CK_RemoveObj(engine.ck_tempObj);
            CK_object &shot = engine.ck_objArray[50];
            // A shot that exists only on screen can be given up. Its record goes to the end of the
            // list and the count stays at the maximum. The next call finds no other object like it
            // and ends the game.
            shot.type = GalZuvu4::CT4_EnemyShot, shot.active = engine.OBJ_EXISTS_ONLY_ONSCREEN;
            EXPECT_EQ(&engine.CK_GetNewObj(false), &shot) << "it makes room for what the level needs";
            EXPECT_EQ(engine.ck_lastObject, &shot);
            EXPECT_EQ(engine.ck_numObjects, GalCK::CK_MAX_OBJECTS);
            engine.CK_GetNewObj(false);
        },
        "GetNewObj: No free spots in objarray!");
}

TEST(GalState, HashTellsTwoGamesApart) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        const uint64_t before = engine.state_hash();
        EXPECT_EQ(engine.state_hash(), before);
        ++engine.ck_zuvuObj->user4;
        EXPECT_NE(engine.state_hash(), before);
        // The old value brings back the old hash, which depends on the state and not on how it
        // came about.
        --engine.ck_zuvuObj->user4;
        EXPECT_EQ(engine.state_hash(), before);
        engine.ck_zuvuObj->currentAction = engine.CK_ACTION("CK_ACT_zuvuRun1");
        EXPECT_NE(engine.state_hash(), before);
        engine.ck_zuvuObj->currentAction = nullptr;
        // What the map holds counts as well as the objects.
        room.info(5, 5, 31);
        EXPECT_NE(engine.state_hash(), before);
    });
}

TEST(GalMap, IsTheSameOutsideItsEdges) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    engine.use_data(room.data);
    const struct {
        int x, y, tiles, tile;
    } cases[] = {{-1, 3, 1000, 9}, {600, 600, 1000, 120}, {-300, -300, 2000, 64944}};
    for (const auto &c : cases) {
        // Half of the table's count goes into numTiles16, 500 for 1000. A result below zero wraps
        // in 16 bits: 64944 is 65536 - 592.
        engine.ca_gfxInfoE.numTiles16 = uint16_t(c.tiles / 2), engine.ca_gfxInfoE.numTiles16m = 0;
        EXPECT_EQ(engine.CA_TileAtPos(c.x, c.y, 1), c.tile);
    }
    engine.ca_gfxInfoE = {};
    EXPECT_EQ(engine.CA_TileAtPos(-1, 3, 1), 0) << "a release without tiles";
}

}  // namespace vedezu
