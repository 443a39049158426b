/*
 * Takes files out of a SoftLib archive in memory, and turns a picture among them into pixels. The
 * directory is read into entries first, a name is looked up there, and the chunk it points to is
 * copied or expanded. For a picture the result is then walked as IFF chunks into a LibShape, whose
 * rows stay packed until they are drawn on a screen. Nothing is kept between calls, so each one
 * reads the directory anew.
 */
#include "games/dreams/data/softlib.h"

#include <algorithm>

#include "base/text.h"
#include "games/formats/lzh.h"

namespace dreams {

static constexpr int NEWEST = 2, ENTRY_BYTES = 30, NAME_BYTES = 16, CHUNK_HEAD = 10;
static constexpr uint32_t LARGEST = 0x100000;  // bytes of a file in such an archive
enum Packing { STORED = 0, LZH = 2 };          // 1 is LZW, which no file of the game has

struct Entry {
    std::string name;
    uint32_t offset, stored, length;
};

// Afterwards `in` stands behind the directory, from where files are counted.
static bool read_directory(ByteReader &in, std::vector<Entry> &entries, ErrorText error) {
    if (in.text(4) != "SLIB" || in.left() < 4) return fail(error, "not a SoftLib archive");
    const int version = in.u16(), count = in.u16();
    if (version > NEWEST) return fail(error, text_format("unsupported SoftLib version %d", version));
    for (int i = 0; i < count; ++i) {
        const std::string name = in.text(NAME_BYTES);
        const uint32_t offset = in.u32(), stored = in.u32(), length = in.u32();
        // The name's 16 bytes and three numbers of 4 make 28 of an entry's 30, so 2 are passed
        // over.
        in.skip(ENTRY_BYTES - NAME_BYTES - 3 * sizeof(uint32_t));
        if (!in.ok()) return fail(error, "the directory runs past the end of the archive");
        // The name ends at its first zero, or fills all 16 bytes if it has none. Upper case here
        // is what lets the search ignore case.
        entries.push_back({upper_case(name.substr(0, name.find('\0'))), offset, stored, length});
    }
    return true;
}

// A directory that can't be read gives an empty list, without a reason.
std::vector<std::string> names_in_lib(ByteView archive) {
    ByteReader in(archive);
    std::vector<Entry> entries;
    std::vector<std::string> names;
    if (read_directory(in, entries, nullptr))
        for (const Entry &entry : entries) names.push_back(entry.name);
    return names;
}

std::optional<Bytes> load_lib_file(ByteView archive, const std::string &name, ErrorText error) {
    const auto refuse = [&](const std::string &why) {
        fail(error, why);
        return std::nullopt;
    };
    ByteReader in(archive);
    std::vector<Entry> entries;
    if (!read_directory(in, entries, error)) return std::nullopt;
    const auto found = std::find_if(entries.rbegin(), entries.rend(),
                                    [&](const Entry &entry) { return entry.name == upper_case(name); });
    if (found == entries.rend()) return refuse(name + " is not in the archive");
    const auto &[_, offset, stored, length] = *found;

    in.skip(offset);
    const std::string mark = in.text(4);
    in.skip(4);
    const int packing = in.u16();
    if (!in.ok() || mark != "CUNK") return refuse(name + ": bad chunk header");
    // The stored size includes the chunk's head of 10 bytes: mark, 4 bytes skipped, and packing.
    // Testing for less than that comes first, since the subtraction would otherwise wrap round to
    // a huge number.
    if (stored < CHUNK_HEAD || stored - CHUNK_HEAD > in.left())
        return refuse(name + ": its data runs past the end of the archive");
    const ByteView data = in.take(stored - CHUNK_HEAD);
    if (packing == STORED) return Bytes(data.begin(), data.end());
    if (packing != LZH)
        return refuse(text_format("%s: compression type %d is not one Dere Zavazo' archive uses", name, packing));
    // The length is only the archive's claim, so it is limited before anything is expanded to it.
    if (length > LARGEST) return refuse(text_format("%s: claims %d bytes", name, length));
    return lzh_expand(data, length);
}

std::optional<LibShape> load_lib_shape(ByteView archive, const std::string &name, ErrorText error) {
    const auto file = load_lib_file(archive, name, error);
    if (!file) return std::nullopt;
    ByteReader in(*file);
    const std::string form = in.text(4);
    int64_t left = int64_t(in.u32_big()) + 4;
    if (form != "FORM" || in.text(4) != "ILBM") {
        fail(error, name + " is not an ILBM picture");
        return std::nullopt;
    }
    LibShape shape;
    while (left > 0 && in.left() >= 8) {
        const std::string tag = in.text(4);
        const uint32_t length = in.u32_big();
        const size_t next = in.at();
        // Reading ends at BODY, so BMHD has to come before it: the bytes of a row follow from its
        // width, 40 for 320 pixels and 41 for 321.
        if (tag == "BODY") {
            const ByteView body = in.take(std::min<uint64_t>(length, in.left()));
            shape.bpr = (shape.w + 7) / 8;
            shape.data.assign(body.begin(), body.end());
            return shape;
        }
        if (tag == "BMHD") {
            // Only the first 12 bytes of the header are read, in the order they are stored; the
            // seek below passes over the rest.
            for (int *number : {&shape.w, &shape.h, &shape.x, &shape.y}) *number = in.u16_big();
            for (int *number : {&shape.d, &shape.trans, &shape.comp, &shape.pad}) *number = in.u8();
        }
        // IFF chunks are filled up to an even length, so one of 5 bytes takes 6. The 64 bits keep
        // the largest length from wrapping.
        const int64_t even = (int64_t(length) + 1) / 2 * 2;
        in.seek(next + uint64_t(even));
        left -= even + 8;
    }
    fail(error, name + " has no BODY");
    return std::nullopt;
}

// Row by row, the planes of a row one after the other, each in an even number of bytes.
ImageRecord LibShape::on_screen() const {
    constexpr int WIDTH = 320, HEIGHT = 200, PLANES = 4, MOST_PLANES = 8, NOTHING = -128;
    ImageRecord image;
    image.w = WIDTH, image.h = HEIGHT;
    image.pixels.resize(size_t(WIDTH) * HEIGHT);
    // The whole screen counts as covered; where the picture doesn't reach, it has colour 0.
    image.cover.assign(image.pixels.size(), 1);
    ByteReader in(data);
    for (int row = 0; row < std::min(h, HEIGHT); ++row)
        for (int plane = 0; plane < std::min(d, MOST_PLANES); ++plane) {
            int column = 0;
            const auto put = [&](uint8_t byte) {
                // Planes and columns that the screen lacks are unpacked but not drawn, so that the
                // reader stays in step. The highest bit is the leftmost pixel: 0x80 in plane 2
                // adds 4 to the first of eight.
                if (plane < PLANES && column < std::min(bpr, WIDTH / 8))
                    for (int bit = 0; bit < 8; ++bit)
                        image.pixels[size_t(row * WIDTH + column * 8 + bit)] |=
                            uint8_t((byte >> (7 - bit) & 1) << plane);
                ++column;
            };
            for (int left = (bpr + 1) / 2 * 2; left > 0;) {
                // An unpacked row is treated as one run: with 40 bytes left the code is 39, which
                // copies all 40.
                const int code = comp ? in.i8() : left - 1;  // so many further bytes, or below 0: of the same one
                if (code == NOTHING) {
                    --left;
                    continue;
                }
                // A code of 3 copies the next 4 bytes, and one of -3 repeats the next byte 4
                // times.
                const int count = 1 + std::abs(code);
                const uint8_t same = code < 0 ? in.u8() : uint8_t(0);
                for (int i = 0; i < count; ++i) put(code < 0 ? same : in.u8());
                left -= count;
            }
        }
    return image;
}

}  // namespace dreams
