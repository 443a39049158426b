// The story, which scrolls away into the distance.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_DrawStoryScroll() {}  // still to be written

std::string GalGame::CK_TranslateString(std::string_view /*text*/) { return {}; }  // still to be written

}  // namespace vedezu
