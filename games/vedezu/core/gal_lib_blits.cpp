// The games' planar pictures onto drawing surfaces, eight pixels at a time.
#include <algorithm>
#include <cstring>

#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// Eight pixels in one number, the leftmost in its lowest byte. A byte of a plane gives each of them 0 or 1 ...
static constexpr std::array<uint64_t, 256> SPREAD = [] {
    std::array<uint64_t, 256> table{};
    // The top bit of a plane's byte is the leftmost pixel, which goes into the lowest byte of the
    // number: 0x81 becomes 0x0100000000000001.
    for (size_t byte = 0; byte < table.size(); ++byte)
        for (int pixel = 0; pixel < 8; ++pixel) table[byte] |= uint64_t(byte >> (7 - pixel) & 1) << 8 * pixel;
    return table;
}();
// Each byte of the spread number is 0 or 1, so multiplying by 255 makes it 0 or 255 with no carry
// into the next pixel.
static uint64_t all_bits_of(uint8_t plane) { return SPREAD[plane] * 255; }  // ... or 0 and 255

// The colour must lie between 0 and 255, or it would spill into the neighbouring pixels; callers
// mask it first.
static uint64_t in_all_pixels(int colour) { return SPREAD[255] * uint64_t(colour); }

// `mix` gets the number of a byte in the picture's plane and the eight pixels that the surface shows there, and gives
// those that it is to show. Rows begin with a new byte.
template <class Mix>
static void each_eight(VL_Surface &dest, int x, int y, int w, int h, Mix mix) {
    // Rows above or below the surface are skipped: with y = -3 the first one drawn is row 3 of the
    // picture.
    const int row_bytes = (w + 7) / 8, top = std::max(-y, 0), bottom = std::min(dest.h - y, h);
    for (int row = top; row < bottom; ++row) {
        for (int column = 0; column < row_bytes; ++column) {
            const int at = x + column * 8;
            // The part of these eight pixels that lies both on the surface and within the width.
            // With x = -3 the first byte has from = 3 and to = 8, so its five right pixels are
            // drawn; with w = 12 the second byte ends at to = 4.
            const int from = std::max(-at, 0), to = std::min({dest.w - at, w - column * 8, 8});
            if (from >= to) continue;
            uint8_t *const pixels = dest.at(at + from, y + row);
            uint64_t eight = 0;
            if (to - from == 8) {
                // Copied with memcpy because `pixels` needn't be aligned for a 64-bit number. That
                // the leftmost pixel lands in the lowest byte relies on a little-endian machine.
                std::memcpy(&eight, pixels, 8);
                eight = mix(size_t(row * row_bytes + column), eight);
                std::memcpy(pixels, &eight, 8);
            } else {
                // At an edge the visible pixels keep their places among the eight, so that they
                // still match the bits of the picture's byte. Nothing outside them is read from
                // the surface or written to it.
                uint8_t part[8] = {};
                std::copy_n(pixels, to - from, part + from);
                std::memcpy(&eight, part, 8);
                eight = mix(size_t(row * row_bytes + column), eight);
                std::memcpy(part, &eight, 8);
                std::copy_n(part + from, to - from, pixels);
            }
        }
    }
}

// What is shorter than its size says isn't drawn.
static bool holds(ByteView picture, int planes, int w, int h) {
    // A width that isn't a multiple of 8 takes a whole last byte in each row. Sizes of zero or
    // less are refused before they are turned into unsigned numbers.
    return w > 0 && h > 0 && picture.size() >= size_t(planes) * size_t((w + 7) / 8) * size_t(h);
}

// The four planes follow each other, `plane_size` bytes apart, and plane 0 gives the lowest bit of
// the colour. A pixel with 1, 0, 1, 0 in them gets colour 5.
static uint64_t colours(const uint8_t *planes, size_t plane_size, size_t at) {
    return SPREAD[planes[at]] | SPREAD[planes[at + plane_size]] << 1 | SPREAD[planes[at + 2 * plane_size]] << 2 |
           SPREAD[planes[at + 3 * plane_size]] << 3;
}

void GalLib::VL_UnmaskedToSurface(ByteView planes, VL_Surface &dest, int x, int y, int w, int h) {
    if (!holds(planes, 4, w, h)) return;
    const size_t size = size_t(w / 8 * h);
    each_eight(dest, x, y, w, h, [&](size_t at, uint64_t) { return colours(planes.data(), size, at); });
}

void GalLib::VL_UnmaskedToScreen(ByteView planes, int x, int y, int w, int h) {
    if (vl_screen) VL_UnmaskedToSurface(planes, *vl_screen, x, y, w, h);
}

void GalLib::VL_MaskedBlitToSurface(ByteView planes, VL_Surface &dest, int x, int y, int w, int h) {
    if (!holds(planes, 5, w, h)) return;
    // The mask plane comes first, so the colours begin `size` bytes into the picture.
    const size_t size = size_t(w / 8 * h);
    each_eight(dest, x, y, w, h, [&](size_t at, uint64_t old) {
        // A mask bit of 1 keeps the old pixel and 0 clears it; then the colour is ORed in. Under a
        // mask bit of 1, only colour 0 leaves the surface as it was.
        return (old & all_bits_of(planes[at])) | colours(planes.data() + size, size, at);
    });
}

void GalLib::VL_MaskedBlitToScreen(ByteView planes, int x, int y, int w, int h) {
    if (vl_screen) VL_MaskedBlitToSurface(planes, *vl_screen, x, y, w, h);
}

void GalLib::VL_1bppToScreen_PM(ByteView bits, int x, int y, int w, int h, int colour) {
    if (!vl_screen || !holds(bits, 1, w, h)) return;
    // Only the planes in vl_mapMask change, for 0 bits of the picture as well as for 1 bits. With
    // mask 2 and colour 15, an old pixel 7 stays 7 under a 1 and becomes 5 under a 0.
    const uint64_t written = in_all_pixels(vl_mapMask & 15), ink = in_all_pixels(colour & vl_mapMask & 15);
    each_eight(*vl_screen, x, y, w, h,
               [&](size_t at, uint64_t old) { return (old & ~written) | (all_bits_of(bits[at]) & ink); });
}

void GalLib::VL_1bppXorWithScreen(ByteView bits, int x, int y, int w, int h, int colour) {
    if (!vl_screen || !holds(bits, 1, w, h)) return;
    const uint64_t ink = in_all_pixels(colour & 255);
    // Pixels whose bit is 0 are XORed with 0 and stay. Unlike VL_1bppToScreen_PM this ignores
    // vl_mapMask.
    each_eight(*vl_screen, x, y, w, h, [&](size_t at, uint64_t old) { return old ^ (all_bits_of(bits[at]) & ink); });
}

void GalLib::VL_1bppInvBlitToScreen(ByteView bits, int x, int y, int w, int h, int colour) {
    if (!vl_screen || !holds(bits, 1, w, h)) return;
    const uint64_t ink = in_all_pixels(colour & 255);
    each_eight(*vl_screen, x, y, w, h, [&](size_t at, uint64_t old) {
        // The bits have the sense of a mask plane: 1 keeps the surface, 0 takes the colour.
        const uint64_t kept = all_bits_of(bits[at]);
        return (old & kept) | (ink & ~kept);
    });
}

}  // namespace vedezu
