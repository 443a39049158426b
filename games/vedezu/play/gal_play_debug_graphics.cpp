// The debug keys that look at graphics: a viewer of sprites, and walls made visible.
#include <algorithm>

#include "base/text.h"
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Arrows turn the pages; left and right choose the copy that stands between two bytes.
void GalPlay::CK_SpriteTest() {
    constexpr int WHITE = 15;
    US_CenterWindow(30, 17);
    US_CPrint("Sprite Test\n-----------\n");
    const int values = (us_printX + 56) & ~7, pictures = values + 40, top = us_printY;
    US_Print("Chunk:\nWidth:\nHeight:\nOrgx:\nOrgy:\nXl:\nYl:\nXh:\nYh:\nShifts:\nMem:\n");
    const int height = us_printY - top;
    const auto print_at = [this](int x, const std::string &text) { us_printX = int16_t(x), US_Print(text + "\n"); };

    const int first = ca_gfxInfoE.offSprites, last = first + ca_gfxInfoE.numSprites - 1;
    for (int chunk = first, shift = 0, key = 0; key != KEY_ESC;) {
        const SpriteInfo &sprite = VH_GetSpriteTableEntry(chunk - first);
        const bool loaded = _loaded_chunk(chunk) != nullptr;
        VHB_Bar(values, top, 40, height, WHITE);
        us_printY = int16_t(top);
        for (const int value : {chunk, int(sprite.width), int(sprite.height), int(sprite.originX), int(sprite.originY),
                                int(sprite.xl), int(sprite.yl), int(sprite.xh), int(sprite.yh), int(sprite.shifts)})
            print_at(values, std::to_string(value));
        print_at(values, loaded ? text_format("%d=", sprite.width * sprite.height * 5) : "-----");
        VHB_Bar(pictures, top, 110, height, WHITE);
        if (loaded) {
            us_printY = int16_t(top);
            print_at(pictures, text_format("Shift:%d", shift));
            VHB_DrawSprite(pictures + 2 * shift + 16, us_printY, chunk);
        }

        VL_Present();
        IN_WaitKey();
        key = IN_GetLastScan();
        IN_ClearKeysDown();
        shift = (shift + (key == KEY_RIGHT) - (key == KEY_LEFT)) & 3;
        chunk += (key == KEY_UP) - (key == KEY_DOWN) + 10 * ((key == KEY_PGUP) - (key == KEY_PGDN));
        chunk = std::clamp(chunk, first, last);
    }
}

// Marks the solid edges of every foreground tile that is loaded, until it is loaded again.
void GalPlay::CK_WallDebug() {
    US_CenterWindow(24, 3);
    US_PrintCentered("WORKING");
    VL_Present();
    const int first = ca_gfxInfoE.offTiles16m;
    for (int tile = 108; tile <= 123; ++tile) CA_CacheGrChunk(first + tile);
    for (int tile = 0; tile < ca_gfxInfoE.numTiles16m; ++tile) {
        if (!_loaded_chunk(first + tile)) continue;
        const int up = TI_ForeTop(tile) & SLOPEMASK, down = TI_ForeBottom(tile) & SLOPEMASK;
        const int right = TI_ForeRight(tile) & SLOPEMASK, left = TI_ForeLeft(tile) & SLOPEMASK;
        if (up) CK_OverlayForegroundTile(tile, 107 + up);
        if (down) CK_OverlayForegroundTile(tile, 115 + down);
        if (right > 1) Quit(text_format("CK_WallDebug: East wall other than 1:%d", tile));
        if (right) CK_OverlayForegroundTile(tile, 115);
        if (left > 1) Quit(text_format("CK_WallDebug: West wall other than 1:%d", tile));
        if (left) CK_OverlayForegroundTile(tile, 123);
    }
    RF_Reposition(rf_scrollXUnit, rf_scrollYUnit);
}

// A masked tile is 16 rows of mask, in which a set bit is see-through, and then four planes of 16 rows, two bytes each.
void GalPlay::CK_OverlayForegroundTile(int fgTile, int overlayTile) {
    constexpr size_t MASK = 32, TILE = 5 * MASK;
    const ChunkPtr under = _loaded_chunk(ca_gfxInfoE.offTiles16m + fgTile);
    const ChunkPtr over = _loaded_chunk(ca_gfxInfoE.offTiles16m + overlayTile);
    if (!under || !over || under == over || under->data.size() < TILE || over->data.size() < TILE) return;
    for (size_t i = 0; i < MASK; ++i) {
        const uint8_t mask = over->data[i];
        under->data[i] &= mask;
        for (size_t at = i + MASK; at < TILE; at += MASK)
            under->data[at] = uint8_t((under->data[at] & mask) | over->data[at]);
    }
}

}  // namespace vedezu
