// Graphics chunks come into the cache, at the price that they had on a PC, and go out of it.
#include <algorithm>

#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::CA_Startup() {
    // A null entry means that the chunk isn't in the cache. CA_GetGrChunk, CA_EnsureGrChunk and
    // CA_CacheMarks go by that.
    ca_graphChunks.assign(size_t(data->num_chunks()), nullptr);
    ca_graphChunkNeeded.assign(ca_graphChunks.size(), 0);
    ca_mapOn = -1;
    ca_levelnum = 0, ca_levelbit = 1;

    const struct {
        MemoryKey::Kind kind;
        int chunk, bytes;
    } tables[] = {{MemoryKey::PICTURE_TABLE, ca_gfxInfoE.hdrBitmaps, 4 * ca_gfxInfoE.numBitmaps},
                  {MemoryKey::MASKED_PICTURE_TABLE, ca_gfxInfoE.hdrMasked, 4 * ca_gfxInfoE.numMasked},
                  {MemoryKey::SPRITE_TABLE, ca_gfxInfoE.hdrSprites, 18 * ca_gfxInfoE.numSprites}};
    for (const auto &table : tables) {
        // Room for the table is taken even if the data has no such chunk, so this comes before the
        // check.
        mm.get({table.kind}, table.bytes);
        if (data->chunk_start(table.chunk) < 0) continue;
        // The compressed table takes up room only while its chunk is being cached.
        mm.get({MemoryKey::COMPRESSED}, data->chunk_comp_length(table.chunk) + 4);
        CA_CacheGrChunk(table.chunk);
        mm.free({MemoryKey::COMPRESSED});
    }
}

// The size tables got their memory in CA_Startup under keys of their own. They have no GRAPHICS
// block, so they must be kept away from the calls that set purging or locking for one.
bool GalLib::_is_size_table(int chunk) const {
    return chunk == ca_gfxInfoE.hdrBitmaps || chunk == ca_gfxInfoE.hdrMasked || chunk == ca_gfxInfoE.hdrSprites;
}

// What a chunk takes of the DOS memory, which can differ from its real size: 24 bytes more for a
// sprite, and a fixed 32 * 108 = 3456 bytes for the plain small tiles or 40 * 36 = 1440 for the
// masked ones.
int64_t GalLib::_chunk_memory(int chunk, size_t expanded) const {
    constexpr int TILES8 = 108, TILES8M = 36;  // what the DOS programs made room for
    const GfxInfo &gfx = ca_gfxInfoE;
    if (chunk >= gfx.offSprites && chunk < gfx.offSprites + gfx.numSprites) return 24 + int64_t(expanded);
    if (chunk == gfx.offTiles8) return 32 * TILES8;
    if (chunk == gfx.offTiles8m) return 40 * TILES8M;
    return int64_t(expanded);
}

void GalLib::CA_CacheGrChunk(int chunk) {
    if (!_has_gr_chunk(chunk)) return;
    CA_MarkGrChunk(chunk);
    ChunkPtr &place = ca_graphChunks[size_t(chunk)];
    const MemoryKey key{MemoryKey::GRAPHICS, chunk}, transfer{MemoryKey::BIG_BUFFER};
    const bool in_heap = !_is_size_table(chunk);
    // It is cached already and only has to be protected from purging again.
    if (place) {
        if (in_heap) mm.set_purge(key, 0);
        return;
    }
    if (data->chunk_start(chunk) < 0) return;

    // Tiles have a known size. Other chunks begin with theirs, which the DOS program counted twice.
    const int stored = data->chunk_comp_length(chunk), tile_bytes = data->chunk_exp_length(chunk);
    const int from_file = stored + (tile_bytes ? 0 : 4);
    // What doesn't fit into the standing buffer needs a passing block of its own. If there is no
    // room for that, the chunk stays uncached.
    const bool large = in_heap && from_file > MM_BUFFERSIZE;
    if (large) {
        if (!mm.get(transfer, from_file)) return;
        mm.set_locked(transfer, true);
    }

    std::string error;
    auto made = std::make_shared<ShiftedSprite>();
    made->data = data->chunk(chunk, &error);
    if (!error.empty()) {
        log_line("Vedezu: " + error);
        Quit("Tried to expand an invalid chunk! Make sure you're using a compatible version of Zuvu!");
    }
    const int sprite = chunk - ca_gfxInfoE.offSprites;
    const bool is_sprite = sprite >= 0 && sprite < ca_gfxInfoE.numSprites;
    // The shifted copies replace the plain sprite before its size is taken below, so the memory
    // asked for covers all of them.
    if (is_sprite) {
        const SpriteInfo &info = VH_GetSpriteTableEntry(sprite);
        std::optional<ShiftedSprite> shifted = shift_sprite(made->data, info.width, info.height, info.shifts);
        if (!shifted) Quit("CAL_CacheSprite: Bad shifts number!");
        *made = std::move(*shifted);
    }
    const int64_t bytes = int64_t(made->data.size());
    // Asking for room may drive other chunks out, whose entries _memory_gone then clears. The new
    // entry is filled in only once its room is granted; a size table needs none here.
    if (!in_heap || mm.get(key, _chunk_memory(chunk, made->data.size()))) {
        place = std::move(made);
        cost(costs.grexp, tile_bytes);
        if (is_sprite) cost(costs.sprchunk), cost(costs.sprbyte, bytes);
        cost(costs.grbyte, stored);
    }
    if (large) mm.free(transfer);
}

