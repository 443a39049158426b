// The timer's interrupt, which counts the time and plays effects.
#include "games/dreams/core/drm_io.h"

namespace dreams {

static constexpr int INTERRUPTS = 2;  // to a tic: an effect has as many steps

// 0 counts longest, as the PC's own clock has it.
static void set_timer(DosMachine &vm, int count) {
    vm.out8(0x43, 0x36);
    vm.out8(0x40, count & 255);
    vm.out8(0x40, count >> 8);
}

void DrmIO::SD_Startup() {
    if (SD_Started) return;
    SD_Started = true;
    vm->int8 = [this] { SDL_t0Service(); };
    sd_startupNow = vm->now;
    SD_SetTimeCount(0);
    SD_SetSoundMode(sdm_Off);
    // The program looks for an AdLib by starting its timer. This PC has one.
    static constexpr uint8_t TEST[][2] = {{4, 0x60}, {4, 0x80}, {2, 0xFF}, {4, 0x21}, {4, 0x60}, {4, 0x80}};
    for (const auto &[reg, value] : TEST) vm->adlib(reg, value);
}

void DrmIO::SD_Shutdown() {
    if (!SD_Started) return;
    SD_Started = false;
    SD_StopSound();
    SDL_ShutDevice();
    set_timer(*vm, 0);
    vm->int8 = nullptr;
}

void DrmIO::SD_Default(bool gotit, int sound) {
    const bool usable = gotit && sound >= sdm_Off && sound <= sdm_AdLib;
    const int mode = usable ? sound : int(sdm_AdLib);
    if (mode != sd_soundMode) SD_SetSoundMode(mode);
}

static constexpr int EFFECTS = 0xBD;  // a register of the AdLib

void DrmIO::SDL_ShutDevice() {
    if (sd_soundMode == sdm_PC) vm->out8(0x61, vm->in8(0x61) & 0xFC);
    if (sd_soundMode == sdm_AdLib) vm->adlib(EFFECTS, 0), vm->adlib(EffectPlayer::KEY, 0);
}

bool DrmIO::SD_SetSoundMode(int mode) {
    constexpr int TIMER_HZ = 1192755;  // as the DOS program has it
    SD_StopSound();
    const bool known = mode >= sdm_Off && mode <= sdm_AdLib;
    if (known && mode != sd_soundMode) {
        SDL_ShutDevice();
        sd_soundMode = mode;
        if (mode == sdm_AdLib) vm->adlib(EFFECTS, 0);
    }
    set_timer(*vm, TIMER_HZ / (TickBase * INTERRUPTS));  // its count begins anew in any case
    return known;
}

bool DrmIO::SD_SetMusicMode(int mode) {
    const bool known = mode == smm_Off || mode == smm_AdLib;
    if (known) MusicMode = mode;
    return known;
}

void DrmIO::SDL_t0Service() {
    sd_effect.step(*vm);
    if (--t0_countdown) return;
    t0_countdown = INTERRUPTS;
    ++sd_timeCount;
}

void DrmIO::SD_TimeCountWaitFromSrc(uint32_t start, int ticks) {
    while (SD_GetTimeCount() - start < uint32_t(ticks)) poll_event();
}

}  // namespace dreams
