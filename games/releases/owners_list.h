// GFXCHUNK.CK4, gfxchunk-mine.ck6: a list that the owner of Zuvu 4, 5 or 6 writes and lays beside his game's files. It is part
// of no release, but it belongs to his copy and goes wherever that goes.
#pragma once

#include <string>

#include "base/files.h"
#include "games/releases/known_releases.h"

inline bool is_owners_list(const std::string &name) {
    const std::string type = extension_of(name);
    return upper_case(name).starts_with("GFXCHUNK") && (type == "CK4" || type == "CK5" || type == "CK6");
}