// Loads the chunk if need be. The returned pointer shares ownership, so the data outlives its
// removal from the cache for as long as the caller holds it. With `required` a failure goes to
// Quit; without it the result can be null.
ChunkPtr GalLib::CA_GetGrChunk(int chunk, bool required) {
    if (_has_gr_chunk(chunk)) {
        CA_EnsureGrChunk(chunk);
        if (const ChunkPtr &found = ca_graphChunks[size_t(chunk)]) return found;
        if (required) Quit("tried to render an uncached graphics chunk");
    }
    if (required) Quit("tried to render a graphics chunk with invalid ID");
    // insert() reports success only the first time, so each missing chunk is logged once.
    if (ca_missingChunks.insert(chunk).second)
        log_line(text_format("Vedezu: graphics chunk %d is missing and stays undrawn", chunk));
    return nullptr;
}

// A chunk that is already cached is left alone, whereas CA_CacheGrChunk would also mark it and
// reset its purge level.
void GalLib::CA_EnsureGrChunk(int chunk) {
    if (_has_gr_chunk(chunk) && !ca_graphChunks[size_t(chunk)]) CA_CacheGrChunk(chunk);
}

void GalLib::CA_LockGrChunk(int chunk) {
    if (_has_gr_chunk(chunk) && ca_graphChunks[size_t(chunk)] && !_is_size_table(chunk))
        mm.set_locked({MemoryKey::GRAPHICS, chunk}, true);
}

void GalLib::CA_CacheMarks(const std::string &title) {
    // Each bit of a mark stands for one level of need: with ca_levelbit 2, a mark of 5 doesn't
    // count and a mark of 6 does.
    const auto needed = [&](size_t chunk) { return (ca_graphChunkNeeded[chunk] & ca_levelbit) != 0; };
    int to_come = 0;
    // The first pass settles what may be purged before anything is loaded, so that the chunks no
    // longer needed can make room for the new ones. It also counts the loads for the box.
    for (size_t chunk = 0; chunk < ca_graphChunks.size(); ++chunk) {
        if (!ca_graphChunks[chunk])
            to_come += needed(chunk);
        else if (!_is_size_table(int(chunk)))
            mm.set_purge({MemoryKey::GRAPHICS, int(chunk)}, needed(chunk) ? 0 : 1);
    }
    if (!to_come) return;

    if (!title.empty()) CK_BeginCacheBox(title, to_come);
    for (size_t chunk = 0; chunk < ca_graphChunks.size(); ++chunk) {
        if (ca_graphChunks[chunk] || !needed(chunk)) continue;
        // One step for each chunk counted above, taken before it is loaded.
        if (!title.empty()) CK_UpdateCacheBox();
        CA_CacheGrChunk(int(chunk));
    }
    if (!title.empty()) CK_FinishCacheBox();
}

void GalLib::CA_SetGrPurge() {
    for (size_t chunk = 0; chunk < ca_graphChunks.size(); ++chunk)
        if (ca_graphChunks[chunk] && !_is_size_table(int(chunk))) mm.set_purge({MemoryKey::GRAPHICS, int(chunk)}, 1);
}

void GalLib::CA_SetAllPurge() {
    CA_ClearMarks();
    // A copy, because freeing blocks changes the list that is being walked.
    const std::vector<DosMemory::Block> held = mm.blocks();
    for (const DosMemory::Block &block : held) {
        // Map planes go at once; headers and sounds stay until their room is wanted.
        if (block.key.kind == MemoryKey::MAP_PLANE) mm.free(block.key);
        if (block.key.kind == MemoryKey::MAP_HEADER || block.key.kind == MemoryKey::AUDIO) mm.set_purge(block.key, 1);
    }
    CA_SetGrPurge();
}

}  // namespace vedezu
