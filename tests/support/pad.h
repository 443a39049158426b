// A player's pad in a test: a button goes down and up again, and the page answers each time.
#pragma once

#include "platform/ui/ui.h"

inline void tap_pad(Window &window, Ui &ui, int button, int turns = 1) {
    Event event;
    event.button = button;
    for (const Event::Type type : {Event::PAD_PRESS, Event::PAD_RELEASE}) {
        event.type = type;
        window.put(event);
        for (int i = 0; i < turns; ++i) turn_window(window, ui);
    }
}
