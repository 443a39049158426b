// The cheats that the shell offers in every game's menu, and the games' own key combinations. What is on and what a
// cheat does is the engine's business.
#pragma once

#include "games/engine/engine_links.h"

class CheatsModel : public CheatPages {
public:
    struct Cheat {
        const char *key, *label;
        CheatRow::Kind kind;
    };
    static const std::vector<Cheat> CHEATS;

    static std::string label(const std::string &key);  // the key itself when there is no such cheat

    // What the engine offers, in the table's order.
    std::vector<CheatRow> rows(GameEngine &engine) override;
    bool toggle(GameEngine &engine, const std::string &key) override;
    std::vector<std::pair<std::string, std::string>> codes(const std::string &family) override;
};
