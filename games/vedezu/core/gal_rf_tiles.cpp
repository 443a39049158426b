// The tile buffer: the map under the view, moved and filled as the view scrolls.
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

void GalRF::RF_Startup() { not_ported("RF_Startup"); }

void GalRF::RF_Shutdown() { not_ported("RF_Shutdown"); }

void GalRF::RF_NewMap() { not_ported("RF_NewMap"); }

void GalRF::RF_SetScrollBlock(int /*tileX*/, int /*tileY*/, bool /*vertical*/) {}  // still to be written

void GalRF::RF_RepositionLimit(int /*scrollXunit*/, int /*scrollYunit*/) { not_ported("RF_RepositionLimit"); }

void GalRF::RF_Reposition(int /*scrollXunit*/, int /*scrollYunit*/) { not_ported("RF_Reposition"); }

void GalRF::RFL_SmoothScrollLimit(int /*scrollXdelta*/, int /*scrollYdelta*/) { not_ported("RFL_SmoothScrollLimit"); }

void GalRF::RF_SmoothScroll(int /*scrollXdelta*/, int /*scrollYdelta*/) { not_ported("RF_SmoothScroll"); }

void GalRF::RFL_NewRowHorz(bool /*bottom*/) { not_ported("RFL_NewRowHorz"); }

void GalRF::RFL_NewRowVert(bool /*right*/) { not_ported("RFL_NewRowVert"); }

void GalRF::RF_RenderTile16(int /*x*/, int /*y*/, int /*tile*/) { not_ported("RF_RenderTile16"); }

void GalRF::RF_RenderTile16m(int /*x*/, int /*y*/, int /*tile*/) { not_ported("RF_RenderTile16m"); }

void GalRF::RFL_MarkBlockDirty(int /*x*/, int /*y*/, int /*value*/) {}  // still to be written

int GalRF::RFL_IsBlockDirty(int /*x*/, int /*y*/) const { return 0; }  // still to be written

}  // namespace vedezu
