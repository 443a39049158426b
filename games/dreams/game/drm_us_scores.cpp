// The best players.
#include "games/dreams/game/drm_us.h"

namespace dreams {

void DrmUS::US_CheckHighScore(int32_t /*score*/, int /*completed*/) { not_ported("US_CheckHighScore"); }
void DrmUS::US_DisplayHighScores(int /*which*/) { not_ported("US_DisplayHighScores"); }

}  // namespace dreams
