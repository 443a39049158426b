/*
 * Draws a rocket with a flickering flame and a bevelled word beside it, all from squares.
 * `set_pixel` sets the size that every measure is multiplied by, `frame` switches the flame, and
 * both ask for a redraw. `icon` makes a still picture from the same rocket without needing a
 * header.
 */
#include "shell/brand_header.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "shell/look/pixel_font_data.h"
#include "shell/look/tova_theme.h"

// Colours as hexadecimal digits, '.' see-through.
static constexpr std::string_view ROCKET[] = {
    "........0........",  //
    ".......0C0.......",  //
    ".......0C0.......",  //
    "......0CC40......",  //
    "......0CC40......",  //
    ".....0CCC440.....",  //
    ".....0FFFFF0.....",  //
    ".....0FFFF70.....",  //
    "....0FFFFFF70....",  //
    "....0F0000070....",  //
    "....0F0BB1070....",  //
    "....0F0B11070....",  //
    "....0F0000070....",  //
    "....0FFFFFF70....",  //
    "....0FFFFFF70....",  //
    "...04FFFFFF740...",  //
    "..044FFFFFF7440..",  //
    ".04C4FFFFFF74C40.",  //
    ".04C4FFFFFF74C40.",  //
    ".04C0FFFFFF70C40.",  //
    ".040077777770040.",  //
    ".000.0000000.000.",  //
    ".....0EEEEE0.....",  // from here on the flame
    "......0ECE0......",  //
    "......0ECE0......",  //
    ".......0E0.......",  //
    "........0........",  //
};
// Width and height must match the drawing above, because the loops index it by them.
constexpr int ROCKET_W = 17, ROCKET_H = 27, FLAME_FROM = 22, GAP = 6;
constexpr std::string_view WORD = "TOVAGLIDER";
constexpr int LETTER_SCALE = 3;

// Takes '0' to '9' and capital 'A' to 'F', so 'C' gives 12. Callers must skip '.' first, as it
// isn't a digit.
static Color rocket_color(char cell) { return TovaTheme::ega(cell <= '9' ? cell - '0' : cell - 'A' + 10); }

BrandHeader::BrandHeader(int pixel) : pixel_(0) {
    align_x = align_y = Align::START;
    set_pixel(pixel);
    animate(true);
}

void BrandHeader::set_pixel(int size) {
    pixel_ = std::max(size, 1);
    // The outline reaches one letter square, 3 units, past the blank column after the last letter;
    // the 4 at the end makes room for it.
    const int wide = ROCKET_W + GAP + int(WORD.size()) * (PixelFontData::W + 1) * LETTER_SCALE + 4;
    set_least(float(wide * pixel_), float(ROCKET_H * pixel_));
    redraw();
}

void BrandHeader::frame(double seconds) {
    since_flame += seconds;
    if (since_flame <= TovaTheme::FLICKER) return;
    // Starts again from 0 and drops any surplus, so a long pause switches the flame once, not
    // several times.
    since_flame = 0;
    flame = !flame;
    redraw();
}

void BrandHeader::draw(Canvas &canvas) {
    draw_rocket(canvas);
    draw_word(canvas);
}

Picture BrandHeader::icon() {
    // The rocket takes up 34 x 54 of the 64 x 64 pixels, which leaves 15 on the left and 5 at the
    // top.
    constexpr int SIDE = 64, PIXEL = 2, LEFT = (SIDE - PIXEL * ROCKET_W) / 2, TOP = (SIDE - PIXEL * ROCKET_H) / 2;
    Picture icon(SIDE, SIDE);
    for (int y = 0; y < PIXEL * ROCKET_H; ++y)
        for (int x = 0; x < PIXEL * ROCKET_W; ++x) {
            const char cell = ROCKET[y / PIXEL][size_t(x / PIXEL)];
            if (cell == '.') continue;
            const Color color = rocket_color(cell);
            const uint8_t rgba[] = {color.r, color.g, color.b, 255};
            std::copy_n(rgba, 4, icon.at(LEFT + x, TOP + y));
        }
    return icon;
}

void BrandHeader::draw_rocket(Canvas &canvas) const {
    const float side = float(pixel_);
    for (int y = 0; y < ROCKET_H; ++y)
        for (int x = 0; x < ROCKET_W; ++x) {
            char cell = ROCKET[y][size_t(x)];
            if (cell == '.') continue;
            // The flame's core already has colour C, so in this phase rim and core look the same.
            if (flame && y >= FLAME_FROM && cell == 'E') cell = 'C';
            canvas.fill_rect({box().x + float(x) * side, box().y + float(y) * side, side, side}, rocket_color(cell));
        }
}

void BrandHeader::draw_word(Canvas &canvas) const {
    const float unit = float(pixel_), side = LETTER_SCALE * unit;
    // The outline begins one letter square above the letters, so these 3 units keep it inside the
    // box.
    const float left = box().x + (ROCKET_W + GAP) * unit, top = box().y + 3 * unit;
    const auto lit = [](int x, int y) {
        // Neighbours of edge cells are asked for too, so -1 must be turned away before it is used
        // as an index. The last of each letter's W + 1 columns is the gap.
        if (x < 0 || y < 0 || y >= PixelFontData::BASE || x % (PixelFontData::W + 1) == PixelFontData::W) return false;
        const size_t letter = size_t(x / (PixelFontData::W + 1));
        if (letter >= WORD.size()) return false;
        return PixelFontData::glyph(char32_t(WORD[letter]))->rows[size_t(y)][size_t(x % (PixelFontData::W + 1))] == '#';
    };
    std::vector<std::pair<int, int>> cells;
    for (int y = 0; y < PixelFontData::BASE; ++y)
        for (int x = 0; x < int(WORD.size()) * (PixelFontData::W + 1); ++x)
            if (lit(x, y)) cells.emplace_back(x, y);
    const auto square = [&](int x, int y, int color) {
        canvas.fill_rect({left + float(x) * side, top + float(y) * side, side, side}, TovaTheme::ega(color));
    };

    // The eight neighbours of a square, and the three that also enclose its shadow at {1, 1}.
    static constexpr int OUTLINE[][2] = {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1},
                                         {0, 1},   {1, 1},  {2, 2},  {1, 2},  {2, 1}};
    // Each layer is finished for the whole word before the next. Done letter square by letter
    // square, the outline of one would cover the face of another.
    for (const auto &[x, y] : cells)
        for (const auto [dx, dy] : OUTLINE) square(x + dx, y + dy, 0);
    for (const auto &[x, y] : cells) square(x + 1, y + 1, 6);
    for (const auto &[x, y] : cells) {
        square(x, y, 14);
        // Squares with lit ones both above and to the left lie inside a stroke and get no
        // highlight. The others get a line one unit thick along both edges.
        if (lit(x, y - 1) && lit(x - 1, y)) continue;
        canvas.fill_rect({left + float(x) * side, top + float(y) * side, side, unit}, TovaTheme::ega(15));
        canvas.fill_rect({left + float(x) * side, top + float(y) * side, unit, side}, TovaTheme::ega(15));
    }
}
