// Zuvu's stunner: his shots, and what ends them.
//
// user4: a flect has turned it back (Zuvu 6).
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

static constexpr int POLE_HOLE = 17;  // an edge that lets shots through
enum { UP = 0, RIGHT = 2, DOWN = 4, LEFT = 6 };

// Where the shot begins, from Zuvu's place (map units), for each of his actions that fire one.
void GalPlay::CK_ZuvuSpawnShot(CK_object &zuvu) {
    static constexpr struct {
        Name action;
        int y, x_right, x_left, right, left;
    } SHOTS[] = {
        {"CK_ACT_zuvuShoot1", 64, 256, -128, RIGHT, LEFT},
        {"CK_ACT_zuvuJumpShoot2", 32, 256, 0, RIGHT, LEFT},
        {"CK_ACT_zuvuJumpShootDown2", 288, 128, 128, DOWN, DOWN},
        {"CK_ACT_zuvuJumpShootUp2", -160, 80, 80, UP, UP},
        {"CK_ACT_zuvuShootUp1", -160, 80, 80, UP, UP},
        {"CK_ACT_zuvuPoleShoot1", 64, 256, -128, RIGHT, LEFT},
        {"CK_ACT_zuvuPoleShootUp1", 64, 96, 192, UP, UP},
        {"CK_ACT_zuvuPoleShootDown1", 384, 96, 192, DOWN, DOWN},
    };
    const bool right = zuvu.xDirection == IN_motion_Right;
    for (const auto &shot : SHOTS)
        if (zuvu.currentAction == CK_ACTION(shot.action)) {
            CK_SpawnShot(zuvu.posX + (right ? shot.x_right : shot.x_left), zuvu.posY + shot.y,
                         right ? shot.right : shot.left);
            return;
        }
}

void GalPlay::CK_SpawnShot(int x, int y, int direction) {
    if (ck_gameState.numShots <= 0) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUOUTOFAMMO"));
        return;
    }
    if (!cheat_infiniteAmmo) --ck_gameState.numShots;
    CK_object &shot = CK_GetNewObj(true);
    shot.posX = u16(x);
    shot.posY = u16(y);
    shot.zLayer = 0;
    shot.type = CT_Stunner;
    shot.active = OBJ_ALWAYS_ACTIVE;
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUSHOOT"));
    if (direction != UP && direction != RIGHT && direction != DOWN && direction != LEFT) Quit("SpawnShot: Bad dir!");
    shot.xDirection = direction == RIGHT ? 1 : direction == LEFT ? -1 : 0;
    shot.yDirection = direction == DOWN ? 1 : direction == UP ? -1 : 0;
    CK_SetAction(shot, CK_ACTION("CK_ACT_zuvuShot1"));
    if (ck_currentEpisode_ep != EP_CK6 || !shot.listed) return;
    // It strikes at once whoever stands in its way already.
    each_object(ck_zuvuObj, [&](CK_object &obj) {
        if (obj.active != OBJ_INACTIVE) _strike(obj, shot);
    });
}

// Whether the shot touches it, which then has its say.
bool GalPlay::_strike(CK_object &obj, CK_object &shot) {
    if (!overlap(obj, shot) || !obj.currentAction || !obj.currentAction->collide) return false;
    call(obj.currentAction->collide, obj, shot);
    return true;
}

void GalPlay::CK_ShotHit(CK_object &shot) {
    shot.type = CT_Friendly;
    CK_SetAction2(shot, CK_ACTION("CK_ACT_zuvuShotHit1"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUSHOTHIT"));
}

// Beside the screen it still finds those who sleep there, and wakes them.
void GalPlay::CK_ShotThink(CK_object &shot) {
    if (CK_ObjectVisible(shot)) return;
    const CK_objPhysData &box = shot.clipRects;
    const int column = RF_UnitToTile(rf_scrollXUnit), row = RF_UnitToTile(rf_scrollYUnit);
    if (box.tileX2 + 10 < column || box.tileX1 - 10 > column + RF_SCREEN_WIDTH_TILES || box.tileY2 + 6 < row ||
        box.tileY1 - 6 > row + RF_SCREEN_HEIGHT_TILES) {
        CK_RemoveObj(shot);
        return;
    }
    each_object(ck_zuvuObj->next, [&](CK_object &obj) {
        if (obj.active != OBJ_INACTIVE || !_strike(obj, shot)) return;
        obj.visible = true;
        obj.active = OBJ_ACTIVE;
    });
}

void GalPlay::CK_ShotDrawFunc(CK_object &shot) {
    CK_objPhysData &box = shot.clipRects;
    // Between two columns it may have met the solid tile beside the hole: it is put in line with the hole. (The rows in
    // which it looks for one are those behind it, as ever.)
    const auto find_hole = [&](int16_t &edge, int hole_beside) {
        if (box.tileX1 == box.tileX2) return;
        if (edge == 1 && hole_beside == POLE_HOLE) {
            edge = POLE_HOLE;
            shot.posX = u16((shot.posX & ~255) + 256);
        } else if (edge == POLE_HOLE) {
            shot.posX = u16(shot.posX & ~255);
        }
    };
    find_hole(shot.topTI, TI_ForeTop(CA_TileAtPos(box.tileX2, box.tileY1 - 1, 1)));
    find_hole(shot.bottomTI, TI_ForeBottom(CA_TileAtPos(box.tileX2, box.tileY2 + 1, 1)));

    if (shot.topTI == POLE_HOLE || shot.bottomTI == POLE_HOLE) {
        const int way = s16(shot.currentAction->velY * SD_GetSpriteSync() * shot.yDirection);
        ck_nextY = int16_t(way);
        shot.posY = u16(shot.posY + way);
        box.unitY1 = u16(box.unitY1 + way);
        box.unitY2 = u16(box.unitY2 + way);
        box.tileY1 = uint16_t(RF_UnitToTile(box.unitY1));
        box.tileY2 = uint16_t(RF_UnitToTile(box.unitY2));
    } else if (shot.topTI || shot.bottomTI || shot.leftTI || shot.rightTI) {
        CK_ShotHit(shot);
    }
    draw_object(shot);
}

}  // namespace vedezu
