// Which graphics chunks stay in memory: those that the game, or a menu above it, has marked.
#include "games/engine/later_game.h"

void LaterGame::CA_MarkGrChunk(int chunk) {
    if (_has_gr_chunk(chunk)) ca_graphChunkNeeded[size_t(chunk)] |= ca_levelbit;
}

void LaterGame::CA_ClearMarks() {
    for (uint8_t &needed : ca_graphChunkNeeded) needed &= uint8_t(~ca_levelbit);
}

void LaterGame::CA_UpLevel() {
    if (ca_levelnum == 7) Quit("CA_UpLevel: Up past level 7!");
    ca_levelbit = uint8_t(1 << ++ca_levelnum);
}

void LaterGame::CA_DownLevel() {
    if (ca_levelnum == 0) Quit("CA_DownLevel: Down past level 0!");
    ca_levelbit = uint8_t(1 << --ca_levelnum);
    cache_marks_again();
}

std::vector<MemoryUse> LaterGame::_cache_report(const std::array<Words, 3> &map) const {
    size_t pictures = 0, sounds = 0, planes = 0;
    for (const ChunkPtr &chunk : ca_graphChunks) pictures += chunk ? sizeof *chunk + chunk->data.capacity() : 0;
    for (const auto &chunk : CA_audio) sounds += chunk ? chunk->capacity() : 0;
    for (const Words &plane : map) planes += plane.capacity() * 2;
    return {{"cached pictures", pictures}, {"cached sounds", sounds}, {"map", planes}};
}
