// Zuvu 3's finale, status box and ordering screen.
#include "games/doruvidez/doru_texts.h"
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

// Shows the pages outside normal play. DoFinale loads the ending map, tells four texts over it,
// takes five photos by swapping single tiles, and then shows a picture, a last window and the end
// text. The status box is drawn from ankhtime and the key cards in gamestate. The ordering screen
// hands _run_screen a function for each frame, whose local counters carry a small scene from one
// frame to the next.
void DoruZuvu3::DoFinale() {
    ReadLevel(ENDINGMAP);
    originx = originy = TILE_TO_GLOBAL(2);
    RF_Clear();
    RF_ForceRefresh();
    RF_PlaceSprite(PIXEL_TO_GLOBAL(224), PIXEL_TO_GLOBAL(96), S.GRUNTRIGHT1SPR);
    RF_PlaceSprite(PIXEL_TO_GLOBAL(248), PIXEL_TO_GLOBAL(104), S.ZUVUWALKR1SPR);
    RF_Refresh();
    FadeIn();
    const auto wipe = [&] {
        RF_ForceRefresh();
        RF_Refresh();
    };
    _tell("z3.finale.1", {4, 18, 43, 23}, 120);
    wipe();
    _tell("z3.finale.2", {4, 18, 43, 22}, 120);
    wipe();
    _tell("z3.finale.3", {4, 18, 43, 22}, 120);
    wipe();
    _tell("z3.finale.4", {17, 18, 30, 20}, 120);

    _take_photo(19, 5, 58, 72, 20);
    _take_photo(3, 8, 60, 61, 10);
    _take_photo(5, 8, 60, 61, 5);
    _take_photo(20, 5, 58, 72, 10);
    _take_photo(8, 8, 60, 61, 15);
    WaitVBL(120);
    FadeOut();
    originx = TILE_ALIGN(originx);
    RF_Refresh();
    DrawPicFile("FINALE." + data->ext);
    FadeIn();
    ReadLevel(ENDINGMAP);
    originx = originy = TILE_TO_GLOBAL(2);
    WaitVBL(400);
    DrawWindow(18, 20, 29, 24);
    TypeText(doru_text("z3.finale.end"));
    Print("    ");
    // Drops earlier presses, so that Get waits for a new one.
    ClearKeys();
    Get();

    _show_end_text(SND.RAVODURSND);
}

// All colours in their bright form for a moment.
void DoruZuvu3::PhotoFlash() {
    static constexpr uint8_t BRIGHT[] = {24, 25, 26, 27, 28, 29, 30, 31, 24, 25, 26, 27, 28, 29, 30, 31, 3};
    vm->card.bios_set_palette(BRIGHT);
    PlaySound(SND.CLICKSND);
    // The flash lasts as long as the click, plus two VBLs; then palette 3 is set, whatever was
    // there before.
    WaitEndSound();
    WaitVBL(2);
    _set_palette(3);
}

void DoruZuvu3::_take_photo(int x, int y, int flash_tile, int after_tile, int wait) {
    SETTILE(x, y, 0, flash_tile);
    // The flash tile has to be on the screen before the palette changes. The other tile replaces
    // it once the colours are back.
    RF_Refresh();
    PhotoFlash();
    SETTILE(x, y, 0, after_tile);
    RF_Refresh();
    WaitVBL(wait);
}

void DoruZuvu3::_status_box() {
    _status_open_with_pistol(11, 216);
    _status_text(6, " ANKH TIME      KEY CARDS   ");
    _status_blanks(11, 7, 9);
    _status_tile(3, 7, 4, 214);
    // Whole units of 144, rounded down: 300 shows 2, and anything below 144 shows 0.
    PrintAt(status_x + 7, status_y + 8, std::to_string(ankhtime / 144));
    for (int card = 0; card < NUMKEYS; ++card)
        if (gamestate.keys[card]) _status_tile(13 + 4 * card, 8, -4, 217 + card);
}

// A foob strolls in, sees Zuvu's gun, and runs; later another one tries.
void DoruZuvu3::ShowOrderingScreen(bool timed) {
    constexpr int FAR_RIGHT = 340;
    // hidden counts the frames until a foob comes in, moving those left of its present walk. The
    // lambdas hold these by reference, so they last as long as _run_screen.
    int x = 0, speed = 0, hidden = 100, moving = 0, frame = 0;
    const auto zuvu = [&](int shape) {
        RF_PlaceSprite(originx + PIXEL_TO_GLOBAL(8), originy + PIXEL_TO_GLOBAL(176), shape);
    };
    const auto foob = [&](int shape) {
        RF_PlaceSprite(originx + PIXEL_TO_GLOBAL(x), originy + PIXEL_TO_GLOBAL(184), shape);
    };
    const auto scare = [&] {
        PlaySound(SND.ZIVASCREAMSND);
        for (const int shape : {S.FOOBYELL1SPR, S.FOOBYELL2SPR}) {
            RF_Clear();
            zuvu(S.ZUVUSHOOTRSPR);
            foob(shape);
            RF_Refresh();
            RF_Refresh();
        }
    };
    DrawOrderingScreen();
    _run_screen(
        timed, [this] { DrawOrderingScreen(); },
        [&] {
            // The gun is up during the last ten frames of the approach, before the foob yells.
            zuvu(speed < 0 && moving <= 10 ? S.ZUVUSHOOTRSPR : S.ZUVUWALKR1SPR);
            if (hidden > 0 && --hidden == 0) {
                x = FAR_RIGHT;
                speed = -1;
                moving = Rnd(175) + 100;
            }
            if (moving > 0) {
                x += speed;
                foob((speed < 0 ? S.FOOBL1SPR : S.FOOBR1SPR) + (frame & 2) / 2);
                // scare draws its own frames. Afterwards moving is above zero again, so the next
                // branch belongs to the end of the flight alone.
                if (--moving == 0 && speed < 0) {
                    scare();
                    speed = 6;
                    // Just enough frames to get back at speed 6: after 150 steps in, x is 190 and
                    // 25 frames lead to 340. A remainder is dropped, so it may vanish up to 5
                    // pixels earlier.
                    moving = (FAR_RIGHT - x) / 6;
                } else if (moving == 0) {
                    hidden = Rnd(50) + 10;
                    speed = 0;
                }
            }
            ++frame;
        });
}

void DoruZuvu3::DrawOrderingInfo() { _grey_page(4, 4, doru_text("z3.order")); }

}  // namespace doru
