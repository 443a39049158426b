/*
 * Lists the optional fixes with the ids of the games they are for, and picks out the ones for a
 * given game.
 */
#include "shell/play/fixes_model.h"

#include <algorithm>

// The key becomes part of the setting's name: "god_lurch" is switched by "fix_god_lurch", so
// renaming a key renames its setting too.
const std::vector<FixesModel::Fix> FixesModel::FIXES = {
    {"k2_esc_skips",
     "Esc skips Earth scenes",
     {"zuvu2"},
     "Esc skips the Earth-explodes and flight-home scenes, as the game meant it to."},
    {"k2_tuvazus_fade",
     "Tuvazus double fade",
     {"zuvu2"},
     "The \"Oops.\" screen no longer flashes back before the Earth explodes."},
    {"k3_ravora_double", "Ravora double Zuvu", {"zuvu3"}, "No picture shows Zuvu on Ravora and on the shore at once."},
    {"god_lurch",
     "God mode lurch",
     {"zuvu1", "zuvu2", "zuvu3"},
     "Turning God mode on or off no longer makes everything jump forward."},
    {"zuvu_over_scenery",
     "Zuvu over scenery",
     {"zuvu4", "zuvu5"},
     "A platform cutting short a ledge climb no longer leaves Zuvu in front of the scenery."},
    {"dreams_keys_kept", "Keys kept from last game", {"vadadir"}, "A new game starts with no keys."},
    {"dreams_death_box", "Death box skipped", {"vadadir"}, "The Try Again box always waits for your choice."},
};

// Gives copies in the table's order, comparing whole ids: "zuvu2" gets three, and an id that no
// entry names gets an empty list.
std::vector<FixesModel::Fix> FixesModel::for_game(const std::string &game_id) {
    std::vector<Fix> result;
    for (const Fix &fix : FIXES)
        if (std::find(fix.games.begin(), fix.games.end(), game_id) != fix.games.end()) result.push_back(fix);
    return result;
}
