// A level within a JSON text, as the player's own files and the levels that players share hold it.
#pragma once

#include <optional>
#include <string>

#include "base/json.h"
#include "maker/zuvu_level.h"

// Bytes as text: a zlib stream in Base64; nothing is the empty text. Back: none when it isn't exactly that many bytes.
std::string packed_text(ByteView bytes);
std::optional<Bytes> unpacked_text(const std::string &text, size_t bytes);

// A name for a list: one line of at most 80 letters, whatever the file says; `otherwise` when nothing is left of it.
std::string json_name(const Json &object, const char *key, const std::string &otherwise);

int json_number(const Json &object, const char *key, int otherwise = 0);  // one too large becomes the largest

// Its members "width", "height", "fields" and "planes".
void put_level(Json &object, const ZuvuLevel &level);

struct LevelInText {
    std::optional<ZuvuLevel> level;  // none: its size or number of planes is wrong, or ...
    int damaged_plane = -1;          // ... this plane
};
LevelInText level_in(const Json &object, GameFamily family);
