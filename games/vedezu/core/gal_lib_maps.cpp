// The map that is loaded.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::CA_CacheMap(int /*map*/) { not_ported("CA_CacheMap"); }

int GalLib::CA_TileAtPos(int x, int y, int plane) const {
    if (on_map(x, y)) return CA_mapPlanes[size_t(plane)][size_t(y * ca_mapWidth + x)];
    // Outside lies what the DOS program found there: always the same at the same place, and demos rely on it.
    const int tiles = 2 * ca_gfxInfoE.numTiles16 + 6 * ca_gfxInfoE.numTiles16m;
    const uint64_t product = uint64_t(int64_t(y) * x) * uint64_t(int64_t(y) * x);
    return tiles ? u16(int32_t(uint32_t(product)) % tiles) : 0;
}

void GalLib::CA_SetTileAtPos(int x, int y, int plane, int value) {
    if (on_map(x, y)) CA_mapPlanes[size_t(plane)][size_t(y * ca_mapWidth + x)] = uint16_t(value);
}

}  // namespace vedezu
