// Zuvu 2's scenes: the Elders' messages, the end of the Earth, and the way home.
#include "base/text.h"
#include "games/doruvidez/doru_texts.h"
#include "games/doruvidez/doru_zuvu2.h"

namespace doru {

// Plays Zuvu 2's message window and its story scenes, moving originx and originy along with a
// sprite where the view has to follow it. _ending_map loads the map and sets the view; its callers
// then place sprites, refresh and fade in. DoFinale runs flight, mothership and home in that
// order, and the mothership scene draws on the map the flight loaded. Text windows lie over the
// refreshed view and go away with a forced refresh or EraseWin.
void DoruZuvu2::ShowMessage() { _message_window(22, 13, doru_text(text_format("z2.elder.%d", level)), 7); }

bool DoruZuvu2::_esc_skips() {
    if (!fix_on("k2_esc_skips") || (NoBiosKey(1) & 255) != CHAR_ESCAPE) return false;
    // The test above only peeks; this read takes the Esc out of the buffer so that the next reader
    // does not see it.
    NoBiosKey(0);
    return true;
}

void DoruZuvu2::EraseWin() { CharBar(window.win_xl, window.win_yl, window.win_xh, window.win_yh, BLANKCHAR); }

void DoruZuvu2::_ending_map(int32_t x, int32_t y) {
    // Drops older key presses, so an Esc from before can't skip the scene.
    ClearKeys();
    ReadLevel(ENDINGMAP);
    originx = x;
    originy = y;
    RF_Clear();
    RF_ForceRefresh();
}

// The ray flies from the mothership to the Earth, which breaks apart.
void DoruZuvu2::TheEarthExplodes() {
    _ending_map(0, 0);
    RF_Refresh();
    FadeIn();
    WaitVBL(120);
    PlaySound(SND.TANKFIRESND);
    for (int i = 0; i <= 20; ++i) {
        if (_esc_skips()) return;
        RF_Clear();
        // Runs from tile (6, 5) to (47, 22), which is EARTH_X and EARTH_Y; multiplying before
        // dividing keeps the steps even, with i = 10 at (26.5, 13.5).
        const int32_t x = i * TILE_TO_GLOBAL(41) / 20 + TILE_TO_GLOBAL(6),
                      y = i * TILE_TO_GLOBAL(17) / 20 + TILE_TO_GLOBAL(5);
        originx = x - TILE_TO_GLOBAL(6);
        originy = y - TILE_TO_GLOBAL(5);
        RF_PlaceSprite(x, y, i % 2 ? S.TUVAZUS2SPR : S.TUVAZUS1SPR);
        RF_Refresh();
    }
    PlaySound(SND.EARTHPOWSND);
    for (int n = 0; n < 60; ++n) {
        RF_Clear();
        // The Earth's nine tiles are swapped for 155 in the same frame in which _earth_chunks
        // starts the large chunks.
        if (n == 20)
            for (int dy = 0; dy < 3; ++dy)
                for (int dx = 0; dx < 3; ++dx) SETTILE(EARTH_X + dx, EARTH_Y + dy, 0, 155);
        _earth_chunks(n);
        _earth_fireballs(n);
        RF_Refresh();
        WaitVBL(3);
    }
}

void DoruZuvu2::_earth_chunks(int n) {
    const int32_t left = TILE_TO_GLOBAL(EARTH_X), top = TILE_TO_GLOBAL(EARTH_Y);
    // A piece flies off the four corners, `across` and `down` from each.
    const auto corners = [&](int32_t across, int32_t down, int shape) {
        for (const int32_t y : {top - down, top + down + TILEGLOBAL})
            for (const int32_t x : {left - across, left + across + TILEGLOBAL}) RF_PlaceSprite(x, y, shape + n / 2 % 4);
    };
    // The small chunks lead by five frames: at n = 17 d is 20 pixels, so one set is 10 across and
    // 20 down, the other 20 across and 10 down.
    if (n >= 15) {
        const int32_t d = PIXEL_TO_GLOBAL(10) * (n - 15);
        corners(d / 2, d, S.LILCHUNK1SPR);
        corners(d, d / 2, S.LILCHUNK1SPR);
    }
    if (n >= 20) {
        const int32_t d = PIXEL_TO_GLOBAL(8) * (n - 20);
        corners(d, d, S.EARTHCHUNK1SPR);
    }
}

// Nine explosions in half-tile places, each two frames after the one before.
void DoruZuvu2::_earth_fireballs(int n) {
    static constexpr int X[] = {2, 1, 3, 1, 3, 0, 2, 2, 4}, Y[] = {2, 1, 1, 3, 3, 2, 0, 4, 2};
    static constexpr int SHAPES[] = {0, 0, 1, 1, 2, 2, 3, 3, 2, 2, 3, 3, 2, 2, 3, 3, 2, 2, 1, 1, 0, 0};
    for (int ball = 0; ball < 9; ++ball) {
        // Ball 8 starts at n = 16 and, with 22 shapes, ends at 37, well inside the 60 frames of
        // the scene.
        const int step = n - 2 * ball;
        if (step < 0 || step >= int(std::size(SHAPES))) continue;
        RF_PlaceSprite((2 * EARTH_X + X[ball]) * TILEGLOBAL / 2, (2 * EARTH_Y + Y[ball]) * TILEGLOBAL / 2,
                       S.FIREARTH1SPR + SHAPES[step]);
    }
}

void DoruZuvu2::DoFinale() {
    // A skipped flight leaves out the other scenes and the end text too.
    if (!_finale_flight()) return;
    _finale_mothership();
    _finale_home();
    _show_end_text();
}

// Away from the mothership, home to the Earth; false when the player skips it.
bool DoruZuvu2::_finale_flight() {
    _ending_map(0, 0);
    RF_PlaceSprite(TILE_TO_GLOBAL(7), TILE_TO_GLOBAL(3), S.SMALLSHIPRSPR);
    RF_Refresh();
    DrawWindow(4, 17, 36, 24);
    FadeIn();
    TypeText(doru_text("z2.finale.1"));
    WaitVBL(300);
    RF_ForceRefresh();
    RF_Refresh();
    for (int i = 0; i <= 120; ++i) {
        if (_esc_skips()) return false;
        RF_Clear();
        // The ship keeps its place on the screen while the view moves 648 by 312 pixels; i = 60
        // stands at 324 by 156.
        originx = i * PIXEL_TO_GLOBAL(648) / 120;
        originy = i * PIXEL_TO_GLOBAL(312) / 120;
        RF_PlaceSprite(originx + TILE_TO_GLOBAL(7), originy + TILE_TO_GLOBAL(3), S.SMALLSHIPRSPR);
        RF_Refresh();
    }
    WaitVBL(120);
    FadeOut();
    return true;
}

void DoruZuvu2::_finale_mothership() {
    RF_Clear();
    originx = 0;
    originy = TILE_TO_GLOBAL(12);
    int32_t x = TILE_TO_GLOBAL(10), y = TILE_TO_GLOBAL(17);
    RF_PlaceSprite(x, y, S.LAMESHIPSPR);
    RF_Refresh();
    DrawWindow(4, 17, 36, 24);
    FadeIn();
    TypeText(doru_text("z2.finale.2"));
    WaitVBL(120);
    RF_ForceRefresh();
    for (int i = 0; i < 120; ++i) {
        RF_Clear();
        // The subtraction happens before the call, so the ship is already one pixel up and left in
        // the first frame.
        RF_PlaceSprite(x -= PIXGLOBAL, y -= PIXGLOBAL, S.LAMESHIPSPR);
        RF_Refresh();
    }
    FadeOut();
    originx = TILE_ALIGN(originx);
    RF_Refresh();
}

void DoruZuvu2::_finale_home() {
    DrawPicFile("FINALE." + data->ext);
    ReadLevel(ENDINGMAP);
    FadeIn();
    _tell("z2.finale.3", {4, 18, 29, 22}, 120);
    // Must come before the next _tell: EraseWin clears the box that window holds at that moment,
    // and the next box can have other bounds.
    EraseWin();
    _tell("z2.finale.4", {4, 16, 29, 24}, 120);
    EraseWin();
    _tell("z2.finale.5", {4, 18, 29, 23}, 120);
    EraseWin();
    _tell("z2.finale.6", {4, 18, 16, 20}, 120);
    EraseWin();
    _tell("z2.finale.7", {12, 3, 32, 5}, 400);
}

}  // namespace doru
