/*
 * Drives a simulated EGA card through its ports, memory and drawing calls and reads the results
 * straight from its public planes and registers. The first tests pin single writes, reads and port
 * accesses to worked values. The next ones use that byte path as the yardstick for whole
 * rectangles and blocks: two cards start alike, one gets the quick call, the other the single
 * bytes, and both must end alike. The last ones refresh the screen band by band and compare the
 * pixels with the planes, with compose() or with expected colours.
 */
#include "sim/ega_card.h"

#include <gtest/gtest.h>

#include <random>

namespace {

void fill(EgaCard &card, unsigned seed) {
    std::mt19937 random(seed);
    for (Bytes &plane : card.planes)
        for (uint8_t &byte : plane) byte = uint8_t(random());
}

void set_gc(EgaCard &card, int index, int value) { card.out16(EgaCard::GC_INDEX, value << 8 | index); }
void set_map_mask(EgaCard &card, int mask) { card.out16(EgaCard::SC_INDEX, mask << 8 | EgaCard::SC_MAPMASK); }

std::array<int, 4> column(const EgaCard &card, int at) {
    return {card.planes[0][at], card.planes[1][at], card.planes[2][at], card.planes[3][at]};
}

// A colour number straight from the planes.
int pixel(const EgaCard &card, int address, int x) {
    int colour = 0;
    // Bit 7 is the leftmost pixel of a byte, so x = 9 is bit 6 of the second byte. Plane p gives
    // bit p of the colour, and the cast wraps addresses past 65535 to the start of memory.
    for (int p = 0; p < 4; ++p) colour |= (card.planes[p][uint16_t(address + x / 8)] >> (7 - x % 8) & 1) << p;
    return colour;
}

// One whole refresh. The start address is latched and the frame begun before the first band; then
// the rows follow from top to bottom.
void scan(EgaCard &card) {
    card.latch_start();
    card.begin_frame();
    for (int y = 0; y < EgaCard::HEIGHT; y += 4) card.scan_rows(y, y + 4);
}

}  // namespace

TEST(EgaCard, WritesInEveryMode) {
    struct Register {
        int index, value;
    };
    // Bits that the bit mask (index 8) leaves out come from the latches. In the XOR row, set/reset
    // 9 makes planes 0 and 3 FF and the others 00; XOR with the latches gives F0, F0, 33, 33, and
    // mask FC takes the low two bits from the latches again: F3, F0, 33, 30. In the last row value
    // 3C and mask F0 together let only the bits 30 through, so plane 0 is 30 from FF and 0F from
    // its latch, 3F.
    const struct {
        const char *what;
        std::vector<Register> registers;
        int map_mask, value;
        std::array<int, 4> planes;
    } cases[] = {
        // The latches hold 0F, F0, 33, CC.
        {"plain", {}, 15, 0x81, {0x81, 0x81, 0x81, 0x81}},
        {"rotated right by 4", {{3, 4}}, 1, 0x81, {0x18, 0, 0, 0}},
        {"half of the bits", {{8, 0xF0}}, 15, 0xFF, {0xFF, 0xF0, 0xF3, 0xFC}},
        {"AND", {{3, 8}}, 15, 0x3C, {0x0C, 0x30, 0x30, 0x0C}},
        {"OR", {{3, 16}}, 15, 0x81, {0x8F, 0xF1, 0xB3, 0xCD}},
        {"set/reset 9 with XOR", {{0, 9}, {1, 15}, {3, 24}, {8, 0xFC}}, 15, 0, {0xF3, 0xF0, 0x33, 0x30}},
        {"latches to planes 0 and 2", {{5, 1}}, 5, 0, {0x0F, 0, 0x33, 0}},
        {"a colour", {{5, 2}, {8, 0x0F}}, 15, 6, {0x00, 0xFF, 0x3F, 0xC0}},
        {"set/reset where the value is set, functions off",
         {{5, 3}, {0, 3}, {3, 24}, {8, 0xF0}},
         15,
         0x3C,
         {0x3F, 0xF0, 0x03, 0xCC}},
    };
    for (const auto &c : cases) {
        EgaCard card;
        const uint8_t latches[] = {0x0F, 0xF0, 0x33, 0xCC};
        for (int p = 0; p < 4; ++p) card.planes[p][100] = latches[p];
        // The read is there for its side effect: it loads the latches from all four planes. The
        // write goes to another address, still zero, so latch bits can't be mistaken for old
        // memory.
        card.mem_read(100);
        for (const auto &[index, value] : c.registers) set_gc(card, index, value);
        set_map_mask(card, c.map_mask);
        card.mem_write(200, c.value);
        EXPECT_EQ(column(card, 200), c.planes) << c.what;
    }
}

