/*
 * Pins down what a level promises to those who edit, compare and store it. A family decides how
 * many planes there are, cells outside are refused, and a resize keeps the words that both sizes
 * have. Comparing and fingerprinting look at words, size and number but not at the name or fields.
 */
#include "maker/zuvu_level.h"

#include <gtest/gtest.h>

TEST(ZuvuLevel, HasThePlanesOfItsFamily) {
    EXPECT_EQ(ZuvuLevel::create(GameFamily::VEDEZU, 96, 32).plane, std::vector<Words>(3, Words(96 * 32)));
    EXPECT_EQ(ZuvuLevel::create(GameFamily::DORUVIDEZ, 96, 26).plane_count(), 2);
    EXPECT_EQ(ZuvuLevel::create(GameFamily::NONE, 4, 4).plane_count(), 0);
}

TEST(ZuvuLevel, NeverLeavesItsPlanes) {
    ZuvuLevel level = ZuvuLevel::create(GameFamily::VEDEZU, 4, 3);
    // One step past each edge of a 4x3 level whose planes are 0 to 2.
    const int outside[][3] = {{0, -1, 0}, {0, 4, 0}, {0, 0, 3}, {3, 0, 0}, {-1, 0, 0}};
    for (const auto &[plane, x, y] : outside) {
        EXPECT_EQ(level.get_word(plane, x, y), -1);
        EXPECT_FALSE(level.set_word(plane, x, y, 1));
    }
    EXPECT_TRUE(level.set_word(2, 3, 2, -2));
    // Words come back as 16 bits without a sign, so a stored -2 reads as 65534 and no stored word
    // looks like the -1 of a cell outside.
    EXPECT_EQ(level.get_word(2, 3, 2), 0xFFFE);
}

TEST(ZuvuLevel, KeepsWhatBothSizesShare) {
    ZuvuLevel level = ZuvuLevel::create(GameFamily::DORUVIDEZ, 10, 5);
    for (int y = 0; y < 5; ++y)
        for (int x = 0; x < 10; ++x) level.set_word(0, x, y, y * 10 + x + 1);
    level.keep.header = Bytes(32), level.keep.plane_tails = {Bytes(3), Bytes(3)};
    const ZuvuLevel before = level;
    level.resize(4, 8);
    // Cell (3, 4) got 4 * 10 + 3 + 1 = 44 and stays in its place though a row is now 4 words long;
    // row 5 is new and zero.
    EXPECT_EQ(level.get_word(0, 3, 4), 44);
    EXPECT_EQ(level.get_word(0, 0, 5), 0);
    EXPECT_TRUE(level.keep.header && level.keep.plane_tails.empty());
    EXPECT_EQ(before.plane_difference(level), "size 4x8, not 10x5");
    EXPECT_EQ(before.get_word(0, 9, 4), 50) << "a copy is a copy";
}

TEST(ZuvuLevel, NamesTheFirstDifferenceAndNoOther) {
    const ZuvuLevel level = ZuvuLevel::create(GameFamily::VEDEZU, 8, 4);
    ZuvuLevel other = level;
    other.name = "Other", other.number = 3, other.fields["screenx"] = 1;
    EXPECT_EQ(level.plane_difference(other), "");
    // Two cells differ; (3, 1) comes before (5, 3) by row and by column, so it is the one told.
    other.set_word(2, 3, 1, 0xAB), other.set_word(2, 5, 3, 1);
    EXPECT_EQ(level.plane_difference(other), "plane 2 cell (3, 1) is 00ab, not 0000");
}

TEST(ZuvuLevel, IsKnownByItsWordsSizeAndNumber) {
    ZuvuLevel level = ZuvuLevel::create(GameFamily::VEDEZU, 8, 4), other = level;
    other.name = "Other", other.fields["screenx"] = 1;
    EXPECT_EQ(level.fingerprint(), other.fingerprint());
    EXPECT_EQ(level.fingerprint().size(), 64u);
    other.number = 3;
    EXPECT_NE(level.fingerprint(), other.fingerprint());
    // The number goes back first, so that the word alone makes the difference.
    other.number = level.number, other.set_word(0, 0, 0, 1);
    EXPECT_NE(level.fingerprint(), other.fingerprint());
}
