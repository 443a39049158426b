// Pictures written as text: grids of EGA colours that a person can read, and how to build new ones out of them.
//
//   part hat                      a drawing that others use
//     ..EE..                      one hexadecimal digit a pixel, '.' lets the ground through
//     .EEEE.
//   sprite WALK1 = body + hat at 3 0 outline 0
//   sprite WALK2 = WALK1 mirror
//   tile 17 grass floor = earth + grass_blades
//   scene title                   a whole screen of a map, 320 x 208, out of tiles that are made by themselves
//     fade 0 0 320 120 015        brushes.h has the brushes for such pictures
//
// README.md tells the whole language.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "tests/releases/drawing.h"

// What the files hold for one sprite besides its pixels: the box that touches things, in pixels.
struct SpriteArt {
    Drawing drawing;
    int left = 0, top = 0, right = 0, bottom = 0;
    // Zuvu 4-6: between two bytes it can stand at 4, 2 or 1 places; and where it begins, from its creature's place
    int shifts = 4, x = 0, y = 0;
};

// One kind of tile: its frames (or, for a large thing, its pieces) and how the game behaves on it.
struct TileArt {
    std::string name;
    int columns = 1, rows = 1;    // more than one: a thing of several tiles
    int frames = 1;               // 1, 2 or 4
    std::vector<int> numbers;     // row by row; of a moving tile the frames one after another
    std::vector<Drawing> images;  // 16x16 each, as the numbers
    int kind = 0;                 // what touching it does ("in 17")
    int north = 0, east = 0, south = 0, west = 0;
    int walkway = -1;   // the row of a large thing that one can walk on
    bool sham = false;  // looks like a wall and is none
    bool of_scene = false;

    // Zuvu 4-6 have two layers of tiles, each with its own numbers.
    bool back = false;   // of the layer behind
    bool hides = false;  // stands before creatures
    int time = 0;        // tics that a frame of a moving tile lasts
    int link = 0;        // steps to the tile that a switch or a bridge becomes

    int floor_of(size_t piece) const { return int(piece) / columns == walkway ? 1 : north; }
};

class ArtBook {
public:
    void read(const std::string &file, const std::string &text);
    void finish();  // gives numbers to the tiles that have none yet

    const Drawing *find(const std::string &name) const;
    const TileArt *tile(const std::string &name) const;

    std::map<std::string, Drawing> drawings;
    std::map<std::string, SpriteArt> sprites;
    std::map<std::string, Drawing> pictures, screens;
    std::vector<TileArt> tiles;
    std::vector<Drawing> font = std::vector<Drawing>(256);
    int first_free_tile = 350, tile_count = 611;
    bool layers = false;  // Zuvu 4-6
    std::vector<std::string> errors;

private:
    struct Words;
    void error(const std::string &text);
    void entry(const std::string &header, const std::vector<std::string> &lines);
    bool expression(Words &words, Drawing &on);
    bool term(Words &words, Drawing &on);
    bool command(const std::string &line, Drawing &on, int &pen_x, int &pen_y);
    void write(Drawing &on, int x, int y, const std::string &text, int8_t ink, int zoom, int8_t shadow);
    void keep_sprite(const Words &words, Words &attributes, const std::string &name, const Drawing &drawing);
    void keep_tile(Words &words, const std::string &numbers, std::vector<Drawing> frames, bool back = false);
    void number_tiles(bool back);
    void keep_scene(const std::string &name, const std::vector<Drawing> &frames);
    void keep_font(int first, const Drawing &strip);

    struct Scene {
        std::vector<std::string> cells;  // the names of its tiles
        TileArt tile;                    // what a map stamps
    };
    std::map<std::string, Scene> scenes;

    std::string file;
    int line = 0;
    bool growing = false;  // what is drawn past the edge makes the drawing larger
};

// A quotient of blanks that respects "quoted texts".
std::vector<std::string> words_of(const std::string &line);
