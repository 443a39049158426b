// Broccolash, asparagus, tater trooper, squasher, carrot.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnBrocco(int /*tilex*/, int /*tiley*/) { not_ported("SpawnBrocco"); }
void DreamsGame::BroccoThink(objtype & /*ob*/) { not_ported("BroccoThink"); }
void DreamsGame::BroccoGetUp(objtype & /*ob*/) { not_ported("BroccoGetUp"); }
void DreamsGame::SpawnAspar(int /*tilex*/, int /*tiley*/) { not_ported("SpawnAspar"); }
void DreamsGame::SpawnTater(int /*tilex*/, int /*tiley*/) { not_ported("SpawnTater"); }
void DreamsGame::TaterThink(objtype & /*ob*/) { not_ported("TaterThink"); }
void DreamsGame::SpawnSquasher(int /*tilex*/, int /*tiley*/) { not_ported("SpawnSquasher"); }
void DreamsGame::SquasherThink(objtype & /*ob*/) { not_ported("SquasherThink"); }
void DreamsGame::SquasherJumpReact(objtype & /*ob*/) { not_ported("SquasherJumpReact"); }
void DreamsGame::SpawnCarrot(int /*tilex*/, int /*tiley*/) { not_ported("SpawnCarrot"); }
void DreamsGame::CarrotReact(objtype & /*ob*/) { not_ported("CarrotReact"); }
void DreamsGame::CarrotAirReact(objtype & /*ob*/) { not_ported("CarrotAirReact"); }

}  // namespace dreams
