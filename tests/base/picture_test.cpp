// PNG in and out, within limits.
#include "base/picture.h"

#include <gtest/gtest.h>

static Picture four_pixels() {
    Picture picture(2, 2);
    picture.rgba = {255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 0, 10, 20, 30, 255};
    return picture;
}

TEST(Png, KeepsEveryPixel) {
    EXPECT_EQ(read_png(write_png(four_pixels())), four_pixels());
    const auto opaque = read_png(write_png(four_pixels(), false));
    ASSERT_TRUE(opaque);
    EXPECT_EQ(opaque->at(1, 0)[1], 255);
    EXPECT_EQ(opaque->at(1, 0)[3], 255);
}
