/*
 * Turns the bytes at the keyboard port into key states and typed characters. interrupt() takes one
 * byte per call and carries the E0h prefix and Caps Lock over to the next; typed() picks the
 * character by them. `held` is kept beside the game's `keydown`, which shows when the game has
 * cleared its table under a key that is still down.
 */
#include "games/engine/dos_keyboard.h"

#include <cctype>
#include <iterator>

#include "sim/scancodes.h"

static constexpr int KEY_CAPS_LOCK = 58, KEY_PAD_SLASH = 53;
static constexpr uint8_t PREFIX = 0xE0, PAUSE = 0xE1, RELEASED = 0x80;

// By scancode. The number pad types its digits whatever Num Lock says.
#define NO_CHARACTERS_FROM_58_TO_70 "\0\0\0\0\0\0\0\0\0\0\0\0\0"
// The literal is split where a digit follows an octal escape: joined, \33 and 1 would be read as
// the one character \331.
static constexpr char PLAIN[] =
    "\0\33"
    "1234567890-=\b\tqwertyuiop[]\r\0asdfghjkl;'`\0\\zxcvbnm,./\0*\0 " NO_CHARACTERS_FROM_58_TO_70 "789-456+1230\177";
static constexpr char SHIFTED[] =
    "\0\33"
    "!@#$%^&*()_+\b\tQWERTYUIOP{}\r\0ASDFGHJKL:\"~\0|ZXCVBNM<>?\0*\0 " NO_CHARACTERS_FROM_58_TO_70 "789-456+1230\177";
#undef NO_CHARACTERS_FROM_58_TO_70
static_assert(sizeof PLAIN == Scancodes::KEY_DEL + 2 && sizeof SHIFTED == sizeof PLAIN);
static_assert(PLAIN[Scancodes::KEY_SPACE] == ' ' && SHIFTED[Scancodes::KEY_M] == 'M');

char DosKeyboard::typed(int scancode, bool shift) const {
    // After the prefix only Enter and the slash type something: the cursor keys there share their
    // scancodes with the pad's digits.
    if (after_prefix) return scancode == Scancodes::KEY_ENTER ? '\r' : scancode == KEY_PAD_SLASH ? '/' : 0;
    if (scancode >= int(sizeof PLAIN)) return 0;
    const char c = shift ? SHIFTED[scancode] : PLAIN[scancode];
    if (!caps_lock) return c;
    // Caps Lock reverses the case of letters and leaves the rest: with Shift, A becomes a, but !
    // stays !.
    return char(shift ? std::tolower(c) : std::toupper(c));
}

DosKeyboard::Press DosKeyboard::interrupt(const DosMachine &vm, std::array<uint8_t, 128> &keydown) {
    const uint8_t byte = vm.port60;
    if (byte == PAUSE) return {.pause = true};
    if (byte == PREFIX) {
        after_prefix = true;
        return {};
    }
    Press press;
    uint8_t &state = held[byte & 127], &down = keydown[byte & 127];
    if (byte < RELEASED) {
        if (byte == KEY_CAPS_LOCK && !after_prefix) caps_lock = !caps_lock;
        press = {byte, typed(byte, keydown[Scancodes::KEY_LSHIFT] || keydown[Scancodes::KEY_RSHIFT])};
        press.repeated = state != UP;
        // A first press makes UP into PRESSED and sets `down`. If the game then clears `keydown`,
        // the next repeat finds PRESSED with `down` at 0 and makes it HELD_OVER, which lasts until
        // the key is released.
        if (state == UP)
            state = PRESSED;
        else if (!down)
            state = HELD_OVER;
    } else {
        state = UP;
    }
    down = state != UP;
    // The prefix counts for one byte, and typed() above still had to see it.
    after_prefix = false;
    return press;
}

// These are the cursor block's names, unlike the characters of typed(): scancode 72 is "Up" here
// and types 8.
const char *DosKeyboard::key_name(int scancode) {
    // clang-format off
    static constexpr const char *NAMES[] = {
        "?", "Esc", "1", "2", "3", "4", "5", "6", "7", "8", "9", "0", "-", "+", "Bksp", "Tab",
        "Q", "W", "E", "R", "T", "Y", "U", "I", "O", "P", "[", "]", "Enter", "Ctrl",
        "A", "S", "D", "F", "G", "H", "J", "K", "L", ";", "\"", "?", "LShft", "?",
        "Z", "X", "C", "V", "B", "N", "M", ",", ".", "/", "RShft", "PrtSc", "Alt", "Space", "CapsLk",
        "F1", "F2", "F3", "F4", "F5", "F6", "F7", "F8", "F9", "F10", "NumLk", "ScrlLk",
        "Home", "Up", "PgUp", "-", "Left", "5", "Right", "+", "End", "Down", "PgDn", "Ins", "Del",
        "?", "?", "?", "F11", "F12"};
    // clang-format on
    return scancode >= 0 && scancode < int(std::size(NAMES)) ? NAMES[scancode] : "?";
}
