// What the keys of a PC's keyboard send. Whoever names keys by them takes the names from here: by the class, or as a base.
#pragma once

struct Scancodes {
    // clang-format off
    enum {
        KEY_ESC = 1, KEY_1, KEY_2, KEY_3, KEY_4, KEY_5, KEY_6, KEY_7, KEY_8, KEY_9, KEY_0, KEY_BACKSPACE = 14, KEY_TAB,
        KEY_Q, KEY_W, KEY_E, KEY_R, KEY_T, KEY_Y, KEY_U, KEY_I, KEY_O, KEY_P, KEY_ENTER = 28, KEY_CTRL,
        KEY_A, KEY_S, KEY_D, KEY_F, KEY_G, KEY_H, KEY_J, KEY_K, KEY_L, KEY_LSHIFT = 42,
        KEY_Z = 44, KEY_X, KEY_C, KEY_V, KEY_B, KEY_N, KEY_M, KEY_RSHIFT = 54, KEY_ALT = 56, KEY_SPACE,
        KEY_F1 = 59, KEY_F2, KEY_F3, KEY_F4, KEY_F5, KEY_F6, KEY_F7, KEY_F8, KEY_F9, KEY_F10,
        KEY_HOME = 71, KEY_UP, KEY_PGUP, KEY_LEFT = 75, KEY_RIGHT = 77, KEY_END = 79, KEY_DOWN, KEY_PGDN,
        KEY_INS, KEY_DEL
    };
    // clang-format on
};
