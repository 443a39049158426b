// Tiles of the map change while it is played: doors, switches, items that were taken.
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

// Writes new tile numbers into the map and redraws what the tile buffer shows of them. Both block
// routines first call RFL_RemoveAnimRect for the target, then walk it row by row: in a width of 3,
// i = 4 is column 1 of row 1. Only changed cells are redrawn, but each buffered one goes through
// RFL_CheckForAnimTile, since the rectangle lost its animations beforehand.
void GalRF::RF_ReplaceTiles(std::span<const int> tiles, int plane, int dstX, int dstY, int width, int height) {
    RFL_RemoveAnimRect(dstX, dstY, width, height);
    for (int i = 0; i < width * height && size_t(i) < tiles.size(); ++i) {
        const int x = dstX + i % width, y = dstY + i / width, tile = u16(tiles[size_t(i)]);
        const bool changed = on_map(x, y) && CA_TileAtPos(x, y, plane) != tile;
        if (changed) CA_SetTileAtPos(x, y, plane, tile);
        if (!_in_buffer(x, y)) continue;
        if (changed) _draw_cell(x, y);
        RFL_CheckForAnimTile(x, y);
    }
}

void GalRF::RF_ReplaceTile(int tile, int plane, int x, int y) { RF_ReplaceTiles({&tile, 1}, plane, x, y, 1, 1); }

void GalRF::RF_ReplaceTileBlock(int srcx, int srcy, int destx, int desty, int width, int height) {
    RFL_RemoveAnimRect(destx, desty, width, height);
    for (int i = 0; i < width * height; ++i) {
        const int fromX = srcx + i % width, fromY = srcy + i / width, x = destx + i % width, y = desty + i / width;
        bool changed = false;
        for (int plane = 0; plane < CA_NUMMAPPLANES; ++plane) {
            const int tile = CA_TileAtPos(fromX, fromY, plane);
            if (!on_map(x, y) || CA_TileAtPos(x, y, plane) == tile) continue;
            CA_SetTileAtPos(x, y, plane, tile);
            changed = true;
        }
        // Outside the buffer the change stays in the map alone; the cell is drawn when scrolling
        // brings it in.
        if (!_in_buffer(x, y)) continue;
        if (changed) _draw_cell(x, y);
        RFL_CheckForAnimTile(x, y);
    }
}

}  // namespace vedezu
