// What the player does, and waits for a key.
#include "games/dreams/core/drm_io.h"

namespace dreams {

// Turns held keys or the shell's controls into a direction and two buttons, and lets the game wait
// for a key. IN_Startup must hook the keyboard's interrupt before keys can arrive. The waits watch
// in_lastKeyScanned and call poll_event so that it can change.
void DrmIO::IN_Startup() {
    IN_ClearKeysDown();
    vm->int9 = [this] { INL_KeyService(); };
}

void DrmIO::IN_Shutdown() { vm->int9 = nullptr; }

// The PC has no joystick, and its mouse never moves: the keyboard plays whatever the type.
void DrmIO::IN_Default(bool gotit, int type) {
    const bool there = type == ctrl_Keyboard || type == ctrl_Keyboard2 || type == ctrl_Mouse;
    Controls = gotit && there ? type : int(ctrl_Keyboard);
}

void DrmIO::IN_ReadControl(CursorInfo &info) {
    static constexpr Direction DirTable[3][3] = {{dir_NorthWest, dir_North, dir_NorthEast},
                                                 {dir_West, dir_None, dir_East},
                                                 {dir_SouthWest, dir_South, dir_SouthEast}};
    static constexpr KeyMap KEYS[3][3] = {
        {MAP_UPLEFT, MAP_UP, MAP_UPRIGHT}, {MAP_LEFT, KEYMAPS, MAP_RIGHT}, {MAP_DOWNLEFT, MAP_DOWN, MAP_DOWNRIGHT}};
    controls_read_vbl = vm->vbl_count;
    const auto held = [this](KeyMap key) { return IN_GetKeyState(KbdDefs[key]); };
    const bool own_keys = shell_controls.empty();
    // Both axes run from -1 to 1, hence the 1 added for the tables: x = 1, y = -1 reads
    // DirTable[0][2], dir_NorthEast.
    const HeldAxes axes = own_keys ? _key_axes([&](int x, int y) { return held(KEYS[y + 1][x + 1]); }) : _shell_axes();
    info.xaxis = int16_t(axes.x), info.yaxis = int16_t(axes.y);
    info.dir = DirTable[axes.y + 1][axes.x + 1];
    info.button0 = own_keys ? held(MAP_JUMP) : shell_held("jump");
    info.button1 = own_keys ? held(MAP_THROW) : shell_held("fire") || shell_held("pogo");
}

CursorInfo DrmIO::_new_control() {
    CursorInfo info;
    read_new_keys([&] { IN_ReadControl(info); });
    return info;
}

void DrmIO::IN_ClearKey(int scancode) {
    // The mask keeps the index within 0 to 127, but the last key is compared with the scancode as
    // given.
    keydown[size_t(scancode & 127)] = 0;
    if (in_lastKeyScanned == scancode) in_lastKeyScanned = 0;
}

void DrmIO::IN_Ack() {
    // A key that already waits is dropped first, then keys are taken until one comes that isn't a
    // repeat.
    _take_key();
    do IN_AckBack();
    while (in_keyRepeats);
}

void DrmIO::IN_AckBack() {
    while (!in_lastKeyScanned) poll_event();
    _take_key();
}

bool DrmIO::IN_UserInput(int delay, bool clear) {
    const uint32_t start = SD_GetTimeCount();
    do {
        poll_event();
        // In a do loop this goes on to the time test below, so the wait still ends. One poll takes
        // place even with a delay of 0.
        if (!IN_IsUserInput()) continue;
        if (clear) IN_AckBack();
        return true;
    } while (SD_GetTimeCount() - start < uint32_t(delay));
    return false;
}

}  // namespace dreams
