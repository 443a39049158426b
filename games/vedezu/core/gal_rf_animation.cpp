// Animated tiles: one timer for all cells that show the same animation.
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

void GalRF::RF_MarkTileGraphics() { not_ported("RF_MarkTileGraphics"); }

void GalRF::RFL_SetupOnscreenAnimList() { not_ported("RFL_SetupOnscreenAnimList"); }

void GalRF::RFL_CheckForAnimTile(int /*tileX*/, int /*tileY*/) { not_ported("RFL_CheckForAnimTile"); }

void GalRF::RFL_RemoveAnimRect(int /*tileX*/, int /*tileY*/, int /*tileW*/, int /*tileH*/) {
    not_ported("RFL_RemoveAnimRect");
}

void GalRF::RFL_RemoveAnimCol(int /*tileX*/) { not_ported("RFL_RemoveAnimCol"); }

void GalRF::RFL_RemoveAnimRow(int /*tileY*/) { not_ported("RFL_RemoveAnimRow"); }

void GalRF::RFL_AnimateTiles() { not_ported("RFL_AnimateTiles"); }

int GalRF::RFL_ConvertAnimTileTimerIndexTo16BitOffset(int /*timer*/) const {
    const_cast<GalRF *>(this)->not_ported("RFL_ConvertAnimTileTimerIndexTo16BitOffset");
}

int GalRF::RFL_ConvertAnimTileTimer16BitOffsetToIndex(int /*offset*/) const {
    const_cast<GalRF *>(this)->not_ported("RFL_ConvertAnimTileTimer16BitOffsetToIndex");
}

}  // namespace vedezu
