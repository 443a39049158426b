// The shell's look: sixteen colours, one pixel scale for the whole window, one pixel font, bevelled frames.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "games/formats/ega_colors.h"
#include "platform/ui/style.h"

struct TovaTheme {
    static constexpr Color SPACE = {5, 5, 24};
    // Texts are never darker than FAINT, nor light grey (7) dimmed below DIMMEST of 255: 4.5 to 1 against the sky.
    static constexpr Color FAINT = {128, 128, 128};
    static constexpr uint8_t DIMMEST = 190;
    static constexpr int CANVAS_W = 480, CANVAS_H = 270;  // the logical canvas
    static constexpr double FLICKER = 0.12;               // seconds between two changes of what moves by itself

    static int pixel_scale(float window_w, float window_h);  // whole screen pixels in a shell pixel, at least 1
    // The same for pages of texts, which a phone held upright shows as large as one that lies.
    static int page_scale(float window_w, float window_h);
    static Color ega(int number) { return color(EGA_COLORS[size_t(number & 15)]); }
    static constexpr Color color(Rgb rgb) { return {rgb.r, rgb.g, rgb.b}; }
    static Color accent(const std::string &game_id);
    static Color light_of(Color color);
    static Color dark_of(Color color);

    static const FontPtr &font();  // built once, main thread only
    static int line_size() { return 11; }
    static NinePatch bevel(Color color, int scale, std::optional<Color> fill = std::nullopt);
    static StylePtr build(int scale);

    // A small picture whose pixels are written as hexadecimal digits, the sixteen colours; '.' is see-through.
    static TexturePtr icon(const std::vector<std::string_view> &rows);
    static const TexturePtr &folder_icon();
};
