// A frame: what changed of the tiles, then the sprites, in the page that isn't shown; then that page is.
#include <algorithm>
#include <utility>

#include "games/dreams/core/drm_rf.h"

namespace dreams {

namespace {

constexpr int VIEW_BYTES = 2 * PORTTILESWIDE, VIEW_LINES = 16 * PORTTILESHIGH;

// Which blocks of the view something lies on: x and width in bytes, y and height in lines.
struct Blocks {
    int left, top, right, bottom;

    Blocks(int x, int y, int width, int height)
        : left(std::max(x >> 1, 0)),
          top(std::max(y >> 4, 0)),
          right(std::min((x + width - 1) >> 1, PORTTILESWIDE - 1)),
          bottom(std::min((y + height - 1) >> 4, PORTTILESHIGH - 1)) {}
    bool none() const { return left > right || top > bottom; }
    template <class Each>
    void each(Each mark) const {
        for (int y = top; y <= bottom; ++y)
            for (int x = left; x <= right; ++x) mark(y * VW_Updates::UPDATEWIDE + x);
    }
};

}  // namespace

void DrmRF::RF_Refresh() {
    const auto write_mode = [this](int mode) {
        vm->out8(EgaCard::GC_INDEX, EgaCard::GC_MODE), vm->out8(EgaCard::GC_DATA, mode);
    };
    updateptr = updatestart[size_t(otherpage)];
    RFL_AnimateTiles();
    write_mode(1);
    vm->out8(EgaCard::SC_INDEX, EgaCard::SC_MAPMASK), vm->out8(EgaCard::SC_DATA, 15);
    VWL_CopyBlocks(screenstart[2], bufferofs);
    RFL_EraseBlocks();
    write_mode(0);
    RFL_UpdateSprites();

    const uint32_t refresh = ++refreshes;
    if (refreshvector) (this->*refreshvector)();
    const bool newest = refreshes == refresh;  // else the hook has drawn frames of its own, on both pages
    const int start = bufferofs + panadjust, pan = panx & XPANMASK;
    if (newest) lists.drawn(_capture_draw_list(), originxtile * 16 + (panx & 14), originytile * 16 + pany);
    playdisplay = {uint16_t(start), pan};  // also where the hook's last frame shows on the other page
    VW_SetScreen(start, pan);

    if (newest) _reset_updates(otherpage);
    updateptr = updatestart[size_t(otherpage)];
    std::swap(screenpage, otherpage);
    displayofs = screenstart[size_t(screenpage)], bufferofs = screenstart[size_t(otherpage)];
    RFL_CalcTics();
}

void DrmRF::RF_ForceRefresh() {
    RF_NewPosition(originxglobal, originyglobal);
    RF_Refresh();
    RF_Refresh();
}

void DrmRF::RFL_EraseBlocks() {
    for (const eraseblocktype &block : eraselist[size_t(otherpage)]) {
        const int x = block.screenx - originxtile * 2, y = block.screeny - originytile * 16;
        const int left = std::max(x, 0), right = std::min(x + block.width, VIEW_BYTES);
        const int top = std::max(y, 0), bottom = std::min(y + block.height, VIEW_LINES);
        if (left >= right || top >= bottom) continue;
        const int at = ylookup(top) + left;
        VW_ScreenToScreen(screenstart[2] + at, bufferofs + at, right - left, bottom - top);
        Blocks(left, top, right - left, bottom - top).each([&](int i) { update[size_t(updateptr + i)] = 2; });
    }
    eraselist[size_t(otherpage)].clear();
}

// A sprite is drawn when it is new on this page, and when something under it is.
void DrmRF::RFL_UpdateSprites() {
    for (int priority = 0; priority < PRIORITIES; ++priority) {
        if (priority == MASKEDTILEPRIORITY) RFL_MaskForegroundTiles();
        for (spritelisttype *const sprite : prioritystart[size_t(priority)]) {
            const int x = sprite->screenx - originxtile * 2, y = sprite->screeny - originytile * 16;
            const Blocks blocks(x, y, sprite->width, sprite->height);
            if (!sprite->width || blocks.none()) continue;
            bool draw = sprite->updatecount > 0;
            if (draw)
                --sprite->updatecount;
            else
                blocks.each([&](int i) { draw |= update[size_t(updateptr + i)] != 0; });
            const ChunkPtr picture = draw ? CA_GetGrChunk(sprite->grseg) : nullptr;
            if (!picture) continue;
            blocks.each([&](int i) { update[size_t(updateptr + i)] = 3; });
            const int top = std::max(y, 0), bottom = std::min(y + sprite->height, VIEW_LINES);
            const int from = picture->start[size_t(sprite->shift)] + (top - y) * sprite->width;
            VW_MaskBlock(ByteView(picture->data).subspan(size_t(from)), bufferofs + ylookup(top) + x, sprite->width,
                         bottom - top, sprite->width * sprite->height);
        }
    }
}

// Those that stand before sprites, where one was drawn.
void DrmRF::RFL_MaskForegroundTiles() {
    for (int block = 0; block < UPDATEBLOCKS; ++block) {
        if (update[size_t(updateptr + block)] != 3) continue;
        const int tile = map_at(1, originxtile + block % UPDATEWIDE, originytile + block / UPDATEWIDE);
        if (tile && tinf(INTILE, tile) & 128)
            VW_MaskBlock(_tile_picture(1, tile)->data, bufferofs + blockstarts(block), 2, 16, 32);
    }
}

// What takes longer than MAXTICS isn't caught up: play slows down.
void DrmRF::RFL_CalcTics() {
    lasttimecount = int32_t(std::min(uint32_t(lasttimecount), SD_GetTimeCount()));
    SD_TimeCountWaitFromSrc(uint32_t(lasttimecount), MINTICS);
    tics = uint16_t(SD_GetTimeCount() - uint32_t(lasttimecount));
    lasttimecount = int32_t(SD_GetTimeCount());
    if (tics <= MAXTICS) return;
    SD_SetTimeCount(SD_GetTimeCount() - uint32_t(tics - MAXTICS));
    tics = MAXTICS;
}

}  // namespace dreams
