// Who hops through Zuvu 4: mushroom, bounder and lick.
#include <cstdlib>

#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// ---- Mushroom: hops to Zuvu, high after every few landings, and can't be stunned. user1: landings since then

void GalZuvu4::CK4_SpawnMushroom(int tileX, int tileY) {
    // This offset is kept as a positive number and negated here, so a larger value puts it higher.
    // The bounder's is negative to begin with.
    CK_object &obj = new_creature(tileX, tileY, CT4_Mushroom, -CK_INT("CK4_MushroomSpawnYOffset", 241));
    obj.xDirection = IN_motion_Right;
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Mushroom0"));
}

void GalZuvu4::CK4_MushroomMove(CK_object &obj) {
    face_zuvu(obj);
    CK_PhysGravityMid(obj);
}

void GalZuvu4::CK4_MushroomCol(CK_object &obj, CK_object &other) { CK_DeadlyCol(obj, other); }

void GalZuvu4::CK4_MushroomDraw(CK_object &obj) {
    // Its head has met a ceiling: without this it would hang there until gravity had used up the
    // upward speed.
    if (obj.bottomTI) obj.velY = 0;
    if (obj.topTI) {
        // With 3 as the number, the first two landings give hops of -40 and leave user1 at 1 and
        // 2; the third gives a leap of -68 and sets it to 0. The test is for equality, so without
        // that reset it would go on counting past the number and not leap again.
        const bool leaps = ++obj.user1 == CK_INT("CK4_MushroomNumJumps", 3);
        if (leaps) obj.user1 = 0;
        SD_PlaySound(leaps ? CK_SOUNDNUM("SOUND_MUSHROOMLEAP") : CK_SOUNDNUM("SOUND_MUSHROOMHOP"));
        obj.velY = int16_t(leaps ? CK_INT("CK4_MushroomJumpYVel", -68) : CK_INT("CK4_MushroomHopYVel", -40));
    }
    draw_object(obj);
}

// ---- Bounder: a ball that Zuvu can ride. He steers it by standing near an edge
//
// user1: 1 after a bounce straight up; user2: bounces since it was ridden

void GalZuvu4::CK4_SpawnBounder(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Bounder, CK_INT("CK4_BounderSpawnYOffset", -128));
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Bounder0"));
}

// Stunned it still carries Zuvu.
void GalZuvu4::CK4_BounderCheckShot(CK_object &obj, CK_object &other) {
    if (other.type != CT_Stunner) return;
    _stun_with_hop(obj, other, CK_ACTION("CK4_ACT_BounderStunned0"), CK_INT("CK4_BounderDeathHopVelocity", -32));
}

void GalZuvu4::CK4_BounderDraw(CK_object &obj) {
    if (obj.bottomTI) obj.velY = 0;
    // The bounce comes before the walls, so a direction that it has just chosen is turned as well.
    // There xDirection and velX change sign together and stay in agreement.
    if (obj.topTI) _bounce(obj);
    if (obj.leftTI || obj.rightTI) {
        obj.xDirection = int16_t(-obj.xDirection);
        obj.velX = int16_t(-obj.velX);
    }
    draw_object(obj);
}

void GalZuvu4::_bounce(CK_object &obj) {
    ++obj.user2;
    if (CK_ObjectVisible(obj)) SD_PlaySound(CK_SOUNDNUM("SOUND_MUSHROOMLEAP"));
    obj.velY = int16_t(CK_INT("CK4_BounderBounceYVelocity", -50));

    // Zuvu's box is compared with the ball's. For a ball from 1000 to 1500 he steers left when his
    // left edge is below 936, and right when his right edge is above 1564; between these it goes
    // straight up. It is decided anew at each bounce.
    if (ck_zuvuState.platform == &obj) {
        const CK_objPhysData &ball = obj.clipRects, &zuvu = ck_zuvuObj->clipRects;
        const int past_edge = CK_INT("CK4_BounderRideRadius", 64);
        obj.user2 = 0;
        obj.xDirection = zuvu.unitX1 < ball.unitX1 - past_edge   ? IN_motion_Left
                         : zuvu.unitX2 > ball.unitX2 + past_edge ? IN_motion_Right
                                                                 : IN_motion_None;
        obj.velX = int16_t(obj.xDirection * CK_INT("CK4_BounderRideXVel", 24));
    } else if (obj.user2 > CK_INT("CK4_BounderBounceCycle", 2) && obj.user1) {
        // One roll serves both tests, so the second limit includes the first: below 100 is left,
        // 100 to 199 is right, and from 200 on it stays where it is. Raising only the left limit
        // takes from the right.
        const int chance = US_RndT();
        obj.user1 = 0;
        obj.xDirection = chance < CK_INT("CK4_BounderBounceLeftChance", 100)    ? IN_motion_Left
                         : chance < CK_INT("CK4_BounderBounceRightChance", 200) ? IN_motion_Right
                                                                                : IN_motion_None;
        obj.velX = int16_t(obj.xDirection * CK_INT("CK4_BounderBounceXVel", 24));
    } else {
        obj.user1 = 1;
        obj.velX = 0;
        obj.xDirection = IN_motion_None;
        CK_SetAction2(obj, CK_ACTION("CK4_ACT_Bounder0"));  // and again: then its box is the old one
    }
    CK_SetAction2(obj, obj.xDirection ? CK_ACTION("CK4_ACT_BounderMoveHorz0") : CK_ACTION("CK4_ACT_Bounder0"));
}

