// What the episodes' creatures begin and do alike.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// Decides whether a map value spawns at the chosen difficulty, makes creatures and enemy shots,
// turns and draws them, and leads them along the info plane's arrows. The hard value is tested
// first, so it wins if both values are equal; a value that is neither spawns at any difficulty.
// follow_arrows only adds to ck_nextX and ck_nextY; the position changes when a physics update
// takes that step.
bool GalAct::spawns(int value, int normal_value, int hard_value) const {
    if (value == hard_value) return ck_gameState.difficulty >= D_Hard;
    return value != normal_value || ck_gameState.difficulty >= D_Normal;
}

CK_object &GalAct::new_creature(int tileX, int tileY, int type, int offsetY, int layer) {
    CK_object &obj = CK_GetNewObj(false);
    obj.type = int16_t(type);
    obj.posX = uint16_t(RF_TileToUnit(tileX));
    obj.posY = uint16_t(RF_TileToUnit(tileY) + offsetY);
    obj.zLayer = int16_t(layer);
    obj.yDirection = IN_motion_Down;
    return obj;
}

CK_object *GalAct::new_enemy_shot(int posX, int posY, const CK_action *action) {
    CK_object &shot = CK_GetNewObj(true);
    shot.posX = uint16_t(posX);
    shot.posY = uint16_t(posY);
    shot.type = int16_t(CT_CLASS(Kind::EnemyShot));
    shot.active = OBJ_EXISTS_ONLY_ONSCREEN;
    CK_SetAction(shot, action);
    // The wall test comes after CK_SetAction, which gives the shot its sprite and hit box. A shot
    // that begins in a wall is removed, and the caller gets null.
    if (CK_NotStuckInWall(shot)) return &shot;
    CK_RemoveObj(shot);
    return nullptr;
}

void GalAct::face_either_way(CK_object &obj) { obj.xDirection = US_RndT() < 128 ? IN_motion_Right : IN_motion_Left; }

void GalAct::face_zuvu(CK_object &obj, int straight_above) {
    obj.xDirection = int16_t(obj.posX == ck_zuvuObj->posX  ? straight_above
                             : obj.posX < ck_zuvuObj->posX ? IN_motion_Right
                                                           : IN_motion_Left);
}

void GalAct::draw_object(CK_object &obj, bool white) {
    obj.sde = RF_AddSpriteDraw(obj.sde, obj.posX, obj.posY, obj.gfxChunk, white, obj.zLayer);
}

bool GalAct::follow_arrows(CK_object &obj, int distance) {
    const auto is_arrow = [](int arrow) { return arrow >= 0 && arrow < int(ck_infoplaneArrowsX.size()); };
    const auto move = [&](int units) {
        if (!is_arrow(obj.user1)) return;
        ck_nextX = int16_t(ck_nextX + ck_infoplaneArrowsX[size_t(obj.user1)] * units);
        ck_nextY = int16_t(ck_nextY + ck_infoplaneArrowsY[size_t(obj.user1)] * units);
    };
    if (obj.user2 > distance) {
        obj.user2 = int16_t(obj.user2 - distance);
        move(distance);
        return true;
    }
    const int rest = distance - obj.user2;
    move(obj.user2);
    // Read where the first part of the step will end, not where the object is now.
    const int tileX = uint16_t(obj.posX + ck_nextX) / 256, tileY = uint16_t(obj.posY + ck_nextY) / 256;
    obj.user1 = int16_t(CA_TileAtPos(tileX, tileY, 2) - 91);
    if (!is_arrow(obj.user1)) {
        obj.user2 = 0;  // it looks again next time: a switch may lay an arrow
        return false;
    }
    // With user2 at 40 and a distance of 64, it goes 40 by the old arrow and 24 by the new one,
    // and 256 - 24 = 232 units remain until the next look.
    obj.user2 = int16_t(256 - rest);
    move(rest);
    return true;
}

}  // namespace vedezu
