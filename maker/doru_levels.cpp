/*
 * Turns packed level files of Zuvu 1-3 into a ZuvuLevel and back. Reading expands the RLEW data,
 * has it checked, then walks through the header and the planes in file order. What the level
 * itself has no place for, namely the whole header, the bytes behind each plane and those behind
 * the last one, goes into level.keep. Writing uses these again as far as they still fit the
 * level's size, and refuses what would exceed the limit before packing anything.
 */
#include "maker/doru_levels.h"

#include <algorithm>

#include "base/text.h"
#include "games/doruvidez/doru_data.h"

using doru::DoruData;

namespace DoruLevels {

static constexpr size_t HEADER_BYTES = DoruData::LEVEL_HEADER_BYTES, PLANESIZE_AT = 14;
static constexpr int64_t MOST_BYTES = 65536;  // the games unpack a whole level into one segment
static const char *const FIELDS[] = {"screenx", "screeny", "screenw", "screenh"};  // behind the size and planes

std::optional<ZuvuLevel> read(ByteView bytes, const std::string &label, int number, ErrorText error) {
    std::string why;
    const Bytes expanded = DoruData::rlew_expand(bytes, label, &why);
    if (!why.empty() || !DoruData::check_level(expanded, label, &why)) return fail(error, why), std::nullopt;

    ByteReader in(expanded);
    ZuvuLevel level;
    level.family = GameFamily::DORUVIDEZ, level.number = number;
    // These reads follow the header's order and must not be rearranged: seven words, 14 bytes,
    // bring the reader to the plane size at PLANESIZE_AT.
    level.width = in.i16(), level.height = in.i16();
    const int planes = in.i16();
    for (const char *field : FIELDS) level.fields[field] = in.i16();
    // `words` is in bytes, two for each cell: a plane of 96x26 takes 4992. `planesize` is what the
    // file sets aside for a plane and must not be smaller, as the tail's length below is an
    // unsigned difference.
    const size_t planesize = in.u16(), words = size_t(level.width) * size_t(level.height) * 2;
    level.keep.header = Bytes(expanded.begin(), expanded.begin() + HEADER_BYTES);
    in.seek(HEADER_BYTES);
    for (int plane = 0; plane < planes; ++plane) {
        level.plane.push_back(bytes_to_words(in.take(words)));
        const ByteView tail = in.take(planesize - words);
        level.keep.plane_tails.emplace_back(tail.begin(), tail.end());
    }
    const ByteView rest = in.take(in.left());
    level.keep.rest.assign(rest.begin(), rest.end());
    return level;
}

// Every refusal sets the error and returns no bytes, so an empty result means failure.
Bytes write(const ZuvuLevel &level, ErrorText error) {
    const auto refuse = [&](const std::string &why) {
        fail(error, why);
        return Bytes();
    };
    const int planes = level.plane_count();
    // Counted in 64 bits, so that a large width and height can't overflow before the size is
    // compared with the limit.
    const int64_t cells = int64_t(level.width) * level.height;
    if (level.family != GameFamily::DORUVIDEZ) return refuse("not a Zuvu 1-3 level");
    if (level.width < 1 || level.height < 1 || planes < 1 || planes > 4)
        return refuse(text_format("level %d: %dx%d with %d planes cannot be written", level.number, level.width,
                                  level.height, planes));
    for (const Words &words : level.plane)
        if (int64_t(words.size()) != cells)
            return refuse(text_format("level %d: a plane holds %d words, not %d", level.number, words.size(), cells));

    const ZuvuLevel::Kept &keep = level.keep;
    const bool has_header = keep.header && keep.header->size() == HEADER_BYTES;
    // A plane is rounded up to a multiple of 16 bytes: 10x5 cells are 100 bytes and get 112, while
    // 96x26 needs exactly 4992.
    int64_t planesize = (cells * 2 + 15) / 16 * 16;
    // A level that kept its width and height also keeps its old plane size, provided the cells
    // fit. After a change of size the rounded one counts.
    if (has_header && word_at(*keep.header, 0) == level.width && word_at(*keep.header, 2) == level.height &&
        word_at(*keep.header, PLANESIZE_AT) >= cells * 2)
        planesize = word_at(*keep.header, PLANESIZE_AT);
    const int64_t size = HEADER_BYTES + planesize * planes;
    if (size > MOST_BYTES)
        return refuse(text_format("level %d: %dx%d is larger than a Zuvu 1-3 level can be (%d bytes, at most %d)",
                                  level.number, level.width, level.height, size, MOST_BYTES));

    ByteWriter out;
    out.u16(uint16_t(level.width)), out.u16(uint16_t(level.height)), out.u16(uint16_t(planes));
    for (const char *field : FIELDS) {
        const auto value = level.fields.find(field);
        out.u16(value == level.fields.end() ? uint16_t(0) : uint16_t(value->second));
    }
    out.u16(uint16_t(planesize));
    // Sixteen bytes are written by now, so the copy takes the old header only from there on, and
    // the new values before it stay.
    if (has_header) out.bytes(ByteView(*keep.header).subspan(out.data.size()));
    out.fill_to(HEADER_BYTES);
    for (size_t plane = 0; plane < level.plane.size(); ++plane) {
        const size_t end = out.data.size() + size_t(planesize);
        out.bytes(words_to_bytes(level.plane[plane]));
        // An old tail returns only if it fills the gap exactly; otherwise the gap is just filled
        // up to the plane's end.
        if (plane < keep.plane_tails.size() && keep.plane_tails[plane].size() == end - out.data.size())
            out.bytes(keep.plane_tails[plane]);
        out.fill_to(end);
    }
    // Kept bytes that would push the level over the limit are left out without an error.
    if (size + int64_t(keep.rest.size()) <= MOST_BYTES) out.bytes(keep.rest);

    ByteWriter file;
    // The size is noted before the padding below, so it tells the true length even when that is
    // odd.
    file.u32(uint32_t(out.data.size()));
    out.fill_to((out.data.size() + 1) / 2 * 2);  // runs are of whole words
    file.bytes(words_to_bytes(rlew_compress(bytes_to_words(out.data), DORUVIDEZ_TAG)));
    return file.data;
}

std::string file_name(int number, const std::string &extension) { return DoruData::level_name(number, extension); }

}  // namespace DoruLevels
