// A frame of play: changed tiles, sprites in four layers, and the time it took.
#include <algorithm>

#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

void GalRF::RF_Refresh() {
    RFL_AnimateTiles();
    RFL_UpdateTiles();
    RFL_ProcessSpriteErasers();
    RFL_DrawSpriteList();
    rf_dirtyBlocks.fill(0);

    PictureArea window;
    if (rf_drawFunc == DrawHook::STATUS_WINDOW) {
        CK_ScrollStatusWindow();
        constexpr int LEFT = 64, W = 192, H = 152, CORD = 24;
        const int left = LEFT - (vl_scrollXpixels & 7), bottom = _status_window_bottom(), top = std::max(bottom - H, 0);
        // Its cord and straps have the level around them, which a wider view may show at another place: there it is
        // the window alone.
        window = wide_tiles ? PictureArea{left, top, W, bottom - top} : PictureArea{left - CORD, 0, W + CORD, bottom};
    } else if (rf_drawFunc == DrawHook::FADE) {
        _note_frame(window);  // the fade presents it by itself
        CK_UpdateFadeDrawing();
    }
    // The visible part begins inside the first tile, on an even pixel.
    VL_SetScrollCoords((rf_scrollXUnit & 0xEF) >> 4, (rf_scrollYUnit & 0xFF) >> 4);
    _note_frame(window);
    VL_Present();
    RFL_CalcTics();
}

void GalRF::_note_frame(const PictureArea &window) {
    std::shared_ptr<ScrollList> list = _capture_draw_list();
    if (!list) return;
    const int x = list->x, y = list->y;
    lists.drawn(std::move(list), x, y, 0, window);
    _remember_play_picture();
}

void GalRF::RF_ForceRefresh() {
    RF_Reposition(rf_scrollXUnit, rf_scrollYUnit);
    RF_Refresh();
    RF_Refresh();
}

void GalRF::RFL_UpdateTiles() {
    for (int y = 0; y < RF_BUFFER_HEIGHT_TILES; ++y)
        for (int x = 0; x < RF_BUFFER_WIDTH_TILES; ++x)
            if (RFL_IsBlockDirty(x, y) == 1) VL_SurfaceToScreen(rf_tileBuffer, x * 16, y * 16, x * 16, y * 16, 16, 16);
}

void GalRF::RFL_ProcessSpriteErasers() {
    const int left = RF_UnitToTile(rf_scrollXUnit) * 16, top = RF_UnitToTile(rf_scrollYUnit) * 16;
    for (const PictureArea &eraser : rf_spriteErasers) {
        const int x1 = std::max(eraser.x - left, 0), x2 = std::min(eraser.x - left + eraser.w, RF_BUFFER_WIDTH_PIXELS);
        const int y1 = std::max(eraser.y - top, 0), y2 = std::min(eraser.y - top + eraser.h, RF_BUFFER_HEIGHT_PIXELS);
        if (x1 >= x2 || y1 >= y2) continue;
        VL_SurfaceToScreen(rf_tileBuffer, x1, y1, x1, y1, x2 - x1, y2 - y1);
        for (int y = y1 >> 4; y <= (y2 - 1) >> 4; ++y)
            for (int x = x1 >> 4; x <= (x2 - 1) >> 4; ++x) RFL_MarkBlockDirty(x, y, 2);
    }
    rf_spriteErasers.clear();
}

// A sprite is drawn when it was placed anew, and when something under it was.
void GalRF::RFL_DrawSpriteList() {
    const int left = RF_UnitToTile(rf_scrollXUnit) * 16, top = RF_UnitToTile(rf_scrollYUnit) * 16;
    for (size_t layer = 0; layer < rf_layers.size(); ++layer) {
        if (layer == rf_layers.size() - 1) RFL_RenderForeTiles();
        for (RF_SpriteDrawEntry *const sprite : rf_layers[layer]) {
            const int x = sprite->x - left, y = sprite->y - top;
            const int x1 = std::max(x >> 4, 0), x2 = std::min((x + sprite->sw) >> 4, RF_BUFFER_WIDTH_TILES - 1);
            const int y1 = std::max(y >> 4, 0), y2 = std::min((y + sprite->sh) >> 4, RF_BUFFER_HEIGHT_TILES - 1);
            if (x1 > x2 || y1 > y2) continue;  // out of sight
            for (int by = y1; by <= y2 && !sprite->to_draw; ++by)
                for (int bx = x1; bx <= x2; ++bx) sprite->to_draw |= RFL_IsBlockDirty(bx, by) != 0;
            if (!sprite->to_draw) continue;
            if (sprite->maskOnly)
                VH_DrawShiftedSpriteMask(x, y, sprite->chunk, sprite->shift, 15);
            else
                VH_DrawShiftedSprite(x, y, sprite->chunk, sprite->shift);
            for (int by = y1; by <= y2; ++by)
                for (int bx = x1; bx <= x2; ++bx) RFL_MarkBlockDirty(bx, by, 3);
            sprite->to_draw = false;
        }
    }
}

// Tiles that stand before sprites, where one was drawn.
void GalRF::RFL_RenderForeTiles() {
    const int left = RF_UnitToTile(rf_scrollXUnit), top = RF_UnitToTile(rf_scrollYUnit);
    for (int y = 0; y < RF_BUFFER_HEIGHT_TILES; ++y) {
        for (int x = 0; x < RF_BUFFER_WIDTH_TILES; ++x) {
            if (RFL_IsBlockDirty(x, y) != 3 || !on_map(left + x, top + y)) continue;
            const int tile = CA_TileAtPos(left + x, top + y, 1);
            if (!tile || !(TI_ForeMisc(tile) & 128)) continue;
            if (const ChunkPtr picture = CA_GetGrChunk(ca_gfxInfoE.offTiles16m + tile, false))
                VL_MaskedBlitToScreen(picture->data, x * 16, y * 16, 16, 16);
        }
    }
}

// A frame lasts 2 tics or more, and play never advances by more than 5: what takes longer isn't caught up.
void GalRF::RFL_CalcTics() {
    constexpr int SHORTEST = 2, LONGEST = 5, IN_DEMOS = 3;
    sd_timeCount = std::max(sd_timeCount, uint32_t(sd_lastTimeCount));
    if (in_demoState != IN_Demo_Off) {
        const uint32_t next = uint32_t(sd_lastTimeCount) + IN_DEMOS;
        while (sd_timeCount < next + IN_DEMOS) SD_WaitTick();
        sd_lastTimeCount = int32_t(next);
        sd_timeCount = next + IN_DEMOS;
        sd_SpriteSync = IN_DEMOS;
        return;
    }
    while (u16(sd_timeCount - uint32_t(sd_lastTimeCount)) < SHORTEST) SD_WaitTick();
    sd_SpriteSync = u16(sd_timeCount - uint32_t(sd_lastTimeCount));
    sd_lastTimeCount = int32_t(sd_timeCount);
    if (sd_SpriteSync > LONGEST) {
        sd_timeCount -= uint32_t(sd_SpriteSync - LONGEST);
        sd_SpriteSync = LONGEST;
    }
}

}  // namespace vedezu
