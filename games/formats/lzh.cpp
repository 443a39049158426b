/*
 * Expands LZH data by walking an adaptive Huffman tree from its root, a bit at a time, to a symbol
 * that is either a byte or the length of a repeat, copied from a ring of recent output. Each
 * symbol is counted in the tree before the next one is read, so a packer must count the same
 * symbols in the same order to keep the same codes.
 */
#include "games/formats/lzh.h"

#include <algorithm>
#include <utility>

LzhTree::LzhTree() {
    parent.fill(0);
    for (int symbol = 0; symbol < SYMBOLS; ++symbol) frequency[symbol] = 1, son[symbol] = NODES + symbol;
    for (int pair = 0, node = SYMBOLS; node <= ROOT; pair += 2, ++node) {
        frequency[node] = frequency[pair] + frequency[pair + 1];
        son[node] = pair;
    }
    // Stops the search in count at the root, as no frequency gets past 0x8000.
    frequency[NODES] = 0xFFFF;
    for (int node = 0; node < NODES; ++node) link_sons(node);
}

void LzhTree::link_sons(int node) {
    parent[son[node]] = node;
    if (son[node] < NODES) parent[son[node] + 1] = node;
}

void LzhTree::count(int symbol) {
    constexpr int MOST = 0x8000;
    if (frequency[ROOT] == MOST) rebuild();
    for (int node = parent[NODES + symbol];; node = parent[node]) {
        const int now = ++frequency[node];
        if (now > frequency[node + 1]) {  // it changes places with the last one that is less frequent
            int other = node + 1;
            while (now > frequency[other + 1]) ++other;
            // With 1, 1, 1, 2, raising the first to 2 swaps it with the third, which keeps the
            // order rising.
            std::swap(frequency[node], frequency[other]);
            std::swap(son[node], son[other]);
            link_sons(node), link_sons(other);
            node = other;
        }
        if (node == ROOT) return;
    }
}

// Halves all frequencies, so that what was said long ago counts less.
void LzhTree::rebuild() {
    int leaves = 0;
    // Leaves move to the front in place, rounded up so that none falls to 0.
    for (int node = 0; node < NODES; ++node)
        if (son[node] >= NODES) frequency[leaves] = (frequency[node] + 1) / 2, son[leaves++] = son[node];
    for (int pair = 0, node = SYMBOLS; node < NODES; pair += 2, ++node) {
        const int sum = frequency[pair] + frequency[pair + 1];
        // A new parent slides down past larger frequencies, as count relies on their rising order.
        int place = node;
        for (; sum < frequency[place - 1]; --place)
            frequency[place] = frequency[place - 1], son[place] = son[place - 1];
        frequency[place] = sum, son[place] = pair;
    }
    for (int node = 0; node < NODES; ++node) link_sons(node);
}

Bytes lzh_expand(ByteView packed, size_t length) {
    size_t at = 0;  // in bits
    const auto bits = [&](int count) {
        int value = 0;
        for (; count > 0; --count, ++at)
            value = value << 1 | (at / 8 < packed.size() ? packed[at / 8] >> (7 - at % 8) & 1 : 0);
        return value;
    };
    const auto position = [&] {
        const int byte = bits(8);
        const LzhPosition &kind = *std::find_if(LZH_POSITIONS.rbegin(), LZH_POSITIONS.rend(),
                                                [&](const LzhPosition &row) { return byte >= row.first_byte; });
        // Byte 90 falls in the row from 80: the upper part is 4 + (10 >> 3) = 5, its code takes 5
        // bits, and the 3 left over begin the lower six.
        const int upper = kind.first_code + ((byte - kind.first_byte) >> kind.shift);
        return upper << 6 | ((byte << (kind.bits - 2) | bits(kind.bits - 2)) & 63);
    };

    LzhTree tree;
    Bytes ring(LzhTree::RING), out;
    size_t next = LzhTree::RING - LzhTree::LONGEST;
    std::fill_n(ring.begin(), next, uint8_t(' '));
    out.reserve(length);
    const auto say = [&](uint8_t byte) {
        if (out.size() < length) out.push_back(byte);
        ring[next] = byte;
        next = (next + 1) % LzhTree::RING;
    };
    while (out.size() < length) {
        int node = tree.son[LzhTree::ROOT];
        while (node < LzhTree::NODES) node = tree.son[node + bits(1)];
        const int symbol = node - LzhTree::NODES;
        tree.count(symbol);
        if (symbol < 256) {
            say(uint8_t(symbol));
            continue;
        }
        // Position 0 is the byte said last. RING is added so that the unsigned difference can't go
        // below 0.
        size_t from = next + LzhTree::RING - size_t(position()) - 1;
        for (int left = symbol - LzhTree::FIRST_LENGTH; left > 0; --left) say(ring[from++ % LzhTree::RING]);
    }
    return out;
}
