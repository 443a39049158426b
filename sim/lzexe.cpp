/*
 * Unpacks a program by replaying its packed stream: a 1 bit brings a plain byte, a 0 bit a copy of
 * earlier output. unpack checks the signature before find_data reads the header, then loops over
 * read_match until the end code. Any other way out gives an empty result and a reason.
 */
#include "sim/lzexe.h"

#include "base/text.h"
#include "sim/packed_stream.h"

namespace {

constexpr size_t LARGEST_IMAGE = 1 << 20;  // all that a DOS program can address

// Where the packed data begins, counted from the information block that the header's start segment points at.
bool find_data(ByteView exe, size_t &start, std::string &error) {
    const int64_t header = word_at(exe, 8), info = word_at(exe, 22) + header;
    if (size_t(info) * 16 + 16 > exe.size()) {
        error = "LZEXE info block lies past the end of the file";
        return false;
    }
    // The word at offset 8 counts back in units of 16 bytes: info at 102 and a word of 90 put the
    // data at 12 * 16 = 192.
    const int64_t data = info - word_at(exe, size_t(info) * 16 + 8);
    if (data < 0 || size_t(data) * 16 + 2 > exe.size()) {
        error = "LZEXE packed data lies past the end of the file";
        return false;
    }
    start = size_t(data) * 16;
    return true;
}

struct Match {
    int distance = 0, length = 0;  // a length of 0 copies nothing
    bool end = false;
};

Match read_match(PackedStream &in) {
    Match match;
    if (!in.bit()) {
        match.length = in.bit() * 2;
        match.length += in.bit() + 2;
        match.distance = 256 - in.byte();
        return match;
    }
    const int low = in.byte(), high = in.byte();
    // Thirteen bits give distances from 1 to 8192. Low 0 and high 0xFF give 8192 - 7936 = 256,
    // with length 9.
    match.distance = 8192 - (low | (high & 0xF8) << 5);
    match.length = (high & 7) + 2;
    if (high & 7) return match;
    const int count = in.byte();
    match.end = count == 0;
    match.length = count > 1 ? count + 1 : 0;  // 1 marks a segment of the program
    return match;
}

}  // namespace

bool LzExe::is_lzexe(ByteView exe) { return exe.size() > 32 && text_of(exe.subspan(28, 4)) == "LZ91"; }

Bytes LzExe::unpack(ByteView exe, std::string *error) {
    std::string unused;
    std::string &why = error ? *error : unused;
    why.clear();
    size_t start = 0;
    if (!is_lzexe(exe)) {
        why = "not an LZEXE 0.91 program";
        return {};
    }
    if (!find_data(exe, start, why)) return {};

    Bytes image;
    PackedStream in(exe, start);
    while (in.ok()) {
        if (in.bit()) {
            image.push_back(in.byte());
            continue;
        }
        const Match match = read_match(in);
        // Comes before the match is used, since bytes read past the end could pass for an end
        // code.
        if (!in.ok()) break;
        if (match.end) return image;
        if (match.length && size_t(match.distance) > image.size()) {
            why = text_format("LZEXE back-reference before the start of the image at byte %d", image.size());
            return {};
        }
        if (image.size() + match.length > LARGEST_IMAGE) {
            why = "LZEXE image is larger than a DOS program can be";
            return {};
        }
        // Reads the growing image, so distance 1 with length 5 repeats the last byte five times.
        for (int i = 0; i < match.length; ++i) image.push_back(image[image.size() - match.distance]);
    }
    why = "LZEXE stream ran past the end of the file";
    return {};
}
