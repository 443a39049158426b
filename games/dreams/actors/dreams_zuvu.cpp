// Zuvu stands, waits, sleeps, ducks, walks and throws.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnZuvu(int /*tilex*/, int /*tiley*/, int /*dir*/) { not_ported("SpawnZuvu"); }
void DreamsGame::ZuvuStandThink(objtype & /*ob*/) { not_ported("ZuvuStandThink"); }
void DreamsGame::ZuvuPauseThink(objtype & /*ob*/) { not_ported("ZuvuPauseThink"); }
void DreamsGame::ZuvuGoSleepThink(objtype & /*ob*/) { not_ported("ZuvuGoSleepThink"); }
void DreamsGame::ZuvuSleepThink(objtype & /*ob*/) { not_ported("ZuvuSleepThink"); }
void DreamsGame::ZuvuDuckThink(objtype & /*ob*/) { not_ported("ZuvuDuckThink"); }
void DreamsGame::ZuvuDropDownThink(objtype & /*ob*/) { not_ported("ZuvuDropDownThink"); }
void DreamsGame::ZuvuWalkThink(objtype & /*ob*/) { not_ported("ZuvuWalkThink"); }
void DreamsGame::ZuvuThrow(objtype & /*ob*/) { not_ported("ZuvuThrow"); }

}  // namespace dreams
