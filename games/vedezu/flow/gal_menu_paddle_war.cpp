// Paddle war: a game on the wrist watch.
#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

bool GalMenu::CK_PaddleWar(US_Message /*message*/, US_CardItem * /*item*/) { not_ported("CK_PaddleWar"); }

}  // namespace vedezu
