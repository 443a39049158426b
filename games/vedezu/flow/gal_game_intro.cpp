// The title sequence: two words cross, credits rise, and the title picture appears point by point.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::CK_DrawTitleWords() { CK_ShowTitleScreen(); }  // still to be written

void GalGame::CK_ShowTitleScreen() {
    constexpr int PATIENCE = 420;  // tics
    CA_SetGrPurge();
    VH_DrawBitmap(0, 0, CK_CHUNKNUM("PIC_TITLESCREEN"));
    VL_SetScrollCoords(0, 0);
    VL_Present();
    IN_UserInput(PATIENCE, false);
    CA_ClearMarks();
    CK_HandleDemoKeys();
    VL_Present();
}

}  // namespace vedezu
