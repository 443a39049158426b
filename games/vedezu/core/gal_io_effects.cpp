// Sound effects, on the PC's speaker or on channel 0 of the AdLib.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::SD_PlaySound(int /*sound*/) {}  // still to be written

void GalIO::SD_StopSound() {}  // still to be written

void GalIO::SD_WaitSoundDone() {}  // still to be written

void GalIO::SD_PC_SoundService() { not_ported("SD_PC_SoundService"); }

void GalIO::SD_AL_SoundService() { not_ported("SD_AL_SoundService"); }

void GalIO::SD_AL_Reset() { not_ported("SD_AL_Reset"); }

std::optional<MemoryKey> GalIO::_sound_in_memory() const { return {}; }  // still to be written

}  // namespace vedezu
