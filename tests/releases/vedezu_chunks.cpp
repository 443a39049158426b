/*
 * Turns drawings and tile descriptions into the byte layouts that the archives and the program
 * carry. Pictures, sprites and tiles are split into bit planes by one shared function, while fonts
 * and sliding words are built as tables of offsets followed by their data. The functions keep no
 * state between calls, but some must agree on counts: the tables of tile properties have to be as
 * long as the list of tile pictures.
 */
#include "tests/releases/vedezu_chunks.h"

#include <algorithm>
#include <array>

#include "base/text.h"

Bytes planes_of(const Drawing &drawing, bool masked) {
    ByteWriter planes;
    if (masked) planes.bytes(drawing.plane(Drawing::MASK));
    for (int bit = 0; bit < 4; ++bit) planes.bytes(drawing.plane(bit));
    return planes.data;
}

// Nine values of 16 bits, the 18 bytes a sprite that the caller's padding counts on. Places are in
// sixteenths of a pixel. The right and bottom edges are the last pixel inside, so 1 is added: with
// x at 0, left 2 and right 13 give 32 and 224.
void add_sprite_size(ByteWriter &table, const SpriteArt &sprite) {
    for (const int value : {(sprite.drawing.w + 7) / 8, sprite.drawing.h, sprite.x * 16, sprite.y * 16,
                            (sprite.x + sprite.left) * 16, (sprite.y + sprite.top) * 16,
                            (sprite.x + sprite.right + 1) * 16, (sprite.y + sprite.bottom + 1) * 16, sprite.shifts})
        table.u16(uint16_t(value));
}

Bytes small_tiles(const ArtBook &art, int first, int count, bool masked) {
    Bytes all;
    for (int i = 0; i < count; ++i) {
        Drawing tile(8, 8, masked ? CLEAR : 0);
        tile.draw(art.font[size_t(first + i)], 0, 0);
        const Bytes planes = planes_of(tile, masked);
        all.insert(all.end(), planes.begin(), planes.end());
    }
    return all;
}

std::vector<Drawing> tile_pictures(const ArtBook &art, bool back) {
    // A tile needs at least one number, or there is no highest to read. Number 0 starts as a blank
    // picture; other numbers that nobody drew keep a width of 0, by which add_tiles knows them.
    int last = 0;
    for (const TileArt &tile : art.tiles)
        if (tile.back == back) last = std::max(last, *std::ranges::max_element(tile.numbers));
    std::vector<Drawing> pictures(size_t(last) + 1);
    pictures[0] = Drawing(16, 16, back ? 0 : CLEAR);
    for (const TileArt &tile : art.tiles)
        for (size_t i = 0; tile.back == back && i < tile.numbers.size(); ++i)
            pictures[size_t(tile.numbers[i])] = tile.images[i];
    return pictures;
}

// Both counts must exceed the highest number of their layer, since the tables are written without
// a check.
Bytes tile_information(const ArtBook &art, size_t back_tiles, size_t tiles) {
    std::array<Bytes, 2> back;
    std::array<Bytes, 7> front;
    for (Bytes &table : back) table.resize(back_tiles);
    for (Bytes &table : front) table.resize(tiles);
    for (const TileArt &tile : art.tiles)
        for (size_t i = 0; i < tile.numbers.size(); ++i) {
            const size_t at = size_t(tile.numbers[i]);
            const bool last = tile.frames > 1 && int(i) == tile.frames - 1;
            // Steps lead from a tile's number to the next one shown. Four frames get 1, 1, 1 and
            // -3, the last being stored as 253, so the frames must have consecutive numbers. A
            // tile that isn't animated uses its link instead.
            const int step = tile.frames > 1 ? (last ? 1 - tile.frames : 1) : tile.link;
            if (tile.back) {
                back[0][at] = uint8_t(tile.time), back[1][at] = uint8_t(step);
                continue;
            }
            // The shift binds before the bar, so hides becomes bit 7 above the kind.
            const int values[] = {tile.floor_of(i), tile.east, tile.south, tile.west, step, tile.kind | tile.hides << 7,
                                  tile.time};
            for (size_t table = 0; table < 7; ++table) front[table][at] = uint8_t(values[table]);
        }
    Bytes all;
    for (const Bytes &table : back) all.insert(all.end(), table.begin(), table.end());
    for (const Bytes &table : front) all.insert(all.end(), table.begin(), table.end());
    return all;
}

