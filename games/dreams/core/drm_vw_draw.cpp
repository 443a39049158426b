// Onto the page that is drawn, or at an address.
#include "games/dreams/core/drm_vw.h"

namespace dreams {

void DrmVW::VW_MemToScreen(ByteView /*source*/, int /*dest*/, int /*width*/, int /*height*/) {
    not_ported("VW_MemToScreen");
}
void DrmVW::VW_ScreenToMem(int /*source*/, Bytes & /*dest*/, int /*width*/, int /*height*/) {
    not_ported("VW_ScreenToMem");
}
void DrmVW::VW_ScreenToScreen(int /*source*/, int /*dest*/, int /*width*/, int /*height*/) {
    not_ported("VW_ScreenToScreen");
}
void DrmVW::VW_MaskBlock(ByteView /*source*/, int /*dest*/, int /*width*/, int /*height*/, int /*planesize*/) {
    not_ported("VW_MaskBlock");
}
void DrmVW::VW_DrawTile8(int /*xbyte*/, int /*y*/, int /*tile*/) { not_ported("VW_DrawTile8"); }
void DrmVW::VW_DrawTile8M(int /*xbyte*/, int /*y*/, int /*tile*/) { not_ported("VW_DrawTile8M"); }
void DrmVW::VW_Hlin(int /*x1*/, int /*x2*/, int /*y*/, int /*colour*/) { not_ported("VW_Hlin"); }
void DrmVW::VW_Vlin(int /*y1*/, int /*y2*/, int /*x*/, int /*colour*/) { not_ported("VW_Vlin"); }
void DrmVW::VW_Bar(int /*x*/, int /*y*/, int /*width*/, int /*height*/, int /*colour*/) { not_ported("VW_Bar"); }

}  // namespace dreams
