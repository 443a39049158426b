// Buttons and switches: what is pressed with accept, the mouse or a finger.
#include <algorithm>
#include <cmath>

#include "platform/ui/controls.h"
#include "platform/ui/text_in_box.h"

static bool accepts(const Event &event) {
    return event.type == Event::ACTION_PRESS && event.action == Event::ACCEPT && !event.repeat;
}

// ---- Button

Button::Button(std::string text, std::function<void()> pressed) : pressed(std::move(pressed)), text_(std::move(text)) {
    focusable = pointer = true;
}

void Button::set_text(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    relayout();
}

void Button::set_icon(TexturePtr picture, float times) {
    icon = std::move(picture);
    icon_times = times;
    relayout();
}

void Button::set_color(Color other) {
    color = other;
    redraw();
}

void Button::set_on(bool yes) {
    if (on_ == yes) return;
    on_ = yes;
    redraw();
}

void Button::press() {
    if (toggles) {
        set_on(!on_);
        if (toggled) toggled(on_);
    }
    if (pressed) pressed();
}

void Button::set_down(bool yes) {
    if (down == yes) return;
    down = yes;
    redraw();
}

void Button::focus_changed(bool has) {
    if (!has) set_down(false);
}

bool Button::event(const Event &event) {
    const bool left = event.button == 1;
    if (!enabled()) return event.type == Event::MOUSE_PRESS || event.type == Event::MOUSE_RELEASE;
    if (event.type == Event::MOUSE_PRESS && left) {
        set_down(true);
        return aimed = true;
    }
    if (event.type == Event::MOUSE_MOVE && aimed) {
        set_down(box().has(event.at));
        return true;
    }
    if (event.type == Event::MOUSE_RELEASE && left && aimed) {
        const bool hit = box().has(event.at);
        aimed = false;
        set_down(false);
        if (hit) press();
        return true;
    }
    if (event.type == Event::ACTION_RELEASE && event.action == Event::ACCEPT) set_down(false);
    if (!accepts(event)) return false;
    set_down(true);
    press();
    return true;
}

float Button::icon_size(float side) const { return side * (icon_times > 0 ? icon_times : float(style().scale)); }

float Button::measure_width() {
    const int size = style().scale;
    float wide = ink_width(style(), ellipsis ? std::string_view("M\u2026") : std::string_view(text_), size);
    if (icon) wide += icon_size(float(icon->w)) + (text_.empty() ? 0 : 4 * float(size));
    return wide + 2 * style().button.rest.content;
}

float Button::measure_height(float) {
    const float text = style().font->height(style().scale);
    return std::max(text, icon ? icon_size(float(icon->h)) : 0) + 2 * style().button.rest.content;
}

void Button::draw(Canvas &canvas) {
    const auto &look = style().button;
    const bool lit = has_focus() || hovered() || down || on_;
    const NinePatch &frame = !enabled()  ? look.disabled
                             : down      ? look.pressed
                             : on_       ? look.on
                             : hovered() ? look.hover
                                         : look.rest;
    if (frame.texture) canvas.nine_patch(frame, box());
    if (has_focus() && look.focus.texture) canvas.nine_patch(look.focus, box());

    const int size = style().scale;
    const float unit = float(size);
    Rect inner = box().inset(look.rest.content);
    if (down) inner.y += unit;
    const float icon_w = icon ? icon_size(float(icon->w)) : 0, gap = icon && !text_.empty() ? 4 * unit : 0;
    const float room = inner.w - icon_w - gap;
    const std::string text = ellipsis ? style().font->cut(text_, size, room + unit) : text_;
    const float used = icon_w + gap + ink_width(style(), text, size);
    float x = inner.x + (left_aligned ? 0 : std::floor((inner.w - used) / 2));
    if (icon) {
        const float high = icon_size(float(icon->h));
        canvas.picture(*icon, {x, inner.y + std::floor((inner.h - high) / 2), icon_w, high},
                       enabled() ? WHITE : Color{255, 255, 255, 110});
        x += icon_w + gap;
    }
    const Color rest = color == CLEAR ? look.text : color;
    style().font->draw(canvas, {x, line_top(inner, style(), size)}, text, size,
                       !enabled() ? look.off
                       : lit      ? look.lit
                                  : rest);
}

// ---- Switch

constexpr double KNOB_TIME = 0.1;  // seconds from one side to the other

Switch::Switch(std::string text, bool on, std::function<void(bool)> changed)
    : changed(std::move(changed)), text_(std::move(text)), on_(on), knob(on) {
    focusable = pointer = true;
}

void Switch::set_text(std::string text) {
    text_ = std::move(text);
    relayout();
}

void Switch::set_on(bool yes) {
    if (on_ == yes) return;
    on_ = yes;
    animate(true);
    redraw();
}

void Switch::frame(double seconds) {
    const float to = on_ ? 1 : 0, step = float(seconds / KNOB_TIME);
    knob = to > knob ? std::min(to, knob + step) : std::max(to, knob - step);
    if (knob == to) animate(false);
    redraw();
}

void Switch::flip() {
    set_on(!on_);
    if (changed) changed(on_);
}

bool Switch::event(const Event &event) {
    if (!enabled()) return event.type == Event::MOUSE_PRESS || event.type == Event::MOUSE_RELEASE;
    if (event.type == Event::MOUSE_PRESS && event.button == 1) return aimed = true;
    if (event.type == Event::MOUSE_RELEASE && aimed) {
        aimed = false;
        if (box().has(event.at)) flip();
        return true;
    }
    if (!accepts(event)) return false;
    flip();
    return true;
}

constexpr float TRACK_W = 20, TRACK_H = 11, SWITCH_EDGE = 3;  // font pixels

float Switch::measure_width() {
    const float unit = float(style().scale);
    return (TRACK_W + 2 * SWITCH_EDGE) * unit +
           (text_.empty() ? 0 : 5 * unit + ink_width(style(), text_, style().scale));
}

float Switch::measure_height(float) { return (TRACK_H + 2 * SWITCH_EDGE) * float(style().scale); }

void Switch::draw(Canvas &canvas) {
    const auto &look = style().toggle;
    const float unit = float(style().scale);
    const float y = box().y + std::floor((box().h - TRACK_H * unit) / 2);
    const Rect track = {box().x + SWITCH_EDGE * unit, y, TRACK_W * unit, TRACK_H * unit};
    canvas.fill_rect(track.inset(-unit), has_focus() ? style().button.lit : hovered() ? look.hover : look.edge);
    canvas.fill_rect(track, look.edge);
    canvas.fill_rect(track.inset(unit), on_ ? look.on : look.off);
    const float side = (TRACK_H - 4) * unit;
    const float way = std::floor(knob * (TRACK_W - 4) - knob * (TRACK_H - 4)) * unit;
    const Rect stone = {track.x + 2 * unit + way, track.y + 2 * unit, side, side};
    canvas.fill_rect(stone.inset(-unit), look.edge);
    canvas.fill_rect(stone, enabled() ? look.knob : style().button.off);
    canvas.fill_rect({stone.x + unit, stone.bottom() - unit, side - unit, unit}, look.shade);
    canvas.fill_rect({stone.right() - unit, stone.y + unit, unit, side - unit}, look.shade);
    const Color text = !enabled() ? style().button.off : has_focus() || hovered() ? style().button.lit : style().text;
    style().font->draw(canvas, {track.right() + (SWITCH_EDGE + 2) * unit, line_top(box(), style(), style().scale)},
                       text_, style().scale, text);
}
