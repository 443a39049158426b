// The control panel's questions and messages.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

bool GalMenu::USL_CtlDialog(const std::string & /*s1*/, const std::string & /*s2*/, const std::string & /*s3*/,
                            int /*min_w*/) {
    not_ported("USL_CtlDialog");
}

void GalMenu::USL_LoadSaveMessage(const std::string & /*s1*/, const std::string & /*s2*/) {
    not_ported("USL_LoadSaveMessage");
}

}  // namespace vedezu
