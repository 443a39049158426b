// The status window, which slides down over the picture of play.
//
// It is drawn once, into a copy of the screen; while it slides, each refresh lays a part of that copy over the picture.
// Places are pixels of the 320 x 200 picture; the screen surface begins up to 15 pixels above and left of it, and its
// columns are moved by whole bytes only.
#include <algorithm>

#include "base/text.h"
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Holds up play to show the score, items and lives, until a button is pressed. CK_ShowStatusWindow
// first takes two copies of the screen, one to draw the window into and one to put the picture
// back from. Then it moves ck_statusWindowYPx, the window's lower edge, and refreshes at each step
// with a draw hook set. CK_ScrollStatusWindow turns that edge and ck_statusDown into the parts to
// be copied. Both surfaces must be ready before the first step of the slide.
static constexpr int GREY = 7, WHITE = 15, BLACK = 0;
static constexpr int BLANK = 41;  // the tile before the digits

void GalPlay::CK_ShowStatusWindow() {
    us_windowX = us_windowY = 0;
    us_windowW = VL_EGAVGA_GFX_WIDTH, us_windowH = VL_EGAVGA_GFX_HEIGHT;
    if (IN_GetKeyState(KEY_A) && IN_GetKeyState(KEY_2)) {
        _show_notice(CK_STRING("ck_str_debugKeysActive"), 20, 2);
        ck_debugActive = true;
    }
    RF_Refresh();
    _stop_tiles();
    // The 16 rows more are for the fine scroll: it adds up to 15 to the rows that are read from
    // this surface.
    ck_statusSurface = VL_Surface(RF_BUFFER_WIDTH_PIXELS, STATUS_BOTTOM + 16);
    VL_SurfaceToSurface(*vl_screen, ck_statusSurface, 0, 0, 0, 0, RF_BUFFER_WIDTH_PIXELS, STATUS_BOTTOM);
    // Taken before the window is drawn, since the way up restores the picture from it.
    ck_backupSurface = *vl_screen;
    {
        // The drawing routines are turned to the copy for this block only, so the window doesn't
        // flash up on the screen.
        const Meanwhile drawing(vl_screen, &ck_statusSurface);
        CK_DrawStatusWindow();
    }
    RF_Refresh();

    const auto slide = [this](int from, int to) {
        const Meanwhile hook(rf_drawFunc, DrawHook::STATUS_WINDOW);
        // The refresh comes before the test, so the last position is shown too. At a sync of 3 the
        // edge goes from 16 to 40, 64 and on, and the clamp makes it meet the end exactly.
        for (ck_statusWindowYPx = from; RF_Refresh(), ck_statusWindowYPx != to;) {
            const int step = 8 * SD_GetSpriteSync();
            ck_statusWindowYPx =
                from < to ? std::min(ck_statusWindowYPx + step, to) : std::max(ck_statusWindowYPx - step, to);
        }
        if (from < to) RF_Refresh();
    };
    SD_PlaySound(CK_SOUNDNUM("SOUND_STATUSDOWN"));
    // On the way down nothing has to be restored; when this is true, CK_ScrollStatusWindow puts
    // the picture back below the rising edge.
    ck_statusDown = false;
    slide(16, STATUS_BOTTOM);
    // Otherwise a key still held from opening the window could close it at once.
    IN_ClearKeysDown();
    IN_WaitButton();
    SD_PlaySound(CK_SOUNDNUM("SOUND_STATUSUP"));
    ck_statusDown = true;
    slide(STATUS_BOTTOM - 16, 0);
    ck_scoreBoxObj->posX = 0;  // it is placed anew
}

