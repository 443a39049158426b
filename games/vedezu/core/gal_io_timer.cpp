// The timer's interrupt: it counts the game's time, and plays a step of the effect and of the song.
//
// It comes 140 times a second, or with music in AdLib mode 560 times: an effect's steps are as long either way.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::SD_Startup() {
    if (sd_started) return;
    sd_started = true;
    sd_startupNow = vm->now;
    vm->int8 = [this] { SD_DOS_t0InterruptProxy(); };
    SD_SetTimeCount(0);
    SD_SetSoundMode(sdm_Off);
    SD_SetMusicMode(smm_Off);
}

void GalIO::SD_Shutdown() {
    if (!sd_started) return;
    sd_started = false;
    SD_MusicOff();
    SD_StopSound();
    SD_AL_Reset();
    vm->int8 = nullptr;
}

void GalIO::SD_Default(bool gotit, int soundMode, int musicMode) {
    if (!gotit) soundMode = sdm_AdLib, musicMode = smm_AdLib;
    if (soundMode != sd_soundMode) SD_SetSoundMode(soundMode);
    if (musicMode != sd_musicMode) SD_SetMusicMode(musicMode);
}

bool GalIO::SD_SetSoundMode(int mode) {
    SD_StopSound();
    const bool known = mode >= sdm_Off && mode <= sdm_AdLib;
    if (known && mode != sd_soundMode) {
        sd_soundMode = mode;
        SD_AL_Reset();
    }
    SD_SetTimerSpeed();
    return known;
}

bool GalIO::SD_SetMusicMode(int mode) {
    SD_MusicOff();
    const bool known = mode == smm_Off || mode == smm_AdLib;
    if (known) sd_musicMode = mode;
    SD_SetTimerSpeed();
    return known;
}

void GalIO::SD_SetTimerSpeed() {
    constexpr int TIMER_HZ = 1192030;  // as the DOS program has it
    const int rate = EffectPlayer::STEPS_PER_SECOND * (sd_musicMode == smm_AdLib ? 4 : 1);
    sd_pitDivisor = uint16_t(TIMER_HZ / rate);
    vm->out8(0x43, 0x36);
    vm->out8(0x40, sd_pitDivisor & 255);
    vm->out8(0x40, sd_pitDivisor >> 8);
}

void GalIO::SD_DOS_t0InterruptProxy() {
    SDL_t0Service();
    sd_timerCount += sd_pitDivisor;
    if (sd_timerCount > 65535) sd_timerCount &= 65535, ++sd_biosTicks;
}

void GalIO::SDL_t0Service() {
    const bool music = sd_musicMode == smm_AdLib;
    if (music) SD_AL_MusicService();
    ++sd_t0count;
    if (sd_t0count % (music ? 8 : 2) == 0) ++sd_timeCount;
    if (!music || sd_t0count % 4 == 0) sd_effect.step(*vm);
}

void GalIO::SD_AL_Reset() {
    constexpr int WAVEFORMS = 1, ON = 0x20;
    for (int reg = 0; reg < 255; ++reg) vm->adlib(reg, 0);
    vm->adlib(WAVEFORMS, ON);
}

}  // namespace vedezu
