// Tiles of the map change while it is played: doors, switches, items that were taken.
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

void GalRF::RF_ReplaceTiles(std::span<const int> tiles, int plane, int dstX, int dstY, int width, int height) {
    for (int i = 0; i < width * height; ++i)  // still to be written: what is in the tile buffer is drawn anew
        CA_SetTileAtPos(dstX + i % width, dstY + i / width, plane, tiles[size_t(i)]);
}

void GalRF::RF_ReplaceTile(int tile, int plane, int x, int y) { RF_ReplaceTiles({&tile, 1}, plane, x, y, 1, 1); }

void GalRF::RF_ReplaceTileBlock(int /*srcx*/, int /*srcy*/, int /*destx*/, int /*desty*/, int /*width*/,
                                int /*height*/) {
    not_ported("RF_ReplaceTileBlock");
}

}  // namespace vedezu
