// The theme: the font's atlas, the bevelled frames and what every control looks like.
#include "shell/look/tova_theme.h"

#include <algorithm>
#include <cmath>

#include "games/releases/known_games.h"
#include "shell/look/pixel_font_data.h"

// The pressed fill also serves buttons that are on; the other two are used again for the bar, the
// tooltip and the row under the mouse in lists.
constexpr Color BUTTON_REST = {20, 20, 44}, BUTTON_HOVER = {30, 30, 64}, BUTTON_PRESSED = {40, 40, 20};

// The fraction is cut off so that the whole canvas still fits: 1366 x 768 gives 2.84 both ways and
// so 2. A window smaller than the canvas gets 1.
int TovaTheme::pixel_scale(float window_w, float window_h) {
    return std::max(1, int(std::min(window_w / CANVAS_W, window_h / CANVAS_H)));
}

// An upright window is measured by its width, but gets no more than it would lying on its side:
// 1080 x 2400 gives 1080 / 320, so 3, where 2400 x 1080 allows 4. That upper bound is at least 1,
// as std::clamp needs.
int TovaTheme::page_scale(float window_w, float window_h) {
    constexpr float UPRIGHT_W = 320;  // in shell pixels: the least that texts and buttons need across
    if (window_h <= window_w) return pixel_scale(window_w, window_h);
    return std::clamp(int(window_w / UPRIGHT_W), 1, pixel_scale(window_h, window_w));
}

Color TovaTheme::accent(const std::string &game_id) {
    const KnownGame *game = known_game(game_id);
    // A game that isn't known gets light grey.
    return ega(game ? game->accent : 7);
}

// Each part goes 0.45 of the way to 255, so that even black gets a visible light edge: 0 becomes
// 115. 255 stays 255, which keeps an opaque colour opaque.
Color TovaTheme::light_of(Color color) {
    const auto lighter = [](uint8_t part) { return uint8_t(std::lround(part + (255 - part) * 0.45)); };
    return {lighter(color.r), lighter(color.g), lighter(color.b), lighter(color.a)};
}

// Scales towards black, 200 to 90, and leaves alpha alone: a darkened alpha would let the
// background through the shaded edges.
Color TovaTheme::dark_of(Color color) {
    const auto darker = [](uint8_t part) { return uint8_t(std::lround(part * 0.45)); };
    return {darker(color.r), darker(color.g), darker(color.b), color.a};
}

// ---- Font

static FontPtr build_font() {
    constexpr int W = PixelFontData::W, H = PixelFontData::H, ACROSS = 16;
    const auto &glyphs = PixelFontData::glyphs();
    // One row more than the division gives, for the glyphs left over; an empty font still gets an
    // atlas with some height.
    const int rows = int(glyphs.size()) / ACROSS + 1;
    const auto atlas = std::make_shared<Texture>(ACROSS * (W + 1), rows * (H + 1), Texture::RG8);
    auto font = std::make_shared<BitmapFont>(atlas, float(TovaTheme::line_size()), float(W + 1));
    Bytes pixels(atlas->pixels.size());
    for (int i = 0; i < int(glyphs.size()); ++i) {
        // A cell is one texel wider and higher than its glyph, so that neighbours don't touch.
        // Glyph 17 is the second of the second row: left 6, top 10.
        const int left = i % ACROSS * (W + 1), top = i / ACROSS * (H + 1);
        for (int y = 0; y < H; ++y)
            for (int x = 0; x < W; ++x)
                if (glyphs[size_t(i)].rows[size_t(y)][size_t(x)] == '#')
                    std::fill_n(&pixels[size_t((top + y) * atlas->w + left + x) * 2], 2, uint8_t(255));
        // The baseline lies 8 below the top of the line, and 7 rows of the glyph stand on it.
        const Rect place = {float(left), float(top), float(W), float(H)};
        // 8 - 7 leaves one free row above an ordinary glyph. A raised one starts in that row, at
        // 0.
        const float down = glyphs[size_t(i)].raised ? 0 : 1;
        font->glyphs[glyphs[size_t(i)].character] = {place, 0, down, float(W + 1)};
    }
    atlas->update(pixels);
    return font;
}

const FontPtr &TovaTheme::font() {
    // Made at the first call and shared by the styles of all scales, so a new scale needs no new
    // atlas.
    static const FontPtr font = build_font();
    return font;
}

// ---- Frames

