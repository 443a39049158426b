// Lines, letters and blocks that Dere Zavazo draws on the card itself.
#include "tests/support/drm_room.h"

namespace dreams {

// The end pixels belong to the line, and the leftmost pixel of a byte is its highest bit: pixels 3
// to 5 are 16 + 8 + 4 = 28. Color 5 is 101 in binary, so planes 0 and 2 get the line and plane 1
// stays empty.
TEST(DrmDraw, LinesHaveBothTheirEnds) {
    const struct {
        int x1, x2;
        std::array<int, 4> bytes;
    } cases[] = {{3, 5, {28, 0, 0, 0}}, {7, 8, {1, 128, 0, 0}}, {0, 7, {255, 0, 0, 0}}, {4, 27, {15, 255, 255, 240}}};
    for (const auto &c : cases) {
        DrmRoom room;
        auto &engine = room.engine;
        room.play([&] {
            engine.bufferofs = 65533;  // addresses wrap
            engine.VW_Hlin(c.x1, c.x2, 2, 5);
            for (int i = 0; i < 4; ++i) {
                // The sum passes 64K and has to wrap as the card's addresses do: with i = 0, row 2
                // begins at 2 * SCREENWIDTH - 3.
                const size_t at = size_t(65533 + 2 * SCREENWIDTH + i) & 65535;
                EXPECT_EQ(room.vm.card.planes[0][at], c.bytes[size_t(i)]) << c.x1;
                EXPECT_EQ(room.vm.card.planes[1][at], 0);
                EXPECT_EQ(room.vm.card.planes[2][at], c.bytes[size_t(i)]);
            }
        });
    }
}

// Blocks are 16 pixels square, and the list has 22 to a row. The rectangle is clipped first: of
// 330, 200 to 500, 500 there remain column 20 and rows 12 and 13, so 2 blocks, the first at 12 *
// 22 + 20. One from y = 230 counts as seen, yet its row 14 has no block to mark.
TEST(DrmDraw, BlocksThatCanBeSeenAreMarked) {
    const struct {
        int x1, y1, x2, y2;
        bool seen;
        int blocks, first;
    } cases[] = {{-5, -5, 10, 10, true, 1, 0},  {336, 0, 400, 10, false, 0, 0},
                 {0, 230, 10, 240, true, 0, 0}, {0, 240, 10, 250, false, 0, 0},
                 {-20, 0, -1, 10, false, 0, 0}, {330, 200, 500, 500, true, 2, 12 * 22 + 20},
                 {16, 16, 47, 16, true, 2, 23}};
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        for (const auto &c : cases) {
            // The cases share one room, so marks left by the case before would be counted again.
            engine.update.fill(0);
            EXPECT_EQ(engine.VW_MarkUpdateBlock(c.x1, c.y1, c.x2, c.y2), c.seen);
            EXPECT_EQ(std::ranges::count(engine.update, 1), c.blocks) << c.x1 << ", " << c.y1;
            if (c.blocks) {
                EXPECT_EQ(engine.update[size_t(engine.updateptr + c.first)], 1) << c.x1 << ", " << c.y1;
            }
        }
    });
}

// A font of 2 rows: "a" is 5 pixels wide, "b" 9, "w" too wide to be drawn.
static ChunkPtr small_font() {
    auto font = std::make_shared<ShiftedSprite>();
    Bytes &bytes = font->data;
    bytes.assign(2 + 512 + 256, 0);
    bytes[0] = 2;
    // A letter's place is the size of the data so far, so it must be noted before the rows are
    // appended. "a" begins at 2 + 512 + 256 = 770, which is low byte 2 and high byte 3 at 2 + 2 *
    // 97.
    const auto letter = [&](char name, int width, const Bytes &rows) {
        bytes[size_t(2 + 2 * name)] = uint8_t(bytes.size()), bytes[size_t(3 + 2 * name)] = uint8_t(bytes.size() >> 8);
        bytes[size_t(514 + name)] = uint8_t(width);
        bytes.insert(bytes.end(), rows.begin(), rows.end());
    };
    letter('a', 5, {0xF8, 0x88});
    letter('b', 9, {0xFF, 0x80, 0x80, 0x80});
    letter('w', 25, Bytes(8, 255));
    return font;
}

TEST(DrmDraw, LettersStandSideBySideAndVanishWhenDrawnAgain) {
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        engine.ca_graphChunks[STARTFONT] = small_font();
        engine.bufferofs = 0;
        // The width is 5 + 9 + 25: the letter that is too wide to be drawn is measured too.
        const TextSize size = engine.VW_MeasurePropString("abw");
        EXPECT_EQ(size.w, 39);
        EXPECT_EQ(size.h, 2);

        engine.fontcolor = F_FIRSTCOLOR;  // planes 1 to 3
        const auto row = [&](int y, int plane) {
            const uint8_t *at = &room.vm.card.planes[size_t(plane)][size_t(y * SCREENWIDTH + 1)];
            return std::vector<int>(at, at + 4);
        };
        EXPECT_EQ(engine.VW_DrawPropString("ab", 11, 4), 3) << "from pixel 3 of a byte, 14 pixels wide";
        // The top rows of both letters are 14 set pixels in a line: 5 fill up the first byte, 8
        // the second, and 1 is left for the third.
        EXPECT_EQ(row(4, 1), (std::vector<int>{0x1F, 0xFF, 0x80, 0}));
        EXPECT_EQ(row(5, 3), (std::vector<int>{0x11, 0x80, 0x80, 0}));
        EXPECT_EQ(row(4, 0), std::vector<int>(4));
        // Letters flip the bits that they cover, so the same string at the same place restores
        // what was there.
        engine.VW_DrawPropString("ab", 11, 4);
        EXPECT_EQ(row(4, 1), std::vector<int>(4));
        // "w" leaves nothing but still takes its 25 pixels: "a" begins at 8 + 25 = 33, pixel 1 of
        // byte 4, where 0xF8 becomes 0x7C.
        engine.VW_DrawPropString("wa", 8, 4);
        EXPECT_EQ(row(4, 1), (std::vector<int>{0, 0, 0, 0x7C}));
    });
}

// A window over play: it is drawn on the hidden page, and its blocks alone reach the display.
TEST(DrmDraw, WhatIsDrawnReachesTheDisplayWithTheNextUpdate) {
    DrmRoom room;
    auto &engine = room.engine;
    room.play([&] {
        engine.VW_FixRefreshBuffer();
        engine.VWB_Bar(20, 30, 40, 5, 9);
        EXPECT_FALSE(std::ranges::count(room.vm.card.compose(), 9));
        engine.VW_UpdateScreen();
        const Bytes picture = room.vm.card.compose();
        EXPECT_EQ(std::ranges::count(picture, 9), 40 * 5);
        EXPECT_EQ(picture[30 * 320 + 20], 9);
        EXPECT_EQ(picture[34 * 320 + 59], 9);
    });
}

}  // namespace dreams
