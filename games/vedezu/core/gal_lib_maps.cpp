// The map that is loaded.
#include "base/log.h"
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::CA_CacheMap(int map) {
    constexpr int HEADER_BYTES = 38;
    // This needs the old ca_mapOn, so it comes before the new number is stored. The old planes are
    // freed first too, leaving their room to the new ones.
    if (_in_memory({MemoryKey::MAP_HEADER, ca_mapOn})) mm.set_purge({MemoryKey::MAP_HEADER, ca_mapOn}, 1);
    for (int plane = 0; plane < CA_NUMMAPPLANES; ++plane)
        if (_in_memory({MemoryKey::MAP_PLANE, plane})) mm.free({MemoryKey::MAP_PLANE, plane});
    ca_mapOn = map;

    std::string error;
    std::optional<MapRecord> loaded = data->load_map(map, &error);
    if (!loaded) {
        if (!error.empty()) log_line("Vedezu: " + error);
        Quit("CA_CacheMap: Tried to load a non-existant map!");
    }
    ca_mapWidth = loaded->width, ca_mapHeight = loaded->height;
    ca_mapName = loaded->name;
    const size_t cells = size_t(ca_mapWidth) * size_t(ca_mapHeight);

    const MemoryKey header{MemoryKey::MAP_HEADER, map}, transfer{MemoryKey::BIG_BUFFER};
    // The header may still be there from an earlier visit and then only needs protecting again.
    if (_in_memory(header))
        mm.set_purge(header, 0);
    else
        mm.get(header, HEADER_BYTES);
    const auto sizes = data->map_plane_sizes(map);
    for (int plane = 0; plane < CA_NUMMAPPLANES; ++plane) {
        const auto [stored, half_expanded] = sizes[size_t(plane)];
        // Two bytes for each cell: a map of 64 by 64 takes 8192 for each plane.
        mm.get({MemoryKey::MAP_PLANE, plane}, int64_t(cells) * 2);
        const bool large = stored > MM_BUFFERSIZE && mm.get(transfer, stored);
        // Nothing is put into this buffer. It is taken and given back for its effect on the
        // memory, since making room for it can drive purgeable blocks out.
        if (mm.get({MemoryKey::SECOND_BUFFER}, half_expanded)) mm.free({MemoryKey::SECOND_BUFFER});
        if (large) mm.free(transfer);
        CA_mapPlanes[size_t(plane)] = std::move(loaded->plane[size_t(plane)]);
        // Makes each plane exactly as large as the map, padded with zeros, so that a position
        // passed by on_map is a valid index.
        CA_mapPlanes[size_t(plane)].resize(cells);
    }
}

int GalLib::CA_TileAtPos(int x, int y, int plane) const {
    if (on_map(x, y)) return CA_mapPlanes[size_t(plane)][size_t(y * ca_mapWidth + x)];
    // Outside lies what the DOS program found there: always the same at the same place, and demos rely on it.
    const int tiles = 2 * ca_gfxInfoE.numTiles16 + 6 * ca_gfxInfoE.numTiles16m;
    // Multiplied unsigned, where overflow is harmless. The low 32 bits are then read as signed, so
    // the remainder can be negative: 2500000000 becomes -1794967296, which with 1000 tiles leaves
    // -296 and returns 65240.
    const uint64_t product = uint64_t(int64_t(y) * x) * uint64_t(int64_t(y) * x);
    return tiles ? u16(int32_t(uint32_t(product)) % tiles) : 0;
}

// Writes outside the map are dropped, and values are cut to 16 bits.
void GalLib::CA_SetTileAtPos(int x, int y, int plane, int value) {
    if (on_map(x, y)) CA_mapPlanes[size_t(plane)][size_t(y * ca_mapWidth + x)] = uint16_t(value);
}

}  // namespace vedezu
