// Songs, on channels 1 to 9 of the AdLib.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::SD_StartMusic(std::shared_ptr<const Bytes> /*chunk*/) { not_ported("SD_StartMusic"); }

void GalIO::SD_MusicOn() { not_ported("SD_MusicOn"); }

void GalIO::SD_MusicOff() { not_ported("SD_MusicOff"); }

void GalIO::SD_AL_MusicService() { not_ported("SD_AL_MusicService"); }

}  // namespace vedezu
