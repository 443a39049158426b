// The tables and texts that the program carries: cut out where this release has them and proved by their checksums. One
// that is different there is looked for by its shape, since a wrong number of ours mustn't refuse a genuine copy.
#include <algorithm>

#include "base/digest.h"
#include "base/log.h"
#include "base/text.h"
#include "games/dreams/data/dreams_data.h"
#include "games/formats/table_search.h"

namespace dreams {

// Tells in the log that a search stood in for the checksum, so that an unknown copy of the program
// can be recognised from it.
static void log_found(const std::string &name) {
    log_line(text_format("VADADIR.EXE: found by its shape, not by its checksum: %s", name));
}

// There are two ways to fail. Without an entry, or with one that runs past the image, nothing
// comes back; with a wrong checksum the bytes come back all the same and only `why` is filled.
// Callers therefore have to look at `why`, which must be empty beforehand, since success leaves it
// alone.
std::optional<Bytes> DreamsData::cut(const std::string &name, std::string *why) const {
    const auto table = std::ranges::find(version.embedded, name, &EmbeddedTable::name);
    // The sum is made in 64 bits, so that a large place and length can't wrap round to a small
    // number and pass.
    if (table == version.embedded.end() || uint64_t(table->at) + table->length > image.size()) {
        *why = text_format("VADADIR.EXE: %s lies past the end of the unpacked program", name);
        return std::nullopt;
    }
    const ByteView bytes = ByteView(image).subspan(table->at, table->length);
    if (crc32_of(bytes) != table->crc32)
        *why = text_format("VADADIR.EXE: its %s is not Dere Zavazo %s's (another version of the program?)", name,
                           version.name);
    return Bytes(bytes.begin(), bytes.end());
}

// Sounds are so short that several codes seem to fit. Those for the speaker, which come first, tell their length twice.
static bool choose_sound_dictionary(ChunkArchive &sounds, const std::vector<HuffDict> &dictionaries) {
    constexpr int FOR_THE_SPEAKER = 28;
    // An expanded sound starts with its length less these 6 bytes: one of 20 bytes has to begin
    // with the number 14.
    constexpr size_t HEAD = 6;
    for (const HuffDict &dict : dictionaries) {
        sounds.dict = dict;
        int there = 0, good = 0;
        for (int chunk = 0; chunk < FOR_THE_SPEAKER; ++chunk) {
            const Bytes sound = sounds.expand(chunk);
            // A chunk no longer than its own length field holds no sound, and doesn't count for or
            // against a dictionary.
            there += sounds.stored_length(chunk) > ChunkArchive::FIELD;
            good += sound.size() >= HEAD && long_at(sound, 0) == sound.size() - HEAD;
        }
        // More than half must fit: of 10 sounds that are there, 6 are enough and 5 are not. The
        // dictionary that passes stays set in the archive.
        if (good * 2 > there) return true;
    }
    return false;
}

// Where an archive's chunks begin, and behind the last one its end.
bool DreamsData::read_starts(const char *name, ChunkArchive &archive, int count) {
    std::string why;
    const auto table = cut(name, &why);
    archive.starts.clear();
    if (why.empty()) {
        // One number more than there are chunks, for the end: 84 sounds take 85 x 4 = 340 bytes.
        const size_t wanted = size_t(count + 1) * 4;
        if (table->size() != wanted)
            return fail(text_format("VADADIR.EXE: %s is %d bytes, want %d", name, table->size(), wanted));
        for (size_t at = 0; at < wanted; at += 4) archive.starts.push_back(int32_t(long_at(*table, at)));
        return true;
    }
    // The bytes that failed their checksum are not used here; the whole image is searched instead.
    // If that gives no table of the right count, the reason from `cut` is what gets reported.
    if (!find_chunk_starts(image, archive, 4) || archive.count() != count) return fail(why);
    log_found(name);
    return true;
}

// The order matters: a dictionary is chosen by expanding chunks on trial, so the archives' starts
// have to be known first. The tables must be found or the release is refused, while the texts at
// the end can't make it fail.
bool DreamsData::read_tables() {
    constexpr int SOUNDS = 84;
    if (!read_starts("EGAHEAD", graphics, NUMCHUNKS) || !read_starts("AUDIOHHD", sounds, SOUNDS)) return false;
    // The last start is the end of the file, so a graphics file of any other size doesn't belong
    // to this program.
    if (const int end = graphics.starts.back(); end != int64_t(graphics.file.size()))
        return fail(text_format("%s: %d bytes, but the program's header ends it at %d -- another version of the game",
                                version.graphics, graphics.file.size(), end));
    // The last entry may be negative instead of an end; the size of the file takes its place, so
    // that the last sound has something to end at.
    if (sounds.starts.back() < 0) sounds.starts.back() = int32_t(sounds.file.size());

    std::vector<HuffDict> others;  // all that the program has, once one is needed
    const auto all_dictionaries = [&]() -> const std::vector<HuffDict> & {
        if (others.empty())
            for (const size_t at : find_dictionary_places(image))
                others.push_back(huff_dict(ByteView(image).subspan(at)));
        return others;
    };
    const struct {
        const char *name;
        ChunkArchive &archive;
        bool (*choose)(ChunkArchive &archive, const std::vector<HuffDict> &dictionaries);
    } archives[] = {{"EGADICT", graphics, choose_dictionary}, {"AUDIODCT", sounds, choose_sound_dictionary}};
    // A proven dictionary is used as it is. Otherwise the archive's own way of choosing tries all
    // those in the image.
    for (const auto &[name, archive, choose] : archives) {
        std::string why;
        const auto table = cut(name, &why);
        archive.dict = why.empty() ? huff_dict(*table) : HuffDict{};
        if (why.empty()) continue;
        if (!choose(archive, all_dictionaries())) return fail(why);
        log_found(name);
    }

    std::string why_dict, why_head;
    const auto dict = cut("MAPDICT", &why_dict), head = cut("MAPHEAD", &why_head);
    // A wrong size is refused here only if the checksum was right. With a wrong checksum the table
    // is searched for anyway.
    if (head && head->size() != MAPHEAD_BYTES && why_head.empty())
        return fail(text_format("VADADIR.EXE: MAPHEAD is %d bytes, want %d", head->size(), MAPHEAD_BYTES));
    // An empty `maphead` tells `find_maps` to look for the table itself.
    maphead = why_head.empty() ? *head : Bytes();
    if (why_dict.empty()) map_dict = huff_dict(*dict);
    if (!why_dict.empty() || !why_head.empty()) {
        // What is proven stays fixed: a good dictionary is the only one tried, and a good table of
        // headers is the only one tested.
        if (!find_maps(why_dict.empty() ? std::vector<HuffDict>{map_dict} : all_dictionaries()))
            return fail(why_dict.empty() ? why_head : why_dict);
        log_found(why_dict.empty() ? "MAPHEAD" : why_head.empty() ? "MAPDICT" : "MAPDICT and MAPHEAD");
    }
    read_texts();
    return true;
}

// The table of map headers, if it isn't known yet, and the dictionary that expands most of these to sound ones.
bool DreamsData::find_maps(const std::vector<HuffDict> &dictionaries) {
    std::vector<Bytes> heads;
    if (!maphead.empty()) heads.push_back(maphead);
    // Tries each byte of the image as the table's beginning, as nothing is known of its alignment.
    // A table that is known already ends the loop before it starts.
    for (size_t at = 0; maphead.empty() && at + MAPHEAD_BYTES <= image.size(); ++at) {
        const ByteView table = ByteView(image).subspan(at, MAPHEAD_BYTES);
        int there = 0;
        bool good = true;
        // The first map that doesn't lie inside the maps file rules the place out. One that names
        // no maps at all is no table either, hence the count.
        for (int map = 0; good && map < NUM_MAPS; ++map)
            if (is_there(table, map)) good = inside(table, map, maps), ++there;
        if (good && there > 0) heads.emplace_back(table.begin(), table.end());
    }
    int most = 0;
    // Each pair of table and dictionary is judged by how many maps it makes readable. Of equal
    // ones the first stays, and if none reads a single map, both members keep what they had.
    for (const Bytes &head : heads)
        for (const HuffDict &dict : dictionaries)
            if (const int count = readable_maps(head, maps, dict); count > most)
                most = count, maphead = head, map_dict = dict;
    return most > 0;
}

// A text ends in "~", with nothing but blanks behind it.
static bool is_text(ByteView bytes) {
    const auto end = std::ranges::find(bytes, uint8_t('~'));
    const auto blank = [](uint8_t c) { return c == 0 || c == '\n' || c == '\r' || c == 26 || c == ' '; };
    const auto printable = [](uint8_t c) { return (c >= ' ' && c < 127) || c == '\n' || c == '\r' || c == '\t'; };
    // Only what stands before the first "~" has to be printable. Behind it zeros, line ends,
    // spaces and 26, the end mark of DOS text files, are allowed.
    return end != bytes.end() && std::all_of(bytes.begin(), end, printable) && std::all_of(end + 1, bytes.end(), blank);
}

// 80 x 25 pairs of a character and its colours.
static bool is_text_screen(ByteView bytes) {
    constexpr size_t CELLS = 80 * 25;
    size_t readable = 0;
    // Looks at the characters only, which are the even bytes; the colours between them may be
    // anything.
    for (size_t at = 0; at + 1 < bytes.size(); at += 2) readable += bytes[at] >= ' ';
    // Nine tenths of 2000 cells, so 1800 of them, must hold a character from the space upwards.
    return bytes.size() >= CELLS * 2 && readable >= CELLS * 9 / 10;
}

// Texts are not needed to play, so nothing here refuses a release. One with a wrong checksum is
// logged and still taken if it has the right shape; otherwise it stays empty.
void DreamsData::read_texts() {
    const struct {
        const char *name;
        Bytes &text;
        bool (*is_one)(ByteView);
    } texts[] = {{"GAMETEXT", game_text, is_text},
                 {"CONTEXT", context_text, is_text},
                 {"STORY", story_text, is_text},
                 {"PIRACY", piracy_screen, is_text_screen}};
    for (const auto &[name, text, is_one] : texts) {
        text.clear();
        // A text that the release doesn't list, as PIRACY in e193, is passed over without a line
        // in the log.
        if (std::ranges::find(version.embedded, name, &EmbeddedTable::name) == version.embedded.end()) continue;
        std::string why;
        auto bytes = cut(name, &why);
        if (!why.empty()) log_line(why);
        if (bytes && (why.empty() || is_one(*bytes))) text = std::move(*bytes);
    }
    pages = find_pages(image, version.id == "e193");
}

}  // namespace dreams
