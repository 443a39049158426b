// Over what shows.
#include "games/dreams/core/drm_vw.h"

namespace dreams {

bool DrmVW::VW_MarkUpdateBlock(int /*x1*/, int /*y1*/, int /*x2*/, int /*y2*/) { not_ported("VW_MarkUpdateBlock"); }
void DrmVW::VW_UpdateScreen() {}
void DrmVW::VWL_UpdateScreenBlocks() { not_ported("VWL_UpdateScreenBlocks"); }
void DrmVW::VWB_DrawTile8(int /*x*/, int /*y*/, int /*tile*/) { not_ported("VWB_DrawTile8"); }
void DrmVW::VWB_DrawTile8M(int /*x*/, int /*y*/, int /*tile*/) {}
void DrmVW::VWB_DrawPic(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VWB_DrawPic"); }
void DrmVW::VWB_DrawMPic(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VWB_DrawMPic"); }
void DrmVW::VWB_DrawSprite(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VWB_DrawSprite"); }
void DrmVW::VWB_Bar(int /*x*/, int /*y*/, int /*width*/, int /*height*/, int /*colour*/) {}
void DrmVW::VWB_Hlin(int /*x1*/, int /*x2*/, int /*y*/, int /*colour*/) { not_ported("VWB_Hlin"); }
void DrmVW::VWB_Vlin(int /*y1*/, int /*y2*/, int /*x*/, int /*colour*/) { not_ported("VWB_Vlin"); }
void DrmVW::VWB_DrawPropString(std::string_view /*text*/, int /*px*/, int /*py*/) {}

}  // namespace dreams
