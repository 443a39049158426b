// LZH: repeats of up to 30 bytes within the last 4,096, said in Huffman codes that follow what was said so far. Dere
// Zavazo's library files are packed with it.
#pragma once

#include <array>

#include "base/bytes.h"

// Exactly `length` bytes: damaged data gives damaged bytes, and what is missing of it counts as zeros.
Bytes lzh_expand(ByteView packed, size_t length);

// The codes, for packing as well. A node's two sons stand side by side, the frequencies of all nodes in rising order.
class LzhTree {
public:
    static constexpr int RING = 4096, LONGEST = 30, THRESHOLD = 2;
    static constexpr int SYMBOLS = 256 - THRESHOLD + LONGEST;  // bytes, then the lengths from 3 on
    static constexpr int NODES = 2 * SYMBOLS - 1, ROOT = NODES - 1;
    static constexpr int FIRST_LENGTH = 256 - THRESHOLD - 1;  // symbol - this = the length of a repeat

    LzhTree();
    void count(int symbol);  // after each one, on both sides

    std::array<int, NODES> son;               // the first of two, or NODES + symbol
    std::array<int, NODES + SYMBOLS> parent;  // of nodes, then of symbols

private:
    void rebuild();
    void link_sons(int node);

    std::array<int, NODES + 1> frequency;  // the last is larger than any
};

// A position is said in its upper 6 bits, in 3 to 8 bits by how near it is, and 6 plain ones. By the first byte:
struct LzhPosition {
    int first_byte, first_code, shift, bits;
};
inline constexpr std::array<LzhPosition, 6> LZH_POSITIONS = {
    {{0, 0, 5, 3}, {32, 1, 4, 4}, {80, 4, 3, 5}, {144, 12, 2, 6}, {192, 24, 1, 7}, {240, 48, 0, 8}}};
