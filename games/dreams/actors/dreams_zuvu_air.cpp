// He jumps, falls, and climbs poles.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::ZuvuAirThink(objtype & /*ob*/) { not_ported("ZuvuAirThink"); }
bool DreamsGame::CheckGrabPole(objtype & /*ob*/) { not_ported("CheckGrabPole"); }
void DreamsGame::PoleActions(objtype & /*ob*/) { not_ported("PoleActions"); }
void DreamsGame::ZuvuPoleThink(objtype & /*ob*/) { not_ported("ZuvuPoleThink"); }
void DreamsGame::ZuvuClimbThink(objtype & /*ob*/) { not_ported("ZuvuClimbThink"); }
void DreamsGame::ZuvuDropThink(objtype & /*ob*/) { not_ported("ZuvuDropThink"); }

}  // namespace dreams