// One frame of the slide.
void GalPlay::CK_ScrollStatusWindow() {
    // Sideways only whole bytes count, so a scroll of 13 pixels becomes 8 and one of 5 becomes 0.
    const int y = ck_statusWindowYPx, dx = vl_scrollXpixels & 8, dy = vl_scrollYpixels;
    const int x = STATUS_X + dx, left = x - 24;  // of the window, and of the cord at its side
    const auto copy = [this](const VL_Surface &from, int at_x, int at_y, int from_y, int w, int h) {
        VL_SurfaceToScreen(from, at_x, at_y, at_x, from_y, w, h);
    };
    // Up to STATUS_H only the window's lowest rows show: at y = 40 they are read from
    // STATUS_BOTTOM - 40 on. Beyond that the whole window is seen, and the top of the copy fills
    // the space above it. That part is laid first, because the window covers some of it.
    if (y > STATUS_H) {
        copy(ck_statusSurface, x, 0, 0, STATUS_W, y);
        VH_DrawMaskedBitmap(136 + dx, y - STATUS_BOTTOM + dy, CK_CHUNKNUM("MPIC_STATUSRIGHT"));
        copy(ck_statusSurface, x, y - STATUS_H + dy, STATUS_Y + dy, STATUS_W, STATUS_H);
    } else if (y > 0) {
        copy(ck_statusSurface, x, dy, STATUS_BOTTOM - y + dy, STATUS_W, y);
    }
    if (ck_statusDown) {
        copy(ck_backupSurface, x, y + dy, y + dy, STATUS_W, STATUS_BOTTOM - y);
        if (y > 0) copy(ck_statusSurface, left, 0, 0, 24, y);
    } else if (y > 72) {
        copy(ck_statusSurface, left, 0, 0, 24, y - 72);
    }
    // It is masked, so it goes on last, over the strip that was just laid beneath it.
    if (y >= 72) VH_DrawMaskedBitmap(left, y - STATUS_BOTTOM + dy, CK_CHUNKNUM("MPIC_STATUSLEFT"));
}

