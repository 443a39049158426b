// What all of play in Dere Zavazo stands on: the list of objects, and the addresses that states and objects had under DOS.
#include "tests/support/drm_room.h"

namespace dreams {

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
            engine.RemoveObj(first);  // a second time changes nothing
            EXPECT_EQ(&engine.GetNewObj(false), &first);
            EXPECT_NE(&engine.GetNewObj(false), &first);

            while (&engine.GetNewObj(true) != &engine.dummyobj) continue;
            int count = 0;
            for (objtype *ob = engine.player; ob; ob = ob->next) ++count;
            EXPECT_EQ(count, MAXACTORS);
            engine.GetNewObj(false);
        },
        "GetNewObj: No free spots in objarray!");
}

TEST(DrmObjects, HaveTheirAddressesOfDos) {
    const struct {
        bool later;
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
        EXPECT_EQ(engine._dosptr_to_obj(c.player + 76 + 75), &engine.objarray[1]);
        EXPECT_EQ(engine._obj_to_dosptr(&engine.dummyobj), c.spare);
        EXPECT_EQ(engine._dosptr_to_obj(c.spare), &engine.dummyobj);
        EXPECT_EQ(engine._dosptr_to_obj(0), nullptr);
    }
}

TEST(DrmObjects, BounceByTheirFloorAlsoPastTheTable) {
    const struct {
        int wall, angle, out;
    } cases[] = {{1, 0, 7}, {4, 7, 12}, {8, 2, 2}, {10, 4, 10}, {14, 2, 5}, {49, 4, 1}, {49, 7, 4}};
    for (const bool later : {false, true}) {
        DrmRoom room(later);
        for (const auto &c : cases) EXPECT_EQ(room.engine._bounceangle(c.wall, c.angle), c.out) << c.wall;
        EXPECT_EQ(room.engine._bounceangle(11, 5), later ? 3588 : 3328) << "the address of a state is no angle";
        for (const int wall : {60, -1}) EXPECT_EQ(room.engine._bounceangle(wall, 3), 65535) << wall;
    }
}

}  // namespace dreams
