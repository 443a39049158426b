// How the finales of all three games tell their story.
#include "games/doruvidez/doru_demo.h"
#include "games/doruvidez/doru_texts.h"

namespace doru {

// Prints the finales' stories: _tell opens a window, types a text into it and holds it,
// EraseWindow blanks the current window, and _show_end_text shows the release's own closing text.
void DoruDemo::TypeText(std::string_view text) {
    for (size_t i = 0; i < text.size(); ++i) {
        Print(text.substr(i, 1));
        // A text of 100 characters takes 600 retraces.
        WaitVBL(6);
    }
}

void DoruDemo::_tell(std::string_view key, Window window, int wait) {
    DrawWindow(window.left, window.top, window.right, window.bottom);
    TypeText(doru_text(key));
    WaitVBL(wait);
}

void DoruDemo::_show_end_text(int fanfare) {
    originx = TILE_ALIGN(originx);
    RF_ForceRefresh();
    RF_Refresh();
    RF_Refresh();
    DrawTextScreen(endtextPtr, 0, 22);
    PlaySound(SND.ZUVUSLEFTSND);
    // The first sound ends before the fanfare is asked for.
    WaitEndSound();
    PlaySound(fanfare);
    ShowText(endtextPtr, 0, 22);
}

void DoruDemo::EraseWindow() { CharBar(window.win_xl, window.win_yl, window.win_xh, window.win_yh, 0); }

}  // namespace doru
