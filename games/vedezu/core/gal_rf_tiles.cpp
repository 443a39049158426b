// The tile buffer: the map under the view, moved and filled as the view scrolls.
#include <algorithm>

#include "base/log.h"
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

// Keeps a picture of the map tiles under the view, with the tile at the scroll position in its
// first cell. RF_NewMap sets the limits and blocks for a map but draws nothing. RF_Reposition
// jumps to a place and draws the whole buffer, while RF_SmoothScroll shifts it by a tile and draws
// just the row or column that came in. Both draw through _draw_cell, which works out cells from
// rf_scrollXUnit and rf_scrollYUnit, so these must be set first. Dirty marks lie in a ring whose
// start moves along with the view.
void GalRF::RF_Startup() { rf_tileBuffer = VL_Surface(RF_BUFFER_WIDTH_PIXELS, RF_BUFFER_HEIGHT_PIXELS); }

void GalRF::RF_Shutdown() { rf_tileBuffer = {}; }

void GalRF::RF_NewMap() {
    constexpr int BORDER = 2;  // tiles that are never seen, on each side
    rf_mapWidthTiles = ca_mapWidth, rf_mapHeightTiles = ca_mapHeight;
    rf_scrollXMinUnit = rf_scrollYMinUnit = RF_TileToUnit(BORDER);
    // The highest position still has the border outside the view: a map of 100 tiles and a view of
    // 20 give 78.
    rf_scrollXMaxUnit = RF_TileToUnit(ca_mapWidth - RF_SCREEN_WIDTH_TILES - BORDER);
    rf_scrollYMaxUnit = RF_TileToUnit(ca_mapHeight - RF_SCREEN_HEIGHT_TILES - BORDER);
    RFL_SetupOnscreenAnimList();
    RFL_SetupSpriteTable();
    rf_spriteErasers.clear();

    rf_horzScrollBlocks.clear(), rf_vertScrollBlocks.clear();
    // The inner border tiles on all four sides are blocks because RFL_SmoothScrollLimit looks at
    // blocks alone, not at the limits above.
    RF_SetScrollBlock(0, 1, true);
    RF_SetScrollBlock(0, ca_mapHeight - 2, true);
    RF_SetScrollBlock(1, 0, false);
    RF_SetScrollBlock(ca_mapWidth - 2, 0, false);

    SD_SetLastTimeCount(SD_GetTimeCount());
    SD_SetSpriteSync(1);
}

void GalRF::RF_SetScrollBlock(int tileX, int tileY, bool vertical) {
    std::vector<int> &blocks = vertical ? rf_vertScrollBlocks : rf_horzScrollBlocks;
    if (blocks.size() < RF_MAX_SCROLLBLOCKS)
        blocks.push_back(vertical ? tileY : tileX);
    else
        log_line(vertical ? "RF_SetScrollBlock: Too many vertical scroll blocks"
                          : "RF_SetScrollBlock: Too many horizontal scroll blocks");
}

// A view that would show a block stands beside it: behind it when it lies in the view's first half. The first block in
// sight decides.
static int beside_blocks(int unit, const std::vector<int> &blocks, int tiles_in_view) {
    const int first = GalConstants::RF_UnitToTile(unit);
    for (const int block : blocks) {
        // With first = 10 and 20 tiles in view, block 12 puts the view at 13, and block 25 puts it
        // at 5. Block 30 counts as well, since a view that stands between two tiles shows part of
        // it.
        if (block < first || block > first + tiles_in_view) continue;
        return GalConstants::RF_TileToUnit(block <= first + tiles_in_view / 2 ? block + 1 : block - tiles_in_view);
    }
    return unit;
}

void GalRF::RF_RepositionLimit(int scrollXunit, int scrollYunit) {
    // On a map smaller than the view the upper limit is the lower one: both are tested against what was asked for.
    const auto limited = [](int unit, int lowest, int highest) {
        // std::clamp wouldn't do here, as it requires that the lower limit isn't above the upper
        // one.
        return unit > highest ? highest : unit < lowest ? lowest : unit;
    };
    const int x = limited(scrollXunit, rf_scrollXMinUnit, rf_scrollXMaxUnit);
    const int y = limited(scrollYunit, rf_scrollYMinUnit, rf_scrollYMaxUnit);
    // Stepping back from a block near the map's start can give a negative position, which would
    // wrap to a far one as an unsigned word: block 12 in a view of 20 tiles at 0 gives -8.
    rf_scrollXUnit = u16(std::max(beside_blocks(x, rf_horzScrollBlocks, RF_SCREEN_WIDTH_TILES), 0));
    rf_scrollYUnit = u16(std::max(beside_blocks(y, rf_vertScrollBlocks, RF_SCREEN_HEIGHT_TILES), 0));
}

