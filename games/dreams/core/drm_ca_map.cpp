// The map comes into the cache.
#include "base/text.h"
#include "games/dreams/core/drm_ca.h"

namespace dreams {

// A level that was played before keeps its header as long as there is room.
void DrmCA::CA_CacheMap(int map) {
    if (map < 0 || map >= NUMMAPS || !data->has_map(map)) Quit("CA_CacheMap: Tried to load a non existant map!");
    // Purgeable, the old header may go when room is short, and _memory_gone then empties its
    // entry; a filled entry therefore means that the block is still there, and loading it again
    // only sets the purge level back to 0.
    if (mapon >= 0 && mapheaderseg[size_t(mapon)]) mm.set_purge({MemoryKey::MAP_HEADER, mapon}, 3);
    for (int plane = 0; plane < 3; ++plane)
        if (!mapsegs[size_t(plane)].empty()) mm.free({MemoryKey::MAP_PLANE, plane});
    // With no size on_map refuses every tile, so map_at gives 0 until all three planes are in and
    // the size is set at the end.
    mapwidth = mapheight = 0;

    mapon = map;
    if (mapheaderseg[size_t(map)])
        mm.set_purge({MemoryKey::MAP_HEADER, map}, 0);
    else
        mm.get({MemoryKey::MAP_HEADER, map}, 38);
    std::string why;
    std::optional<MapRecord> record = data->load_map(map, &why);
    if (!record) Quit(why);
    why = DreamsData::why_too_large(record->width, record->height);
    if (!why.empty()) Quit(text_format("Map %d %s", map, why));
    mapheaderseg[size_t(map)] = {uint16_t(record->width), uint16_t(record->height), record->name};

    const auto sizes = data->map_plane_sizes(map);
    const int words = record->width * record->height;
    for (int plane = 0; plane < 3; ++plane) {
        const auto [stored, without_huffman] = sizes[size_t(plane)];
        // A map of 64 by 64 has 4096 words, so 8192 bytes a plane; this block and the work buffers
        // are held together until the plane is done.
        mm.get({MemoryKey::MAP_PLANE, plane}, words * 2);
        const bool large = _take_big_buffer(stored);
        mm.get({MemoryKey::SECOND_BUFFER}, without_huffman);
        mapsegs[size_t(plane)] = std::move(record->plane[size_t(plane)]);
        cost(costs.mapbyte, stored);
        cost(costs.mapword, words);
        mm.free({MemoryKey::SECOND_BUFFER});
        if (large) mm.free({MemoryKey::BIG_BUFFER});
    }
    mapwidth = uint16_t(record->width), mapheight = uint16_t(record->height);
}

}  // namespace dreams
