// A page without a window, and a player's hands for it.
#pragma once

#include <gtest/gtest.h>

#include "platform/recording_canvas.h"
#include "platform/ui/controls.h"
#include "platform/ui/ui.h"

// Each test starts with its own page, laid out for 400 by 300. act and click run a frame after
// their events, while key, type and pointer do not.
class UiTest : public testing::Test {
protected:
    UiTest() { ui.resize(400, 300); }

    // Tells whether the press was taken; what becomes of the release is not reported. The key goes
    // with the press only, so a test can tie an action to a key it sent before through key().
    bool act(Event::Action action, int key = 0) {
        Event event;
        event.type = Event::ACTION_PRESS;
        event.action = action;
        event.key = key;
        const bool took = ui.handle(event);
        event.type = Event::ACTION_RELEASE;
        event.key = 0;
        ui.handle(event);
        ui.frame(0.016);
        return took;
    }
    bool key(int key, bool shift = false, bool ctrl = false) {
        Event event;
        event.type = Event::KEY_PRESS;
        event.key = key;
        event.shift = shift;
        event.ctrl = ctrl;
        return ui.handle(event);
    }
    void type(const std::string &text) {
        Event event;
        event.type = Event::TEXT;
        event.text = text;
        ui.handle(event);
    }
    void pointer(Event::Type what, Point at, bool finger = false) {
        Event event;
        event.type = what;
        event.button = what != Event::MOUSE_MOVE;
        event.at = at;
        event.from_touch = finger;
        ui.handle(event);
    }
    void click(const Control &control) {
        // Read from the last layout, so a control added since then needs a layout or a frame
        // before it is clicked.
        const Point middle = {control.box().x + control.box().w / 2, control.box().y + control.box().h / 2};
        pointer(Event::MOUSE_PRESS, middle);
        pointer(Event::MOUSE_RELEASE, middle);
        ui.frame(0.016);
    }

    Ui ui;
};
