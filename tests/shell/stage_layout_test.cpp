/*
 * Checks the arithmetic that places a game's picture in a window, for square pixels and for the
 * 4:3 shape. wide_width tells how many game pixels go across, wide_tiles turns the surplus over
 * 320 into tiles, and framed and wide give the picture's rectangle, the first with room for a
 * frame around it.
 */
#include "shell/play/stage_layout.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(StageLayout, AWideViewShowsWhatFitsBesideTheGamesOwnScreen) {
    // 1920x1080 in 4:3: 200 lines fill the height, so a pixel is 1440 / 320 = 4.5 wide and 1920 /
    // 4.5 rounds to 427; the 107 beyond 320 take 7 tiles of 16. 5000x1000 would give 1200 and
    // stops at 448.
    const struct {
        float w, h;
        bool square;
        int width, tiles;
    } cases[] = {
        {1920, 1080, false, 427, 7}, {1920, 1080, true, 356, 3},  {1280, 800, false, 384, 4}, {800, 600, false, 320, 0},
        {600, 1000, false, 320, 0},  {5000, 1000, false, 448, 8}, {0, 0, false, 320, 0},
    };
    for (const auto &c : cases) {
        const int width = StageLayout::wide_width({0, 0, c.w, c.h}, c.square);
        EXPECT_EQ(width, c.width) << c.w << "x" << c.h;
        EXPECT_EQ(StageLayout::wide_tiles(width), c.tiles) << c.w << "x" << c.h;
    }
}

TEST(StageLayout, ThePictureHasItsShapeAndRoomForTheFrame) {
    for (const Rect area :
         {Rect{0, 0, 1280, 720}, Rect{0, 0, 1280, 800}, Rect{0, 0, 3840, 2160}, Rect{10, 20, 500, 900}})
        for (const bool square : {false, true}) {
            const StagePlace place = StageLayout::framed(area, square);
            const float shape = square ? 1.6f : 4 / 3.f;
            EXPECT_NEAR(place.picture.w / place.picture.h, shape, 0.01f);
            EXPECT_GE(place.picture.x - area.x, 10 * place.unit.x - 1);
            EXPECT_GE(place.picture.y - area.y, 10 * place.unit.y - 1);
            EXPECT_NEAR(place.picture.x - area.x, area.right() - place.picture.right(), 1);
            EXPECT_EQ(place.picture.x, std::round(place.picture.x));
        }
    const StagePlace wide = StageLayout::wide({0, 0, 1920, 1080}, false);
    // 427 columns of 4.5 make 1921.5, rounded to 1922 and centred at -1.
    EXPECT_EQ(wide.picture, (Rect{-1, 0, 1922, 1080})) << "the last column may stand out by less than a game pixel";
    EXPECT_FALSE(wide.framed);
    EXPECT_EQ(StageLayout::wide({0, 0, 800, 600}, false).picture, (Rect{0, 0, 800, 600}));
    for (const Rect narrow : {Rect{0, 0, 1280, 1024}, Rect{0, 0, 1080, 2400}})
        EXPECT_TRUE(StageLayout::wide(narrow, false) == StageLayout::framed(narrow, false)) << "Zuvu stays in sight";
    // Two tiles of 16 beside 320 make 352.
    EXPECT_EQ(StageLayout::wide({0, 0, 1920, 1080}, false, 2).view_w, 352) << "the game hasn't drawn more yet";
}
