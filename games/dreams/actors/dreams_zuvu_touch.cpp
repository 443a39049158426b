// What he touches, and how he dies.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::KillZuvu() { not_ported("KillZuvu"); }
void DreamsGame::ZuvuDieThink(objtype & /*ob*/) { not_ported("ZuvuDieThink"); }
void DreamsGame::ZuvuContact(objtype & /*ob*/, objtype & /*hit*/) { not_ported("ZuvuContact"); }
void DreamsGame::_take_bonus(objtype & /*bonus*/) { not_ported("_take_bonus"); }
void DreamsGame::ZuvuSimpleReact(objtype & /*ob*/) { not_ported("ZuvuSimpleReact"); }
void DreamsGame::ZuvuStandReact(objtype & /*ob*/) { not_ported("ZuvuStandReact"); }
void DreamsGame::ZuvuWalkReact(objtype & /*ob*/) { not_ported("ZuvuWalkReact"); }
void DreamsGame::ZuvuAirReact(objtype & /*ob*/) { not_ported("ZuvuAirReact"); }

}  // namespace dreams
