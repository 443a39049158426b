// The shell's one typeface: 5 x 9 pixels, drawn in pixel_font_data.cpp. It has ASCII, the letters of Europe and a few signs.
#pragma once

#include <array>
#include <string_view>
#include <vector>

struct PixelFontData {
    static constexpr int W = 5, H = 9;
    static constexpr int BASE = 7;  // rows above the baseline; the other two hang below it

    struct Glyph {
        char32_t character;
        std::array<std::string_view, H> rows;  // top row first; '#' is set, '.' is clear
        bool raised = false;  // stands one row higher than others: its accent takes the line's free row
    };
    static const std::vector<Glyph> &glyphs();      // the order of the font's atlas
    static const Glyph *glyph(char32_t character);  // null: the font has none
};
