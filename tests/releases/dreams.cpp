/*
 * Builds releases of the game in memory, from parts to finished files. pack_dreams leads: it packs
 * pictures, sounds and maps first, because their start offsets and Huffman dictionaries have to be
 * written into the program image, and compresses that image once it is complete. It also stores
 * checksums of the embedded tables in its own copy of the version data. small_release feeds it
 * generated data, and made_up_dreams keeps one result for either version.
 */
#include "tests/releases/dreams.h"

#include <algorithm>
#include <array>
#include <mutex>
#include <optional>

#include "base/digest.h"
#include "sim/pklite.h"
#include "tests/releases/lzexe_packer.h"
#include "tests/releases/packed_writer.h"
#include "tests/releases/packers.h"

using namespace dreams;

namespace {

// Colours that differ from picture to picture, as planes; a masked one is see-through along its left edge.
Bytes planes(int width, int height, bool masked, int seed) {
    Bytes bytes;
    // Plane -1 puts the mask ahead of the four colour planes. A row's colour is the low four bits
    // of seed + row: seed 3 in row 2 gives 5, so planes 0 and 2 hold 0x7F and the others 0. The
    // top bit of 0x7F stays clear to keep colour out of the masked left pixel.
    for (int plane = masked ? -1 : 0; plane < 4; ++plane)
        for (int i = 0; i < width * height; ++i)
            bytes.push_back(plane < 0 ? uint8_t(i % width ? 0 : 0x80)
                                      : uint8_t((seed + i / width) >> plane & 1 ? 0x7F : 0));
    return bytes;
}

Bytes font() {
    constexpr int HEIGHT = 8, WIDTH = 5;
    ByteWriter out;
    out.u16(HEIGHT);
    // Letter data begins at 770, after 2 bytes of height, 512 of offsets and 256 of widths. Letter
    // 1 thus starts at 778.
    for (int letter = 0; letter < 256; ++letter) out.u16(uint16_t(770 + letter * HEIGHT));
    for (int letter = 0; letter < 256; ++letter) out.u8(WIDTH);
    for (int letter = 0; letter < 256; ++letter)
        for (int y = 0; y < HEIGHT; ++y) out.u8(uint8_t(letter));
    return out.data;
}

std::vector<Chunk> graphics() {
    std::vector<Chunk> chunks(NUMCHUNKS);
    ByteWriter pictures, masked, sprites;
    const auto size = [](ByteWriter &table, int width, int height) {
        table.u16(uint16_t(width)), table.u16(uint16_t(height));
    };
    for (int i = 0; i < NUMPICS; ++i) {
        size(pictures, 1 + i % 3, 8);
        chunks[size_t(STARTPICS + i)] = Chunk(planes(1 + i % 3, 8, false, i));
    }
    for (int i = 0; i < NUMPICM; ++i) {
        size(masked, 2, 4);
        chunks[size_t(STARTPICM + i)] = Chunk(planes(2, 4, true, i));
    }
    for (int i = 0; i < NUMSPRITES; ++i) {
        size(sprites, 2, 10 + i % 8);
        for (const int value : {0, 0, 16, 16, 240, 240, 4}) sprites.u16(uint16_t(value));
        if (i < 200) chunks[size_t(STARTSPRITES + i)] = Chunk(planes(2, 10 + i % 8, true, i));
    }
    chunks[STRUCTPIC] = Chunk(pictures.data), chunks[STRUCTPICM] = Chunk(masked.data);
    chunks[STRUCTSPRITE] = Chunk(sprites.data), chunks[STARTFONT] = Chunk(font());
    chunks[STARTTILE8] = Chunk(planes(1, 8 * NUMTILE8, false, 1), false);
    chunks[STARTTILE8M] = Chunk(planes(1, 8 * NUMTILE8M, true, 1), false);
    for (const int tile : {0, 1, 1080, NUMTILE16 - 1})
        chunks[size_t(STARTTILE16 + tile)] = Chunk(planes(2, 16, false, tile), false);
    for (const int tile : {1, 90}) chunks[size_t(STARTTILE16M + tile)] = Chunk(planes(2, 16, true, tile), false);
    return chunks;
}

std::vector<Chunk> sounds() {
    std::vector<Chunk> chunks;
    for (uint8_t i = 0; i < 28; ++i) chunks.emplace_back(Bytes{2, 0, 0, 0, i, 0, 10, 20});
    for (uint8_t i = 0; i < 28; ++i) chunks.emplace_back(Bytes(24, i));
    for (int i = 0; i < 28; ++i) chunks.emplace_back(Bytes());
    return chunks;
}

std::map<int, MapRecord> levels() {
    std::map<int, MapRecord> levels;
    // The gaps between these numbers exercise the branch of pack_dreams_maps for absent levels.
    for (const int number : {0, 1, 15}) {
        MapRecord &map = levels[number];
        map.width = 30 + number, map.height = 20;
        map.name = "Level " + std::to_string(number);
        for (Words &plane : map.plane) plane.assign(size_t(map.width * map.height), uint16_t(number));
        map.plane[2][5] = 0xABCD;
    }
    return levels;
}

MadeUpDreams small_release(bool later) {
    DreamsParts parts{graphics(), sounds(), levels(), {}, {}, {}, {}};
    for (const std::string name : {"GAMETEXT", "CONTEXT", "STORY"})
        parts.texts[name] = bytes_of(name + " of a made-up release~");
    // Squares of 20 x 20 pixels: x = 45, y = 70 gives (2 + 3) % 16 = 5.
    for (int i = 0; i < 320 * 200; ++i) parts.title.push_back(uint8_t((i % 320 / 20 + i / 320 / 20) % 16));
    return pack_dreams(parts, later);
}

}  // namespace