TEST(EgaCard, ReadsAPlaneOrComparesColours) {
    EgaCard card;
    const uint8_t bytes[] = {0x0F, 0xF0, 0x33, 0xCC};
    for (int p = 0; p < 4; ++p) card.planes[p][7] = bytes[p];
    set_gc(card, EgaCard::GC_READMAP, 2);
    EXPECT_EQ(card.mem_read(7), 0x33);
    set_gc(card, EgaCard::GC_MODE, 8);
    // Colour 5 needs planes 0 and 2 set and planes 1 and 3 clear: 0F & 0F & 33 & 33 = 03. With the
    // don't-care register at 1 only plane 0 is compared, which gives 0F; at 0 nothing is compared,
    // so all eight pixels match.
    set_gc(card, EgaCard::GC_COLORCOMPARE, 5);
    EXPECT_EQ(card.mem_read(7), 0x03);  // pixels of colour 5
    set_gc(card, EgaCard::GC_COLORDONTCARE, 1);
    EXPECT_EQ(card.mem_read(7), 0x0F);
    set_gc(card, EgaCard::GC_COLORDONTCARE, 0);
    EXPECT_EQ(card.mem_read(7), 0xFF);

    const int64_t before = card.accesses;
    EXPECT_EQ(card.mem_read(65536), 255);
    card.mem_write(65536, 1);
    card.mem_write(-1, 1);
    EXPECT_EQ(card.accesses, before + 3);
}

TEST(EgaCard, PortsReachTheirRegisters) {
    EgaCard card;
    card.out8(EgaCard::ATR_INDEX, 0x30);  // bit 5 belongs to the picture, not to the index
    card.out8(EgaCard::ATR_INDEX, 0x61);
    EXPECT_EQ(card.atc[EgaCard::ATR_MODE], 0x61);
    card.out8(EgaCard::ATR_INDEX, 3);
    // Reading the status port makes the next attribute write an index again. Without that, the 5
    // below would land in register 3 as its value.
    EXPECT_EQ(card.in8(EgaCard::STATUS_1), 0);
    EXPECT_EQ(card.in8(EgaCard::STATUS_1), 8);
    card.out8(EgaCard::ATR_INDEX, 5);  // an index again
    card.out8(EgaCard::ATR_INDEX, 9);
    EXPECT_EQ(card.atc[3], 3);
    EXPECT_EQ(card.atc[5], 9);
    card.out8(EgaCard::ATR_INDEX, 25);
    card.out8(EgaCard::ATR_INDEX, 1);  // no such register

    // Three values fill entry 255, bytes 765 to 767, and then the index wraps to entry 0. Only six
    // bits of a value count, so 68 is stored as 4.
    card.out8(EgaCard::DAC_WRITE_INDEX, 255);
    for (const int value : {1, 2, 3, 64 + 4}) card.out8(EgaCard::DAC_DATA, value);
    EXPECT_EQ(card.dac[767], 3);
    EXPECT_EQ(card.dac[0], 4);

    card.out16(EgaCard::CRTC_INDEX, 0x1713);
    EXPECT_EQ(card.line_width(), 46);
    EXPECT_EQ(card.in8(EgaCard::CRTC_DATA), 0x17);
    card.out8(EgaCard::CRTC_INDEX, 25), card.out8(EgaCard::CRTC_DATA, 1);
    EXPECT_EQ(card.in8(EgaCard::CRTC_DATA), 0);
    EXPECT_EQ(card.in8(0x123), 255);
}

