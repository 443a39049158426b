// Hit boxes against tiles: floors, slopes, ceilings, walls, and the ledges to which Zuvu snaps.
//
// Only the middle of a box stands on floors and bumps its head; its sides meet walls.
#include <cstdlib>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// Where a slope lies in each of a tile's 16 pixel columns, in map units: below the tile's upper edge for floors, above its
// lower edge for ceilings. Kind 0 is no surface.
static int slope_height(int edge, int column) {
    static constexpr struct {
        int left, step;
    } SLOPES[] = {{256, 0}, {0, 0}, {0, 8}, {128, 8}, {0, 16}, {120, -8}, {248, -8}, {240, -16}};
    const auto &slope = SLOPES[edge & CK_Constants::SLOPEMASK];
    return slope.left + slope.step * column;
}

static int middle_column(const CK_objPhysData &box) { return box.unitXmid >> 4 & 15; }

void GalAct::CK_ResetClipRects(CK_object &obj) {
    const SpriteInfo &sprite = VH_GetSpriteTableEntry(obj.gfxChunk - ca_gfxInfoE.offSprites);
    CK_objPhysData &box = obj.clipRects;
    box.unitX1 = u16(obj.posX + sprite.xl);
    box.unitY1 = u16(obj.posY + sprite.yl);
    box.unitX2 = u16(obj.posX + sprite.xh);
    box.unitY2 = u16(obj.posY + sprite.yh);
    box.unitXmid = u16(box.unitX1 + (box.unitX2 - box.unitX1) / 2);
    box.tileX1 = u16(RF_UnitToTile(box.unitX1));
    box.tileY1 = u16(RF_UnitToTile(box.unitY1));
    box.tileX2 = u16(RF_UnitToTile(box.unitX2));
    box.tileY2 = u16(RF_UnitToTile(box.unitY2));
    box.tileXmid = u16(RF_UnitToTile(box.unitXmid));
}

void GalAct::CK_SetOldClipRects(const CK_object &obj) { ck_oldRects = obj.clipRects; }

void GalAct::CK_SetDeltaClipRects(const CK_object &obj) {
    const CK_objPhysData &box = obj.clipRects, &old = ck_oldRects;
    ck_deltaRects.unitX1 = s16(box.unitX1 - old.unitX1);
    ck_deltaRects.unitY1 = s16(box.unitY1 - old.unitY1);
    ck_deltaRects.unitX2 = s16(box.unitX2 - old.unitX2);
    ck_deltaRects.unitY2 = s16(box.unitY2 - old.unitY2);
    ck_deltaRects.unitXmid = s16(box.unitXmid - old.unitXmid);
}

bool GalAct::CK_NotStuckInWall(const CK_object &obj) const {
    const CK_objPhysData &box = obj.clipRects;
    for (int y = box.tileY1; y <= box.tileY2; ++y)
        for (int x = box.tileX1; x <= box.tileX2; ++x) {
            const int tile = CA_TileAtPos(x, y, 1);
            if (TI_ForeTop(tile) || TI_ForeRight(tile) || TI_ForeBottom(tile) || TI_ForeLeft(tile)) return false;
        }
    return true;
}

bool GalAct::CK_PreviewClipRects(CK_object &obj, const CK_action *action) {
    obj.gfxChunk = u16(obj.xDirection < 0 ? action->chunkLeft : action->chunkRight);
    CK_ResetClipRects(obj);
    return CK_NotStuckInWall(obj);
}

// A surface counts when the box passed it in this move, or was within a pixel of it; moving sideways up a slope, it may be
// that much deeper inside.
void GalAct::CK_PhysClipVert(CK_object &obj) {
    CK_objPhysData &box = obj.clipRects;
    const int column = middle_column(box), sideways = std::abs(ck_deltaRects.unitXmid);

    const int deepest = -sideways - ck_deltaRects.unitY2 - PIXGLOBAL;
    for (int y = u16(ck_oldRects.tileY2 - 1); y <= box.tileY2; ++y) {  // from row 0 there is none above, and no floor
        const int edge = TI_ForeTop(CA_TileAtPos(box.tileXmid, y, 1));
        if (!edge) continue;
        const int up = slope_height(edge, column) - (box.unitY2 - RF_TileToUnit(y)) - 1;
        if (up < 0 && up >= deepest) {
            obj.topTI = int16_t(edge);
            CK_PhysUpdateY(obj, up);
            return;
        }
    }

    const int highest = sideways - ck_deltaRects.unitY1 + PIXGLOBAL;
    for (int y = ck_oldRects.tileY1 + 1; y >= box.tileY1; --y) {
        const int edge = TI_ForeBottom(CA_TileAtPos(box.tileXmid, y, 1));
        if (!edge) continue;
        const int down = -slope_height(edge, column) - (box.unitY1 - RF_TileToUnit(y + 1));
        if (down > 0 && down <= highest && std::abs(ck_nextY + down) < TILEGLOBAL) {
            obj.bottomTI = int16_t(edge);
            CK_PhysUpdateY(obj, down);
        }
    }
}

