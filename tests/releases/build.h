// How a family's writer meets the rest: it fills one release from the texts of its episode.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "tests/releases/art.h"
#include "tests/releases/level_text.h"
#include "tests/releases/releases.h"

// The texts of one game: those of its own folder, else those that its family shares, else those of all games.
struct Source {
    explicit Source(const std::string &id) : id(id) {}
    std::optional<std::string> text(const std::string &name) const;
    std::string need(const std::string &name);  // "" and a fault when missing

    std::string id;
    std::vector<std::string> errors;
};

// What a release is made of, kept for the contact sheets.
struct MadeUpParts {
    MadeUpRelease release;
    ArtBook art;
    std::vector<std::string> sprite_names, picture_names;
    std::vector<Drawing> tiles, back_tiles;  // by number; the second for Zuvu 4-6
    std::map<int, Level> levels;             // by number
    std::vector<std::string> stuck_demos;    // in which Zuvu dies or doesn't get on, for --walk
    std::vector<std::string> errors;
};

MadeUpParts build_doruvidez(int episode);  // Zuvu 1 to 3
MadeUpParts build_vedezu(int episode);     // Zuvu 4 to 6
MadeUpParts build_dreams(bool later);      // Dere Zavazo 1.93, else 1.00

const MadeUpParts &made_up_parts(const std::string &id);
void write_sheets(const std::string &file);      // FILE.png becomes FILE-zuvu1-sprites.png and so on
std::string walk_report(const std::string &id);  // a line a fault: a level without a way out, things out of reach
std::string vedezu_walk_report(const MadeUpParts &parts);  // the same for Zuvu 4 to 6,
std::string dreams_walk_report(const MadeUpParts &parts);  // and for Dere Zavazo
