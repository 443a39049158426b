// From its opening to its end.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

void DrmPanel::US_ControlPanel() { not_ported("US_ControlPanel"); }
void DrmPanel::USL_SetUpCtlPanel() { not_ported("USL_SetUpCtlPanel"); }
void DrmPanel::USL_TearDownCtlPanel() { not_ported("USL_TearDownCtlPanel"); }
bool DrmPanel::USL_CtlButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlButtonCustom"); }
void DrmPanel::_draw_panel() { not_ported("_draw_panel"); }

}  // namespace dreams
