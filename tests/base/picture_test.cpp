// PNG in and out, within limits.
#include "base/picture.h"

#include <gtest/gtest.h>

#include "base/digest.h"
#include "base/files.h"

// The alpha values 128 and 0 are there so that a writer or reader that drops transparency, or the
// colour beneath it, is noticed.
static Picture four_pixels() {
    Picture picture(2, 2);
    picture.rgba = {255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 0, 10, 20, 30, 255};
    return picture;
}

TEST(Png, KeepsEveryPixel) {
    EXPECT_EQ(read_png(write_png(four_pixels())), four_pixels());
    // Without alpha the second pixel keeps its green of 255 and only its 128 turns into 255: the
    // colour is not blended with a background.
    const auto opaque = read_png(write_png(four_pixels(), false));
    ASSERT_TRUE(opaque);
    EXPECT_EQ(opaque->at(1, 0)[1], 255);
    EXPECT_EQ(opaque->at(1, 0)[3], 255);
    const TemporaryFolder folder;
    EXPECT_TRUE(save_png(folder.path + "/a.png", four_pixels()));
    EXPECT_EQ(load_png(folder.path + "/a.png"), four_pixels());
    EXPECT_FALSE(save_png(folder.path + "/a.png", Picture()));
}

// Without a word on what its numbers mean, as picture editors write it.
TEST(Png, Reads16BitsAChannel) {
    const Bytes pixel = {0x89, 'P',  'N',  'G',  '\r', '\n', 0x1A, '\n', 0,    0,    0,    13,   'I',  'H',  'D',
                         'R',  0,    0,    0,    1,    0,    0,    0,    1,    16,   2,    0,    0,    0,    0xC0,
                         0xE7, 0x8F, 0x9D, 0,    0,    0,    15,   'I',  'D',  'A',  'T',  0x78, 0xDA, 0x63, 0x38,
                         0x71, 0xC2, 0xC6, 0x46, 0x44, 0x04, 0x00, 0x0A, 0x7F, 0x02, 0x31, 0x3F, 0x8C, 0x77, 0xC7,
                         0,    0,    0,    0,    'I',  'E',  'N',  'D',  0xAE, 0x42, 0x60, 0x82};
    const auto picture = read_png(pixel);
    ASSERT_TRUE(picture);
    // Whatever the depth in the file, the picture holds one byte for each channel, so one pixel
    // gives four bytes.
    EXPECT_EQ(picture->rgba, (Bytes{200, 60, 20, 255}));
}

// The size in the header of a PNG, with its check number made right again.
static Bytes claiming(Bytes png, uint32_t width, uint32_t height) {
    ByteWriter sizes;
    sizes.u32_big(width);
    sizes.u32_big(height);
    // Width and height follow the signature (8 bytes), the chunk length (4) and the chunk type
    // (4), so they begin at byte 16.
    std::copy(sizes.data.begin(), sizes.data.end(), png.begin() + 16);
    ByteWriter check;
    // The check number covers the type and the 13 bytes of the header chunk, which are 17 bytes
    // from byte 12, and is stored right after them at byte 29. Left stale, it could get the file
    // refused before its size is looked at.
    check.u32_big(crc32_of(ByteView(png).subspan(12, 17)));
    std::copy(check.data.begin(), check.data.end(), png.begin() + 29);
    return png;
}

TEST(Png, RefusesHugeSizesBeforeTheyTakeMemory) {
    const Bytes good = write_png(four_pixels());
    std::string error;
    EXPECT_FALSE(read_png(claiming(good, 8193, 1), 8192, &error));
    EXPECT_EQ(error, "8193 x 1 pixels are too many");
    // At four bytes a pixel this would be 17179869176 bytes, more than 32 bits can count.
    EXPECT_FALSE(read_png(claiming(good, 2, 0x7FFFFFFF), 8192, &error));
    // Both sides are just within the limit, so the refusal has to come from comparing the
    // 268435456 bytes of pixels with the few bytes in the file.
    EXPECT_FALSE(read_png(claiming(good, 8192, 8192), 8192, &error));
    EXPECT_EQ(error, "ends early") << "so few bytes can't hold it";
    // The limit holds for a side and includes its own value: 2 x 2 fails at 1 and passes at 2.
    EXPECT_FALSE(read_png(good, 1));
    EXPECT_TRUE(read_png(good, 2));
}

TEST(Png, RefusesWhatIsNoPicture) {
    const Bytes good = write_png(four_pixels());
    // The header chunk ends at byte 33, so the cut after 50 bytes leaves the header whole and
    // breaks what follows.
    for (const Bytes &bytes : {Bytes(), bytes_of("plain words"), Bytes(good.begin(), good.begin() + 50)}) {
        std::string error;
        EXPECT_FALSE(read_png(bytes, 8192, &error));
        EXPECT_NE(error, "");
    }
}
