// Levels and full-screen pictures, read while the game runs or by tools that look into a release.
#include <algorithm>

#include "base/files.h"
#include "base/text.h"
#include "games/doruvidez/doru_data.h"
#include "games/formats/packed_data.h"

namespace doru {

// Turns a release's packed level and picture files into plain words and colour numbers. Both
// loaders go the same way: _read fetches the bytes, an unpacker expands them, the size is checked,
// and only then are the planes taken apart. They keep nothing between calls, so each call reads
// and unpacks its file anew.
std::string DoruData::level_name(int number, const std::string &extension) {
    return text_format("LEVEL%02d.%s", number, extension);
}

bool DoruData::check_level(ByteView expanded, const std::string &name, ErrorText error) {
    if (expanded.size() < LEVEL_HEADER_BYTES)
        return ::fail(error, text_format("%s: expanded to only %d bytes", name, expanded.size()));
    // Sizes count as signed words, so a stored 0xFFFF becomes -1 and is refused below.
    const int width = int16_t(word_at(expanded, 0)), height = int16_t(word_at(expanded, 2));
    const int planes = int16_t(word_at(expanded, 4)), planesize = word_at(expanded, 14);
    if (width < 1 || height < 1 || planes < 1 || planes > 4)
        return ::fail(error, text_format("%s: header says %dx%d with %d planes", name, width, height, planes));
    // A plane may be longer than its words need, but not shorter. The product is made in 64 bits
    // because 32767 x 32767 x 2 overflows an int.
    if (planesize < int64_t(width) * height * 2)
        return ::fail(error, text_format("%s: plane size %d is less than %dx%d words", name, planesize, width, height));
    if (LEVEL_HEADER_BYTES + int64_t(planes) * planesize > int64_t(expanded.size()))
        return ::fail(error, text_format("%s: %d planes of %d bytes do not fit in %d expanded bytes", name, planes,
                                         planesize, expanded.size()));
    return true;
}

std::optional<DoruData::Level> DoruData::load_level(int number, ErrorText error) const {
    const std::string name = level_name(number, ext);
    const Bytes packed = _read(name, error);
    if (packed.empty()) return std::nullopt;
    std::string why;
    // The message goes to why first, since error may be null and a failure must still be noticed
    // here.
    const Bytes expanded = rlew_expand(packed, name, &why);
    if (why.empty()) check_level(expanded, name, &why);
    if (!why.empty()) return ::fail(error, why), std::nullopt;

    ByteReader in(expanded);
    Level level;
    level.width = in.i16(), level.height = in.i16();
    const int planes = in.i16(), planesize = word_at(expanded, 14);
    for (int plane = 0; plane < planes; ++plane) {
        // Planes start planesize apart, which may be more than the words just read: with 4096,
        // plane 1 starts at 32 + 4096 = 4128.
        in.seek(LEVEL_HEADER_BYTES + uint64_t(plane) * planesize);
        std::vector<uint16_t> &words = level.plane.emplace_back(size_t(level.width) * level.height);
        for (uint16_t &word : words) word = in.u16();
    }
    return level;
}

Bytes DoruData::load_picture_file(const std::string &name, ErrorText error) const {
    const Bytes packed = _read(name, error);
    if (packed.empty()) return {};
    std::string why;
    const Bytes planes = rle_expand(packed, name, &why);
    // The last plane needs only its visible 40 x 200 = 8000 bytes, not the full step of 8192.
    if (why.empty() && planes.size() < 3 * 8192 + 8000)
        why =
            (text_format("%s: expanded to %d bytes, less than four planes of a 320x200 picture", name, planes.size()));
    if (!why.empty()) return ::fail(error, why), Bytes();
    return unplane(planes, 8192, 40, 200);
}

std::vector<int> DoruData::level_numbers() const {
    std::vector<int> numbers;
    for (const std::string &name : files.names())
        for (int number = 0; number < 100; ++number)
            if (name == level_name(number, ext)) numbers.push_back(number);
    std::sort(numbers.begin(), numbers.end());
    return numbers;
}

}  // namespace doru
