// Which number each picture, sprite and sound of a made-up Zuvu 4, 5 or 6 has, and what a level's creatures need.
//
// The texts names_all.txt and names.txt give the names that the program asks for, and what it knows by number; action rows
// and drawings bring further ones. README.md tells their language.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "games/vedezu/data/gal_records.h"
#include "sim/var_file.h"
#include "tests/releases/art.h"

class VedezuNames {
public:
    void read(const std::string &file, const std::string &text);
    void add_sprites(const VarFile &episode, const ArtBook &art);  // those of the action rows, and what is drawn
    void number_sprites(int first_free);

    // As they are drawn. What somebody will still draw is a plain picture with its name on it, kept in the book.
    const SpriteArt &sprite(const std::string &name, ArtBook &art) const;
    const Drawing &picture(const std::string &name, ArtBook &art) const;

    std::vector<std::string> pictures, masked;                  // in their order
    std::vector<std::pair<std::string, std::string>> binaries;  // a chunk's name and where its text or drawing is
    std::vector<std::string> sounds;                            // from 1 on
    std::map<std::string, int> sprites;                         // chunk
    struct Lump {
        std::string name;
        std::vector<std::string> prefixes;
        int first = 0, last = -1;
    };
    std::vector<Lump> lumps;
    std::vector<std::string> item_lumps, item_sounds;  // by item
    std::vector<std::string> errors;

private:
    struct Shape {
        int w = 16, h = 16;
        int left = 0, top = 0, right = 15, bottom = 15;
        int x = 0, y = 0;
    };
    Shape shape_of(const std::string &name) const;
    int lump_of(const std::string &sprite) const;  // -1: none

    std::map<std::string, Shape> shapes;  // by the beginning of a name
    std::vector<std::string> wanted;      // sprites that have no number yet
};
