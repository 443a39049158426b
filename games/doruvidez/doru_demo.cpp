// The title phase: the publisher's intro once, then four screens in turn until somebody wants the menu.
#include "games/doruvidez/doru_demo.h"

namespace doru {

namespace {
// Runs what lies outside a game. DemoLoop prepares texts and scores once, then alternates between
// MenuLoop, which returns when a game starts, and WorldMap, which plays it. In MenuLoop the
// attract screens run until a key, a button or forcemenu ends them, then the main menu opens; if
// no game starts there, the round begins again. The enumerators stand in showing order, because
// _attract_cycle steps through them by adding one.
enum AttractScreen { TITLE, ABOUT, SCORES, ORDERING };
}

void DoruDemo::DemoLoop() {
    _prepare_texts();
    canSave = false;
    _load_scores();
    cost(costs.demoloop_load);
    FadeOut();
    while (true) {  // a quit leaves it
        MenuLoop();
        shell_playing = true;
        WorldMap();
        shell_playing = false;
        shell_on_map = false;
    }
}

void DoruDemo::_prepare_texts() {
    helptextPtr = PrepareText(data->help_text);
    storytxtPtr = PrepareText(data->story_text);
    endtextPtr = PrepareText(data->end_text);
    previewsPtr = PrepareText(data->previews_text);
}

void DoruDemo::MenuLoop() {
    _new_game_state();
    bool starts = false;
    while (!starts) {
        pages.EGApage = 0;
        cyclespeed = 3;
        RF_ForceRefresh();
        ReadLevel(TITLEMAP);
        if (showIntro) _publisher_intro();
        _attract_cycle();
        forcemenu = false;
        // The menu is drawn at the title's place, so only another screen fades out first.
        // _open_menu makes the same test before it fades in.
        if (!_at_title()) FadeOut();
        starts = MainMenuLoop();
    }
    ClearKeys();
    FadeOut();
}

bool DoruDemo::_at_title() const { return originx == X_TITLE && originy == Y_TITLE; }

void DoruDemo::_publisher_intro() {
    ReadLevel(TITLEMAP);
    _look_at(X_ZODEVI, Y_ZODEVI);
    RF_Clear();
    RF_Refresh();
    FadeIn();
    ShowZodeviIntro();
    FadeOut();
    showIntro = false;
}

void DoruDemo::_draw_attract(int screen) {
    switch (screen) {
        case TITLE: return DrawTitleScreen();
        case ABOUT: return DrawMakerScreen();
        case SCORES: return DrawScoreScreen();
        case ORDERING:
            DrawOrderingScreen();
            RF_Refresh();
            return DrawOrderingScreen();
    }
}

void DoruDemo::_attract_cycle() {
    const auto show = [&](int screen, int32_t x, int32_t y) {
        originx = x;
        originy = y;
        _draw_attract(screen);
    };
    int countdown = SCREENTIME, screen = TITLE;
    _look_at(X_TITLE, Y_TITLE);
    RF_Clear();
    DrawTitleScreen();
    FadeIn();
    ClearKeys();

    ControlRecord c;
    const auto wanted = [&] { return NoBiosKey(1) || c.button1 || c.button2 || forcemenu; };
    do {
        c = _new_controls();
        RF_Clear();
        RF_Refresh();
        if (DoFkeys()) _draw_attract(screen);
        countdown -= tics;
        // In a do-while loop this jumps to the condition, so keys and buttons are still tested on
        // every frame.
        if (countdown > 0) continue;

        countdown = SCREENTIME;
        FadeOut();
        // show leaves the variable screen alone, so just one of these tests holds in a round;
        // ++screen below catches up.
        if (screen == TITLE) show(ABOUT, X_US, Y_US);
        if (screen == ABOUT) show(SCORES, X_HIGH, Y_HIGH);
        if (screen == SCORES) {
            // ShowOrderingScreen does its own waiting, so this round passes two screens: ++screen
            // then makes 4, which wraps to TITLE.
            screen = ORDERING;
            ShowOrderingScreen(true);
            c = _new_controls();
            if (wanted()) continue;  // the key that ended it opens the menu
            FadeOut();
        }
        RF_Clear();
        RF_Refresh();
        if (++screen > ORDERING) {
            screen = TITLE;
            _look_at(X_TITLE, Y_TITLE);
            DrawTitleScreen();
        }
        FadeIn();
    } while (!wanted());
}

}  // namespace doru
