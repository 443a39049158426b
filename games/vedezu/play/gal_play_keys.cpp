// Zuvu's buttons, and the keys that stop play for a while.
#include <algorithm>

#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// With two buttons, which every demo has, jump and pogo together fire. So pogo counts only when it has been held for a
// moment, or when it is let go.
static constexpr int POGO_DELAY = 8;

void GalPlay::CK_HandleInput() {
    IN_ReadControls(ck_inputFrame);
    _feel_buttons();
}

void GalPlay::_feel_buttons() {
    CK_zuvuState &zuvu = ck_zuvuState;
    const IN_ControlFrame &frame = ck_inputFrame;
    if (frame.yDirection != IN_motion_Up) zuvu.zuvuSliding = false;

    if (!ck_twoButtonFiring && in_demoState == IN_Demo_Off) {
        zuvu.jumpIsPressed = frame.jump, zuvu.jumpWasPressed &= frame.jump;
        zuvu.pogoIsPressed = frame.pogo, zuvu.pogoWasPressed &= frame.pogo;
        zuvu.shootIsPressed = frame.button2, zuvu.shootWasPressed &= frame.button2;
        return;
    }
    zuvu.shootIsPressed = frame.jump && frame.pogo;
    if (zuvu.shootIsPressed) {
        zuvu.jumpIsPressed = zuvu.jumpWasPressed = zuvu.pogoIsPressed = zuvu.pogoWasPressed = false;
        return;
    }
    zuvu.shootWasPressed = false;
    zuvu.jumpIsPressed = frame.jump, zuvu.jumpWasPressed &= frame.jump;
    if (frame.pogo) {
        if (ck_pogoTimer > POGO_DELAY)
            zuvu.pogoIsPressed = true;
        else
            ck_pogoTimer += SD_GetSpriteSync();
    } else {
        zuvu.pogoIsPressed = ck_pogoTimer != 0;
        zuvu.pogoWasPressed &= zuvu.pogoIsPressed;
        ck_pogoTimer = 0;
    }
}

// Words in the middle of a window of w x h characters, until a key is pressed.
void GalPlay::_show_notice(std::string_view text, int w, int h) {
    US_CenterWindow(w, h);
    us_printY = int16_t(us_printY + std::max(us_windowH - CK_MeasureMultiline(text).h, 0) / 2);
    US_CPrint(text);
    VL_Present();
    IN_WaitButton();
}

void GalPlay::CK_CheckKeys() {
    if (vl_screenFaded) return;
    const auto time_stood_still = [this] { SD_SetLastTimeCount(SD_GetTimeCount()); };

    if (wants_status(KEY_ENTER)) {
        CK_ShowStatusWindow();
        RF_ForceRefresh();
        time_stood_still();
    }
    if (in_Paused) {
        SD_MusicOff();
        _show_notice(in_PausedMessage, int(in_PausedMessage.size()) + 2, 3);
        RF_ForceRefresh();
        in_Paused = false;
        in_PausedMessage = CK_STRING("ck_str_paused");
        SD_MusicOn();
    }
    if (IN_CheckAck() == KEY_F1 && ck_currentEpisode_ep != EP_CK6) {
        StopMusic();
        HelpScreens();
        StartMusic(ck_gameState.currentLevel);
        CK_ScoreBoxForget();
        RF_ForceRefresh();
    }
    if (!ck_storeDemo) _check_panel_keys();
    if (IN_GetKeyState(KEY_B) && IN_GetKeyState(KEY_A) && IN_GetKeyState(KEY_T)) CK_ItemCheat();
    if (IN_GetKeyState(KEY_F10) && ck_debugActive && CK_DebugKeys()) {
        RF_ForceRefresh();
        time_stood_still();
    }
    if (!IN_GetKeyState(KEY_CTRL)) return;
    if (ck_storeDemo && IN_GetLastScan() == KEY_S) {
        IN_SetLastScan(0);
        const bool on = sd_soundMode == sdm_Off;
        SD_SetSoundMode(on ? sdm_AdLib : sdm_Off);
        SD_SetMusicMode(on ? smm_AdLib : smm_Off);
        sd_quietAdlibSfx = false;
        if (on) CA_LoadAllSounds();
    }
    if (IN_GetLastScan() == KEY_Q) {
        IN_ClearKeysDown();
        Quit("");
    }
}

// Quick save, quick load, and the control panel.
void GalPlay::_check_panel_keys() {
    const int key = IN_CheckAck();  // what closed a window doesn't open the next one
    const auto game_left = [this] {
        if (load_game_error) ck_gameState.levelState = LS_AbortGame;
        load_game_error = false;
    };

    if (key == KEY_F5 && shell_quicksave_on()) {
        IN_SetLastScan(0);
        if (US_QuickSave()) {
            in_Paused = true;
            in_PausedMessage = CK_STRING("ck_str_gameQuickSaved");
        }
        RF_ForceRefresh();
    } else if (key == KEY_F9 && shell_quicksave_on()) {
        IN_SetLastScan(0);
        if (US_QuickLoad()) {
            StopMusic();
            CK_ScoreBoxForget();
            ck_gameState.levelState = LS_LoadedGame;
            StartMusic(ck_gameState.currentLevel);
        } else {
            RF_ForceRefresh();
        }
        game_left();
    } else if ((key >= KEY_F2 && key <= KEY_F7) || key == KEY_ESC) {
        StopMusic();
        US_RunCards();
        StartMusic(ck_gameState.currentLevel);
        if (!ck_scoreBoxEnabled) ck_scoreBoxObj->sde = RF_RemoveSpriteDraw(ck_scoreBoxObj->sde);
        CK_ScoreBoxForget();
        IN_ClearKeysDown();
        if (ck_startingDifficulty != D_NotPlaying)
            ck_gameState.levelState = LS_ResetGame;
        else if (!ck_startingSavedGame)
            RF_ForceRefresh();
        game_left();
        if (ck_startingSavedGame) ck_gameState.levelState = LS_LoadedGame;
        SD_SetLastTimeCount(SD_GetTimeCount());
    }
}

void GalPlay::CK_ItemCheat() {
    for (int key = KEY_S; key <= 43; ++key)  // a hand on the middle row isn't asking for it
        if (IN_GetKeyState(key)) return;
    _show_notice(CK_STRING("ck_str_itemCheat"), 20, 7);
    RF_ForceRefresh();
    _give_items();
}

void GalPlay::_give_items() {
    ck_gameState.numShots = 99;
    ck_gameState.numLives = s16(ck_gameState.numLives + 1);
    ck_gameState.ep[0] = 1;  // Zuvu 4's wetsuit, Zuvu 5's card, Zuvu 6's sandwich
    ck_gameState.keyGems.fill(1);
}

}  // namespace vedezu