void GalRF::RF_Reposition(int scrollXunit, int scrollYunit) {
    cost(costs.repos);
    // Sets the position that the loop below and _draw_cell count from, so it comes before any
    // drawing.
    RF_RepositionLimit(scrollXunit, scrollYunit);
    lists.painted_whole();
    RFL_SetupOnscreenAnimList();
    rf_tilesStandStill = false;
    const int left = RF_UnitToTile(rf_scrollXUnit), top = RF_UnitToTile(rf_scrollYUnit);
    for (int y = top; y < top + RF_BUFFER_HEIGHT_TILES; ++y) {
        for (int x = left; x < left + RF_BUFFER_WIDTH_TILES; ++x) {
            RFL_CheckForAnimTile(x, y);
            _draw_cell(x, y);
        }
    }
}

void GalRF::RFL_SmoothScrollLimit(int scrollXdelta, int scrollYdelta) {
    // Only blocks at the edge that moves in count: the view stops with its tiles flush.
    const auto moved = [](int unit, int delta, const std::vector<int> &blocks, int tiles_in_view) {
        // With 20 tiles in view, going right from unit 1200 by 100 gives 1300 in tile 5; a block
        // at 25 pulls that back to 1280, where tile 5 begins. Just the tile that the edge lands in
        // is looked up, so a delta of more than one tile could pass over a block.
        const int to = u16(unit + delta), tile = RF_UnitToTile(to);
        if (delta > 0 && std::ranges::find(blocks, tile + tiles_in_view) != blocks.end()) return to & ~255;
        if (delta < 0 && std::ranges::find(blocks, tile) != blocks.end()) return (to & ~255) + TILEGLOBAL;
        return to;
    };
    rf_scrollXUnit = u16(moved(rf_scrollXUnit, scrollXdelta, rf_horzScrollBlocks, RF_SCREEN_WIDTH_TILES));
    rf_scrollYUnit = u16(moved(rf_scrollYUnit, scrollYdelta, rf_vertScrollBlocks, RF_SCREEN_HEIGHT_TILES));
}

void GalRF::RF_SmoothScroll(int scrollXdelta, int scrollYdelta) {
    const int oldX = RF_UnitToTile(rf_scrollXUnit), oldY = RF_UnitToTile(rf_scrollYUnit);
    RFL_SmoothScrollLimit(scrollXdelta, scrollYdelta);
    const int left = RF_UnitToTile(rf_scrollXUnit), top = RF_UnitToTile(rf_scrollYUnit);
    const int dx = left - oldX, dy = top - oldY;
    // Movement within a tile leaves the buffer as it is, since it holds whole tiles.
    if (!dx && !dy) return;
    // The shift below handles one tile each way; a longer way is drawn anew, and the limits are
    // applied again.
    if (std::abs(dx) > 1 || std::abs(dy) > 1) return RF_Reposition(rf_scrollXUnit, rf_scrollYUnit);

    // What stays in view moves by a tile, in the buffer and on the screen; the dirty blocks are a ring and turn.
    VL_SurfaceToSelf(rf_tileBuffer, dx < 0 ? 16 : 0, dy < 0 ? 16 : 0, dx > 0 ? 16 : 0, dy > 0 ? 16 : 0,
                     RF_BUFFER_WIDTH_PIXELS - (dx ? 16 : 0), RF_BUFFER_HEIGHT_PIXELS - (dy ? 16 : 0));
    VL_ScrollScreen(dx * 16, dy * 16);
    // Turning the start keeps each mark with its map tile: the cell now at (x, y) finds the mark
    // that was at (x + dx, y + dy). RF_BUFFER_SIZE is added so that a move left or up from offset
    // 0 doesn't go negative.
    rf_dirtyBufferOffset = (rf_dirtyBufferOffset + dx + RF_BUFFER_WIDTH_TILES * dy + RF_BUFFER_SIZE) % RF_BUFFER_SIZE;
    if (dx) {
        RFL_NewRowVert(dx > 0);
        // The column that just left: going right from 5 to 6 it is 5, and going left it is the one
        // after the buffer's new last column.
        RFL_RemoveAnimCol(dx > 0 ? left - 1 : left + RF_BUFFER_WIDTH_TILES);
    }
    if (dy) {
        RFL_NewRowHorz(dy > 0);
        RFL_RemoveAnimRow(dy > 0 ? top - 1 : top + RF_BUFFER_HEIGHT_TILES);
    }
}

