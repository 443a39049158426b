// The levels, and the sounds.
#include "base/text.h"
#include "games/dreams/data/dreams_data.h"

namespace dreams {

// The table has a word for the run tag, then 100 places of 4 bytes, so the sizes begin at 2 + 400
// = 402. In a header the name takes the last 38 - 22 = 16 bytes.
static constexpr size_t HEADER_BYTES = 38, NAME_AT = 22, SIZES_AT = 402;  // the last: of the table of map headers
static constexpr int MOST_TILES = 512;

// ---- The table of map headers: places of 4 bytes, then sizes of one

bool DreamsData::is_there(ByteView table, int map) {
    const uint32_t at = long_at(table, 2 + size_t(map) * 4);
    return at >= 8 && at != 0xFFFFFFFF;  // archives begin with a mark of 8 bytes
}

bool DreamsData::inside(ByteView table, int map, ByteView file) {
    // Added in 64 bits, because a damaged place would wrap in 32: 4294967290 + 38 would become 32
    // and seem to lie within the file.
    return uint64_t(long_at(table, 2 + size_t(map) * 4)) + table[SIZES_AT + size_t(map)] <= file.size();
}

Bytes DreamsData::map_record(ByteView table, int map, ByteView file, const HuffDict &dict, ErrorText why) {
    return huff_expand(file, long_at(table, 2 + size_t(map) * 4), table[SIZES_AT + size_t(map)], HEADER_BYTES, dict,
                       why);
}

// Measures how well a dictionary suits the headers. A map counts as good when its header expands,
// both sides are 1 to 512 tiles and its three planes end within the file.
int DreamsData::readable_maps(ByteView table, ByteView file, const HuffDict &dict) {
    int there = 0, good = 0;
    for (int map = 0; map < NUM_MAPS; ++map) {
        if (!is_there(table, map)) continue;
        ++there;
        const Bytes header = map_record(table, map, file, dict);
        if (header.empty()) continue;
        // A header holds three places of 4 bytes from 0, three stored lengths of 2 bytes from 12,
        // the width at 18, the height at 20 and then the name.
        const int width = word_at(header, 18), height = word_at(header, 20);
        bool fits = width > 0 && height > 0 && width <= MOST_TILES && height <= MOST_TILES;
        for (size_t plane = 0; plane < 3; ++plane)
            fits &= uint64_t(long_at(header, plane * 4)) + word_at(header, 12 + plane * 2) <= file.size();
        good += fits;
    }
    // More than half must be good: of 10 maps, 5 give 0 but 6 give 6.
    return good * 2 > there ? good : 0;
}

bool DreamsData::has_map(int map) const { return map >= 0 && map < NUM_MAPS && is_there(maphead, map); }

static std::string name_in(ByteView header) {
    const std::string name = text_of(header.subspan(NAME_AT));
    // A name that fills its field has no zero; find then returns npos and substr takes all of it.
    return strip(name.substr(0, name.find('\0')));
}

std::string DreamsData::map_name(int map) const {
    const Bytes header = has_map(map) ? map_record(maphead, map, maps, map_dict) : Bytes();
    return header.empty() ? "" : name_in(header);
}

std::optional<MapRecord> DreamsData::load_map(int map, ErrorText why) const {
    const auto refuse = [&](const std::string &reason) {
        ::fail(why, version.maps + reason);
        return std::nullopt;
    };
    if (!has_map(map)) return refuse(text_format(": map %d does not exist", map));
    std::string reason;
    const Bytes header = map_record(maphead, map, maps, map_dict, &reason);
    if (header.empty()) return refuse(text_format(" map %d header: %s", map, reason));
    MapRecord record;
    record.width = word_at(header, 18), record.height = word_at(header, 20);
    record.name = name_in(header);
    // Must come before the planes are read, as read_plane works on a record with these sizes.
    if (record.width < 1 || record.height < 1 || record.width > MOST_TILES || record.height > MOST_TILES)
        return refuse(text_format(": map %d is %dx%d", map, record.width, record.height));
    for (size_t plane = 0; plane < 3; ++plane) {
        const uint32_t at = long_at(header, plane * 4);
        const int stored = word_at(header, 12 + plane * 2);
        // A plane begins with a word for its length after the Huffman code, so fewer than 2 bytes
        // can't be one. With 100 bytes at 5000, the word is at 5000 and the code fills 5002 to
        // 5099.
        if (stored < 2 || uint64_t(at) + uint64_t(stored) > maps.size())
            return refuse(text_format(": map %d plane %d (%d bytes at %d) lies past the end", map, plane, stored, at));
        const Bytes runs = huff_expand(maps, at + 2, size_t(stored - 2), word_at(maps, at), map_dict, &reason);
        // Planes are packed twice: the Huffman code gave runs, and read_plane expands those,
        // knowing a run by the tag from the start of the table.
        if (!reason.empty() || !record.read_plane(plane, runs, rle_tag(), &reason))
            return refuse(text_format(" map %d plane %d: %s", map, plane, reason));
    }
    return record;
}

std::array<std::pair<int, int>, 3> DreamsData::map_plane_sizes(int map) const {
    std::array<std::pair<int, int>, 3> sizes{};
    const Bytes header = has_map(map) ? map_record(maphead, map, maps, map_dict) : Bytes();
    for (size_t plane = 0; plane < 3 && !header.empty(); ++plane) {
        const uint32_t at = long_at(header, plane * 4);
        // The second number still counts runs, not tiles. It is 0 where the word itself lies
        // outside the file.
        sizes[plane] = {word_at(header, 12 + plane * 2), uint64_t(at) + 2 <= maps.size() ? word_at(maps, at) : 0};
    }
    return sizes;
}

std::string DreamsData::why_too_large(int width, int height) {
    constexpr int COLUMNS = 255, ROWS = 128, CELLS = 32767;
    if (width <= COLUMNS && height <= ROWS && width * height <= CELLS) return "";
    return text_format("is %dx%d; the game plays at most %d columns, %d rows and %d tiles in all", width, height,
                       COLUMNS, ROWS, CELLS);
}

// Swaps in another table and its levels together, and only after every check, so a refusal leaves
// the present ones in use. The dictionary stays the program's, so the new levels must be packed
// with it.
bool DreamsData::use_maps(const Bytes &head, const Bytes &gamemaps) {
    // fail() keeps the first message it gets, so an older one would hide the reason for this
    // refusal.
    error.clear();
    // The table also holds the tile tables at fixed places, so its size has to stay the same.
    if (head.size() != maphead.size() || word_at(head, 0) != rle_tag())
        return fail(text_format("the maker's MAPHEAD is %d bytes, the program's %d", head.size(), maphead.size()));
    for (int map = 0; map < NUM_MAPS; ++map) {
        if (!is_there(head, map)) continue;
        // Has to precede map_record, which takes the header's bytes from that place.
        if (!inside(head, map, gamemaps))
            return fail(text_format("the maker's GAMEMAPS: map %d lies past its end", map));
        const Bytes header = map_record(head, map, gamemaps, map_dict);
        const std::string why = header.empty() ? "" : why_too_large(word_at(header, 18), word_at(header, 20));
        if (!why.empty()) return fail(text_format("the maker's GAMEMAPS: map %d %s", map, why));
    }
    maphead = head, maps = gamemaps;
    return true;
}

Bytes DreamsData::audio_chunk(int chunk, ErrorText why) const {
    const auto refuse = [&](const std::string &reason) {
        ::fail(why, version.audio + reason);
        return Bytes();
    };
    if (chunk < 0 || chunk >= num_audio_chunks()) return refuse(text_format(": no chunk %d", chunk));
    if (sounds.stored_length(chunk) <= ChunkArchive::FIELD) return {};  // nothing but a length
    const size_t from = size_t(sounds.start(chunk));
    const int64_t length = sounds.own_length(chunk);
    if (length < 0) return refuse(text_format(": chunk %d at %d lies past the end", chunk, from));
    // The length comes from the file itself, so it is limited before expand makes room for it.
    if (length > int64_t(ChunkArchive::LARGEST))
        return refuse(text_format(": chunk %d claims %d bytes", chunk, length));
    std::string reason;
    const Bytes bytes = sounds.expand(chunk, &reason);
    return reason.empty() ? bytes : refuse(text_format(" chunk %d: %s", chunk, reason));
}

}  // namespace dreams
