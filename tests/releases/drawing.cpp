/*
 * Turns, combines and exports pictures kept as one colour number a pixel. Reading goes through
 * get, which gives CLEAR outside the edges, and writing through set, which drops what lies
 * outside, so the loops here need no clipping of their own. The turning and zooming methods build
 * a new Drawing, while grow, draw and outline change the one they are called on. Two exports end
 * the path: RGBA pixels, and packed bit planes.
 */
#include "tests/releases/drawing.h"

#include <algorithm>

#include "games/formats/ega_colors.h"

void Drawing::set(int x, int y, int8_t colour) {
    if (inside(x, y)) pixels[size_t(y) * w + x] = colour;
}

void Drawing::grow(int width, int height) {
    if (width <= w && height <= h) return;
    Drawing larger(std::max(w, width), std::max(h, height));
    // Old pixels keep their coordinates: a 4 x 9 drawing grown to 6 x 5 becomes 6 x 9, with CLEAR
    // in the new cells.
    larger.draw(*this, 0, 0);
    *this = larger;
}

void Drawing::draw(const Drawing &other, int x, int y) {
    for (int row = 0; row < other.h; ++row)
        for (int column = 0; column < other.w; ++column)
            if (const int8_t colour = other.get(column, row); colour != CLEAR) set(x + column, y + row, colour);
}

Drawing Drawing::mirrored() const {
    Drawing result(w, h);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) result.set(w - 1 - x, y, get(x, y));
    return result;
}

Drawing Drawing::flipped() const {
    Drawing result(w, h);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) result.set(x, h - 1 - y, get(x, y));
    return result;
}

Drawing Drawing::turned() const {
    // Width and height swap. In a 3 x 2 drawing, (0, 0) goes to (1, 0) and (2, 0) to (1, 2).
    Drawing result(h, w);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) result.set(h - 1 - y, x, get(x, y));
    return result;
}

Drawing Drawing::zoomed(int times) const {
    Drawing result(w * times, h * times);
    for (int y = 0; y < result.h; ++y)
        for (int x = 0; x < result.w; ++x) result.set(x, y, get(x / times, y / times));
    return result;
}

// A contour in the free pixels beside the drawn ones, so that a figure stands out from any ground.
void Drawing::outline(int8_t colour) {
    // Neighbours are looked up in a copy, or the pixels set here would count as drawn and the
    // contour would spread to the right and down.
    const Drawing before = *this;
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            if (before.get(x, y) == CLEAR && (before.get(x - 1, y) != CLEAR || before.get(x + 1, y) != CLEAR ||
                                              before.get(x, y - 1) != CLEAR || before.get(x, y + 1) != CLEAR))
                set(x, y, colour);
}

Picture Drawing::picture() const {
    Picture result(w, h);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) {
            const int8_t colour = get(x, y);
            uint8_t *at = result.at(x, y);
            if (colour == CLEAR) {
                at[0] = 60, at[1] = 70, at[2] = 90;
            } else {
                const Rgb &color = EGA_COLORS[size_t(colour)];
                at[0] = color.r, at[1] = color.g, at[2] = color.b;
            }
            at[3] = 255;
        }
    return result;
}

Bytes Drawing::plane(int bit) const {
    const int wide = (w + 7) / 8;
    Bytes bits(size_t(wide) * size_t(h));
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < wide * 8; ++x) {
            const int8_t colour = get(x, y);
            const bool set = bit == MASK ? colour == CLEAR : colour != CLEAR && (colour >> bit & 1);
            if (set) bits[size_t(y * wide + x / 8)] |= uint8_t(0x80 >> x % 8);
        }
    return bits;
}
