// A canvas that only notes what is drawn on it: for tests and for measuring how long a page takes to draw.
#pragma once

#include <string>
#include <vector>

#include "platform/canvas.h"

class RecordingCanvas : public Canvas {
public:
    enum Kind { FILL, OUTLINE, LINE, CIRCLE, PICTURE, TILED, NINE_PATCH, INDEXED };
    struct Call {
        Kind kind;
        Rect to;                           // lines: from its first point to its second (w and h may be negative)
        Rect from;                         // pictures: the part of the texture
        Color color;                       // or tint
        Rect clip;                         // what was left of the canvas when it was drawn
        const Texture *texture = nullptr;  // only to compare: it may be gone
    };

    explicit RecordingCanvas(float w = 1280, float h = 720) : whole{0, 0, w, h} {}

    void fill_rect(const Rect &rect, Color color) override { note(FILL, rect, color); }
    void outline_rect(const Rect &rect, Color color, float) override { note(OUTLINE, rect, color); }
    void line(Point from, Point to, Color color, float) override {
        note(LINE, {from.x, from.y, to.x - from.x, to.y - from.y}, color);
    }
    void fill_circle(Point center, float radius, Color color) override {
        note(CIRCLE, {center.x - radius, center.y - radius, 2 * radius, 2 * radius}, color);
    }
    using Canvas::picture;
    void picture(const Texture &texture, const Rect &to, const Rect &from, Color tint, Shader *) override {
        note(PICTURE, to, tint, &texture, from);
    }
    void tiled(const Texture &texture, const Rect &to, float, Color tint) override { note(TILED, to, tint, &texture); }
    void nine_patch(const NinePatch &frame, const Rect &to, Color tint) override {
        note(NINE_PATCH, to, tint, frame.texture.get());
    }
    void indexed(const Texture &indices, const Texture &, const Rect &to, const Rect &from) override {
        note(INDEXED, to, WHITE, &indices, from);
    }
    void push_clip(const Rect &rect) override { clips.push_back(rect.meet(clip())); }
    void pop_clip() override {
        if (!clips.empty()) clips.pop_back();
    }
    void begin_offscreen(int w, int h, bool smooth) override {
        offscreen.push_back(std::make_shared<Texture>(w, h, Texture::RGBA8, smooth));
    }
    void begin_again(const TexturePtr &picture) override { offscreen.push_back(picture); }
    TexturePtr end_offscreen() override {
        if (offscreen.empty()) return nullptr;
        TexturePtr done = offscreen.back();
        offscreen.pop_back();
        return done;
    }

    Rect clip() const { return clips.empty() ? whole : clips.back(); }
    int count(Kind kind) const;
    void clear() { calls.clear(); }  // keeps the memory, so that a second round measures drawing alone

    std::vector<Call> calls;

private:
    void note(Kind kind, const Rect &to, Color color, const Texture *texture = nullptr, const Rect &from = {}) {
        calls.push_back({kind, to, from, color, clip(), texture});
    }

    Rect whole;
    std::vector<Rect> clips;
    std::vector<TexturePtr> offscreen;
};
