// The DOS game's own set-up windows for keys and joysticks: only without the shell's option pages.
#include "games/doruvidez/doru_lib.h"

namespace doru {

// Names keys on the screen and lets the player set the ten keyboard actions or the limits of a
// joystick. CalibrateKeys lists each action through printscan and stores a new scancode straight
// into the key fields, so a change counts at once and isn't undone by leaving the window.
// CalibrateJoy measures two corners and writes the limits only when it has both. Both clear the
// keys between questions, so that one key press doesn't answer two of them.
void DoruLib::printscan(int scancode) {
    static constexpr struct {
        uint8_t code;
        const char *name;
    } NAMES[] = {
        {KEY_ESC, "ESC"},     {KEY_BACKSPACE, "BKSP"}, {KEY_TAB, "TAB"},   {KEY_CTRL, "CTRL"}, {KEY_LSHIFT, "LSHIFT"},
        {KEY_SPACE, "SPACE"}, {58, "CAPSLK"},          {87, "F11"},        {88, "F12"},        {70, "SCRLLK"},
        {KEY_ENTER, "ENTER"}, {KEY_RSHIFT, "RSHIFT"},  {55, "PRTSC"},      {KEY_ALT, "ALT"},   {KEY_HOME, "HOME"},
        {KEY_PGUP, "PGUP"},   {KEY_END, "END"},        {KEY_PGDN, "PGDN"}, {KEY_INS, "INS"},   {KEY_DEL, "DEL"},
        {69, "NUMLK"}};
    // One character for every other code; 15, 17, 19 and 21 are arrows in the game's font.
    static constexpr std::string_view CHARACTERS =
        "??1234567890-+??QWERTYUIOP[]|?ASDFGHJKL;\"???ZXCVBNM,./??????????????????\17?-\25"
        "5\21+?\23";
    const int code = scancode & 127;
    if (code >= KEY_F1 && code <= KEY_F10) return Print("F" + std::to_string(code - KEY_F1 + 1));
    for (const auto &key_name : NAMES)
        if (key_name.code == code) return Print(key_name.name);
    // Only codes that neither test above took get this far. Code 16 gives Q, and a code past the
    // end of the string gives a question mark.
    Print(size_t(code) < CHARACTERS.size() ? CHARACTERS.substr(size_t(code), 1) : "?");
}

void DoruLib::CalibrateKeys() {
    constexpr int COLUMN = 26, FIRST_ROW = 7, LAST_CODE = 121;
    ExpWin(22, 14);
    Print(
        "Keyboard Commands\n-----------------\n0 north    :\n1 northeast:\n2 east     :\n3 southeast:\n4 south    :\n"
        "5 southwest:\n6 west     :\n7 northwest:\n8 button1  :\n9 button2  :\nModify which action:");
    const int prompt_x = sx, prompt_y = sy;
    // Returns a reference, so the same lookup serves for showing a key and for replacing it.
    const auto code_of = [this](int action) -> uint8_t & {
        return action < 8 ? key[action] : action == 8 ? keyB1 : keyB2;
    };
    const auto show = [&](int action) {
        sx = COLUMN, sy = FIRST_ROW + action;
        // Eight blanks wipe the old name first, or a short name would leave the tail of a longer
        // one behind it.
        Print("        ");
        sx = COLUMN;
        printscan(code_of(action));
    };
    for (int action = 0; action < 10; ++action) show(action);

    while (true) {
        sx = prompt_x, sy = prompt_y;
        const int character = Get() & 255;
        if (character < '0' || character > '9') break;
        const int action = character - '0';
        Print(std::string(1, char(character)));
        sx = leftedge, sy = prompt_y + 1;
        Print("Press the new key:");
        // The digit that chose the action may still be down, and must not be taken for the new
        // key.
        ClearKeys();
        int code = 0;
        // Tries codes 0 to 121 in turn and polls after each full pass, so that new key presses can
        // arrive. Left shift can't be chosen.
        while (!(new_key(code) && code != KEY_LSHIFT)) {
            if (++code <= LAST_CODE) continue;
            code = 0;
            poll();
        }
        ClearKeys();
        sx = leftedge;
        Print("                  ");
        code_of(action) = uint8_t(code);
        show(action);
        sx = prompt_x, sy = prompt_y;
        Print(" ");
    }
    playermode[1] = keyboard;
}

void DoruLib::CalibrateJoy(int joynum) {
    // Holds the stick in one corner until its button is pressed. False when the player gives up.
    const auto corner = [&](int &x, int &y) {
        for (int frame = 0; !ControlJoystick(joynum).button1; frame = (frame + 1) % 3) {
            DrawChar(sx, sy * 8, 9 + frame);
            WaitVBL(3);
            ReadJoystick(joynum, x, y);
            if (!new_key(KEY_ESC)) continue;
            ClearKeys();
            return false;
        }
        // The cursor goes, and the button must be let go before the next corner is asked for;
        // otherwise one press would answer both.
        DrawChar(sx, sy * 8, BLANKCHAR);
        while (ControlJoystick(joynum).button1) poll();
        WaitVBL(2);
        return true;
    };
    int left = 0, top = 0, right = 0, bottom = 0;
    ExpWin(28, 9);
    Print(
        "  Joystick Configuration\n  ----------------------\nHold the joystick in the\nupper left\ncorner and press "
        "button 1:");
    if (!corner(left, top)) return;
    Print("\n\nHold the joystick in the\nlower right\ncorner and press button 1:");
    if (!corner(right, bottom)) return;
    // A quarter of the way in from each corner leaves the middle half neutral: corners at 10 and
    // 90 give limits of 30 and 70.
    const int across = (right - left) / 4, down = (bottom - top) / 4;
    JoyXlow[joynum] = int16_t(left + across), JoyXhigh[joynum] = int16_t(right - across);
    JoyYlow[joynum] = int16_t(top + down), JoyYhigh[joynum] = int16_t(bottom - down);
    playermode[1] = joystick1;
    ClearKeys();
}

}  // namespace doru
