// Platforms: to and fro, falling under Zuvu, along a track of arrows, and away from him.
//
// Zuvu rides the one that ck_zuvuState.platform names.
#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

static constexpr int SPEED = 12;  // units by tic

CK_object &GalAct::_new_platform(int tileX, int tileY, int clipped) {
    CK_object &platform = new_creature(tileX, tileY, CT_CLASS(Kind::Platform));
    platform.active = OBJ_ALWAYS_ACTIVE;
    platform.clipped = int16_t(clipped);
    return platform;
}

// Zuvu 5's purple ones are smaller than a tile's grid: they hang in the middle.
static void hang_in_the_middle(CK_object &platform) {
    platform.posX = u16(platform.posX + 64);
    platform.posY = u16(platform.posY + 64);
}

// ---- To and fro between marks in the info plane

void GalAct::CK_SpawnAxisPlatform(int tileX, int tileY, int direction, bool purple) {
    CK_object &platform = _new_platform(tileX, tileY, CLIP_normal);
    platform.xDirection = int16_t(ck_infoplaneArrowsX[size_t(direction & 3)]);
    platform.yDirection = int16_t(ck_infoplaneArrowsY[size_t(direction & 3)]);
    if (purple) hang_in_the_middle(platform);
    CK_SetAction(platform, purple ? CK_ACTION("CK5_ACT_purpleAxisPlatform") : CK_ACTION("CK_ACT_AxisPlatform"));
    platform.gfxChunk = u16(platform.currentAction->chunkLeft);
}

// It turns where its front edge would enter a marked tile. Up and down it stays for good where a second mark lies two rows
// behind the first, since there is no way to go.
void GalAct::_go_to_and_fro(CK_object &obj, int marks_aside) {
    if (ck_nextX || ck_nextY) return;
    const CK_objPhysData &box = obj.clipRects;
    const auto marked = [&](int x, int y) { return CA_TileAtPos(x, y, 2) == INFO_BLOCK; };
    int stepX = obj.xDirection * SPEED * SD_GetSpriteSync(), stepY = obj.yDirection * SPEED * SD_GetSpriteSync();

    if (obj.xDirection) {
        const bool right = obj.xDirection == IN_motion_Right;
        const int edge = u16((right ? box.unitX2 : box.unitX1) + stepX), column = RF_UnitToTile(edge);
        if (column != (right ? box.tileX2 : box.tileX1) && marked(column, box.tileY1)) {
            obj.xDirection = int16_t(-obj.xDirection);
            stepX += right ? -(edge & 255) : -edge & 255;
        }
    } else if (obj.yDirection) {
        const bool down = obj.yDirection == IN_motion_Down;
        const int edge = u16((down ? box.unitY2 : box.unitY1) + stepY), row = RF_UnitToTile(edge);
        if (row != (down ? box.tileY2 : box.tileY1) && marked(box.tileX1 + marks_aside, row)) {
            if (marked(box.tileX1, row - 2 * obj.yDirection)) {
                obj.visible = true;
                stepY = 0;
            } else {
                obj.yDirection = int16_t(-obj.yDirection);
                stepY += down ? -(edge & 255) : 256 - (edge & 255);
            }
        }
    }
    ck_nextX = s16(stepX);
    ck_nextY = s16(stepY);
}

// ---- Falling under Zuvu, as far as a mark, and back up when he has left. user1: where it rests

void GalAct::CK_SpawnFallPlat(int tileX, int tileY) {
    CK_object &platform = _new_platform(tileX, tileY, CLIP_not);
    platform.user1 = s16(platform.posY);
    CK_SetAction(platform, CK_ACTION("CK_ACT_FallPlat0"));
}

void GalAct::CK_FallPlatSit(CK_object &obj) {
    if (ck_zuvuState.platform != &obj) return;
    ck_nextY = s16(16 * SD_GetSpriteSync());
    obj.velY = 0;
    if (u16(obj.posY + ck_nextY - obj.user1) >= 128) obj.currentAction = CK_ACTION("CK_ACT_FallPlat1");
}

