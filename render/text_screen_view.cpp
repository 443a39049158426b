#include "render/text_screen_view.h"

#include <cmath>

#include "base/clock.h"
#include "games/formats/ega_colors.h"
#include "render/shaders.h"

namespace {

// A character's cell in pixels of the font: with these the screen has the shape of the picture, and its letters are as
// high as wide.
constexpr int W = 6, H = 14, FONT_TOP = 3;

// The lines and blocks of code page 437 as rectangles in the cell. Those of neighbouring cells meet.
struct Shape {
    uint8_t code;
    struct {
        int8_t left, top, right, bottom;
    } parts[6];
};
constexpr Shape SHAPES[] = {
    {219, {{0, 0, W, H}}},                                            // blocks: full,
    {220, {{0, 7, W, H}}},                                            // lower,
    {223, {{0, 0, W, 7}}},                                            // upper,
    {221, {{0, 0, 3, H}}},                                            // left
    {222, {{3, 0, W, H}}},                                            // and right half
    {196, {{0, 7, W, 8}}},                                            // single lines: level
    {179, {{3, 0, 4, H}}},                                            // and upright,
    {218, {{3, 7, W, 8}, {3, 7, 4, H}}},                              // corners that open down and right,
    {191, {{0, 7, 4, 8}, {3, 7, 4, H}}},                              // down and left,
    {192, {{3, 7, W, 8}, {3, 0, 4, 8}}},                              // up and right,
    {217, {{0, 7, 4, 8}, {3, 0, 4, 8}}},                              // up and left
    {205, {{0, 5, W, 6}, {0, 8, W, 9}}},                              // double lines: level
    {186, {{1, 0, 2, H}, {4, 0, 5, H}}},                              // and upright,
    {201, {{1, 5, W, 6}, {4, 8, W, 9}, {1, 5, 2, H}, {4, 8, 5, H}}},  // corners that open down and right,
    {187, {{0, 5, 5, 6}, {0, 8, 2, 9}, {4, 5, 5, H}, {1, 8, 2, H}}},  // down and left,
    {200, {{1, 8, W, 9}, {4, 5, W, 6}, {1, 0, 2, 9}, {4, 0, 5, 6}}},  // up and right,
    {188, {{0, 8, 5, 9}, {0, 5, 2, 6}, {4, 0, 5, 9}, {1, 0, 2, 6}}},  // up and left
    {213, {{3, 5, W, 6}, {3, 8, W, 9}, {3, 5, 4, H}}},                // corners of both: level lines are double
    {184, {{0, 5, 4, 6}, {0, 8, 4, 9}, {3, 5, 4, H}}},
    {212, {{3, 5, W, 6}, {3, 8, W, 9}, {3, 0, 4, 9}}},
    {190, {{0, 5, 4, 6}, {0, 8, 4, 9}, {3, 0, 4, 9}}},
    {251, {{0, 7, 1, 9}, {1, 8, 2, 10}, {2, 8, 3, 11}, {3, 6, 4, 9}, {4, 4, 5, 7}, {5, 2, 6, 5}}},  // a check mark
};

Color standard_color(int number) {
    const Rgb color = EGA_COLORS[size_t(number & 15)];
    return {color.r, color.g, color.b};
}

}  // namespace

TextScreenView::TextScreenView(FontPtr shell_font) : font(std::move(shell_font)) {
    to_stage.source = EVEN_COLORS;
    to_stage.opaque = true;
}

bool TextScreenView::blink_phase() {
    double whole;
    return std::modf(double(clock_usec()) / 1e6 * BLINK_HZ, &whole) < 0.5;
}

bool TextScreenView::show_frame(const FramePtr &frame) {
    if (frame->text != memory) drawn.reset();
    memory = frame->text;
    return drawn != blink_phase();
}

void TextScreenView::draw(Canvas &canvas, const StagePlace &place) {
    if (const bool phase = blink_phase(); drawn != phase || screen->lost()) {
        drawn = phase;
        if (screen)
            canvas.begin_again(screen);
        else
            canvas.begin_offscreen(COLS * W, ROWS * H);
        canvas.fill_rect({0, 0, COLS * W, ROWS * H}, BLACK);
        if (memory.size() >= COLS * ROWS * 2)
            for (int i = 0; i < COLS * ROWS; ++i)
                draw_cell(canvas, {float(i % COLS * W), float(i / COLS * H), W, H}, memory[size_t(i) * 2],
                          memory[size_t(i) * 2 + 1]);
        screen = canvas.end_offscreen();
    }
    canvas.picture(*screen, place.picture, {0, 0, COLS * W, ROWS * H}, WHITE, &to_stage);
}

void TextScreenView::draw_cell(Canvas &canvas, const Rect &cell, uint8_t code, uint8_t attribute) const {
    const Color color = standard_color(attribute & 15);
    if (const int background = attribute >> 4 & 7) canvas.fill_rect(cell, standard_color(background));
    if (attribute & 128 && !*drawn) return;
    if (code > 32 && code < 127) {
        const std::string letter(1, char(code));
        const float x = cell.x + std::floor((W - font->width(letter, 1)) / 2);
        return font->draw(canvas, {x, cell.y + FONT_TOP}, letter, 1, color);
    }
    for (const Shape &shape : SHAPES)
        if (shape.code == code)
            for (const auto &[left, top, right, bottom] : shape.parts)
                if (right > left)
                    canvas.fill_rect({cell.x + left, cell.y + top, float(right - left), float(bottom - top)}, color);
}
