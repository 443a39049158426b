// Levels and maps written as text: a grid of letters and a legend that says which tile and which actor each one is.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "tests/releases/art.h"

struct Level {
    int w = 0, h = 0;
    std::vector<uint16_t> tiles, info;  // rows from the top
    std::vector<uint16_t> back;         // Zuvu 4-6: the layer behind
    std::string name, song;             // likewise

    uint16_t tile(int x, int y) const { return x >= 0 && y >= 0 && x < w && y < h ? tiles[size_t(y) * w + x] : 0; }
    uint16_t mark(int x, int y) const { return x >= 0 && y >= 0 && x < w && y < h ? info[size_t(y) * w + x] : 0; }
};

struct Letter {
    std::string tile;                      // "~" = the background of its landscape
    std::string top, bottom, left, right;  // what it is instead where nothing solid lies on that side
    std::string alone;                     // ... on the left and on the right
    int info = 0;
    std::vector<std::string> also;  // now and then one of these instead, so that large areas don't repeat
    bool wide = false;              // the mark stands on the next cell too
    char to = 0;                    // Zuvu 4-6: the mark is where that letter stands
    std::string on;                 // likewise: what is behind it instead of the landscape's background
};

// A tile at a place of the whole map, counted with its border.
struct PutTile {
    int x, y;
    std::string tile;
};

struct Landscape {
    std::string background;
    std::map<char, Letter> letters;
};

// The letters of an episode by landscape; README.md tells the language.
class Legend {
public:
    void read(const std::string &file, const std::string &text);
    Level level(const std::string &file, const std::string &text, const ArtBook &art);

    std::vector<std::string> errors;

private:
    struct Plan {  // what a level's text says
        Landscape scene;
        std::vector<std::string> rows;
        int border = 2;  // cells around the map that the screen never shows
        std::string name, song;
        std::vector<PutTile> puts;
    };
    Plan plan(const std::string &file, const std::string &text);
    void letter(const std::string &file, const std::string &line, Landscape &into);
    std::map<std::string, Landscape> landscapes;
    std::map<std::string, int> actors;
    std::set<int> tall;  // actors of two tiles: their letter stands where their feet are
};