// ---- Lick: hops after Zuvu, and breathes fire when it is near

void GalZuvu4::CK4_SpawnLick(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Lick, 0, 2);
    face_either_way(obj);
    // A random first wait lets licks that spawn together hop out of step.
    obj.timeUntillThink = uint16_t(US_RndT() / CK_INT("CK4_LickThinkTimeDivisor", 64));
    CK_SetAction(obj, CK_ACTION("CK4_ACT_LickHop2"));
}

void GalZuvu4::CK4_LickMove(CK_object &obj) {
    face_zuvu(obj, IN_motion_Right);
    const int dx = _to_zuvu_x(obj);
    // The reach depends on the side it faces: at a dx of -400 it breathes fire to the left, at 400
    // to the right it still hops. Both ranges go on 32 units behind it, for when Zuvu is almost in
    // the same place.
    const bool in_reach = obj.xDirection == IN_motion_Right
                              ? dx > CK_INT("CK4_LickFlameRightMinX", -32) && dx < CK_INT("CK4_LickFlameRightMaxX", 384)
                              : dx > CK_INT("CK4_LickFlameLeftMinX", -512) && dx < CK_INT("CK4_LickFlameLeftMaxX", 32);
    if (in_reach && std::abs(_to_zuvu_y(obj)) <= CK_INT("CK4_LickFlameYRadius", 256)) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_LICKFLAME"));
        // It leaves before a hop's speeds are set, so it doesn't start a new hop with the flame.
        return CK_SetAction2(obj, CK_ACTION("CK4_ACT_LickFlame0"));
    }
    // At a dx of -800 the hop is long, with velX -32 and velY -32; at 500 it is short, with 16 and
    // -16.
    const bool far = std::abs(dx) > CK_INT("CK4_LickLongHopRadius", 768);
    const int speed = far ? CK_INT("CK4_LickLongHopXVelocity", 32) : CK_INT("CK4_LickShortHopXVelocity", 16);
    obj.velX = int16_t(obj.xDirection * speed);
    obj.velY = int16_t(far ? CK_INT("CK4_LickLongHopYVelocity", -32) : CK_INT("CK4_LickShortHopYVelocity", -16));
}

void GalZuvu4::CK4_LickCheckShot(CK_object &obj, CK_object &other) {
    if (other.type != CT_Stunner) return;
    CK_StunCreature(obj, other, CK_ACTION("CK4_ACT_LickStunned0"));
    // This is added to the speed that the stun leaves, so it has to come after it. Positive is
    // downwards.
    obj.velY = int16_t(obj.velY + CK_INT("CK4_LickDeathHopYVelocity", 16));
}

void GalZuvu4::CK4_LickCol(CK_object &obj, CK_object &other) {
    // It kills only on the side it faces; Zuvu can touch its back unharmed. All else goes on to
    // CK4_LickCheckShot, which cares only for the stunner's shots.
    if (other.type == CT_Player && _ahead(obj, other.posX - obj.posX)) return CK_KillZuvu();
    CK4_LickCheckShot(obj, other);
}

void GalZuvu4::CK4_LickDraw(CK_object &obj) {
    if (obj.topTI) CK_SetAction2(obj, CK_ACTION("CK4_ACT_LickHop3"));
    draw_object(obj);
}

void GalZuvu4::add_hopper_routines() {
    using Module = GalZuvu4;
    // CK4_LickCheckShot has its own entry besides CK4_LickCol, so an action can let the lick be
    // stunned without its touch killing.
    add_routines({
        ROUTINE(CK4_MushroomMove),
        ROUTINE(CK4_MushroomCol),
        ROUTINE(CK4_MushroomDraw),
        ROUTINE(CK4_BounderCheckShot),
        ROUTINE(CK4_BounderDraw),
        ROUTINE(CK4_LickMove),
        ROUTINE(CK4_LickCheckShot),
        ROUTINE(CK4_LickCol),
        ROUTINE(CK4_LickDraw),
    });
}

}  // namespace vedezu
