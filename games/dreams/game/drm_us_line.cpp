// The pointer is away meanwhile.
#include "games/dreams/game/drm_us.h"

namespace dreams {

bool DrmUS::US_LineInput(int x, int y, std::string &text, bool escok, int maxchars, int maxwidth) {
    VW_HideCursor();
    const bool accepted = LaterGame::US_LineInput(x, y, text, escok, maxchars, maxwidth);
    VW_ShowCursor();
    VW_UpdateScreen();
    return accepted;
}

}  // namespace dreams
