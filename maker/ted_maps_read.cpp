/*
 * Unpacks a set of maps from the table and the archive into one optional level a slot. The table
 * gives the place of each map's header, the header gives the places and lengths of its three
 * planes, and each plane is expanded twice: first the Huffman or back-reference packing, then the
 * runs marked by the table's tag. The first failure ends the reading with its reason in `error`.
 * Once all maps are read, the bytes around them are cut out of the archive and kept for the
 * writer, which can then put them back.
 */
#include <algorithm>

#include "base/text.h"
#include "maker/ted_maps.h"

bool TedMaps::read(const LevelFiles &files) {
    error.clear();
    maps.fill(std::nullopt);
    prelude.clear(), head_tail.clear();
    label = files.maps_name.empty() ? "GAMEMAPS" : files.maps_name;
    dict = files.dict;

    const ByteView table = files.maphead, archive = files.gamemaps;
    if (table.size() < table_bytes())
        return fail(&error,
                    text_format("%s: MAPHEAD is %d bytes, want at least %d", label, table.size(), table_bytes()));
    if (has_dictionary() && dict == HuffDict{})
        return fail(&error, text_format("%s: no map dictionary to expand Dreams maps with", label));
    rle_tag = word_at(table, 0);

    // What follows the table's own part is kept as it is, since the writer appends it again.
    head_tail.assign(table.begin() + ptrdiff_t(table_bytes()), table.end());

    // Dere Zavazo takes whatever would lie in the archive's signature for no map.
    constexpr uint32_t NO_MAP = 0xFFFFFFFF;
    const uint32_t lowest = has_dictionary() ? 8 : 1;
    std::vector<Span> spans;
    for (int slot = 0; slot < NUM_MAPS; ++slot) {
        const uint32_t at = long_at(table, PLACES_AT + size_t(slot) * 4);
        if (at < lowest || at == NO_MAP) continue;
        const size_t stored = has_dictionary() ? table[SIZES_AT + size_t(slot)] : HEADER_BYTES;
        // The sum is taken in 64 bits, so a place near the top of the 32-bit range can't wrap
        // round and pass.
        if (uint64_t(at) + stored > archive.size())
            return fail(&error, text_format("%s: map %d's header at %d lies past the end of the %d-byte file", label,
                                            slot, at, archive.size()));
        std::string reason;
        const Bytes header = has_dictionary() ? huff_expand(archive, at, stored, HEADER_BYTES, dict, &reason)
                                              : Bytes(archive.begin() + at, archive.begin() + at + HEADER_BYTES);
        if (!reason.empty()) return fail(&error, text_format("%s map %d header: %s", label, slot, reason));
        // A failure here also skips keep_between, so the slots read before it have no
        // `keep.after`.
        if (!read_map(archive, slot, header)) return false;
        Span &span = spans.emplace_back(Span{at, at + stored, slot});
        // The span ends behind the header and starts at the lowest of its planes. With planes at
        // 8, 500 and 700 and a 38-byte header at 900 it is 8 to 938. Its planes were checked
        // against the archive's size in read_map.
        for (size_t plane = 0; plane < PLANES; ++plane)
            span.start = std::min<size_t>(span.start, long_at(header, plane * 4));
    }
    keep_between(archive, std::move(spans));
    return true;
}

bool TedMaps::read_map(ByteView archive, int slot, ByteView header) {
    MapRecord map;
    map.width = word_at(header, 18), map.height = word_at(header, 20);
    // A plane's bytes must fit 16 bits, which leaves at most 32767 cells: 181x181 passes, 182x181
    // doesn't.
    if (map.width == 0 || map.height == 0 || int64_t(map.width) * map.height * 2 > UINT16_MAX)
        return fail(&error, text_format("%s: map %d is %dx%d", label, slot, map.width, map.height));
    for (size_t plane = 0; plane < PLANES; ++plane) {
        const std::string what = text_format("%s map %d plane %d", label, slot, plane);
        const uint32_t at = long_at(header, plane * 4);
        const size_t stored = word_at(header, 12 + plane * 2);
        // The first word of a stored plane is the length of its expanded runs. Fewer than 2 bytes
        // couldn't hold it, and `stored - 2` below would wrap.
        if (stored < 2 || uint64_t(at) + stored > archive.size())
            return fail(&error, text_format("%s: %d bytes at %d lie past the end", what, stored, at));
        // As in the games, only the Huffman code stops where its plane should end.
        const size_t length = word_at(archive, at);
        std::string reason;
        const Bytes runs = has_dictionary() ? huff_expand(archive, at + 2, stored - 2, length, dict, &reason)
                                            : backref_expand(archive.subspan(at + 2), length, &reason);
        if (!reason.empty() || !map.read_plane(plane, runs, rle_tag, &reason))
            return fail(&error, text_format("%s: %s", what, reason));
    }
    const ByteView name = header.subspan(NAME_AT, NAME_BYTES);
    // The slot is filled only after all three planes were read, so a map that fails leaves it
    // empty.
    ZuvuLevel &level = maps[size_t(slot)].emplace();
    level.family = family, level.number = slot;
    level.width = map.width, level.height = map.height, level.name = ascii_z(name);
    level.plane.assign(std::make_move_iterator(map.plane.begin()), std::make_move_iterator(map.plane.end()));
    level.keep.name_field = Bytes(name.begin(), name.end());
    return true;
}

// What stands before, between and behind the maps.
void TedMaps::keep_between(ByteView archive, std::vector<Span> spans) {
    // Slots needn't follow the order of the archive, but a gap lies between neighbours there, so
    // the spans are sorted by start.
    std::ranges::stable_sort(spans, {}, &Span::start);
    const auto part = [&](size_t from, size_t to) {
        // Where spans overlap, `to` lies before `from`; the larger of the two then makes the part
        // empty.
        return Bytes(archive.begin() + ptrdiff_t(from), archive.begin() + ptrdiff_t(std::max(from, to)));
    };
    // Without a map the whole archive becomes the prelude.
    prelude = part(0, spans.empty() ? archive.size() : spans.front().start);
    for (size_t i = 0; i < spans.size(); ++i)
        maps[size_t(spans[i].slot)]->keep.after =
            part(spans[i].end, i + 1 < spans.size() ? spans[i + 1].start : archive.size());
}

int TedMaps::map_count() const {
    return int(std::ranges::count_if(maps, [](const auto &map) { return map.has_value(); }));
}

std::string TedMaps::ascii_z(ByteView bytes) {
    std::string text = text_of(bytes);
    // Without a zero, find gives npos, the largest size, and the text keeps its length, as with a
    // name that fills all 16 bytes.
    text.resize(std::min(text.size(), text.find('\0')));
    std::ranges::replace_if(
        text, [](char letter) { return uint8_t(letter) >= 128; }, '?');
    return text;
}
