/*
 * Finds packed chunks in the archive, expands them, and reads expanded bytes as size tables,
 * sprites, pictures, fonts and map planes. A chunk's place comes from starts, its packed size from
 * the next place, and its expanded length from the caller or its own first bytes; huff_expand then
 * does the work. The readers take plain bytes and know nothing of the archive. A chunk that
 * doesn't exist expands to nothing without a message.
 */
#include "games/formats/chunk_archive.h"

#include "base/text.h"

// With starts of 0, 100, -1 and 250, chunk 1 takes 250 - 100 = 150 bytes, as the missing chunk 2
// is stepped over.
int ChunkArchive::stored_length(int chunk) const {
    const int from = start(chunk);
    if (from < 0) return 0;
    size_t next = size_t(chunk) + 1;
    while (starts[next] < 0) ++next;  // the last one always has a place
    return starts[next] - from;
}

int64_t ChunkArchive::own_length(int chunk) const {
    const int from = start(chunk);
    return from < 0 || size_t(from) + FIELD > file.size() ? -1 : int64_t(long_at(file, size_t(from)));
}

Bytes ChunkArchive::expand(int chunk, int skip, size_t length, ErrorText error) const {
    const int from = start(chunk);
    if (from < 0) return {};
    if (length > LARGEST) {
        fail(error, text_format("claims %d bytes; not a compatible version", length));
        return {};
    }
    return huff_expand(file, size_t(from + skip), size_t(std::max(stored_length(chunk) - skip, 0)), length, dict,
                       error);
}

Bytes ChunkArchive::expand(int chunk, ErrorText error) const {
    if (start(chunk) < 0) return {};
    const int64_t length = own_length(chunk);
    if (length < 0) {
        fail(error, "its length lies past the end of the file");
        return {};
    }
    if (length > int64_t(LARGEST)) return expand(chunk, FIELD, size_t(length), error);  // which refuses it
    // A byte takes a bit or more. What a damaged length claims beyond that would fill a game's memory with zeros.
    const size_t at = size_t(start(chunk)) + FIELD;
    // own_length has made sure that the field lies inside the file, so the subtraction can't wrap.
    // With 10 packed bytes, a claim of 1000 is cut to 80.
    const size_t packed = std::min(size_t(std::max(stored_length(chunk) - FIELD, 0)), file.size() - at);
    return huff_expand(file, at, packed, std::min(size_t(length), packed * 8), dict, error);
}

std::vector<PictureSize> read_picture_sizes(ByteView table, int count) {
    std::vector<PictureSize> sizes;
    ByteReader in(table);
    for (int i = 0; i < count; ++i) {
        PictureSize &size = sizes.emplace_back();
        size.width = in.u16(), size.height = in.u16();
    }
    return sizes;
}

std::vector<SpriteInfo> read_sprite_infos(ByteView table, int count) {
    std::vector<SpriteInfo> sprites;
    ByteReader in(table);
    for (int i = 0; i < count; ++i) {
        SpriteInfo &sprite = sprites.emplace_back();
        sprite.width = in.u16(), sprite.height = in.u16();
        // The order of this list is the order in the table: 18 bytes a sprite, of which these six
        // take 12.
        for (int16_t *value : {&sprite.originX, &sprite.originY, &sprite.xl, &sprite.yl, &sprite.xh, &sprite.yh})
            *value = in.i16();
        sprite.shifts = in.u16();
    }
    return sprites;
}

ImageRecord picture_of_planes(ByteView planes, int width, int height, bool masked) {
    const size_t stride = size_t(width) * size_t(height);
    // A plane takes width x height bytes: 2 x 16 needs 128 for four planes, or 160 with the mask.
    if (planes.empty() || planes.size() < stride * (masked ? 5 : 4)) return {};
    if (masked) return AssetStage::decode_masked(planes, width, height);
    ImageRecord image;
    image.w = width * 8, image.h = height;
    image.pixels = unplane(planes, stride, width, height);
    image.cover.assign(image.pixels.size(), 1);
    return image;
}

std::optional<FontRecord> read_font(ByteView chunk) {
    constexpr size_t PLACES_AT = 2, WIDTHS_AT = 514, HEAD = 770;
    constexpr int HIGHEST = 200;  // a screen
    FontRecord font;
    // A chunk too short for its tables keeps height 0 and is turned away by the next check, before
    // widths or places are read.
    if (chunk.size() >= HEAD) font.height = word_at(chunk, 0);
    if (font.height < 1 || font.height > HIGHEST) return std::nullopt;
    for (size_t letter = 0; letter < 256; ++letter) {
        const int width = font.widths[letter] = chunk[WIDTHS_AT + letter];
        const size_t place = word_at(chunk, PLACES_AT + letter * 2), row_bytes = size_t(width + 7) / 8;
        for (int y = 0; y < font.height; ++y)
            for (int x = 0; x < width; ++x) {
                // Places count from the chunk's start. In a letter 9 wide each row takes 2 bytes,
                // and pixel 8 is the top bit of the second.
                const size_t at = place + size_t(y) * row_bytes + size_t(x / 8);
                font.glyphs[letter].push_back(at < chunk.size() ? chunk[at] >> (7 - x % 8) & 1 : 0);
            }
    }
    return font;
}

ImageRecord small_tile_of(ByteView chunk, int number, bool masked) {
    const size_t bytes = masked ? 40 : 32, at = size_t(number) * bytes;
    return number < 0 || at + bytes > chunk.size() ? ImageRecord()
                                                   : picture_of_planes(chunk.subspan(at, bytes), 1, 8, masked);
}

bool MapRecord::read_plane(size_t number, ByteView runs, uint16_t tag, ErrorText error) {
    if (runs.size() < 2) return fail(error, "is empty");
    std::string reason;
    const size_t length = size_t(width) * size_t(height) * 2;
    // rlew_expand leaves reason empty when it succeeds. When it fails it returns no bytes, so the
    // plane ends up empty and not half filled.
    plane[number] = bytes_to_words(rlew_expand(runs.subspan(2), length, tag, &reason));
    return reason.empty() || fail(error, reason);
}
