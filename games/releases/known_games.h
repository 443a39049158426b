// The seven games and their three families, a row each: whatever differs between them outside their engines. Who wants
// to know something of a game asks a column here, and compares no id and no family.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "sim/scancodes.h"

enum class GameFamily { NONE, DORUVIDEZ, VEDEZU, DREAMS };

struct KnownFamily {
    GameFamily family = GameFamily::NONE;
    const char *name = "";  // in tables and tests

    const char *program_data = "";  // its folder or file in the program's data folder

    bool has_music = true;          // an AdLib chip beside the speaker
    bool has_pogo = true;           // a button for the stick; without one there is no shot by two buttons either
    const char *fire = "Fire";      // what that button does
    const char *fire_setting = "";  // the setting of how to shoot: on means ...
    bool fire_is_own = false;       // ... with that button, or else with two others at once
    const char *two_buttons = "";   // how the player reads that
    const char *quicksave = "";     // the games' own keys, as the player reads them ...
    int quicksave_key = 0;          // ... and as a scancode; F9 loads in all of them
    bool mode_in_gameplay = false;  // its menus lead to the pages of options, but not to the first, where "Mode" stands
    bool has_story_pages = false;   // Story, About Us, Ordering Info and Previews can be read from its menus ...
    bool has_paddle_war = false;    // ... and this be played
    bool new_random_start = false;  // every play begins with other random numbers
};

inline constexpr std::array<KnownFamily, 3> KNOWN_FAMILIES = {{
    {.family = GameFamily::DORUVIDEZ,
     .name = "doruvidez",
     .has_music = false,
     .fire_setting = "one_button_fire",
     .fire_is_own = true,
     .two_buttons = "Two keys",
     .quicksave = "F7/F9",
     .quicksave_key = Scancodes::KEY_F7,
     .has_story_pages = true},
    {.family = GameFamily::VEDEZU,
     .name = "vedezu",
     .program_data = "vedezu",
     .fire_setting = "two_button_fire",
     .two_buttons = "Jump + Pogo",
     .quicksave = "F5/F9",
     .quicksave_key = Scancodes::KEY_F5,
     .has_paddle_war = true,
     .new_random_start = true},
    {.family = GameFamily::DREAMS,
     .name = "dreams",
     .program_data = "dreams_costs.json",
     .has_pogo = false,
     .fire = "Throw",
     .fire_setting = "two_button_fire",
     .quicksave = "F8/F9",
     .quicksave_key = Scancodes::KEY_F8,
     .mode_in_gameplay = true},
}};

struct KnownGame {
    const char *id, *title, *subtitle;
    const char *short_name, *initials;  // for narrow places, and the label of a disk
    GameFamily family;
    int episode;            // the digit in a Zuvu game's id
    const char *extension;  // of its files
    int accent;             // its colour in the shell, one of the 16
    const char *remedy;     // what the program reads, in a sentence

    // What shows that a folder holds an edition that isn't read, besides the program's name and the extension.
    const char *cga_file = "";    // only the edition for CGA has it
    const char *other_file = "";  // every edition has it
    bool any_type = false;        // so does any file named like the program, whatever its type
};

inline constexpr std::array<KnownGame, 7> KNOWN_GAMES = {{
    // in the order of their tiles
    {"zuvu1", "Zizevidur Azer 1", "Castaway on the Red World", "Zuvu 1", "1", GameFamily::DORUVIDEZ, 1, "CK1", 9,
     "Tovaglider reads Zizevidur Azer 1 v1.31 EGA (Steam): ZUVU1.EXE with its data files beside it, as sold on Steam."},
    {"zuvu2", "Zizevidur Azer 2", "The Last Eight Cities", "Zuvu 2", "2", GameFamily::DORUVIDEZ, 2, "CK2", 11,
     "Tovaglider reads Zizevidur Azer 2 v1.31 EGA (Steam): ZUVU2.EXE with its data files beside it, as sold on Steam."},
    {"zuvu3", "Zizevidur Azer 3", "Zuvu Must Fall!", "Zuvu 3", "3", GameFamily::DORUVIDEZ, 3, "CK3", 13,
     "Tovaglider reads Zizevidur Azer 3 v1.31 EGA (Steam): ZUVU3.EXE with its data files beside it, as sold on Steam."},
    {"zuvu4", "Zizevidur Azer 4", "Riddle of the Seers", "Zuvu 4", "4", GameFamily::VEDEZU, 4, "CK4", 10,
     "Tovaglider reads Zizevidur Azer 4 v1.4 EGA (Steam): ZUVU4E.EXE with its data files beside it, as sold on Steam.",
     "ZUVU4C.EXE"},
    {"zuvu5", "Zizevidur Azer 5", "The Doomsday Station", "Zuvu 5", "5", GameFamily::VEDEZU, 5, "CK5", 14,
     "Tovaglider reads Zizevidur Azer 5 v1.4 EGA (Steam): ZUVU5E.EXE with its data files beside it, as sold on Steam.",
     "ZUVU5C.EXE"},
    {"zuvu6", "Zizevidur Azer 6", "The Stolen Sitter!", "Zuvu 6", "6", GameFamily::VEDEZU, 6, "CK6", 12,
     "Tovaglider reads Zizevidur Azer 6 v1.0 EGA: ZUVU6C.EXE with its data files beside it. Zuvu 6 is not in Steam's "
     "Zizevidur Azer pack; it comes from an original release."},
    {"vadadir", "Dere Zavazo", "", "Dere Zavazo", "DZ", GameFamily::DREAMS, 0, "KDR", 3,
     "Tovaglider reads Dere Zavazo EGA v1.00 (VADADIR.EXE with AUDIO, EGAGRAPH and GAMEMAPS .KDR beside it) and EGA "
     "v1.93, the DOS release in the Steam Definitive Edition's DOS/EGA folder.",
     "VADADIR.CGA", "LAST.SHL", true},
}};

constexpr const KnownGame *known_game(std::string_view id) {
    for (const KnownGame &game : KNOWN_GAMES)
        if (game.id == id) return &game;
    return nullptr;
}

inline std::string remedy(std::string_view id) {
    const KnownGame *game = known_game(id);
    return game ? game->remedy : "";
}

constexpr const KnownFamily &known_family(GameFamily family) {
    for (const KnownFamily &row : KNOWN_FAMILIES)
        if (row.family == family) return row;
    return KNOWN_FAMILIES[0];
}
constexpr const KnownFamily &known_family(std::string_view name) {
    for (const KnownFamily &row : KNOWN_FAMILIES)
        if (row.name == name) return row;
    return KNOWN_FAMILIES[0];
}
