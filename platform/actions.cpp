/*
 * Keeps a list of everything that is held down, each entry with its source, pad, number and
 * action. take() passes input on and turns it into presses and releases of actions by way of this
 * list; repeat(), called with the current time, sends further presses for entries whose time has
 * come. Several entries may hold the same action, and its release is sent only when the last of
 * them is gone. Both calls need times from the same clock, in microseconds.
 */
#include "platform/actions.h"

#include <algorithm>

static constexpr int64_t FIRST_GAP = 380'000, SECOND_GAP = 120'000, LAST_GAP = 30'000;  // microseconds

static Event::Action action_of_key(const Event &event, bool typing) {
    // Combinations with Ctrl or Alt are left to whoever handles the plain event.
    if (event.ctrl || event.alt) return Event::NO_ACTION;
    switch (event.key) {
        case KEY_UP: return Event::UP;
        case KEY_DOWN: return Event::DOWN;
        case KEY_LEFT: return Event::LEFT;
        case KEY_RIGHT: return Event::RIGHT;
        case KEY_ENTER:
        case KEY_PAD_ENTER: return Event::ACCEPT;
        // While text is typed, Space must not also accept; the key event itself still gets
        // through.
        case KEY_SPACE: return typing ? Event::NO_ACTION : Event::ACCEPT;
        case KEY_ESCAPE: return Event::CANCEL;
        case KEY_TAB: return event.shift ? Event::PREVIOUS : Event::NEXT;
        case KEY_PAGE_UP: return Event::PAGE_UP;
        case KEY_PAGE_DOWN: return Event::PAGE_DOWN;
    }
    return Event::NO_ACTION;
}

static Event::Action action_of_button(int button) {
    switch (button) {
        case PAD_UP: return Event::UP;
        case PAD_DOWN: return Event::DOWN;
        case PAD_LEFT: return Event::LEFT;
        case PAD_RIGHT: return Event::RIGHT;
        case PAD_A: return Event::ACCEPT;
        case PAD_B: return Event::CANCEL;
        case PAD_LEFT_SHOULDER: return Event::PAGE_UP;
        case PAD_RIGHT_SHOULDER: return Event::PAGE_DOWN;
    }
    return Event::NO_ACTION;
}

// Accepting or cancelling again and again would run through several pages while one key is held.
static bool repeats(Event::Action action) { return action != Event::ACCEPT && action != Event::CANCEL; }

static Event action_event(Event::Type type, Event::Action action) {
    Event event;
    event.type = type;
    event.action = action;
    return event;
}

void Actions::take(const Event &event, int64_t now, std::vector<Event> &out) {
    // An action sent by code takes its own action as number, so that the matching release finds
    // it. The event itself isn't passed on; press() makes a new one.
    if (event.type == Event::ACTION_PRESS) return press(CODE, 0, event.action, event.action, now, out);
    if (event.type == Event::ACTION_RELEASE) return release(CODE, 0, event.action, out);
    out.push_back(event);
    switch (event.type) {
        case Event::KEY_PRESS:
            // The system's own key repeats give no action, as repeat() sets the pace for all
            // sources alike.
            if (!event.repeat) press(KEYBOARD, 0, event.key, action_of_key(event, typing), now, out);
            break;
        case Event::KEY_RELEASE: release(KEYBOARD, 0, event.key, out); break;
        case Event::PAD_PRESS: press(PAD, event.pad, event.button, action_of_button(event.button), now, out); break;
        case Event::PAD_RELEASE: release(PAD, event.pad, event.button, out); break;
        case Event::PAD_MOVE: stick(event, now, out); break;
        case Event::PAD_GONE:
            // Backwards, because release_held erases the entry at `i` and moves the later ones
            // down.
            for (size_t i = all.size(); i-- > 0;)
                if ((all[i].source == PAD || all[i].source == STICK) && all[i].pad == event.pad) release_held(i, out);
            break;
        case Event::FOCUS_OUT:
            // Releases may not arrive while the window has no focus, and what is held would go on
            // repeating.
            for (size_t i = all.size(); i-- > 0;) release_held(i, out);
            break;
        default: break;
    }
}

// A little less is needed to hold a direction than to begin it, so that a trembling thumb doesn't press twice.
void Actions::stick(const Event &event, int64_t now, std::vector<Event> &out) {
    if (event.axis != AXIS_LEFT_X && event.axis != AXIS_LEFT_Y) return;
    const bool level = event.axis == AXIS_LEFT_X;
    for (const int side : {-1, 1}) {
        // Each direction of an axis has its own number, so both are tracked apart: axis 1 gives 2
        // for up and 3 for down.
        const int number = event.axis * 2 + (side > 0);
        const auto held = std::find_if(all.begin(), all.end(), [&](const Held &one) {
            return one.source == STICK && one.pad == event.pad && one.number == number;
        });
        const float push = event.value * float(side);
        const Event::Action action =
            level ? (side < 0 ? Event::LEFT : Event::RIGHT) : (side < 0 ? Event::UP : Event::DOWN);
        // Pressed from 0.5 and released below 0.4: a push that falls from 0.5 to 0.45 stays held,
        // while one that only rises to 0.45 begins nothing.
        if (held == all.end() && push >= 0.5f) press(STICK, event.pad, number, action, now, out);
        if (held != all.end() && push < 0.4f) release(STICK, event.pad, number, out);
    }
}

void Actions::press(Source source, int pad, int number, Event::Action action, int64_t now, std::vector<Event> &out) {
    if (action == Event::NO_ACTION) return;
    // A second press of the same key replaces its entry instead of adding one. If nothing else
    // holds the action, its release goes out before the new press.
    release(source, pad, number, out);
    all.push_back({source, pad, number, action, now + FIRST_GAP, SECOND_GAP});
    Event event = action_event(Event::ACTION_PRESS, action);
    event.pad = pad;
    if (source == KEYBOARD) event.key = number;
    if (source == PAD) event.button = number;
    out.push_back(event);
}

void Actions::release(Source source, int pad, int number, std::vector<Event> &out) {
    for (size_t i = all.size(); i-- > 0;)
        if (all[i].source == source && all[i].pad == pad && all[i].number == number) release_held(i, out);
}

void Actions::release_held(size_t at, std::vector<Event> &out) {
    const Event::Action action = all[at].action;
    all.erase(all.begin() + long(at));
    // Looked up after the entry is erased. With the Up key and the pad's up both held, letting go
    // of one sends nothing.
    const bool still = std::any_of(all.begin(), all.end(), [&](const Held &one) { return one.action == action; });
    if (!still) out.push_back(action_event(Event::ACTION_RELEASE, action));
}

void Actions::repeat(int64_t now, std::vector<Event> &out) {
    for (Held &one : all) {
        if (one.source == CODE || !repeats(one.action) || now < one.next) continue;
        // Counted from now, not from the time that was due, so a late call gives one press and not
        // a burst to catch up.
        one.next = now + one.gap;
        // The gaps shrink by an eighth each time: after the first 380 ms come 120, 105, about 92
        // ms and so on, down to 30 ms.
        one.gap = std::max(LAST_GAP, one.gap * 7 / 8);
        Event event = action_event(Event::ACTION_PRESS, one.action);
        event.repeat = true;
        event.pad = one.pad;
        if (one.source == KEYBOARD) event.key = one.number;
        if (one.source == PAD) event.button = one.number;
        out.push_back(event);
    }
}

bool Actions::held(Event::Action action) const {
    return std::any_of(all.begin(), all.end(),
                       [&](const Held &one) { return one.action == action && one.source != STICK; });
}
