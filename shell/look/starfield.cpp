#include "shell/look/starfield.h"

#include <algorithm>
#include <cmath>

#include "base/clock.h"
#include "shell/look/tova_theme.h"

constexpr uint32_t SEED = 40503;  // the same stars in the same places each time
constexpr int CELLS_A_STAR = 260;
constexpr int WHITE_STAR = 15, TWINKLING_STAR = 11;

Starfield::Starfield(int pixel) : pixel_(std::max(pixel, 1)) { animate(true); }

void Starfield::set_pixel(int size) {
    pixel_ = std::max(size, 1);
    sky = {};
    redraw();
}

// A picture costs as much as the whole page, so the stars go with those that others need, above all the sign's flame.
// Alone they ask for one when a star has changed, and not more often.
void Starfield::frame(double seconds) {
    since_drawn += seconds;
    if (since_drawn > TovaTheme::FLICKER && twinkling() != shown) redraw();
}

std::vector<bool> Starfield::twinkling() const {
    const double now = double(clock_usec()) / 1e6;
    std::vector<bool> all;
    for (const Star &star : stars)
        if (star.color == WHITE_STAR) all.push_back(std::sin(now * 1.3 + star.number) > 0.6);
    return all;
}

void Starfield::place_stars() {
    sky = box();
    stars.clear();
    const uint32_t columns = uint32_t(sky.w) / uint32_t(pixel_) + 1, rows = uint32_t(sky.h) / uint32_t(pixel_) + 1;
    const uint32_t count = uint32_t(uint64_t(columns) * rows / CELLS_A_STAR);
    uint32_t seed = SEED;
    const auto next = [&seed] { return seed = (seed * 1103515245u + 12345u) & 0x7FFFFFFF; };
    for (uint32_t number = 0; number < count; ++number) {
        const uint32_t column = (next() >> 8) % columns, second = next();
        const uint32_t row = (second >> 8) % rows, kind = (second >> 4) % 10;
        stars.push_back({sky.x + float(column * uint32_t(pixel_)), sky.y + float(row * uint32_t(pixel_)), number,
                         kind < 6   ? 8
                         : kind < 9 ? 7
                                    : WHITE_STAR});
    }
}

void Starfield::draw(Canvas &canvas) {
    if (sky != box()) place_stars();
    canvas.fill_rect(box(), TovaTheme::SPACE);
    shown = twinkling();
    since_drawn = 0;
    const float side = float(pixel_);
    size_t white = 0;
    for (const Star &star : stars) {
        const bool twinkles = star.color == WHITE_STAR && shown[white++];
        canvas.fill_rect({star.x, star.y, side, side}, TovaTheme::ega(twinkles ? TWINKLING_STAR : star.color));
    }
}
