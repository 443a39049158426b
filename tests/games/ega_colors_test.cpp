/*
 * Checks by examples how colours are matched to the sixteen of the EGA, shaded among them, and
 * read from and written as text.
 */
#include "games/formats/ega_colors.h"

#include <gtest/gtest.h>

TEST(EgaColors, TakesTheNearestOfTheSixteen) {
    for (int i = 0; i < 16; ++i) EXPECT_EQ(nearest_ega(EGA_COLORS[size_t(i)]), i);
    EXPECT_EQ(nearest_ega({85, 0, 0}), 4) << "as far from black, but stored numbers aren't exact";
    EXPECT_EQ(nearest_ega({250, 250, 100}), 14);
}

TEST(EgaColors, ShadesStayAmongTheSixteen) {
    EXPECT_EQ(ega_tone(4, 1), 8);
    EXPECT_EQ(ega_tone(12, 2), 8);
    EXPECT_EQ(ega_tone(15, -1), 15);
    EXPECT_EQ(ega_tone(0, -1), 8);
    EXPECT_EQ(ega_tone(9, 0), 9);
}

TEST(EgaColors, ReadsWhatSettingsHold) {
    EXPECT_EQ(color_of("#5555ff"), (Rgb{85, 85, 255}));
    // Three digits are doubled, 5Ff being 55ffff, and the # may be missing. Of eight digits the
    // last two are dropped.
    EXPECT_EQ(color_of("5Ff"), (Rgb{85, 255, 255}));
    EXPECT_EQ(color_of("#5555ff80"), (Rgb{85, 85, 255}));
    EXPECT_EQ(html_of({85, 10, 255}), "#550aff");
    for (const char *wrong : {"", "#", "#12345", "red", "#12345g", "##123456"}) EXPECT_FALSE(color_of(wrong)) << wrong;
}
