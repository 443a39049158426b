// GFXCHUNK.CK4, gfxchunk-mine.ck6: a list that the owner of Zuvu 4, 5 or 6 writes and lays beside his game's files. It is part
// of no release, but it belongs to his copy and goes wherever that goes.
#pragma once

#include <string>

#include "base/files.h"
#include "games/releases/known_releases.h"

// The type of the game's own files, "CK4"; "" for any other file. Notepad adds a ".txt" that Windows doesn't show.
inline std::string owners_list_type(const std::string &name) {
    std::string upper = upper_case(name);
    if (upper.ends_with(".TXT")) upper.resize(upper.size() - 4);
    const std::string type = extension_of(upper);
    return upper.starts_with("GFXCHUNK") && (type == "CK4" || type == "CK5" || type == "CK6") ? type : "";
}

inline bool is_owners_list(const std::string &name) { return !owners_list_type(name).empty(); }
