// What the creatures of Zuvu 4-6 begin and do alike.
#include "tests/support/gal_room.h"

namespace vedezu {

TEST(GalCreatures, FollowArrowsAndWaitWhereTheyEnd) {
    GalRoom<GalZuvu5> room;
    auto &engine = room.engine;
    room.play([&] {
        // The platform has 10 units to go to the right until it stands on tile 10, 10. The step
        // does what the game does with a move: it starts from 0 and adds the result to the
        // position.
        CK_object &plat = engine.new_creature(10, 10, GalZuvu5::CT5_Platform);
        plat.user1 = 1, plat.user2 = 10;
        plat.posX = uint16_t(plat.posX - 10);
        const auto step = [&] {
            engine.ck_nextX = engine.ck_nextY = 0;
            const bool on_track = engine.follow_arrows(plat, 36);
            plat.posX = uint16_t(plat.posX + engine.ck_nextX), plat.posY = uint16_t(plat.posY + engine.ck_nextY);
            return on_track;
        };
        // One step of 36 uses up the last 10 to the right and spends the other 26 on the new way:
        // 10 - 26 across, 26 down, and 256 - 26 = 230 remain.
        room.info(10, 10, 91 + 6);  // down and left
        EXPECT_TRUE(step());
        EXPECT_EQ(engine.ck_nextX, 10 - 26);
        EXPECT_EQ(engine.ck_nextY, 26);
        EXPECT_EQ(plat.user2, 230);

        room.info(9, 11, 99);  // no arrow, though it follows the last
        // Six steps of 36 make 216 of the 230. The seventh covers the last 14 and reports the end,
        // the eighth stays there.
        for (int i = 0; i < 6; ++i) EXPECT_TRUE(step());
        EXPECT_FALSE(step());
        EXPECT_FALSE(step());
        EXPECT_EQ(plat.posX, 9 * 256);
        EXPECT_EQ(plat.posY, 11 * 256);
        // An arrow put under the waiting platform starts it again, here upwards.
        room.info(9, 11, 91);
        EXPECT_TRUE(step());
        EXPECT_EQ(plat.posY, 11 * 256 - 36);
    });
}

TEST(GalCreatures, ComeByDifficultyAndLookAtZuvu) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        // The first number is what the map holds, the others are what needs at least normal and
        // what needs hard. 22 is neither, so it comes at every difficulty.
        const auto wanted = [&](int difficulty) {
            engine.ck_gameState.difficulty = int16_t(difficulty);
            return std::vector<bool>{engine.spawns(22, 43, 44), engine.spawns(43, 43, 44), engine.spawns(44, 43, 44)};
        };
        EXPECT_EQ(wanted(engine.D_Easy), (std::vector<bool>{true, false, false}));
        EXPECT_EQ(wanted(engine.D_Normal), (std::vector<bool>{true, true, false}));
        EXPECT_EQ(wanted(engine.D_Hard), (std::vector<bool>{true, true, true}));

        // Read with a sign, 40000 would be -25536 and lie left of the slug at 100 x 256 = 25600.
        engine.ck_zuvuObj->posX = 40000;  // positions have no sign
        CK_object &slug = engine.new_creature(100, 10, GalZuvu4::CT4_Slug, -128);
        EXPECT_EQ(slug.posY, 10 * 256 - 128);
        engine.face_zuvu(slug);
        EXPECT_EQ(slug.xDirection, engine.IN_motion_Right);
        // At equal positions the creature looks left, unless the second argument names another
        // direction.
        slug.posX = 40000;
        engine.face_zuvu(slug);
        EXPECT_EQ(slug.xDirection, engine.IN_motion_Left);
        engine.face_zuvu(slug, engine.IN_motion_Right);
        EXPECT_EQ(slug.xDirection, engine.IN_motion_Right);
    });
}

}  // namespace vedezu
