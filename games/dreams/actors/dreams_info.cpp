// Who stands on the map.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::HandleInfo(int /*maptile*/, int /*mapx*/, int /*mapy*/) { not_ported("HandleInfo"); }

}  // namespace dreams