// Standing on a slope or under one, it touches a tile there that is no wall.
void GalAct::CK_PhysClipHorz(CK_object &obj) {
    const CK_objPhysData &box = obj.clipRects;
    const int first = box.tileY1 + (obj.bottomTI > 1), last = box.tileY2 - (obj.topTI > 1);
    for (int y = first; y <= last; ++y) {
        obj.rightTI = int16_t(TI_ForeRight(CA_TileAtPos(box.tileX1, y, 1)));
        if (obj.rightTI) return CK_PhysUpdateX(obj, RF_TileToUnit(box.tileX1 + 1) - box.unitX1);
    }
    for (int y = first; y <= last; ++y) {
        obj.leftTI = int16_t(TI_ForeLeft(CA_TileAtPos(box.tileX2, y, 1)));
        if (obj.leftTI) return CK_PhysUpdateX(obj, RF_TileToUnit(box.tileX2) - 1 - box.unitX2);
    }
}

// The column of tiles in front of Zuvu's middle, and whether a wall faces him there.
static int column_ahead(const CK_object &zuvu) {
    return zuvu.xDirection == GalAct::IN_motion_Right ? zuvu.clipRects.tileX2 : zuvu.clipRects.tileX1;
}
bool GalAct::_wall_ahead(const CK_object &zuvu, int y) const {
    const int tile = CA_TileAtPos(column_ahead(zuvu), y, 1);
    return zuvu.xDirection == IN_motion_Right ? TI_ForeLeft(tile) : TI_ForeRight(tile);
}

// An edge in front of his middle catches him as he falls past it, if nothing stands above it.
void GalAct::CK_PhysZuvuClipDown(CK_object &zuvu) {
    const CK_objPhysData &box = zuvu.clipRects;
    const int x = column_ahead(zuvu), y = box.tileY2;
    if (_wall_ahead(zuvu, y - 2) || _wall_ahead(zuvu, y - 1) || TI_ForeTop(CA_TileAtPos(x, y - 1, 1))) return;
    if (TI_ForeTop(CA_TileAtPos(x, y, 1)) != 1) return;

    const int up = RF_TileToUnit(y) - 1 - box.unitY2;
    if (up > 0 || up < -ck_deltaRects.unitY2) return;
    const int aside = (zuvu.xDirection == IN_motion_Right ? box.unitX2 : box.unitX1) - box.unitXmid;
    zuvu.topTI = 1;
    CK_PhysUpdateY(zuvu, up);
    CK_PhysUpdateX(zuvu, aside);  // so that his middle stands on it
}

// Likewise a ceiling in front of his middle stops his head.
void GalAct::CK_PhysZuvuClipUp(CK_object &zuvu) {
    const CK_objPhysData &box = zuvu.clipRects;
    const int x = column_ahead(zuvu), y = box.tileY1;
    if (_wall_ahead(zuvu, y + 2) || _wall_ahead(zuvu, y + 3) || TI_ForeBottom(CA_TileAtPos(x, y + 1, 1))) return;
    const int edge = TI_ForeBottom(CA_TileAtPos(x, y, 1));
    if (!edge) return;

    const int column = zuvu.xDirection == IN_motion_Right ? 0 : 15;
    const int down = RF_TileToUnit(y + 1) - slope_height(edge, column) - box.unitY1;
    if (down < 0 || down > -ck_deltaRects.unitY1) return;
    zuvu.bottomTI = int16_t(edge);
    CK_PhysUpdateY(zuvu, down);
}

// Zuvu 6: the wall beside a slope has moved Zuvu back, so he stands elsewhere on it.
bool GalAct::_stand_on_slope_again(CK_object &zuvu) {
    const CK_objPhysData &box = zuvu.clipRects;
    for (int y = ck_oldRects.tileY2; y <= box.tileY2 + 1; ++y) {
        const int edge = TI_ForeTop(CA_TileAtPos(box.tileXmid, y, 1));
        if (!edge) continue;
        zuvu.topTI = int16_t(edge);
        CK_PhysUpdateY(zuvu, slope_height(edge, middle_column(box)) - (box.unitY2 - RF_TileToUnit(y)) - 1);
        return true;
    }
    return false;
}

}  // namespace vedezu
