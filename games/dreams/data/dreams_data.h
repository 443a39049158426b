// A release of Dere Zavazo as it was read: pictures, levels, sounds and texts from the player's own files, 1.00 or 1.93.
//
// Nothing changes once it was read. What is expanded only when somebody asks for it is a const call with its own result
// and error, for any thread.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "games/dreams/data/dreams_costs.h"
#include "games/dreams/data/dreams_pages.h"
#include "games/dreams/data/dreams_versions.h"
#include "games/dreams/data/softlib.h"
#include "games/formats/chunk_archive.h"
#include "games/releases/game_data.h"
#include "games/releases/release_files.h"

namespace dreams {

// The graphics archive: the tables of sizes, the font, then each kind of picture.
enum GraphicsChunk {
    STRUCTPIC = 0,
    STRUCTPICM = 1,
    STRUCTSPRITE = 2,
    STARTFONT = 3,
    STARTPICS = 4,
    STARTPICM = 69,
    STARTSPRITES = 71,
    STARTTILE8 = 368,   // all of them in one chunk,
    STARTTILE8M = 369,  // as these are
    STARTTILE16 = 370,
    STARTTILE16M = 1810,
    NUMCHUNKS = 3016
};
constexpr int NUMPICS = STARTPICM - STARTPICS, NUMPICM = STARTSPRITES - STARTPICM;
constexpr int NUMSPRITES = STARTTILE8 - STARTSPRITES, NUMTILE8 = 72, NUMTILE8M = 36;
constexpr int NUMTILE16 = STARTTILE16M - STARTTILE16, NUMTILE16M = NUMCHUNKS - STARTTILE16M;

// What tiles do: where their tables begin in the table of map headers. Those of masked tiles have NUMTILE16M bytes
enum TileTable {
    SPEED = 502,       // tics that a tile of an animation shows
    ANIM = 1942,       // signed steps to its next one; 0: it stands still
    NORTHWALL = 3382,  // masked tiles, from here on: the floor on top, by kind
    EASTWALL = 4588,
    SOUTHWALL = 5794,  // the ceiling under it
    WESTWALL = 7000,
    MANIM = 8206,
    INTILE = 9412,  // bit 7: drawn over sprites. The others: 0, or TILE_POLE
    MSPEED = 10618,
};
constexpr int TILE_POLE = 1;

class DreamsData : public GameData {
public:
    static constexpr int NUM_MAPS = 100;

    // dreams_data.cpp: the files of a release. Tests bring programs of their own, whose tables have other checksums.
    // False: `error` says why.
    bool load_game(const ReleaseFiles &files, const Versions &versions = VERSIONS);
    std::string error;
    DreamsVersion version;
    DrmCosts costs;
    Bytes image;                                // the unpacked program
    Bytes game_text, context_text, story_text;  // from it, each up to a "~"; empty: not found
    Bytes piracy_screen;                        // 1.00: a text screen, 80 x 25 characters with their colours
    ProgramPages pages;                         // what the title and the end say, where the program has it
    LibShape title_shape;                       // 1.93
    ByteView backdrop_tile() const override { return backdrop; }
    ImageRecord title_picture() const override;  // 1.00 has none: it shows a level

    // dreams_data_graphics.cpp
    int chunk_start(int chunk) const { return graphics.start(chunk); }  // -1: there is none
    int chunk_stored_length(int chunk) const { return graphics.stored_length(chunk); }
    virtual Bytes chunk(int chunk, ErrorText error = nullptr) const;  // expanded; sprites as the filters made them
    std::vector<PictureSize> pic_table, picm_table;
    std::vector<SpriteInfo> sprite_table;
    ImageRecord pic(int number, ErrorText error = nullptr) const;  // counted from the first of its kind, as all here
    ImageRecord masked_pic(int number, ErrorText error = nullptr) const;
    ImageRecord sprite(int number, ErrorText error = nullptr) const;
    ImageRecord tile16(int number) const;  // empty: there is none
    ImageRecord tile16m(int number) const;
    ImageRecord tile8(int number) const;
    ImageRecord tile8m(int number) const;
    std::optional<FontRecord> font(ErrorText error = nullptr) const;

    // dreams_data_maps.cpp: levels, what their tiles do, and sounds
    bool has_map(int map) const;
    std::optional<MapRecord> load_map(int map, ErrorText error = nullptr) const;
    std::array<std::pair<int, int>, 3> map_plane_sizes(int map) const;  // stored, and without the Huffman code
    std::string map_name(int map) const;
    static std::string why_too_large(int width, int height);  // a level to be played; "": it isn't
    ByteView map_header() const { return maphead; }
    const Bytes &gamemaps() const { return maps; }
    const HuffDict &map_dictionary() const { return map_dict; }
    bool use_maps(const Bytes &maphead, const Bytes &gamemaps);  // the level maker's, while it is loaded
    uint16_t rle_tag() const { return word_at(maphead, 0); }
    ByteView tileinfo() const { return ByteView(maphead).subspan(TILEINFO_AT); }  // a byte a tile, table after table
    int num_audio_chunks() const { return sounds.count(); }
    Bytes audio_chunk(int chunk, ErrorText error = nullptr) const;  // empty, without an error: it has none

protected:  // a test makes its own release
    ChunkArchive graphics, sounds;
    Bytes maphead, maps;

private:
    // dreams_tables.cpp: the program's own tables
    static constexpr size_t MAPHEAD_BYTES = 11824, TILEINFO_AT = 502;
    std::optional<Bytes> cut(const std::string &name, std::string *why) const;
    bool read_tables();
    bool read_starts(const char *name, ChunkArchive &archive, int count);
    bool find_maps(const std::vector<HuffDict> &dictionaries);
    void read_texts();

    bool read_file(const ReleaseFiles &files, const std::string &name, Bytes &into);
    bool read_title(const ReleaseFiles &files);
    bool read_sizes();
    bool check_contents();
    int64_t expanded_length(int chunk) const;
    ImageRecord picture(int chunk, const char *kind, int number, int width, int height, bool masked,
                        ErrorText error) const;
    void filter_sprites();
    bool fail(const std::string &message);  // false

    // Of the map whose header a table of headers names: its 38 bytes, or why there are none.
    static bool is_there(ByteView table, int map);
    static bool inside(ByteView table, int map, ByteView file);
    static Bytes map_record(ByteView table, int map, ByteView file, const HuffDict &dict, ErrorText error = nullptr);
    static int readable_maps(ByteView table, ByteView file, const HuffDict &dict);  // 0 unless most of them are

    Bytes backdrop;
    HuffDict map_dict{};
};

}  // namespace dreams
