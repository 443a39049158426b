// The loading box, which counts down.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_BeginCacheBox(const std::string & /*title*/, int /*numChunks*/) { not_ported("CK_BeginCacheBox"); }

void GalGame::CK_UpdateCacheBox() { not_ported("CK_UpdateCacheBox"); }

}  // namespace vedezu
