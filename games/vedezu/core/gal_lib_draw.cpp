// The release's pictures, tiles, sprites and letters on the screen surface; lines and bars.
#include "games/formats/font_chunk.h"
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// A number outside the table gets a default entry. It is static, so the returned reference stays
// valid.
template <class Entry>
static const Entry &entry_of(const std::vector<Entry> &table, int number) {
    static const Entry NONE;
    return number >= 0 && size_t(number) < table.size() ? table[size_t(number)] : NONE;
}

// These three take a number within their table, not a chunk, so callers subtract the first chunk
// of the kind.
const PictureSize &GalLib::VH_GetBitmapTableEntry(int bitmap) const { return entry_of(data->bitmap_table, bitmap); }

const PictureSize &GalLib::VH_GetMaskedBitmapTableEntry(int bitmap) const {
    return entry_of(data->masked_table, bitmap);
}

const SpriteInfo &GalLib::VH_GetSpriteTableEntry(int sprite) const { return entry_of(data->sprite_table, sprite); }

void GalLib::VH_Plot(int x, int y, int colour) { VL_ScreenRect(x, y, 1, 1, colour); }

// Both ends belong to the line: from 3 to 7 is five pixels. VH_VLine counts the same way.
void GalLib::VH_HLine(int x1, int x2, int y, int colour) { VL_ScreenRect(x1, y, x2 - x1 + 1, 1, colour); }

void GalLib::VH_VLine(int y1, int y2, int x, int colour) { VL_ScreenRect(x, y1, 1, y2 - y1 + 1, colour); }

void GalLib::VH_Bar(int x, int y, int w, int h, int colour) { VL_ScreenRect(x, y, w, h, colour); }

// ---- Pictures

// A part of a chunk; nothing when the chunk doesn't hold it, and then nothing is drawn.
static ByteView part_of(const ShiftedSprite &chunk, int64_t at, int64_t length) {
    // A negative tile number gives a negative start and is caught here, before the conversion to
    // unsigned.
    if (at < 0 || at + length > int64_t(chunk.data.size())) return {};
    return ByteView(chunk.data).subspan(size_t(at), size_t(length));
}

void GalLib::VH_DrawTile8(int x, int y, int tile) {
    const ChunkPtr tiles = CA_GetGrChunk(ca_gfxInfoE.offTiles8);
    // Eight rows of one byte in four planes make 32 bytes, so tile 2 begins at byte 64.
    VL_UnmaskedToScreen(part_of(*tiles, tile * 32, 32), x, y, 8, 8);
}

void GalLib::VH_DrawTile8M(int x, int y, int tile) {
    const ChunkPtr tiles = CA_GetGrChunk(ca_gfxInfoE.offTiles8m);
    // The mask adds a fifth plane of 8 bytes, so tile 2 begins at byte 80.
    VL_MaskedBlitToScreen(part_of(*tiles, tile * 40, 40), x, y, 8, 8);
}

void GalLib::VH_DrawBitmap(int x, int y, int chunk) {
    const PictureSize &size = VH_GetBitmapTableEntry(chunk - ca_gfxInfoE.offBitmaps);
    // The picture moves left to a multiple of 8, so x = 13 draws at 8. The table gives widths in
    // bytes, hence the 8. The temporary chunk pointer lives until the call returns.
    VL_UnmaskedToScreen(CA_GetGrChunk(chunk)->data, x & ~7, y, size.width * 8, size.height);
}

void GalLib::VH_DrawMaskedBitmap(int x, int y, int chunk) {
    const PictureSize &size = VH_GetMaskedBitmapTableEntry(chunk - ca_gfxInfoE.offMasked);
    VL_MaskedBlitToScreen(CA_GetGrChunk(chunk)->data, x & ~7, y, size.width * 8, size.height);
}

// On the next even pixel to the left.
void GalLib::VH_DrawSprite(int x, int y, int chunk) { VH_DrawShiftedSprite(x & ~7, y, chunk, (x & 7) / 2); }

// Each shift is a ready copy of the sprite, two pixels further right than the one before. For x =
// 13 VH_DrawSprite passes 8 and shift 2, which shows the sprite at 12.
void GalLib::VH_DrawShiftedSprite(int x, int y, int chunk, int shift) {
    const ChunkPtr sprite = CA_GetGrChunk(chunk);
    // The width in bytes depends on the shift, while the height is the same for all four. `shift &
    // 3` keeps the index within them.
    const int w = sprite->width[size_t(shift & 3)], h = VH_GetSpriteTableEntry(chunk - ca_gfxInfoE.offSprites).height;
    // One mask plane and four colour planes, each of w * h bytes.
    VL_MaskedBlitToScreen(part_of(*sprite, sprite->start[size_t(shift & 3)], w * h * 5), x, y, w * 8, h);
}

void GalLib::VH_DrawShiftedSpriteMask(int x, int y, int chunk, int shift, int colour) {
    const ChunkPtr sprite = CA_GetGrChunk(chunk);
    const int w = sprite->width[size_t(shift & 3)], h = VH_GetSpriteTableEntry(chunk - ca_gfxInfoE.offSprites).height;
    // Only the first plane, the mask, is used: the sprite's shape is filled with one colour, and
    // the surface stays where the mask has a 1.
    VL_1bppInvBlitToScreen(part_of(*sprite, sprite->start[size_t(shift & 3)], w * h), x, y, w * 8, h, colour);
}

// ---- Letters

static constexpr int FIRST_FONT = 3;  // chunk

// An empty text has width 0 and the height of the last text measured, whatever its font was; the
// font isn't even fetched.
GalLib::Size GalLib::VH_MeasurePropString(std::string_view text, int font) {
    Size size{0, vh_lastMeasuredHeight};
    if (text.empty()) return size;
    const ChunkPtr chunk = CA_GetGrChunk(FIRST_FONT + font);
    const FontChunk letters(chunk->data);
    // The sum is kept to 16 bits, so a width of 65536 or more wraps round.
    for (const char letter : text) size.w = u16(size.w + letters.width(letter));
    size.h = vh_lastMeasuredHeight = letters.height();
    return size;
}

// Letters change the colours under them: written twice they are gone, and white ones are black on white.
void GalLib::VH_DrawPropString(std::string_view text, int x, int y, int font, int colour) {
    // Held in a variable so that the font's data stays alive while its letters are drawn, even if
    // the cache drops the chunk.
    const ChunkPtr chunk = CA_GetGrChunk(FIRST_FONT + font);
    const FontChunk letters(chunk->data);
    for (const char letter : text) {
        // A letter's width needn't be a multiple of 8: each_eight leaves the spare bits of the
        // last byte undrawn, so the next letter can follow directly.
        VL_1bppXorWithScreen(letters.rows(letter), x, y, letters.width(letter), letters.height(), colour);
        x += letters.width(letter);
    }
}

}  // namespace vedezu
