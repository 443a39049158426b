// The title screens: regions of the title map with pictures and text drawn over them by a hook of the refresh.
#include "games/doruvidez/doru_screens.h"
#include "games/doruvidez/doru_texts.h"

namespace doru {

// Shows the title, maker, score, ordering, preview and intro screens. _look_at moves the view to a
// region of the map, and _draw_both installs a hook in uservect for two refreshes, in which the
// hook draws its pictures. _run_screen then fades in and loops until the player answers, calling
// the redraw it was given when DoFkeys asks for it. Ack is the smaller wait, for a message in a
// window.
void DoruScreens::_look_at(int32_t x, int32_t y) {
    originx = x;
    originy = y;
    RF_ForceRefresh();
}

// Draws a hook's screen on both pages.
void DoruScreens::_draw_both(Fn hook) {
    uservect = hook;
    RF_Refresh();
    RF_Refresh();
    // Later refreshes don't call the hook any more; a screen that must come back has to go through
    // _draw_both again, as the redraw of _run_screen does.
    uservect = Fn::NONE;
}

void DoruScreens::_show_region(int32_t x, int32_t y, Fn hook) {
    _look_at(x, y);
    RF_Clear();
    _draw_both(hook);
}

// Runs a screen until a button, a key or, when timed, SCREENTIME. `frame` draws what moves.
void DoruScreens::_run_screen(bool timed, const std::function<void()> &redraw, const std::function<void()> &frame) {
    FadeIn();
    ClearKeys();
    int left = SCREENTIME;
    while (left > 0) {
        const ControlRecord c = _new_controls();
        RF_Clear();
        if (frame) frame();
        RF_Refresh();
        // Without a time limit `left` never falls, and only the player or a quick load ends the
        // loop.
        if (timed) left -= tics;
        // Comes before the key test below, so the function keys get their turn first.
        if (DoFkeys()) redraw();
        if (!shell_menu_go.empty()) return;  // a game was quickloaded
        if (c.button1 || c.button2 || NoBiosKey(1)) return;
    }
}

void DoruScreens::DrawTitleScreen() {
    _draw_both(Fn::DrawTitlePics);
    ClearKeys();
}

void DoruScreens::DrawTitlePics() {
    DrawPic(8, 1, P.TITLEPIC);
    DrawPic(episode == 3 ? 19 : 16, 182, P.F1HELPPIC);
}

void DoruScreens::DrawMakerScreen() {
    RF_ForceRefresh();
    RF_Clear();
    _draw_both(Fn::DrawMakerPics);
    ClearKeys();
}

void DoruScreens::DrawMakerPics() {
    DrawPic(17, 23, P.MAKERLOGOPIC);
    _grey_page(7, 9, doru_text("about"));
}

void DoruScreens::_grey_page(int x, int y, std::string_view text) {
    sx = leftedge = x;
    sy = y;
    PrintGrey(text);
}

void DoruScreens::ShowAboutUs() {
    _look_at(X_US, Y_US);
    RF_Clear();
    DrawMakerScreen();
    _run_screen(false, [this] { DrawMakerScreen(); });
}

void DoruScreens::DrawScoreScreen() {
    // Tries the file again each time the screen is drawn, so the message goes away once the scores
    // can be read.
    if (scores_unreadable) _load_scores();
    _show_region(X_HIGH, Y_HIGH, Fn::DrawScoreTable);
}

void DoruScreens::DrawScoreTable() {
    const int right = episode == 3 ? 5 : 0;  // Zuvu 3 has no last column
    DrawPic(15, 7, P.HIGHSCORPIC);
    DrawPic(9 + right, 44, P.NAMEPIC);
    DrawPic(23 + right, 44, P.SCOREPIC);
    if (episode == 1) DrawPic(33, 44, P.PARTSPIC);
    if (episode == 2) DrawPic(33, 40, P.SAVEDPIC);
    if (scores_unreadable) return PrintAt(9 + right, 8, "They can't be read now.", true);
    for (int i = 0; i < HIGHSCORE_NUMENTRIES; ++i) {
        const HighScores::Row &row = highscores.rows[i];
        // Two text rows make one tile: entry 3 is at text row 14, pixel 112, which is tile row 7,
        // the i + 4 used for the parts below.
        const int y = 2 * i + 8;
        if (episode == 1) {
            // Ship parts are tiles of the map, so that they move; neighbouring rows out of step.
            static constexpr int FIRST_TILES[] = {221, 237, 241, 245};
            const int16_t got[] = {row.gotJoystick, row.gotBattery, row.gotVacuum, row.gotEverclear};
            for (int part = 0; part < 4; ++part)
                if (got[part])
                    SETTILE(GLOBAL_TO_TILE(originx) + 14 + part, GLOBAL_TO_TILE(originy) + i + 4, 0,
                            FIRST_TILES[part] + i % 4);
        }
        if (episode == 2) PrintAt(36, y, std::to_string(row.citiesSaved), true);
        PrintEndingAt(28 + right, y, row.score, true);
        PrintAt(9 + right, y, row.name, true);
    }
}

void DoruScreens::ShowScoreScreen() {
    DrawScoreScreen();
    _run_screen(false, [this] { DrawScoreScreen(); });
}

void DoruScreens::DrawOrderingScreen() {
    ox = GLOBAL_TO_TILE(X_ORDER);
    oy = GLOBAL_TO_TILE(Y_ORDER);
    // In episode 2 the view starts 4 pixels higher, while oy stays the tile of Y_ORDER.
    _show_region(X_ORDER, episode == 2 ? Y_ORDER - PIXEL_TO_GLOBAL(4) : Y_ORDER, Fn::DrawOrderingInfo);
    ClearKeys();
}

void DoruScreens::Previews() {
    if (episode != 1) {
        // Drawn before the fade, so that the text is there when the picture comes up; ShowText
        // then draws it once more and takes the keys.
        DrawTextScreen(previewsPtr, 0, 22);
        FadeIn();
        ShowText(previewsPtr, 0, 22);
        originx = X_HIGH;
        return;
    }
    DrawPicFile("PREVIEW2." + data->ext);
    FadeIn();
    WaitVBL(300);
    FadeOut();
    DrawPicFile("PREVIEW3." + data->ext);
    FadeIn();
    // Has to be done before ShowText, whose refreshes draw from the map again; until then the
    // picture stays on the screen.
    ReadLevel(TITLEMAP);  // the picture took the map's place
    WaitVBL(300);
    ShowText(previewsPtr, 0, 22);
}

// The publisher's sign rises from below, then the rest appears around it.
void DoruScreens::ShowZodeviIntro() {
    vm->mark("intro");
    _look_at(X_ZODEVI, Y_ZODEVI);
    ClearKeys();
    forcemenu = false;
    int y = 200;
    for (int frame = 0; frame < 300; ++frame) {
        RF_Clear();
        // Taken before y moves, so the hook draws at the same height that chose it.
        zodeviY = y;
        // Nothing rises in frames 0 to 30. Then y falls by one a frame, from 200 to 55 in 145
        // frames, and from frame 176 the full intro is shown, for 124 frames if nobody presses a
        // key.
        if (frame >= 31) {
            uservect = y > 55 ? Fn::DrawZodeviPic : Fn::DrawFullIntro;
            if (y > 55) --y;
        }
        RF_Refresh();
        const ControlRecord c = _new_controls();
        if (c.button1 || c.button2 || NoBiosKey(1)) {
            forcemenu = true;
            break;
        }
    }
    // Also reached by the break, so the hook is never left behind for the next screen.
    uservect = Fn::NONE;
}

void DoruScreens::DrawZodeviPic() { DrawPic(16, zodeviY, P.ZODEVIPIC); }

void DoruScreens::DrawFullIntro() {
    // Placed from the sign's height, which is 55 by now: this one lands at 45 and PRESENTPIC at
    // 87.
    DrawPic(22, zodeviY - 10, P.ANPIC);
    DrawPic(16, zodeviY, P.ZODEVIPIC);
    DrawPic(18, zodeviY + 32, P.PRESENTPIC);
    DrawPic(21, 99, P.OFANPIC);
    DrawPic(19, 114, P.RURAVOPIC);
    DrawPic(19, 159, P.PRODUCTPIC);
}

void DoruScreens::Ack() {
    ControlRecord c;
    const auto answered = [&] {
        c = _new_controls();
        return c.button1 || c.button2 || NoBiosKey(1);
    };
    // Turns through glyphs 9 to 13, each for six retraces, with the controls read before each
    // retrace so that an answer counts at once. The glyph stands at sx and sy, so the message has
    // to be printed first.
    for (int glyph = 0, done = false; !done; glyph = (glyph + 1) % 5) {
        DrawChar(sx, sy * 8, 9 + glyph);
        for (int i = 0; i < 6 && !(done = answered()); ++i) WaitVBL(1);
    }
    // Otherwise the press that answered here could also answer the next screen.
    _wait_buttons_up();
    ClearKeys();
}

void DoruScreens::_wait_buttons_up() {
    const auto down = [](const ControlRecord &c) { return c.button1 || c.button2; };
    while (down(_new_controls()) || down(_menu_controls())) poll();  // an arrow hides a button from the second
}

}  // namespace doru
