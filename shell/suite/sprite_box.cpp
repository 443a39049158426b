/*
 * Draws one frame of an animation, scaled by the largest frame so that size and ground stay put
 * while it moves. set_frames drops what has no texture, and draw_frame relies on that, as it uses
 * the texture unasked. show_step takes a counter that may run on without end; draw brings it into
 * range.
 */
#include "shell/suite/sprite_box.h"

#include <algorithm>
#include <cmath>
#include <utility>

SpriteFrame sprite_frame(const Picture &picture, int w, int h) {
    return picture.empty() ? SpriteFrame() : SpriteFrame{std::make_shared<Texture>(picture), w, h};
}

void SpriteBox::set_frames(std::vector<SpriteFrame> others) {
    frames = std::move(others);
    std::erase_if(frames, [](const SpriteFrame &frame) { return !frame.texture; });
    redraw();
}

void SpriteBox::show_step(int next) {
    // A single frame looks the same at every step, so it isn't drawn again.
    if (std::exchange(step, next) != next && frames.size() > 1) redraw();
}

void SpriteBox::draw(Canvas &canvas) {
    if (!frames.empty()) draw_frame(canvas, frames, size_t(step) % frames.size(), box(), on_ground);
}

void SpriteBox::draw_frame(Canvas &canvas, const std::vector<SpriteFrame> &frames, size_t at, const Rect &room,
                           bool on_ground) {
    int widest = 1, highest = 1;
    for (const SpriteFrame &frame : frames) widest = std::max(widest, frame.w), highest = std::max(highest, frame.h);
    // Frames of 16x32 in a place of 60x100 give 3.125, which becomes 3. A factor of 1.6 stays,
    // since 1 would fill less than two thirds of it.
    float times = std::min(room.w / float(widest), room.h / float(highest));
    // Squares of one size, unless they would leave a third of the place empty.
    if (std::floor(times) * 3 > times * 2) times = std::floor(times);
    const SpriteFrame &frame = frames[at];
    const float w = std::round(float(frame.w) * times), h = std::round(float(frame.h) * times);
    // Taken from the highest frame, not from this one, so a lower frame doesn't float up.
    const float below = on_ground ? 0 : std::floor((room.h - std::round(float(highest) * times)) / 2);
    canvas.picture(*frame.texture, {room.x + std::floor((room.w - w) / 2), room.bottom() - below - h, w, h});
}
