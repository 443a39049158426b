// A release of Zuvu 4, 5 or 6 as it was read: pictures, levels and sounds from the player's own files, and the episode's
// variable files, which the program brings (data/vedezu/).
//
// Nothing changes once it was read. What is expanded only when somebody asks for it is a const call with its own result
// and error, for any thread.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "games/game_data.h"
#include "games/packed_data.h"
#include "games/release_files.h"
#include "sim/var_file.h"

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
};

struct PictureSize {
    uint16_t width = 0, height = 0;  // bytes of 8 pixels, rows
};

struct SpriteInfo {
    uint16_t width = 0, height = 0;          // bytes of 8 pixels, rows
    int16_t originX = 0, originY = 0;        // map units (1/16 pixel), here and below: where the picture begins
    int16_t xl = 0, yl = 0, xh = 0, yh = 0;  // the hit box
    uint16_t shifts = 1;                     // copies to be made for places between two bytes: 1, 2 or 4
};

struct AudioInfo {
    uint16_t numSongs = 0, numSounds = 0, numSndChunks = 0;
    uint16_t startPCSounds = 0, startAdlibSounds = 0, startDigiSounds = 0, startMusic = 0;  // chunks
};

struct MapRecord {
    int width = 0, height = 0;  // tiles
    std::string name;
    std::array<Words, 3> plane;  // background, foreground, info; row by row
};

class GalData : public GameData {
public:
    static constexpr int NUM_MAPS = 100;

    // gal_data.cpp: the files of a release, and what the episode's variable files say of them
    bool load_game(const ReleaseFiles &files, const std::string &vars_folder);  // false: `error` says why
    std::string error;                                                          // while it is loaded
    std::string ext;                                                            // "CK4"
    VarFile episode;                                                            // with chunk numbers, texts and actions

    // gal_data_graphics.cpp: the graphics archive
    int num_chunks() const { return int(chunk_starts.size()); }
    virtual int chunk_start(int chunk) const;        // -1: there is none
    virtual int chunk_comp_length(int chunk) const;  // as stored, with its length field
    int chunk_exp_length(int chunk) const;           // of tiles; 0 for chunks that store their own length
    virtual Bytes chunk(int chunk, ErrorText error = nullptr) const;  // expanded; sprites as the filters made them
    GfxInfo gfx;
    std::vector<PictureSize> bitmap_table, masked_table;
    std::vector<SpriteInfo> sprite_table;

    // gal_data_maps.cpp: levels, and what their tiles do
    bool has_map(int map) const;
    virtual std::optional<MapRecord> load_map(int map, ErrorText error = nullptr) const;
    virtual std::array<std::pair<int, int>, 3> map_plane_sizes(int map) const;  // stored, and without back references
    bool use_maps(const Bytes &maphead, const Bytes &gamemaps);                 // the level maker's, while it is loaded
    std::vector<std::string> map_names = std::vector<std::string>(NUM_MAPS);    // "": no map
    Bytes tileinfo;  // a table after the other, see GalLib's TI_ functions

    // gal_data_audio.cpp: sounds and songs
    int num_audio_chunks() const { return std::max(int(audio_starts.size()) - 1, 0); }
    virtual int audio_comp_length(int chunk) const;
    virtual Bytes audio_chunk(int chunk, ErrorText error = nullptr) const;  // empty, without an error: it has none
    AudioInfo aud;

protected:
    std::vector<int32_t> chunk_starts;  // in the archive, -1 for none
    std::vector<uint32_t> audio_starts;
};

}  // namespace vedezu
