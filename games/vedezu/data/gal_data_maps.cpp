// The levels.
#include "base/text.h"
#include "games/vedezu/data/exe_tables.h"
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

// A header holds three plane offsets (bytes 0 to 11), three stored lengths (12 to 17), width (18),
// height (20) and 16 bytes of name: 22 + 16 = 38.
static constexpr int HEADER_BYTES = 38, NAME_AT = 22, MOST_TILES = 512;

bool GalData::has_map(int map) const {
    if (map < 0 || map >= NUM_MAPS) return false;
    const uint32_t at = map_headers[size_t(map)];
    // The sum is made in 64 bits: in 32 bits an offset close to the top would wrap round to a
    // small one and pass.
    return at != 0 && at != NO_MAP && uint64_t(at) + HEADER_BYTES <= maps.size();
}

bool GalData::read_map_names(const std::string &archive) {
    for (int map = 0; map < NUM_MAPS; ++map) {
        std::string &name = map_names[size_t(map)];
        name.clear();
        const uint32_t at = map_headers[size_t(map)];
        if (at == 0 || at == NO_MAP) continue;
        if (!has_map(map))
            return fail(
                text_format("%s: map %d's header at %d lies past the end of the %d-byte file -- another version "
                            "of the game",
                            archive, map, at, maps.size()));
        name = text_of(ByteView(maps).subspan(at + NAME_AT, HEADER_BYTES - NAME_AT));
        // A name that fills all 16 bytes has no zero; `find` then gives npos, and `substr` keeps
        // the whole of it.
        name = strip(name.substr(0, name.find('\0')));
    }
    return true;
}

std::optional<MapRecord> GalData::load_map(int map, ErrorText why) const {
    // Stands when `has_map` refuses the number; otherwise `read_map` gives the reason.
    std::string reason = "does not exist";
    std::optional<MapRecord> record;
    if (has_map(map)) record = read_map(maps, map_headers[size_t(map)], &reason);
    if (record)
        record->name = map_names[size_t(map)];
    else
        ::fail(why, text_format("GAMEMAPS.%s: map %d %s", ext, map, reason));
    return record;
}

// The caller makes sure that the whole header lies within `gamemaps`, as `load_map` does with
// `has_map`; only the planes are checked here.
std::optional<MapRecord> read_map(ByteView gamemaps, uint32_t at_header, ErrorText why) {
    const auto refuse = [&](const std::string &reason) {
        ::fail(why, reason);
        return std::nullopt;
    };
    const ByteView header = gamemaps.subspan(at_header, HEADER_BYTES);
    MapRecord record;
    record.width = word_at(header, 18), record.height = word_at(header, 20);
    if (record.width < 1 || record.height < 1 || record.width > MOST_TILES || record.height > MOST_TILES)
        return refuse(text_format("is %dx%d", record.width, record.height));
    for (size_t plane = 0; plane < 3; ++plane) {
        const uint32_t at = long_at(header, plane * 4);
        const int stored = word_at(header, 12 + plane * 2);
        // A plane begins with a word, its expanded length, so fewer than 2 stored bytes can't be
        // one. With 1001 bytes in the file, 2 bytes at 1000 are refused, since 1002 > 1001.
        if (stored < 2 || uint64_t(at) + uint64_t(stored) > gamemaps.size())
            return refuse(text_format("plane %d (%d bytes at %d) lies past the end", plane, stored, at));
        std::string reason;
        // Two layers come off in turn: back references here, then the runs in `read_plane`, which
        // puts the tiles into the record.
        const Bytes runs = backref_expand(gamemaps.subspan(at + 2), word_at(gamemaps, at), &reason);
        if (!reason.empty() || !record.read_plane(plane, runs, MAP_TAG, &reason))
            return refuse(text_format("plane %d: %s", plane, reason));
    }
    return record;
}

std::array<std::pair<int, int>, 3> GalData::map_plane_sizes(int map) const {
    std::array<std::pair<int, int>, 3> sizes{};
    if (!has_map(map)) return sizes;
    const ByteView header = ByteView(maps).subspan(map_headers[size_t(map)], HEADER_BYTES);
    for (size_t plane = 0; plane < 3; ++plane) {
        const uint32_t at = long_at(header, plane * 4);
        // The second size is the word in front of the plane, read without expanding anything; it
        // is 0 where that word would lie past the end.
        sizes[plane] = {word_at(header, 12 + plane * 2), uint64_t(at) + 2 <= maps.size() ? word_at(maps, at) : 0};
    }
    return sizes;
}

// The layout that `use_maps` reads back: a 2-byte tag, then 4 bytes for each map, so map 3 is at 2
// + 3 * 4 = 14.
Bytes GalData::map_table() const {
    ByteWriter table;
    table.u16(MAP_TAG);
    for (const uint32_t at : map_headers) table.u32(at);
    return table.data;
}

bool GalData::use_maps(const Bytes &maphead, const Bytes &gamemaps) {
    // Checked before anything is replaced, so a refused table leaves the present levels as they
    // were.
    if (maphead.size() < ExeTables::MAPHEAD_BYTES || word_at(maphead, 0) != MAP_TAG)
        return fail(text_format("the maker's MAPHEAD is not a map table (%d bytes)", maphead.size()));
    maps = gamemaps;
    for (size_t map = 0; map < NUM_MAPS; ++map) map_headers[map] = long_at(maphead, 2 + map * 4);
    // Comes last, because it reads the names out of the new `maps` through the new `map_headers`.
    return read_map_names("GAMEMAPS." + ext);
}

}  // namespace vedezu
