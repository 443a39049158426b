// What the monitor shows: the planes read out as colour numbers, band by band while the refresh runs, and the palette.
#include <algorithm>
#include <bit>
#include <cstring>

#include "sim/ega_card.h"

namespace {

// Turns the planes into one colour number per pixel and those numbers into RGB. A refresh starts
// with begin_frame, which keeps the palette of that moment, and then calls scan_rows from the top
// down; bands whose memory hasn't changed keep their old pixels. Colouring waits for frame_rgb
// unless the palette changes on the way, when the bands are coloured as they are scanned. compose
// and picture_rgb bypass all this and show the card as it stands now.
constexpr int ROW_BYTES = EgaCard::WIDTH / 8;

// A plane's byte spread over eight pixels, as that plane's bit of their colours.
constexpr auto SPREAD = [] {
    std::array<std::array<uint64_t, 256>, 4> spread{};
    for (int p = 0; p < 4; ++p) {
        for (int byte = 0; byte < 256; ++byte) {
            std::array<uint8_t, 8> pixels{};
            // Bit 7 is the leftmost pixel: byte 0x80 in plane 2 gives a first pixel of 4 and seven
            // of 0.
            for (int x = 0; x < 8; ++x) pixels[x] = uint8_t((byte >> (7 - x) & 1) << p);
            spread[p][byte] = std::bit_cast<uint64_t>(pixels);
        }
    }
    return spread;
}();

void compose_bytes(uint8_t *out, const std::array<const uint8_t *, 4> &from, int count) {
    for (int i = 0; i < count; ++i) {
        const uint64_t pixels =
            SPREAD[0][from[0][i]] | SPREAD[1][from[1][i]] | SPREAD[2][from[2][i]] | SPREAD[3][from[3][i]];
        // The bytes leave in the order in which bit_cast took them in, so the host's byte order
        // doesn't matter.
        std::memcpy(out + i * 8, &pixels, 8);
    }
}

void colour(uint8_t *rgb, const uint8_t *pixels, int count, const std::array<uint8_t, 48> &palette) {
    for (int i = 0; i < count; ++i) {
        const uint8_t *from = &palette[(pixels[i] & 15) * 3];
        for (int c = 0; c < 3; ++c) rgb[i * 3 + c] = from[c];
    }
}

}  // namespace

int EgaCard::split_row() const {
    const int line = crtc[CRTC_LINECOMPARE] | (crtc[CRTC_OVERFLOW] & 16) << 4 | (crtc[CRTC_MAXSCANLINE] & 64) << 3;
    return std::min(HEIGHT, (line + 1) >> 1);  // every row is two scan lines
}

void EgaCard::compose_rows(uint8_t *out, int y0, int y1) const {
    if (video_mode != MODE_EGA) {
        std::fill(out + y0 * WIDTH, out + y1 * WIDTH, 0);
        return;
    }
    const int split = split_row(), width = line_width();
    for (int y = y0; y < y1; ++y) {
        const bool below = y >= split;
        // Below the split the picture starts again at offset 0, whatever display_start says.
        const uint16_t first = uint16_t(below ? (y - split) * width : display_start + y * width);
        const int pan = below && atc[ATR_MODE] & 32 ? 0 : panning();

        std::array<const uint8_t *, 4> from;
        std::array<std::array<uint8_t, ROW_BYTES + 1>, 4> wrapped;
        for (int p = 0; p < 4; ++p) {
            from[p] = planes[p].data() + first;
            // Panning needs one byte beyond the row. A row that would run past the end of the
            // plane is gathered with wrapped offsets first.
            if (first + ROW_BYTES + 1 <= PLANE_SIZE) continue;
            for (int i = 0; i <= ROW_BYTES; ++i) wrapped[p][i] = planes[p][uint16_t(first + i)];
            from[p] = wrapped[p].data();
        }
        if (!pan) {
            compose_bytes(out + y * WIDTH, from, ROW_BYTES);
        } else {
            std::array<uint8_t, WIDTH + 8> row;
            // Composes eight pixels too many, so that a full row is left after skipping pan of
            // them.
            compose_bytes(row.data(), from, ROW_BYTES + 1);
            std::copy_n(&row[pan], WIDTH, out + y * WIDTH);
        }
    }
}

