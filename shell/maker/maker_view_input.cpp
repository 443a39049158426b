// Mouse, fingers, and time.
//
// One finger does what the left button does. Two move and zoom the level, and what the first had begun is taken back: tools
// that act once therefore wait until a finger is lifted, and those that paint can undo their stroke.
#include <algorithm>
#include <cmath>

#include "base/clock.h"
#include "platform/ui/ui.h"
#include "shell/maker/maker_view.h"

static constexpr int LEFT_BUTTON = 1, MIDDLE_BUTTON = 2, RIGHT_BUTTON = 3;

// On its way to a button the mouse takes the cursor along to the level's edge. "Play here" means the cell that was chosen.
bool MakerView::input(const Event &event) {
    const bool points = event.type == Event::MOUSE_MOVE || event.type == Event::MOUSE_PRESS;
    if (!points || !model.level || box().has(event.at) || ui()->top_layer() || pressed || _panning) return false;
    const auto is_seen = [this](LevelCell cell) {
        const Rect place = _cell_rect(cell);
        return box().has({place.x + place.w / 2, place.y + place.h / 2});
    };
    if (!is_seen(kept)) {  // the level was moved on since
        const LevelCell middle = cell_at({box().x + box().w / 2, box().y + box().h / 2});
        kept = {std::clamp(middle.x, 0, model.level->width - 1), std::clamp(middle.y, 0, model.level->height - 1)};
    }
    if (cursor == kept) return false;
    cursor = kept;
    if (hovered) hovered(cursor);
    redraw();
    return false;
}

bool MakerView::event(const Event &event) {
    if (!model.level) return false;
    switch (event.type) {
        case Event::TOUCH_PRESS:
        case Event::TOUCH_MOVE:
        case Event::TOUCH_RELEASE: return touch(event);
        case Event::MOUSE_PRESS: return (event.from_touch && two_fingers) || press(event);
        case Event::MOUSE_RELEASE: return (event.from_touch && two_fingers) || release(event);
        case Event::MOUSE_MOVE:
            if (!event.from_touch || !two_fingers) move(event.at);
            return true;
        case Event::WHEEL:  // touchpads turn it by small parts of a notch
            wheel = wheel * event.value < 0 ? event.value : wheel + event.value;
            for (; std::abs(wheel) >= 1; wheel -= std::copysign(1.f, wheel)) zoom_step(wheel > 0 ? 1 : -1, event.at);
            return true;
        case Event::FOCUS_OUT:
            let_go();
            fingers.clear();
            return false;
        default: return false;
    }
}

bool MakerView::press(const Event &event) {
    grab_focus();
    let_go();
    pointer_at = event.at;
    const LevelCell cell = cell_at(event.at);
    if (event.button == MIDDLE_BUTTON) _panning = true;
    if (event.button == RIGHT_BUTTON) pick_at(cell);
    if (event.button != LEFT_BUTTON) return true;
    if (!model.level->has(cell)) return act_at(cell), true;  // says why not

    cursor = kept = cell;
    pressed = true;
    const bool brush = !part.in_kit() || chosen(KitEntry::TERRAIN) || chosen(KitEntry::BACKDROP);
    _painting = tool == MakerTool::ERASE || tool == MakerTool::BRUSH || (tool == MakerTool::PAINT && brush);
    if (tool == MakerTool::RECT || dragged()) {
        first_end = anchor == NO_CELL;
        if (first_end) anchor = cell;
    } else if (_painting || !event.from_touch) {
        act_at(cell);
    }
    if (hovered) hovered(cursor);
    redraw();
    return true;
}

void MakerView::move(Point at) {
    if (at == Point{-1, -1}) return;  // it left the window
    const Point before = std::exchange(pointer_at, at);
    if (_panning) pan({at.x - before.x, at.y - before.y});
    const LevelCell cell = cell_at(at), from = cursor;
    if (cell == cursor || !box().has(at) || !model.level->has(cell)) return;
    cursor = cell;
    if (hovered) hovered(cursor);
    // A quick hand skips cells: a stroke has no gaps all the same.
    const LevelCell way = cell - from;
    const int steps = std::max(std::abs(way.x), std::abs(way.y));
    const auto part_of = [steps](int whole, int step) { return int(std::lround(float(whole * step) / float(steps))); };
    for (int step = 1; step <= steps && _painting; ++step)
        act_at(from + LevelCell{part_of(way.x, step), part_of(way.y, step)}, true);
    redraw();
}

bool MakerView::release(const Event &event) {
    if (event.button == MIDDLE_BUTTON) _panning = false;
    if (event.button != LEFT_BUTTON || !pressed) return true;
    kept = cursor;
    if (tool == MakerTool::RECT || dragged()) {
        // A click sets the first end and the next one the other, for who doesn't drag.
        const bool click = first_end && cursor == anchor;
        if (anchor != NO_CELL && !click) act_at(cursor);
    } else if (event.from_touch && !_painting) {
        act_at(cursor);
    }
    pressed = _painting = first_end = false;
    act_end();
    return true;
}

void MakerView::let_go(bool take_back) {
    if (take_back && _painting) model.drop_stroke();
    if (take_back && first_end) anchor = NO_CELL;
    if (pressed) model.end_stroke();
    pressed = _painting = _panning = first_end = false;
}

void MakerView::focus_changed(bool has) {
    if (!has) let_go();
}

// ---- Two fingers

MakerView::Grip MakerView::grip_now() const {
    const Point a = fingers.begin()->second, b = std::next(fingers.begin())->second;
    return {{(a.x + b.x) / 2, (a.y + b.y) / 2}, std::max(1.f, std::hypot(a.x - b.x, a.y - b.y))};
}

bool MakerView::touch(const Event &event) {
    constexpr float STEP = 1.35f;  // how much further apart the fingers are at the next zoom
    if (event.type == Event::TOUCH_MOVE) {
        if (const auto finger = fingers.find(event.finger); finger != fingers.end()) finger->second = event.at;
        if (fingers.size() < 2) return true;
        const Grip now = grip_now();
        pan({now.middle.x - grip.middle.x, now.middle.y - grip.middle.y});
        grip.middle = now.middle;
        const int direction = now.spread > grip.spread * STEP ? 1 : now.spread < grip.spread / STEP ? -1 : 0;
        if (direction == 0) return true;
        zoom_step(direction, now.middle);
        grip.spread = now.spread;
        return true;
    }
    if (event.type == Event::TOUCH_RELEASE) {
        fingers.erase(event.finger);
    } else {
        if (fingers.empty()) two_fingers = false;
        fingers[event.finger] = event.at;
        if (fingers.size() == 2) {
            two_fingers = true;
            let_go(true);
            if (hovered) hovered(cursor);  // what is said of the level may have changed back
            redraw();
        }
    }
    if (fingers.size() >= 2) grip = grip_now();
    return true;
}

// ---- Time

void MakerView::frame(double /*seconds*/) {
    _take_fx();
    const int64_t now = clock_usec();
    std::erase_if(_fx,
                  [now](const Effect &effect) { return now - effect.since >= (effect.pop ? POP_USEC : PUFF_USEC); });
    std::erase_if(_flash, [now](const Flash &flash) { return now - flash.since >= PUFF_USEC; });
    if (_fx.empty() && _flash.empty()) animate(false);
    redraw();
}
