// Doors, items, and flowers that were enemies.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnBonus(int /*tilex*/, int /*tiley*/, int /*type*/) { not_ported("SpawnBonus"); }
void DreamsGame::SpawnDoor(int /*tilex*/, int /*tiley*/) { not_ported("SpawnDoor"); }
void DreamsGame::BonusThink(objtype & /*ob*/) { not_ported("BonusThink"); }
void DreamsGame::DoorContact(objtype & /*ob*/, objtype & /*hit*/) { not_ported("DoorContact"); }
void DreamsGame::ChangeToFlower(objtype & /*ob*/) { not_ported("ChangeToFlower"); }
void DreamsGame::FlowerThink(objtype & /*ob*/) { not_ported("FlowerThink"); }
void DreamsGame::ChangeFromFlower(objtype & /*ob*/) { not_ported("ChangeFromFlower"); }

}  // namespace dreams
