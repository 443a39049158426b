// Pictures come into the cache, at the price that they had on a PC.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

// The tables of sizes are the release's own; under DOS they took their memory here.
void DrmCA::CA_Startup() {
    ca_graphChunks.assign(NUMCHUNKS, nullptr);
    ca_graphChunkNeeded.assign(NUMCHUNKS, 0);
    CA_audio.assign(size_t(data->num_audio_chunks()), nullptr);
    mapheaderseg = {};
    mapon = -1;
    ca_levelnum = 0, ca_levelbit = 1;

    const struct {
        MemoryKey::Kind kind;
        int chunk, bytes;
    } tables[] = {{MemoryKey::PICTURE_TABLE, STRUCTPIC, NUMPICS * 4},
                  {MemoryKey::MASKED_PICTURE_TABLE, STRUCTPICM, NUMPICM * 4},
                  {MemoryKey::SPRITE_TABLE, STRUCTSPRITE, NUMSPRITES * 18}};
    for (const auto &table : tables) {
        // Each table keeps its block, while the block for its packed form is taken after it and
        // given back at once, so for a moment there must be room for both.
        mm.get({table.kind}, table.bytes);
        mm.get({MemoryKey::COMPRESSED}, data->chunk_stored_length(table.chunk));
        mm.free({MemoryKey::COMPRESSED});
    }
}

void DrmCA::CA_CacheGrChunk(int chunk) {
    CA_MarkGrChunk(chunk);
    // As size_t a negative number becomes huge, so this one comparison turns away numbers on both
    // sides of the range.
    if (size_t(chunk) < ca_graphChunks.size() && !ca_graphChunks[size_t(chunk)]) CAL_ReadGrChunk(chunk);
}

ChunkPtr DrmCA::CA_GetGrChunk(int chunk) {
    if (size_t(chunk) >= ca_graphChunks.size()) return nullptr;
    // Only a chunk that has to be read gets marked here; one already cached is returned with its
    // marks as they were.
    if (!ca_graphChunks[size_t(chunk)]) CA_CacheGrChunk(chunk);
    return ca_graphChunks[size_t(chunk)];
}

void DrmCA::CA_LockGrChunk(int chunk) {
    if (size_t(chunk) < ca_graphChunks.size() && ca_graphChunks[size_t(chunk)])
        mm.set_locked({MemoryKey::GRAPHICS, chunk}, true);
}

void DrmCA::CAL_ReadGrChunk(int chunk) {
    // Returning before any memory is taken leaves the slot null, which is what CA_GetGrChunk then
    // hands out.
    if (data->chunk_start(chunk) < 0) return;
    const int stored = data->chunk_stored_length(chunk);
    const bool large = _take_big_buffer(stored);
    std::string why;
    Bytes bytes = data->chunk(chunk, &why);
    if (!why.empty()) Quit(why);
    cost(costs.grbyte, stored);
    cost(costs.grexp, int64_t(bytes.size()));

    if (chunk >= STARTSPRITES && chunk < STARTTILE8) {
        CAL_CacheSprite(chunk, bytes);
    } else {
        // The block is asked for before the slot is filled, because making room can throw out
        // other chunks, whose slots _memory_gone sets to null.
        mm.get({MemoryKey::GRAPHICS, chunk}, int64_t(bytes.size()));
        // A picture is drawn as large as the table says, whatever it brought.
        const PictureSize &size = pictable(chunk);
        // A table entry of 5 by 32 needs 640 bytes, or 800 from STARTPICM on; shorter data is
        // filled up with zeros, which the block taken above doesn't count.
        const size_t needed = size_t(size.width) * size.height * (chunk >= STARTPICM ? 5 : 4);
        if (bytes.size() < needed) bytes.resize(needed);
        auto made = std::make_shared<ShiftedSprite>();
        made->data = std::move(bytes);
        ca_graphChunks[size_t(chunk)] = std::move(made);
    }
    if (large) mm.free({MemoryKey::BIG_BUFFER});
}

void DrmCA::CAL_CacheSprite(int chunk, ByteView planes) {
    constexpr int HEADER = 48;  // of the copies' places, under DOS
    const SpriteInfo &info = spritetable(chunk);
    auto shifted = shift_sprite(planes, info.width, info.height, info.shifts);
    if (!shifted) Quit("CAL_CacheSprite: Bad shifts number!");
    const int64_t bytes = int64_t(shifted->data.size());
    mm.get({MemoryKey::GRAPHICS, chunk}, HEADER + bytes);
    ca_graphChunks[size_t(chunk)] = std::make_shared<ShiftedSprite>(std::move(*shifted));
    cost(costs.sprchunk);
    // The unpacked bytes were charged in CAL_ReadGrChunk, so info.bytes() comes off: 1000 shifted
    // bytes with 300 in the table cost 700 here.
    cost(costs.sprbyte, bytes - info.bytes());
}

const SpriteInfo &DrmCA::spritetable(int chunk) const {
    static const SpriteInfo NONE;
    // A chunk below STARTSPRITES wraps round to a huge index and gets NONE, which is static so
    // that the reference outlives the call.
    const size_t sprite = size_t(chunk - STARTSPRITES);
    return sprite < data->sprite_table.size() ? data->sprite_table[sprite] : NONE;
}

const PictureSize &DrmCA::pictable(int chunk) const {
    static const PictureSize NONE;
    const auto &table = chunk < STARTPICM ? data->pic_table : data->picm_table;
    const size_t picture = size_t(chunk - (chunk < STARTPICM ? STARTPICS : STARTPICM));
    return picture < table.size() ? table[picture] : NONE;
}

}  // namespace dreams
