// King Duravi Zirid.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnDadivo(int /*tilex*/, int /*tiley*/) { not_ported("SpawnDadivo"); }
void DreamsGame::DadivoThink(objtype & /*ob*/) { not_ported("DadivoThink"); }
void DreamsGame::DadivoGroundReact(objtype & /*ob*/) { not_ported("DadivoGroundReact"); }
void DreamsGame::DadivoAirReact(objtype & /*ob*/) { not_ported("DadivoAirReact"); }
void DreamsGame::FragThink(objtype & /*ob*/) { not_ported("FragThink"); }
void DreamsGame::FinishThink(objtype & /*ob*/) { not_ported("FinishThink"); }

}  // namespace dreams
