// Frenchy, melon, pea pod and pea brain.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnFrenchy(int /*tilex*/, int /*tiley*/) { not_ported("SpawnFrenchy"); }
void DreamsGame::FrenchyThink(objtype & /*ob*/) { not_ported("FrenchyThink"); }
void DreamsGame::FrenchyRunThink(objtype & /*ob*/) { not_ported("FrenchyRunThink"); }
void DreamsGame::FrenchyThrow(objtype & /*ob*/) { not_ported("FrenchyThrow"); }
void DreamsGame::SpawnMelon(int /*tilex*/, int /*tiley*/, int /*dir*/) { not_ported("SpawnMelon"); }
void DreamsGame::MelonSpitThink(objtype & /*ob*/) { not_ported("MelonSpitThink"); }
void DreamsGame::SpawnPeaPod(int /*tilex*/, int /*tiley*/) { not_ported("SpawnPeaPod"); }
void DreamsGame::PeaPodThink(objtype & /*ob*/) { not_ported("PeaPodThink"); }
void DreamsGame::SpitPeaBrain(objtype & /*ob*/) { not_ported("SpitPeaBrain"); }
void DreamsGame::SpawnPeaBrain(int /*tilex*/, int /*tiley*/) { not_ported("SpawnPeaBrain"); }
void DreamsGame::PeaBrainThink(objtype & /*ob*/) { not_ported("PeaBrainThink"); }
void DreamsGame::PeaFlyReact(objtype & /*ob*/) { not_ported("PeaFlyReact"); }

}  // namespace dreams
