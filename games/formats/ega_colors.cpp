/*
 * Maps a colour to the nearest of the sixteen, steps those lighter or darker by tables, and turns
 * colours from and into hex text. Each function stands by itself and keeps no state.
 */
#include "games/formats/ega_colors.h"

#include "base/text.h"

// Measured between numbers from 0 to 1 as they are stored, in 32 bits: that decides between two that are equally near, and
// pictures of players have been made with it.
int nearest_ega(Rgb color) {
    const auto distance = [](uint8_t part, uint8_t to) {
        const double off = double(float(part) / 255.f) * 255 - to;
        return off * off;
    };
    int nearest = 0;
    double least = 1e9;
    for (int i = 0; i < 16; ++i) {
        const Rgb &ega = EGA_COLORS[size_t(i)];
        const double off = distance(color.r, ega.r) + distance(color.g, ega.g) + distance(color.b, ega.b);
        // Strictly less, so the lower number wins a tie.
        if (off < least) least = off, nearest = i;
    }
    return nearest;
}

// Colour 12 goes to 4 at tone 1 and to 8 at tone 2. A negative tone lightens by a single step,
// whatever its size.
int ega_tone(int color, int tone) {
    static constexpr std::array<uint8_t, 16> DARK = {0, 8, 8, 8, 8, 8, 8, 8, 0, 1, 2, 3, 4, 5, 6, 7};
    static constexpr std::array<uint8_t, 16> LIGHT = {8, 9, 10, 11, 12, 13, 14, 15, 7, 15, 15, 15, 15, 15, 15, 15};
    color &= 15;
    if (tone < 0) return LIGHT[size_t(color)];
    for (; tone > 0; --tone) color = DARK[size_t(color)];
    return color;
}

std::optional<Rgb> color_of(std::string_view html) {
    if (html.starts_with("#")) html.remove_prefix(1);
    const size_t wide = html.size() == 3 || html.size() == 4 ? 1 : html.size() == 6 || html.size() == 8 ? 2 : 0;
    // The digits are checked first because stoi throws on text that is no number.
    if (wide == 0 || html.find_first_not_of("0123456789abcdefABCDEF") != std::string_view::npos) return std::nullopt;
    const auto part = [&](size_t number) {
        const std::string digits(html.substr(number * wide, wide));
        // A single digit is doubled: "f80" gives 255, 136 and 0.
        return uint8_t(std::stoi(wide == 1 ? digits + digits : digits, nullptr, 16));
    };
    return Rgb{part(0), part(1), part(2)};
}

std::string html_of(Rgb color) { return text_format("#%02x%02x%02x", color.r, color.g, color.b); }
