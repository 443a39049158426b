// What several of Zuvu 4's creatures do.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// Like CK_StunCreature, but the shot throws it as far as it likes.
void GalZuvu4::_stun_with_hop(CK_object &obj, CK_object &shot, const CK_action *action, int hop) {
    _stun(obj, shot, action);
    obj.velY = s16(obj.velY + hop);
}

// For who flies or swims. user1: 1 while something is in its way; meanwhile it doesn't turn to Zuvu.
void GalZuvu4::_chase_zuvu(CK_object &obj, int fastestX, int fastestY) {
    if (!obj.user1) face_zuvu(obj);
    CK_PhysAccelHorz2(obj, obj.xDirection, fastestX);
    CK_PhysAccelVert1(obj, obj.posY < ck_zuvuObj->posY ? IN_motion_Down : IN_motion_Up, fastestY);
}

// Up and down around its home, the height in user1.
void GalZuvu4::_bob(CK_object &obj, int fastest, int radius) {
    CK_PhysAccelVert1(obj, obj.yDirection, fastest);
    if (s16(obj.user1 - obj.posY) > radius) obj.yDirection = IN_motion_Down;
    if (s16(obj.posY - obj.user1) > radius) obj.yDirection = IN_motion_Up;
}

bool GalZuvu4::_ahead(const CK_object &obj, int dx) {
    return (obj.xDirection == IN_motion_Right && dx > 0) || (obj.xDirection == IN_motion_Left && dx < 0);
}

}  // namespace vedezu
