// The way of an event: whole-window handlers, the focused control or the one under the pointer, then whoever is left.
#include <algorithm>
#include <cmath>

#include "platform/ui/ui.h"

constexpr double DOUBLE_CLICK = 0.4;  // seconds between two presses
constexpr float CLICK_SLIP = 4;       // times the pixel scale: how far the pointer may slip between them
constexpr float DRAG_BEGINS_AT = 8;   // likewise: how far a finger moves before it scrolls

static bool is_press(const Event &event) {
    return event.type == Event::KEY_PRESS || event.type == Event::PAD_PRESS || event.type == Event::PAD_MOVE;
}

static bool is_direction(Event::Action action) { return action >= Event::UP && action <= Event::RIGHT; }

// Whether an action comes from this key, button or stick. Those put in from code name none.
static bool comes_from(const Event &action, const Event &press) {
    if (press.type == Event::KEY_PRESS) return press.key && action.key == press.key;
    if (action.key || action.pad != press.pad) return false;
    if (press.type == Event::PAD_MOVE) {
        const bool level = action.action == Event::LEFT || action.action == Event::RIGHT;
        return !action.button && is_direction(action.action) && press.axis == (level ? AXIS_LEFT_X : AXIS_LEFT_Y);
    }
    return action.button == press.button && (press.button != PAD_A || action.action == Event::ACCEPT);
}

// A press that someone took keeps its action from everyone else, for as long as it is held and repeats.
bool Ui::belongs_to_taken(const Event &event) const {
    return event.type == Event::ACTION_PRESS &&
           std::any_of(taken.begin(), taken.end(), [&](const Event &press) { return comes_from(event, press); });
}

void Ui::note_taken(const Event &event, bool took) {
    const bool press = is_press(event);
    if (!press && event.type != Event::KEY_RELEASE && event.type != Event::PAD_RELEASE) return;
    std::erase_if(taken, [&](const Event &old) {
        return old.pad == event.pad && old.key == event.key && old.button == event.button && old.axis == event.axis;
    });
    if (took && press && (event.type != Event::PAD_MOVE || std::abs(event.value) > 0.3f)) taken.push_back(event);
}

void Ui::note_hand(const Event &event) {
    const bool key = event.type == Event::KEY_PRESS && !event.repeat;
    const bool mouse = event.type == Event::MOUSE_PRESS && !event.from_touch;
    if (key || mouse || event.type == Event::PAD_PRESS) touch_rests_ = true;
    if (event.type == Event::TOUCH_PRESS) touch_rests_ = false;
}

bool Ui::handle(const Event &event) {
    layout();  // what happens right after a change finds things where they will be seen
    if (event.type == Event::RESIZED && window) resize(window->w(), window->h());
    if (event.type == Event::FOCUS_OUT) taken.clear(), redraw();
    note_hand(event);
    const bool took = belongs_to_taken(event) || dispatch(event);
    note_taken(event, took);
    if (event.type == Event::FOCUS_OUT) pass_press(nullptr);
    layout();  // deferred calls find it done
    return took;
}

bool Ui::dispatch(const Event &event) {
    if (offer(event, &Control::input)) return true;
    if (event.type >= Event::MOUSE_PRESS && event.type <= Event::TOUCH_MOVE) {
        if (pointer_event(event)) return true;
    } else {
        if (event.type == Event::ACTION_PRESS || event.type == Event::KEY_PRESS) by_pointer = false;
        Control *const from = focus_ ? focus_ : top_layer();
        if (from && bubble(from, event)) return true;
        const bool moves =
            event.type == Event::ACTION_PRESS &&
            (is_direction(event.action) || event.action == Event::NEXT || event.action == Event::PREVIOUS);
        if (moves && move_focus(event.action)) return true;
    }
    return offer(event, &Control::unhandled);
}

bool Ui::offer(const Event &event, Handler handler) {
    std::vector<Control *> all;
    const auto collect = [&](auto &self, Control &from) -> void {
        if (!from.shown()) return;
        for (auto child = from.below.rbegin(); child != from.below.rend(); ++child) self(self, **child);
        all.push_back(&from);
    };
    collect(collect, root);
    for (Control *control : all)
        if (control->visible() && (control->*handler)(event)) return true;
    return false;
}

