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

#include "games/formats/chunk_archive.h"
#include "games/releases/game_data.h"
#include "games/releases/release_files.h"
#include "games/vedezu/data/gal_records.h"
#include "games/vedezu/data/names.h"
#include "sim/var_file.h"

namespace vedezu {

struct ExeTables;

class GalData : public GameData {
public:
    static constexpr int NUM_MAPS = 100;

    // gal_data.cpp: the files of a release, and what the episode's variable files say of them. The extension is "CK4";
    // false: `error` says why.
    bool load_game(const ReleaseFiles &files, const std::string &extension, const std::string &vars_folder);
    bool load_sounds(const ReleaseFiles &files, const std::string &extension, const std::string &vars_folder);  // alone
    std::string error;
    std::string ext;
    VarFile episode;  // with chunk numbers, texts and actions
    ByteView backdrop_tile() const override { return backdrop; }
    ImageRecord title_picture() const override;

    // gal_data_numbers.cpp: the owner's list GFXCHUNK.CK4, which tells what picture, sprite or sound a number is
    bool has_numbers = false;
    std::string why_not_played() const override { return why_waits; }
    std::vector<std::string> sprites_without_number() const;  // of those that the episode's actions show
    // Zuvu on the world map, by direction, from north clockwise: the first of three pictures each.
    static constexpr Name MAP_ZUVU[] = {"SPR_MAPZUVU_WALK1_N",  "SPR_MAPZUVU_WALK1_NE", "SPR_MAPZUVU_WALK1_E",
                                        "SPR_MAPZUVU_WALK1_SE", "SPR_MAPZUVU_WALK1_S",  "SPR_MAPZUVU_WALK1_SW",
                                        "SPR_MAPZUVU_WALK1_W",  "SPR_MAPZUVU_WALK1_NW"};

    // gal_data_graphics.cpp: the graphics archive
    int num_chunks() const { return graphics.count(); }
    virtual int chunk_start(int chunk) const;        // -1: there is none
    virtual int chunk_comp_length(int chunk) const;  // as stored, with its length field
    int chunk_exp_length(int chunk) const;           // of tiles; 0 for chunks that store their own length
    virtual Bytes chunk(int chunk, ErrorText error = nullptr) const;  // expanded; sprites as the filters made them
    GfxInfo gfx;
    std::vector<PictureSize> bitmap_table, masked_table;
    std::vector<SpriteInfo> sprite_table;
    ImageRecord bitmap(int number) const;  // counted from the first of its kind, as tiles are; empty: there is none
    ImageRecord tile16(int number) const;
    ImageRecord tile16m(int number) const;
    ImageRecord tile8(int number) const;
    ImageRecord tile8m(int number) const;
    ImageRecord sprite(int chunk) const;
    int num_fonts() const { return gfx.offBitmaps - FIRST_FONT; }
    std::optional<FontRecord> font(int number) const;

    // gal_data_maps.cpp: levels, and what their tiles do
    bool has_map(int map) const;
    virtual std::optional<MapRecord> load_map(int map, ErrorText error = nullptr) const;
    virtual std::array<std::pair<int, int>, 3> map_plane_sizes(int map) const;  // stored, and without back references
    Bytes map_table() const;                                                    // as MAPHEAD holds it ...
    const Bytes &gamemaps() const { return maps; }                              // ... beside this
    bool use_maps(const Bytes &maphead, const Bytes &gamemaps);                 // the level maker's, while it is loaded
    std::vector<std::string> map_names = std::vector<std::string>(NUM_MAPS);    // "": no map
    Bytes tileinfo;  // a table after the other, see GalLib's TI_ functions

    // gal_data_audio.cpp: sounds and songs
    int num_audio_chunks() const { return sounds.count(); }
    virtual int audio_comp_length(int chunk) const;
    virtual Bytes audio_chunk(int chunk, ErrorText error = nullptr) const;  // empty, without an error: it has none
    AudioInfo aud;

protected:
    ChunkArchive graphics, sounds;

private:
    bool read_release(const ReleaseFiles &files, const std::string &extension, const std::string &vars_folder,
                      ExeTables &tables);
    bool read_archives(const ReleaseFiles &files);
    bool read_tables(const ReleaseFiles &files, ExeTables &tables);
    std::vector<std::vector<int32_t>> listed_infos(const ReleaseFiles &files) const;  // of the lists beside the copy
    void find_numbers(const ReleaseFiles &files, const std::string &vars_folder);
    std::string fault_of(const std::string &list_name, const VarFile &list) const;  // "": it fits this copy
    std::string fault_of_texts(const std::string &list_name, const VarFile &list) const;
    void check_numbers(const std::string &place);
    void guess_title();
    bool read_episode(const std::string &vars_folder);
    bool read_sizes();
    void filter_sprites();
    bool read_map_names(const std::string &archive_name);
    bool fail(const std::string &message);  // false
    bool is_sprite(int chunk) const { return chunk >= gfx.offSprites && chunk < gfx.offSprites + gfx.numSprites; }

    Bytes maps, backdrop;
    std::string list_name, why_waits;
    std::array<uint32_t, NUM_MAPS> map_headers{};  // where they are in `maps`; 0 or NO_MAP: there is none
    static constexpr uint32_t NO_MAP = 0xFFFFFFFF;
    static constexpr int FIRST_FONT = 3;  // chunk; pictures follow
};

}  // namespace vedezu
