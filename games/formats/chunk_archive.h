// An archive of packed chunks, as the graphics and the sounds of Zuvu 4-6 and Dere Zavazo come: one after another in a
// file, in one Huffman code. What its sizes and sprites are is told by tables in its first chunks.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "base/files.h"
#include "games/formats/asset_stage.h"
#include "games/formats/packed_data.h"

struct ChunkArchive {
    static constexpr size_t LARGEST = 0x100000;  // bytes of an expanded chunk

    Bytes file;
    std::vector<int32_t> starts;  // by chunk; -1: there is none. The last one is the file's end
    HuffDict dict{};

    int count() const { return starts.empty() ? 0 : int(starts.size()) - 1; }
    int start(int chunk) const { return chunk < 0 || chunk >= count() ? -1 : starts[size_t(chunk)]; }
    int stored_length(int chunk) const;  // 0 when there is none

    // Most chunks begin with their expanded length; tiles have none.
    static constexpr int FIELD = 4;
    int64_t own_length(int chunk) const;  // -1 when there is no room for one

    // `length` bytes of a chunk, of which `skip` bytes stand before the packed ones.
    Bytes expand(int chunk, int skip, size_t length, ErrorText error = nullptr) const;
    // As long as the chunk says itself, but no longer than its packed bytes can make it.
    Bytes expand(int chunk, ErrorText error = nullptr) const;
};

struct PictureSize {
    uint16_t width = 0, height = 0;  // bytes of 8 pixels, rows
};

struct SpriteInfo {
    uint16_t width = 0, height = 0;          // bytes of 8 pixels, rows
    int16_t originX = 0, originY = 0;        // map units (1/16 pixel), here and below: where the picture begins
    int16_t xl = 0, yl = 0, xh = 0, yh = 0;  // the hit box
    uint16_t shifts = 1;                     // copies to be made for places between two bytes: 1, 2 or 4

    int64_t bytes() const { return int64_t(width) * height * 5; }  // the mask and four planes
};

std::vector<PictureSize> read_picture_sizes(ByteView table, int count);
std::vector<SpriteInfo> read_sprite_infos(ByteView table, int count);

// A chunk's planes as a picture; a masked one has its mask before them. Empty when they are too short.
ImageRecord picture_of_planes(ByteView planes, int width, int height, bool masked);

// A font chunk: the letters' heights, places, widths and rows.
struct FontRecord {
    int height = 0;
    std::array<uint8_t, 256> widths{};
    std::array<Bytes, 256> glyphs;  // width x height, 1 = ink
};
std::optional<FontRecord> read_font(ByteView chunk);  // none: it isn't one

// Of a chunk of 8 x 8 tiles, one after the other; empty when it ends before that one.
ImageRecord small_tile_of(ByteView chunk, int number, bool masked);

// A level of either family. Its planes are runs of equal words inside of what packs them, behind a length that nobody
// needs.
struct MapRecord {
    int width = 0, height = 0;  // tiles
    std::string name;
    std::array<Words, 3> plane;  // background, foreground, info; row by row

    bool read_plane(size_t number, ByteView runs, uint16_t tag, ErrorText error);  // of a map whose size is known
};
