/*
 * One Huffman tree serves all chunks. best_code() counts their bytes and builds it; PackedArchive
 * then packs each chunk with it and notes where it begins. A change in one chunk can therefore
 * alter the packed bytes of all the others.
 */
#include "tests/releases/chunk_packer.h"

#include <array>
#include <queue>
#include <utility>

// The two rarest bytes or groups become one group, until there is one left.
HuffDict best_code(const std::vector<Chunk> &chunks) {
    std::array<uint64_t, 256> count;
    // Starting at one keeps bytes that never occur in the tree, so there are 256 leaves and
    // exactly 255 joins.
    count.fill(1);
    for (const Chunk &chunk : chunks)
        for (const uint8_t byte : chunk.bytes) ++count[byte];
    using Group = std::pair<uint64_t, uint16_t>;  // how often, and its link
    std::priority_queue<Group, std::vector<Group>, std::greater<>> groups;
    for (size_t byte = 0; byte < count.size(); ++byte) groups.emplace(count[byte], uint16_t(byte));
    HuffDict dict{};
    for (uint16_t node = 0; node < 255; ++node) {
        uint64_t sum = 0;
        for (const size_t bit : {0, 1}) {
            dict[node * 2u + bit] = groups.top().second;
            sum += groups.top().first;
            groups.pop();
        }
        groups.emplace(sum, uint16_t(256 + node));
    }
    return dict;
}

PackedArchive::PackedArchive(const std::vector<Chunk> &chunks) : dict(best_code(chunks)) {
    const HuffCodes codes = huff_codes(dict);
    for (const Chunk &chunk : chunks) {
        // An empty chunk that is there has the same start as what follows it.
        starts.push_back(chunk.there ? uint32_t(file.data.size()) : NONE);
        if (chunk.bytes.empty()) continue;
        if (chunk.has_length) file.u32(uint32_t(chunk.bytes.size()));
        file.bytes(huff_compress(chunk.bytes, codes));
    }
    starts.push_back(uint32_t(file.data.size()));
}
