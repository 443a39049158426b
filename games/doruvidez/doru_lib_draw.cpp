// Not written yet.
#include "games/doruvidez/doru_lib.h"

void DoruLib::DrawChar(int, int, int) { not_ported("DrawChar"); }
void DoruLib::DrawTile(int, int, int) { not_ported("DrawTile"); }
void DoruLib::DrawPic(int, int, int) { not_ported("DrawPic"); }
void DoruLib::DrawSprite(int, int, int) { not_ported("DrawSprite"); }
void DoruLib::RF_ForceRefresh() { not_ported("RF_ForceRefresh"); }
void DoruLib::VidRefresh() { not_ported("VidRefresh"); }
void DoruLib::VidInitDraw() { not_ported("VidInitDraw"); }
void DoruLib::_draw_page() { not_ported("_draw_page"); }
void DoruLib::EGAplane(int) { not_ported("EGAplane"); }
void DoruLib::EGAlatch() { not_ported("EGAlatch"); }
void DoruLib::CRTCstart(int) { not_ported("CRTCstart"); }
void DoruLib::EGASplitScreen(int) { not_ported("EGASplitScreen"); }
void DoruLib::_latch(uint16_t, uint16_t) { not_ported("_latch"); }
