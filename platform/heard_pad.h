// Which of several pads is heard: the one that pressed something last. What the one before still held is let go, and a
// stick that trembles or rests to one side on a pad in nobody's hands changes nothing.
//
// Some systems show one pad as two, such as the real one and one that Steam makes of it. Both do the same, some
// milliseconds apart and in either order, and it must count once: so another pad's press isn't heard right after the
// heard one did something, nor while both hold the same.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <vector>

#include "platform/events.h"

class HeardPad {
public:
    static constexpr int AXES = PAD_RIGHT + 1;  // an input is a button's number, or this and an axis'

    // Appends what is heard of it. A button's value is 1 or 0.
    void take(int pad, int input, float value, uint32_t now_msec, std::vector<Event> &out);
    void rests(int pad, int input, float value) { pads[pad].set(input, value); }  // not pressed: it lies so
    void gone(int pad, std::vector<Event> &out);

private:
    static constexpr int INPUTS = AXES + AXIS_RIGHT_TRIGGER + 1;

    struct Pad {
        bool set(int input, float value);  // true: pressed, let go or pushed the other way
        bool same_held(const Pad &other) const;

        std::array<float, INPUTS> value{};
        std::array<int, INPUTS> held{};  // 1; -1: an axis to its other side
    };

    void tell_held(int pad, bool down, std::vector<Event> &out) const;

    std::map<int, Pad> pads;
    int heard = -1;
    uint32_t changed = 0;  // when the heard one pressed something or let it go
};
