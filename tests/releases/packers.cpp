#include "tests/releases/packers.h"

#include <algorithm>
#include <map>

#include "games/formats/lzh.h"
#include "games/formats/packed_data.h"

Bytes pack_rlew(ByteView data) {
    ByteWriter out;
    out.u32(uint32_t(data.size()));
    out.bytes(words_to_bytes(rlew_compress(bytes_to_words(data), DORUVIDEZ_TAG)));
    return out.data;
}

Bytes pack_rle(ByteView data) {
    ByteWriter out;
    out.u32(uint32_t(data.size()));
    const auto run = [&](size_t at) {
        size_t count = 1;
        while (count < 130 && at + count < data.size() && data[at + count] == data[at]) ++count;
        return count;
    };
    for (size_t at = 0; at < data.size();) {
        if (const size_t count = run(at); count >= 3) {
            out.u8(uint8_t(count - 3)), out.u8(data[at]);
            at += count;
            continue;
        }
        size_t end = at + 1;
        while (end < data.size() && end - at < 128 && run(end) < 3) ++end;
        out.u8(uint8_t(127 + (end - at)));
        out.bytes(data.subspan(at, end - at));
        at = end;
    }
    return out.data;
}

// The reader learns each string one code later than the writer, and the code width follows the reader.
Bytes pack_lzw(ByteView data) {
    constexpr int RESET = 256, END = 257, FIRST = 258, WIDEST = 12;
    ByteWriter out;
    out.u32(uint32_t(data.size()));
    out.u16(WIDEST);
    uint32_t waiting = 0;
    int bits = 0, width = 9, known = FIRST;
    bool first = true;
    const auto emit = [&](int code) {
        waiting = waiting << width | uint32_t(code);
        for (bits += width; bits >= 8; bits -= 8) out.u8(uint8_t(waiting >> (bits - 8)));
        if (code == RESET) {
            width = 9, known = FIRST, first = true;
        } else if (first) {
            first = false;
        } else if (known < 1 << width && ++known == (1 << width) - 1 && width < WIDEST) {
            ++width;
        }
    };
    std::map<std::pair<int, uint8_t>, int> strings;
    int next = FIRST, prefix = -1;
    for (const uint8_t byte : data) {
        if (prefix < 0) {
            prefix = byte;
            continue;
        }
        if (const auto found = strings.find({prefix, byte}); found != strings.end()) {
            prefix = found->second;
            continue;
        }
        emit(prefix);
        if (next < 4000) {
            strings[{prefix, byte}] = next++;
        } else {
            emit(RESET);
            strings.clear(), next = FIRST;
        }
        prefix = byte;
    }
    if (prefix >= 0) emit(prefix);
    emit(END);
    if (bits) out.u8(uint8_t(waiting << (8 - bits)));
    return out.data;
}

Bytes pack_lzh(ByteView data) {
    LzhTree tree;
    std::vector<bool> bits;
    for (const uint8_t byte : data) {
        std::vector<bool> code;
        for (int node = tree.parent[LzhTree::NODES + byte]; node != LzhTree::ROOT; node = tree.parent[node])
            code.push_back(node & 1);
        bits.insert(bits.end(), code.rbegin(), code.rend());
        tree.count(byte);
    }
    Bytes packed((bits.size() + 7) / 8);
    for (size_t i = 0; i < bits.size(); ++i) packed[i / 8] |= uint8_t(bits[i] << (7 - i % 8));
    return packed;
}
