/*
 * Packs and expands data in three ways, as Huffman codes, runs of words and back references, and
 * converts between bit planes and pixels, up to the shifted copies of a sprite. An expander
 * returns empty bytes and a reason when one of its checks fails. Packing with Huffman takes two
 * steps: huff_codes turns the dictionary into a bit path for each byte, and huff_compress writes
 * those paths.
 */
#include "games/formats/packed_data.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

#include "base/text.h"

// Records a reason; nothing is what the caller returns.
static Bytes nothing(std::string *error, const std::string &why) {
    if (error) *error = why;
    return {};
}

Bytes words_to_bytes(std::span<const uint16_t> words) {
    Bytes bytes;
    bytes.reserve(words.size() * 2);
    for (const uint16_t word : words) bytes.push_back(uint8_t(word)), bytes.push_back(uint8_t(word >> 8));
    return bytes;
}

Words bytes_to_words(ByteView bytes) {
    Words words(bytes.size() / 2);
    for (size_t i = 0; i < words.size(); ++i) words[i] = word_at(bytes, i * 2);
    return words;
}

// ---- Huffman

static constexpr int ROOT = 254;

HuffDict huff_dict(ByteView bytes) {
    HuffDict dict{};
    std::ranges::copy(bytes_to_words(bytes.first(std::min(bytes.size(), dict.size() * 2))), dict.begin());
    return dict;
}

Bytes huff_expand(ByteView file, size_t at, size_t size, size_t length, const HuffDict &dict, std::string *error) {
    // size is compared with what is left after at, since at + size could wrap.
    if (size == 0 || at >= file.size() || size > file.size() - at)
        return nothing(error, text_format("Huffman data of %d bytes at %d lies past the end", size, at));
    // Begins as zeros, so input that runs out early leaves zeros at the end and is not an error.
    Bytes out(length);
    size_t made = 0;
    int node = ROOT;
    for (const uint8_t byte : file.subspan(at, size)) {
        for (int bit = 0; bit < 8 && made < length; ++bit) {
            // Bits are taken from the lowest up. At node 254 a set bit reads entry 509: a value of
            // 65 is the byte 65 and leads back to the root, while 300 leads on to node 300 - 256 =
            // 44.
            const uint16_t link = dict[size_t(node) * 2 + (byte >> bit & 1)];
            if (link >= dict.size()) return nothing(error, "the Huffman dictionary is damaged");
            node = link < 256 ? ROOT : link - 256;
            if (link < 256) out[made++] = uint8_t(link);
        }
        if (made == length) break;
    }
    return out;
}

// Walks the dictionary from the root with a stack of open nodes, each with the bits that led to
// it. A byte that no path reaches keeps an empty code, and huff_compress returns nothing for data
// that contains it.
HuffCodes huff_codes(const HuffDict &dict) {
    struct Branch {
        int node;
        std::vector<bool> path;
    };
    HuffCodes codes;
    std::array<bool, 256> seen{};
    std::vector<Branch> open = {{ROOT, {}}};
    while (!open.empty()) {
        const Branch branch = std::move(open.back());
        open.pop_back();
        // Each node is opened once; otherwise links that form a circle would keep the walk going
        // for ever.
        if (size_t(branch.node) >= seen.size() || std::exchange(seen[size_t(branch.node)], true)) continue;
        for (const int bit : {1, 0}) {
            const uint16_t link = dict[size_t(branch.node) * 2 + size_t(bit)];
            std::vector<bool> path = branch.path;
            path.push_back(bit);
            if (link >= 256)
                open.push_back({link - 256, std::move(path)});
            else if (codes[link].empty())
                codes[link] = std::move(path);
        }
    }
    return codes;
}

Bytes huff_compress(ByteView data, const HuffCodes &codes) {
    size_t bits = 0;
    for (const uint8_t byte : data) {
        if (codes[byte].empty()) return {};
        bits += codes[byte].size();
    }
    Bytes out((bits + 7) / 8);
    size_t at = 0;
    // Fills each byte from its lowest bit up, the order in which huff_expand reads.
    for (const uint8_t byte : data)
        for (const bool bit : codes[byte]) out[at / 8] |= uint8_t(bit << at % 8), ++at;
    return out;
}

// ---- RLEW

Bytes rlew_expand(ByteView packed, size_t length, uint16_t tag, std::string *error) {
    Bytes out;
    // One more than length, because with an odd length the last word goes a byte over before it is
    // cut off.
    out.reserve(length + 1);
    ByteReader in(packed);
    while (out.size() < length) {
        if (in.left() < 2)
            return nothing(error, text_format("RLEW data ends early (%d of %d bytes)", out.size(), length));
        uint16_t value = in.u16();
        size_t count = 1;
        if (value == tag) {
            if (in.left() < 4) return nothing(error, "RLEW run cut short");
            count = in.u16(), value = in.u16();
            // Counted in bytes: with 6 of 10 made, a run of 3 words needs 6 where 4 are left, and
            // is refused before it is written.
            if (count * 2 > length - out.size())
                return nothing(error, text_format("RLEW run of %d words overflows at byte %d", count, out.size()));
        }
        for (; count > 0; --count) out.push_back(uint8_t(value)), out.push_back(uint8_t(value >> 8));
    }
    out.resize(length);
    return out;
}

