// Pictures.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

void DrmCA::CA_Startup() { not_ported("CA_Startup"); }
void DrmCA::CA_CacheGrChunk(int /*chunk*/) { not_ported("CA_CacheGrChunk"); }
ChunkPtr DrmCA::CA_GetGrChunk(int /*chunk*/) { not_ported("CA_GetGrChunk"); }
void DrmCA::CAL_ReadGrChunk(int /*chunk*/) { not_ported("CAL_ReadGrChunk"); }
void DrmCA::CAL_CacheSprite(int /*chunk*/, ByteView /*planes*/) { not_ported("CAL_CacheSprite"); }
void DrmCA::CA_LockGrChunk(int /*chunk*/) { not_ported("CA_LockGrChunk"); }
const SpriteInfo &DrmCA::spritetable(int /*chunk*/) const { return data->sprite_table[0]; }

}  // namespace dreams
