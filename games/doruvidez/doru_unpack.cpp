// The three packings of the releases: LZW for graphics, RLEW for levels, byte runs for full-screen pictures. The
// lengths that a file declares are limited before anything is allocated.
#include "base/text.h"
#include "games/doruvidez/doru_data.h"
#include "games/formats/packed_data.h"

namespace doru {

static constexpr uint32_t MOST_GRAPHICS = 1 << 20, MOST_LEVEL = 65536;

namespace {

Bytes nothing(ErrorText error, const std::string &why) {
    fail(error, why);
    return {};
}

// The releases' files end with their data. Changed bytes rather make a level or picture full long before the file ends,
// and what it then shows is rubbish.
bool ends_too_early(const ByteReader &in, ByteView src, const std::string &name, ErrorText error) {
    if (in.left() <= src.size() / 4) return false;
    fail(error, text_format("%s: its data ends %d bytes before the file", name, in.left()));
    return true;
}

// Codes of growing width, highest bit first. Bytes past the end read as zero, a few of them without harm.
class CodeReader {
public:
    explicit CodeReader(ByteView packed) : in(packed) {}
    bool past_end() const { return at > in.size() + 4; }
    int code(int width) {
        while (waiting <= 24) {
            bits |= uint32_t(at < in.size() ? in[at] : 0) << (24 - waiting);
            ++at, waiting += 8;
        }
        const int found = int(bits >> (32 - width));
        bits <<= width, waiting -= width;
        return found;
    }

private:
    ByteView in;
    size_t at = 6;
    uint32_t bits = 0;
    int waiting = 0;
};

// What an LZW code from 258 on stands for: the string of another code, and a character more.
struct LzwEntry {
    int prefix;
    uint8_t last;
};

// Adds the string of a code to `string`, its last character first. Says what is wrong with the code, "" for nothing.
std::string spell(int code, const std::vector<LzwEntry> &table, Bytes &string) {
    constexpr size_t LONGEST = 4000;
    for (; code >= 256; code = table[code].prefix) {
        if (size_t(code) >= table.size()) return text_format("code %d outside the table", code);
        if (string.size() >= LONGEST) return "code chain too long";
        string.push_back(table[code].last);
    }
    string.push_back(uint8_t(code));
    return "";
}

}  // namespace

Bytes DoruData::lzw_expand(ByteView src, const std::string &name, ErrorText error) {
    constexpr int RESET = 256, END = 257, FIRST_FREE = 258;
    if (src.size() < 6) return nothing(error, text_format("%s: LZW file is only %d bytes", name, src.size()));
    const uint32_t length = long_at(src, 0);
    const int max_width = word_at(src, 4);
    if (max_width < 12 || max_width > 14)
        return nothing(error, text_format("%s: LZW code length %d is not 12, 13 or 14", name, max_width));
    if (length > MOST_GRAPHICS)
        return nothing(error, text_format("%s: LZW output of %d bytes is too large", name, length));

    std::vector<LzwEntry> table(max_width == 14 ? 18041 : max_width == 13 ? 9029 : 5021);
    Bytes out, string;
    out.reserve(length);
    CodeReader codes(src);
    int width = 9, next = FIRST_FREE, largest = 511, previous = 0;
    uint8_t first = 0;
    bool fresh = true;
    while (true) {
        const int code = codes.code(width);
        if (codes.past_end())
            return nothing(error, text_format("%s: LZW stream ran past the end of the file at output byte %d of %d",
                                              name, out.size(), length));
        if (code == END) break;
        if (code == RESET && !fresh) {
            width = 9, next = FIRST_FREE, largest = 511, fresh = true;
            continue;
        }
        string.clear();
        int link = code;
        if (fresh) {
            link = code & 255;
        } else if (code >= next) {  // the string that is only now being defined
            string.push_back(first);
            link = previous;
        }
        if (const std::string wrong = spell(link, table, string); !wrong.empty())
            return nothing(error, text_format("%s: LZW %s at output byte %d", name, wrong, out.size()));
        first = string.back();
        if (out.size() + string.size() > length)
            return nothing(error, text_format("%s: LZW output longer than its header says (%d)", name, length));
        out.insert(out.end(), string.rbegin(), string.rend());
        if (!fresh && next <= largest) {
            if (size_t(next) < table.size()) table[next] = {previous, first};
            ++next;
            if (next == largest && width < max_width) ++width, largest = (1 << width) - 1;
        }
        previous = fresh ? first : code;
        fresh = false;
    }
    if (out.size() < length)
        return nothing(error, text_format("%s: LZW produced %d bytes, header says %d", name, out.size(), length));
    return out;
}

// These files begin with their expanded length, and a run past it is cut: the maps of the later games do neither.
Bytes DoruData::rlew_expand(ByteView src, const std::string &name, ErrorText error) {
    if (src.size() < 4) return nothing(error, text_format("%s: RLEW file is only %d bytes", name, src.size()));
    const uint32_t length = long_at(src, 0);
    if (length > MOST_LEVEL)
        return nothing(error, text_format("%s: RLEW output of %d bytes is too large", name, length));
    Bytes out;
    out.reserve(length + 1);
    ByteReader in(src, 4);
    while (out.size() < length) {
        const size_t at = in.at();
        if (in.left() < 2)
            return nothing(error, text_format("%s: RLEW data ends at byte %d with %d of %d bytes expanded", name, at,
                                              out.size(), length));
        uint16_t value = in.u16();
        int count = 1;
        if (value == DORUVIDEZ_TAG) {
            if (in.left() < 4) return nothing(error, text_format("%s: RLEW run cut short at byte %d", name, at));
            count = in.u16();
            value = in.u16();
        }
        for (; count > 0 && out.size() < length; --count)
            out.push_back(uint8_t(value)), out.push_back(uint8_t(value >> 8));
    }
    if (ends_too_early(in, src, name, error)) return {};
    out.resize(length);
    return out;
}

Bytes DoruData::rle_expand(ByteView src, const std::string &name, ErrorText error) {
    if (src.size() < 4) return nothing(error, text_format("%s: RLE file is only %d bytes", name, src.size()));
    const uint32_t length = long_at(src, 0);
    if (length > MOST_LEVEL)
        return nothing(error, text_format("%s: RLE output of %d bytes is too large", name, length));
    Bytes out;
    out.reserve(length + 130);
    ByteReader in(src, 4);
    while (out.size() < length) {
        const size_t at = in.at();
        if (in.left() < 1)
            return nothing(error, text_format("%s: RLE data ends at byte %d with %d of %d bytes expanded", name, at,
                                              out.size(), length));
        const int code = in.u8();
        if (code < 128) {
            if (in.left() < 1) return nothing(error, text_format("%s: RLE repeat cut short at byte %d", name, at));
            out.insert(out.end(), size_t(code + 3), in.u8());
        } else {
            const size_t count = size_t(code - 127);
            if (in.left() < count)
                return nothing(error, text_format("%s: RLE copy of %d bytes cut short at byte %d", name, count, at));
            const ByteView copy = in.take(count);
            out.insert(out.end(), copy.begin(), copy.end());
        }
    }
    if (ends_too_early(in, src, name, error)) return {};
    out.resize(length);
    return out;
}

}  // namespace doru
