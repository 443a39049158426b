// The control panel's pointer.
#include "games/dreams/core/drm_vw.h"

namespace dreams {

void DrmVW::VW_SetCursor(int /*spritenum*/) { not_ported("VW_SetCursor"); }
void DrmVW::VW_MoveCursor(int /*x*/, int /*y*/) { not_ported("VW_MoveCursor"); }
void DrmVW::VWL_DrawCursor() { not_ported("VWL_DrawCursor"); }
void DrmVW::VWL_EraseCursor() { not_ported("VWL_EraseCursor"); }

}  // namespace dreams
