// Dere Zavazo's input and sound managers: the player's controls, waits for him, the clock, and the device for effects.
//
// LaterGame has the rest: the keyboard's interrupt, held keys, SD_PlaySound. The PC has neither mouse nor joystick: pads and
// touch controls come through the shell.
#pragma once

#include <array>

#include "games/dreams/core/drm_ca.h"

namespace dreams {

// One look at the controls.
struct CursorInfo {
    bool button0 = false, button1 = false;  // jump, throw
    int16_t xaxis = 0, yaxis = 0;           // motion_
    int16_t dir = dir_None;
};

// ---- The parts of its state

struct IN_Controls {
    // The game's own keys, when the shell gives none; the configuration file and the key caps have them in this order.
    enum KeyMap {
        MAP_JUMP,
        MAP_THROW,
        MAP_UPLEFT,
        MAP_UP,
        MAP_UPRIGHT,
        MAP_LEFT,
        MAP_RIGHT,
        MAP_DOWNLEFT,
        MAP_DOWN,
        MAP_DOWNRIGHT,
        KEYMAPS
    };
    std::array<uint8_t, KEYMAPS> KbdDefs{
        Scancodes::KEY_CTRL, Scancodes::KEY_ALT,   Scancodes::KEY_HOME, Scancodes::KEY_UP,   Scancodes::KEY_PGUP,
        Scancodes::KEY_LEFT, Scancodes::KEY_RIGHT, Scancodes::KEY_END,  Scancodes::KEY_DOWN, Scancodes::KEY_PGDN};
    int Controls = ctrl_Keyboard;  // only kept for the configuration file
};

struct SD_Device {
    bool SD_Started = false;
    int MusicMode = SoundModes::smm_Off;  // only kept: the game has no music
    uint16_t t0_countdown = 1;            // interrupts to the next tic
};

class DrmIO : public DrmCA, public IN_Controls, public SD_Device {
public:
    using DrmCA::DrmCA;

    // drm_io_controls.cpp: what the player does, and waits for a key
    void IN_Startup();
    void IN_Shutdown();
    void IN_Default(bool gotit, int type);
    void IN_ReadControl(CursorInfo &info);
    CursorInfo _new_control();       // for waits: keys that were held before don't count
    void IN_ClearKey(int scancode);  // it counts as let go
    void IN_Ack();                   // a new key: one that is held, and so repeats itself, doesn't count
    void IN_AckBack();               // a key, also one that waits to be read
    bool IN_IsUserInput() const { return IN_CheckAck() != 0; }
    bool IN_UserInput(int delay, bool clear);  // a key within that many tics

    // drm_io_sound.cpp: the timer's interrupt, which counts the time and plays effects
    void SD_Startup();
    void SD_Shutdown();
    void SD_Default(bool gotit, int sound);
    bool SD_SetSoundMode(int mode);  // whether there is such a mode
    bool SD_SetMusicMode(int mode);
    void SDL_ShutDevice();
    void SDL_t0Service();
    void SD_TimeCountWaitFromSrc(uint32_t start, int ticks);  // until so many have passed since
};

}  // namespace dreams
