// Files in memory, read and written item by item as the DOS program did it.
#include <algorithm>

#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// Reads and writes items at the position of a file held in memory, and moves that position on. The
// typed functions convert between bytes and values and leave bounds, growth and position to
// FS_Read and FS_Write. Reading near the end gives fewer items instead of failing, so a caller
// learns from the size of the result how many there were.
Bytes GalLib::FS_Read(int size, int nmemb, FS_File &file) {
    if (size <= 0 || nmemb <= 0 || file.pos >= file.data.size()) return {};
    // Only whole items are taken: with 7 bytes left and a size of 2, three items come back and the
    // last byte stays unread.
    const size_t items = std::min((file.data.size() - file.pos) / size_t(size), size_t(nmemb));
    const auto from = file.data.begin() + ptrdiff_t(file.pos);
    file.pos += items * size_t(size);
    return Bytes(from, file.data.begin() + ptrdiff_t(file.pos));
}

int GalLib::FS_Write(ByteView from, int size, int nmemb, FS_File &file) {
    const size_t length = std::min(size_t(std::max(size, 0)) * size_t(std::max(nmemb, 0)), from.size());
    // The file only grows; writing in its middle keeps what follows.
    if (file.data.size() < file.pos + length) file.data.resize(file.pos + length);
    std::copy_n(from.begin(), length, file.data.begin() + ptrdiff_t(file.pos));
    file.pos += length;
    return nmemb;
}

std::vector<uint16_t> GalLib::FS_ReadInt16LE(int count, FS_File &file) {
    const Bytes bytes = FS_Read(2, count, file);
    return bytes_to_words(bytes);
}

std::vector<uint32_t> GalLib::FS_ReadInt32LE(int count, FS_File &file) {
    const Bytes bytes = FS_Read(4, count, file);
    std::vector<uint32_t> values;
    // FS_Read returns whole items, so four bytes are there at each step.
    for (size_t at = 0; at < bytes.size(); at += 4) values.push_back(long_at(bytes, at));
    return values;
}

int GalLib::FS_WriteInt16LE(std::span<const uint16_t> values, FS_File &file) {
    return FS_Write(words_to_bytes(values), 2, int(values.size()), file);
}

int GalLib::FS_WriteInt32LE(std::span<const uint32_t> values, FS_File &file) {
    ByteWriter bytes;
    for (const uint32_t value : values) bytes.u32(value);
    return FS_Write(bytes.data, 4, int(values.size()), file);
}

std::vector<bool> GalLib::FS_ReadBoolFrom16LE(int count, FS_File &file) {
    std::vector<bool> values;
    for (const uint16_t word : FS_ReadInt16LE(count, file)) values.push_back(word != 0);
    return values;
}

int GalLib::FS_WriteBoolTo16LE(const std::vector<bool> &values, FS_File &file) {
    // True is written as 1, so a word of 5 that was read as a bool goes back as 1.
    return FS_WriteInt16LE(Words(values.begin(), values.end()), file);
}

}  // namespace vedezu
