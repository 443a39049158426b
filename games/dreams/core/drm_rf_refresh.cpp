// A frame.
#include "games/dreams/core/drm_rf.h"

namespace dreams {

void DrmRF::RF_Refresh() { not_ported("RF_Refresh"); }
void DrmRF::RF_ForceRefresh() { not_ported("RF_ForceRefresh"); }
void DrmRF::RFL_UpdateTiles() { not_ported("RFL_UpdateTiles"); }
void DrmRF::RFL_EraseBlocks() { not_ported("RFL_EraseBlocks"); }
void DrmRF::RFL_UpdateSprites() { not_ported("RFL_UpdateSprites"); }
void DrmRF::RFL_MaskForegroundTiles() { not_ported("RFL_MaskForegroundTiles"); }
void DrmRF::RFL_CalcTics() { not_ported("RFL_CalcTics"); }

}  // namespace dreams
