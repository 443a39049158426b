// The seven places for saved games.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

Rect DrmPanel::USL_DLSRect(const UserItem & /*item*/) { not_ported("USL_DLSRect"); }
bool DrmPanel::USL_CtlDLButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlDLButtonCustom"); }
bool DrmPanel::USL_CtlDSButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlDSButtonCustom"); }

}  // namespace dreams
