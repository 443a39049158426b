// A level in the level maker: planes of words, whatever game it is for, and what its file held besides.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "games/releases/game_contents.h"

struct ZuvuLevel : GameLevel {
    GameFamily family = GameFamily::NONE;
    int number = -1;                    // the game's own level whose place it takes; -1: none
    std::map<std::string, int> fields;  // of the file's header, by name: "screenx" ... of Zuvu 1-3

    // Bytes of the file that was read, which its writer puts back while they still fit.
    struct Kept {
        std::optional<Bytes> name_field;  // 16 bytes
        std::optional<Bytes> after;       // what stood between this map and the next one
        std::optional<Bytes> header;      // 32 bytes of Zuvu 1-3 ...
        std::vector<Bytes> plane_tails;   // ... behind each plane's words ...
        Bytes rest;                       // ... and behind the last plane
    } keep;

    static ZuvuLevel create(GameFamily family, int width, int height, const std::string &name = "");
    int plane_count() const { return int(plane.size()); }
    int get_word(int plane, int x, int y) const;  // -1 outside
    int get_word(int plane, LevelCell cell) const { return get_word(plane, cell.x, cell.y); }
    bool set_word(int plane, int x, int y, int value);  // its low 16 bits; false outside
    void resize(int width, int height);
    std::string fingerprint() const { return GameLevel::fingerprint(number); }
    std::string plane_difference(const ZuvuLevel &other) const;  // the first difference in words; "": none
};
