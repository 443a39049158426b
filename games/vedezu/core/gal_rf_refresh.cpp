// A frame of play: changed tiles, sprites in four layers, and the time it took.
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

void GalRF::RF_Refresh() { not_ported("RF_Refresh"); }

void GalRF::RF_ForceRefresh() { not_ported("RF_ForceRefresh"); }

void GalRF::RFL_UpdateTiles() { not_ported("RFL_UpdateTiles"); }

void GalRF::RFL_ProcessSpriteErasers() { not_ported("RFL_ProcessSpriteErasers"); }

void GalRF::RFL_DrawSpriteList() { not_ported("RFL_DrawSpriteList"); }

void GalRF::RFL_RenderForeTiles() { not_ported("RFL_RenderForeTiles"); }

void GalRF::RFL_CalcTics() { not_ported("RFL_CalcTics"); }

}  // namespace vedezu
