/*
 * Feeds the LZEXE and PKLITE unpackers with streams written by hand, with the output of pack_lzexe
 * and with damaged files. Small helpers wrap a hand-written stream in just enough of an executable
 * for the unpacker to find it. Each format has one test that runs through its codes and one that
 * expects a particular error text for each fault; LZEXE also has a round trip through the packer.
 * A failed unpacking gives an empty image and a reason.
 */
#include <gtest/gtest.h>

#include <random>

#include "sim/lzexe.h"
#include "sim/pklite.h"
#include "tests/releases/lzexe_packer.h"
#include "tests/releases/packed_writer.h"

namespace {

// An LZEXE program around packed data that a test wrote by hand.
Bytes lzexe_program(const Bytes &data) {
    const Bytes model = pack_lzexe({});  // a header, a paragraph of data, the information block and the program
    // The information block starts on a paragraph boundary behind the data, so 17 bytes of data
    // take 2 paragraphs.
    const uint16_t paragraphs = uint16_t((data.size() + 15) / 16);
    ByteWriter exe;
    exe.bytes(ByteView(model).first(32));
    exe.bytes(data);
    exe.fill_to(32 + size_t(paragraphs) * 16);
    exe.bytes(ByteView(model).subspan(48));
    // Two words have to agree with the new length: the start segment in the header, which says
    // where the information block lies counted from byte 32, and the packed size inside that
    // block.
    exe.put_u16(22, paragraphs);
    exe.put_u16(32 + size_t(paragraphs) * 16 + 8, paragraphs);
    return exe.data;
}

Bytes pklite_program(const Bytes &data) {
    ByteWriter exe;
    // PkLite looks for its stream at a fixed offset, so the bytes before it only have to be there.
    exe.fill_to(PkLite::DATA_OFFSET);
    exe.bytes(data);
    return exe.data;
}

PackedWriter stream() { return {}; }

Bytes varied_program(size_t size) {
    std::mt19937 random(7);
    Bytes image;
    while (image.size() < size) {
        // Random bytes hardly pack, zeros and the 25-character text give near matches, and the
        // last kind reaches exactly 8192 bytes back, so it adds nothing until that much is there.
        const int kind = random() % 4, count = random() % 700;
        for (int i = 0; i < count; ++i) {
            if (kind == 0) image.push_back(uint8_t(random()));
            if (kind == 1) image.push_back(0);
            if (kind == 2) image.push_back("a tile, a door, a switch "[i % 25]);
            if (kind == 3 && image.size() >= 8192) image.push_back(image[image.size() - 8192]);
        }
    }
    image.resize(size);
    return image;
}

}  // namespace

TEST(LzExe, ReadsEveryKindOfCode) {
    // The smallest stream: control word 0x0005 is read from its low bit as 1, 0, 1, so A is a
    // literal, and 01 with three zero bytes is the end code.
    EXPECT_EQ(LzExe::unpack(lzexe_program({0x05, 0, 0x41, 0, 0, 0})), bytes_of("A"));
    // Distances are negative numbers. 0011 is a near match of 3 + 2 = 5 bytes at FF, or -1. In a
    // far match the top five bits of the second byte extend the first, so FE and FA mean -2, and
    // the low three bits hold the length less 2: 2 means four bytes. Low bits of 0 move the
    // length, less 1, to a third byte: 9 means ten. A third byte of 0 ends the stream, and 1
    // writes nothing.
    const Bytes data = stream()
                           .bits("1")
                           .byte('A')
                           .bits("0011")
                           .byte(0xFF)  // five times the byte before
                           .bits("01")
                           .byte(0)
                           .byte(0)
                           .byte(1)  // a segment mark
                           .bits("1")
                           .byte('b')
                           .bits("1")
                           .byte('c')
                           .bits("01")
                           .byte(0xFE)
                           .byte(0xF8 | 2)  // four bytes from two back
                           .bits("01")
                           .byte(0xF8)
                           .byte(0xF8)
                           .byte(9)  // ten from eight back
                           .bits("1")
                           .byte('!')  // the control word ended just before
                           .bits("01")
                           .byte(0)
                           .byte(0)
                           .byte(0)
                           .finish();
    std::string error;
    EXPECT_EQ(text_of(LzExe::unpack(lzexe_program(data), &error)), "AAAAAAbcbcbcAAbcbcbcAA!") << error;
}

TEST(LzExe, GivesBackWhatWasPacked) {
    const Bytes image = varied_program(90000);
    // The sizes around 16 sit at the edge of a paragraph, and 90000 takes the image past 64K.
    for (const size_t size : {0, 1, 14, 15, 16, 17, 90000}) {
        const ByteView part(image.data(), size);
        std::string error;
        EXPECT_EQ(LzExe::unpack(pack_lzexe(part), &error), Bytes(part.begin(), part.end())) << size << error;
    }
    // A packer that wrote only literals would pass the round trip too, but not this.
    EXPECT_LT(pack_lzexe(image).size(), 60000u);
}

