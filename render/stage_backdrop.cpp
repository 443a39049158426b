#include "render/stage_backdrop.h"

#include <cmath>

#include "render/shaders.h"

const std::vector<StageBackdrop::Cell> StageBackdrop::PATCH_CELLS = {{0, 0}, {2, 1}, {1, 2}, {3, 2}, {2, 3}};

StageBackdrop::StageBackdrop(ByteView tile, const std::vector<Cell> &cells) {
    repeated.source = even_pixels(REPEATED_COLORS);
    repeated.opaque = true;
    repeated.palette = std::make_shared<Texture>(16, 1, Texture::RGBA8);
    if (tile.size() < 256) return;
    Bytes pixels(SIDE * SIDE);
    for (const auto &[column, row] : cells)
        for (int y = 0; y < 16; ++y)
            std::copy_n(&tile[size_t(y) * 16], 16, &pixels[size_t(row * 16 + y) * SIDE + size_t(column) * 16]);
    pattern.update(pixels);
}

bool StageBackdrop::set_palette(const std::array<uint8_t, 48> &palette) {
    return set_colors(*repeated.palette, palette);
}

void StageBackdrop::draw(Canvas &canvas, const StagePlace &place) {
    const Rect &area = place.area;
    canvas.fill_rect(place.picture, BLACK);
    canvas.push_clip(area);
    const float w = SIDE * place.unit.x, h = SIDE * place.unit.y;
    for (float y = area.y; y < area.bottom(); y += h)
        for (float x = area.x; x < area.right(); x += w) {
            const Rect hidden = Rect{x, y, w, h}.meet(place.picture);
            if (hidden.w < w || hidden.h < h)
                canvas.picture(pattern, {x, y, w, h}, {0, 0, SIDE, SIDE}, WHITE, &repeated);
        }
    canvas.pop_clip();
    if (place.framed) draw_frame(canvas, place);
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
        const auto across = [&](int pixels) { return std::round(float(pixels) * place.unit.x); };
        const auto down = [&](int pixels) { return std::round(float(pixels) * place.unit.y); };
        const float left = picture.x - across(ring.from), right = picture.right() + across(ring.from);
        const float top = picture.y - down(ring.from), bottom = picture.bottom() + down(ring.from);
        const float w = across(ring.from) - across(ring.to), h = down(ring.from) - down(ring.to);
        canvas.fill_rect({left, top, right - left, h}, ring.light);
        canvas.fill_rect({left, top, w, bottom - top}, ring.light);
        canvas.fill_rect({left, bottom - h, right - left, h}, ring.shade);
        canvas.fill_rect({right - w, top, w, bottom - top}, ring.shade);
    }
}
