// Thinks and draws that fit any creature.
#include <algorithm>
#include <cstdlib>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_SetDraw(CK_object &obj) { obj.visible = true; }

void GalAct::CK_Fall(CK_object &obj) {
    CK_PhysGravityHigh(obj);
    ck_nextX = s16(obj.velX * SD_GetSpriteSync());
}

void GalAct::CK_Fall2(CK_object &obj) {
    CK_PhysGravityMid(obj);
    ck_nextX = s16(obj.velX * SD_GetSpriteSync());
}

void GalAct::CK_Glide(CK_object &obj) {
    ck_nextX = s16(obj.velX * SD_GetSpriteSync());
    ck_nextY = s16(obj.velY * SD_GetSpriteSync());
}

void GalAct::CK_BasicDrawFunc1(CK_object &obj) { draw_object(obj); }

void GalAct::CK_BasicDrawFunc2(CK_object &obj) { _draw_walker(obj, !obj.topTI, CK_INT("CK_WalkLedgeBackoff", 1)); }

void GalAct::CK_BasicDrawFunc3(CK_object &obj) { _draw_walker(obj, !obj.topTI || obj.topTI & ~SLOPEMASK, 2); }

// A walker turns at walls, and where the ground ends for it: there it takes back its last step, `back_off` times.
void GalAct::_draw_walker(CK_object &obj, bool at_edge, int back_off) {
    const bool at_wall =
        (obj.xDirection == IN_motion_Right && obj.leftTI) || (obj.xDirection == IN_motion_Left && obj.rightTI);
    if (at_wall || at_edge) {
        obj.posX = u16(obj.posX - obj.deltaPosX * (at_wall ? 1 : back_off));
        obj.xDirection = int16_t(-obj.xDirection);
        obj.timeUntillThink = uint16_t(US_RndT() / 32);
        CK_SetAction2(obj, obj.currentAction);
    }
    draw_object(obj);
}

// What stops a thing that flies: a wall sideways, a ceiling or the ground up and down.
static void stop_at_walls(CK_object &obj) {
    if (obj.leftTI || obj.rightTI) obj.velX = 0;
    if (obj.bottomTI || obj.topTI) obj.velY = 0;
}

// A stunned creature falls, lies, and has stars over its head. See CK_StunCreature for its user words.
void GalAct::CK_BasicDrawFunc4(CK_object &obj) {
    stop_at_walls(obj);
    if (obj.topTI) {
        obj.velX = 0;
        if (obj.currentAction->next) CK_SetAction2(obj, obj.currentAction->next);
    }
    draw_object(obj);

    static constexpr struct {
        int episode, type, x, y;
    } HEADS[] = {
        {EP_CK4, CT4_Slug, 0, -128},     {EP_CK4, CT4_Egg, 128, -128},      {EP_CK4, CT4_Wormmouth, 64, -350},
        {EP_CK4, CT4_Bounder, 64, -128}, {EP_CK4, CT4_Inchworm, -64, -128}, {EP_CK4, CT4_Lick, 0, -128},
        {EP_CK4, CT4_Smirky, 128, 0},    {EP_CK5, CT5_Sparky, 64, 0},       {EP_CK5, CT5_Ampton, 0, -128},
        {EP_CK5, CT5_Durura, 0, -128},   {EP_CK6, CT6_Drogguard, 256, -64}, {EP_CK6, CT6_Flect, 64, -64},
        {EP_CK6, CT6_Drog, 128, -64},    {EP_CK6, CT6_Nospike, 128, -64},   {EP_CK6, CT6_Droglet, 0, -128},
        {EP_CK6, CT6_Babobba, 0, -128},  {EP_CK6, CT6_Fleex, 256, 128},     {EP_CK6, CT6_Ceilick, 0, 192},
    };
    int x = 0, y = 0;
    bool found = false;
    for (const auto &head : HEADS)
        if (head.episode == ck_currentEpisode_ep && head.type == obj.user4) x = head.x, y = head.y, found = true;
    if (!found && ck_currentEpisode_ep == EP_CK6) Quit("No star spec for object!");

    obj.user1 = s16(obj.user1 + SD_GetSpriteSync());
    if (obj.user1 > 10) {
        obj.user1 = int16_t(obj.user1 - 10);
        if (++obj.user2 >= 3) obj.user2 = 0;
    }
    obj.user3 = RF_AddSpriteDrawUsing16BitOffset(obj.user3, obj.posX + x, obj.posY + y,
                                                 CK_CHUNKNUM("SPR_STARS1") + obj.user2, false, 3);
}

void GalAct::CK_DieOnContactDraw(CK_object &obj) {
    stop_at_walls(obj);
    if (obj.topTI) {
        if (!obj.currentAction->next) return CK_RemoveObj(obj);
        CK_SetAction2(obj, obj.currentAction->next);
    }
    draw_object(obj);
}

// Splinters bounce: off walls and ceilings with half their speed, off the ground by its slope.
void GalAct::CK_ShrapnelTileCol(CK_object &obj) {
    draw_object(obj);
    if (obj.leftTI || obj.rightTI) obj.velX = int16_t(-obj.velX / 2);
    if (obj.bottomTI) {
        obj.velY = int16_t(-obj.velY / 2);
        return;
    }
    const int slope = obj.topTI & SLOPEMASK;
    if (!slope) return;

    const Impact impact(obj.velX, obj.velY);
    const Flight flight(BOUNCES[slope][impact.direction], impact.power, 256);
    obj.velX = flight.xspeed;
    obj.velY = flight.yspeed;

    if (impact.power >= 4096) return;
    if (obj.currentAction->next) return CK_SetAction2(obj, obj.currentAction->next);
    CK_RemoveObj(obj);
}

void GalAct::CK_ObjBadstate(CK_object & /*obj*/) { Quit("Object with bad state!"); }

}  // namespace vedezu
