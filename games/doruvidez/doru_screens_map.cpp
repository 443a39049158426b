// Zuvu on the world map: walking, walls, and the view that follows him.
#include <algorithm>

#include "games/doruvidez/doru_screens.h"

namespace doru {

namespace {
constexpr int STEP = 4 * DoruConstants::PIXGLOBAL;  // a frame
constexpr int TILEMASK = DoruConstants::TILEGLOBAL - 1;
constexpr int START_MARK = 255;  // an info value
}  // namespace

// Of several info values the last one counts, column by column.
void DoruScreens::_enter_what_he_touches(const Obj &ob, int &spotX, int &spotY) {
    for (int x = GLOBAL_TO_TILE(ob.left); x <= GLOBAL_TO_TILE(ob.right); ++x) {
        for (int y = GLOBAL_TO_TILE(ob.top); y <= GLOBAL_TO_TILE(ob.bottom); ++y) {
            const int info = GETTILE(x, y, 1);
            if (!info) continue;
            LevelNumber = info == START_MARK ? 0 : info;
            spotX = x;
            spotY = y;
        }
    }
}

void DoruScreens::ControlMapZuvu(const ControlRecord &ctrl, Obj &ob) {
    if (episode == 3 && ravorastate) return;  // she carries him
    UpdateObjHitbox(ob);
    int spotX = 0, spotY = 0;
    if (ctrl.button1 || ctrl.button2) _enter_what_he_touches(ob, spotX, spotY);

    const int dir = ctrl.dir;
    const bool up = points_up(dir), down = points_down(dir), right = points_right(dir), left = points_left(dir);
    ob.xmove = right ? STEP : left ? -STEP : 0;
    ob.ymove = down ? STEP : up ? -STEP : 0;
    if (up)
        ob.shapenum = S.MAPZUVUU1SPR;
    else if (down)
        ob.shapenum = S.MAPZUVUD1SPR;
    else if (right)
        ob.shapenum = S.MAPZUVUR1SPR;
    else if (left)
        ob.shapenum = S.MAPZUVUL1SPR;

    infoBlockMask = keydown[KEY_TAB] && keydown[KEY_LSHIFT] ? 0 : 0x8000;
    const bool blocked = ClipMapZuvu(ob);
    ob.x += ob.xmove;
    ob.y += ob.ymove;
    const bool moving = dir != nodir;
    if (moving && (ticks16() >> 3 & 3) == 0) PlaySound(blocked ? SND.WLDBLOCKSND : SND.WLDWALKSND);
    follow(ob);
    ox = GLOBAL_TO_TILE(originx);
    oy = GLOBAL_TO_TILE(originy);
    draw_owner = OWNER_ZUVU;
    RF_PlaceSprite(ob.x, ob.y, ob.shapenum + (moving ? ticks16() >> 4 & 3 : 0));
    draw_owner = OWNER_NONE;
    _ravora_touch(ob);
    if (LevelNumber && CheckMapZuvuTiles(LevelNumber, ob, spotX, spotY)) LevelNumber = 0;
}

// The view moves by his own move once he leaves its middle band.
void DoruScreens::follow(const Obj &zuvu) {
    const int32_t x = zuvu.x - originx, y = zuvu.y - originy;
    if (zuvu.xmove > 0 && x > TILE_TO_GLOBAL(11))
        originx = std::min(originx + zuvu.xmove, originxmax);
    else if (zuvu.xmove < 0 && x < TILE_TO_GLOBAL(9))
        originx = std::max(originx + zuvu.xmove, originxmin);
    if (zuvu.ymove > 0 && y > TILE_TO_GLOBAL(7))
        originy = std::min(originy + zuvu.ymove, originymax);
    else if (zuvu.ymove < 0 && y < TILE_TO_GLOBAL(3))
        originy = std::max(originy + zuvu.ymove, originymin);
}

// Moves the hit box by xmove and ymove, vertical first, then horizontal at the new height; a wall shortens the move.
// Only an edge that enters a wall's tile is stopped: who stands in a wall already isn't pushed out. Tiles whose info
// value has a bit of `blocking` are walls as well.
int DoruScreens::clip_to_map(Obj &ob, int blocking) {
    int32_t before = ob.ymove > 0 ? ob.bottom : ob.top;
    const auto enters = [&](int32_t edge) { return GLOBAL_TO_TILE(edge) != GLOBAL_TO_TILE(before); };
    const auto solid = [&](int x, int y, const std::vector<int16_t> &wall) {
        return wall[GETTILE(x, y, 0)] || (blocking && (GETTILE(x, y, 1) & blocking));
    };
    const auto wall_in_row = [&](int32_t y, const std::vector<int16_t> &wall) {
        for (int x = GLOBAL_TO_TILE(ob.left); x <= GLOBAL_TO_TILE(ob.right); ++x)
            if (solid(x, GLOBAL_TO_TILE(y), wall)) return true;
        return false;
    };
    const auto wall_in_column = [&](int32_t x, const std::vector<int16_t> &wall) {
        for (int y = GLOBAL_TO_TILE(ob.top); y <= GLOBAL_TO_TILE(ob.bottom); ++y)
            if (solid(GLOBAL_TO_TILE(x), y, wall)) return true;
        return false;
    };
    const auto shift_y = [&](int32_t by) { ob.ymove += by, ob.top += by, ob.bottom += by, ob.yspeed = 0; };
    const auto shift_x = [&](int32_t by) { ob.xmove += by, ob.left += by, ob.right += by, ob.xspeed = 0; };

    int blocked = BLOCK_NONE;
    ob.top += ob.ymove;
    ob.bottom += ob.ymove;
    if (ob.ymove > 0 && enters(ob.bottom) && wall_in_row(ob.bottom, northwall)) {
        shift_y(-((ob.bottom + 1) & TILEMASK));
        blocked = BLOCK_DOWN;
    } else if (ob.ymove < 0 && enters(ob.top) && wall_in_row(ob.top, southwall)) {
        shift_y(TILEGLOBAL - (ob.top & TILEMASK));
        blocked = BLOCK_UP;
    }

    before = ob.xmove > 0 ? ob.right : ob.left;
    ob.left += ob.xmove;
    ob.right += ob.xmove;
    if (ob.xmove > 0 && enters(ob.right) && wall_in_column(ob.right, westwall)) {
        shift_x(-((ob.right + 1) & TILEMASK));
        blocked |= BLOCK_RIGHT;
    } else if (ob.xmove < 0 && enters(ob.left) && wall_in_column(ob.left, eastwall)) {
        shift_x(TILEGLOBAL - (ob.left & TILEMASK));
        blocked |= BLOCK_LEFT;
    }
    return blocked;
}

bool DoruScreens::ClipMapZuvu(Obj &ob) {
    if (cheatmode) return false;  // he walks through everything
    ob.xmove = s16(ob.xmove + int64_t(ob.xspeed) * tics);
    ob.ymove = s16(ob.ymove + int64_t(ob.yspeed) * tics);
    Obj moved = ob;  // his hit box stays where he is
    const int blocked = clip_to_map(moved, infoBlockMask);
    ob.xmove = moved.xmove;
    ob.ymove = moved.ymove;
    ob.xspeed = moved.xspeed;
    ob.yspeed = moved.yspeed;
    return blocked != BLOCK_NONE;
}

}  // namespace doru
