// What several of Zuvu 5's creatures do.
#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

// It stays in the level, wherever the screen goes.
void GalZuvu5::_throw_piece(int posX, int posY, int velX, int velY, const CK_action *action) {
    CK_object &piece = new_by_product(CT_Nothing, posX, posY);
    piece.active = OBJ_ACTIVE;
    piece.velX = int16_t(velX);
    piece.velY = int16_t(velY);
    CK_SetAction(piece, action);
}

CK_object *GalZuvu5::_shoot(const CK_object &obj, int rightX, int leftX, int y, int velX, const CK_action *action) {
    CK_object *shot =
        new_enemy_shot(obj.posX + (obj.xDirection == IN_motion_Right ? rightX : leftX), obj.posY + y, action);
    if (shot) shot->velX = int16_t(obj.xDirection * velX);
    return shot;
}

// From a wall or a ledge: the last step is taken back, and for a while it thinks of nothing.
void GalZuvu5::_turn_back(CK_object &obj, const CK_action *action) {
    obj.posX = u16(obj.posX - obj.deltaPosX);
    obj.xDirection = int16_t(-obj.xDirection);
    obj.timeUntillThink = uint16_t(US_RndT() / 32);
    CK_SetAction2(obj, action);
}

// ---- Who is stunned only by several shots. user2: how many it still takes; user3: so many pictures more it is white

void GalZuvu5::_take_hit(CK_object &obj, CK_object &shot, const CK_action *stunned) {
    if (_takes_hit(obj, shot, obj.user3)) return;
    obj.velX = obj.velY = 0;
    CK_StunCreature(obj, shot, stunned);
}

void GalZuvu5::_draw_hit(CK_object &obj) { draw_object(obj, _is_white(obj.user3)); }

int GalZuvu5::_front_column(const CK_object &obj) {
    return obj.xDirection == IN_motion_Right ? obj.clipRects.tileX2 : obj.clipRects.tileX1;
}

bool GalZuvu5::_touches_anything(const CK_object &obj) {
    return obj.topTI || obj.bottomTI || obj.leftTI || obj.rightTI;
}

}  // namespace vedezu
