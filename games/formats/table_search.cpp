/*
 * Finds tables in a program's image by their shape, trying each offset. Chunk starts go straight
 * into the archive; dictionary places are only offsets, which the caller reads into HuffDicts.
 * choose_dictionary then puts each of these into the archive and keeps the one that suits most
 * sample chunks, so the starts must be there first.
 */
#include "games/formats/table_search.h"

#include <algorithm>
#include <bitset>

bool find_chunk_starts(ByteView image, ChunkArchive &archive, size_t entry_bytes, size_t *behind) {
    // Chunks that don't exist have all bits set.
    const uint32_t size = uint32_t(archive.file.size()), none = entry_bytes == 3 ? 0xFFFFFF : 0xFFFFFFFF;
    const auto entry = [&](size_t at) {
        return entry_bytes == 3 ? uint32_t(word_at(image, at) | image[at + 2] << 16) : long_at(image, at);
    };
    size_t first = 0, last = 0;  // of the longest such run
    // The walk goes back from a number equal to the file's size until it meets a 0. With 100
    // bytes, the row 0, 40, none, 100 gives the starts 0, 40, -1, 100.
    for (size_t end = 0; end + entry_bytes <= image.size(); ++end) {
        if (entry(end) != size) continue;
        size_t at = end;
        for (uint32_t next = size; at >= entry_bytes && entry(at) != 0; at -= entry_bytes) {
            // A missing chunk leaves `next` as it is, so the numbers on both sides of it are still
            // compared.
            const uint32_t before = entry(at - entry_bytes);
            if (before != none && before > next) break;
            if (before != none) next = before;
        }
        if (entry(at) == 0 && end - at > last - first) first = at, last = end;
    }
    if (first == last) return false;
    archive.starts.clear();
    for (size_t at = first; at <= last; at += entry_bytes)
        archive.starts.push_back(entry(at) == none ? -1 : int32_t(entry(at)));
    if (behind) *behind = last + entry_bytes;
    return true;
}

// 255 nodes that form one tree: each byte, and each node but the root, has exactly one link that leads to it.
static bool is_dictionary(ByteView bytes) {
    // Two links for each of 255 nodes. The root would be 254 + 256 = 510, so 510 different links
    // below that reach all 256 bytes and the other 254 nodes.
    constexpr size_t LINKS = 510;
    std::bitset<LINKS> led_to;
    for (size_t link = 0; link < LINKS; ++link) {
        const uint16_t to = word_at(bytes, link * 2);
        if (to >= LINKS || led_to[to]) return false;
        led_to.set(to);
    }
    return std::ranges::none_of(huff_codes(huff_dict(bytes)), &std::vector<bool>::empty);  // no ring beside the tree
}

std::vector<size_t> find_dictionary_places(ByteView image) {
    std::vector<size_t> places;
    for (size_t at = 0; at + DICTIONARY_BYTES - 4 <= image.size(); ++at)
        if (word_at(image, at) < 510 && word_at(image, at + 2) < 510 && is_dictionary(image.subspan(at)))
            places.push_back(at);
    return places;
}

// Counts the bits that the expanded bytes take in `codes`, which must be those of archive.dict. 20
// bits fill 3 bytes, so 3 or 4 stored ones pass with a `spare` of 1.
bool holds(const ChunkArchive &archive, const HuffCodes &codes, int chunk, int skip, int64_t length, int spare) {
    const int stored = archive.stored_length(chunk) - skip;
    if (stored <= 0 || length <= 0 || length > int64_t(ChunkArchive::LARGEST)) return false;
    if (size_t(length) > size_t(stored) * 8) return false;  // a byte takes a bit or more
    const Bytes bytes = archive.expand(chunk, skip, size_t(length));
    size_t bits = 0;
    for (const uint8_t byte : bytes) bits += codes[byte].size();
    const int used = int((bits + 7) / 8);
    return !bytes.empty() && used <= stored && used + spare >= stored;
}

static int chunks_that_fit(const ChunkArchive &archive) {
    constexpr int ENOUGH = 12;
    const HuffCodes codes = huff_codes(archive.dict);
    int tried = 0, fit = 0;
    for (int chunk = 0; chunk < archive.count() && tried < ENOUGH; ++chunk) {
        if (archive.stored_length(chunk) <= ChunkArchive::FIELD) continue;
        ++tried;
        fit += holds(archive, codes, chunk, ChunkArchive::FIELD, archive.own_length(chunk));
    }
    // More than half must fit: 7 of 12 count as 7, but 6 as 0.
    return fit * 2 > tried ? fit : 0;
}

bool choose_dictionary(ChunkArchive &archive, const std::vector<HuffDict> &dictionaries) {
    HuffDict best = archive.dict;
    int most = best == HuffDict{} ? 0 : chunks_that_fit(archive);
    for (const HuffDict &dict : dictionaries) {
        archive.dict = dict;
        if (const int fit = chunks_that_fit(archive); fit > most) most = fit, best = dict;
    }
    // The trials overwrote archive.dict, so this also restores its own dictionary when no other
    // did better.
    archive.dict = best;
    return most > 0;
}
