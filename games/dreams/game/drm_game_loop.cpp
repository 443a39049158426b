// A game from its first level to its end: what follows each level.
#include <algorithm>
#include <utility>

#include "games/dreams/game/drm_game.h"
#include "games/dreams/game/drm_story.h"
#include "games/engine/text_window.h"

namespace dreams {

void DrmGame::GameLoop() {
    if (!loadedgame) gamestate.difficulty = int16_t(restartgame);  // a loaded game brings its own
    restartgame = gd_Continue;
    while (true) {
        if (std::exchange(loadedgame, false)) {
            _show_player();
        } else {
            _show_window(20, 8, "Loading");
            gamestate.bombsthislevel = 0;
            SetupGameLevel(true);
        }
        PlayLoop();
        if (play_level > 0 && playstate == warptolevel) Quit("");  // only that level is being tried out
        if (loadedgame || playstate == warptolevel) continue;
        if (playstate == resetgame) return;

        if (playstate == died) {
            HandleDeath();
            if (gamestate.lives >= 0) continue;
            GameOver();
            break;
        }
        if (mapon != 0 && mapon == play_level) Quit("");  // it was played alone
        if (playstate == victorious) {
            GameFinale();
            break;
        }
        _leave_level();
    }
    if (play_level >= 0) return;  // no score comes of trying a level out
    const auto &done = gamestate.leveldone;
    US_CheckHighScore(gamestate.score, int(std::count(done.begin() + 1, done.end(), true)));
    VW_ClearVideo(FIRSTCOLOR);
}

// From a level he comes back to the world map. When he leaves that, the way is chosen already.
void DrmGame::_leave_level() {
    if (size_t(mapon) < gamestate.leveldone.size()) gamestate.leveldone[size_t(mapon)] = true;
    if (mapon == 0) return;
    SD_PlaySound(LEVELDONESND);
    gamestate.mapon = 0;
}

// A window in the middle of the screen, in characters.
void DrmGame::_show_window(int w, int h, std::string_view text) {
    US_CenterWindow(w, h);
    US_PrintCentered(text);
    VW_UpdateScreen();
}

// `gamestate.mapon` tells what the player wants: the same level again, or 0, the world map.
void DrmGame::HandleDeath() {
    gamestate.keys = 0;
    gamestate.dadivobombs = s16(gamestate.dadivobombs - gamestate.bombsthislevel);
    if (!cheat_infiniteLives) gamestate.lives = s16(gamestate.lives - 1);
    if (gamestate.lives < 0) return;

    const auto down = [this](int pixels) { return us_printY = s16(us_printY + pixels); };
    US_CenterWindow(20, 8);
    down(4);
    US_CPrint("You didn't make it past");
    US_CPrint(levelnames(mapon));
    const int again = down(8) - 2;
    US_CPrint("Try Again");
    const int leave = down(4) - 2;
    US_CPrint("Exit to Ziravev");
    const auto frame = [this](int y, int colour) {
        draw_choice_frame(us_windowX + 4, us_windowW - 8, y,
                          [this, colour](int x, int top, int w, int h) { VWB_Bar(x, top, w, h, colour); });
    };

    // What is still held from play chooses at once, unless it has to be pressed anew.
    const bool patient = fix_on("dreams_death_box");
    if (patient) IN_ClearKeysDown();
    bool leaves = false;
    while (true) {
        const int choice = leaves ? leave : again;
        frame(choice, SD_GetTimeCount() / 16 % 2 ? SECONDCOLOR : FIRSTCOLOR);
        VW_UpdateScreen();
        frame(choice, WHITE);
        poll_event();

        if (patient)
            c = _new_control();
        else
            IN_ReadControl(c);
        const int key = patient ? IN_CheckAck() : IN_GetLastScan();
        if (key == KEY_ESC) leaves = true;
        if (key == KEY_ESC || key == KEY_ENTER || key == KEY_SPACE || c.button0 || c.button1) break;
        if (c.yaxis == motion_Up || key == KEY_UP)
            leaves = false;
        else if (c.yaxis == motion_Down || key == KEY_DOWN)
            leaves = true;
    }
    IN_ClearKeysDown();
    if (!leaves) return;
    if (play_level > 0) Quit("");  // a level that is played alone has no world map around it
    gamestate.mapon = 0;
}

void DrmGame::GameOver() {
    VW_InitDoubleBuffer();
    _show_window(16, 3, "Game Over!");
    IN_ClearKeysDown();
    IN_Ack();
}

void DrmGame::GameFinale() {
    constexpr int AT_LEAST = 60;  // retraces that a page shows
    bool first = true;
    for (const StoryPage &page : finale_pages(*data)) {
        US_CenterWindow(30, 21);
        us_printY = s16(us_printY + page.down);
        US_CPrint(page.text);
        VW_UpdateScreen();
        if (std::exchange(first, false)) SD_WaitSoundDone();
        wait_vbl(AT_LEAST);
        IN_ClearKeysDown();
        IN_Ack();
    }
}

}  // namespace dreams
