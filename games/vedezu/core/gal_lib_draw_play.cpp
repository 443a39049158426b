// Drawing over the play view: where it scrolls to, and what the next refresh has to mend.
//
// Everything moves with the view's tiles: down by all of its scrolling inside a tile, to the right by whole bytes only.
#include <algorithm>

#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

bool GalLib::VH_MarkUpdateBlock(int x1px, int y1px, int x2px, int y2px) {
    int x1 = RF_PixelToTile(x1px), y1 = RF_PixelToTile(y1px), x2 = RF_PixelToTile(x2px), y2 = RF_PixelToTile(y2px);
    if (x1 >= RF_BUFFER_WIDTH_TILES || y1 >= RF_BUFFER_HEIGHT_TILES || x2 < 0 || y2 < 0) return false;
    x1 = std::max(x1, 0), y1 = std::max(y1, 0);
    // The last column is spared, as ever: at most a strip of it can be seen.
    if (x2 >= RF_BUFFER_WIDTH_TILES - 1) x2 = RF_BUFFER_WIDTH_TILES - 2;
    y2 = std::min(y2, RF_BUFFER_HEIGHT_TILES - 1);
    for (int y = y1; y <= y2; ++y)
        for (int x = x1; x <= x2; ++x) RFL_MarkBlockDirty(x, y, 1);
    return true;
}

void GalLib::VHB_DrawTile8(int x, int y, int tile) {
    x += vl_scrollXpixels & 8, y += vl_scrollYpixels;
    if (VH_MarkUpdateBlock(x, y, x + 7, y + 7)) VH_DrawTile8(x, y, tile);
}

void GalLib::VHB_DrawTile8M(int x, int y, int tile) {
    x += vl_scrollXpixels & 8, y += vl_scrollYpixels;
    if (VH_MarkUpdateBlock(x, y, x + 7, y + 7)) VH_DrawTile8M(x, y, tile);
}

void GalLib::VHB_DrawBitmap(int x, int y, int chunk) {
    x = (x + (vl_scrollXpixels & 8)) & ~7, y += vl_scrollYpixels;
    const PictureSize &size = VH_GetBitmapTableEntry(chunk - ca_gfxInfoE.offBitmaps);
    if (VH_MarkUpdateBlock(x, y, x + size.width * 8, y + size.height)) VH_DrawBitmap(x, y, chunk);
}

void GalLib::VHB_DrawSprite(int x, int y, int chunk) {
    x += vl_scrollXpixels & 8, y += vl_scrollYpixels;
    const SpriteInfo &info = VH_GetSpriteTableEntry(chunk - ca_gfxInfoE.offSprites);
    const int left = (x + RF_UnitToPixel(info.originX)) & ~7, top = y + RF_UnitToPixel(info.originY);
    if (VH_MarkUpdateBlock(left, top, left + info.width * 8, top + info.height))
        VH_DrawShiftedSprite(left, top, chunk, (x & 7) / 2);
}

void GalLib::VHB_HLine(int x1, int x2, int y, int colour) {
    x1 += vl_scrollXpixels & 8, x2 += vl_scrollXpixels & 8, y += vl_scrollYpixels;
    if (VH_MarkUpdateBlock(x1, y, x2 + 1, y + 1)) VH_HLine(x1, x2, y, colour);
}

void GalLib::VHB_VLine(int y1, int y2, int x, int colour) {
    x += vl_scrollXpixels & 8, y1 += vl_scrollYpixels, y2 += vl_scrollYpixels;
    if (VH_MarkUpdateBlock(x, y1, x + 1, y2 + 1)) VH_VLine(y1, y2, x, colour);
}

void GalLib::VHB_Bar(int x, int y, int w, int h, int colour) {
    x += vl_scrollXpixels & 8, y += vl_scrollYpixels;
    if (VH_MarkUpdateBlock(x, y, x + w, y + h)) VH_Bar(x, y, w, h, colour);
}

void GalLib::VHB_DrawPropString(std::string_view text, int x, int y, int font, int colour) {
    x += vl_scrollXpixels & 8, y += vl_scrollYpixels;
    const Size size = VH_MeasurePropString(text, font);
    if (VH_MarkUpdateBlock(x, y, x + size.w, y + size.h)) VH_DrawPropString(text, x, y, font, colour);
}

}  // namespace vedezu
