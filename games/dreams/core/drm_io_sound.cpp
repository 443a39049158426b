// The timer's interrupt, which counts the time and plays effects.
#include "games/dreams/core/drm_io.h"

namespace dreams {

void DrmIO::SD_Startup() { not_ported("SD_Startup"); }
void DrmIO::SD_Shutdown() { not_ported("SD_Shutdown"); }
void DrmIO::SD_Default(bool /*gotit*/, int /*sound*/, int /*music*/) { not_ported("SD_Default"); }
bool DrmIO::SD_SetSoundMode(int /*mode*/) { not_ported("SD_SetSoundMode"); }
bool DrmIO::SD_SetMusicMode(int /*mode*/) { not_ported("SD_SetMusicMode"); }
void DrmIO::SDL_SetTimerSpeed() { not_ported("SDL_SetTimerSpeed"); }
void DrmIO::SDL_t0Service() { not_ported("SDL_t0Service"); }
void DrmIO::SDL_ResetDevice() { not_ported("SDL_ResetDevice"); }
void DrmIO::SD_TimeCountWaitFromSrc(uint32_t /*start*/, int /*ticks*/) { not_ported("SD_TimeCountWaitFromSrc"); }

}  // namespace dreams