// Letters as wide as they are drawn, with a pixel between them.
Bytes font_chunk(const ArtBook &art, int height, int above) {
    std::vector<Drawing> letters = art.font;
    // Copies of the digits at 129 to 138, after the cursor at 128.
    for (int digit = 0; digit < 10; ++digit) letters[size_t(129 + digit)] = art.font[size_t('0' + digit)];
    Drawing &cursor = letters[128] = Drawing(8, height);  // of typed lines
    for (int y = 0; y < height; ++y) cursor.set(0, y, 1);
    ByteWriter shapes, widths;
    ByteWriter out;
    out.u16(uint16_t(height));
    for (const Drawing &letter : letters) {
        // A letter without a drawn pixel keeps these values, so its rows come out empty and it
        // gets a width of 4.
        int left = 8, right = -1;
        for (int y = 0; y < letter.h; ++y)
            for (int x = 0; x < letter.w; ++x)
                if (letter.get(x, y) != CLEAR) left = std::min(left, x), right = std::max(right, x);
        // 770 is 2 bytes of height, 256 offsets of 2 and 256 widths of 1, so the font must have
        // 256 letters. At height 8, letter 65 starts at 770 + 520 = 1290.
        out.u16(uint16_t(770 + shapes.data.size()));
        // Pixels 1 to 5 make a width of 6 with the gap; a full 8 would make 9 and is held to 8, as
        // a row is one byte.
        widths.u8(right < 0 ? 4 : uint8_t(std::min(right - left + 2, 8)));
        for (int y = 0; y < height; ++y) {
            uint8_t row = 0;
            for (int x = left; x <= right; ++x)
                if (letter.get(x, y - above) != CLEAR) row |= uint8_t(0x80 >> (x - left));
            shapes.u8(row);
        }
    }
    out.bytes(widths.data), out.bytes(shapes.data);
    return out.data;
}

// The story has its letters elsewhere.
Bytes story_font(const ArtBook &art) {
    // Capitals lie at 32 to 57, small letters at 58 to 83 and the seven signs from 84 to 90.
    ArtBook story;
    for (int letter = 0; letter < 26; ++letter) {
        story.font[size_t(32 + letter)] = art.font[size_t('A' + letter)];
        story.font[size_t(58 + letter)] = art.font[size_t('a' + letter)];
    }
    int at = 84;
    for (const char sign : {'.', ',', '-', '"', ' ', '!', '\''}) story.font[size_t(at++)] = art.font[size_t(sign)];
    return font_chunk(story, 8);
}

// 200 rows, each as lengths of clear and drawn pixels in turn. Without a drawing of that name the letters themselves
// are enlarged.
Bytes sliding_word(const ArtBook &art, const std::string &name, const std::string &word) {
    // Eight rows of a letter times 25 fill the 200. A word of five letters is 5 * 8 * 16 = 640
    // pixels wide.
    constexpr int ROWS = 200, WIDE = 16, HIGH = 25;
    Drawing picture;
    if (const Drawing *drawn = art.find(name)) {
        picture = *drawn;
    } else {
        picture = Drawing(int(word.size()) * 8 * WIDE, ROWS);
        for (int y = 0; y < ROWS; ++y)
            for (int x = 0; x < picture.w; ++x) {
                const Drawing &letter = art.font[uint8_t(word[size_t(x / 8 / WIDE)])];
                if (letter.get(x / WIDE % 8, y / HIGH) != CLEAR) picture.set(x, y, 15);
            }
    }
    ByteWriter rows, out;
    out.u16(0), out.u16(uint16_t(picture.w));
    for (int y = 0; y < ROWS; ++y) {
        // The first row starts at byte 404, after two values and 200 offsets.
        out.u16(uint16_t(4 + 2 * ROWS + int(rows.data.size())));
        // Each row starts with a clear run, which is 0 long if its first pixel is drawn. Three
        // clear pixels and two drawn ones give 3, 2 and the end mark.
        for (int x = 0, drawn = 0; x < picture.w; drawn ^= 1) {
            const int from = x;
            while (x < picture.w && (picture.get(x, y) != CLEAR) == (drawn != 0)) ++x;
            rows.u16(uint16_t(x - from));
        }
        rows.u16(0xFFFF);
    }
    out.bytes(rows.data);
    return out.data;
}

// The stars of an explosion: places across, speeds, places down, speeds, in 1/128 pixels. They fly from the middle.
Bytes flying_stars() {
    constexpr int STARS = 4000, PIXEL = 128;
    std::array<ByteWriter, 4> columns;
    // A fixed start gives the same stars on each run.
    uint32_t lot = 5;
    const auto next = [&](int below) {
        lot = lot * 1664525u + 1013904223u;
        return int((lot >> 8) % uint32_t(below));
    };
    for (int i = 0; i < STARS; ++i) {
        // Speed grows with the distance and keeps its sign, so stars move outwards: 10 to the
        // right at speed 5 starts at 170 * 128 = 21760 and moves by 50. The largest product, 119 *
        // 15 = 1785, fits 16 bits.
        const int x = next(120) - next(120), y = next(60) - next(60), speed = 4 + next(12);
        columns[0].u16(uint16_t((160 + x) * PIXEL)), columns[1].i16(int16_t(x * speed));
        columns[2].u16(uint16_t((100 + y) * PIXEL)), columns[3].i16(int16_t(y * speed));
    }
    Bytes all;
    for (const ByteWriter &column : columns) all.insert(all.end(), column.data.begin(), column.data.end());
    return all;
}
