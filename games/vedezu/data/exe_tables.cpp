#include "games/vedezu/data/exe_tables.h"

#include <algorithm>

#include "base/digest.h"
#include "base/log.h"
#include "base/text.h"
#include "games/formats/table_search.h"
#include "sim/lzexe.h"

namespace vedezu {

std::vector<KnownExe> KNOWN_EXES = {{.sha256 = "050dadf0c1902fcf9c7288e2a704057bd5ec2159388d3900a0f13ab326b134a3",
                                     .name = "Zuvu 6 v1.0 EGA (ZUVU6C.EXE, 104,938 bytes)",
                                     .image_size = 254768,
                                     .graph_head = 129824,
                                     .graph_head_len = 16683,
                                     .graph_dict = 220434,
                                     .map_head = 146512,
                                     .strings = {{"ck_str_levelEntryText:8", 122272},
                                                 {"ck6_str_getPasscard", 201142},
                                                 {"ck6_str_grabbiterHungry", 203702},
                                                 {"ck_str_godModeOn", 195927},
                                                 {"ck_str_godModeOff", 195914},
                                                 {"ck_str_jumpCheatOn", 195951},
                                                 {"ck_str_jumpCheatOff", 195965}}}};

static constexpr int MAP_HEADER_BYTES = 38, MOST_TILES = 512;
static constexpr int TILES8 = 108, TILES8M = 36;  // in all three games

bool ExeTables::find(ByteView exe, ChunkArchive &graphics, ChunkArchive &sounds, ByteView gamemaps, ErrorText error) {
    image = LzExe::unpack(exe, error);
    if (image.empty()) return false;
    const std::string digest = sha256(exe);
    const auto known = std::ranges::find(KNOWN_EXES, digest, &KnownExe::sha256);
    if (known != KNOWN_EXES.end()) use_known(*known, graphics);

    if (graphics.starts.empty() && !find_offsets(graphics, 3))
        return fail(error, "holds no table of graphics that fits EGAGRAPH -- another version of the game");
    if (maphead.empty() && !find_maphead(gamemaps))
        return fail(error, "holds no table of maps that fits GAMEMAPS -- another version of the game");
    if (!find_offsets(sounds, 4))
        return fail(error, "holds no table of sounds that fits AUDIO -- another version of the game");
    const size_t sounds_at = behind.back() - sounds.starts.size() * 4;
    if (!find_dictionaries(graphics, sounds)) return fail(error, "holds no Huffman code that fits the game's files");
    if (!find_graphics_info(graphics)) return fail(error, "the pictures in EGAGRAPH can't be told apart");
    if (!find_tiles(graphics, gamemaps)) return fail(error, "holds no table of what the tiles do");
    if (!find_audio_info(sounds, sounds_at)) return fail(error, "sounds and songs in AUDIO can't be told apart");
    return true;
}

void ExeTables::use_known(const KnownExe &build, ChunkArchive &graphics) {
    const auto fits = [&](size_t at, size_t size) { return at <= image.size() && size <= image.size() - at; };
    if (image.size() != build.image_size || !fits(build.graph_head, build.graph_head_len) ||
        !fits(build.map_head, MAPHEAD_BYTES) || !fits(build.graph_dict, DICTIONARY_BYTES)) {
        log_line(text_format("%s unpacked to %d bytes, not %d", build.name, image.size(), build.image_size));
        return;
    }
    for (size_t at = build.graph_head; at + 3 <= build.graph_head + build.graph_head_len; at += 3) {
        const int32_t start = word_at(image, at) | image[at + 2] << 16;
        graphics.starts.push_back(start == 0xFFFFFF ? -1 : start);
    }
    if (graphics.starts.empty() || graphics.starts.back() != int32_t(graphics.file.size())) graphics.starts.clear();
    behind = {build.graph_head + build.graph_head_len, build.map_head + MAPHEAD_BYTES};
    const auto part = [&](size_t at, size_t size) { return ByteView(image).subspan(at, size); };
    graphics.dict = huff_dict(part(build.graph_dict, DICTIONARY_BYTES));
    const ByteView maps = part(build.map_head, MAPHEAD_BYTES);
    maphead.assign(maps.begin(), maps.end());
    for (const auto &[name, at] : build.strings)
        if (at < image.size()) {
            const std::string text = text_of(part(at, std::min<size_t>(image.size() - at, 1024)));
            strings.emplace_back(name, text.substr(0, text.find('\0')));
        }
}

bool ExeTables::find_offsets(ChunkArchive &archive, size_t entry_bytes) {
    size_t end = 0;
    if (!find_chunk_starts(image, archive, entry_bytes, &end)) return false;
    behind.push_back(end);
    return true;
}

bool ExeTables::is_map_header(ByteView gamemaps, uint32_t offset) {
    if (uint64_t(offset) + MAP_HEADER_BYTES > gamemaps.size()) return false;
    for (size_t plane = 0; plane < 3; ++plane)
        if (uint64_t(long_at(gamemaps, offset + plane * 4)) + word_at(gamemaps, offset + 12 + plane * 2) >
            gamemaps.size())
            return false;
    const int width = word_at(gamemaps, offset + 18), height = word_at(gamemaps, offset + 20);
    return width > 0 && height > 0 && width <= MOST_TILES && height <= MOST_TILES;
}

bool ExeTables::find_maphead(ByteView gamemaps) {
    for (size_t at = 0; at + MAPHEAD_BYTES <= image.size(); ++at) {
        if (word_at(image, at) != MAP_TAG) continue;
        int maps = 0;
        bool good = true;
        for (size_t entry = at + 2; good && entry < at + MAPHEAD_BYTES; entry += 4) {
            const uint32_t offset = long_at(image, entry);
            const bool empty = offset == 0 || offset == 0xFFFFFFFF;
            good = empty || is_map_header(gamemaps, offset);
            maps += !empty;
        }
        if (!good || maps == 0) continue;
        maphead.assign(image.begin() + ptrdiff_t(at), image.begin() + ptrdiff_t(at + MAPHEAD_BYTES));
        behind.insert(behind.begin(), at + MAPHEAD_BYTES);
        return true;
    }
    return false;
}

bool ExeTables::find_dictionaries(ChunkArchive &graphics, ChunkArchive &sounds) {
    std::vector<HuffDict> found;
    for (const size_t at : find_dictionary_places(image)) {
        found.push_back(huff_dict(ByteView(image).subspan(at)));
        behind.push_back(at + DICTIONARY_BYTES);
    }
    return choose_dictionary(graphics, found) && choose_dictionary(sounds, found);
}

// ---- Kinds of graphics

// The first chunks are the sizes of pictures, masked pictures and sprites. Fonts follow, then the pictures themselves:
// where a whole row of chunks is as long as the sizes ask for. One in ten may be longer than it needs, or damaged.
bool ExeTables::find_graphics_info(const ChunkArchive &graphics) {
    const Bytes sizes[] = {graphics.expand(0), graphics.expand(1), graphics.expand(2)};
    gfx.hdrBitmaps = 0, gfx.hdrMasked = 1, gfx.hdrSprites = 2;
    gfx.numBitmaps = uint16_t(sizes[0].size() / 4), gfx.numMasked = uint16_t(sizes[1].size() / 4);
    gfx.numSprites = uint16_t(sizes[2].size() / 18);
    const auto pictures_from = [&](int first, ByteView table, int count, size_t planes) {
        int there = 0, fit = 0;
        for (int i = 0; i < count; ++i) {
            if (graphics.start(first + i) < 0) continue;
            const size_t at = size_t(i) * 4;
            const int64_t wanted = int64_t(word_at(table, at)) * word_at(table, at + 2) * int64_t(planes);
            fit += graphics.own_length(first + i) == wanted;
            ++there;
        }
        return there > 0 && there * 2 >= count && fit * 10 >= there * 9;
    };
    for (int first = 3; first + gfx.numBitmaps + gfx.numMasked + gfx.numSprites < graphics.count(); ++first) {
        if (!pictures_from(first, sizes[0], gfx.numBitmaps, 4)) continue;
        const int masked = first + gfx.numBitmaps, sprites = masked + gfx.numMasked;
        if (!pictures_from(masked, sizes[1], gfx.numMasked, 5)) continue;
        gfx.offBitmaps = uint16_t(first), gfx.offMasked = uint16_t(masked), gfx.offSprites = uint16_t(sprites);
        gfx.offTiles8 = uint16_t(sprites + gfx.numSprites);
        return true;
    }
    return false;
}

// Behind the sprites: all small tiles in one chunk, the masked ones in another, then a chunk for each large tile, plain
// ones before masked ones, then texts and the like. Where a kind ends among tiles that don't exist, the table of what
// tiles do has to tell: it must have an entry for each.
bool ExeTables::find_tiles(const ChunkArchive &graphics, ByteView gamemaps) {
    const HuffCodes codes = huff_codes(graphics.dict);
    gfx.offTiles8m = uint16_t(gfx.offTiles8 + 1), gfx.offTiles16 = uint16_t(gfx.offTiles8 + 2);
    gfx.numTiles8 = TILES8, gfx.numTiles8m = TILES8M;
    if (!holds(graphics, codes, gfx.offTiles8, 0, 32 * TILES8) ||
        !holds(graphics, codes, gfx.offTiles8m, 0, 40 * TILES8M))
        return false;
    int last_plain = gfx.offTiles16 - 1, first_masked = -1, last_masked = -1, others = graphics.count();
    int there = 0, damaged = 0;
    for (int chunk = gfx.offTiles16; chunk < graphics.count(); ++chunk) {
        if (graphics.start(chunk) < 0) continue;
        ++there;
        if (first_masked < 0 && holds(graphics, codes, chunk, 0, 128)) {
            last_plain = chunk;
        } else if (holds(graphics, codes, chunk, 0, 160)) {
            if (first_masked < 0) first_masked = chunk;
            last_masked = chunk;
        } else if (holds(graphics, codes, chunk, ChunkArchive::FIELD, graphics.own_length(chunk))) {
            others = chunk;
            break;
        } else {
            ++damaged;  // a tile that ends early; where many do, much of the file is lost
        }
    }
    if (first_masked < 0 || damaged * 10 > there) return false;
    const std::pair masked_from(last_plain + 1, first_masked), masked_to(last_masked + 1, others);
    const auto settle = [&](int plain, int masked) {
        gfx.numTiles16 = uint16_t(plain), gfx.numTiles16m = uint16_t(masked);
        gfx.offTiles16m = uint16_t(gfx.offTiles16 + plain);
        gfx.offTiles32 = gfx.offTiles32m = gfx.offBinaries = uint16_t(gfx.offTiles16m + masked);
        gfx.numBinaries = uint16_t(graphics.count() - gfx.offBinaries);
    };
    const auto lies_in = [](int border, std::pair<int, int> range) {
        return range.first <= border && border <= range.second;
    };
    for (const std::vector<int32_t> &list : lists) {  // one that agrees in all else knows where the kinds end
        const auto is_word = [](int32_t number) { return number == uint16_t(number); };
        if (list.size() != gfx.numbers().size() || !std::ranges::all_of(list, is_word)) continue;
        settle(list[2], list[3]);
        const int from = gfx.offTiles16m, to = gfx.offTiles32;
        if (std::ranges::equal(list, gfx.numbers()) && lies_in(from, masked_from) && lies_in(to, masked_to) &&
            find_tileinfo({from, from}, {to, to}, gamemaps))
            return true;
    }
    if (!find_tileinfo(masked_from, masked_to, gamemaps)) return false;
    settle(gfx.numTiles16, gfx.numTiles16m);
    return true;
}

// What a masked tile's places in the levels say: 1 when the info plane mostly has a word there, -1 when it mostly has none.
static std::vector<int> votes_of_levels(ByteView maphead, ByteView gamemaps) {
    std::vector<int> votes(0x10000);
    for (size_t entry = 2; entry + 4 <= maphead.size(); entry += 4) {
        const uint32_t header = long_at(maphead, entry);
        const auto level =
            header && ExeTables::is_map_header(gamemaps, header) ? read_map(gamemaps, header) : std::nullopt;
        for (size_t cell = 0; level && cell < level->plane[1].size(); ++cell)
            votes[level->plane[1][cell]] += level->plane[2][cell] ? 1 : -1;
    }
    for (int &vote : votes) vote = std::clamp(vote, -1, 1);
    return votes;
}

// Of tiles that have a time, those whose steps don't lead back to them.
static int broken_animations(ByteView steps, ByteView times) {
    constexpr int LONGEST = 20;
    int broken = 0;
    for (size_t first = 0; first < steps.size(); ++first) {
        if (!times[first]) continue;
        size_t tile = first;
        int step = 0;
        do tile += size_t(int8_t(steps[tile]));
        while (tile != first && tile < steps.size() && ++step <= LONGEST);
        broken += tile != first || !steps[first];
    }
    return broken;
}

// How many bytes before a place are strange to the tables of tiles, or common in them: most places are ruled out by that.
struct Tally {
    int strange_edges = 0, solid_edges = 0, strange_kinds = 0, kinds = 0;
};

static constexpr int LAST_KIND = 34;

static std::vector<Tally> tally_of(ByteView image) {
    std::vector<Tally> tallies(image.size() + 1);
    for (size_t at = 0; at < image.size(); ++at) {
        const uint8_t value = image[at];
        Tally &next = tallies[at + 1] = tallies[at];
        next.strange_edges += value > 57 || (value > 15 && value % 8 != 1);
        next.solid_edges += value == 1;
        next.strange_kinds += (value & 127) > LAST_KIND;
        next.kinds += value != 0;
    }
    return tallies;
}

// How well the bytes there fit as the 9 tables of what tiles do, a byte a tile: edges and kinds that the games have,
// animations that go round, and a word in the levels for each switch and gem holder, which says what it works on. None: not
// at all.
static std::optional<int> fit_as_tileinfo(ByteView image, const std::vector<Tally> &tallies, size_t at, int plain,
                                          int masked, const std::vector<int> &votes) {
    constexpr int FIRST_SWITCH = 5, LAST_HOLDER = 10, BRIDGE_SWITCH = 15;
    const size_t back = size_t(plain), fore = size_t(masked);
    const auto place = [&](size_t number) { return at + 2 * back + number * fore; };
    const auto count = [&](size_t first, size_t end, int Tally::*what) {
        return tallies[place(end)].*what - tallies[place(first)].*what;
    };
    const int strange = count(0, 4, &Tally::strange_edges) + count(5, 6, &Tally::strange_kinds);
    if (strange * 50 > masked || count(0, 1, &Tally::solid_edges) < 4 || count(1, 4, &Tally::solid_edges) < 4 ||
        count(5, 6, &Tally::kinds) < 4)
        return std::nullopt;
    const auto table = [&](size_t number) { return image.subspan(place(number), fore); };
    int agree = 0;
    for (size_t tile = 0; tile < fore; ++tile) {
        const int kind = table(5)[tile] & 127;
        if ((kind >= FIRST_SWITCH && kind <= LAST_HOLDER) || kind == BRIDGE_SWITCH) agree += votes[tile];
    }
    return agree - strange - broken_animations(image.subspan(at + back, back), image.subspan(at, back)) -
           broken_animations(table(4), table(6));
}

bool ExeTables::find_tileinfo(std::pair<int, int> masked_from, std::pair<int, int> masked_to, ByteView gamemaps) {
    constexpr int ROW = 18, MANY = 5000;  // the games' tiles fill whole rows
    const std::vector<int> votes = votes_of_levels(maphead, gamemaps);
    const std::vector<Tally> tallies = tally_of(image);
    const int first = gfx.offTiles16;
    const int64_t choices =
        int64_t(masked_from.second - masked_from.first + 1) * (masked_to.second - masked_to.first + 1);
    const int step = choices > MANY ? ROW : 1;
    const auto rounded = [step](int count) { return (std::max(count, 0) + step - 1) / step * step; };
    std::optional<std::pair<int, int>> best;  // how well it fits, then which of both kinds fill whole rows
    const auto look_at = [&](size_t at) {
        for (int plain = rounded(masked_from.first - first); plain <= masked_from.second - first; plain += step)
            for (int masked = rounded(masked_to.first - first - plain); masked <= masked_to.second - first - plain;
                 masked += step) {
                const size_t size = size_t(2 * plain + 7 * masked);
                if (at + size > image.size()) continue;
                const std::optional<int> fit = fit_as_tileinfo(image, tallies, at, plain, masked, votes);
                const std::pair rank(fit.value_or(0), (plain % ROW == 0) + (masked % ROW == 0));
                if (!fit || (best && rank <= *best)) continue;
                best = rank;
                gfx.numTiles16 = uint16_t(plain), gfx.numTiles16m = uint16_t(masked);
                tileinfo.assign(image.begin() + ptrdiff_t(at), image.begin() + ptrdiff_t(at + size));
            }
    };
    // A table begins on 16 bytes, as most do, or at once; of two places that fit equally well the first one counts.
    for (const size_t at : behind) look_at((at + 15) / 16 * 16), look_at(at);
    const bool elsewhere = !best;
    for (size_t at = 0; elsewhere && at < image.size(); at += 16) look_at(at);
    return best.has_value();
}

// ---- Kinds of sounds

// What a chunk may be: it has room for all that it says it plays. More may follow, which nobody hears.
enum Sound : unsigned { NONE = 1, SPEAKER = 2, ADLIB = 4, SONG = 8 };

static unsigned kinds_of(const ChunkArchive &sounds, int chunk) {
    if (sounds.stored_length(chunk) <= ChunkArchive::FIELD) return NONE | SPEAKER | ADLIB | SONG;
    const Bytes head = sounds.expand(chunk, ChunkArchive::FIELD, 4);
    if (head.size() < 4) return 0;
    const int64_t size = sounds.own_length(chunk), notes = long_at(head, 0), song = word_at(head, 0);
    if (size > int64_t(ChunkArchive::LARGEST)) return 0;
    return (size >= notes + 6 ? SPEAKER : 0u) | (size >= notes + 23 ? ADLIB : 0u) | (size >= song + 2 ? SONG : 0u);
}

// So many sounds for the speaker, as many for the AdLib, as many that nobody plays, then the songs. Those in the middle are
// empty, and the largest number that fits is it. Where one of them isn't, it is the smallest, or songs would pass for sounds.
bool ExeTables::count_sounds(const ChunkArchive &sounds, bool empty_ones) {
    std::vector<unsigned> kinds;
    for (int chunk = 0; chunk < sounds.count(); ++chunk) kinds.push_back(kinds_of(sounds, chunk));
    const auto all = [&](size_t from, size_t to, unsigned kind) {
        return std::all_of(kinds.begin() + ptrdiff_t(from), kinds.begin() + ptrdiff_t(to),
                           [&](unsigned one) { return (one & kind) != 0; });
    };
    const size_t most = kinds.size() / 3;
    for (size_t i = 0; i < most; ++i) {
        const size_t count = empty_ones ? most - i : i + 1;
        if (!all(0, count, SPEAKER) || !all(count, 2 * count, ADLIB)) continue;
        // One song may be damaged. Where more are, or pass for sounds that nobody plays, much of the file is lost.
        const auto damaged = [](unsigned one) { return !(one & SONG); };
        if (std::ranges::count_if(std::span(kinds).subspan(2 * count), damaged) > 1) continue;
        // Where all are empty, nothing tells that they are the AdLib's.
        if (empty_ones ? !all(2 * count, 3 * count, NONE) : all(count, 2 * count, NONE)) continue;
        const auto number = [](size_t value) { return uint16_t(value); };
        aud = {number(kinds.size() - 3 * count),
               number(count),
               number(3 * count),
               0,
               number(count),
               number(2 * count),
               number(3 * count)};
        return true;
    }
    return false;
}

bool ExeTables::find_audio_info(ChunkArchive &sounds, size_t table) {
    if (count_sounds(sounds, true)) return true;
    if (table >= 4 && long_at(image, table - 4) == 0) {  // an empty first sound begins at 0, as the second one does
        sounds.starts.insert(sounds.starts.begin(), 0);
        if (count_sounds(sounds, true)) return true;
        sounds.starts.erase(sounds.starts.begin());
    }
    return count_sounds(sounds, false);
}

}  // namespace vedezu
