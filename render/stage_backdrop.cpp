/*
 * Fills the stage around the picture with a repeated pattern and, if asked to, a frame. `draw`
 * copies from an off-screen painting, which `paint` renews when the palette or the place changes
 * or the painting is lost. The painting has its origin at the area's corner, so places are shifted
 * on the way in and out.
 */
#include "render/stage_backdrop.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "render/shaders.h"

const std::vector<StageBackdrop::Cell> StageBackdrop::PATCH_CELLS = {{0, 0}, {2, 1}, {1, 2}, {3, 2}, {2, 3}};
const std::vector<StageBackdrop::Cell> StageBackdrop::EVERY_CELL = [] {
    std::vector<Cell> cells;
    for (int i = 0; i < 16; ++i) cells.emplace_back(i % 4, i / 4);
    return cells;
}();

StageBackdrop::StageBackdrop(ByteView tile, const std::vector<Cell> &cells) {
    repeated.source = even_pixels(REPEATED_COLORS);
    repeated.opaque = true;
    repeated.palette = std::make_shared<Texture>(16, 1, Texture::RGBA8);
    copied.source = "vec4 texel(vec4 color, vec2 at) { return color; }";
    copied.opaque = true;
    if (tile.size() < 256) return;
    Bytes pixels(SIDE * SIDE);
    // Copies the 16 x 16 tile into its cell line by line. Cell {2, 1} starts at byte 16 * 64 + 32
    // = 1056 of the pattern.
    for (const auto &[column, row] : cells)
        for (int y = 0; y < 16; ++y)
            std::copy_n(&tile[size_t(y) * 16], 16, &pixels[size_t(row * 16 + y) * SIDE + size_t(column) * 16]);
    pattern.update(pixels);
}

bool StageBackdrop::set_palette(const std::array<uint8_t, 48> &palette) {
    if (!set_colors(*repeated.palette, palette)) return false;
    // The painting holds finished colours, not colour numbers, so it has to be painted again.
    fresh = false;
    return true;
}

// The parts of the stage around the picture.
static std::array<Rect, 4> strips(const StagePlace &place) {
    const Rect &area = place.area, &picture = place.picture;
    // Top and bottom take the whole width with the corners, and the sides only the picture's
    // height, so no two strips overlap. A picture 1440 wide centred in an area of 1920 x 1080
    // leaves two side strips of 240 and two empty ones.
    return {Rect{area.x, area.y, area.w, picture.y - area.y},
            {area.x, picture.bottom(), area.w, area.bottom() - picture.bottom()},
            {area.x, picture.y, picture.x - area.x, picture.h},
            {picture.right(), picture.y, area.right() - picture.right(), picture.h}};
}

// Games draw up to 60 pictures a second, and this stays the same for minutes: it is painted once and then copied.
void StageBackdrop::draw(Canvas &canvas, const StagePlace &place) {
    const auto around = strips(place);
    const auto seen = [](const Rect &strip) { return strip.w > 0 && strip.h > 0; };
    if (std::ranges::none_of(around, seen)) return;
    // `fresh` must be tested first: until the first `paint` there is no `painted` to ask.
    if (!fresh || place != painted_for || painted->lost()) {
        painted_for = place;
        paint(canvas);
    }
    for (const Rect &strip : around)
        if (seen(strip))
            canvas.picture(*painted, strip, {strip.x - place.area.x, strip.y - place.area.y, strip.w, strip.h}, WHITE,
                           &copied);
}

void StageBackdrop::paint(Canvas &canvas) {
    StagePlace place = painted_for;
    // The picture has to move before the area's corner is set to 0, as it moves by that corner.
    place.picture.x -= place.area.x, place.picture.y -= place.area.y;
    place.area.x = place.area.y = 0;
    const int across = int(place.area.w), down = int(place.area.h);
    if (painted && painted->w == across && painted->h == down)
        canvas.begin_again(painted);
    else
        canvas.begin_offscreen(across, down);
    const float w = SIDE * place.unit.x, h = SIDE * place.unit.y;
    for (const Rect &strip : strips(place)) {
        canvas.push_clip(strip);
        // The pattern is laid from the area's corner for every strip, not from the strip's own, so
        // it runs on unbroken from one to the next. The clip cuts off what sticks out.
        for (float y = 0; y < strip.bottom(); y += h)
            for (float x = 0; x < strip.right(); x += w)
                if (x + w > strip.x && y + h > strip.y)
                    canvas.picture(pattern, {x, y, w, h}, {0, 0, SIDE, SIDE}, WHITE, &repeated);
        canvas.pop_clip();
    }
    if (place.framed) draw_frame(canvas, place);
    painted = canvas.end_offscreen();
    fresh = true;
}

// Ten game pixels wide, in rings from the outside in. Its edges lie on whole screen pixels, the same on all sides.
void StageBackdrop::draw_frame(Canvas &canvas, const StagePlace &place) const {
    constexpr Color BRIGHT{255, 255, 85}, DARK{85, 85, 85}, FACE{170, 85, 0};
    constexpr struct {
        int from, to;  // game pixels from the picture
        Color light, shade;
    } RINGS[] = {
        {10, 9, BLACK, BLACK}, {9, 7, BRIGHT, DARK}, {7, 3, FACE, FACE}, {3, 1, DARK, BRIGHT}, {1, 0, BLACK, BLACK}};
    const Rect &picture = place.picture;
    for (const auto &ring : RINGS) {
        // Distances from the picture are rounded, not the rings' widths, so each ring ends exactly
        // where the next begins. At 2.4 screen pixels to a game pixel, the ring from 9 to 7
        // reaches from 22 to 17 and is 5 wide, and the next starts at 17.
        const auto across = [&](int pixels) { return std::round(float(pixels) * place.unit.x); };
        const auto down = [&](int pixels) { return std::round(float(pixels) * place.unit.y); };
        const float left = picture.x - across(ring.from), right = picture.right() + across(ring.from);
        const float top = picture.y - down(ring.from), bottom = picture.bottom() + down(ring.from);
        const float w = across(ring.from) - across(ring.to), h = down(ring.from) - down(ring.to);
        canvas.fill_rect({left, top, right - left, h}, ring.light);
        canvas.fill_rect({left, top, w, bottom - top}, ring.light);
        // Drawn after the light sides, so the shade takes the two corners where both meet.
        canvas.fill_rect({left, bottom - h, right - left, h}, ring.shade);
        canvas.fill_rect({right - w, top, w, bottom - top}, ring.shade);
    }
}
