// A picture in EGA colours, as the made-up games draw and store it.
#pragma once

#include <vector>

#include "base/bytes.h"
#include "base/picture.h"

constexpr int8_t CLEAR = -1;

struct Drawing {
    int w = 0, h = 0;
    std::vector<int8_t> pixels;  // an EGA colour, or CLEAR

    Drawing() = default;
    Drawing(int width, int height, int8_t colour = CLEAR)
        : w(width), h(height), pixels(size_t(width) * height, colour) {}
    bool inside(int x, int y) const { return x >= 0 && y >= 0 && x < w && y < h; }
    int8_t get(int x, int y) const { return inside(x, y) ? pixels[size_t(y) * w + x] : CLEAR; }
    void set(int x, int y, int8_t colour);  // grows nothing: outside is dropped
    void grow(int width, int height);
    void draw(const Drawing &other, int x, int y);
    Drawing mirrored() const;
    Drawing flipped() const;
    Drawing turned() const;  // a quarter clockwise
    Drawing zoomed(int times) const;
    void outline(int8_t colour);
    Picture picture() const;
    // One of its four bits, a bit a pixel, in rows of whole bytes. MASK is what lets the ground through.
    static constexpr int MASK = 4;
    Bytes plane(int bit) const;
};
