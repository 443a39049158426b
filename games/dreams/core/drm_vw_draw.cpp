// Onto the page that is drawn, or at an address.
#include "games/dreams/core/drm_vw.h"

namespace dreams {

// ---- Blocks of bytes

void DrmVW::VW_MemToScreen(ByteView source, int dest, int width, int height) {
    // The planes follow one another in source, width * height bytes each, so from runs on across
    // them.
    size_t from = 0;
    for (int plane = 0; plane < 4; ++plane)
        for (int row = 0; row < height; ++row, from += size_t(width))
            vm->card.write_plane(plane, dest + row * linewidth, source, from, width);
}

void DrmVW::VW_ScreenToMem(int source, Bytes &dest, int width, int height) {
    // Planes and rows come in the order that VW_MemToScreen reads, so the same width and height
    // put the block back.
    dest.clear();
    for (int plane = 0; plane < 4; ++plane)
        for (int row = 0; row < height; ++row)
            for (int i = 0; i < width; ++i) dest.push_back(vm->card.plane_byte(plane, source + row * linewidth + i));
}

void DrmVW::VW_ScreenToScreen(int source, int dest, int width, int height) {
    vm->card.latch_copy(uint16_t(dest), linewidth, uint16_t(source), linewidth, width, height);
}

void DrmVW::VW_MaskBlock(ByteView source, int dest, int width, int height, int planesize) {
    // A masked tile outside its chunk arrives as an empty view and ends here: it would need 8 * 4
    // + 8 = 40 bytes.
    if (width <= 0 || height <= 0 || source.size() < size_t(planesize * 4 + width * height)) return;
    const uint8_t *const mask = source.data();
    vm->card.draw_masked(uint16_t(dest), linewidth, width, height,
                         {mask + planesize, mask + planesize * 2, mask + planesize * 3, mask + planesize * 4}, mask);
}

// ---- Small tiles, which have one chunk together

static ByteView small_tile(const ChunkPtr &tiles, int number, size_t bytes) {
    const size_t at = size_t(number) * bytes;
    return tiles && at + bytes <= tiles->data.size() ? ByteView(tiles->data).subspan(at, bytes) : ByteView();
}

void DrmVW::VW_DrawTile8(int xbyte, int y, int tile) {
    const ChunkPtr tiles = CA_GetGrChunk(STARTTILE8);
    VW_MemToScreen(small_tile(tiles, tile, 32), bufferofs + ylookup(y) + xbyte, 1, 8);
}

void DrmVW::VW_DrawTile8M(int xbyte, int y, int tile) {
    const ChunkPtr tiles = CA_GetGrChunk(STARTTILE8M);
    VW_MaskBlock(small_tile(tiles, tile, 40), bufferofs + ylookup(y) + xbyte, 1, 8, 8);
}

// ---- Lines, both ends included

void DrmVW::VW_Hlin(int x1, int x2, int y, int colour) {
    if (x1 > x2) return;
    const int line = bufferofs + ylookup(y), first = x1 >> 3, last = x2 >> 3;
    // Bit 7 is the leftmost pixel. From x1 = 3 to x2 = 12, from_left is 0x1F for pixels 3 to 7,
    // and to_right is 0xF8 for pixels 8 to 12.
    const int from_left = 255 >> (x1 & 7), to_right = 0xFF00 >> ((x2 & 7) + 1) & 255;
    // Both ends share a byte, so only the pixels in both masks count: 2 to 5 give 0x3F & 0xFC =
    // 0x3C.
    if (first == last) return vm->card.color_bits(line + first, colour, from_left & to_right);
    vm->card.color_bits(line + first, colour, from_left);
    vm->card.color_fill(line + first + 1, colour, last - first - 1);
    vm->card.color_bits(line + last, colour, to_right);
}

void DrmVW::VW_Vlin(int y1, int y2, int x, int colour) {
    for (int y = y1; y <= y2; ++y) vm->card.color_bits(bufferofs + ylookup(y) + (x >> 3), colour, 128 >> (x & 7));
}

void DrmVW::VW_Bar(int x, int y, int width, int height, int colour) {
    // A width of 0 puts the right end left of x, and VW_Hlin then draws nothing.
    for (int row = 0; row < height; ++row) VW_Hlin(x, x + width - 1, y + row, colour);
}

}  // namespace dreams
