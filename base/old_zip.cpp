#include "base/old_zip.h"

#include <array>
#include <set>
#include <utility>

#include "base/digest.h"

namespace {

class Bits {  // lowest bit first, zeros beyond the end
public:
    explicit Bits(ByteView bytes) : bytes(bytes) {}
    int take(int count) {
        int value = 0;
        for (int i = 0; i < count; ++i, ++at)
            if (at / 8 < bytes.size()) value |= (bytes[at / 8] >> (at % 8) & 1) << i;
        return value;
    }
    bool over() const { return at > 8 * bytes.size(); }

private:
    const ByteView bytes;
    size_t at = 0;
};

// ---- Shrink: each code stands for another one's text and a byte more ----

class Shrunk {
public:
    Shrunk() {
        for (int code = ORDER + 1; code < int(codes.size()); ++code) free.insert(free.end(), code);
    }

    bool unpack(Bits in, size_t size, Bytes &out) {
        int width = 9;
        while (out.size() < size) {
            const int code = in.take(width);
            if (in.over()) return false;
            if (code != ORDER) {
                if (!put(code, out)) return false;
            } else if (const int order = in.take(width); order == 2) {
                clear();
            } else if (order != 1 || ++width > WIDEST) {
                return false;
            }
        }
        return true;
    }

private:
    static constexpr int ORDER = 256, WIDEST = 13, NONE = -1;

    struct Code {
        int before = NONE;  // the code whose text this one begins with
        uint8_t last = 0;
        int followers = 0;  // codes that begin with this one
    };

    bool put(int code, Bytes &out) {
        const int added = previous == NONE || free.empty() ? NONE : add();
        const size_t from = out.size();
        Bytes text;  // backwards
        int part = code;
        for (; part > ORDER && part != added; part = codes[part].before) {
            if (codes[part].before == NONE || text.size() > codes.size()) return false;
            text.push_back(codes[part].last);
        }
        if (part == added) {  // not known whole until now: the text before this one, and its first byte again
            for (size_t at = previous_from; at < from; ++at) out.push_back(out[at]);
            part = out[previous_from];
        }
        out.push_back(uint8_t(part));
        out.insert(out.end(), text.rbegin(), text.rend());
        if (added != NONE) codes[added].last = out[from];
        previous = code;
        previous_from = from;
        return true;
    }

    // What was just cleared may be the previous code: its number, which this one begins with, soon gets another text, and
    // the packers reckon with that.
    int add() {
        const int code = *free.begin();
        free.erase(free.begin());
        codes[code].before = previous;
        ++codes[previous].followers;
        ends.erase(previous);
        if (codes[code].followers == 0) ends.insert(code);
        return code;
    }

    // Takes no longer than adding what it clears did: a hostile file may order it a million times.
    void clear() {
        for (const int code : std::exchange(ends, {})) {
            const int before = std::exchange(codes[code].before, NONE);
            free.insert(code);
            if (--codes[before].followers == 0 && codes[before].before != NONE) ends.insert(before);
        }
    }

    std::array<Code, 1 << WIDEST> codes;
    std::set<int> free, ends;  // the lowest free one is given next; no code begins with one of the ends
    int previous = NONE;
    size_t previous_from = 0;
};

// ---- Implode: bytes, and repeats of earlier ones, in codes of up to 16 bits ----

class Tree {
public:
    bool read(Bits &in) {
        std::array<Bytes, 17> by_length;
        int room = 1 << 16;
        for (int runs = in.take(8) + 1, value = 0; runs > 0; --runs) {
            const size_t length = size_t(in.take(4)) + 1;
            for (int codes = in.take(4) + 1; codes > 0; --codes, room -= 1 << (16 - length))
                by_length[length].push_back(uint8_t(value++));
        }
        for (size_t length = 0; length < by_length.size(); ++length) {
            count[length] = int(by_length[length].size());
            values.insert(values.end(), by_length[length].begin(), by_length[length].end());
        }
        return room == 0;
    }
    size_t size() const { return values.size(); }
    int next(Bits &in) const {
        int code = 0, first = 0, at = 0;
        for (size_t length = 1; length < count.size(); ++length) {
            code = 2 * code + 1 - in.take(1);
            first *= 2;
            if (code - first < count[length]) return values[size_t(at + code - first)];
            at += count[length];
            first += count[length];
        }
        return 0;  // no code is longer
    }

private:
    std::array<int, 17> count{};
    Bytes values;
};

bool explode(Bits in, size_t size, int plain_bits, int shortest, Bytes &out) {
    Tree bytes, lengths, distances;
    if (!bytes.read(in)) return false;
    const bool packed_bytes = bytes.size() == 256;  // else they lie there as they are and have no tree
    if (!packed_bytes) lengths = bytes;
    if (packed_bytes && !lengths.read(in)) return false;
    if (!distances.read(in) || lengths.size() != 64 || distances.size() != 64) return false;
    while (out.size() < size && !in.over()) {
        if (in.take(1)) {
            out.push_back(uint8_t(packed_bytes ? bytes.next(in) : in.take(8)));
            continue;
        }
        const int low = in.take(plain_bits);
        const size_t back = size_t(low | distances.next(in) << plain_bits) + 1;
        int length = lengths.next(in);
        if (length == 63) length += in.take(8);
        for (length += shortest; length > 0 && out.size() < size; --length)
            out.push_back(back > out.size() ? 0 : out[out.size() - back]);
    }
    return !in.over();
}

}  // namespace

std::optional<Bytes> unpack_old(int method, ByteView packed, size_t size, uint32_t crc32) {
    Bytes out;
    const auto right = [&](bool whole) { return whole && out.size() == size && crc32_of(out) == crc32; };
    if (method == 1) return right(Shrunk().unpack(Bits(packed), size, out)) ? std::optional(out) : std::nullopt;
    // The archive's flags tell the size of the window, and the first packers took the shortest repeat from it, later ones
    // from whether bytes are packed. The checksum knows better.
    for (const int plain_bits : {7, 6})
        for (const int shortest : {2, 3}) {
            out.clear();
            if (right(explode(Bits(packed), size, plain_bits, shortest, out))) return out;
        }
    return std::nullopt;
}
