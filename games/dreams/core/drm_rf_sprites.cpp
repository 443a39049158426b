// Sprites on the play screen.
#include "games/dreams/core/drm_rf.h"

namespace dreams {

void DrmRF::RFL_InitSpriteList() { not_ported("RFL_InitSpriteList"); }
void DrmRF::RF_PlaceSprite(spritelisttype *& /*user*/, int /*globalx*/, int /*globaly*/, int /*spritenumber*/,
                           int /*priority*/) {}
void DrmRF::RF_RemoveSprite(spritelisttype *& /*user*/) {}

}  // namespace dreams
