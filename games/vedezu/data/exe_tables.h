// The tables that go with a release's archives: where each chunk lies, how it is packed, what the tiles do.
//
// Zuvu 4-6 carry them in their executable, at other places in every build. So each table is found by its shape and checked
// against the archives; where it lies is known only of the builds in KNOWN_EXES.
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "games/vedezu/data/gal_records.h"

namespace vedezu {

struct KnownExe {
    std::string sha256, name;
    size_t image_size = 0;                                // of the unpacked program
    size_t graph_head = 0;                                // where the graphics chunks begin: 3 bytes each,
    size_t graph_head_len = 0;                            // so many in all
    size_t graph_dict = 0;                                // 1,024 bytes
    size_t map_head = 0;                                  // 402 bytes
    std::vector<std::pair<std::string, size_t>> strings;  // a text's name ("LIST:3": of a list) and where it stands
};
extern std::vector<KnownExe> KNOWN_EXES;  // tests put builds of their own in

struct ExeTables {
    // What the owner's lists say that GfxInfo::numbers() are: it settles doubts.
    std::vector<std::vector<int32_t>> lists;

    // Of a program whose archives have their files already, and get the rest here.
    bool find(ByteView exe, ChunkArchive &graphics, ChunkArchive &sounds, ByteView gamemaps, ErrorText error);

    GfxInfo gfx;
    AudioInfo aud;
    Bytes maphead, tileinfo;
    std::vector<std::pair<std::string, std::string>> strings;  // texts of a known build, by name

    static constexpr size_t MAPHEAD_BYTES = 402;
    static bool is_map_header(ByteView gamemaps, uint32_t offset);

private:
    bool find_offsets(ChunkArchive &archive, size_t entry_bytes);
    bool find_dictionaries(ChunkArchive &graphics, ChunkArchive &sounds);
    bool find_maphead(ByteView gamemaps);
    bool find_graphics_info(const ChunkArchive &graphics);
    bool find_tiles(const ChunkArchive &graphics, ByteView gamemaps);
    bool find_tileinfo(std::pair<int, int> masked_from, std::pair<int, int> masked_to, ByteView gamemaps);
    bool find_audio_info(ChunkArchive &sounds, size_t table);
    bool count_sounds(const ChunkArchive &sounds, bool empty_ones);
    void use_known(const KnownExe &build, ChunkArchive &graphics);

    Bytes image;                 // of the program, unpacked
    std::vector<size_t> behind;  // where a table ends: the next one may begin there
};

// gal_data_maps.cpp: the level whose header lies there. It still has no name.
std::optional<MapRecord> read_map(ByteView gamemaps, uint32_t header, ErrorText error = nullptr);

}  // namespace vedezu