MadeUpDreams pack_dreams(const DreamsParts &parts, bool later) {
    MadeUpDreams made;
    made.versions = VERSIONS;
    // A reference, so that the checksums written below end up in made.versions and not in the
    // shared VERSIONS.
    DreamsVersion &version = made.versions[later];
    const PackedArchive pictures(parts.pictures), effects(parts.sounds);
    std::vector<Chunk> planes;
    for (const auto &[number, map] : parts.levels)
        for (const Words &plane : map.plane) planes.emplace_back(words_to_bytes(rlew_compress(plane, MAP_TAG)));
    // The dictionary is fitted to the RLEW-packed planes alone, though pack_dreams_maps also codes
    // length words and headers with it.
    made.map_dict = best_code(planes);
    const PackedMaps packed = pack_dreams_maps(parts.levels, made.map_dict, parts.tileinfo);
    made.files[version.graphics] = pictures.file.data, made.files[version.audio] = effects.file.data;
    made.files[version.maps] = packed.gamemaps;

    const auto starts = [](const PackedArchive &archive) {
        ByteWriter out;
        for (const uint32_t start : archive.starts) out.u32(start);
        return out.data;
    };
    std::map<std::string, Bytes> tables = parts.texts;
    tables["EGAHEAD"] = starts(pictures), tables["AUDIOHHD"] = starts(effects), tables["MAPHEAD"] = packed.maphead;
    tables["EGADICT"] = words_to_bytes(pictures.dict), tables["AUDIODCT"] = words_to_bytes(effects.dict);
    tables["MAPDICT"] = words_to_bytes(made.map_dict);
    constexpr size_t FURTHER = 0x4000, LATER_SIZE = 172986;
    made.image.resize(version.image_size ? version.image_size : LATER_SIZE);
    // Written before the tables, which win where the two overlap. The copy checks no bounds, so
    // the data has to end within the image.
    std::ranges::copy(parts.further, made.image.begin() + FURTHER);
    for (EmbeddedTable &table : version.embedded) {
        Bytes bytes = tables[table.name];
        // A name without data gives an empty entry and so a table of spaces; longer data is cut.
        // The checksum is taken after this, over the very bytes that go into the image.
        bytes.resize(table.length, ' ');
        std::ranges::copy(bytes, made.image.begin() + ptrdiff_t(table.at));
        table.crc32 = crc32_of(bytes);
    }
    made.files["VADADIR.EXE"] = pack_dreams_program(made.image, later);
    if (later) made.files["VADADIR.CMP"] = pack_softlib("TITLESCR.LBM", write_ilbm(parts.title, 320, 200, true), true);
    return made;
}

const MadeUpDreams &made_up_dreams(bool later) {
    static std::mutex lock;
    static std::array<std::optional<MadeUpDreams>, 2> made;
    // Held over both test and build, so that parallel callers build a release once. The entry
    // isn't changed afterwards, so the returned reference stays valid when the lock is gone.
    const std::lock_guard guard(lock);
    if (!made[later]) made[later] = small_release(later);
    return *made[later];
}

Bytes pack_dreams_program(const Bytes &image, bool later) {
    if (later) return pack_lzexe(image);
    PackedWriter stream;  // PKLITE without any repeats
    for (const uint8_t byte : image) stream.bits("0").byte(byte);
    ByteWriter exe;
    exe.fill_to(PkLite::DATA_OFFSET);
    exe.bytes(stream.bits("1011100").byte(255).finish());
    return exe.data;
}

