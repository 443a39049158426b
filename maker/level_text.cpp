/*
 * Stores levels in JSON and takes them back with every value checked. Each plane travels as words
 * turned to bytes, deflated and written in Base64; on the way back its length must match the
 * level's size exactly. Sizes and the number of planes are tested before any plane is unpacked,
 * and a failure there is told apart from a damaged plane. Names and numbers are brought into range
 * rather than refused.
 */
#include "maker/level_text.h"

#include <algorithm>
#include <limits>

#include "base/archive.h"
#include "base/digest.h"
#include "base/text.h"
#include "maker/maker_games.h"

std::string packed_text(ByteView bytes) { return bytes.empty() ? "" : base64(deflate_bytes(bytes)); }

// The empty text is good only for zero bytes. Otherwise bad Base64, a broken stream and a wrong
// length all give none.
std::optional<Bytes> unpacked_text(const std::string &text, size_t bytes) {
    if (text.empty() && bytes == 0) return Bytes();
    const auto packed = from_base64(text);
    if (!packed) return std::nullopt;
    const auto unpacked = inflate_bytes(*packed, bytes);
    return unpacked && unpacked->size() == bytes ? unpacked : std::nullopt;
}

std::string json_name(const Json &object, const char *key, const std::string &otherwise) {
    constexpr int MOST_LETTERS = 80;
    std::string name;
    int letters = 0;
    for (const char part : json_text(object, key)) {
        const uint8_t byte = uint8_t(part);
        const bool begins = (byte & 0xC0) != 0x80;  // a letter, of one to four bytes
        // Bytes of the form 10xxxxxx continue a letter and aren't counted, so the cut falls
        // between letters: 80 of them may take up to 320 bytes.
        if (begins && ++letters > MOST_LETTERS) break;
        // Line breaks and other control characters become spaces before strip, so a name made only
        // of them ends up as `otherwise`.
        name += byte < ' ' || byte == 0x7F ? ' ' : part;
    }
    name = strip(name);
    return name.empty() ? otherwise : name;
}

int json_number(const Json &object, const char *key, int otherwise) {
    using Limits = std::numeric_limits<int>;
    // Read in 64 bits first: 3000000000 becomes 2147483647 instead of wrapping to a negative
    // number.
    return int(std::clamp<int64_t>(json_int(object, key, otherwise), Limits::min(), Limits::max()));
}

void put_level(Json &object, const ZuvuLevel &level) {
    object["width"] = level.width, object["height"] = level.height;
    object["fields"] = Json::object(), object["planes"] = Json::array();
    for (const auto &[name, value] : level.fields) object["fields"][name] = value;
    for (const Words &words : level.plane) object["planes"].push_back(packed_text(words_to_bytes(words)));
}

// Without a level, damaged_plane tells why: -1 for a wrong size or number of planes, else the
// first plane that couldn't be unpacked.
LevelInText level_in(const Json &object, GameFamily family) {
    const int width = json_number(object, "width"), height = json_number(object, "height");
    const auto planes = object.find("planes");
    const size_t count = planes == object.end() || !planes->is_array() ? 0 : planes->size();
    // Multiplied in 64 bits, as 65536x65536 would overflow an int, and tested before create() is
    // given the size.
    if (width < 1 || height < 1 || int64_t(width) * height > MOST_CELLS) return {};
    ZuvuLevel level = ZuvuLevel::create(family, width, height);
    // Levels of Zuvu 1-3 may have up to two planes more, which their games don't look at. A remix keeps them.
    const size_t least = level.plane.size(), most = family == GameFamily::DORUVIDEZ ? 4 : least;
    if (count == 0 || count < least || count > most) return {};
    // Added planes start as copies of the first, so that each has the right number of words for
    // the length check below. Their contents are then replaced.
    level.plane.resize(count, level.plane.front());
    for (size_t plane = 0; plane < count; ++plane) {
        const Json &text = (*planes)[plane];
        const auto bytes =
            text.is_string() ? unpacked_text(text.get<std::string>(), level.plane[plane].size() * 2) : std::nullopt;
        if (!bytes) return {std::nullopt, int(plane)};
        level.plane[plane] = bytes_to_words(*bytes);
    }
    // Fields are optional: those found are set over what create() gave, and anything but an object
    // is passed over.
    if (const auto fields = object.find("fields"); fields != object.end() && fields->is_object())
        for (const auto &field : fields->items()) level.fields[field.key()] = json_number(*fields, field.key().c_str());
    return {std::move(level)};
}