// The drawing routines' whole rectangles must leave the very state that byte after byte leaves.
TEST(EgaCard, RectanglesEqualSingleBytes) {
    std::mt19937 random(3);
    const auto number = [&](int below) { return int(random() % below); };
    for (int run = 0; run < 300; ++run) {
        EgaCard quick, slow;
        fill(quick, run), fill(slow, run);
        const int width = 1 + number(6), rows = 1 + number(20), step = width + number(50), kind = run % 4;
        // Some wrap around the end of memory, some overlap their source.
        const uint16_t to = uint16_t(run % 5 ? number(65536) : 65536 - number(200));
        // Every third run puts the source within four bytes of the destination, where the order of
        // reads and writes can decide the result. The mask lies directly behind the picture's
        // width * rows bytes.
        const uint16_t from = uint16_t(run % 3 ? number(65536) : to + number(9) - 4),
                       mask = uint16_t(from + width * rows);
        const int planes = kind ? 15 : number(16);
        set_map_mask(quick, planes), set_map_mask(slow, planes);

        Bytes art(size_t(width) * rows * 5);
        for (uint8_t &byte : art) byte = uint8_t(random());
        const size_t size = size_t(width) * rows;
        const auto each = [&](auto draw) {
            for (int row = 0; row < rows; ++row)
                for (int i = 0; i < width; ++i) draw(uint16_t(to + row * step + i), row * width + i, row, i);
        };
        // Finishes one plane before the next, with reads and writes both set to it. Afterwards the
        // map mask is 15 again, as the quick card has it for kinds 2 and 3.
        const auto each_plane = [&](auto draw) {
            for (int p = 0; p < 4; ++p) {
                slow.map_mask = uint8_t(1 << p);
                slow.gc[EgaCard::GC_READMAP] = uint8_t(p);
                each([&](uint16_t at, int i, int, int) { slow.mem_write(at, draw(p, at, i)); });
            }
            slow.map_mask = 15, slow.gc[EgaCard::GC_READMAP] = 0;
        };
        if (kind < 2) {
            quick.latch_copy(to, step, from, step, width, rows);
            // In write mode 1 a write stores the latches and ignores its value, so the 0 below
            // doesn't matter, but each read has to come directly before its write.
            slow.gc[EgaCard::GC_MODE] = 1;
            each([&](uint16_t at, int, int row, int i) {
                slow.mem_read(uint16_t(from + row * step + i));
                slow.mem_write(at, 0);
            });
            slow.gc[EgaCard::GC_MODE] = 0;
        } else if (kind == 2) {
            const uint8_t *colour = art.data(), *hole = colour + size * 4;
            quick.draw_masked(to, step, width, rows, {colour, colour + size, colour + size * 2, colour + size * 3},
                              hole);
            each_plane([&](int p, uint16_t at, int i) { return (slow.mem_read(at) & hole[i]) | colour[size * p + i]; });
        } else {
            quick.copy_masked(to, step, width, rows, from, mask);
            each_plane([&](int, uint16_t at, int i) {
                // Hole bits keep the screen and the others take the picture: screen F0, hole 3C
                // and picture AA give 30 | 82 = B2. Three reads and a write make four accesses for
                // each byte and plane, which copy_masked has to match.
                const int screen = slow.mem_read(at), hole = slow.mem_read(uint16_t(mask + i));
                const int picture = slow.mem_read(uint16_t(from + i));
                return (screen & hole) | (picture & ~hole);
            });
        }
        // The run number gives the memory seed and the kind (run 7 is kind 3), but positions and
        // sizes come from one generator that carries on from run to run, so repeating a failed run
        // needs those before it.
        ASSERT_TRUE(quick.snapshot() == slow.snapshot()) << "run " << run;
        ASSERT_EQ(quick.accesses, slow.accesses) << "run " << run;
    }
}

