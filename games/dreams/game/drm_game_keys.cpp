// Keys of play beside the controls: windows over it, quick saves, the control panel, and F10 with a letter.
#include <cstdlib>

#include "base/text.h"
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::CheckKeys() {
    if (screenfaded) return;
    const auto time_stood_still = [this] { lasttimecount = int32_t(SD_GetTimeCount()); };

    if (wants_status(KEY_SPACE)) {
        StatusWindow();
        IN_ClearKeysDown();
        RF_ForceRefresh();
        time_stood_still();
    }
    if (in_Paused) {
        _show_window(8, 3, "PAUSED");
        IN_Ack();
        RF_ForceRefresh();
        in_Paused = false;
    }

    const int key = IN_CheckAck();  // what closed a window doesn't open the next one
    if ((key == KEY_F8 || key == KEY_F9) && options && options->is_on("quicksave")) {
        IN_ClearKeysDown();
        VW_FixRefreshBuffer();
        shell_quick_key(key);
        IN_ClearKeysDown();
        if (!loadedgame) RF_ForceRefresh();
        time_stood_still();
    }
    if ((key >= KEY_F1 && key <= KEY_F7) || key == KEY_ESC) {
        _show_window(20, 8, "Loading");
        US_ControlPanel();
        IN_ClearKeysDown();
        if (restartgame)
            playstate = resetgame;
        else if (!loadedgame)
            RF_ForceRefresh();
        time_stood_still();
    }
    if (IN_GetKeyState(KEY_F10) && DebugKeys()) {
        RF_ForceRefresh();
        time_stood_still();
    }
}

// Lives and bombs on the left; the score for the next life, and keys, on the right.
void DrmGame::StatusWindow() {
    constexpr int LEFT = 8, RIGHT = LEFT + 50, FIRST_ROW = 20, SECOND_ROW = 36, AFTER = 4;
    US_CenterWindow(22, 7);
    const auto go_to = [this](int x, int y) { us_printX = s16(us_windowX + x), us_printY = s16(us_windowY + y); };
    go_to(0, 4);
    US_CPrint("Status Window");
    // Tiles of 8 x 8 pixels, which lie at whole bytes, and a number behind them.
    const auto count = [this](int tile, int rows, int number) {
        const int x = (us_printX + 7) & ~7, y = us_printY;
        for (int i = 0; i < 2 * rows; ++i) VWB_DrawTile8(x + i % 2 * 8, y + i / 2 * 8, tile + i);
        us_printX = s16(x + 16 + AFTER), us_printY = s16(y + (rows - 1) * 4);
        US_Print(std::to_string(number));
    };
    constexpr int KEYS = 24, LIVES = 26, BOMBS = 32;  // tiles
    go_to(LEFT, FIRST_ROW);
    count(LIVES, 1, u16(gamestate.lives));
    go_to(LEFT, SECOND_ROW);
    count(BOMBS, 2, u16(gamestate.dadivobombs));
    go_to(RIGHT, FIRST_ROW);
    {
        const Meanwhile colour(fontcolor, uint8_t(F_SECONDCOLOR));
        US_Print("Next ");
    }
    count(LIVES, 1, gamestate.nextextra);
    go_to(RIGHT, SECOND_ROW + 4);
    count(KEYS, 1, u16(gamestate.keys));
    VW_UpdateScreen();
    IN_Ack();
}

bool DrmGame::DebugKeys() {
    const auto say = [this](int w, int h, const std::string &text) {
        _show_window(w, h, text);
        IN_Ack();
        return true;
    };
    const auto toggle = [&say](bool &cheat, const char *name, int w, int h) {
        cheat = !cheat;
        return say(w, h, text_format("%s %s", name, cheat ? "ON" : "OFF"));
    };
    if (IN_GetKeyState(KEY_G)) return toggle(godmode, "God mode", 12, 2);
    if (IN_GetKeyState(KEY_I)) {
        _give_items();
        return say(12, 3, "Free items!");
    }
    if (IN_GetKeyState(KEY_J)) return toggle(jumpcheat, "Jump cheat", 18, 3);
    if (IN_GetKeyState(KEY_P)) {
        IN_Ack();
        return false;
    }
    if (IN_GetKeyState(KEY_S)) return toggle(singlestep, "Slow motion", 18, 3);
    if (!IN_GetKeyState(KEY_W)) return false;

    US_CenterWindow(26, 3);
    us_printY = s16(us_printY + 6);
    US_Print("  Warp to which level(0-16):");
    VW_UpdateScreen();
    std::string number;
    if (US_LineInput(us_printX, us_printY, number, true, 2, 0)) _warp_to(std::atoi(number.c_str()));
    return true;
}

// False when there is no such level. The game loop loads it at the end of this frame.
bool DrmGame::_warp_to(int level) {
    if (level < 0 || level >= GAMELEVELS || !data->has_map(level)) return false;
    gamestate.mapon = int16_t(level);
    playstate = warptolevel;
    return true;
}

void DrmGame::_give_items() { gamestate.dadivobombs = gamestate.flowerpowers = gamestate.keys = 99; }

}  // namespace dreams
