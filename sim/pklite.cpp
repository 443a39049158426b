#include "sim/pklite.h"

#include <array>
#include <string_view>

#include "base/text.h"
#include "sim/packed_stream.h"

namespace {

constexpr int ESCAPE = 25;
constexpr size_t PC_MEMORY = 0xA0000;

// Code words, bits in the order in which they come. Each table is complete: every sequence of bits leads somewhere.
constexpr std::string_view LENGTH_CODES[] = {  // for the lengths 2 to 24, then the escape
    "10",       "11",        "000",       "0010",      "0011",      "0100",      "01010",     "01011",
    "01100",    "011010",    "011011",    "0111010",   "0111011",   "0111100",   "01111010",  "01111011",
    "01111100", "011111010", "011111011", "011111100", "011111101", "011111110", "011111111", "011100"};

struct PrefixCode {
    std::array<int8_t, 1024> value{};  // by the bits so far behind a leading 1; -1 where the word goes on

    constexpr void add(int bits, int length, int v) { value[1 << length | bits] = int8_t(v); }
    int read(PackedStream &in) const {
        int so_far = 1;
        do so_far = so_far << 1 | in.bit();
        while (value[so_far] < 0);
        return value[so_far];
    }
};

constexpr PrefixCode LENGTHS = [] {
    PrefixCode code;
    code.value.fill(-1);
    int length = 2;
    for (const std::string_view word : LENGTH_CODES) {
        int bits = 0;
        for (const char bit : word) bits = bits << 1 | (bit == '1');
        code.add(bits, int(word.size()), length++);
    }
    return code;
}();

// The high byte of the distance: 0 is "1", the others count up through words of 4, 5, 6 and 7 bits.
constexpr PrefixCode DISTANCES = [] {
    PrefixCode code;
    code.value.fill(-1);
    code.add(1, 1, 0);
    for (int v = 1; v <= 2; ++v) code.add(v - 1, 4, v);
    for (int v = 3; v <= 6; ++v) code.add(4 + v - 3, 5, v);
    for (int v = 7; v <= 13; ++v) code.add(16 + v - 7, 6, v);
    for (int v = 14; v <= 31; ++v) code.add(46 + v - 14, 7, v);
    return code;
}();

constexpr bool complete(const PrefixCode &code) {
    for (int bits = 512; bits < 1024; ++bits) {
        int word = bits;
        while (word > 1 && code.value[word] < 0) word >>= 1;
        if (word == 1) return false;
    }
    return true;
}
static_assert(complete(LENGTHS) && complete(DISTANCES));

// Appends what the stream holds until its end code. A text when it fails.
std::string expand(PackedStream &in, Bytes &image, size_t expected) {
    const std::string too_large = text_format("PKLITE output larger than expected (%d)", expected);
    const std::string ran_out = "PKLITE stream ran past the end of the file";
    while (in.ok()) {
        if (!in.bit()) {
            const uint8_t literal = in.byte();
            if (!in.ok()) return ran_out;
            if (image.size() == expected) return too_large;
            image.push_back(literal);
            continue;
        }
        size_t length = LENGTHS.read(in);
        if (length == ESCAPE) {
            const int more = in.byte();
            if (!in.ok()) return ran_out;
            if (more == 254) continue;  // marks a segment of the program
            if (more == 255) return "";
            length += more;
        }
        const int high = length == 2 ? 0 : DISTANCES.read(in);
        const size_t distance = high * 256 + in.byte();
        if (!in.ok()) return ran_out;
        if (distance == 0 || distance > image.size())
            return text_format("PKLITE back-reference out of range at byte %d", image.size());
        if (image.size() + length > expected) return too_large;
        for (size_t i = 0; i < length; ++i) image.push_back(image[image.size() - distance]);
    }
    return ran_out;
}

}  // namespace

Bytes PkLite::unpack(ByteView exe, size_t expected_size, std::string *error) {
    std::string unused;
    std::string &why = error ? *error : unused;
    why.clear();
    if (exe.size() < DATA_OFFSET + 2) {
        why = text_format("PKLITE file is only %d bytes", exe.size());
        return {};
    }
    Bytes image;
    PackedStream in(exe, DATA_OFFSET);
    why = expand(in, image, expected_size == ANY_SIZE ? PC_MEMORY : expected_size);
    if (why.empty() && expected_size != ANY_SIZE && image.size() != expected_size)
        why = text_format("PKLITE output is %d bytes, expected %d", image.size(), expected_size);
    if (!why.empty()) return {};
    return image;
}