Words rlew_compress(std::span<const uint16_t> words, uint16_t tag) {
    constexpr size_t LONGEST = 65535, PLAIN = 3;  // a shorter run is no longer than its words
    Words out;
    for (size_t at = 0; at < words.size();) {
        const uint16_t value = words[at];
        size_t count = 1;
        while (count < LONGEST && at + count < words.size() && words[at + count] == value) ++count;
        // The tag has to be written as a run even when it stands alone, as tag, 1, tag, or
        // rlew_expand would take it for the start of one. Four words of 5 become tag, 4, 5; three
        // stay as they are.
        if (count > PLAIN || value == tag)
            out.insert(out.end(), {tag, uint16_t(count), value});
        else
            out.insert(out.end(), count, value);
        at += count;
    }
    return out;
}

// ---- Back references

// The high byte of a word that stands for earlier ones: by their distance, or by their place.
static constexpr uint8_t NEAR = 0xA7, FAR = 0xA8;

// Distances, places and counts are in words. The low byte of a marker word is its count: with A B
// written, count 3 at distance 2 appends A B A. An odd length gets a zero as its last byte.
Bytes backref_expand(ByteView packed, size_t length, std::string *error) {
    const size_t wanted = length / 2;
    Words out;
    out.reserve(wanted);
    ByteReader in(packed);
    while (out.size() < wanted) {
        if (in.left() < 2)
            return nothing(error, text_format("Backref data ends early (%d of %d words)", out.size(), wanted));
        const uint16_t word = in.u16();
        const uint8_t kind = uint8_t(word >> 8);
        size_t count = word & 255;
        if (kind != NEAR && kind != FAR) {
            out.push_back(word);
        } else if (count == 0) {  // a word that only looks like one
            if (in.left() < 1) return nothing(error, "Backref escape cut short");
            out.push_back(uint16_t(kind << 8 | in.u8()));
        } else {
            if (in.left() < (kind == NEAR ? 1u : 2u))
                return nothing(error, text_format("Backref %s offset cut short", kind == NEAR ? "near" : "far"));
            // Signed, so that a distance reaching back past the first word comes out below 0 and
            // is caught.
            const int64_t from = kind == NEAR ? int64_t(out.size()) - in.u8() : in.u16();
            if (from < 0 || size_t(from) + count > wanted || out.size() + count > wanted)
                return nothing(error, text_format("Backref back-reference out of range at word %d", out.size()));
            // Words not yet written read as 0; a run may repeat what it has just written.
            for (size_t next = size_t(from); count > 0; --count, ++next)
                out.push_back(next < out.size() ? out[next] : uint16_t(0));
        }
    }
    Bytes bytes = words_to_bytes(out);
    bytes.resize(length);
    return bytes;
}

namespace {

// Earlier places of each pair of words, the newest first.
class Pairs {
public:
    explicit Pairs(std::span<const uint16_t> words) : words(words), before(words.size(), NONE) {}

    static constexpr size_t NONE = size_t(-1);
    struct Match {
        size_t from = 0, length = 0;
    };
    // The longest repeat of what stands at `at`, of the nearest place when several are as long. It never overlaps.
    Match longest(size_t at) {
        // A place is entered only once its pair lies wholly before at. As added never goes back,
        // at must not fall from one call to the next.
        for (; added + 2 <= at; ++added) {
            size_t &newest = newest_of(added);
            before[added] = std::exchange(newest, added);
        }
        // The length has to fit in a byte, and looking up a pair takes two words.
        const size_t cap = std::min<size_t>(words.size() - at, 255);
        Match best;
        if (cap < 2) return best;
        for (size_t from = newest_of(at); from != NONE && best.length < cap; from = before[from]) {
            const size_t most = std::min(at - from, cap);
            size_t length = 2;
            while (length < most && words[from + length] == words[at + length]) ++length;
            if (length > best.length) best = {from, length};
        }
        return best;
    }

private:
    size_t &newest_of(size_t at) {
        return newest.try_emplace(uint32_t(words[at]) << 16 | words[at + 1], NONE).first->second;
    }

    std::span<const uint16_t> words;
    std::vector<size_t> before;  // by place: the one before it with the same pair
    std::unordered_map<uint32_t, size_t> newest;
    size_t added = 0;
};

}  // namespace

