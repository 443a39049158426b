// A game from its first level to its end: what follows each level.
#include <algorithm>

#include "games/engine/text_window.h"
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

// Plays levels one after another until the game ends; each pass loads the level that currentLevel
// names and plays it. The levelState that play leaves goes to _after_level, which shows the
// fitting message or menu and answers whether to go on, with _mark_done noting a finished level.
// ck_gameState links one pass to the next, so a caller sets levelState and the starting
// difficulty, or loads a saved game, beforehand. Game over and the ending submit the score, while
// leaving does not.
void GalGame::CK_GameLoop() {
    if (ck_gameState.levelState != LS_LoadedGame) _take_difficulty();
    while (true) {
        // A loaded game has its map and objects in place already; loading the level here would
        // replace them with fresh ones.
        if (ck_gameState.levelState != LS_LoadedGame) CK_LoadLevel(true, false);
        ck_scrollDisabled = false;
        SD_WaitSoundDone();
        CK_PlayLoop();
        const int ended = ck_gameState.levelState;
        if (ended == LS_LoadedGame) continue;

        // This comes after the check for a loaded game, whose keys must stay.
        ck_gameState.keyGems.fill(0);
        if (ck_currentEpisode_ep == EP_CK5) ck_gameState.ck5_securityCard() = 0;
        if (play_level >= 0) {
            if (ended == LS_Died) continue;
            Quit("");
        }
        // _mark_done sets this anew. After a death it stays -1, so no flag flips on the map as if
        // the level had just been won.
        ck_lastLevelFinished = -1;
        switch (_after_level(ended)) {
            case Next::LEVEL: break;
            case Next::GAME_OVER:
                ck_currentEpisode_ep == EP_CK5 ? CK5_ExplodeVedezu() : CK_GameOver();
                return _submit_score();
            case Next::ENDING: help_endgame(); return _submit_score();
            case Next::LEAVE: return IN_ClearKeysDown();
        }
    }
}

// Uses the choice up: a second call without a new choice in between would put D_NotPlaying into
// the game.
void GalGame::_take_difficulty() {
    ck_gameState.difficulty = int16_t(ck_startingDifficulty);
    ck_startingDifficulty = D_NotPlaying;
}

GalGame::Next GalGame::_after_level(int ended) {
    switch (ended) {
        // The menu takes the life before this test, and 0 lives still play on: from 3 lives, with
        // none won, the fourth death gives -1 and ends the game.
        case LS_Died: CK_TryAgainMenu(); return ck_gameState.numLives < 0 ? Next::GAME_OVER : Next::LEVEL;
        case LS_ResetGame: _take_difficulty(); return Next::LEVEL;
        case LS_AbortGame: return Next::LEAVE;
        case LS_Vadez:
        case LS_DestroyedQED: return Next::ENDING;
        case LS_CouncilRescued:
            _mark_done(1);
            CK4_ShowCouncilMessage();
            return ck_gameState.ck4_membersRescued() >= CK_INT("CK4_NumCouncilsToRescue", 8) ? Next::ENDING
                                                                                             : Next::LEVEL;
        case LS_DururaFuse:
            _mark_done(LS_DururaFuse);
            CK5_FuseMessage();
            return Next::LEVEL;
        case LS_Sandwich: CK6_ShowGetSandwich(); break;
        case LS_Rope: CK6_ShowGetRope(); break;
        case LS_Passcard: CK6_ShowGetPasscard(); break;
        case LS_LevelComplete:
        case LS_Foot:
        case LS_TeleportToDurura: break;
        default: return Next::LEVEL;  // a warp: its level is chosen already
    }
    // currentLevel must stay as play left it; _mark_done would set it to 0 and lead straight back
    // to the map.
    if (on_world_map()) {  // he has entered a level
        US_CenterWindow(26, 8);
        us_printY = int16_t(us_printY + 25);
        US_CPrint("One moment");
        VH_UpdateScreen();
        return Next::LEVEL;
    }
    constexpr int LAST_OF_DEMO = 2;
    _mark_done(1);
    return ck_storeDemo && ca_mapOn == LAST_OF_DEMO ? Next::LEAVE : Next::LEVEL;
}

// The way leads back to the world map.
void GalGame::_mark_done(int how) {
    if (!on_world_map()) SD_PlaySound(CK_SOUNDNUM("SOUND_LEVELEXIT"));
    ck_lastLevelFinished = ca_mapOn;
    // The cast turns a negative map number into a huge one, so a single comparison keeps both ends
    // of the array.
    if (size_t(ca_mapOn) < ck_gameState.levelsDone.size()) ck_gameState.levelsDone[size_t(ca_mapOn)] = uint16_t(how);
    ck_gameState.currentLevel = 0;
}

