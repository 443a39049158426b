// The end of Zuvu 1: he repairs his ship, flies home and hears what waits for him.
#include "games/doruvidez/doru_texts.h"
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

namespace {
// The ship's flights, in pixels a frame; each ends with the first step whose two values add up to 0.
struct Steps {
    int dx, dy, times;
};
// From 100, 80 the ship rises 30 pixels, then moves 3 right and 3 up, which leaves it at 103, 47.
constexpr Steps TAKE_OFF[] = {{0, -3, 10}, {3, -3, 1}};
constexpr Steps FLY_OFF[] = {{-3, -3, 8}, {-3, -2, 8}, {-3, -1, 8}, {-3, 0, 7}, {-3, 1, 2},
                             {-3, 2, 2},  {-4, 2, 4},  {-4, 3, 1},  {-3, 3, 1}};
// The horizontal steps add up to 102 pixels and so take back the 51 frames of -2 that come before
// them.
constexpr Steps DOUBLE_BACK[] = {{3, -1, 2}, {3, -2, 6}, {3, 0, 7}, {3, 1, 8},
                                 {3, 2, 8},  {2, 2, 1},  {1, 2, 7}, {0, 0, 1}};

// What the finale's scenes share: the ship, flown frame by frame.
struct Flight {
    DoruZuvu1 &game;
    int32_t x, y;  // pixels
    int wait = 0;  // retraces after each frame

    // The tile origin is derived anew each time because DoFinale moves originx and originy
    // directly. A sign is a second sprite, 6 pixels right of the ship and 14 above it; -1 means
    // none.
    void frame(int shape, int sign = -1) {
        game.RF_Clear();
        game.ox = DoruZuvu1::GLOBAL_TO_TILE(game.originx);
        game.oy = DoruZuvu1::GLOBAL_TO_TILE(game.originy);
        if (sign >= 0) place(x + 6, y - 14, sign);
        place(x, y, shape);
        game.RF_Refresh();
        if (wait) game.WaitVBL(wait);
    }
    void place(int32_t at_x, int32_t at_y, int shape) {
        game.RF_PlaceSprite(DoruZuvu1::PIXEL_TO_GLOBAL(at_x), DoruZuvu1::PIXEL_TO_GLOBAL(at_y), shape);
    }
    // Moves before it draws, so the starting place itself is not shown. With steps of 0 it holds
    // the ship still for that many frames.
    void glide(int frames, int dx, int dy, int shape, int sign = -1) {
        for (int i = 0; i < frames; ++i) {
            x += dx;
            y += dy;
            frame(shape, sign);
        }
    }
    void follow(std::span<const Steps> steps, int shape) {
        for (const Steps &step : steps) glide(step.times, step.dx, step.dy, shape);
    }
};
}  // namespace

// One Flight lasts through all scenes, so the ship goes on after the bedroom from where it
// stopped. Its start at 100, 80 counts on _finale_repair having set the view to 0, 0 and loaded
// the ending map.
void DoruZuvu1::DoFinale() {
    _finale_repair();
    Flight ship{*this, 100, 80};
    ship.wait = 4;
    ship.follow(TAKE_OFF, S.SMALLSHIP1SPR);
    ship.wait = 0;
    ship.glide(21, 3, 1, S.SMALLSHIP1SPR);
    // View and ship move by the same 3 and 1 pixels, so the ship stays put on the screen while the
    // map slides past.
    for (int i = 0; i < 201; ++i) {
        originx += PIXEL_TO_GLOBAL(3);
        originy += PIXEL_TO_GLOBAL(1);
        ship.glide(1, 3, 1, S.SMALLSHIP1SPR);
    }
    for (int i = 0; i < 61; ++i) {
        // For 20 frames the view sinks 3 pixels and the ship 1, so it climbs 40 pixels on the
        // screen; in the other 41 it comes down again.
        if (i < 20) originy += PIXEL_TO_GLOBAL(3);
        ship.glide(1, 0, 1, S.SMALLSHIP1SPR);
    }
    WaitVBL(20);
    ship.glide(31, 0, 0, S.SMALLSHIP1SPR, S.MARKSPR);
    ship.glide(51, -2, 0, S.SMALLSHIP2SPR);
    ship.glide(31, 0, 0, S.SMALLSHIP2SPR, S.POINTSPR);
    ship.follow(DOUBLE_BACK, S.SMALLSHIP1SPR);
    WaitVBL(60);
    FadeOut();
    // The bedroom is drawn over the whole scene, so the view is kept to set the same place up
    // again once the map is reloaded.
    const int32_t view_x = originx, view_y = originy;

    _finale_home();

    ReadLevel(ENDINGMAP);
    _look_at(view_x, view_y);
    ship.frame(S.SMALLSHIP2SPR);
    FadeIn();
    WaitVBL(30);
    ship.follow(FLY_OFF, S.SMALLSHIP2SPR);
    ship.frame(S.SMALLSHIP1SPR);
    WaitVBL(60);
    _tell("z1.finale.10", {12, 3, 32, 5}, 400);
    originx = TILE_ALIGN(originx);
    RF_Refresh();
    RF_Refresh();
    PlaySound(SND.ZUVUSLEFTSND);
    ShowText(endtextPtr, 0, 22);
}

