// What was drawn reaches the card: two pages, one shown, one written.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::VL_Startup() { not_ported("VL_Startup"); }

void GalLib::VL_ResizeScreen(int /*w*/, int /*h*/) { not_ported("VL_ResizeScreen"); }

void GalLib::VL_Shutdown() { not_ported("VL_Shutdown"); }

void GalLib::VL_Present() { not_ported("VL_Present"); }

void GalLib::VL_ShowRows(int /*y0*/, int /*y1*/, int /*colour*/) { not_ported("VL_ShowRows"); }

void GalLib::VL_ShowPixels(std::span<const int> /*positions*/) { not_ported("VL_ShowPixels"); }

void GalLib::VL_ClearVideo() { not_ported("VL_ClearVideo"); }

void GalLib::VL_SetScrollCoords(int /*x*/, int /*y*/) { not_ported("VL_SetScrollCoords"); }

int GalLib::VL_GetTics(int /*wait*/) { not_ported("VL_GetTics"); }

void GalLib::VL_DelayTics(int /*tics*/) { not_ported("VL_DelayTics"); }

FrameNotes GalLib::frame_notes() { return {}; }  // still to be written

}  // namespace vedezu
