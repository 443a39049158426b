// Tomatooth, grape, cart, Apel.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnTomat(int /*tilex*/, int /*tiley*/) { not_ported("SpawnTomat"); }
void DreamsGame::TomatBounceThink(objtype & /*ob*/) { not_ported("TomatBounceThink"); }
void DreamsGame::TomatReact(objtype & /*ob*/) { not_ported("TomatReact"); }
void DreamsGame::SpawnGrape(int /*tilex*/, int /*tiley*/) { not_ported("SpawnGrape"); }
void DreamsGame::GrapeThink(objtype & /*ob*/) { not_ported("GrapeThink"); }
void DreamsGame::GrapeFallReact(objtype & /*ob*/) { not_ported("GrapeFallReact"); }
void DreamsGame::GrapeRiseReact(objtype & /*ob*/) { not_ported("GrapeRiseReact"); }
void DreamsGame::SpawnCart(int /*tilex*/, int /*tiley*/) { not_ported("SpawnCart"); }
void DreamsGame::CartReact(objtype & /*ob*/) { not_ported("CartReact"); }
void DreamsGame::SpawnApel(int /*tilex*/, int /*tiley*/) { not_ported("SpawnApel"); }
void DreamsGame::ApelThink(objtype & /*ob*/) { not_ported("ApelThink"); }
void DreamsGame::ApelClimbThink(objtype & /*ob*/) { not_ported("ApelClimbThink"); }
void DreamsGame::ApelSlideThink(objtype & /*ob*/) { not_ported("ApelSlideThink"); }
void DreamsGame::ApelClimbReact(objtype & /*ob*/) { not_ported("ApelClimbReact"); }
void DreamsGame::ApelFallReact(objtype & /*ob*/) { not_ported("ApelFallReact"); }

}  // namespace dreams
