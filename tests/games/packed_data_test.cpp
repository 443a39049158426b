/*
 * Checks the packings of the games' data in both directions: words packed by back-references or
 * runs, bytes packed by Huffman codes or LZH, and pictures kept in planes. Small inputs pin the
 * exact bytes that the packers write, and random ones go through a packer and back. Damaged and
 * random data must give either an empty result, with a reason where a test asks for it, or one of
 * the length wanted. The tests share a flat Huffman tree, whose codes are easy to work out by
 * hand.
 */
#include "games/formats/packed_data.h"

#include <gtest/gtest.h>

#include <random>

#include "base/digest.h"
#include "games/formats/lzh.h"
#include "tests/releases/packers.h"

namespace {

// A balanced tree of all 256 bytes: each code has 8 bits, the highest first.
HuffDict flat_dict() {
    HuffDict dict{};
    for (int node = 0; node < 255; ++node)
        for (int bit = 0; bit < 2; ++bit) {
            // Node 254 is the root, and values from 256 on point to a node, smaller ones are
            // bytes. The root's children 1 and 2 become 509 and 508, for nodes 253 and 252. Node 0
            // is heap place 254, and its children 509 and 510 are the bytes 254 and 255.
            const int heap = 254 - node, child = heap * 2 + 1 + bit;  // as in a heap whose root is 0
            dict[size_t(node * 2 + bit)] = uint16_t(child < 255 ? 256 + 254 - child : child - 255);
        }
    return dict;
}

Words repeated(size_t count, uint16_t word) { return Words(count, word); }

TEST(PackedData, WordsAreWrittenAsTheGamesToolsDid) {
    // The 300 words between put the second 1, 2, 3 more than 255 words behind the first, too far
    // for an offset of one byte. So a far repeat is written: 3 words, the mark 0xA8 and the place,
    // word 0, in two bytes.
    Words far = {1, 2, 3};
    for (uint16_t i = 0; i < 300; ++i) far.push_back(uint16_t(1000 + i));
    far.insert(far.end(), {1, 2, 3});
    const Bytes packed = backref_compress(far);
    EXPECT_EQ(Bytes(packed.end() - 4, packed.end()), (Bytes{3, 0xA8, 0, 0}));
    // A word whose high byte is 0xA7 would look like a repeat, so it is written as a count of 0,
    // the mark and the low byte. 0x12A7 needs no such care, because its 0xA7 is the low byte.
    EXPECT_EQ(backref_compress(Words{0xA712, 0x12A7}), (Bytes{0, 0xA7, 0x12, 0xA7, 0x12}));
    // A near repeat is the count, 0xA7 and how many words to go back: 3 words from 3 back.
    EXPECT_EQ(backref_compress(Words{1, 2, 3, 1, 2, 3}), (Bytes{1, 0, 2, 0, 3, 0, 3, 0xA7, 3}));
    // Two plain words take 4 bytes. As the packer's repeats don't run into themselves, they can
    // only double what is there: 2, 4, 8 and so on to 256, then 255 more and the last 89, which
    // makes nine of 3 bytes each.
    EXPECT_EQ(backref_compress(repeated(600, 7)).size(), 4u + 9 * 3);

    const struct {
        // A run takes three words, so three equal words stay as they are and four are packed. The
        // tag itself is packed even when it stands alone, or it would be read as the start of a
        // run.
        Words words, packed;
    } runs[] = {{{5, 5, 5}, {5, 5, 5}}, {{5, 5, 5, 5}, {MAP_TAG, 4, 5}}, {{MAP_TAG}, {MAP_TAG, 1, MAP_TAG}}, {{}, {}}};
    for (const auto &run : runs) EXPECT_EQ(rlew_compress(run.words, MAP_TAG), run.packed);
    // The count is one word, so a run ends at 65535 and the other 10 words need a second one.
    EXPECT_EQ(rlew_compress(repeated(65545, 7), DORUVIDEZ_TAG), (Words{DORUVIDEZ_TAG, 65535, 7, DORUVIDEZ_TAG, 10, 7}));

    HuffDict two{};
    // Only the root is used: bit 0 leads to 66 and bit 1 to 65. The three bytes give 1, 0, 1, and
    // since the first bit is the lowest, that is 5.
    two[254 * 2] = 66, two[254 * 2 + 1] = 65;
    EXPECT_EQ(huff_compress(Bytes{65, 66, 65}, huff_codes(two)), Bytes{5});
    EXPECT_TRUE(huff_compress(Bytes{65, 67}, huff_codes(two)).empty()) << "no leaf for it";
}

TEST(PackedData, EveryPackingGivesBackWhatWentIn) {
    std::mt19937 random(5);
    const HuffDict dict = flat_dict();
    for (int round = 0; round < 50; ++round) {
        Words words(random() % 3000);
        // Few different words, most with 0xA7 as high byte and the others at or just above 0xABCD,
        // so that repeats, runs and escapes all come up often.
        for (uint16_t &word : words) word = uint16_t((random() % 4 ? 0xA700 : 0xABCD) + random() % (2 + round % 5));
        const Bytes bytes = words_to_bytes(words);
        std::string why;
        EXPECT_EQ(backref_expand(backref_compress(words), bytes.size(), &why), bytes) << why;
        const Words runs = rlew_compress(words, MAP_TAG);
        EXPECT_EQ(rlew_expand(words_to_bytes(runs), bytes.size(), MAP_TAG, &why), bytes) << why;
        // Huffman data of 0 bytes is refused, so there is no way back for an empty input.
        if (bytes.empty()) continue;
        const Bytes packed = huff_compress(bytes, huff_codes(dict));
        EXPECT_EQ(huff_expand(packed, 0, packed.size(), bytes.size(), dict, &why), bytes) << why;
    }
}

TEST(PackedData, DamagedDataGivesItsReason) {
    std::string why;
    const auto backref = [&](Bytes packed, size_t length) { return backref_expand(packed, length, &why); };
    const auto rlew = [&](Bytes packed, size_t length) { return rlew_expand(packed, length, MAP_TAG, &why); };
    const auto huff = [&](size_t at, size_t size) { return huff_expand(Bytes(4), at, size, 9, HuffDict{}, &why); };
    HuffDict wild{};
    // Each entry points to node 600 - 256 = 344, but the last node is 254.
    wild.fill(600);
    const auto refuses = [&](const Bytes &made, const std::string &reason) {
        EXPECT_TRUE(made.empty()) << reason;
        EXPECT_EQ(why, reason);
    };
    refuses(backref({1, 0}, 4), "Backref data ends early (1 of 2 words)");
    refuses(backref({0, 0xA7}, 2), "Backref escape cut short");
    refuses(backref({1, 0xA7}, 2), "Backref near offset cut short");
    refuses(backref({1, 0xA8, 0}, 2), "Backref far offset cut short");
    // The first goes back two words when only one is written. The second asks for two words where
    // there is room for one.
    refuses(backref({1, 0, 1, 0xA7, 2}, 4), "Backref back-reference out of range at word 1");
    refuses(backref({1, 0, 2, 0xA8, 0, 0}, 4), "Backref back-reference out of range at word 1");
    refuses(rlew({0xCD}, 4), "RLEW data ends early (0 of 4 bytes)");
    refuses(rlew({0xCD, 0xAB, 1}, 4), "RLEW run cut short");
    // Three words are 6 bytes, and only 4 are wanted.
    refuses(rlew({0xCD, 0xAB, 3, 0, 1, 0}, 4), "RLEW run of 3 words overflows at byte 0");
    refuses(huff(4, 1), "Huffman data of 1 bytes at 4 lies past the end");
    refuses(huff(0, 0), "Huffman data of 0 bytes at 0 lies past the end");
    refuses(huff_expand(Bytes(4), 0, 4, 9, wild, &why), "the Huffman dictionary is damaged");

    // The one byte gives the code of 255, and the rest is filled with zeros.
    EXPECT_EQ(huff_expand(Bytes{255}, 0, 1, 3, flat_dict()), (Bytes{255, 0, 0})) << "an early end isn't damage";
    // One 9, then five words from one back: each copies the word written just before it, which
    // works only if the copying goes word by word.
    EXPECT_EQ(backref({9, 0, 5, 0xA7, 1}, 12), words_to_bytes(repeated(6, 9))) << "a run may repeat itself";
}

TEST(PackedData, SurvivesAnyBytes) {
    std::mt19937 random(9);
    for (int round = 0; round < 3000; ++round) {
        Bytes noise(random() % 200);
        // A third of the bytes are 0xA7 or 0xA8, the marks of the repeats, so that the noise gets
        // beyond plain words.
        for (uint8_t &byte : noise) byte = uint8_t(random() % 3 ? random() : 0xA7 + random() % 2);
        const size_t length = random() % 300;
        const HuffDict dict = huff_dict(noise);
        std::string why;
        for (const Bytes &made : {backref_expand(noise, length, &why), rlew_expand(noise, length, 0xA7A7, &why),
                                  huff_expand(noise, random() % 100, random() % 200, length, dict, &why)})
            EXPECT_TRUE(made.empty() || made.size() == length);
        // The result doesn't matter, only that packing with a tree made of noise comes to an end.
        huff_compress(noise, huff_codes(dict));
    }
}

// The packed bytes and the sum come from a packer written apart from this reader.
TEST(PackedData, ReadsLzh) {
    const Bytes packed = {0x22, 0x3d, 0x3e, 0xe2, 0xf4, 0x1d, 0x96, 0xef, 0x6f, 0xf0, 0x64,
                          0x82, 0x7e, 0xd9, 0x40, 0x5c, 0xf0, 0x7e, 0xd0, 0x27, 0x70};
    const std::string text = "Zuvu sees Zuvu. Zuvu sees Zuvu sees Zuvu.";
    EXPECT_EQ(text_of(lzh_expand(packed, text.size())), text);
    // The wanted length ends within a repeat, and nothing may be written beyond it.
    EXPECT_EQ(text_of(lzh_expand(packed, 35)), text.substr(0, 35)) << "a repeat is cut";
    EXPECT_EQ(lzh_expand({}, 50).size(), 50u) << "an early end";

    // So many single bytes that the frequencies are halved on the way.
    Bytes bytes;
    uint32_t x = 12345;
    for (int i = 0; i < 90000; ++i) {
        // A fixed formula instead of a library's random numbers, since the sum below holds only
        // for exactly these bytes.
        x = (x * 1103515245 + 12345) & 0x7FFFFFFF;
        // Of each three stretches of 500 bytes, one runs through A to E, which gives repeats, and
        // two are random. Their range grows from 7 values to 16, so the frequencies keep shifting.
        bytes.push_back(uint8_t(i / 500 % 3 ? (x >> 16) % uint32_t(7 + i / 9000) : 65 + i % 5));
    }
    const Bytes plain = pack_lzh(bytes);
    EXPECT_EQ(crc32_of(plain), 0x9ff089f8u);
    EXPECT_EQ(lzh_expand(plain, bytes.size()), bytes);
}

TEST(PackedData, PlanesBecomeColours) {
    const Bytes planes = {0x80, 0, 0, 0x01};
    // Plane n adds the value 2 to the n, and the highest bit is the leftmost pixel: 0x80 in plane
    // 0 gives a 1 at the left, 0x01 in plane 3 an 8 at the right.
    EXPECT_EQ(unplane(planes, 1, 1, 1), (Bytes{1, 0, 0, 0, 0, 0, 0, 8}));
    EXPECT_EQ(plane_of(unplane(planes, 1, 1, 1), 3), Bytes{1});
    // Only the first plane is read, so the 8 doesn't show.
    EXPECT_EQ(plane_bits(planes, 1, 1), (Bytes{1, 0, 0, 0, 0, 0, 0, 0}));
}

TEST(PackedData, SpritesAreShiftedForEachPlaceBetweenTwoBytes) {
    // The mask comes first, a set bit being see-through, and then the four colour planes.
    const Bytes sprite = {0x0F, 0xF0, 0, 0, 0xF1};  // one byte: its right half is see-through
    const auto four = shift_sprite(sprite, 1, 1, 4), two = shift_sprite(sprite, 1, 1, 2);
    ASSERT_TRUE(four && two);
    EXPECT_EQ(four->width, (std::array{1, 2, 2, 2}));
    // Five planes of 1 byte make 5 bytes unshifted, and each shifted copy is a byte wider and
    // takes 10.
    EXPECT_EQ(four->start, (std::array{0, 5, 15, 25}));
    EXPECT_EQ(two->width, (std::array{1, 1, 2, 2}));
    // With two copies, places 0 and 1 share the unshifted one and places 2 and 3 the one shifted
    // by 4 pixels.
    EXPECT_EQ(two->start, (std::array{0, 0, 5, 5}));
    // Shifting fills the mask with ones, so 0x0F becomes 0xF0, 0xFF and the new edge is
    // see-through. The colours are filled with zeros: 0xF1 becomes 0x0F, 0x10.
    EXPECT_EQ(two->data, (Bytes{0x0F, 0xF0, 0, 0, 0xF1, 0xF0, 0xFF, 0x0F, 0, 0, 0, 0, 0, 0x0F, 0x10}));
    EXPECT_EQ(Bytes(four->data.end() - 10, four->data.end()), (Bytes{0xFC, 0x3F, 0x03, 0xC0, 0, 0, 0, 0, 0x03, 0xC4}));
    EXPECT_EQ(shift_sprite(sprite, 1, 1, 1)->data, sprite);
    EXPECT_FALSE(shift_sprite(sprite, 1, 1, 3));
}

}  // namespace
