// Over what shows.
#include <algorithm>
#include <bit>
#include <utility>

#include "games/dreams/core/drm_vw.h"

namespace dreams {

bool DrmVW::VW_MarkUpdateBlock(int x1, int y1, int x2, int y2) {
    const int left = std::max(x1 >> 4, 0), right = std::min(x2 >> 4, PORTTILESWIDE - 1);
    const int top = std::max(y1 >> 4, 0), bottom = std::min(y2 >> 4, PORTTILESHIGH - 1);
    // What begins right below the view is drawn, though nothing of it can be seen.
    if (left >= PORTTILESWIDE || top > PORTTILESHIGH || right < 0 || bottom < 0) return false;
    drawnover = drawnover.with({x1, y1, x2 + 1 - x1, y2 + 1 - y1});
    for (int y = top; y <= bottom; ++y)
        for (int x = left; x <= right; ++x) update[size_t(updateptr + y * UPDATEWIDE + x)] = 1;
    return true;
}

PictureArea DrmVW::VWL_CopyBlocks(int from, int to) {
    PictureArea copied;
    for (int block = 0; block < UPDATEBLOCKS; ++block) {
        const int first = block;
        while (block < UPDATEBLOCKS && update[size_t(updateptr + block)] == 1) ++block;
        const int count = block - first, at = blockstarts(first);
        if (!count) continue;
        VW_ScreenToScreen(from + at, to + at, 2 * count, 16);
        copied = copied.with({first % UPDATEWIDE * 16, first / UPDATEWIDE * 16, count * 16, 16});
    }
    return copied;
}

void DrmVW::VW_UpdateScreen() {
    if (cursorvisible > 0) VWL_DrawCursor();
    VWL_UpdateScreenBlocks();
    BE_ST_SetScreenStartAddress(displayofs + panadjust);
    if (cursorvisible > 0) VWL_EraseCursor();
}

void DrmVW::VWL_UpdateScreenBlocks() {
    const PictureArea blocks = VWL_CopyBlocks(bufferofs, displayofs), drawn = std::exchange(drawnover, {});
    std::fill_n(update.begin() + updateptr, UPDATEBLOCKS, uint8_t(0));
    // The blocks have some of the level around what was drawn, and the picture that is being scanned has some in its
    // place. A wider view may show that part of the level elsewhere.
    if (wide_tiles)
        coverlater = coverlater.with(drawn.moved(-(panx & 14), -pany));
    else
        lists.cover(blocks.moved(-(panx & 14), -pany));
}

// ---- Each marks the blocks that it touches, and draws if one of them can be seen

void DrmVW::VWB_DrawTile8(int x, int y, int tile) {
    x = (x + pansx) & ~7, y += pansy;
    if (VW_MarkUpdateBlock(x, y, x + 7, y + 7)) VW_DrawTile8(x >> 3, y, tile);
}

// What isn't see-through of a tile of 8 x 8 pixels: its mask has a bit for each that is.
static PictureArea solid_part(ByteView mask) {
    unsigned columns = 0;
    int top = 8, bottom = 0;
    for (int y = 0; y < 8; ++y) {
        const unsigned solid = ~mask[size_t(y)] & 255u;
        if (solid) columns |= solid, top = std::min(top, y), bottom = y + 1;
    }
    if (!columns) return {};
    const int left = std::countl_zero(uint8_t(columns)), right = 8 - std::countr_zero(uint8_t(columns));
    return {left, top, right - left, bottom - top};
}

// Windows have a frame of these, and the level around it shows through.
void DrmVW::VWB_DrawTile8M(int x, int y, int tile) {
    x = (x + pansx) & ~7, y += pansy;
    const PictureArea before = drawnover;
    if (!VW_MarkUpdateBlock(x, y, x + 7, y + 7)) return;
    VW_DrawTile8M(x >> 3, y, tile);
    const ChunkPtr tiles = CA_GetGrChunk(STARTTILE8M);
    const size_t mask = size_t(tile) * 40;
    if (tiles && mask + 8 <= tiles->data.size())
        drawnover = before.with(solid_part(ByteView(tiles->data).subspan(mask, 8)).moved(x, y));
}

void DrmVW::VWB_DrawPic(int x, int y, int chunk) {
    x = (x + pansx) & ~7, y += pansy;
    const PictureSize &size = pictable(chunk);
    if (!VW_MarkUpdateBlock(x, y, x + size.width * 8 - 1, y + size.height - 1)) return;
    if (const ChunkPtr picture = CA_GetGrChunk(chunk))
        VW_MemToScreen(picture->data, bufferofs + ylookup(y) + (x >> 3), size.width, size.height);
}

void DrmVW::VWB_DrawMPic(int x, int y, int chunk) {
    x = (x + pansx) & ~7, y += pansy;
    const PictureSize &size = pictable(chunk);
    if (!VW_MarkUpdateBlock(x, y, x + size.width * 8 - 1, y + size.height - 1)) return;
    if (const ChunkPtr picture = CA_GetGrChunk(chunk))
        VW_MaskBlock(picture->data, bufferofs + ylookup(y) + (x >> 3), size.width, size.height,
                     size.width * size.height);
}

void DrmVW::VWB_DrawSprite(int x, int y, int chunk) {
    const ChunkPtr sprite = CA_GetGrChunk(chunk);
    if (!sprite) return;
    const SpriteInfo &info = spritetable(chunk);
    x += pansx + (info.originX >> 4), y += pansy + (info.originY >> 4);
    const size_t shift = size_t(x & 7) / 2;
    const int left = x & ~7, width = sprite->width[shift];
    if (!VW_MarkUpdateBlock(left, y, left + 8 * width - 1, y + info.height - 1)) return;
    const int column = (x < 0 ? x + 1 : x) / 8;  // as ever: left of the page it isn't the one that holds x
    VW_MaskBlock(ByteView(sprite->data).subspan(size_t(sprite->start[shift])), bufferofs + ylookup(y) + column, width,
                 info.height, width * info.height);
}

void DrmVW::VWB_Bar(int x, int y, int width, int height, int colour) {
    x += pansx, y += pansy;
    if (VW_MarkUpdateBlock(x, y, x + width, y + height - 1)) VW_Bar(x, y, width, height, colour);
}

void DrmVW::VWB_Hlin(int x1, int x2, int y, int colour) {
    x1 += pansx, x2 += pansx, y += pansy;
    if (VW_MarkUpdateBlock(x1, y, x2, y)) VW_Hlin(x1, x2, y, colour);
}

void DrmVW::VWB_Vlin(int y1, int y2, int x, int colour) {
    x += pansx, y1 += pansy, y2 += pansy;
    if (VW_MarkUpdateBlock(x, y1, x, y2)) VW_Vlin(y1, y2, x, colour);
}

// Letters are drawn before anybody asks whether they can be seen.
void DrmVW::VWB_DrawPropString(std::string_view text, int px, int py) {
    const int width = VW_DrawPropString(text, px, py), height = VW_MeasurePropString("").h;
    const int x = px + pansx, y = py + pansy;
    VW_MarkUpdateBlock(x, y, x + 8 * width - 1, y + height - 1);
}

}  // namespace dreams
