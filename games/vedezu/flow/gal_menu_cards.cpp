// The control panel's cards, and the pile in which they lie open.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

void GalMenu::US_SetupCards(US_CardPtr /*initial*/) { not_ported("US_SetupCards"); }

bool GalMenu::USL_PushCard(US_CardPtr /*card*/) { not_ported("USL_PushCard"); }

void GalMenu::USL_PopCard() { not_ported("USL_PopCard"); }

}  // namespace vedezu
