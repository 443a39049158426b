// Sounds and songs come into the cache.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::CA_CacheAudioChunk(int /*chunk*/) { not_ported("CA_CacheAudioChunk"); }

void GalIO::CA_LoadAllSounds() { not_ported("CA_LoadAllSounds"); }

}  // namespace vedezu
