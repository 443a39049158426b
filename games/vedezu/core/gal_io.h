// The Zuvu 4-6 engine's input and sound: the keyboard's interrupt, the player's controls, demos, and the timer's
// interrupt, which counts the time and plays effects and music.
#pragma once

#include <map>

#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

// One look at the controls.
struct IN_ControlFrame {
    bool jump = false, pogo = false, button2 = false;  // button2: fire
    int16_t xDirection = 0, yDirection = 0;            // IN_motion_
    int16_t dir = GalConstants::IN_dir_None;
};

// ---- The parts of its state. Keys and sounds aren't part of play: a frame's controls are, and what they do.

struct IN_Controls {
    std::string in_PausedMessage = "PAUSED";  // what play says when in_Paused is set

    // The game's own keys, when the shell gives none, by the order of the keyboard cards: buttons, then directions
    enum Control {
        CTL_JUMP,
        CTL_POGO,
        CTL_FIRE,
        CTL_UPLEFT,
        CTL_UP,
        CTL_UPRIGHT,
        CTL_RIGHT,
        CTL_DOWNRIGHT,
        CTL_DOWN,
        CTL_DOWNLEFT,
        CTL_LEFT,
        CONTROLS
    };
    std::array<uint8_t, CONTROLS> in_kbdControls{};
    int in_controlType = GalConstants::IN_ctrl_Keyboard1;  // only kept: the PC has neither joystick nor mouse
    std::array<int16_t, 4> in_gamepadButtons{};            // only kept for the configuration file
    bool ck_twoButtonFiring = false;  // jump and pogo together fire. The shell's choice, if it gives keys
};

struct IN_Demos {
    Bytes in_demoBuf;  // pairs: how many frames, and what was held. Playing uses the numbers up
    int in_demoPtr = 0, in_demoBytes = 0;
    std::map<std::string, Bytes> in_savedDemos;  // recorded with the debug keys, by file name

    void state(GalStream &s) { s.numbers(in_demoPtr, in_demoBytes); }
};

struct SD_Sound {
    int sd_musicMode = SoundModes::smm_Off;
    int ca_oldSoundMode = SoundModes::sdm_Off;  // whose effects are loaded
    bool sd_started = false;
    uint16_t sd_pitDivisor = 0, sd_t0count = 1;
    int sd_timerCount = 0;

    struct Music {
        std::shared_ptr<const Bytes> chunk;
        uint32_t size = 0, index = 0;       // bytes of its events, and the next one of them
        uint32_t time = 0, next_event = 0;  // steps
        bool started = false;
    } sd_music;
};

class GalIO : public GalRF, public IN_Controls, public IN_Demos, public SD_Sound {
public:
    using GalRF::GalRF;

    // gal_io_keys.cpp: the keyboard
    void IN_Startup();
    void IN_SetupKbdControls();
    void IN_PumpEvents() { poll(); }

    // gal_io_controls.cpp: what the player does, and short waits for him
    void IN_ReadControls(IN_ControlFrame &frame);
    IN_ControlFrame _new_controls();  // for waits: keys that were held before don't count
    void _read_shell_controls(IN_ControlFrame &frame);
    void _read_keyboard(IN_ControlFrame &frame) const;
    void IN_Default(int controlType) { in_controlType = controlType; }
    void IN_WaitKey();                            // it stays to be read
    void IN_WaitForButtonPress();                 // it is taken
    void IN_WaitButton();                         // a new one, not the one that is held
    bool IN_UserInput(int tics, bool waitPress);  // a key within that time
    bool IN_YesNo();

    // gal_io_demos.cpp: played and recorded controls
    bool IN_DemoStartRecording(int bufferSize);
    void IN_DemoStartPlaying(ByteView pairs);
    void IN_DemoStopPlaying();
    void IN_DemoFreeBuffer();
    void IN_DemoSaveToFile(const std::string &fileName, int mapNumber);
    void _play_demo_frame(IN_ControlFrame &frame);
    void _record_demo_frame(const IN_ControlFrame &frame);
    int IN_DemoGetMode() const { return in_demoState; }

    // gal_io_timer.cpp: the sound driver's interrupt, and with it the game's clock
    void SD_Startup();
    void SD_Shutdown();
    void SD_Default(bool gotit, int soundMode, int musicMode);
    bool SD_SetSoundMode(int mode);  // whether there is such a mode
    bool SD_SetMusicMode(int mode);
    void SD_SetTimerSpeed();
    void SD_DOS_t0InterruptProxy();
    void SDL_t0Service();
    void SD_AL_Reset();

    // gal_io_music.cpp
    void SD_StartMusic(std::shared_ptr<const Bytes> chunk);
    void SD_MusicOn() { sd_music.started = true; }
    void SD_MusicOff();
    void SD_AL_MusicService();

    // gal_io_audio.cpp: sounds and songs come into the cache
    void CA_CacheAudioChunk(int chunk);
    void CA_LoadAllSounds();  // the effects of the sound mode

    void play_state(GalStream &s) override { GalRF::play_state(s), IN_Demos::state(s); }

    // Filled in by the modules above; each says where.
    virtual void US_DrawCards() {}  // gal_menu_draw: the open card of the control panel, if there is one
};

}  // namespace vedezu
