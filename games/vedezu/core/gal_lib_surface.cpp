// Fills and copies on drawing surfaces.
#include <algorithm>
#include <cstring>

#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// Each row of a rectangle as far as it lies on the surface.
template <class Row>
static void each_row(VL_Surface &dst, int x, int y, int w, int h, Row row) {
    // With x = -3 and w = 10, left is 0 and right is 7: seven pixels remain.
    const int left = std::max(x, 0), right = std::min(x + w, dst.w);
    const int top = std::max(y, 0), bottom = std::min(y + h, dst.h);
    // A negative width would turn into a huge size_t below. Rows need no such test, as their loop
    // then doesn't run.
    if (left >= right) return;
    for (int at = top; at < bottom; ++at) row(std::span(dst.at(left, at), size_t(right - left)));
}

void GalLib::VL_SurfaceRect(VL_Surface &dst, int x, int y, int w, int h, int colour) {
    each_row(dst, x, y, w, h, [&](std::span<uint8_t> row) { std::ranges::fill(row, u8(colour)); });
}

void GalLib::VL_SurfaceRect_PM(VL_Surface &dst, int x, int y, int w, int h, int colour, int mapmask) {
    // Planes outside the mask keep their bits. Pixel 5 with colour 10 and mask 3 keeps 4 and takes
    // 2, which makes 6.
    const uint8_t written = mapmask & 15, bits = u8(colour & written);
    each_row(dst, x, y, w, h, [&](std::span<uint8_t> row) {
        for (uint8_t &pixel : row) pixel = u8((pixel & ~written) | bits);
    });
}

void GalLib::VL_ScreenRect(int x, int y, int w, int h, int colour) {
    if (vl_screen) VL_SurfaceRect(*vl_screen, x, y, w, h, colour);
}

void GalLib::VL_ScreenRect_PM(int x, int y, int w, int h, int colour) {
    if (vl_screen) VL_SurfaceRect_PM(*vl_screen, x, y, w, h, colour, vl_mapMask);
}

void GalLib::VL_ClearScreen(int colour) {
    if (!vl_screen) return;
    VL_ScreenRect(0, 0, vl_screen->w, vl_screen->h, colour);
    cost(costs.clearbyte, vl_screen->w * vl_screen->h / 8);
}

// Both may be the same surface: the order of the rows keeps what is still to be copied.
void GalLib::VL_SurfaceToSurface(const VL_Surface &src, VL_Surface &dst, int x, int y, int sx, int sy, int sw, int sh) {
    // Offsets within the rectangle, cut to both surfaces at once, so source and target stay in
    // step. With x = -4 and sx = 0, left is 4: source column 4 goes to target column 0.
    const int left = std::max({-x, -sx, 0}), right = std::min({dst.w - x, src.w - sx, sw});
    const int top = std::max({-y, -sy, 0}), bottom = std::min({dst.h - y, src.h - sy, sh});
    if (left >= right) return;
    for (int i = top; i < bottom; ++i) {
        // Moving down or staying level, it goes from the last row to the first: 2, 1, 0 for three
        // rows. Overlap within a row is left to memmove.
        const int row = sy > y ? i : bottom - 1 - (i - top);
        std::memmove(dst.at(x + left, y + row), src.at(sx + left, sy + row), size_t(right - left));
    }
}

void GalLib::VL_SurfaceToScreen(const VL_Surface &src, int x, int y, int sx, int sy, int sw, int sh) {
    if (vl_screen) VL_SurfaceToSurface(src, *vl_screen, x, y, sx, sy, sw, sh);
}

void GalLib::VL_SurfaceToSelf(VL_Surface &surface, int x, int y, int sx, int sy, int sw, int sh) {
    VL_SurfaceToSurface(surface, surface, x, y, sx, sy, sw, sh);
}

// The strips that become free keep their old pixels.
void GalLib::VL_ScrollScreen(int x, int y) {
    if (!vl_screen) return;
    // A positive x moves the picture left: x = 8 copies from column 8 to column 0, and x = -8 the
    // other way. A distance beyond the surface makes the size negative, and nothing is copied.
    VL_SurfaceToSelf(*vl_screen, std::max(-x, 0), std::max(-y, 0), std::max(x, 0), std::max(y, 0),
                     vl_screen->w - std::abs(x), vl_screen->h - std::abs(y));
}

}  // namespace vedezu
