// A level as one picture, sixteen pixels a tile, and what the tools about secrets draw on it.
#pragma once

#include <string>

#include "base/picture.h"
#include "games/formats/ega_colors.h"
#include "games/releases/game_contents.h"

class LevelPicture {
public:
    static constexpr Rgb ORANGE{255, 127, 0}, MAGENTA{255, 0, 255}, YELLOW{255, 255, 0}, WHITE{255, 255, 255};
    static constexpr Rgb RED{255, 0, 0}, GREEN{0, 255, 0}, CYAN{0, 255, 255}, BLACK{0, 0, 0};

    static constexpr LevelCell SIDES[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}};

    // Without its front, a level of Zuvu 4-6 or Dere Zavazo shows only what lies behind.
    LevelPicture(const GameContents &contents, const GameLevel &level, bool with_front = true);
    Picture picture;

    // All of these leave out what lies outside.
    void put(int x, int y, Rgb color);
    void blend(int x, int y, Rgb color, double share);
    void tint_cell(LevelCell cell, Rgb color, double share);
    void copy_cell(LevelCell cell, const LevelPicture &from);
    void outline(LevelCell cell, Rgb color);
    void line(LevelCell cell, LevelCell side, Rgb color, double share = 1);  // along its edge towards that neighbour
    void dot(LevelCell cell, Rgb color, int size = 4);                       // in its middle, in pixels
    void grid();                                                             // a line every ten cells

    bool save(const std::string &path) const;  // false: told on the error output

private:
    void draw_plane(const GameContents &contents, const GameLevel &level, int plane);
};
