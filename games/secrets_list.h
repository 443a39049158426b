// The known secret areas and traps of every level, which the reveal-secrets cheat marks. They come from
// data/secrets/GAME.json, written by the secrets tool.
#pragma once

#include <map>
#include <string>
#include <utility>

class SecretsList {
public:
    enum Kind { SECRET, TRAP };
    using Cells = std::map<std::pair<int, int>, Kind>;  // by column and row of the level

    // ext is the data extension of the running game: "CK1" to "CK6", or "KDR" for Dere Zavazo. Each game's file is
    // read once a run, and what it returned stays valid; any thread may ask.
    static const Cells &cells(const std::string &ext, int level);
    static bool known(const std::string &ext);  // whether the game has a table with any cell in it

    using Levels = std::map<int, Cells>;
    static Levels read(const std::string &json);  // what is not a sound table gives no cells
};
