// What many have alike.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::DoGravity(objtype & /*ob*/) { not_ported("DoGravity"); }
void DreamsGame::AccelerateX(objtype & /*ob*/, int /*dir*/, int /*maxspeed*/) { not_ported("AccelerateX"); }
void DreamsGame::FrictionX(objtype & /*ob*/) { not_ported("FrictionX"); }
void DreamsGame::ProjectileThink(objtype & /*ob*/) { not_ported("ProjectileThink"); }
void DreamsGame::DrawReact(objtype & /*ob*/) { not_ported("DrawReact"); }
void DreamsGame::DrawReact2(objtype & /*ob*/) { not_ported("DrawReact2"); }
void DreamsGame::DrawReact3(objtype & /*ob*/) { not_ported("DrawReact3"); }
void DreamsGame::WalkReact(objtype & /*ob*/) { not_ported("WalkReact"); }
void DreamsGame::BackupReact(objtype & /*ob*/) { not_ported("BackupReact"); }
void DreamsGame::ProjectileReact(objtype & /*ob*/) { not_ported("ProjectileReact"); }

}  // namespace dreams
