// The maps of Zuvu 4-6 and Dere Zavazo as files: a table of where each one stands, and the archive that holds them all.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "maker/zuvu_level.h"

class TedMaps {
public:
    static constexpr int NUM_MAPS = 100;
    static constexpr const char *SIGNATURE = "TED5v1.0", *MAP_END = "!ID!";

    explicit TedMaps(GameFamily family = GameFamily::VEDEZU) : family(family) {}

    // ted_maps_read.cpp. False: `error` says why, and the slots read before it stay.
    bool read(const LevelFiles &files);
    int map_count() const;

    // ted_maps_write.cpp: the whole set anew, with what the files that were read carried beside the maps
    std::optional<LevelFiles> write();
    static Bytes _name_field(const ZuvuLevel &level);  // 16 bytes

    std::array<std::optional<ZuvuLevel>, NUM_MAPS> maps;
    std::string error;  // the first failure since the last read or write began

private:
    GameFamily family;
    uint16_t rle_tag = MAP_TAG;
    Bytes prelude, head_tail;  // before the first map; behind the table of places
    std::string label = "GAMEMAPS";
    HuffDict dict{};
    HuffCodes codes;  // made at the first writing
};
