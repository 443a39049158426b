// What is drawn reaches the card: two pages, one shown, one written.
#include <algorithm>
#include <cstring>

#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// Brings a window of the drawing surface to the card's four bit planes. VL_Present fills the page
// that isn't shown and then turns the display to it, while VL_ShowRows and VL_ShowPixels write
// straight into the shown page. The scroll coordinates choose the window, and _window_row fetches
// its rows. VL_Startup has to run before drawing, since it makes the surface that vl_screen points
// to. A copy of the last play picture is kept beside this, so that the draw lists can be told
// which part was drawn over.
void GalLib::VL_Startup() {
    vm->card.bios_set_video_mode(EgaCard::MODE_EGA);
    vm->mark("mode_0d");
    VL_ResizeScreen(RF_BUFFER_WIDTH_PIXELS, RF_BUFFER_HEIGHT_PIXELS);
    VL_SetDefaultPalette();
}

void GalLib::VL_ResizeScreen(int w, int h) {
    vl_mainScreen = VL_Surface(w, h);
    vl_screen = &vl_mainScreen;
    // The copy was taken from the old surface; once it is empty, _drawn_over_play has nothing to
    // compare and returns none.
    vl_playPicture.clear();
}

void GalLib::VL_Shutdown() {
    if (!vl_screen) return;
    vl_screen = nullptr;
    vm->card.bios_set_video_mode(EgaCard::MODE_TEXT);
}

// What lies beyond the surface is black; such a row is put together in `made`.
const uint8_t *GalLib::_window_row(int y, std::span<uint8_t, VL_EGAVGA_GFX_WIDTH> made) const {
    const int left = vl_scrollXpixels, row = y + vl_scrollYpixels;
    const bool on_surface = vl_screen && row >= 0 && row < vl_screen->h;
    // A window that fits is returned as a pointer into the surface itself, without copying.
    // Otherwise the result points into `made`, so a caller must use the row before it passes the
    // same buffer again.
    if (on_surface && left >= 0 && left + VL_EGAVGA_GFX_WIDTH <= vl_screen->w) return vl_screen->at(left, row);
    // With left = -3, the pixels 0 to 2 become black and pixel 3 takes the surface's column 0.
    for (int x = 0; x < VL_EGAVGA_GFX_WIDTH; ++x)
        made[size_t(x)] = on_surface && left + x >= 0 && left + x < vl_screen->w ? *vl_screen->at(left + x, row) : 0;
    return made.data();
}

// A multiplication gathers the same bit of eight pixels in its highest byte, the leftmost pixel first.
void GalLib::_write_row(int page, int y, const uint8_t *pixels) {
    constexpr int ROW_BYTES = VL_EGAVGA_GFX_WIDTH / 8;
    constexpr uint64_t LOWEST_BITS = 0x0101010101010101, GATHER = 0x8040201008040201;
    const size_t start = size_t(page * EgaCard::PAGE_SIZE + y * ROW_BYTES);
    for (int plane = 0; plane < 4; ++plane) {
        uint8_t *const to = vm->card.planes[size_t(plane)].data() + start;
        for (int i = 0; i < ROW_BYTES; ++i) {
            uint64_t eight;
            // The first pixel must land in the lowest byte, so this counts on a little-endian
            // host. memcpy also allows a row that starts at an unaligned address.
            std::memcpy(&eight, pixels + i * 8, 8);
            // Pixel 0 sits in byte 0 and meets the factor's bit 63, which gives bit 7 of the
            // result; pixel 7 sits in byte 7 and meets bit 0, which gives bit 0. No two products
            // fall on the same bit, so no carry disturbs them.
            to[i] = uint8_t((eight >> plane & LOWEST_BITS) * GATHER >> 56);
        }
    }
}

void GalLib::VL_Present() {
    vl_lastFrameTime = sd_timeCount;
    const int page = 1 - vl_shownPage, start = page * EgaCard::PAGE_SIZE;
    std::array<uint8_t, VL_EGAVGA_GFX_WIDTH> row;
    for (int y = 0; y < VL_EGAVGA_GFX_HEIGHT; ++y) _write_row(page, y, _window_row(y, row));
    vm->out8(EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTHIGH), vm->out8(EgaCard::CRTC_DATA, start >> 8);
    vm->out8(EgaCard::CRTC_INDEX, EgaCard::CRTC_STARTLOW), vm->out8(EgaCard::CRTC_DATA, start & 255);
    vl_shownPage = page;
    if (!draw_capture) vl_playPicture.clear();  // the lists then know: something else is shown
    const std::optional<PictureArea> over = _drawn_over_play();
    // An area, even an empty one, means that the play picture could be compared; none means that
    // there is no copy or that the view has scrolled since.
    if (over) lists.cover(*over);
    lists.present({start, 0}, vm->vbl_count, !over);
    // The next call writes the page that was shown until now, so the card gets its retrace to
    // change over first.
    if (!vm->in_retrace()) wait_retrace_start();
}