TEST(EgaCard, BlocksEqualSingleBytes) {
    const Bytes data = {1, 2, 3, 250, 77};
    // At 65533 the five bytes reach offset 65537. The last two lie outside the memory, and the
    // block must treat and count them just as mem_write does.
    for (const int mask : {1, 3, 15})
        for (const int rotation : {0, 3})
            for (const int at : {500, 65533}) {
                EgaCard quick, slow;
                for (EgaCard *card : {&quick, &slow}) set_map_mask(*card, mask), set_gc(*card, 3, rotation);
                quick.mem_write_block(at, data);
                for (size_t i = 0; i < data.size(); ++i) slow.mem_write(at + int(i), data[i]);
                EXPECT_TRUE(quick.snapshot() == slow.snapshot());
                EXPECT_EQ(quick.accesses, slow.accesses);
            }
}

TEST(EgaCard, PlaneOperationsLeaveRegistersAlone) {
    EgaCard card;
    // A map mask of 0 blocks ordinary writes; the plane operations below must work in spite of it.
    card.out8(EgaCard::SC_INDEX, 2), card.out8(EgaCard::SC_DATA, 0);
    card.accesses = 0;
    card.color_fill(65534, 5, 4);
    EXPECT_EQ(column(card, 65535), (std::array{255, 0, 255, 0}));
    EXPECT_EQ(column(card, 1), (std::array{255, 0, 255, 0}));
    card.color_bits(1, 2, 0x0F);
    EXPECT_EQ(column(card, 1), (std::array{0xF0, 0x0F, 0xF0, 0}));
    card.xor_planes(1, 0xFF, 8);
    card.copy_plane_bits(10, 1, 0x3C);
    EXPECT_EQ(column(card, 10), (std::array{0x30, 0x0C, 0x30, 0x3C}));
    card.set_plane_byte(4, 65536 + 20, 0x1AB);  // plane 0, offset 20
    card.copy_planes(21, 20, 3, 1);             // an overlap repeats the byte
    EXPECT_EQ(column(card, 23), (std::array{0xAB, 0, 0, 0}));
    card.write_plane(1, 23, bytes_of("xyz"), 1, 2);
    EXPECT_EQ(card.plane_byte(1, 24), 'z');
    // One term for each counted call, in order. Copying or changing a byte takes two accesses, and
    // column() adds none because it looks into the planes directly.
    EXPECT_EQ(card.accesses, 4 + 2 + 2 + 2 + 1 + 6 + 2 + 1);
}

TEST(EgaCard, ScansWhatTheRegistersSay) {
    const struct {
        const char *what;
        int start, words, pan, line_compare, atr_mode;
    } cases[] = {
        {"plain", 0, 20, 0, 1023, 1},
        {"scrolled", 5000, 24, 3, 1023, 1},
        {"around the end of memory", 65500, 20, 7, 1023, 1},
        {"split, the lower part still", 300, 24, 5, 199, 33},
        {"split, both parts panned", 300, 24, 5, 199, 1},
    };
    for (const auto &c : cases) {
        EgaCard card;
        card.bios_set_video_mode(EgaCard::MODE_EGA);
        fill(card, 9);
        card.out16(EgaCard::CRTC_INDEX, (c.start >> 8) << 8 | EgaCard::CRTC_STARTHIGH);
        card.out16(EgaCard::CRTC_INDEX, (c.start & 255) << 8 | EgaCard::CRTC_STARTLOW);
        card.out16(EgaCard::CRTC_INDEX, c.words << 8 | EgaCard::CRTC_OFFSET);
        // This register holds only the low eight bits of the line compare; bits 8 and 9 sit in the
        // other two. A split at 199 needs both of them cleared, while 1023 relies on what the
        // video mode put there.
        card.crtc[EgaCard::CRTC_LINECOMPARE] = uint8_t(c.line_compare);
        if (c.line_compare < 256) card.crtc[EgaCard::CRTC_OVERFLOW] = card.crtc[EgaCard::CRTC_MAXSCANLINE] = 0;
        card.atc[EgaCard::ATR_MODE] = uint8_t(c.atr_mode), card.atc[EgaCard::ATR_PELPAN] = uint8_t(c.pan);
        scan(card);

        const int split = c.line_compare == 1023 ? 200 : (c.line_compare + 1) / 2;
        int wrong = 0;
        for (int y = 0; y < 200; ++y) {
            const bool below = y >= split;
            const int address = below ? (y - split) * c.words * 2 : c.start + y * c.words * 2;
            const int pan = below && c.atr_mode & 32 ? 0 : c.pan;
            for (int x = 0; x < 320; ++x) wrong += card.frame_pixels[y * 320 + x] != pixel(card, address, x + pan);
        }
        EXPECT_EQ(wrong, 0) << c.what;
        EXPECT_EQ(card.compose(), card.frame_pixels) << c.what;
    }
}