PackedMaps pack_dreams_maps(const std::map<int, MapRecord> &levels, const HuffDict &dict, ByteView tileinfo) {
    const HuffCodes codes = huff_codes(dict);
    ByteWriter places, sizes, out;
    out.text("Levels for Tovaglider");
    places.u16(MAP_TAG);
    for (int number = 0; number < DreamsData::NUM_MAPS; ++number) {
        const auto found = levels.find(number);
        if (found == levels.end()) {
            // Absent levels still take a place, as both tables are indexed by level number.
            places.u32(0xFFFFFFFF), sizes.u8(0);
            continue;
        }
        const MapRecord &map = found->second;
        ByteWriter starts, lengths;
        for (const Words &plane : map.plane) {
            Words words = rlew_compress(plane, MAP_TAG);
            // The unpacked size in bytes goes in front: a plane of 31 x 20 cells puts 1240 here.
            // It is a 16-bit word, so a plane may have at most 32767 cells.
            words.insert(words.begin(), uint16_t(plane.size() * 2));
            const Bytes packed = huff_compress(words_to_bytes(words), codes);
            // The start is noted before the plane is written. The length includes the 2 bytes of
            // the size word ahead of the Huffman data, so 50 packed bytes are listed as 52.
            starts.u32(uint32_t(out.data.size())), lengths.u16(uint16_t(packed.size() + 2));
            out.u16(uint16_t(words.size() * 2)), out.bytes(packed);
        }
        ByteWriter header = starts;
        header.bytes(lengths.data);
        // Three planes take 12 bytes of starts and 6 of lengths, the dimensions 4, which leaves 16
        // of the 38 for the name.
        header.u16(uint16_t(map.width)), header.u16(uint16_t(map.height)), header.text(map.name), header.fill_to(38);
        const Bytes packed = huff_compress(header.data, codes);
        // The packed header's size is kept in a single byte, so it must stay below 256.
        places.u32(uint32_t(out.data.size())), sizes.u8(uint8_t(packed.size()));
        out.bytes(packed);
    }
    places.bytes(sizes.data);
    places.bytes(tileinfo), places.fill_to(502 + 2 * NUMTILE16 + 7 * NUMTILE16M);
    return {places.data, out.data};
}

Bytes pack_softlib(const std::string &name, ByteView file, bool lzh) {
    const Bytes data = lzh ? pack_lzh(file) : Bytes(file.begin(), file.end());
    ByteWriter out;
    out.text("SLIB"), out.u16(2), out.u16(1);
    out.text(name), out.fill_to(8 + 16);
    // The 10 covers the chunk header before the data: CUNK, a 32-bit size and a 16-bit method.
    out.u32(0), out.u32(uint32_t(data.size() + 10)), out.u32(uint32_t(file.size())), out.u16(0);
    out.text("CUNK"), out.u32(uint32_t(file.size())), out.u16(lzh ? 2 : 0);
    out.bytes(data);
    return out.data;
}

Bytes write_ilbm(ByteView pixels, int w, int h, bool packed) {
    // Rows fill whole 16-bit words: 20 pixels need 3 bytes and take 4.
    const int bytes = (w + 7) / 8, even = (bytes + 1) / 2 * 2;
    ByteWriter body;
    for (int y = 0; y < h; ++y)
        for (int plane = 0; plane < 4; ++plane) {
            Bytes row(size_t(even), 0);
            for (int x = 0; x < w; ++x)
                if (pixels[size_t(y * w + x)] >> plane & 1) row[size_t(x / 8)] |= uint8_t(0x80 >> x % 8);
            // Runs end with the row of a plane. A run of 5 is written as 1 - 5 = -4, or 0xFC, and
            // then the byte. The count reaches as far as 128 repeats, which rows of up to 1024
            // pixels can't exceed.
            for (size_t at = 0; at < row.size() && packed;) {
                size_t run = 1;
                while (at + run < row.size() && row[at + run] == row[at]) ++run;
                body.u8(uint8_t(1 - int(run))), body.u8(row[at]);  // a single byte is a copy of 1
                at += run;
            }
            if (!packed) body.bytes(row);
        }
    ByteWriter out;
    // Counts what follows this field: ILBM 4, BMHD 8 + 20, NAME 8 + 1 and a filler, BODY 8 and its
    // data. The body is made of pairs or of even rows, so its length is even and needs no filler.
    out.text("FORM"), out.u32_big(uint32_t(4 + 28 + 10 + 8 + body.data.size())), out.text("ILBM");
    out.text("BMHD"), out.u32_big(20);
    for (const int value : {w, h, 0, 0}) out.u16_big(uint16_t(value));
    for (const int value : {4, 0, int(packed), 0}) out.u8(uint8_t(value));
    out.fill_to(12 + 8 + 20);
    out.text("NAME"), out.u32_big(1), out.text("x"), out.u8(0);  // an odd length is filled up
    out.text("BODY"), out.u32_big(uint32_t(body.data.size())), out.bytes(body.data);
    return out.data;
}
