// The optional fixes of glitches of the DOS releases. Each has a setting of its own, on unless the player says no.
#pragma once

#include <string>
#include <vector>

class FixesModel {
public:
    struct Fix {
        const char *key, *label;
        std::vector<std::string> games;
        const char *description;
    };
    static const std::vector<Fix> FIXES;

    static std::vector<Fix> for_game(const std::string &game_id);
    static std::string setting(const std::string &fix_key) { return "fix_" + fix_key; }
};