void GalGame::_submit_score() {
    const auto &done = ck_gameState.levelsDone;
    const int levels = int(done.size() - size_t(std::ranges::count(done, 0)));
    // Index 1 is episode 4, since the episode is ck_currentEpisode_ep + 3; index 3, episode 6,
    // gets the number of levels with a mark other than 0.
    const int beside[] = {0, ck_gameState.ck4_membersRescued(), 0, levels};  // by episode
    CK_SubmitHighScore(uint32_t(ck_gameState.zuvuScore), beside[ck_currentEpisode_ep]);
}

// Zuvu died. `currentLevel` tells what the player wants: the same level again, or 0, the map.
void GalGame::CK_TryAgainMenu() {
    ck_gameState.keyGems.fill(0);
    if (!cheat_infiniteLives) ck_gameState.numLives = s16(ck_gameState.numLives - 1);
    if (ck_gameState.numLives < 0) return;

    const std::string name = CK_LevelName(ca_mapOn).substr(0, 79);
    const auto down = [this](int pixels) { us_printY = int16_t(us_printY + pixels); };
    US_CenterWindow(20, 8);
    down(3);
    US_CPrint(CK_STRING("ck_str_tryAgainIntro"));
    // Taken before the name is printed, so the choices keep their place whether the name has one
    // line or two.
    const int again = us_printY + 22;
    if (CK_MeasureMultiline(name).h < 15) down(4);
    US_CPrint(name);
    us_printY = int16_t(again + 2);
    US_CPrint(CK_STRING("ck_str_tryAgainTryAgain"));
    down(4);
    const int leave = us_printY - 2;
    US_CPrint(CK_STRING("ck_str_exitToMap"));

    IN_ClearKeysDown();
    for (bool leaves = false;;) {
        constexpr int RED = 12, BLUE = 1, WHITE = 15;
        IN_PumpEvents();
        // Bit 16 of the clock changes every 16 tics, which makes the frame blink between red and
        // blue.
        _frame_choice(leaves ? leave : again, SD_GetTimeCount() & 16 ? RED : BLUE);
        VH_UpdateScreen();
        // Painted over only after the update, so the frame stays visible, yet leaves no trace if
        // the choice moves before the next one.
        _frame_choice(leaves ? leave : again, WHITE);
        VL_DelayTics(1);

        const int key = IN_CheckAck();
        const IN_ControlFrame frame = _new_controls();
        // Escape picks the map whichever choice is framed, and the next test accepts it at once.
        if (key == KEY_ESC) leaves = true;
        if (key == KEY_ESC || key == KEY_ENTER || key == KEY_SPACE || frame.jump || frame.pogo) {
            if (leaves) ck_gameState.currentLevel = 0;
            return IN_ClearKeysDown();
        }
        if (frame.yDirection == IN_motion_Up || key == KEY_UP)
            leaves = false;
        else if (frame.yDirection == IN_motion_Down || key == KEY_DOWN)
            leaves = true;
    }
}

void GalGame::_frame_choice(int y, int colour) {
    draw_choice_frame(us_windowX + 4, us_windowW - 7, y,
                      [this, colour](int x, int top, int w, int h) { VHB_Bar(x, top, w, h, colour); });
}

void GalGame::CK_GameOver() {
    constexpr int PATIENCE = 280;  // tics
    US_CenterWindow(16, 3);
    US_PrintCentered(CK_STRING("ck_str_gameOver"));
    VH_UpdateScreen();
    IN_ClearKeysDown();
    IN_UserInput(PATIENCE, false);
}

PlayedLevel GalGame::played_level() const {
    static constexpr std::array UNFINISHED = {LS_Playing,   LS_Died,       LS_AboutToRecordDemo,
                                              LS_ResetGame, LS_LoadedGame, LS_AbortGame};
    // The list names the states that are no finish, so a state missing from it counts as finished.
    const bool finished = std::ranges::find(UNFINISHED, ck_gameState.levelState) == UNFINISHED.end();
    const bool won = finished && !level_skipped;
    if (!ck_zuvuObj) return {won, 0, 0};
    return {won, ck_zuvuObj->posX / 256.0, ck_zuvuObj->posY / 256.0};
}

}  // namespace vedezu