void GalRF::RFL_NewRowHorz(bool bottom) {
    const int left = RF_UnitToTile(rf_scrollXUnit);
    const int y = RF_UnitToTile(rf_scrollYUnit) + (bottom ? RF_BUFFER_HEIGHT_TILES - 1 : 0);
    for (int x = left; x < left + RF_BUFFER_WIDTH_TILES; ++x) RFL_CheckForAnimTile(x, y), _draw_cell(x, y);
}

void GalRF::RFL_NewRowVert(bool right) {
    const int top = RF_UnitToTile(rf_scrollYUnit);
    const int x = RF_UnitToTile(rf_scrollXUnit) + (right ? RF_BUFFER_WIDTH_TILES - 1 : 0);
    for (int y = top; y < top + RF_BUFFER_HEIGHT_TILES; ++y) RFL_CheckForAnimTile(x, y), _draw_cell(x, y);
}

// Takes map tiles, while is_block takes cells of the buffer.
bool GalRF::_in_buffer(int tileX, int tileY) const {
    const int x = tileX - RF_UnitToTile(rf_scrollXUnit), y = tileY - RF_UnitToTile(rf_scrollYUnit);
    return x >= 0 && y >= 0 && x < RF_BUFFER_WIDTH_TILES && y < RF_BUFFER_HEIGHT_TILES;
}

void GalRF::_draw_cell(int tileX, int tileY) {
    const int x = tileX - RF_UnitToTile(rf_scrollXUnit), y = tileY - RF_UnitToTile(rf_scrollYUnit);
    RFL_MarkBlockDirty(x, y, 1);
    if (!on_map(tileX, tileY)) return VL_SurfaceRect(rf_tileBuffer, x * 16, y * 16, 16, 16, 0);
    // The background goes first, because the masked foreground tile is laid over it. Foreground
    // tile 0 means there is none.
    RF_RenderTile16(x, y, CA_TileAtPos(tileX, tileY, 0));
    RF_RenderTile16m(x, y, CA_TileAtPos(tileX, tileY, 1));
}

void GalRF::RF_RenderTile16(int x, int y, int tile) {
    const ChunkPtr picture = CA_GetGrChunk(ca_gfxInfoE.offTiles16 + tile, false);
    if (!picture) return;
    VL_UnmaskedToSurface(picture->data, rf_tileBuffer, x * 16, y * 16, 16, 16);
    cost(costs.tile16);
}

void GalRF::RF_RenderTile16m(int x, int y, int tile) {
    const ChunkPtr picture = tile ? CA_GetGrChunk(ca_gfxInfoE.offTiles16m + tile, false) : nullptr;
    if (!picture) return;
    VL_MaskedBlitToSurface(picture->data, rf_tileBuffer, x * 16, y * 16, 16, 16);
    cost(costs.tile16m);
}

static bool is_block(int x, int y) {
    return x >= 0 && y >= 0 && x < GalConstants::RF_BUFFER_WIDTH_TILES && y < GalConstants::RF_BUFFER_HEIGHT_TILES;
}

void GalRF::RFL_MarkBlockDirty(int x, int y, int value) {
    // Without this test the ring would wrap a cell outside onto another one: x =
    // RF_BUFFER_WIDTH_TILES in row 0 is the first cell of row 1.
    if (!is_block(x, y)) return;
    rf_dirtyBlocks[size_t((y * RF_BUFFER_WIDTH_TILES + x + rf_dirtyBufferOffset) % RF_BUFFER_SIZE)] = u8(value);
}

int GalRF::RFL_IsBlockDirty(int x, int y) const {
    if (!is_block(x, y)) return 0;
    return rf_dirtyBlocks[size_t((y * RF_BUFFER_WIDTH_TILES + x + rf_dirtyBufferOffset) % RF_BUFFER_SIZE)];
}

}  // namespace vedezu
