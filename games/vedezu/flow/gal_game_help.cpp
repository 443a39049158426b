// The help screens, the ending's pages, and what a key in the title round leads to.
#include <algorithm>

#include "games/engine/shell_rows.h"
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

// Shows paged texts over a menu of topics or at the end of a game, and turns a key pressed in the
// title round into a new game, help or the control panel. HelpScreens alternates between ShowHelp,
// which picks a topic, and _read_help, which leafs through it until Escape. Both readers rely on
// the page counters that _open_text sets up and PageLayout moves on.
static constexpr int TOPICS = 5, GROUND = 4;

// The pointer starts at the topic chosen last, since help_topic outlives the call.
int GalGame::ShowHelp() {
    constexpr int POINTER_X = 48, POINTER_Y = 48, POINTER_W = 39, ROW = 24;
    VL_SetScrollCoords(0, 0);
    _draw_page_frame(false);
    VH_DrawBitmap(96, 8, CK_CHUNKNUM("PIC_HELPMENU"));
    IN_ClearKeysDown();
    while (true) {
        IN_PumpEvents();
        // Catches a step beyond either end on the next round: up from topic 0 gives -1, which
        // becomes 0 again.
        help_topic = std::clamp(help_topic, 0, TOPICS - 1);
        // Topic 2 puts the pointer at 48 + 24 * 2 = 96.
        const int y = POINTER_Y + ROW * help_topic;
        VH_DrawBitmap(POINTER_X, y, CK_CHUNKNUM("PIC_HELPPOINTER"));
        VH_UpdateScreen();
        // Wiped only after the screen was updated, so the pointer stays visible but leaves no
        // trace when it is next drawn elsewhere.
        VH_Bar(POINTER_X, y, POINTER_W, ROW, GROUND);
        VL_DelayTics(1);

        const IN_ControlFrame frame = _new_controls();
        const int key = IN_GetLastScan(), pressed = IN_CheckAck();
        // Otherwise one press would move the pointer again on every round.
        if (key) IN_ClearKeysDown();
        if (key == KEY_UP) --help_topic;
        if (key == KEY_DOWN) ++help_topic;
        if (pressed == KEY_ESC) return -1;
        if (pressed == KEY_ENTER || frame.jump || frame.pogo) return help_topic;
    }
}

void GalGame::HelpScreens() {
    constexpr int SONG_OF_LEVEL = 19;
    const MenuKeys menu_keys(*this);
    const Meanwhile font(us_printFont, 0);
    const bool music = ck_currentEpisode_ep == EP_CK5;
    if (music) StartMusic(SONG_OF_LEVEL);
    CA_UpLevel();  // what play needs comes back afterwards
    for (int topic; (topic = ShowHelp()) >= 0;) _read_help(topic);
    IN_ClearKeysDown();
    VL_ClearScreen(GROUND);
    if (music) StopMusic();
    CA_DownLevel();
}

void GalGame::_read_help(int topic) {
    const bool first_game = ck_currentEpisode_ep == EP_CK4;  // its menu has another order
    const int texts[TOPICS] = {CK_CHUNKNUM("TEXT_HELPMENU"),
                               first_game ? CK_CHUNKNUM("TEXT_STORY") : CK_CHUNKNUM("TEXT_CONTROLS"),
                               first_game ? CK_CHUNKNUM("TEXT_CONTROLS") : CK_CHUNKNUM("TEXT_STORY"),
                               CK_CHUNKNUM("TEXT_ORDER"), CK_CHUNKNUM("TEXT_ABOUTUS")};
    _open_text(texts[topic]);
    // A text without pages leads straight back to the menu.
    if (!help_num_pages) return;
    const auto show_page = [this] { PageLayout(true), VL_Present(); };
    show_page();
    while (true) {
        IN_ClearKeysDown();
        IN_WaitKey();  // also a repeat: who holds an arrow leafs on
        switch (IN_GetLastScan()) {
            case KEY_UP:
            case KEY_PGUP:
            case KEY_LEFT:
                // The pointer already stands behind the page on view, so one step back only
                // reaches that page's own beginning. From page 3, two steps lead to the start of
                // page 2, which is then laid out.
                if (help_cur_page > 1) BackPage(), BackPage(), show_page();
                break;
            case KEY_DOWN:
            case KEY_PGDN:
            case KEY_RIGHT:
                if (help_cur_page < help_num_pages) show_page();
                break;
            case KEY_ESC: return IN_ClearKeysDown();
            default: break;
        }
    }
}

void GalGame::help_endgame() {
    constexpr int SECRET_LEVEL = 13, BLINK = 70;  // tics
    const Meanwhile font(us_printFont, 0);
    VL_ClearVideo();
    VL_ClearScreen(GROUND);
    CA_UpLevel();
    CA_SetGrPurge();
    const bool secret = ck_gameState.levelsDone[SECRET_LEVEL] == LS_DururaFuse;
    _open_text(secret ? CK_CHUNKNUM("TEXT_SECRETEND") : CK_CHUNKNUM("TEXT_END"));
    StartMusic(CK_INT("CK_EndingMusicLevel", 0));
    // PageLayout moves the page number on, so each page is shown once and the last one also waits
    // for a key.
    while (help_cur_page < help_num_pages) {
        PageLayout(false);
        IN_ClearKeysDown();
        for (bool bright = false, read = false; !read; bright = !bright) {
            VH_DrawBitmap(296, 184, bright ? CK_CHUNKNUM("PIC_ARROWBRIGHT") : CK_CHUNKNUM("PIC_ARROWDIM"));
            VH_UpdateScreen();
            // Waits at most BLINK tics; without input the arrow changes its brightness and the
            // wait begins anew.
            read = IN_UserInput(BLINK, false);
        }
    }
    StopMusic();
    CA_DownLevel();
    IN_ClearKeysDown();
    VL_ClearVideo();
    VL_ClearScreen(0);
}

// A key has ended a part of the title round, or none has.
void GalGame::CK_HandleDemoKeys() {
    const int key = IN_CheckAck();
    if (!key) return;
    // While this is set, any key starts a new game on Normal, without the panel.
    if (ck_storeDemo) {
        ck_gameState.levelState = LS_ResetGame;
        ck_startingDifficulty = D_Normal;
        IN_ClearKeysDown();
        CK_NewGame();
    } else if (key == KEY_F1 && ck_currentEpisode_ep != EP_CK6) {
        HelpScreens();
    } else {
        _open_panel();
    }
}

void GalGame::_open_panel() {
    US_RunCards();
    // A chosen difficulty comes before a loaded game. With neither, levelState stays as it was.
    if (ck_startingDifficulty != D_NotPlaying)
        ck_gameState.levelState = LS_ResetGame;
    else if (ck_startingSavedGame)
        ck_gameState.levelState = LS_LoadedGame;
}

}  // namespace vedezu
