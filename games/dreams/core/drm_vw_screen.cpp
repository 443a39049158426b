// Modes, colours, pages.
#include "games/dreams/core/drm_vw.h"

namespace dreams {

void DrmVW::VW_Startup() { not_ported("VW_Startup"); }
void DrmVW::VW_Shutdown() { not_ported("VW_Shutdown"); }
void DrmVW::VW_SetScreenMode(int /*mode*/) { not_ported("VW_SetScreenMode"); }
void DrmVW::VW_SetLineWidth(int /*width*/) { not_ported("VW_SetLineWidth"); }
void DrmVW::VW_ClearVideo(int /*colour*/) { not_ported("VW_ClearVideo"); }
void DrmVW::VW_ColorBorder(int /*colour*/) { not_ported("VW_ColorBorder"); }
void DrmVW::VW_FadeOut() { not_ported("VW_FadeOut"); }
void DrmVW::VW_FadeIn() { not_ported("VW_FadeIn"); }
void DrmVW::VW_SetScreen(int /*start*/, int /*pelpan*/) { not_ported("VW_SetScreen"); }
void DrmVW::VW_InitDoubleBuffer() { not_ported("VW_InitDoubleBuffer"); }
void DrmVW::VW_FixRefreshBuffer() { not_ported("VW_FixRefreshBuffer"); }
FrameNotes DrmVW::frame_notes() { return {}; }

}  // namespace dreams
