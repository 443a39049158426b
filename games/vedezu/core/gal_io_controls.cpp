// The player's controls, and waits for a key.
#include "games/shell_rows.h"
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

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
    frame.dir = int16_t(in_dirTable[3 * (frame.yDirection + 1) + frame.xDirection + 1]);
    if (in_demoState == IN_Demo_Record) _record_demo_frame(frame);
}

void GalIO::_read_shell_controls(IN_ControlFrame &frame) {
    ck_twoButtonFiring = !shell_one_fire;
    const bool fire = shell_held("fire");
    if (shell_held("left"))
        frame.xDirection = IN_motion_Left;
    else if (shell_held("right"))
        frame.xDirection = IN_motion_Right;
    if (shell_held("up"))
        frame.yDirection = IN_motion_Up;
    else if (shell_held("down"))
        frame.yDirection = IN_motion_Down;
    frame.jump = shell_held("jump") || (fire && ck_twoButtonFiring);
    frame.pogo = shell_held("pogo") || (fire && ck_twoButtonFiring);
    frame.button2 = fire && !ck_twoButtonFiring;
}

// The first diagonal key that is held gives both directions; straight keys then have the last word.
void GalIO::_read_keyboard(IN_ControlFrame &frame) const {
    const auto held = [this](Control control) { return IN_GetKeyState(in_kbdControls[control]); };
    const auto go = [&frame](int x, int y) { frame.xDirection = int16_t(x), frame.yDirection = int16_t(y); };
    if (held(CTL_UPLEFT))
        go(IN_motion_Left, IN_motion_Up);
    else if (held(CTL_UPRIGHT))
        go(IN_motion_Right, IN_motion_Up);
    else if (held(CTL_DOWNLEFT))
        go(IN_motion_Left, IN_motion_Down);
    else if (held(CTL_DOWNRIGHT))
        go(IN_motion_Right, IN_motion_Down);
    if (held(CTL_UP))
        frame.yDirection = IN_motion_Up;
    else if (held(CTL_DOWN))
        frame.yDirection = IN_motion_Down;
    if (held(CTL_LEFT))
        frame.xDirection = IN_motion_Left;
    else if (held(CTL_RIGHT))
        frame.xDirection = IN_motion_Right;
    frame.jump = held(CTL_JUMP), frame.pogo = held(CTL_POGO), frame.button2 = held(CTL_FIRE);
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
    do IN_WaitForButtonPress();
    while (in_keyRepeats);
}

bool GalIO::IN_UserInput(int tics, bool waitPress) {
    const uint32_t start = SD_GetTimeCount();
    do {
        IN_PumpEvents();
        if (IN_CheckAck()) {
            if (waitPress) IN_WaitForButtonPress();
            return true;
        }
        VL_Present();
    } while (int64_t(SD_GetTimeCount() - start) < tics);
    return false;
}

bool GalIO::IN_YesNo() {
    std::optional<MenuKeys> menu_keys;  // a player's pad answers like a keyboard
    if (options) menu_keys.emplace(*this);
    IN_ClearKeysDown();
    IN_ControlFrame frame;
    int answer = 0;
    while (!answer) {
        IN_PumpEvents();
        IN_ReadControls(frame);
        answer = frame.jump ? int(KEY_Y) : frame.pogo ? int(KEY_N) : IN_GetLastScan();
        VL_Present();
    }
    do {
        IN_PumpEvents();
        IN_ReadControls(frame);
        VL_Present();
    } while (frame.jump || frame.pogo);
    menu_keys.reset();
    IN_ClearKeysDown();
    US_DrawCards();
    return answer == KEY_Y || (options && answer == KEY_ENTER);
}

}  // namespace vedezu
