/*
 * Draws the touch controls and passes touches on to the zones, which decide what each finger
 * holds. The zones count in the overlay's own pixels and the screen in finer ones, so touches are
 * divided by the scale on the way in and rectangles multiplied by it on the way out. A touch that
 * the zones take causes a redraw, because held controls are drawn brighter.
 */
#include "shell/play/touch_overlay.h"

#include <algorithm>
#include <cmath>

static constexpr float REST = 0.18f, HELD = 0.35f, SQUARE = 0.08f, LABEL = 0.8f;  // how white, at the usual opacity

// Letting go comes first: a finger still down when the controls vanish would otherwise leave its
// key pressed in the game.
void TouchOverlay::show_controls(bool yes) {
    if (!yes) zones.release_all();
    set_shown(yes);
}

void TouchOverlay::configure(TouchZones::Layout layout, int opacity_percent, int size_percent, bool show_with_pad) {
    opacity = opacity_percent;
    with_pad = show_with_pad;
    zones.configure(layout, size_percent);
    redraw();
}

void TouchOverlay::set_scale(float new_scale) {
    // The floor keeps arrange and input from dividing by zero.
    scale = std::max(new_scale, 0.1f);
    arrange();
    redraw();
}

void TouchOverlay::arrange() { zones.resize(box().w / scale, box().h / scale); }

bool TouchOverlay::input(const Event &event) {
    // At scale 2 a touch 300 screen pixels from the left edge is at 150 for the zones; on_screen
    // goes the other way.
    const Point at = {(event.at.x - box().x) / scale, (event.at.y - box().y) / scale};
    bool taken;
    switch (event.type) {
        case Event::TOUCH_PRESS: taken = zones.press(event.finger, at); break;
        case Event::TOUCH_MOVE: taken = zones.move(event.finger, at); break;
        case Event::TOUCH_RELEASE: taken = zones.lift(event.finger); break;
        default: return false;
    }
    if (taken) redraw();
    return taken;
}

Rect TouchOverlay::on_screen(const Rect &rect) const {
    return {box().x + rect.x * scale, box().y + rect.y * scale, rect.w * scale, rect.h * scale};
}

// At 50 percent opacity the base counts as it is: 0.18 gives an alpha of 46. At 100 percent it
// doubles to 92, and shade stops at 1 so that the byte can't overflow.
Color TouchOverlay::white(float base) const { return {255, 255, 255, uint8_t(std::lround(shade(base) * 255))}; }

void TouchOverlay::draw(Canvas &canvas) {
    draw_dpad(canvas);
    // The game's buttons and the top row are drawn apart because each group finds its own label
    // size.
    draw_buttons(canvas, 0, zones.actions());
    draw_buttons(canvas, zones.actions(), zones.buttons().size());
}

void TouchOverlay::draw_dpad(Canvas &canvas) const {
    const Rect &pad = zones.dpad_rect();
    canvas.fill_rect(on_screen(pad), white(SQUARE));
    // Columns and rows of a three by three grid; the corners and the middle show only the square
    // behind. A finger in a corner lights two arrows.
    const struct {
        int code, column, row;
    } arrows[] = {
        {TouchZones::UP, 1, 0}, {TouchZones::DOWN, 1, 2}, {TouchZones::LEFT, 0, 1}, {TouchZones::RIGHT, 2, 1}};
    const float cell = pad.w / 3;
    for (const auto &arrow : arrows) {
        const Rect part = {pad.x + float(arrow.column) * cell, pad.y + float(arrow.row) * cell, cell, cell};
        canvas.fill_rect(on_screen(part.inset(4)), white(zones.held(arrow.code) ? HELD : REST));
    }
}

// The labels of one row are all as large as its longest one can be with 6 pixels beside it; at the smallest size they
// may come closer to the edge.
void TouchOverlay::draw_buttons(Canvas &canvas, size_t first, size_t end) const {
    const BitmapFont &font = *style().font;
    const auto width = [&](const std::string &label, int times) { return font.width(label, times) - float(times); };
    // The size to start from: 16 pixels at 100 percent give 2 at scale 1 and 4 at scale 2. The
    // loop below only lowers it, and never under 1.
    int times = std::max(1, int(std::lround(float(std::max(8, zones.size() * 16 / 100)) * scale / 8)));
    for (size_t i = first; i < end; ++i) {
        const TouchZones::Button &button = zones.buttons()[i];
        while (times > 1 && width(button.label, times) > (button.rect.w - (times > 2 ? 12 : 2)) * scale) --times;
    }
    for (size_t i = first; i < end; ++i) {
        const TouchZones::Button &button = zones.buttons()[i];
        const Rect rect = on_screen(button.rect);
        canvas.fill_rect(rect, white(zones.held(button.code) ? HELD : REST));
        // A label begins 6 pixels in, or is centred when it leaves less than that on each side: 64
        // wide in 72 starts at 4.
        const float left = std::min(6 * scale, (rect.w - width(button.label, times)) / 2);
        const Point at = {std::round(rect.x + left), std::round(rect.y + (rect.h - font.height(times)) / 2)};
        // The shadow keeps it readable where the game is bright.
        const float step = float(std::max(1, times / 2));
        font.draw(canvas, {at.x + step, at.y + step}, button.label, times, {0, 0, 0, white(LABEL).a});
        font.draw(canvas, at, button.label, times, white(LABEL));
    }
}