Control *Ui::bubble(Control *from, const Event &event) {
    for (Control *at = from; at; at = at->parent())
        if (!at->gone && at->event(event)) return at;
    return nullptr;
}

// ---- Mouse and touches

Control *Ui::at(const Control &from, Point point) const {
    if (!from.shown()) return nullptr;
    if (!from.clips() || from.child_clip().has(point))
        for (auto child = from.below.rbegin(); child != from.below.rend(); ++child)
            if (Control *found = at(**child, point)) return found;
    return (from.pointer || !from.tooltip.empty()) && from.box().has(point) ? const_cast<Control *>(&from) : nullptr;
}

void Ui::set_hover(Control *control) {
    if (control == hover_) return;
    hover_ = control;
    if (resting >= 0) resting = 0;
    redraw();
}

bool Ui::pointer_event(const Event &event) {
    by_pointer = true;
    if (event.type != Event::WHEEL) pointer_at = event.at;
    switch (event.type) {
        case Event::MOUSE_PRESS: return press(event);
        case Event::MOUSE_MOVE: return moved(event);
        case Event::MOUSE_RELEASE: {
            if (event.from_touch && held && held->box().has(event.at)) focus_around(held);
            Control *const to = std::exchange(held, nullptr);
            // A tap that began on nothing ends on nothing, wherever the finger slid.
            const bool took = to ? to->event(event) : !event.from_touch && bubble(at(reachable(), event.at), event);
            set_hover(event.from_touch ? nullptr : at(reachable(), event.at));
            return took;
        }
        case Event::WHEEL: {
            Control *const took = bubble(at(reachable(), pointer_at), event);
            Event rests = event;
            rests.type = Event::MOUSE_MOVE;
            rests.at = pointer_at;
            // Where a page was scrolled, something else may lie under the pointer now.
            if (!held && took != at(reachable(), pointer_at)) moved(rests);
            return took;
        }
        default: return touch(event);
    }
}

void Ui::focus_around(Control *pointed) {
    while (pointed && !can_focus(*pointed)) pointed = pointed->parent();
    if (pointed) set_focus(pointed, false);  // or it would scroll away from under the pointer
}

bool Ui::press(const Event &event) {
    Control *const target = at(reachable(), event.at);
    const float unit = float((target ? target : &root)->style().scale);
    const bool near = std::hypot(event.at.x - press_at.x, event.at.y - press_at.y) <= CLICK_SLIP * unit;
    clicks_ = near && since_press < DOUBLE_CLICK ? clicks_ + 1 : 1;
    since_press = 0;
    press_at = event.at;
    dragged = false;
    resting = 0;
    set_hover(target);
    // A finger gives the focus when it is lifted, for it may scroll instead.
    if (event.button == 1 && !event.from_touch) focus_around(target);
    if (!target || target->gone) return target;
    Control *const took = bubble(target, event);
    held = took && took->visible() ? took : nullptr;
    return took;
}

// Who had the press until now sees it let go outside: nothing was pressed.
void Ui::pass_press(Control *to) {
    Event off;
    off.type = Event::MOUSE_RELEASE;
    off.button = 1;
    off.at = {-1e6f, -1e6f};
    if (Control *const from = std::exchange(held, to)) from->event(off);
}

bool Ui::moved(const Event &event) {
    if (!held) {
        set_hover(at(reachable(), event.at));
        return bubble(hover_, event);
    }
    const float far = std::hypot(event.at.x - press_at.x, event.at.y - press_at.y);
    if (event.from_touch && !dragged && far > DRAG_BEGINS_AT * float(held->style().scale)) {
        dragged = true;
        for (Control *by = held->parent(); by; by = by->parent())
            if (by->takes_drag(press_at, event.at)) {
                pass_press(by);
                break;
            }
    }
    return held->event(event);
}

bool Ui::touch(const Event &event) {
    if (event.finger < 0 || event.finger > 31) return false;
    const size_t finger = size_t(event.finger);
    if (touched.size() <= finger) touched.resize(finger + 1);
    if (event.type == Event::TOUCH_PRESS) {
        Control *const took = bubble(at(reachable(), event.at), event);
        touched[finger] = took ? ControlRef(*took) : ControlRef();
        return took;
    }
    Control *const to = touched[finger].get();
    if (event.type == Event::TOUCH_RELEASE) touched[finger] = {};
    return to && to->event(event);
}
