/*
 * Passes on the input of one pad at a time. take() records each value in its pad's state, then
 * passes it on if that pad is heard, or lets a new press move `heard` over, with releases for the
 * old pad before the presses of the new one. Once the heard pad is gone, the next press of any
 * other takes over at once.
 */
#include "platform/heard_pad.h"

#include <cmath>

static constexpr uint32_t ECHO_MSEC = 80;  // a pad's two copies come up to 40 apart, and are read once a refresh
static constexpr float PRESSED = 0.5f, LET_GO = 0.4f;
static constexpr float ALIKE = 0.25f;  // how far a stick's two copies may differ

static Event event_of(int pad, int input, float value) {
    Event event;
    event.pad = pad;
    if (input < HeardPad::AXES) {
        event.type = value > 0 ? Event::PAD_PRESS : Event::PAD_RELEASE;
        event.button = input;
    } else {
        event.type = Event::PAD_MOVE;
        event.axis = input - HeardPad::AXES;
        event.value = value;
    }
    return event;
}

// Between 0.4 and 0.5 the former state stays, so a trembling stick doesn't flicker: 0.45 is held
// after 0.6 but not after 0.2.
bool HeardPad::Pad::set(int input, float now) {
    const int before = held[input];
    value[input] = now;
    if (std::abs(now) >= PRESSED) held[input] = now < 0 ? -1 : 1;
    if (std::abs(now) < LET_GO) held[input] = 0;
    return held[input] != before;
}

bool HeardPad::Pad::same_held(const Pad &other) const {
    for (int input = 0; input < INPUTS; ++input)
        if (held[input] && std::abs(value[input] - other.value[input]) < ALIKE) return true;
    return false;
}

void HeardPad::take(int pad, int input, float value, uint32_t now, std::vector<Event> &out) {
    Pad &own = pads[pad];
    const bool changes = own.set(input, value);
    if (pad == heard) {
        out.push_back(event_of(pad, input, value));
    } else {
        // The subtraction is unsigned, so it holds when the clock wraps. Ignored copies return
        // before `changed` is set and can't prolong the wait.
        const bool echo = heard >= 0 && (now - changed < ECHO_MSEC || pads[heard].same_held(own));
        if (!changes || !own.held[input] || echo) return;  // only what is newly pressed counts
        tell_held(heard, false, out);
        heard = pad;
        tell_held(heard, true, out);
    }
    if (changes) changed = now;
}

void HeardPad::gone(int pad, std::vector<Event> &out) {
    if (pad == heard) {
        tell_held(pad, false, out);
        heard = -1;
    }
    pads.erase(pad);
}

void HeardPad::tell_held(int pad, bool down, std::vector<Event> &out) const {
    const auto own = pads.find(pad);
    if (own == pads.end()) return;
    for (int input = 0; input < INPUTS; ++input)
        if (own->second.held[input]) out.push_back(event_of(pad, input, down ? own->second.value[input] : 0));
}