Bytes EgaCard::compose() const {
    Bytes picture(size_t(WIDTH) * HEIGHT);
    compose_rows(picture.data(), 0, HEIGHT);
    return picture;
}

void EgaCard::begin_frame() {
    frame_palette = palette_rgb();
    frame_serial = palette_serial;
    frame_mixed = false;
}

void EgaCard::scan_rows(int y0, int y1) {
    // Skipping is right only while frame_pixels still holds what this band composed last time.
    if (!band_unchanged(y0, y1)) compose_rows(frame_pixels.data(), y0, y1);
    if (palette_serial == frame_serial) return;
    // At the first palette change the rows above have no RGB yet; they get the palette that the
    // refresh began with.
    if (!frame_mixed) {
        frame_mixed = true;
        mixed_rgb.resize(frame_pixels.size() * 3);
        colour(mixed_rgb.data(), frame_pixels.data(), y0 * WIDTH, frame_palette);
    }
    colour(&mixed_rgb[y0 * WIDTH * 3], &frame_pixels[y0 * WIDTH], (y1 - y0) * WIDTH, palette_rgb());
}

// Most of a picture is the same as a refresh ago. Where it lies in memory doesn't matter, so the two pages of a game
// that stands still count as one.
bool EgaCard::band_unchanged(int y0, int y1) {
    Band &band = bands[y0 / 4];
    // Reaches from the first row's start to the last row's end, plus the byte for panning: four
    // rows of 40 bytes, 40 apart, make 3 * 40 + 41 = 161.
    const int first = display_start + y0 * line_width(), count = (y1 - y0 - 1) * line_width() + ROW_BYTES + 1;
    // Such a band isn't one plain run of memory. Its record is dropped, or a later refresh could
    // match it against pixels composed from elsewhere.
    if (video_mode != MODE_EGA || split_row() < y1 || first + count > PLANE_SIZE) {
        band.known = false;
        return false;
    }
    const int pan = panning();
    bool same = band.known && band.row_length == line_width() && band.pan == pan;
    band.known = true, band.row_length = line_width(), band.pan = pan;
    band.source.resize(size_t(count) * 4);
    for (int p = 0; p < 4; ++p) {
        uint8_t *seen = &band.source[size_t(count) * p];
        const uint8_t *now = planes[p].data() + first;
        // After the first difference the remaining planes are copied without comparing, so the
        // record fits what the caller must now compose.
        if (same && !std::memcmp(seen, now, count)) continue;
        same = false;
        std::memcpy(seen, now, count);
    }
    return same;
}

void EgaCard::forget_bands() {
    for (Band &band : bands) band.known = false;
}

static void dac_colour(uint8_t *rgb, const std::array<uint8_t, 768> &dac, int entry) {
    // Widens 0..63 to 0..255, rounded to the nearest: 32 gives (8160 + 31) / 63 = 130.
    for (int c = 0; c < 3; ++c) rgb[c] = uint8_t((dac[(entry & 63) * 3 + c] * 255 + 31) / 63);
}

std::array<uint8_t, 48> EgaCard::palette_rgb() const {
    std::array<uint8_t, 48> palette;
    // Two steps: an attribute register names a DAC entry, and that entry holds the colour.
    for (int i = 0; i < 16; ++i) dac_colour(&palette[i * 3], dac, atc[i]);
    return palette;
}

std::array<uint8_t, 3> EgaCard::border_rgb() const {
    std::array<uint8_t, 3> rgb;
    dac_colour(rgb.data(), dac, atc[ATR_OVERSCAN]);
    return rgb;
}

Bytes EgaCard::frame_rgb() const {
    if (frame_mixed) return mixed_rgb;
    Bytes rgb(frame_pixels.size() * 3);
    colour(rgb.data(), frame_pixels.data(), WIDTH * HEIGHT, frame_palette);
    return rgb;
}

Bytes EgaCard::picture_rgb() const {
    const Bytes pixels = compose();
    Bytes rgb(pixels.size() * 3);
    colour(rgb.data(), pixels.data(), WIDTH * HEIGHT, palette_rgb());
    return rgb;
}
