// Flower power and Dadivo bombs.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

objtype *DreamsGame::ThrowPower(int /*x*/, int /*y*/, int /*dir*/) { not_ported("ThrowPower"); }
void DreamsGame::PowerCount(objtype & /*ob*/) { not_ported("PowerCount"); }
void DreamsGame::PowerContact(objtype & /*ob*/, objtype & /*hit*/) { not_ported("PowerContact"); }
void DreamsGame::PowerReact(objtype & /*ob*/) { not_ported("PowerReact"); }
int DreamsGame::_floor_bounce(objtype & /*ob*/) { not_ported("_floor_bounce"); }

}  // namespace dreams
