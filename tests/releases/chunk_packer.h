// Packs the archives of Zuvu 4-6 and Dere Zavazo: chunks one after another, in one Huffman code.
#pragma once

#include <vector>

#include "games/formats/packed_data.h"

// A chunk before it is packed. Most have their length before them.
struct Chunk {
    Bytes bytes;
    bool there = false, has_length = true;

    Chunk() = default;
    explicit Chunk(Bytes data, bool length = true) : bytes(std::move(data)), there(true), has_length(length) {}
};

// The shortest code for these chunks. It has a word for every byte.
HuffDict best_code(const std::vector<Chunk> &chunks);

struct PackedArchive {
    explicit PackedArchive(const std::vector<Chunk> &chunks);

    static constexpr uint32_t NONE = 0xFFFFFFFF;

    ByteWriter file;
    std::vector<uint32_t> starts;  // by chunk, then the file's end
    HuffDict dict;
};
