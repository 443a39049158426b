// The score box.
#include "games/dreams/actors/dreams_game.h"

namespace dreams {

void DreamsGame::SpawnScore() { not_ported("SpawnScore"); }
void DreamsGame::FixScoreBox() { not_ported("FixScoreBox"); }
void DreamsGame::ScoreThink(objtype & /*ob*/) { not_ported("ScoreThink"); }
void DreamsGame::ScoreReact(objtype & /*ob*/) { not_ported("ScoreReact"); }
void DreamsGame::MemDrawChar(int /*character*/, int /*column*/, int /*row*/) { not_ported("MemDrawChar"); }
void DreamsGame::ShiftScore() { not_ported("ShiftScore"); }

}  // namespace dreams
