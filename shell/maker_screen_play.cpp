// Trying a level out.
#include "shell/maker_screen.h"

#include "base/not_ported.h"
#include "shell/game_host.h"

void MakerScreen::play_start() { not_ported("MakerScreen::play_start"); }
void MakerScreen::play_here() { not_ported("MakerScreen::play_here"); }
void MakerScreen::play_saved(const std::string & /*path*/) { not_ported("MakerScreen::play_saved"); }
// Null means no game is on. editing(), input(), frame() and back() ask this to keep out of a
// running game's way.
GameHost *MakerScreen::host() const { return playing.get(); }
