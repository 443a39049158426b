// An archive of packed chunks, as the graphics and the sounds of Zuvu 4-6 come: one after another in a file, in one
// Huffman code.
#pragma once

#include <vector>

#include "base/bytes.h"
#include "base/files.h"
#include "games/packed_data.h"

namespace vedezu {

struct ChunkArchive {
    static constexpr size_t LARGEST = 0x100000;  // bytes of an expanded chunk

    Bytes file;
    std::vector<int32_t> starts;  // by chunk; -1: there is none. The last one is the file's end
    HuffDict dict{};

    int count() const { return starts.empty() ? 0 : int(starts.size()) - 1; }
    int start(int chunk) const { return chunk < 0 || chunk >= count() ? -1 : starts[size_t(chunk)]; }
    int stored_length(int chunk) const;  // 0 when there is none

    // Most chunks begin with their expanded length; tiles have none.
    static constexpr int FIELD = 4;
    int64_t own_length(int chunk) const;  // -1 when there is no room for one

    // `length` bytes of a chunk, of which `skip` bytes stand before the packed ones.
    Bytes expand(int chunk, int skip, size_t length, ErrorText error = nullptr) const;
    Bytes expand(int chunk, ErrorText error = nullptr) const;  // as long as it says itself
};

}  // namespace vedezu
