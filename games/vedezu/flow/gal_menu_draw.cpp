// The open card on the wrist watch.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

void GalMenu::US_DrawCards() {}  // still to be written

void GalMenu::USL_DrawCard() { not_ported("USL_DrawCard"); }

void GalMenu::USL_DrawCardItem(US_CardItem & /*item*/) { not_ported("USL_DrawCardItem"); }

void GalMenu::USL_DrawCardItemIcon(US_CardItem & /*item*/) { not_ported("USL_DrawCardItemIcon"); }

void GalMenu::USL_DrawMenuFooter() { not_ported("USL_DrawMenuFooter"); }

void GalMenu::USL_SetMenuFooter() { not_ported("USL_SetMenuFooter"); }

}  // namespace vedezu
