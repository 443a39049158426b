// Where the view stands, and where around it objects are awake.
#include <algorithm>
#include <cstdlib>

#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Zuvu may move so far on the screen before the view follows (pixels).
static constexpr int LEFT = 144, RIGHT = 192;
static constexpr int MAP_TOP = 80, MAP_BOTTOM = 112;       // on the world map: his box
static constexpr int TOP = 32, FEET = 140, BOTTOM = 168;   // in levels: his feet; FEET is where they belong
static constexpr int LOOKING_DOWN = 33, LOOKING_UP = 167;  // and where they go while he looks
static constexpr int MOST = 255;                           // units in a frame

// Zuvu 6: how far a drogguard's blow moves the view (units), by the tics that it goes on.
static constexpr std::array<int, 25> ck6_smashScreenOfs = {0,    -64,  -64,  -64,  64,   64,   64,   -200, -200,
                                                           -200, 200,  200,  200,  -250, -250, -250, 250,  250,
                                                           250,  -250, -250, -250, 250,  250,  250};

void GalPlay::_update_active_area() {
    const int column = RF_UnitToTile(rf_scrollXUnit), row = RF_UnitToTile(rf_scrollYUnit), wide = _wide_columns();
    const int around = CK_INT("CK_activeLimit", DEFAULT_ACTIVE_LIMIT);
    ck_activeX0Tile = std::max(column - around - wide, 0);
    ck_activeX1Tile = std::max(column + RF_SCREEN_WIDTH_TILES + around + wide, 0);
    ck_activeY0Tile = std::max(row - around, 0);
    ck_activeY1Tile = std::max(row + RF_SCREEN_HEIGHT_TILES + around, 0);
}

void GalPlay::CK_CentreCamera(CK_object &obj) {
    screenYpx = FEET;
    ck6_shaken = 0;
    const int x = obj.posX - RF_PixelToUnit(152);
    const int y = on_world_map() ? obj.posY - RF_PixelToUnit(80) : obj.clipRects.unitY2 - RF_PixelToUnit(FEET);
    if (!ck_inHighScores) RF_Reposition(std::max(x, 0), std::max(y, 0));
    _update_active_area();
}

void GalPlay::_scroll_view(int dx, int dy) {
    dx = s16(dx), dy = s16(dy);
    if ((!dx && !dy) || ck_inHighScores) return;  // the list of best players stands still
    RF_SmoothScroll(std::clamp(dx, -MOST, MOST), std::clamp(dy, -MOST, MOST));
    _update_active_area();
}

void GalPlay::CK_MapCamera(CK_object &zuvu) {
    if (ck_scrollDisabled) return;
    const CK_objPhysData &box = zuvu.clipRects;
    const int left = rf_scrollXUnit + RF_PixelToUnit(LEFT), right = rf_scrollXUnit + RF_PixelToUnit(RIGHT);
    const int top = rf_scrollYUnit + RF_PixelToUnit(MAP_TOP), bottom = rf_scrollYUnit + RF_PixelToUnit(MAP_BOTTOM);
    _scroll_view(box.unitX1 < left    ? box.unitX1 - left
                 : box.unitX2 > right ? box.unitX2 + PIXGLOBAL - right
                                      : 0,
                 box.unitY1 < top      ? box.unitY1 - top
                 : box.unitY2 > bottom ? box.unitY2 - bottom
                                       : 0);
}

void GalPlay::CK_NormalCamera(CK_object &zuvu) {
    if (ck_scrollDisabled) return;
    const CK_objPhysData &box = zuvu.clipRects;
    if (box.unitX1 < rf_scrollXMinUnit || box.unitX2 > rf_scrollXMaxUnit + RF_TileToUnit(RF_SCREEN_WIDTH_TILES)) {
        ck_gameState.levelState = LS_LevelComplete;
        return;
    }
    const int fallen_out = box.unitY2 - (rf_scrollYMaxUnit + RF_TileToUnit(RF_SCREEN_HEIGHT_TILES));
    if (fallen_out > 0) {  // no cheat helps there
        zuvu.posY = u16(zuvu.posY - fallen_out);
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUFALL"));
        ck_godMode = false;
        CK_KillZuvu();
        return;
    }

    const int left = rf_scrollXUnit + RF_PixelToUnit(LEFT), right = rf_scrollXUnit + RF_PixelToUnit(RIGHT);
    const int dx = zuvu.posX < left ? zuvu.posX - left : zuvu.posX > right ? zuvu.posX - right : 0;

    // A blow shakes the view around its place: what it was moved for that is taken back in the end.
    const bool shakes = ck_currentEpisode_ep == EP_CK6 && ck6_smashScreenDistance;
    const size_t shake_left = shakes ? size_t(std::min(ck6_smashScreenDistance, 24)) : 0;
    const int shake = ck6_smashScreenOfs[shake_left] - ck6_shaken;
    int dy = _look(zuvu) + shake;
    if (!shakes) dy = _follow_feet(zuvu, dy);
    dy = std::clamp(dy, box.unitY2 - RF_PixelToUnit(BOTTOM) - rf_scrollYUnit,
                    box.unitY2 - RF_PixelToUnit(TOP) - rf_scrollYUnit);

    const int before = rf_scrollYUnit;
    _scroll_view(dx, dy);
    const int moved = s16(rf_scrollYUnit - before), for_zuvu = dy - shake;
    ck6_shaken += std::clamp(moved - for_zuvu, std::min(shake, 0), std::max(shake, 0));
}

// Looking up or down moves the view; his feet keep their new place on the screen until he jumps.
int GalPlay::_look(const CK_object &zuvu) {
    int pixels = 0;
    if (zuvu.currentAction == CK_ACTION("CK_ACT_zuvuLookUp2"))
        pixels = std::min(SD_GetSpriteSync(), LOOKING_UP - screenYpx);
    else if (zuvu.currentAction == CK_ACTION("CK_ACT_zuvuLookDown3"))
        pixels = -std::min(SD_GetSpriteSync(), screenYpx - LOOKING_DOWN);
    screenYpx += pixels;
    return -RF_PixelToUnit(pixels);
}

// The view's step down, `dy`, with what brings his feet to their row: the faster, the farther they are from it.
int GalPlay::_follow_feet(const CK_object &zuvu, int dy) {
    const CK_action *action = zuvu.currentAction;
    if (!zuvu.topTI && zuvu.clipped != CLIP_not && action != CK_ACTION("CK_ACT_zuvuHang1")) {
        screenYpx = FEET;
        return dy;
    }
    if (action == CK_ACTION("CK_ACT_zuvuPull1") || action == CK_ACTION("CK_ACT_zuvuPull2") ||
        action == CK_ACTION("CK_ACT_zuvuPull3") || action == CK_ACTION("CK_ACT_zuvuPull4"))
        return dy;
    dy += zuvu.deltaPosY;
    const int below = zuvu.clipRects.unitY2 - (RF_PixelToUnit(screenYpx) + rf_scrollYUnit + dy), way = std::abs(below);
    int step = std::min(way / 8, 48) * SD_GetSpriteSync();
    if (step < PIXGLOBAL) step = std::min(way, PIXGLOBAL);
    return below < 0 ? dy - step : dy + step;
}

}  // namespace vedezu
