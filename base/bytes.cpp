#include "base/bytes.h"

void ByteReader::seek(uint64_t to) {
    if (to > data.size())
        failed = true;
    else
        position = size_t(to);
}

ByteView ByteReader::take(uint64_t count) {
    if (failed || count > left()) {
        failed = true;
        return {};
    }
    const ByteView part = data.subspan(position, size_t(count));
    position += size_t(count);
    return part;
}

std::string ByteReader::text(uint64_t count) { return text_of(take(count)); }

uint8_t ByteReader::u8() {
    const ByteView part = take(1);
    return part.empty() ? 0 : part[0];
}

uint16_t ByteReader::u16() {
    const ByteView part = take(2);
    return part.empty() ? 0 : word_at(part, 0);
}

uint32_t ByteReader::u32() {
    const ByteView part = take(4);
    return part.empty() ? 0 : long_at(part, 0);
}

uint64_t ByteReader::u64() {
    const ByteView part = take(8);
    return part.empty() ? 0 : long_at(part, 0) | uint64_t(long_at(part, 4)) << 32;
}

uint16_t ByteReader::u16_big() {
    const ByteView part = take(2);
    return part.empty() ? 0 : uint16_t(part[0] << 8 | part[1]);
}

uint32_t ByteReader::u32_big() {
    const ByteView part = take(4);
    return part.empty() ? 0 : uint32_t(part[0]) << 24 | uint32_t(part[1]) << 16 | uint32_t(part[2]) << 8 | part[3];
}

void ByteWriter::u16(uint16_t value) {
    u8(uint8_t(value));
    u8(uint8_t(value >> 8));
}

void ByteWriter::u32(uint32_t value) {
    u16(uint16_t(value));
    u16(uint16_t(value >> 16));
}

void ByteWriter::u64(uint64_t value) {
    u32(uint32_t(value));
    u32(uint32_t(value >> 32));
}

void ByteWriter::u16_big(uint16_t value) {
    u8(uint8_t(value >> 8));
    u8(uint8_t(value));
}

void ByteWriter::u32_big(uint32_t value) {
    u16_big(uint16_t(value >> 16));
    u16_big(uint16_t(value));
}

void ByteWriter::put_u16(size_t at, uint16_t value) {
    if (data.size() < 2 || at > data.size() - 2) return;
    data[at] = uint8_t(value);
    data[at + 1] = uint8_t(value >> 8);
}

void ByteWriter::bytes(ByteView more) { data.insert(data.end(), more.begin(), more.end()); }