TEST(LzExe, SaysWhyItFails) {
    const Bytes good = pack_lzexe(varied_program(3000));
    const auto with = [&](size_t at, uint8_t value) {
        Bytes exe = good;
        exe[at] = value;
        return exe;
    };
    PackedWriter bomb;
    bomb.bits("1").byte(0);
    // One literal and 5000 matches of 255 + 1 bytes would unpack to 1,280,001 bytes.
    for (int i = 0; i < 5000; ++i) bomb.bits("01").byte(0xFF).byte(0xF8).byte(255);
    Bytes endless = lzexe_program(Bytes(16, 0xFF));  // literals up to the end of the file
    endless.resize(64);
    // With a packed size of 0 the data starts at the information block itself, byte 48. The two FF
    // bytes set there announce sixteen literals, but only 14 bytes are left before the end at 64.
    endless[32 + 16 + 8] = 0;
    endless[48] = endless[49] = 0xFF;

    const struct {
        const char *what;
        Bytes exe;
        const char *error;
    } cases[] = {
        {"empty file", {}, "not an LZEXE 0.91 program"},
        {"another packer's mark", with(28, 'P'), "not an LZEXE 0.91 program"},
        {"start segment past the end", with(23, 0x7F), "LZEXE info block lies past the end of the file"},
        {"data before the file", with(32 + size_t(word_at(good, 22)) * 16 + 9, 0x7F),
         "LZEXE packed data lies past the end of the file"},
        {"a match with nothing before it", lzexe_program(stream().bits("0000").byte(255).finish()),
         "LZEXE back-reference before the start of the image at byte 0"},
        {"no end code", endless, "LZEXE stream ran past the end of the file"},
        {"more than a PC's memory", lzexe_program(bomb.finish()), "LZEXE image is larger than a DOS program can be"},
    };
    for (const auto &c : cases) {
        std::string error;
        EXPECT_TRUE(LzExe::unpack(c.exe, &error).empty()) << c.what;
        EXPECT_EQ(error, c.error) << c.what;
    }
}

TEST(PkLite, ReadsEveryKindOfCode) {
    const Bytes data = stream()
                           .bits("0")
                           .byte(7)
                           .bits("1")
                           .bits("11")
                           .bits("1")
                           .byte(1)  // length 3, distance 1
                           .bits("1")
                           .bits("011100")
                           .byte(254)  // a segment mark
                           .bits("0")
                           .byte(9)
                           .bits("1")
                           .bits("10")
                           .byte(2)  // length 2 has no high byte
                           .bits("1")
                           .bits("011100")
                           .byte(250)
                           .bits("1")
                           .byte(1)  // length 275
                           .bits("1")
                           .bits("011111111")
                           .bits("0000")
                           .byte(20)  // length 24, distance 256 + 20
                           .bits("1")
                           .bits("011100")
                           .byte(255)
                           .finish();
    // A 7, three more from distance 1, a 9, and two bytes from distance 2. The long match then
    // repeats the last 9 for 250 + 25 = 275 bytes.
    Bytes image = {7, 7, 7, 7, 9, 7, 9};
    image.resize(7 + 275, 9);
    for (int i = 0; i < 24; ++i) image.push_back(image[image.size() - 276]);
    std::string error;
    EXPECT_EQ(PkLite::unpack(pklite_program(data), image.size(), &error), image) << error;
    EXPECT_EQ(PkLite::unpack(pklite_program(data), PkLite::ANY_SIZE), image);
}

TEST(PkLite, SaysWhyItFails) {
    // A match bit and the long-length code 011100; a byte of 255 behind it ends the stream.
    const std::string end = "1011100";
    const struct {
        const char *what;
        Bytes exe;
        const char *error;
    } cases[] = {
        {"short file", Bytes(801), "PKLITE file is only 801 bytes"},
        {"no end code", pklite_program(stream().bits("0").byte(1).bits("0").finish()),
         "PKLITE stream ran past the end of the file"},
        {"distance 0", pklite_program(stream().bits("0").byte(1).bits("110").byte(0).finish()),
         "PKLITE back-reference out of range at byte 1"},
        {"a literal too many", pklite_program(stream().bits("0").byte(1).bits("0").byte(2).bits("0").byte(3).finish()),
         "PKLITE output larger than expected (2)"},
        {"a byte too few", pklite_program(stream().bits("0").byte(1).bits(end).byte(255).finish()),
         "PKLITE output is 1 bytes, expected 2"},
    };
    for (const auto &c : cases) {
        std::string error;
        EXPECT_TRUE(PkLite::unpack(c.exe, 2, &error).empty()) << c.what;
        EXPECT_EQ(error, c.error) << c.what;
    }
}

// Executables come from the player's disk. Whatever is in them, the unpackers end with an image or a reason.
TEST(Unpackers, SurviveDamagedFiles) {
    std::mt19937 random(testing::UnitTest::GetInstance()->random_seed());  // another one with --gtest_shuffle
    const Bytes good = pack_lzexe(varied_program(20000));
    for (int run = 0; run < 3000; ++run) {
        Bytes exe = good;
        const int changes = 1 + random() % 8;
        // Two runs in three change bytes anywhere; the third keeps to the first 64, where the
        // header is.
        for (int i = 0; i < changes; ++i) exe[random() % (run % 3 ? exe.size() : 64)] = uint8_t(random());
        if (run % 5 == 0) exe.resize(random() % exe.size());
        std::string error;
        // An image together with a reason is a failure. Both calls share the string, so PkLite
        // must not leave LzExe's reason standing beside an image of its own.
        EXPECT_TRUE(LzExe::unpack(exe, &error).empty() || error.empty());
        EXPECT_TRUE(PkLite::unpack(exe, 20000, &error).empty() || error.empty());
    }
}
