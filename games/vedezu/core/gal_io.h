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

struct IN_Keys {                    // `keydown` of DosGame tells which are held
    uint8_t in_lastKeyScanned = 0;  // 0 once somebody has taken it
    uint8_t in_lastASCII = 0;       // the last character typed
    bool CapsLock = false;
    bool in_isSpecial = false;  // the byte before was the prefix E0h
    bool in_Paused = false;     // play shows this message at its next look at the keys, and waits:
    std::string in_PausedMessage = "PAUSED";
};

struct IN_Controls {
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
    static constexpr int in_key_button_controls = 3, in_key_direction_controls = 8;
    std::array<uint8_t, CONTROLS> in_kbdControls{};
    int in_controlType = GalConstants::IN_ctrl_Keyboard1;
    std::array<int16_t, 4> in_gamepadButtons{};  // only kept for the configuration file
    bool ck_twoButtonFiring = false;             // jump and pogo together fire
};

struct IN_Demos {
    Bytes in_demoBuf;  // pairs: how many frames, and what was held. Playing uses the numbers up
    int in_demoPtr = 0, in_demoBytes = 0;
    std::map<std::string, Bytes> in_savedDemos;  // recorded with the debug keys, by file name

    void state(GalStream &s) { s.numbers(in_demoPtr, in_demoBytes); }
};

struct SD_Sound {
    int sd_soundMode = GalConstants::sdm_Off, sd_musicMode = GalConstants::smm_Off;
    int ca_oldSoundMode = GalConstants::sdm_Off;  // whose effects are loaded
    bool sd_quietAdlibSfx = false, sd_started = false;
    uint16_t sd_pitDivisor = 0, sd_t0count = 1;
    int sd_biosTicks = 0, sd_timerCount = 0;
    int64_t sd_startupNow = -1;

    struct Effect {                    // the one that plays
        int number = 0, priority = 0;  // 0: none
        std::shared_ptr<const Bytes> chunk;
        uint32_t index = 0, length = 0;
        uint8_t last_frequency = 0, note = 0;  // speaker; AdLib
    } sd_effect;
    struct Music {
        std::shared_ptr<const Bytes> chunk;
        uint32_t size = 0, index = 0, time = 0, next_event = 0;
        bool started = false;
    } sd_music;
};

class GalIO : public GalRF, public IN_Keys, public IN_Controls, public IN_Demos, public SD_Sound {
public:
    using GalRF::GalRF;

    // gal_io_keys.cpp: the keyboard
    void IN_Startup();
    void INL_KeyService();  // its interrupt
    void INL_KeyPressed(int scancode);
    void IN_SetupKbdControls();
    void IN_PumpEvents() { poll(); }
    bool IN_GetKeyState(int scancode) const { return keydown[size_t(scancode & 127)]; }
    int IN_GetLastScan() const { return in_lastKeyScanned; }
    void IN_SetLastScan(int scancode) { in_lastKeyScanned = uint8_t(scancode); }
    void IN_ClearKeysDown();
    std::string IN_GetScanName(int scancode) const;

    // gal_io_controls.cpp: what the player does, and short waits for him
    void IN_ReadControls(IN_ControlFrame &frame);
    void IN_Default(int controlType) { in_controlType = controlType; }
    int IN_CheckAck() const { return in_lastKeyScanned; }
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

    // gal_io_effects.cpp: sound effects, on the speaker or the AdLib
    void SD_PlaySound(int sound) override;
    int SD_SoundPlaying() const override { return sd_effect.number; }
    void SD_StopSound();
    void SD_WaitSoundDone();
    void SD_PC_SoundService();
    void SD_AL_SoundService();
    void SD_AL_Reset();
    std::optional<MemoryKey> _sound_in_memory() const override;

    // gal_io_music.cpp
    void SD_StartMusic(std::shared_ptr<const Bytes> chunk);
    void SD_MusicOn();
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
