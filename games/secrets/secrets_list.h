// The table of known secret areas and traps: data/secrets/GAME.json, written by the tool secrets_json. What has no entry
// there is looked for while it is played (games/secrets/revealed_secrets.h).
#pragma once

#include <map>
#include <string>
#include <utility>

class SecretsList {
public:
    enum Kind { SECRET, TRAP };
    using Cells = std::map<std::pair<int, int>, Kind>;  // by column and row of the level

    // ext is the data extension of the running game: "CK1" to "CK6", or "KDR" for Dere Zavazo. Each game's file is
    // read once a run, and what it returned stays valid; any thread may ask. None: the level has no entry.
    static const Cells *cells(const std::string &ext, int level);

    using Levels = std::map<int, Cells>;
    static Levels read(const std::string &json);  // what is not a sound table gives no cells
};
