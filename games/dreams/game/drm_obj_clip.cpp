// Moves, and what stops them: walls, floors and slopes of the masked tiles, or an object that pushes another.
#include <algorithm>
#include <cstdlib>

#include "games/dreams/game/drm_obj.h"

namespace dreams {

static constexpr int MAXMOVE = TILEGLOBAL - 17;  // in a frame; whoever moved further could pass through a tile

// How far under a tile's top its floor lies, and how far over its bottom its ceiling, at a pixel column. Three bits of the
// wall's kind give the slope.
static int wallclip(int wall, int column) {
    static constexpr struct {
        int at_left, a_pixel;
    } SLOPES[8] = {{256, 0}, {0, 0}, {0, 8}, {128, 8}, {0, 16}, {120, -8}, {248, -8}, {240, -16}};
    const auto &slope = SLOPES[wall & 7];
    return slope.at_left + slope.a_pixel * column;
}

static void follow_tiles(objtype &ob) {
    ob.tileleft = ob.left >> G_T_SHIFT, ob.tileright = ob.right >> G_T_SHIFT;
    ob.tiletop = ob.top >> G_T_SHIFT, ob.tilebottom = ob.bottom >> G_T_SHIFT;
}

void DrmObj::MoveObjVert(objtype &ob, int ymove) {
    ob.y = u16(ob.y + ymove), ob.top = u16(ob.top + ymove), ob.bottom = u16(ob.bottom + ymove);
    follow_tiles(ob);
}

void DrmObj::MoveObjHoriz(objtype &ob, int xmove) {
    ob.x = u16(ob.x + xmove), ob.left = u16(ob.left + xmove), ob.right = u16(ob.right + xmove);
    follow_tiles(ob);
}

void DrmObj::ClipToWalls(objtype &ob) {
    if (S(ob.state).pushtofloor) ob.ymove = s16(std::abs(ob.xmove) + 16);
    ob.xmove = std::clamp<int16_t>(ob.xmove, -MAXMOVE, MAXMOVE);
    ob.ymove = std::clamp<int16_t>(ob.ymove, -MAXMOVE, MAXMOVE + 16);
    ob.x = u16(ob.x + ob.xmove);
    ob.y = u16(ob.y + ob.ymove);
    ob.needtoreact = true;
    if (ob.shapenum < STARTSPRITES || ob.shapenum >= STARTSPRITES + NUMSPRITES) return;  // nothing shows: it has no box

    const objtype old = ob;
    const SpriteInfo &sprite = spritetable(ob.shapenum);
    ob.left = u16(ob.x + sprite.xl), ob.right = u16(ob.x + sprite.xh);
    ob.top = u16(ob.y + sprite.yl), ob.bottom = u16(ob.y + sprite.yh);
    ob.midx = u16(ob.left + u16(ob.right - ob.left) / 2);
    ob.tilemidx = ob.midx >> G_T_SHIFT;
    follow_tiles(ob);
    ob.hitnorth = ob.hiteast = ob.hitsouth = ob.hitwest = 0;
    if (!ob.needtoclip) return;

    const bool left = s16(ob.left - old.left)<0, right = s16(ob.right - old.right)> 0;
    ClipToEnds(ob, old);
    if (left || &ob == player) ClipToEastWalls(ob);
    if (right || &ob == player) ClipToWestWalls(ob);
}

// Onto the floor, or else under the ceiling, that its middle came upon with this move. Rows are numbers without sign: who
// comes from above the map finds none.
void DrmObj::ClipToEnds(objtype &ob, const objtype &old) {
    const int column = (ob.midx & 0xF0) >> G_P_SHIFT;
    const int aside = std::abs(s16(ob.midx - old.midx));

    const int highest = -aside - s16(ob.bottom - old.bottom) - 16;
    for (int row = u16(old.tilebottom - 1); row <= ob.tilebottom; ++row) {
        const int wall = fore_tinf(NORTHWALL, ob.tilemidx, row);
        if (!wall) continue;
        const int move = s16(row * TILEGLOBAL + wallclip(wall, column) - 1 - ob.bottom);
        if (move >= 0 || move < highest) continue;
        ob.hitnorth = int16_t(wall);
        return MoveObjVert(ob, move);
    }

    const int lowest = aside - s16(ob.top - old.top) + 16;
    for (int row = old.tiletop + 1; row >= ob.tiletop; --row) {
        const int wall = fore_tinf(SOUTHWALL, ob.tilemidx, row);
        if (!wall) continue;
        const int move = s16((row + 1) * TILEGLOBAL - wallclip(wall, column) - ob.top);
        if (move <= 0 || move > lowest || std::abs(ob.ymove + move) >= TILEGLOBAL) continue;
        ob.hitsouth = int16_t(wall);
        MoveObjVert(ob, move);
    }
}

// Whoever stands on a slope, or touches one above him, isn't stopped by its own tile's side.
struct Rows {
    int first, last;
};
static Rows rows_beside(const objtype &ob) {
    return {ob.tiletop + (ob.hitsouth > 1), ob.tilebottom - (ob.hitnorth > 1)};
}

void DrmObj::ClipToEastWalls(objtype &ob) {
    const Rows rows = rows_beside(ob);
    for (int row = rows.first; row <= rows.last && !ob.hiteast; ++row)
        ob.hiteast = int16_t(fore_tinf(EASTWALL, ob.tileleft, row));
    if (ob.hiteast) MoveObjHoriz(ob, (ob.tileleft + 1) * TILEGLOBAL - ob.left);
}

void DrmObj::ClipToWestWalls(objtype &ob) {
    const Rows rows = rows_beside(ob);
    for (int row = rows.first; row <= rows.last && !ob.hitwest; ++row)
        ob.hitwest = int16_t(fore_tinf(WESTWALL, ob.tileright, row));
    if (ob.hitwest) MoveObjHoriz(ob, ob.tileright * TILEGLOBAL - 1 - ob.right);
}

// How far `push` must go to be beside `solid` again: right (above 0) or left. An overlap counts when it came about in this
// frame: no deeper than the two have moved towards each other.
static int way_aside(const objtype &push, const objtype &solid) {
    const int moved = s16(solid.xmove - push.xmove);
    const int leftinto = s16(solid.right - push.left), rightinto = s16(push.right - solid.left);
    if (leftinto > 0 && leftinto <= moved) return leftinto;
    return rightinto > 0 && rightinto <= -moved ? -rightinto : 0;
}

void DrmObj::ClipToSpriteSide(objtype &push, objtype &solid) {
    const int aside = way_aside(push, solid);
    if (!aside) return;
    push.xmove = int16_t(aside);
    ClipToWalls(push);
    (aside > 0 ? push.hiteast : push.hitwest) = 1;
}

void DrmObj::ClipToSprite(objtype &push, objtype &solid, bool squish) {
    const int aside = way_aside(push, solid);
    push.xmove = push.ymove = 0;
    if (aside) {
        push.xmove = int16_t(aside);
        const int16_t stood_on = push.hitnorth;
        ClipToWalls(push);
        if (!push.hitnorth) push.hitnorth = stood_on;
        if (squish && (aside > 0 ? push.hitwest : push.hiteast)) KillZuvu();
        (aside > 0 ? push.hiteast : push.hitwest) = 1;
        return;
    }
    const int topinto = s16(solid.bottom - push.top), bottominto = s16(push.bottom - solid.top);
    if (bottominto > 0) {  // it is carried
        push.ymove = s16(16 - bottominto);
        push.xmove = solid.xmove;
        const Meanwhile carried(S(push.state).pushtofloor, false);
        ClipToWalls(push);
        push.hitnorth = ON_AN_OBJECT;
    } else if (topinto > 0) {
        push.ymove = int16_t(topinto);
        ClipToWalls(push);
        push.hitsouth = ON_AN_OBJECT;
    }
}

}  // namespace dreams
