// What a release's own tables say of its pictures and sounds.
#pragma once

#include <array>
#include <cstdint>

#include "games/formats/chunk_archive.h"

namespace vedezu {

// How many pictures of each kind there are, and which chunk is the first: 23 numbers in the order of the release's own
// table. Tiles 8 x 8 are all in one chunk; of the others each has its own.
struct GfxInfo {
    uint16_t numTiles8 = 0, numTiles8m = 0, numTiles16 = 0, numTiles16m = 0, numTiles32 = 0, numTiles32m = 0;
    uint16_t offTiles8 = 0, offTiles8m = 0, offTiles16 = 0, offTiles16m = 0, offTiles32 = 0, offTiles32m = 0;
    uint16_t numBitmaps = 0, numMasked = 0, numSprites = 0;
    uint16_t offBitmaps = 0, offMasked = 0, offSprites = 0;
    uint16_t hdrBitmaps = 0, hdrMasked = 0, hdrSprites = 0;  // the chunks with their sizes
    uint16_t numBinaries = 0, offBinaries = 0;               // texts, screens, demos
    bool operator==(const GfxInfo &) const = default;

    std::array<int32_t, 23> numbers() const {
        return {numTiles8,  numTiles8m,  numTiles16, numTiles16m, numTiles32, numTiles32m, offTiles8,  offTiles8m,
                offTiles16, offTiles16m, offTiles32, offTiles32m, numBitmaps, numMasked,   numSprites, offBitmaps,
                offMasked,  offSprites,  hdrBitmaps, hdrMasked,   hdrSprites, numBinaries, offBinaries};
    }
};

struct AudioInfo {
    uint16_t numSongs = 0, numSounds = 0, numSndChunks = 0;
    uint16_t startPCSounds = 0, startAdlibSounds = 0, startDigiSounds = 0, startMusic = 0;  // chunks
};

}  // namespace vedezu
