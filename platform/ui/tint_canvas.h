// A canvas that multiplies every colour before it hands the drawing on: dims a tile with all that stands in it.
#pragma once

#include "platform/canvas.h"

// Passes drawing on to another canvas, with each colour it is given first multiplied by one fixed
// tint, so a whole subtree can be painted darker or fainter without knowing of it. Clips,
// offscreen targets and read-back go through unchanged: they act on the wrapped canvas itself, so
// pushes and pops must pair up there.
class TintCanvas : public Canvas {
public:
    TintCanvas(Canvas &to, Color tint) : to(to), tint(tint) {}

    void fill_rect(const Rect &rect, Color color) override { to.fill_rect(rect, mix(color)); }
    void outline_rect(const Rect &rect, Color color, float thick) override { to.outline_rect(rect, mix(color), thick); }
    void line(Point from, Point end, Color color, float thick) override { to.line(from, end, mix(color), thick); }
    void fill_circle(Point center, float radius, Color color) override { to.fill_circle(center, radius, mix(color)); }
    using Canvas::picture;
    void picture(const Texture &texture, const Rect &rect, const Rect &from, Color color, Shader *shader) override {
        to.picture(texture, rect, from, mix(color), shader);
    }
    void tiled(const Texture &texture, const Rect &rect, float scale, Color color) override {
        to.tiled(texture, rect, scale, mix(color));
    }
    void nine_patch(const NinePatch &frame, const Rect &rect, Color color) override {
        to.nine_patch(frame, rect, mix(color));
    }
    void indexed(const Texture &indices, const Texture &palette, const Rect &rect, const Rect &from) override {
        to.indexed(indices, palette, rect, from);
    }
    void push_clip(const Rect &rect) override { to.push_clip(rect); }
    void pop_clip() override { to.pop_clip(); }
    void begin_offscreen(int w, int h, bool smooth) override { to.begin_offscreen(w, h, smooth); }
    void begin_again(const TexturePtr &offscreen) override { to.begin_again(offscreen); }
    TexturePtr end_offscreen() override { return to.end_offscreen(); }
    Picture read_back(const Texture &texture) override { return to.read_back(texture); }

private:
    Color mix(Color color) const {
        // Adding 127 rounds to the nearest step instead of down: 100 by 129 gives 13027 / 255 =
        // 51, not 50. A factor of 255 leaves the channel as it was, and no result exceeds either
        // factor, so it fits the byte.
        const auto part = [](int a, int b) { return uint8_t((a * b + 127) / 255); };
        // Alpha is multiplied too, so a tint with less than full alpha also makes things more
        // transparent.
        return {part(color.r, tint.r), part(color.g, tint.g), part(color.b, tint.b), part(color.a, tint.a)};
    }
    // Held by reference, so it must outlive this canvas.
    Canvas &to;
    Color tint;
};
