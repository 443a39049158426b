// The title sequence: two words cross, credits rise, and the title picture appears point by point.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_DrawTitleWords() { not_ported("CK_DrawTitleWords"); }

void GalGame::CK_ShowTitleScreen() { not_ported("CK_ShowTitleScreen"); }

void GalGame::CK_FizzleFade() { not_ported("CK_FizzleFade"); }

}  // namespace vedezu