// From the edge in: black, a raised edge, the colour, a second raised edge, black; then the fill.
NinePatch TovaTheme::bevel(Color color, int scale, std::optional<Color> fill) {
    // Five rings on either side leave a middle of 2 x 2 texels, the part that a nine-patch
    // stretches.
    constexpr int SIDE = 12, RINGS = 5;
    const Color light = light_of(color), dark = dark_of(color);
    Picture picture(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x) {
            // The ring is the distance to the nearest edge, and `far` is where the same ring runs
            // on the right and at the bottom.
            const int ring = std::min({x, y, SIDE - 1 - x, SIDE - 1 - y}), far = SIDE - 1 - ring;
            // Right and bottom sides are shaded, but the two corners they share with the lit sides
            // stay light. Texel (10, 4) is in ring 1 with far 10, so it is dark; (10, 1) has y
            // equal to its ring and is light.
            const bool shaded = (x == far || y == far) && x != ring && y != ring;
            Color texel = fill.value_or(CLEAR);
            if (ring == 0 || ring == 4) texel = BLACK;
            if (ring == 1 || ring == 3) texel = shaded ? dark : light;
            if (ring == 2) texel = color;
            std::copy_n(&texel.r, 4, picture.at(x, y));
        }
    // The inset of 7 shell pixels keeps the contents 2 clear of the five rings.
    return {std::make_shared<Texture>(picture), float(RINGS), float(7 * scale), float(scale)};
}

// A flat frame for what stands inside others: fields, lists, tooltips.
static NinePatch thin_frame(Color edge, Color fill, int scale, int inset) {
    constexpr int SIDE = 6;
    Picture picture(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x) {
            // Two rings and a middle of 2 x 2 make up the side of 6.
            const int ring = std::min({x, y, SIDE - 1 - x, SIDE - 1 - y});
            const Color texel = ring == 0 ? BLACK : ring == 1 ? edge : fill;
            std::copy_n(&texel.r, 4, picture.at(x, y));
        }
    return {std::make_shared<Texture>(picture), 2, float(inset * scale), float(scale)};
}

// The first row sets the width, so there must be one, and no other may be shorter. 'E' becomes 69
// - 65 + 10 = 14.
TexturePtr TovaTheme::icon(const std::vector<std::string_view> &rows) {
    Picture picture(int(rows[0].size()), int(rows.size()));
    for (int y = 0; y < picture.h; ++y)
        for (int x = 0; x < picture.w; ++x) {
            const char cell = rows[size_t(y)][size_t(x)];
            const Color color = cell == '.' ? CLEAR : ega(cell >= 'A' ? cell - 'A' + 10 : cell - '0');
            std::copy_n(&color.r, 4, picture.at(x, y));
        }
    return std::make_shared<Texture>(picture);
}

const TexturePtr &TovaTheme::folder_icon() {
    static const TexturePtr folder =
        icon({".EEE.....", "EEEEEEEEE", "E6666666E", "E6666666E", "E6666666E", "E6666666E", "EEEEEEEEE"});
    return folder;
}

// Each call makes the frames' textures anew, so a style is worth keeping while the scale stays the
// same.
StylePtr TovaTheme::build(int scale) {
    auto style = std::make_shared<Style>();
    style->font = font();
    style->scale = scale;
    style->line_gap = float(scale);
    style->text = ega(15);
    style->quiet = ega(7);
    style->panel = bevel(ega(7), scale, SPACE);

    style->button.rest = bevel(ega(8), scale, BUTTON_REST);
    style->button.hover = bevel(ega(7), scale, BUTTON_HOVER);
    style->button.pressed = bevel(ega(14), scale, BUTTON_PRESSED);
    style->button.on = bevel(ega(6), scale, BUTTON_PRESSED);  // not to be taken for the one with the focus
    style->button.disabled = bevel(ega(8), scale, SPACE);
    // No fill here: the middle stays clear, unlike in the frames of the other states.
    style->button.focus = bevel(ega(14), scale);
    style->button.text = ega(15);
    style->button.lit = ega(14);
    style->button.off = ega(8);

    style->field.rest = thin_frame(ega(8), BLACK, scale, 5);
    style->field.focus = thin_frame(ega(14), BLACK, scale, 5);
    style->field.text = ega(15), style->field.caret = ega(14), style->field.selection = ega(1);
    style->field.hint = FAINT;

    style->list.frame = thin_frame(ega(8), BLACK, scale, 3);
    style->list.focus = thin_frame(ega(14), BLACK, scale, 3);
    style->list.text = ega(15), style->list.chosen = ega(14), style->list.off = FAINT;
    style->list.selection = ega(1), style->list.cursor = ega(14), style->list.hover = BUTTON_HOVER;

    style->bar.track = BUTTON_REST, style->bar.thumb = ega(8), style->bar.lit = ega(7);
    style->toggle.off = ega(8), style->toggle.on = ega(2), style->toggle.knob = ega(15);
    style->toggle.shade = style->toggle.hover = ega(7);
    style->tooltip.frame = thin_frame(ega(7), BUTTON_REST, scale, 5);
    style->separator = ega(8);
    return style;
}
