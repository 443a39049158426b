// Demos: the game plays itself.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_PlayDemo(int /*demoNumber*/) { not_ported("CK_PlayDemo"); }

void GalGame::CK_PlayDemoFile(const std::string & /*demoName*/) { not_ported("CK_PlayDemoFile"); }

}  // namespace vedezu