Bytes backref_compress(std::span<const uint16_t> words) {
    ByteWriter out;
    Pairs pairs(words);
    for (size_t at = 0; at < words.size();) {
        const Pairs::Match match = pairs.longest(at);
        // A near reference takes 3 bytes and pays from two words on; a far one takes 4, so two
        // words would gain nothing.
        if (match.length >= 2 && at - match.from <= 255) {
            out.u8(uint8_t(match.length)), out.u8(NEAR), out.u8(uint8_t(at - match.from));
        } else if (match.length >= 3) {
            out.u8(uint8_t(match.length)), out.u8(FAR), out.u16(uint16_t(match.from));
        } else {
            const uint8_t low = uint8_t(words[at]), high = uint8_t(words[at] >> 8);
            // A plain word with a marker's high byte is escaped by a count of 0: 0xA712 becomes 00
            // A7 12.
            if (high == NEAR || high == FAR)
                out.u8(0), out.u8(high), out.u8(low);
            else
                out.u16(words[at]);
            ++at;
            continue;
        }
        at += match.length;
    }
    return out.data;
}

// ---- Planes

Bytes plane_bits(ByteView plane, int wbytes, int h) {
    // The leftmost pixel is the highest bit: pixel 10 is bit 5 of byte 1. The plane must hold
    // wbytes x h bytes.
    Bytes bits(size_t(wbytes) * 8 * h);
    for (size_t i = 0; i < bits.size(); ++i) bits[i] = plane[i / 8] >> (7 - i % 8) & 1;
    return bits;
}

// Plane 0 supplies the lowest bit of each colour number and plane 3 the highest, so 0x80 in planes
// 0 and 2 alone makes the first pixel 5. Planes begin stride bytes apart.
Bytes unplane(ByteView planes, size_t stride, int wbytes, int h) {
    Bytes pixels(size_t(wbytes) * 8 * h);
    for (int plane = 0; plane < 4; ++plane) {
        const uint8_t *from = planes.data() + plane * stride;
        uint8_t *to = pixels.data();
        for (int i = 0; i < wbytes * h; ++i, ++from)
            for (int bit = 7; bit >= 0; --bit) *to++ |= uint8_t((*from >> bit & 1) << plane);
    }
    return pixels;
}

Bytes plane_of(ByteView pixels, int bit) {
    Bytes plane(pixels.size() / 8);
    for (size_t i = 0; i < plane.size() * 8; ++i) plane[i / 8] |= uint8_t((pixels[i] >> bit & 1) << (7 - i % 8));
    return plane;
}

// Each row comes out a byte wider, with fill entering at both ends: moved by 4 pixels with a fill
// of 0, a row of FF becomes 0F F0. The target needs room for (wbytes + 1) x h bytes.
void shift_plane(const uint8_t *from, int wbytes, int h, int pixels, uint8_t fill, uint8_t *to) {
    for (int row = 0; row < h; ++row) {
        uint8_t before = fill;
        for (int i = 0; i <= wbytes; ++i) {
            const uint8_t byte = i < wbytes ? *from++ : fill;
            *to++ = uint8_t((before << 8 | byte) >> pixels);
            before = byte;
        }
    }
}

std::optional<ShiftedSprite> shift_sprite(ByteView planes, int wbytes, int h, int shifts) {
    if ((shifts != 1 && shifts != 2 && shifts != 4) || wbytes < 0 || h < 0) return std::nullopt;
    const int small = wbytes * h, big = (wbytes + 1) * h;
    ShiftedSprite sprite;
    // The sprite itself comes first, then its wider copies. For 2 x 8 with 4 shifts that is 16 + 3
    // x 24 = 88 bytes a plane, 440 in all.
    sprite.data.resize(size_t(small + (shifts - 1) * big) * 5);
    std::copy_n(planes.begin(), std::min(planes.size(), size_t(small) * 5), sprite.data.begin());
    for (int place = 0; place < 4; ++place) {
        const int copy = place * shifts / 4;  // 4 copies: each its own; 2: one for every two places; 1: the sprite
        sprite.width[place] = wbytes + (copy > 0);
        sprite.start[place] = copy == 0 ? 0 : (small + (copy - 1) * big) * 5;
    }
    // With 4 shifts the copies are moved by 2, 4 and 6 pixels, with 2 the one copy by 4. The mask
    // is filled with set bits so that the added edges stay see-through.
    for (int copy = 1; copy < shifts; ++copy)
        for (int plane = 0; plane < 5; ++plane)
            shift_plane(&sprite.data[size_t(plane * small)], wbytes, h, copy * 8 / shifts, plane == 0 ? 255 : 0,
                        &sprite.data[size_t((small + (copy - 1) * big) * 5 + plane * big)]);
    return sprite;
}
