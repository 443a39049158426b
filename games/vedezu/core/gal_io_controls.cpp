// The player's controls, and waits for a key.
#include "games/engine/shell_rows.h"
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

// Makes one control frame from a demo, the shell's controls or the game's own keys, and builds the
// waits and the yes or no question on it. In playback each call uses up one frame of the demo,
// whoever asks. Recording comes last, when the frame is complete.
void GalIO::IN_ReadControls(IN_ControlFrame &frame) {
    static constexpr int in_dirTable[9] = {IN_dir_NorthWest, IN_dir_North, IN_dir_NorthEast,
                                           IN_dir_West,      IN_dir_None,  IN_dir_East,
                                           IN_dir_SouthWest, IN_dir_South, IN_dir_SouthEast};
    frame = {};
    if (in_demoState == IN_Demo_PlayDone) Quit("Demo playback exceeded");
    if (in_demoState == IN_Demo_Playback) {
        _play_demo_frame(frame);
    } else {
        controls_read_vbl = vm->vbl_count;
        shell_controls.empty() ? _read_keyboard(frame) : _read_shell_controls(frame);
    }
    // Both axes must be -1, 0 or 1: right and up, x 1 and y -1, give 3 * 0 + 2, the entry for
    // north-east.
    frame.dir = int16_t(in_dirTable[3 * (frame.yDirection + 1) + frame.xDirection + 1]);
    if (in_demoState == IN_Demo_Record) _record_demo_frame(frame);
}

static void _take_axes(IN_ControlFrame &frame, HeldAxes axes) {
    frame.xDirection = int16_t(axes.x), frame.yDirection = int16_t(axes.y);
}

void GalIO::_read_shell_controls(IN_ControlFrame &frame) {
    ck_twoButtonFiring = !shell_one_fire;
    const bool fire = shell_held("fire");
    _take_axes(frame, _shell_axes());
    // With two-button firing, fire is passed on as jump and pogo together, and button2 stays off.
    frame.jump = shell_held("jump") || (fire && ck_twoButtonFiring);
    frame.pogo = shell_held("pogo") || (fire && ck_twoButtonFiring);
    frame.button2 = fire && !ck_twoButtonFiring;
}

void GalIO::_read_keyboard(IN_ControlFrame &frame) const {
    // The centre is no key: CONTROLS is one past the end of in_kbdControls, so 0, 0 must not be
    // looked up.
    static constexpr Control KEYS[3][3] = {
        {CTL_UPLEFT, CTL_UP, CTL_UPRIGHT}, {CTL_LEFT, CONTROLS, CTL_RIGHT}, {CTL_DOWNLEFT, CTL_DOWN, CTL_DOWNRIGHT}};
    const auto held = [this](Control control) { return IN_GetKeyState(in_kbdControls[control]); };
    _take_axes(frame, _key_axes([&](int x, int y) { return held(KEYS[y + 1][x + 1]); }));
    frame.jump = held(CTL_JUMP), frame.pogo = held(CTL_POGO), frame.button2 = held(CTL_FIRE);
}

IN_ControlFrame GalIO::_new_controls() {
    IN_ControlFrame frame;
    read_new_keys([&] { IN_ReadControls(frame); });
    return frame;
}

void GalIO::IN_WaitKey() {
    while (!in_lastKeyScanned) IN_PumpEvents();
}

void GalIO::IN_WaitForButtonPress() {
    while (true) {
        IN_PumpEvents();
        if (in_lastKeyScanned) return _take_key();
        VL_Present();
    }
}

void GalIO::IN_WaitButton() {
    IN_PumpEvents();
    _take_key();
    // A held key that repeats would pass for a new press, so repeats are taken and the wait goes
    // on.
    do IN_WaitForButtonPress();
    while (in_keyRepeats);
}

bool GalIO::IN_UserInput(int tics, bool waitPress) {
    const uint32_t start = SD_GetTimeCount();
    do {
        IN_PumpEvents();
        if (IN_CheckAck()) {
            // This takes the key; without waitPress it is left for the caller.
            if (waitPress) IN_WaitForButtonPress();
            return true;
        }
        // The time is compared only after a look at the keys, so even 0 tics give one look.
        VL_Present();
    } while (int64_t(SD_GetTimeCount() - start) < tics);
    return false;
}

bool GalIO::IN_YesNo() {
    std::optional<MenuKeys> menu_keys;  // a player's pad answers like a keyboard
    if (options) menu_keys.emplace(*this);
    IN_ClearKeysDown();
    int key = 0, answer = 0;
    while (!answer) {
        IN_PumpEvents();
        const IN_ControlFrame frame = _new_controls();
        // Y and N mean what they say, also when the player jumps with one of them.
        key = IN_CheckAck();
        // Any other key ends the question too, and counts as no, except Enter when there are
        // options.
        answer = key == KEY_Y || key == KEY_N ? key : frame.jump ? int(KEY_Y) : frame.pogo ? int(KEY_N) : key;
        VL_Present();
    }
    IN_ControlFrame frame;
    // Waits until the key or both buttons are up, or the answer would also make the player jump or
    // pogo.
    do {
        IN_PumpEvents();
        IN_ReadControls(frame);
        VL_Present();
    } while (IN_GetKeyState(key) && (frame.jump || frame.pogo));
    menu_keys.reset();
    IN_ClearKeysDown();
    US_DrawCards();
    return answer == KEY_Y || (options && answer == KEY_ENTER);
}

}  // namespace vedezu
