// The help texts.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

bool DrmPanel::USL_CtlHButtonCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlHButtonCustom"); }
std::vector<std::string> DrmPanel::USL_FormatHelp(std::string /*text*/) { not_ported("USL_FormatHelp"); }
void DrmPanel::USL_DrawHelp(const std::vector<std::string> & /*lines*/, int /*first*/, int /*end*/, int /*at*/,
                            int /*height*/) {
    not_ported("USL_DrawHelp");
}
void DrmPanel::USL_DoHelp(const std::string & /*text*/) { not_ported("USL_DoHelp"); }

}  // namespace dreams
