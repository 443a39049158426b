// A player's pad in a test: a button goes down and up again, and the page answers each time.
#pragma once

#include "platform/ui/ui.h"

inline void tap_pad(Window &window, Ui &ui, int button, int turns = 1) {
    Event event;
    event.button = button;
    event.type = Event::PAD_PRESS;
    window.put(event);
    turn_window(window, ui);  // a second turn would repeat the button where turns are slow
    event.type = Event::PAD_RELEASE;
    window.put(event);
    for (int i = 1; i < 2 * turns; ++i) turn_window(window, ui);
}