void GalAct::CK_FallPlatFall(CK_object &obj) {
    CK_PhysGravityHigh(obj);
    const CK_objPhysData &box = obj.clipRects;
    const int row = RF_UnitToTile(u16(box.unitY2 + ck_nextY));
    if (row == box.tileY2 || CA_TileAtPos(box.tileX1, row, 2) != INFO_BLOCK) return;
    ck_nextY = s16(255 - (box.unitY2 & 255));
    if (ck_zuvuState.platform != &obj) obj.currentAction = CK_ACTION("CK_ACT_FallPlat2");
}

void GalAct::CK_FallPlatRise(CK_object &obj) {
    if (ck_zuvuState.platform == &obj) {
        obj.velY = 0;
        obj.currentAction = CK_ACTION("CK_ACT_FallPlat1");
    } else if (obj.posY <= u16(obj.user1)) {
        ck_nextY = s16(obj.user1 - obj.posY);
        obj.currentAction = CK_ACTION("CK_ACT_FallPlat0");
    }
}

// ---- Standing still

void GalAct::CK_SpawnStandPlatform(int tileX, int tileY) {
    CK_object &platform = _new_platform(tileX, tileY, CLIP_not);
    platform.active = OBJ_ACTIVE;
    platform.user1 = s16(platform.posY);
    CK_SetAction(platform, CK_ACTION("CK_ACT_StandPlatform"));
    platform.gfxChunk = u16(platform.currentAction->chunkLeft);
}

// ---- Along a track of arrows in the info plane: see follow_arrows

void GalAct::CK_SpawnGoPlat(int tileX, int tileY, int direction, bool purple) {
    CK_object &platform = _new_platform(tileX, tileY, CLIP_not);
    CA_SetTileAtPos(tileX, tileY, 2, INFO_ARROWS + direction);
    platform.user1 = int16_t(direction);
    platform.user2 = TILEGLOBAL;
    if (purple) hang_in_the_middle(platform);
    CK_SetAction(platform, purple ? CK_ACTION("CK5_ACT_purpleGoPlat") : CK_ACTION("CK_ACT_GoPlat0"));
}

void GalAct::CK_GoPlatThink(CK_object &obj) {
    if (ck_nextX || ck_nextY) return;
    if (follow_arrows(obj, SPEED * SD_GetSpriteSync()) || _lost_platform_told) return;
    _lost_platform_told = true;
    log_line(
        text_format("Goplat moved to a bad spot. Level %d, tile (%d, %d)", ca_mapOn, obj.posX / 256, obj.posY / 256));
}

// ---- Away from Zuvu as he jumps towards it

void GalAct::CK_SneakPlatSpawn(int tileX, int tileY) {
    CK_object &platform = _new_platform(tileX, tileY, CLIP_not);
    platform.user1 = s16(platform.posX);
    CK_SetAction(platform, CK_ACTION("CK_ACT_sneakPlatWait"));
}

void GalAct::CK_SneakPlatThink(CK_object &obj) {
    const CK_object &zuvu = *ck_zuvuObj;
    if (zuvu.currentAction != CK_ACTION("CK_ACT_zuvuJump1")) return;
    const int gap = s16(zuvu.xDirection == IN_motion_Right ? obj.clipRects.unitX1 - zuvu.clipRects.unitX2
                                                           : zuvu.clipRects.unitX1 - obj.clipRects.unitX2);
    const int lower = s16(zuvu.posY - obj.posY);
    if (gap < 0 || gap > 4 * TILEGLOBAL || lower < -6 * TILEGLOBAL || lower > 6 * TILEGLOBAL) return;
    obj.xDirection = zuvu.xDirection;
    obj.currentAction = CK_ACTION("CK_ACT_sneakPlatSneak");
}

}  // namespace vedezu
