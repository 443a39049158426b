// The title's round, 1.00's and 1.93's.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::DemoLoop_Old() { not_ported("DemoLoop_Old"); }
void DrmGame::DemoLoop_New() { not_ported("DemoLoop_New"); }
bool DrmGame::MoveTitleTo(int /*offset*/) { not_ported("MoveTitleTo"); }
bool DrmGame::Wait(int /*time*/) { not_ported("Wait"); }
bool DrmGame::ShowText(int /*offset*/, const US_Window & /*where*/, std::string_view /*text*/) {
    not_ported("ShowText");
}

}  // namespace dreams
