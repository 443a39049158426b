// Where the view is. Its pages slide around the card's memory with it, so that a step of a tile costs a row of new tiles.
#include <algorithm>
#include <cstdlib>

#include "games/dreams/core/drm_rf.h"

namespace dreams {

static constexpr int SCREENSPACE = SCREENWIDTH * 240, FREEEGAMEM = 65536 - 3 * SCREENSPACE;  // a page, and what is left

void DrmRF::RF_Startup() {
    compatability = US_ParmPresent("comp");
    screenstart = {0, SCREENSPACE, 2 * SCREENSPACE};
    screenpage = 0, otherpage = 1;
    displayofs = screenstart[0], bufferofs = screenstart[1];
    for (const int page : {0, 1}) _reset_updates(page);
    updateptr = updatestart[1];
    tilecache.assign(NUMTILE16, 0);
    // Both tiles of every cell in the view, and of the row and the column that come in before others go.
    animhead.reserve(2 * (PORTTILESWIDE + 1) * (PORTTILESHIGH + 1));
}

void DrmRF::RF_NewMap() {
    const auto most = [](int tiles, int in_view) {
        return uint16_t(std::max(tiles - MAPBORDER - in_view, MAPBORDER) * TILEGLOBAL);
    };
    originxmin = originymin = MAPBORDER * TILEGLOBAL;
    originxmax = most(mapwidth, PORTTILESWIDE - 1), originymax = most(mapheight, PORTTILESHIGH - 1);
    RFL_InitSpriteList();
    animhead.clear();
    lasttimecount = int32_t(SD_GetTimeCount());
    tics = 1;
}

// Whoever jumps over a level's upper edge has the view stay there. In the DOS program such a place wrapped around, and the
// view went to the bottom for as long.
void DrmRF::RFL_CalcOriginStuff(int x, int y) {
    originxglobal = uint16_t(std::clamp<int>(x, originxmin, originxmax));
    originyglobal = uint16_t(std::clamp<int>(y, originymin, originymax));
    originxtile = originxglobal >> G_T_SHIFT, originytile = originyglobal >> G_T_SHIFT;
    panx = originxglobal >> G_P_SHIFT & 15, pany = originyglobal >> G_P_SHIFT & 15;
    pansx = panx & 8, pansy = pany;
    panadjust = uint16_t(panx / 8 + ylookup(pany));
}

void DrmRF::_reset_updates(int page) {
    drawnover = {};
    int &start = updatestart[size_t(page)];
    start = page * UPDATESIZE + UPDATESPARESIZE;
    std::fill_n(update.begin() + start, UPDATEBLOCKS, uint8_t(0));
}

void DrmRF::RF_NewPosition(int x, int y) {
    RFL_CalcOriginStuff(x, y);
    lists.painted_whole(), coverlater = {};
    animhead.clear();
    std::ranges::fill(tilecache, uint16_t(0));
    for (const int page : {0, 1}) _reset_updates(page);
    RFL_NewRow(originxtile, originytile, PORTTILESWIDE, PORTTILESHIGH);
}

void DrmRF::RF_Scroll(int x, int y) {
    const int oldx = originxtile, oldy = originytile, oldpan = panx & XPANMASK, oldadjust = panadjust;
    RFL_CalcOriginStuff(originxglobal + x, originyglobal + y);
    const int dx = originxtile - oldx, dy = originytile - oldy;
    if (!dx && !dy) return;

    const int blocks = dx + UPDATEWIDE * dy;
    const auto has_room = [&](int page) {  // it has, unless nothing was refreshed for some steps
        return std::abs(updatestart[size_t(page)] + blocks - page * UPDATESIZE - UPDATESPARESIZE) <= UPDATESPARESIZE;
    };
    if (std::abs(dx) > 1 || std::abs(dy) > 1 || !has_room(0) || !has_room(1))
        return RF_NewPosition(originxglobal, originyglobal);

    const int bytes = dy * 16 * SCREENWIDTH + dx * 2;
    for (int page = 0; page < 3; ++page) {
        uint16_t &start = screenstart[size_t(page)];
        const int from = start;
        start = uint16_t(start + bytes);
        if (!compatability || start <= 65536 - SCREENSPACE) continue;
        const int to = from + (bytes > 0 ? FREEEGAMEM : -FREEEGAMEM);
        start = uint16_t(to + bytes);
        VW_ScreenToScreen(from, to, 2 * PORTTILESWIDE, 16 * PORTTILESHIGH);
        if (page == 2) std::ranges::fill(tilecache, uint16_t(0));
        if (page == screenpage) VW_SetScreen(to + oldadjust, oldpan);
    }
    displayofs = screenstart[size_t(screenpage)], bufferofs = screenstart[size_t(otherpage)];

    for (int &start : updatestart) start += blocks;
    if (dx) {
        RFL_NewRow(dx > 0 ? originxtile + PORTTILESWIDE - 1 : originxtile, originytile, 1, PORTTILESHIGH);
        RFL_OldRow(dx > 0 ? oldx : oldx + PORTTILESWIDE - 1, oldy, 1, PORTTILESHIGH);
        RFL_RemoveAnimsOnX(dx > 0 ? originxtile - 1 : originxtile + PORTTILESWIDE);
    }
    if (dy) {
        RFL_NewRow(originxtile, dy > 0 ? originytile + PORTTILESHIGH - 1 : originytile, PORTTILESWIDE, 1);
        RFL_OldRow(oldx, dy > 0 ? oldy : oldy + PORTTILESHIGH - 1, PORTTILESWIDE, 1);
        RFL_RemoveAnimsOnY(dy > 0 ? originytile - 1 : originytile + PORTTILESHIGH);
    }
    for (const int start : updatestart)  // the rows have new ends
        for (int y = 1; y <= UPDATEHIGH; ++y) update[size_t(start + y * UPDATEWIDE - 1)] = 0;
}

void DrmRF::RFL_NewRow(int column, int row, int columns, int rows) {
    for (int y = row; y < row + rows; ++y) {
        for (int x = column; x < column + columns; ++x) {
            RFL_NewTile((y - originytile) * UPDATEWIDE + x - originxtile);
            RFL_CheckForAnimTile(x, y);
        }
    }
}

void DrmRF::RFL_OldRow(int column, int row, int columns, int rows) {
    for (int y = row; y < row + rows; ++y)
        for (int x = column; x < column + columns; ++x) _old_tile(x, y);
}

}  // namespace dreams
