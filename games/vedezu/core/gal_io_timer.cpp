// The timer's interrupt: it counts the game's time, and plays a step of the effect and of the song.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::SD_Startup() { not_ported("SD_Startup"); }

void GalIO::SD_Shutdown() { not_ported("SD_Shutdown"); }

void GalIO::SD_Default(bool /*gotit*/, int /*soundMode*/, int /*musicMode*/) { not_ported("SD_Default"); }

bool GalIO::SD_SetSoundMode(int /*mode*/) { not_ported("SD_SetSoundMode"); }

bool GalIO::SD_SetMusicMode(int /*mode*/) { not_ported("SD_SetMusicMode"); }

void GalIO::SD_SetTimerSpeed() { not_ported("SD_SetTimerSpeed"); }

void GalIO::SD_DOS_t0InterruptProxy() { not_ported("SD_DOS_t0InterruptProxy"); }

void GalIO::SDL_t0Service() { not_ported("SDL_t0Service"); }

}  // namespace vedezu
