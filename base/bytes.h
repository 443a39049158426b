// Byte arrays, and readers and writers that never leave them.
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <vector>

using Bytes = std::vector<uint8_t>;
using ByteView = std::span<const uint8_t>;

inline ByteView view_of(std::string_view text) { return {reinterpret_cast<const uint8_t *>(text.data()), text.size()}; }
inline Bytes bytes_of(std::string_view text) { return {text.begin(), text.end()}; }
inline std::string text_of(ByteView bytes) { return {bytes.begin(), bytes.end()}; }

// Little-endian words at an offset that the caller has checked.
inline uint16_t word_at(ByteView bytes, size_t at) { return uint16_t(bytes[at] | bytes[at + 1] << 8); }
inline uint32_t long_at(ByteView bytes, size_t at) {
    return word_at(bytes, at) | uint32_t(word_at(bytes, at + 2)) << 16;
}

// Reads numbers one after the other. A read past the end gives 0 and leaves ok() false for good, so a
// reader of a whole record tests once, at the end.
class ByteReader {
public:
    explicit ByteReader(ByteView bytes, size_t at = 0) : data(bytes), position(at) {}

    bool ok() const { return !failed; }
    size_t at() const { return position; }
    size_t left() const { return position < data.size() ? data.size() - position : 0; }
    void seek(uint64_t to);
    void skip(uint64_t count) { take(count); }

    uint8_t u8();
    uint16_t u16();
    uint32_t u32();
    uint64_t u64();
    int8_t i8() { return int8_t(u8()); }
    int16_t i16() { return int16_t(u16()); }
    int32_t i32() { return int32_t(u32()); }
    uint16_t u16_big();
    uint32_t u32_big();
    ByteView take(uint64_t count);     // empty when fewer are left
    std::string text(uint64_t count);  // the same as text

private:
    ByteView data;
    size_t position = 0;
    bool failed = false;
};

class ByteWriter {
public:
    void u8(uint8_t value) { data.push_back(value); }
    void u16(uint16_t value);
    void u32(uint32_t value);
    void u64(uint64_t value);
    void i16(int16_t value) { u16(uint16_t(value)); }
    void i32(int32_t value) { u32(uint32_t(value)); }
    void u16_big(uint16_t value);
    void u32_big(uint32_t value);
    void bytes(ByteView more);
    void text(std::string_view more) { bytes(view_of(more)); }
    void fill_to(size_t size, uint8_t value = 0) {
        if (data.size() < size) data.resize(size, value);
    }
    void put_u16(size_t at, uint16_t value);  // over two bytes written before

    Bytes data;
};
