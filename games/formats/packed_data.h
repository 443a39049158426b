// The packings of the games' files, both ways, and pictures as a PC's display holds them: in planes of one bit a pixel.
// For all families, the level maker and the writers of made-up releases. (lzh.h has the packing of Dere Zavazo's library
// files.)
//
// Whatever a file says is checked. What can't be expanded gives nothing, with the reason in `error`; the caller puts the
// file's name before it. Words are little-endian.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "base/bytes.h"

using Words = std::vector<uint16_t>;
Bytes words_to_bytes(std::span<const uint16_t> words);
Words bytes_to_words(ByteView bytes);  // an odd last byte is left out

// ---- Huffman: graphics, sounds and texts of Zuvu 4-6 and Dere Zavazo

// 255 nodes, each with its links for a 0 and a 1: below 256 the byte it stands for, else node + 256. The root is 254.
using HuffDict = std::array<uint16_t, 512>;
HuffDict huff_dict(ByteView bytes);  // of up to 1,024 bytes; what is missing is 0

// `size` bytes of `file` from `at` on, expanded to `length` bytes. Data that ends early leaves the rest 0.
Bytes huff_expand(ByteView file, size_t at, size_t size, size_t length, const HuffDict &dict,
                  std::string *error = nullptr);

using HuffCodes = std::array<std::vector<bool>, 256>;  // by byte; empty: the dictionary can't say it
HuffCodes huff_codes(const HuffDict &dict);
Bytes huff_compress(ByteView data, const HuffCodes &codes);  // nothing when a byte has no code

// ---- RLEW: runs of equal words, as tag, count, value. Maps of all games, and saved ones

constexpr uint16_t MAP_TAG = 0xABCD, DORUVIDEZ_TAG = 0xFEFE;

Bytes rlew_expand(ByteView packed, size_t length, uint16_t tag, std::string *error = nullptr);
Words rlew_compress(std::span<const uint16_t> words, uint16_t tag);

// ---- Back references: words that repeat earlier ones. Maps of Zuvu 4-6, around their RLEW

Bytes backref_expand(ByteView packed, size_t length, std::string *error = nullptr);
Bytes backref_compress(std::span<const uint16_t> words);  // of at most 65,535

// ---- Planes. A byte holds 8 pixels, the highest bit the leftmost; rows are `wbytes` bytes wide, one after the other

// One plane as 0 or 1 a pixel. The caller has checked the size, here and below.
Bytes plane_bits(ByteView plane, int wbytes, int h);
// Four planes, `stride` bytes apart, as colour numbers: plane n gives bit n.
Bytes unplane(ByteView planes, size_t stride, int wbytes, int h);
// Bit `bit` of each pixel, as a plane.
Bytes plane_of(ByteView pixels, int bit);

// A plane moved right by 0 to 7 pixels into rows one byte wider. `fill` (0 or 255) comes in at both sides.
void shift_plane(const uint8_t *from, int wbytes, int h, int pixels, uint8_t fill, uint8_t *to);

// A masked sprite with a copy for each place between two bytes, so that it is drawn without shifting.
struct ShiftedSprite {
    std::array<int, 4> width{}, start{};  // for 0, 2, 4 and 6 pixels: bytes a row, and where that copy is in `data`
    Bytes data;                           // each copy has five planes, the mask first: a set bit is see-through
};
// Of a sprite's five planes; missing bytes read as 0. `shifts` is the number of copies: 1, 2 or 4, or there is none.
std::optional<ShiftedSprite> shift_sprite(ByteView planes, int wbytes, int h, int shifts);
