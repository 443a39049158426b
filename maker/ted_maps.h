// The maps of Zuvu 4-6 and Dere Zavazo as files: a table of where each one stands, and the archive that holds them all.
//
// The table: a tag for the runs of equal words, a place of 4 bytes a map (0: there is none), in Dere Zavazo a byte a map
// for the length of its packed header, then what else the release keeps there.
// The archive: three planes a map, then its header. Both are packed in Dere Zavazo; in Zuvu 4-6 only the planes are, in
// another way.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "maker/zuvu_level.h"

class TedMaps {
public:
    static constexpr int NUM_MAPS = 100, PLANES = 3;
    static constexpr const char *SIGNATURE = "TED5v1.0", *MAP_END = "!ID!";

    explicit TedMaps(GameFamily family = GameFamily::VEDEZU) : family(family) {}

    // ted_maps_read.cpp. False: `error` says why, and the slots read before it stay.
    bool read(const LevelFiles &files);
    int map_count() const;
    static std::string ascii_z(ByteView bytes);  // the text before the first zero

    // ted_maps_write.cpp: the whole set anew, with what the files that were read carried beside the maps
    std::optional<LevelFiles> write();
    static Bytes _name_field(const ZuvuLevel &level);  // 16 bytes

    std::array<std::optional<ZuvuLevel>, NUM_MAPS> maps;
    std::string error;  // the first failure since the last read or write began

private:
    static constexpr size_t HEADER_BYTES = 38, NAME_AT = 22, NAME_BYTES = 16;  // a map's header ends with its name
    static constexpr size_t PLACES_AT = 2, SIZES_AT = 402;                     // in the table

    bool has_dictionary() const { return family == GameFamily::DREAMS; }
    size_t table_bytes() const { return has_dictionary() ? SIZES_AT + NUM_MAPS : SIZES_AT; }
    struct Span {  // of a map in the archive
        size_t start, end;
        int slot;
    };
    bool read_map(ByteView archive, int slot, ByteView header);
    void keep_between(ByteView archive, std::vector<Span> spans);
    Bytes write_planes(const ZuvuLevel &level, int slot, const HuffCodes &codes, ByteWriter &archive);

    GameFamily family;
    uint16_t rle_tag = MAP_TAG;
    Bytes prelude, head_tail;  // before the first map; behind the table's own part
    std::string label = "GAMEMAPS";
    HuffDict dict{};
};
