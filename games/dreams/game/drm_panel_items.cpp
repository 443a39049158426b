// One item, and the lines around it.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

void DrmPanel::USL_DrawItem(int /*level*/, int /*n*/) {}
void DrmPanel::USL_DoHit(int /*level*/, int /*n*/) { not_ported("USL_DoHit"); }
bool DrmPanel::USL_IsInRect(int /*x*/, int /*y*/, int & /*level*/, int & /*n*/) const { return false; }
int DrmPanel::USL_FindDown(const UserItems & /*items*/) { return -1; }
void DrmPanel::USL_ShowHelp(std::string_view /*text*/) { not_ported("USL_ShowHelp"); }
void DrmPanel::USL_ClearBottom() { not_ported("USL_ClearBottom"); }
void DrmPanel::USL_HandleError(std::string_view /*text*/) { not_ported("USL_HandleError"); }

}  // namespace dreams
