/*
 * Paints the background and then square stars whose places come from a generator restarted at each
 * draw. The sequence is therefore the same every time, and only the clock alters a star's colour;
 * frame() asks for a redraw each time to keep that moving.
 */
#include "shell/starfield.h"

#include <algorithm>
#include <cmath>

#include "base/clock.h"
#include "shell/tova_theme.h"

constexpr uint32_t SEED = 40503;  // the same stars in the same places each time
constexpr int CELLS_A_STAR = 260;

Starfield::Starfield(int pixel) : pixel_(std::max(pixel, 1)) { animate(true); }

void Starfield::set_pixel(int size) {
    pixel_ = std::max(size, 1);
    redraw();
}

void Starfield::frame(double) { redraw(); }

void Starfield::draw(Canvas &canvas) {
    canvas.fill_rect(box(), TovaTheme::SPACE);
    // The extra cell covers a cut-off edge and keeps the divisors below from being 0.
    const uint32_t columns = uint32_t(box().w) / uint32_t(pixel_) + 1, rows = uint32_t(box().h) / uint32_t(pixel_) + 1;
    const uint32_t stars = uint32_t(uint64_t(columns) * rows / CELLS_A_STAR);
    const double now = double(clock_usec()) / 1e6;
    const float side = float(pixel_);
    uint32_t seed = SEED;
    const auto next = [&seed] { return seed = (seed * 1103515245u + 12345u) & 0x7FFFFFFF; };
    for (uint32_t star = 0; star < stars; ++star) {
        const uint32_t column = (next() >> 8) % columns, second = next();
        // Of ten kinds, 0 to 5 are colour 8, 6 to 8 are colour 7, and only 9 can twinkle.
        const uint32_t row = (second >> 8) % rows, kind = (second >> 4) % 10;
        const bool twinkles = kind == 9 && std::sin(now * 1.3 + star) > 0.6;
        const int color = kind < 6 ? 8 : kind < 9 ? 7 : twinkles ? 11 : 15;
        canvas.fill_rect({box().x + float(column) * side, box().y + float(row) * side, side, side},
                         TovaTheme::ega(color));
    }
}
