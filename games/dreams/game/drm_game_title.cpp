// The title's round until somebody presses a key: 1.00 slides over a level of its own, 1.93 shows a picture.
#include <algorithm>

#include "games/dreams/game/drm_game.h"
#include "games/dreams/game/drm_story.h"

namespace dreams {

void DrmGame::DemoLoop_Old() {
    restartgame = gd_Continue;
    while (true) {
        gamestate.mapon = TITLE_MAP;
        loadedgame = false;
        SetupGameLevel(true);
        while (!restartgame && !loadedgame) {
            VW_InitDoubleBuffer();
            IN_ClearKeysDown();
            while (!_title_pages()) continue;
            US_ControlPanel();
        }
        if (!loadedgame) NewGame();
        GameLoop();
    }
}

// Once around: the title, who made it, whose it is, and the best players.
bool DrmGame::_title_pages() {
    constexpr int MIDDLE = 1408, TOP = 704, CREDITS = 2272, PUBLISHER = 544;  // where the view goes
    constexpr int WIDTH = 112, HEIGHT = 200;
    const auto column = [](int x) {
        US_Window window;
        window.us_windowX = window.us_printX = int16_t(x), window.us_printY = 10;
        window.us_windowW = WIDTH, window.us_windowH = HEIGHT;
        return window;
    };
    const TitlePages pages = title_pages(*data);
    RF_NewPosition(MIDDLE, TOP);
    RF_ForceRefresh();
    return Wait(2 * TickBase) || ShowText(CREDITS, column(212), pages.credits) ||
           ShowText(PUBLISHER, column(4), pages.publisher) || MoveTitleTo(MIDDLE) || Wait(3 * TickBase) ||
           _show_best_players(8 * TickBase);
}

bool DrmGame::_show_best_players(int time) {
    VWB_Bar(0, 0, EgaCard::WIDTH, EgaCard::HEIGHT, FIRSTCOLOR);
    US_DisplayHighScores(-1);
    return IN_UserInput(time, false);
}

// A pixel a tic, however long a frame takes.
bool DrmGame::MoveTitleTo(int offset) {
    const int direction = offset < originxglobal ? -1 : 1;
    for (int pixels = 1, at = -1; at != originxglobal;) {
        at = originxglobal;
        const int step = direction * pixels * PIXGLOBAL;
        if ((at + step - offset) * direction >= 0) break;
        const uint32_t before = SD_GetTimeCount();
        RF_Scroll(step, 0);
        RF_Refresh();
        if (IN_IsUserInput()) return true;
        pixels = std::max(s16(SD_GetTimeCount() - before), int16_t(1));
    }
    if (offset != originxglobal) {
        RF_Scroll(offset - originxglobal, 0);
        RF_Refresh();
    }
    return false;
}

bool DrmGame::Wait(int time) {
    for (const uint32_t end = SD_GetTimeCount() + uint32_t(time); SD_GetTimeCount() < end;) {
        if (IN_IsUserInput()) return true;
        if (SD_GetTimeCount() % 2)
            poll_event();
        else
            RF_Refresh();
    }
    return IN_IsUserInput();
}

// Printed a second time it is gone. Meanwhile the title stands still: its moving tiles would wipe parts of the text.
bool DrmGame::ShowText(int offset, const US_Window &where, std::string_view text) {
    if (MoveTitleTo(offset)) return true;
    const auto print = [&] {
        window() = where;
        US_CPrint(text);
        VW_UpdateScreen();
    };
    print();
    if (IN_UserInput(5 * TickBase, false)) return true;
    print();
    return false;
}

void DrmGame::DemoLoop_New() {
    const uint16_t oldbuffer = bufferofs, olddisplay = displayofs;
    restartgame = gd_Continue;
    while (true) {
        loadedgame = false;
        LoadLIBShape();
        while (!restartgame && !loadedgame) {
            VW_InitDoubleBuffer();
            IN_ClearKeysDown();
            while (!_title_pictures()) continue;
            bufferofs = oldbuffer, displayofs = olddisplay;
            VW_FixRefreshBuffer();
            US_ControlPanel();
        }
        if (!loadedgame) NewGame();
        FreeShape();
        GameLoop();
    }
}

bool DrmGame::_title_pictures() {
    const auto show_picture = [this](int time) {
        constexpr int BESIDE = 200;  // the line where it is unpacked, below what shows
        VW_SetScreen(0, 0);
        MoveGfxDst(0, BESIDE);
        UnpackEGAShapeToScreen(0, 0);
        VW_ScreenToScreen(BESIDE * SCREENWIDTH, 0, EgaCard::WIDTH / 8, EgaCard::HEIGHT);
        return IN_UserInput(time, false);
    };
    const bool has_one = !data->title_shape.data.empty();
    if (has_one && (show_picture(4 * TickBase) || show_picture(3 * TickBase))) return true;
    displayofs = 0;
    return _show_best_players(6 * TickBase);
}

}  // namespace dreams
