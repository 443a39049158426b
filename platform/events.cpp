// The names of keys, as players see them where they choose their controls.
#include "platform/events.h"

// Keys that print nothing a player could read, Space among them, and the keypad's signs. key_name
// looks here after its ranges, so a key inside one of those would never be found in this table.
static const struct {
    int key;
    const char *name;
} NAMES[] = {
    {KEY_BACKSPACE, "Backspace"},
    {KEY_TAB, "Tab"},
    {KEY_ENTER, "Enter"},
    {KEY_ESCAPE, "Escape"},
    {KEY_SPACE, "Space"},
    {KEY_LEFT, "Left"},
    {KEY_RIGHT, "Right"},
    {KEY_UP, "Up"},
    {KEY_DOWN, "Down"},
    {KEY_HOME, "Home"},
    {KEY_END, "End"},
    {KEY_PAGE_UP, "Page Up"},
    {KEY_PAGE_DOWN, "Page Down"},
    {KEY_INSERT, "Insert"},
    {KEY_DELETE, "Delete"},
    {KEY_SHIFT, "Shift"},
    {KEY_CTRL, "Ctrl"},
    {KEY_ALT, "Alt"},
    {KEY_META, "Meta"},
    {KEY_CAPS_LOCK, "Caps Lock"},
    {KEY_NUM_LOCK, "Num Lock"},
    {KEY_SCROLL_LOCK, "Scroll Lock"},
    {KEY_PRINT, "Print"},
    {KEY_PAUSE, "Pause"},
    {KEY_MENU, "Menu"},
    {KEY_PAD_PLUS, "Keypad +"},
    {KEY_PAD_MINUS, "Keypad -"},
    {KEY_PAD_TIMES, "Keypad *"},
    {KEY_PAD_DIVIDE, "Keypad /"},
    {KEY_PAD_ENTER, "Keypad Enter"},
    {KEY_PAD_POINT, "Keypad ."},
};

// Ranges come first, then the table, then the bare number, so the result is never empty. 65 gives
// "A", 0x122 is two past KEY_F1 and gives "F3", 0x135 gives "Keypad 5", and 0 falls through to
// "Key 0".
std::string key_name(int key) {
    if (key > KEY_SPACE && key <= '`') return std::string(1, char(key));
    if (key >= KEY_F1 && key <= KEY_F12) return "F" + std::to_string(key - KEY_F1 + 1);
    if (key >= KEY_PAD_0 && key <= KEY_PAD_0 + 9) return "Keypad " + std::to_string(key - KEY_PAD_0);
    for (const auto &named : NAMES)
        if (named.key == key) return named.name;
    return "Key " + std::to_string(key);
}
