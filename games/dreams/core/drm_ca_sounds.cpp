// Effects come into the cache.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

void DrmCA::CA_CacheAudioChunk(int /*chunk*/) { not_ported("CA_CacheAudioChunk"); }
void DrmCA::CA_LoadAllSounds() { not_ported("CA_LoadAllSounds"); }
int DrmCA::_sound_chunk(int /*sound*/) const { return 0; }

}  // namespace dreams
