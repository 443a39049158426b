// New game, controls, sound, the end.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

void DrmPanel::_show_bottom(UserItems * /*items*/) { not_ported("_show_bottom"); }
void DrmPanel::USL_GiveAbortWarning() { not_ported("USL_GiveAbortWarning"); }
bool DrmPanel::USL_CtlPButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlPButtonCustom"); }
bool DrmPanel::USL_CtlPSButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlPSButtonCustom"); }
bool DrmPanel::USL_CtlPRButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlPRButtonCustom"); }
bool DrmPanel::USL_CtlDButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlDButtonCustom"); }
bool DrmPanel::USL_CtlDEButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlDEButtonCustom"); }
bool DrmPanel::USL_CtlSButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlSButtonCustom"); }
bool DrmPanel::USL_CtlCButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlCButtonCustom"); }
bool DrmPanel::USL_CtlCKbdButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) {
    not_ported("USL_CtlCKbdButtonCustom");
}

}  // namespace dreams