// Shows the rows from y0 up to but not including y1 without changing pages. A negative colour
// shows the surface's rows, any other fills them with that colour.
void GalLib::VL_ShowRows(int y0, int y1, int colour) {
    y0 = std::max(y0, 0), y1 = std::min(y1, VL_EGAVGA_GFX_HEIGHT);
    std::array<uint8_t, VL_EGAVGA_GFX_WIDTH> row;
    row.fill(u8(colour));
    for (int y = y0; y < y1; ++y) _write_row(vl_shownPage, y, colour < 0 ? _window_row(y, row) : row.data());
    if (!draw_capture) return;
    // A plain colour isn't on the surface, so a comparison wouldn't find it: then the whole rows
    // count as covered.
    const std::optional<PictureArea> over = colour < 0 ? _drawn_over_play() : std::nullopt;
    lists.cover(over.value_or(PictureArea{0, y0, VL_EGAVGA_GFX_WIDTH, y1 - y0}));
}

void GalLib::VL_ShowPixels(std::span<const int> positions) {
    std::array<uint8_t, VL_EGAVGA_GFX_WIDTH> made;
    for (const int position : positions) {
        if (position < 0 || position >= VL_EGAVGA_GFX_WIDTH * VL_EGAVGA_GFX_HEIGHT) continue;
        // A byte of a plane holds eight pixels, so the neighbours of a position are shown with it.
        // Position 13 gives row 0 and column 1, which are the pixels 8 to 15.
        const int y = position / VL_EGAVGA_GFX_WIDTH, column = position % VL_EGAVGA_GFX_WIDTH / 8;
        const uint8_t *const pixels = _window_row(y, made) + column * 8;
        const int to = vl_shownPage * EgaCard::PAGE_SIZE + position / 8;
        for (int plane = 0; plane < 4; ++plane) {
            int byte = 0;
            for (int i = 0; i < 8; ++i) byte = byte << 1 | (pixels[i] >> plane & 1);
            vm->card.planes[size_t(plane)][size_t(to)] = u8(byte);
        }
    }
    if (draw_capture)
        lists.cover(_drawn_over_play().value_or(PictureArea{0, 0, VL_EGAVGA_GFX_WIDTH, VL_EGAVGA_GFX_HEIGHT}));
}

void GalLib::VL_ClearVideo() {
    // Both pages go black, but the surface keeps its picture, and the next VL_Present brings it
    // back.
    for (Bytes &plane : vm->card.planes) std::ranges::fill(plane, 0);
    lists.forget();
}

void GalLib::VL_SetScrollCoords(int x, int y) {
    if (!vl_noPan) vl_scrollXpixels = x;
    vl_scrollYpixels = y;
}

// The subtraction in the loop is signed because RFL_CalcTics may set the clock back after a long
// frame: a count of 105 against a frame time of 110 is -5, not a huge number that would end the
// wait.
int GalLib::VL_GetTics(int wait) {
    while (int64_t(sd_timeCount) - vl_lastFrameTime < wait) poll();
    return int(sd_timeCount - vl_lastFrameTime);
}

// Each ends with its retrace. One that is under way is the first.
void GalLib::VL_DelayTics(int tics) {
    for (; tics > 0; --tics) {
        if (!vm->in_retrace()) wait_retrace_start();
        // Without this, the next turn would count the same retrace again.
        wait_retrace_end();
    }
}

// ---- What the draw lists know of the picture

FrameNotes GalLib::frame_notes() {
    FrameNotes notes;
    if (draw_capture) lists.tell(notes, {vm->card.display_start, 0}, vm->vbl_count);
    return notes;
}

void GalLib::_remember_play_picture() {
    // The copy can only be compared with a window at the same place, so its scroll position is
    // kept too.
    vl_playXpixels = vl_scrollXpixels, vl_playYpixels = vl_scrollYpixels;
    vl_playPicture.resize(size_t(VL_EGAVGA_GFX_WIDTH * VL_EGAVGA_GFX_HEIGHT));
    std::array<uint8_t, VL_EGAVGA_GFX_WIDTH> row;
    for (int y = 0; y < VL_EGAVGA_GFX_HEIGHT; ++y)
        std::copy_n(_window_row(y, row), row.size(), &vl_playPicture[size_t(y * VL_EGAVGA_GFX_WIDTH)]);
}

std::optional<PictureArea> GalLib::_drawn_over_play() const {
    if (vl_playPicture.empty() || vl_scrollXpixels != vl_playXpixels || vl_scrollYpixels != vl_playYpixels) return {};
    PictureArea changed;
    std::array<uint8_t, VL_EGAVGA_GFX_WIDTH> made;
    for (int y = 0; y < VL_EGAVGA_GFX_HEIGHT; ++y) {
        const uint8_t *const now = _window_row(y, made), *const then = &vl_playPicture[size_t(y) * made.size()];
        if (!std::memcmp(now, then, made.size())) continue;
        // memcmp has found a difference, so both searches stop inside the row. If the pixels 10
        // and 20 differ, first = 10, last = 20 and the width is 11.
        int first = 0, last = int(made.size()) - 1;
        while (now[first] == then[first]) ++first;
        while (now[last] == then[last]) --last;
        changed = changed.with({first, y, last - first + 1, 1});
    }
    return changed;
}

}  // namespace vedezu