void GalPlay::CK_DrawStatusWindow() {
    const Meanwhile colour(us_printColour, uint8_t(WHITE));
    CK_GameState &game = ck_gameState;
    // `text` in the middle of what lies between x and x + w
    const auto centred = [this](std::string_view text, int x, int w, int y) {
        // US_CPrint centres within the window's bounds, so these are set to the field for each
        // text and stay that way afterwards.
        us_windowX = int16_t(x), us_windowW = int16_t(w), us_printY = int16_t(y);
        US_CPrint(text);
    };
    const auto print = [this](std::string_view text, int x, int y) {
        us_windowX = us_printX = int16_t(x), us_printY = int16_t(y);
        US_Print(text);
    };
    const auto number = [this](int x, int y, int places, int value) {
        // The bar reaches one pixel beyond the digits on every side: 8 places give 66 by 10.
        VHB_Bar(x - 1, y - 1, places * 8 + 2, 10, BLACK);
        CK_DrawLongRight(x, y, places, BLANK, value);
    };

    const int right = STATUS_X + STATUS_W - 8, bottom = STATUS_Y + STATUS_H - 8;
    for (int x = STATUS_X + 8; x < right; x += 8) VHB_DrawTile8(x, STATUS_Y, 55), VHB_DrawTile8(x, bottom, 61);
    for (int y = STATUS_Y + 8; y < bottom; y += 8) VHB_DrawTile8(STATUS_X, y, 57), VHB_DrawTile8(right, y, 59);
    VHB_DrawTile8(STATUS_X, STATUS_Y, 54), VHB_DrawTile8(right, STATUS_Y, 56);
    VHB_DrawTile8(STATUS_X, bottom, 60), VHB_DrawTile8(right, bottom, 62);
    VHB_Bar(STATUS_X + 8, STATUS_Y + 8, STATUS_W - 16, STATUS_H - 16, GREY);

    centred(CK_STRING("ck_str_statusLocation"), 80, 160, 28);
    VHB_Bar(79, 38, 162, 20, WHITE);
    const std::string name = CK_LevelName(ca_mapOn);
    // A name 10 pixels high gets 5 above it in the bar of 20 and starts at row 43.
    centred(name, 80, 160, (20 - CK_MeasureMultiline(name).h) / 2 + 38);

    centred(CK_STRING("ck_str_statusScore"), 80, 64, 61);
    number(80, 72, 8, game.zuvuScore);
    centred(CK_STRING("ck_str_statusExtra"), 176, 64, 61);
    number(176, 72, 8, game.nextZuvuAt);

    if (ck_currentEpisode_ep == EP_CK4) {
        centred(CK_STRING("ck4_str_statusRescued"), 80, 64, 85);
        VHB_Bar(79, 95, 66, 10, BLACK);
        // The bar has room for 8 tiles, and a larger count would run out of it.
        for (int member = 0; member < std::min<int>(game.ck4_membersRescued(), 8); ++member)
            VHB_DrawTile8(80 + 8 * member, 96, 40);
    } else if (ck_currentEpisode_ep == EP_CK5) {
        print(CK_STRING("ck5_str_statusKeycard"), 80, 92);
        VHB_Bar(135, 91, 10, 10, BLACK);
        if (game.ck5_securityCard()) VHB_DrawTile8(136, 92, 40);
    } else {
        print(CK_STRING("ck6_str_statusItems"), 80, 96);
        VHB_Bar(127, 95, 26, 10, BLACK);
        // Only a value of exactly 1 picks the second tile of each pair.
        VHB_DrawTile8(128, 96, game.ck6_sandwich() == 1 ? 2 : 1);
        VHB_DrawTile8(136, 96, game.ck6_rope() == 1 ? 4 : 3);
        VHB_DrawTile8(144, 96, game.ck6_passcard() == 1 ? 6 : 5);
    }

    centred(CK_STRING("ck_str_statusLevel"), 176, 64, 85);
    VHB_Bar(175, 95, 66, 10, WHITE);
    // The choice below takes whatever isn't Easy or Normal for Hard, so other values must stop
    // here.
    if (game.difficulty < D_Easy || game.difficulty > D_Hard) Quit("No difficulty set!");
    centred(game.difficulty == D_Easy     ? CK_STRING("ck_str_statusEasy")
            : game.difficulty == D_Normal ? CK_STRING("ck_str_statusNormal")
                                          : CK_STRING("ck_str_statusHard"),
            176, 64, 96);

    print(CK_STRING("ck_str_statusKeys"), 80, 112);
    VHB_Bar(119, 111, 34, 10, BLACK);
    // Each gem keeps its own place, and a missing one leaves a gap: gem 2 is tile 38 at x = 136.
    for (int gem = 0; gem < 4; ++gem)
        if (game.keyGems[size_t(gem)]) VHB_DrawTile8(120 + 8 * gem, 112, 36 + gem);
    print(CK_STRING("ck_str_statusAmmo"), 176, 112);
    number(216, 112, 3, game.numShots);
    print(CK_STRING("ck_str_statusLives"), 80, 128);
    number(128, 128, 2, game.numLives);
    print(CK_STRING("ck_str_statusCentilives"), 176, 128);
    VHB_Bar(224, 127, 16, 10, BLACK);
    CK_DrawLongRight(224, 128, 2, BLANK, game.numCentilife);

    if (ck_currentEpisode_ep == EP_CK4) {
        VHB_Bar(79, 143, 66, 10, WHITE);
        centred(game.ck4_wetsuit() ? CK_STRING("ck4_str_statusWetsuit") : CK_STRING("ck4_str_statusNoWetsuit"), 80, 64,
                144);
    }
    const int strap = ck_currentEpisode_ep == EP_CK4 ? 160 : 120;  // it makes room for the wetsuit
    // Two rows of ten: tile 13 is in column 3 of the second row, at strap + 24 and 148, with
    // number 85.
    for (int tile = 0; tile < 20; ++tile) VHB_DrawTile8(strap + 8 * (tile % 10), 140 + 8 * (tile / 10), 72 + tile);
}

// What the player knows the level by: some episodes have longer names than their maps.
std::string GalPlay::CK_LevelName(int map) const {
    // A map outside this list, a negative one included, falls back on the map's own name, and if
    // that is empty on its number.
    const std::span<const std::string> names = vars.text_list("ck_str_levelNames");
    if (map >= 0 && size_t(map) < names.size()) return names[size_t(map)];
    const std::string name = data->has_map(map) ? data->map_names[size_t(map)] : "";
    return name.empty() ? text_format("LEVEL %d", map) : name;
}

// A number at the right end of some 8 x 8 tiles; of a longer one its last digits.
void GalPlay::CK_DrawLongRight(int x, int y, int places, int blankTile, int value) {
    // The tile after the blank one is the digit 0. In 4 places 57 gives two blanks, then tiles 47
    // and 49 if the blank is 41; in 3 places 12345 shows as 345.
    const std::string digits = std::to_string(value);
    for (int place = 0; place < places; ++place) {
        const int digit = int(digits.size()) - places + place;
        VHB_DrawTile8(x + 8 * place, y, digit < 0 ? blankTile : blankTile + digits[size_t(digit)] - '0' + 1);
    }
}

}  // namespace vedezu
