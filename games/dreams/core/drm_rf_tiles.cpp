// Tiles on the master page, and those that move.
#include "games/dreams/core/drm_rf.h"

namespace dreams {

void DrmRF::RF_MarkTileGraphics() { not_ported("RF_MarkTileGraphics"); }
void DrmRF::RFL_NewTile(int /*block*/) { not_ported("RFL_NewTile"); }
void DrmRF::RFL_CheckForAnimTile(int /*x*/, int /*y*/) { not_ported("RFL_CheckForAnimTile"); }
void DrmRF::RFL_RemoveAnimsOnX(int /*x*/) { not_ported("RFL_RemoveAnimsOnX"); }
void DrmRF::RFL_RemoveAnimsOnY(int /*y*/) { not_ported("RFL_RemoveAnimsOnY"); }
void DrmRF::RFL_AnimateTiles() { not_ported("RFL_AnimateTiles"); }

}  // namespace dreams
