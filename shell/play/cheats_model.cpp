/*
 * Turns one table of cheats into the rows of a game's menu and looks up key combinations by game
 * family. rows shows only what the engine says it supports, and toggle passes a switch on to it;
 * no state is kept here, so the engine is asked afresh each time.
 */
#include "shell/play/cheats_model.h"

#include <algorithm>

#include "games/engine/game_engine.h"

// The key must match the engine's own text for the cheat, or rows leaves it out.
const std::vector<CheatsModel::Cheat> CheatsModel::CHEATS = {
    {"god", "God mode", CheatRow::TOGGLE},
    {"infinite_ammo", "Infinite ammo", CheatRow::TOGGLE},
    {"infinite_lives", "Infinite lives", CheatRow::TOGGLE},
    {"no_clip", "No clipping", CheatRow::TOGGLE},
    {"jump", "Jump cheat", CheatRow::TOGGLE},
    {"slow_motion", "Slow motion", CheatRow::TOGGLE},
    {"reveal_secrets", "Reveal secrets", CheatRow::TOGGLE},
    {"freeze_enemies", "Freeze enemies", CheatRow::TOGGLE},
    {"free_items", "Free items", CheatRow::ONCE},
    {"extra_lives", "Extra lives", CheatRow::ONCE},
    {"skip_level", "Skip this level", CheatRow::ONCE},
    {"level_select", "Level select", CheatRow::PICK},
    {"unlock_map", "Unlock the map", CheatRow::ONCE},
};

struct Code {
    const char *family, *keys, *text;
};
static const Code CODES[] = {
    {"doruvidez", "G+O+D", "Hold G, O and D in play: God mode on or off."},
    {"doruvidez", "C+T+Space",
     "Hold C, T and Space in play: all the keycards and lots of ammo (and the pogo stick in Zuvu 1)."},
    {"dreams", "F10+G", "God mode on or off"},
    {"dreams", "F10+I", "99 flowers, bombs and keys"},
    {"dreams", "F10+J", "Jump cheat on or off"},
    {"dreams", "F10+S", "Slow motion on or off"},
    {"dreams", "F10+W", "Warp to a level (0-16)"},
    {"vedezu", "B+A+T", "Gems, 99 shots, a life"},
    {"vedezu", "A+2+Enter", "Turns on the F10 keys"},
    {"vedezu", "F10+G", "God mode on or off"},
    {"vedezu", "F10+I", "Free items"},
    {"vedezu", "F10+J", "Jump cheat on or off"},
    {"vedezu", "F10+N", "No clipping on or off"},
    {"vedezu", "F10+S", "Slow motion on or off"},
    {"vedezu", "F10+W", "Warp to a level"},
    {"vedezu", "F10+E", "End the level"},
};

std::string CheatsModel::label(const std::string &key) {
    for (const Cheat &cheat : CHEATS)
        if (key == cheat.key) return cheat.label;
    return key;
}

// A key that the engine offers but the table lacks gets no row. shell_in_game is asked once, so
// all rows agree on it.
std::vector<CheatRow> CheatsModel::rows(GameEngine &engine) {
    const std::vector<std::string> offered = engine.shell_cheat_supported();
    const bool in_game = engine.shell_in_game();
    std::vector<CheatRow> result;
    for (const Cheat &cheat : CHEATS) {
        if (std::find(offered.begin(), offered.end(), cheat.key) == offered.end()) continue;
        // Only a TOGGLE has a state to ask for; a ONCE or PICK row is given as off.
        const bool on = cheat.kind == CheatRow::TOGGLE && engine.shell_cheat_get(cheat.key);
        result.push_back({cheat.key, cheat.label, cheat.kind, on, in_game});
    }
    return result;
}

// The state is read again after setting it, so the answer is what the engine made of the wish,
// even if it did not follow it.
bool CheatsModel::toggle(GameEngine &engine, const std::string &key) {
    engine.shell_cheat_set(key, !engine.shell_cheat_get(key));
    return engine.shell_cheat_get(key);
}

// Pairs come in the order of CODES; a family with no entry there gets an empty list.
std::vector<std::pair<std::string, std::string>> CheatsModel::codes(const std::string &family) {
    std::vector<std::pair<std::string, std::string>> result;
    for (const Code &code : CODES)
        if (family == code.family) result.emplace_back(code.keys, code.text);
    return result;
}
