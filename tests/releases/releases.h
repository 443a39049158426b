// Made-up releases: small complete games in the genuine file formats, with pictures, sounds and levels of our own.
// They are built from the texts in this folder (README.md tells their language); nothing else in the program knows
// them from genuine ones.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/bytes.h"
#include "games/releases/known_releases.h"

// A file or folder of this checkout. Its place stands in one source alone, so that the compiler's cache serves them all.
std::string source_path(const std::string &inside);

struct MadeUpRelease {
    KnownRelease known;                  // what the table of known releases must hold
    std::map<std::string, Bytes> files;  // by upper-case name
};

// The made-up releases by their folders: a game's id, and for the later of Dere Zavazo's two "vadadir193".
extern const std::vector<std::string> MADE_UP_IDS;

// Built at the first call and kept; a fault in the texts ends the program with a list of them.
const MadeUpRelease &made_up_release(std::string_view id);

// What the table of known releases must be told of the made-up ones, as JSON for --known_releases and in memory.
std::string made_up_table();

// A folder per game in FOLDER, and FOLDER/releases.json with that table.
bool write_releases(const std::string &folder, std::string *error = nullptr);
