// What the player does, the same on every system. Key and button numbers never change: settings store them.
#pragma once

#include <cstdint>
#include <string>

#include "platform/canvas.h"

// Keys are numbered like the letters they print (upper-case) where they print one, else from 0x100 up.
enum Key : int {
    KEY_NONE = 0,
    KEY_BACKSPACE = 8,
    KEY_TAB = 9,
    KEY_ENTER = 13,
    KEY_ESCAPE = 27,
    KEY_SPACE = 32,  // 33 to 96: '!' to '`' as printed on a US keyboard, letters upper-case. '<' and '?' are keys
                     // that it lacks: beside the left Shift, and beside the right one in Brazil and Japan
    KEY_LEFT = 0x100,
    KEY_RIGHT,
    KEY_UP,
    KEY_DOWN,
    KEY_HOME,
    KEY_END,
    KEY_PAGE_UP,
    KEY_PAGE_DOWN,
    KEY_INSERT,
    KEY_DELETE,
    KEY_SHIFT,  // left and right are one
    KEY_CTRL,
    KEY_ALT,
    KEY_META,
    KEY_CAPS_LOCK,
    KEY_NUM_LOCK,
    KEY_SCROLL_LOCK,
    KEY_PRINT,
    KEY_PAUSE,
    KEY_MENU,
    KEY_F1 = 0x120,  // to KEY_F1 + 11
    KEY_F12 = KEY_F1 + 11,
    KEY_PAD_0 = 0x130,  // keypad digits, to KEY_PAD_0 + 9
    KEY_PAD_PLUS = 0x13A,
    KEY_PAD_MINUS,
    KEY_PAD_TIMES,
    KEY_PAD_DIVIDE,
    KEY_PAD_ENTER,
    KEY_PAD_POINT,
};
std::string key_name(int key);  // "A", "Enter", "Left", "F3", "Keypad 5"; "Key 999" when unknown

enum PadButton : int {
    PAD_A = 0,
    PAD_B = 1,
    PAD_X = 2,
    PAD_Y = 3,
    PAD_BACK = 4,
    PAD_GUIDE = 5,
    PAD_START = 6,
    PAD_LEFT_STICK = 7,
    PAD_RIGHT_STICK = 8,
    PAD_LEFT_SHOULDER = 9,
    PAD_RIGHT_SHOULDER = 10,
    PAD_UP = 11,
    PAD_DOWN = 12,
    PAD_LEFT = 13,
    PAD_RIGHT = 14,
};
enum PadAxis : int { AXIS_LEFT_X, AXIS_LEFT_Y, AXIS_RIGHT_X, AXIS_RIGHT_Y, AXIS_LEFT_TRIGGER, AXIS_RIGHT_TRIGGER };

struct Event {
    enum Type {
        NONE,
        KEY_PRESS,  // key, sign, repeat; and text that it typed comes as TEXT
        KEY_RELEASE,
        TEXT,       // text: printable characters typed, UTF-8
        PAD_PRESS,  // pad, button
        PAD_RELEASE,
        PAD_MOVE,  // pad, axis, value -1 to 1 (triggers 0 to 1)
        PAD_CONNECTED,
        PAD_GONE,
        MOUSE_PRESS,  // button 1 left, 2 middle, 3 right; a touch comes as the left button as well, after its TOUCH
        MOUSE_RELEASE,
        MOUSE_MOVE,   // at (-1, -1) when the pointer leaves the window
        WHEEL,        // value: lines up (positive) or down
        TOUCH_PRESS,  // finger: index 0, 1, ... of the fingers down
        TOUCH_RELEASE,
        TOUCH_MOVE,
        FILE_DROPPED,  // text: the path; of files dropped together all, with a zero between them
        BACK,          // the phone's back request
        FOCUS_IN,
        FOCUS_OUT,
        CLOSE,  // the window wants to close: the page is asked first
        RESIZED,
        // action: from keys and pads, right after their own event, whose key or button it repeats (so that who took the
        // one can leave out the other), or put in from code. A held direction or page action comes again, ever
        // faster, with `repeat`. While text is typed Space types and accepts nothing.
        ACTION_PRESS,
        ACTION_RELEASE,
    };
    // The actions that steer pages: arrows, direction pad and left stick; Enter, Space and A; Escape and B; Tab and
    // Shift+Tab; Page Up, Page Down and the shoulder buttons.
    enum Action { NO_ACTION, UP, DOWN, LEFT, RIGHT, ACCEPT, CANCEL, NEXT, PREVIOUS, PAGE_UP, PAGE_DOWN };

    Type type = NONE;
    Action action = NO_ACTION;
    int key = 0;
    int sign = 0;  // what the key prints without Shift, as Unicode; `key` goes by the place of most keys
    bool repeat = false;
    bool shift = false, ctrl = false, alt = false, caps = false;  // caps: Caps Lock is on
    int pad = 0;                                                  // a pad that comes back gets its old number
    int button = 0, axis = 0, finger = 0;
    float value = 0;
    Point at;  // mouse and touch, in window pixels
    bool from_touch = false;
    std::string text;
};
