// Keys move the pointer, or hit something at once.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

bool DrmPanel::USL_CheckScan() { not_ported("USL_CheckScan"); }
void DrmPanel::USL_HitHotKey(int /*level*/, int /*n*/) { not_ported("USL_HitHotKey"); }
void DrmPanel::USL_FindRect(const Rect & /*r*/, int /*xd*/, int /*yd*/) { not_ported("USL_FindRect"); }
void DrmPanel::USL_GlideCursor(int /*x*/, int /*y*/) { not_ported("USL_GlideCursor"); }
void DrmPanel::US_StartCursor() { not_ported("US_StartCursor"); }

}  // namespace dreams
