#include "tests/releases/lzexe_packer.h"

#include <algorithm>
#include <array>

#include "tests/releases/packed_writer.h"

namespace {

struct Match {
    int length = 0, distance = 0;
};

// Finds earlier copies of the bytes at a place through chains of equal pairs.
class Finder {
public:
    explicit Finder(ByteView bytes) : image(bytes), before(bytes.size(), -1) { latest.fill(-1); }

    Match longest(size_t at) const {
        Match best;
        if (at + 2 > image.size()) return best;
        const int most = int(std::min<size_t>(256, image.size() - at));
        int tries = 256;
        for (int from = latest[pair(at)]; from >= 0 && at - from <= 8192 && tries--; from = before[from]) {
            int length = 2;
            while (length < most && image[from + length] == image[at + length]) ++length;
            const int distance = int(at - from);
            const bool can_be_written = length > 2 || distance <= 256;
            if (can_be_written && length > best.length) best = {length, distance};
        }
        return best;
    }
    void passed(size_t at) {
        if (at + 2 > image.size()) return;
        before[at] = latest[pair(at)];
        latest[pair(at)] = int(at);
    }

private:
    size_t pair(size_t at) const { return word_at(image, at); }

    ByteView image;
    std::array<int, 65536> latest;
    std::vector<int> before;
};

void write_match(PackedWriter &out, const Match &match) {
    if (match.length <= 5 && match.distance <= 256) {
        constexpr std::string_view LENGTHS[] = {"0000", "0001", "0010", "0011"};
        out.bits(LENGTHS[match.length - 2]).byte(256 - match.distance);
        return;
    }
    const int back = 8192 - match.distance, high = back >> 5 & 0xF8;
    out.bits("01").byte(back & 255).byte(high | (match.length <= 9 ? match.length - 2 : 0));
    if (match.length > 9) out.byte(match.length - 1);
}

Bytes packed(ByteView image) {
    PackedWriter out;
    Finder finder(image);
    for (size_t at = 0; at < image.size();) {
        const Match match = finder.longest(at);
        if (match.length) {
            write_match(out, match);
        } else {
            out.bits("1").byte(image[at]);
        }
        for (const size_t next = at + std::max(match.length, 1); at < next; ++at) finder.passed(at);
    }
    out.bits("01").byte(0).byte(0).byte(0);  // a long match of length code 0: the end
    return out.finish();
}

}  // namespace

Bytes pack_lzexe(ByteView image) {
    constexpr int HEADER = 2;                                      // paragraphs
    constexpr uint8_t PROGRAM[] = {0xB8, 0x00, 0x4C, 0xCD, 0x21};  // a made-up release ends at once under DOS
    Bytes data = packed(image);
    data.resize((data.size() + 15) / 16 * 16);
    const uint16_t paragraphs = uint16_t(data.size() / 16);
    const size_t size = HEADER * 16 + data.size() + 16 + sizeof PROGRAM;

    ByteWriter exe;
    exe.text("MZ");
    exe.u16(size % 512);
    exe.u16(uint16_t((size + 511) / 512));
    exe.u16(0);  // no relocations
    exe.u16(HEADER);
    exe.u16(0x100), exe.u16(0xFFFF);      // memory wanted beyond the program: at least, at most
    exe.u16(paragraphs), exe.u16(0x400);  // stack
    exe.u16(0);                           // checksum
    exe.u16(16), exe.u16(paragraphs);     // start: behind the information block
    exe.u16(28);
    exe.u16(0);
    exe.text("LZ91");
    exe.bytes(data);

    // The information block: the program's own start and stack, then the sizes.
    for (const int word : {0, 0, 0x400, 0, int(paragraphs), 0, 2, 0}) exe.u16(uint16_t(word));
    exe.bytes(PROGRAM);
    return exe.data;
}
