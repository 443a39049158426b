// The whole set anew, with what the files that were read carried beside the maps.
#include <algorithm>

#include "base/text.h"
#include "maker/maker_games.h"
#include "maker/ted_maps.h"

// Sets the error and gives empty bytes, which write_planes' caller takes for failure; a header
// that was written is never empty.
static Bytes nothing(std::string &error, const std::string &why) {
    error = why;
    return {};
}

// Goes through the slots in order and appends each map's planes, its header and what stood behind
// it, while the places are noted in a table of their own. Maps that stood in another order in the
// archive that was read therefore move, and their places are made anew. Any failure gives up the
// whole set.
std::optional<LevelFiles> TedMaps::write() {
    error.clear();
    if (has_dictionary() && dict == HuffDict{})
        return fail(&error, "no map dictionary to pack Dreams maps with"), std::nullopt;
    const HuffCodes codes = huff_codes(dict);
    ByteWriter places, sizes, archive;
    places.u16(rle_tag);
    archive.bytes(prelude.empty() ? bytes_of(SIGNATURE) : prelude);
    for (int slot = 0; slot < NUM_MAPS; ++slot) {
        const std::optional<ZuvuLevel> &level = maps[size_t(slot)];
        if (!level) {
            // An empty slot still takes its place and its size, or the entries of later maps would
            // move to other slots.
            places.u32(0), sizes.u8(0);
            continue;
        }
        Bytes header = write_planes(*level, slot, codes, archive);
        if (header.empty()) return std::nullopt;
        if (has_dictionary()) {
            // The place of the header is its packed one, and readers need the packed length from
            // the table, so it has to fit a byte.
            header = huff_compress(header, codes);
            if (header.empty())
                fail(&error, text_format("map %d: the map dictionary cannot pack its header", slot));
            else if (header.size() > UINT8_MAX)
                fail(&error, text_format("map %d: its header packs to %d bytes, more than MAPHEAD's byte can say", slot,
                                         header.size()));
            if (!error.empty()) return std::nullopt;
        }
        // Taken before the header is appended, so that the place points at its first byte.
        places.u32(uint32_t(archive.data.size())), sizes.u8(uint8_t(header.size()));
        archive.bytes(header);
        // Kept bytes win even when there are none of them; the default is only for maps that
        // weren't read from an archive.
        archive.bytes(level->keep.after ? *level->keep.after : bytes_of(has_dictionary() ? "" : MAP_END));
    }
    // The sizes follow all 100 places, at 2 + 100 * 4 = 402, which is SIZES_AT.
    if (has_dictionary()) places.bytes(sizes.data);
    places.bytes(head_tail);
    return LevelFiles{{}, std::move(places.data), std::move(archive.data), label, dict};
}

// Gives the header that belongs behind them.
Bytes TedMaps::write_planes(const ZuvuLevel &level, int slot, const HuffCodes &codes, ByteWriter &archive) {
    const int64_t cells = int64_t(level.width) * level.height;
    if (level.width < 1 || level.height < 1)
        return nothing(error, text_format("map %d: %dx%d has no cells", slot, level.width, level.height));
    if (cells > MOST_CELLS)
        return nothing(error, text_format("map %d: %dx%d is larger than a map plane can be (at most %d cells)", slot,
                                          level.width, level.height, MOST_CELLS));
    if (level.plane_count() != PLANES)
        return nothing(error, text_format("map %d: %d planes, not %d", slot, level.plane_count(), PLANES));
    ByteWriter header, lengths;
    for (int plane = 0; plane < PLANES; ++plane) {
        const std::string what = text_format("map %d plane %d", slot, plane);
        const Words &words = level.plane[size_t(plane)];
        if (int64_t(words.size()) != cells)
            return nothing(error, text_format("%s: %d words, not %d", what, words.size(), cells));
        Words runs = rlew_compress(words, rle_tag);
        // In front of the runs goes the plane's size in bytes before the runs were made: 2000 for
        // 1000 cells. It is packed along with them.
        runs.insert(runs.begin(), uint16_t(cells * 2));
        // Too many runs can't even be counted by the packings, so they are refused first.
        size_t stored = runs.size() * 2;
        Bytes packed;
        if (stored <= UINT16_MAX) {
            packed = has_dictionary() ? huff_compress(words_to_bytes(runs), codes) : backref_compress(runs);
            if (packed.empty()) return nothing(error, what + ": the map dictionary cannot pack it");
            // The 2 more bytes are the unpacked length word that is written ahead of the packed
            // ones.
            stored = packed.size() + 2;
        }
        if (stored > UINT16_MAX)
            return nothing(error,
                           text_format("%s: packs to %d bytes, more than its 16-bit length can say", what, stored));
        // The place is noted before the plane is appended, and the length counts the word in
        // front, as read_map expects.
        header.u32(uint32_t(archive.data.size())), lengths.u16(uint16_t(stored));
        // This length is that of the runs, with their leading size word, not of the cells: it is
        // what the first expansion has to give.
        archive.u16(uint16_t(runs.size() * 2)), archive.bytes(packed);
    }
    // Three places (12 bytes), three lengths (6), width and height (4) and the name (16) make the
    // 38 bytes of a header. read_map relies on this order.
    header.bytes(lengths.data);
    header.u16(uint16_t(level.width)), header.u16(uint16_t(level.height));
    header.bytes(_name_field(level));
    return header.data;
}

// While the name is the one that was read, also what its file had behind the zero.
Bytes TedMaps::_name_field(const ZuvuLevel &level) {
    if (const auto &kept = level.keep.name_field; kept && kept->size() == NAME_BYTES && ascii_z(*kept) == level.name)
        return *kept;
    Bytes name;
    for (const char letter : level.name) {
        const uint8_t byte = uint8_t(letter);
        // Only the first byte of a longer character gives a '?': C3 A4 becomes one '?', since A4
        // >> 6 is 2.
        const bool goes_on = byte >> 6 == 2;  // within a character of UTF-8
        if (!goes_on) name.push_back(byte < 128 ? byte : '?');
    }
    // Pads with zeros or cuts at 16 bytes. A name of 16 letters or more has no zero behind it.
    name.resize(NAME_BYTES);
    return name;
}
