// The page that shows while the game starts.
#include "games/dreams/game/drm_us.h"

namespace dreams {

void DrmUS::US_TextScreen() { not_ported("US_TextScreen"); }
void DrmUS::US_UpdateTextScreen() { not_ported("US_UpdateTextScreen"); }
void DrmUS::US_FinishTextScreen() { not_ported("US_FinishTextScreen"); }
void DrmUS::USL_ClearTextScreen() { not_ported("USL_ClearTextScreen"); }
void DrmUS::USL_ScreenDraw(int /*x*/, int /*y*/, std::string_view /*text*/, int /*attr*/) {
    not_ported("USL_ScreenDraw");
}
void DrmUS::USL_Show(int /*x*/, int /*y*/, int /*w*/, bool /*show*/, bool /*highlight*/) { not_ported("USL_Show"); }
void DrmUS::USL_ShowMem(int /*x*/, int /*y*/, int /*kilobytes*/) { not_ported("USL_ShowMem"); }

}  // namespace dreams
