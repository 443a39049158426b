// The windows in which the episodes' people talk: a face, and what it says beside it.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

namespace {
constexpr int FACE_WIDTH = 48;
}

void GalGame::talk(Name face, FaceSide side, int down, std::string_view text) {
    US_CenterWindow(26, 8);
    us_windowW = int16_t(us_windowW - FACE_WIDTH);
    if (side == FaceSide::LEFT) {
        VHB_DrawBitmap(us_windowX, us_windowY, CK_CHUNKNUM(face));
        us_windowX = int16_t(us_windowX + FACE_WIDTH);
        us_printX = us_windowX;
    } else {
        talk_face(face);
    }
    us_printY = int16_t(us_printY + down);
    US_CPrint(text);
}

void GalGame::talk_face(Name face) { VHB_DrawBitmap(us_windowX + us_windowW, us_windowY, CK_CHUNKNUM(face)); }

void GalGame::talk_wait(int retraces, int sound) {
    VH_UpdateScreen();
    if (sound >= 0) SD_PlaySound(sound);
    VL_DelayTics(retraces);
    IN_ClearKeysDown();
    IN_WaitButton();
    lists.painted_whole();  // what the window covered is marked: the next frame paints it, without a forced refresh
}

}  // namespace vedezu
