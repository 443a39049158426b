// Who walks in Zuvu 6 beside the drogs: fleex, flect, and the bip that a broken bipship leaves.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// ---- Fleex: large, hunts whoever moves, and loses sight of who stands still. user1: white pictures left; user2: shots until
// it is stunned

void GalZuvu6::CK6_SpawnFleex(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Fleex, CK_INT("CK6_FleexSpawnYOffset", -640));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_FleexWalk0"));
    obj.user2 = int16_t(CK_INT("CK6_FleexHealth", 4));
}

void GalZuvu6::CK6_FleexWalk(CK_object &obj) {
    if (ck_zuvuObj->deltaPosX == 0 && obj.user1 == 0)
        obj.currentAction = CK_ACTION("CK6_ACT_FleexSearch0");
    else
        face_zuvu(obj);
}

void GalZuvu6::CK6_FleexSearch(CK_object &obj) { face_zuvu(obj); }

void GalZuvu6::CK6_FleexCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type != CT_Stunner) return;
    if (!_takes_hit(obj, other, obj.user1)) {
        CK_StunCreature(obj, other, CK_ACTION("CK6_ACT_FleexStunned0"));
        obj.velY = int16_t(CK_INT("CK6_FleexDeathHopYVel", -20));
    } else if (obj.currentAction == CK_ACTION("CK6_ACT_FleexSearch0") ||
               obj.currentAction == CK_ACTION("CK6_ACT_FleexSearch1")) {
        face_zuvu(obj);
        CK_SetAction2(obj, CK_ACTION("CK6_ACT_FleexWalk0"));
    }
}

// ---- Flect: a mirror with legs. Shots that meet its face fly back, so only those from above or below stun it

void GalZuvu6::CK6_SpawnFlect(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Flect, CK_INT("CK6_FlectSpawnYOffset", -256));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_FlectWalk0"));
}

void GalZuvu6::CK6_FlectWalk(CK_object &obj) {
    const int before = obj.xDirection;
    if (obj.posX != ck_zuvuObj->posX) face_zuvu(obj);
    if (obj.xDirection != before) obj.currentAction = CK_ACTION("CK6_ACT_FlectTurn1");
    if (US_RndT() < CK_INT("CK6_FlectTurnChance", 32)) obj.currentAction = CK_ACTION("CK6_ACT_FlectTurn0");
}

void GalZuvu6::CK6_FlectTurn(CK_object &obj) {
    const int before = obj.xDirection;
    face_zuvu(obj, IN_motion_Right);
    obj.currentAction = obj.xDirection == before ? CK_ACTION("CK6_ACT_FlectWalk0") : CK_ACTION("CK6_ACT_FlectTurn1");
}

// Where its ground ends it turns at once; at walls it thinks for a moment.
void GalZuvu6::CK6_FlectDraw(CK_object &obj) {
    const bool at_wall = obj.xDirection == IN_motion_Right ? obj.leftTI : obj.rightTI;
    if (obj.topTI || at_wall) return _draw_walker(obj, false, 1);
    obj.posX = u16(obj.posX - obj.deltaPosX);
    obj.xDirection = int16_t(-obj.xDirection);
    CK_SetAction2(obj, obj.currentAction);
    draw_object(obj);
}

void GalZuvu6::CK6_FlectCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_PhysPushX(other, obj);
    if (other.type != CT_Stunner) return;
    if (other.xDirection == IN_motion_None) return CK_StunCreature(obj, other, CK_ACTION("CK6_ACT_FlectStunned0"));
    if (other.xDirection == obj.xDirection) return;
    other.xDirection = obj.xDirection;
    other.user4 = 1;  // now it stuns Zuvu
    SD_PlaySound(CK_SOUNDNUM("SOUND_FLECTSHOT"));
}

// ---- Bip: harmless, and gone under Zuvu's feet

void GalZuvu6::CK6_BipWalk(CK_object &obj) {
    if (!_on_zuvus_floor(obj)) {
        if (US_RndT() >= CK_INT("CK6_BipStandChance", 16)) return;
        obj.xDirection = int16_t(-obj.xDirection);
        obj.currentAction = CK_ACTION("CK6_ACT_BipStand0");
        return;
    }
    const CK_objPhysData &box = obj.clipRects, &zuvu = ck_zuvuObj->clipRects;
    const int near = CK_INT("CK6_BipTurnRadius", 64);
    if (zuvu.unitX1 - near < box.unitX2) obj.xDirection = IN_motion_Right;
    if (zuvu.unitX2 + near > box.unitX1) obj.xDirection = IN_motion_Left;  // it wins when both are true
}

void GalZuvu6::CK6_BipCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Player || other.deltaPosY != 0) return;
    SD_PlaySound(CK_SOUNDNUM("SOUND_BIPSQUISH"));
    obj.type = CT_Friendly;
    CK_SetAction2(obj, CK_ACTION("CK6_ACT_BipSquished0"));
}

void GalZuvu6::add_walker_routines() {
    using Module = GalZuvu6;
    add_routines({
        ROUTINE(CK6_FleexWalk),
        ROUTINE(CK6_FleexSearch),
        ROUTINE(CK6_FleexCol),
        ROUTINE(CK6_FlectWalk),
        ROUTINE(CK6_FlectTurn),
        ROUTINE(CK6_FlectDraw),
        ROUTINE(CK6_FlectCol),
        ROUTINE(CK6_BipWalk),
        ROUTINE(CK6_BipCol),
    });
}

}  // namespace vedezu
