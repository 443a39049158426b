// Zuvu on the world map.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnWorldZuvu(int /*tilex*/, int /*tiley*/) { not_ported("SpawnWorldZuvu"); }
void DreamsGame::ZuvuWorldThink(objtype & /*ob*/) { not_ported("ZuvuWorldThink"); }
void DreamsGame::ZuvuWorldWalk(objtype & /*ob*/) { not_ported("ZuvuWorldWalk"); }
void DreamsGame::CheckEnterLevel(objtype & /*ob*/) { not_ported("CheckEnterLevel"); }

}  // namespace dreams
