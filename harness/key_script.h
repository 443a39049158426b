// Keys for a game without a player. A line a key: seconds of machine time, scancode, "down" or "up". Empty lines and
// lines that begin with # are left out.
#pragma once

#include <string>
#include <vector>

struct ScriptedKey {
    double at = 0;  // seconds of machine time
    int scancode = 0;
    bool down = true;
};

bool read_key_script(const std::string &path, std::vector<ScriptedKey> &keys, std::string &error);