void DoruZuvu1::_finale_repair() {
    ClearKeys();
    ReadLevel(WORLDMAP);
    originx = TILE_TO_GLOBAL(3);
    originy = TILE_TO_GLOBAL(35);
    ox = 3, oy = 35;
    RF_ForceRefresh();
    RF_Clear();
    RF_PlaceSprite(TILE_TO_GLOBAL(13), TILE_TO_GLOBAL(39), S.MAPZUVUL1SPR);
    RF_Refresh();
    WaitVBL(300);
    DrawWindow(5, 15, 42, 20);
    FadeIn();
    TypeText(doru_text("z1.finale.1"));
    ReadLevel(ENDINGMAP);
    WaitVBL(240);
    FadeOut();
    originx = originy = 0;
    RF_ForceRefresh();
    RF_Clear();
    RF_Refresh();
    RF_Refresh();
    FadeIn();
}

// Seen from the street: the lit window of a bedroom, and his parents' voices.
void DoruZuvu1::_finale_home() {
    const auto light = [&](int picture, int wait) {
        DrawPic(14, 0, picture);
        PlaySound(SND.CLICKSND);
        WaitVBL(wait);
    };
    DrawPicFile("FINALE." + data->ext);
    DrawWindow(4, 15, 27, 19);
    FadeIn();
    TypeText(doru_text("z1.finale.2"));
    WaitVBL(120);
    EraseWindow();
    WaitVBL(60);
    light(P.WINDONPIC, 120);
    light(P.WINDOFFPIC, 300);
    _tell("z1.finale.3", {4, 15, 27, 19}, 180);
    EraseWindow();
    WaitVBL(60);
    light(P.WINDONPIC, 0);

    const std::string_view shouted = doru_text("z1.finale.4");  // one line is spoken, the rest comes all at once
    // The line end goes with the typed part: it is at index 19, so 20 characters are typed and
    // Print begins on the next line. Without a line end, find gives npos, the sum wraps to 0 and
    // everything is printed at once.
    const size_t first = shouted.find('\n') + 1;
    DrawWindow(4, 15, 27, 20);
    TypeText(shouted.substr(0, first));
    Print(shouted.substr(first));
    WaitVBL(240);
    EraseWindow();
    _tell("z1.finale.5", {4, 15, 27, 18}, 180);
    EraseWindow();
    _tell("z1.finale.6", {4, 15, 29, 19}, 180);
    EraseWindow();
    _tell("z1.finale.7", {4, 15, 27, 17}, 180);
    _tell("z1.finale.8", {4, 15, 27, 17}, 180);
    EraseWindow();
    WaitVBL(60);
    light(P.WINDOFFPIC, 300);
    DrawPic(14, 0, P.WINDONPIC);
    DrawWindow(4, 15, 29, 21);
    PlaySound(SND.CLICKSND);
    TypeText(doru_text("z1.finale.9"));
    WaitVBL(300);
    FadeOut();
}

}  // namespace doru
