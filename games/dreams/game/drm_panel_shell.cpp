// The shell's pages.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

void DrmPanel::_shell_panel_setup() { not_ported("_shell_panel_setup"); }
bool DrmPanel::USL_CtlShellKeyCustom(UICall /*call*/, int /*level*/, int /*n*/) { not_ported("USL_CtlShellKeyCustom"); }
bool DrmPanel::USL_CtlShellScoresCustom(UICall /*call*/, int /*level*/, int /*n*/) {
    not_ported("USL_CtlShellScoresCustom");
}
void DrmPanel::_shell_page_list(const std::string & /*start*/) { not_ported("_shell_page_list"); }
void DrmPanel::_shell_list_draw(ShellPages & /*pages*/) { not_ported("_shell_list_draw"); }
std::string DrmPanel::_shell_capture(const Binding & /*binding*/) { not_ported("_shell_capture"); }

}  // namespace dreams