// Bands that look as before are skipped; whatever changes between two refreshes must still show.
TEST(EgaCard, SkippedBandsNeverShowAnOldPicture) {
    std::mt19937 random(5);
    EgaCard card;
    card.bios_set_video_mode(EgaCard::MODE_EGA);
    card.crtc[EgaCard::CRTC_OFFSET] = 24;
    fill(card, 1);
    for (int frame = 0; frame < 400; ++frame) {
        // One change per frame, so that a band wrongly taken for unchanged isn't hidden by a
        // second change. Case 5 flips bits 8 and 9 of the line compare together, and case 6 puts
        // back the state the card already has.
        switch (random() % 8) {
            case 0: card.crtc[EgaCard::CRTC_STARTHIGH] = uint8_t(random()); break;
            case 1: card.crtc[EgaCard::CRTC_OFFSET] = uint8_t(20 + random() % 8); break;
            case 2: card.atc[EgaCard::ATR_PELPAN] = uint8_t(random() % 8); break;
            case 3: card.planes[random() % 4][uint16_t(card.start_address() + random() % 9600)] ^= 1; break;
            case 4: card.crtc[EgaCard::CRTC_LINECOMPARE] = uint8_t(random()); break;
            case 5: card.crtc[EgaCard::CRTC_OVERFLOW] ^= 16, card.crtc[EgaCard::CRTC_MAXSCANLINE] ^= 64; break;
            case 6: card.restore(card.snapshot()); break;
            case 7: card.video_mode = random() % 4 ? EgaCard::MODE_EGA : EgaCard::MODE_TEXT; break;
        }
        scan(card);
        ASSERT_EQ(card.frame_pixels, card.compose()) << "frame " << frame;
    }
}

TEST(EgaCard, ShowsEachBandInThePaletteOfItsScan) {
    EgaCard card;
    card.bios_set_video_mode(EgaCard::MODE_EGA);
    card.color_fill(0, 1, 8000);
    card.latch_start();
    card.begin_frame();
    const std::array<uint8_t, 6> start = {0, 0, 0, 0, 0, 170};
    EXPECT_TRUE(std::equal(start.begin(), start.end(), card.frame_palette.begin()));
    for (int y = 0; y < 200; y += 4) {
        // Rows 0 to 99 are already scanned with colour 1 in blue; only the 25 bands from row 100
        // on may turn red.
        if (y == 100) card.bios_set_palette_register(1, 20);
        card.scan_rows(y, y + 4);
    }
    EXPECT_TRUE(card.frame_mixed);
    const Bytes rgb = card.frame_rgb();
    const auto at = [&](int y) { return std::array{rgb[y * 960], rgb[y * 960 + 1], rgb[y * 960 + 2]}; };
    EXPECT_EQ(at(99), (std::array<uint8_t, 3>{0, 0, 170}));
    EXPECT_EQ(at(100), (std::array<uint8_t, 3>{255, 85, 85}));
    // The frame keeps the palette it began with, while picture_rgb() uses the present one and is
    // red from the top.
    EXPECT_EQ(card.frame_palette[5], 170);
    EXPECT_EQ(card.picture_rgb()[0], 255);
    scan(card);
    EXPECT_FALSE(card.frame_mixed);
    EXPECT_EQ(card.frame_rgb()[0], 255);
    EXPECT_EQ(card.border_rgb(), (std::array<uint8_t, 3>{}));
}
