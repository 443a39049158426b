// Who hops through Zuvu 6: gik, bobba and babobba.
#include <cstdlib>

#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// ---- Gik: crawls, leaps at Zuvu, and slides on where it lands

void GalZuvu6::CK6_SpawnGik(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Gik);
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_GikWalk0"));
}

// Leaps when Zuvu's feet are from 0 to 1024 units higher than its own and he is 256 to 1792 units
// away sideways, limits included. It doesn't leap off deadly ground.
void GalZuvu6::CK6_GikWalk(CK_object &obj) {
    constexpr int DEADLY_GROUND = 9;
    if (obj.topTI == DEADLY_GROUND) return;
    const int dx = ck_zuvuObj->posX - obj.posX, higher = obj.clipRects.unitY2 - ck_zuvuObj->clipRects.unitY2;
    if (higher < CK_INT("CK6_GikJumpZuvuYMin", 0) || higher > CK_INT("CK6_GikJumpZuvuYMax", 1024)) return;
    // It turns before the distance is tested, so it also faces a Zuvu who is too near or too far
    // to leap at.
    obj.xDirection = dx < 0 ? IN_motion_Left : IN_motion_Right;
    const int distance = std::abs(dx);
    if (distance < CK_INT("CK6_GikJumpZuvuXRadiusMin", 256) || distance > CK_INT("CK6_GikJumpZuvuXRadiusMax", 1792))
        return;
    obj.velX = int16_t(obj.xDirection * CK_INT("CK6_GikJumpXVel", 40));
    obj.velY = int16_t(CK_INT("CK6_GikJumpYVel", -28));
    obj.currentAction = CK_ACTION("CK6_ACT_GikJump0");
    SD_PlaySound(CK_SOUNDNUM("SOUND_GIKJUMP"));
}

// A wall ends its way across and a ceiling its rise, after which it falls. On landing velX is left
// as it is, since that speed carries it through the slide.
void GalZuvu6::CK6_GikJumpDraw(CK_object &obj) {
    if (obj.leftTI || obj.rightTI) obj.velX = 0;
    if (obj.bottomTI || obj.topTI) obj.velY = 0;
    if (obj.topTI) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_GIKLAND"));
        CK_SetAction2(obj, obj.currentAction->next);
    }
    draw_object(obj);
}

// The ground's slope tells on which tics it grows slower: those that have none of these bits. 0: on none.
void GalZuvu6::CK6_GikSlide(CK_object &obj) {
    // The index is the slope, 0 to 7, and each table belongs to one way of sliding, so a slope
    // that brakes one way can let it run the other way. Mask 7 takes one unit of speed in eight
    // tics, 3 one in four, and 1 one in two: from 40 a slide lasts about 320, 160 or 80 tics.
    static constexpr int gikslides_r[] = {0, 7, 0, 0, 0, 3, 3, 1}, gikslides_l[] = {0, 7, 3, 3, 1, 0, 0, 0};
    CK_PhysGravityHigh(obj);
    const int slope = obj.topTI & SLOPEMASK;
    const int friction = obj.xDirection == IN_motion_Right ? gikslides_r[slope] : gikslides_l[slope];
    const CK_action *const stops = CK_ACTION("CK6_ACT_GikEndSlide0");
    // The loop below stops it only where there is friction. Without this test, a gik halted by a
    // wall on a slope of friction 0 would never leave the slide.
    if (obj.velX == 0 && obj.topTI) {
        obj.currentAction = stops;
        return;
    }
    // Goes tic by tic because the speed can change within a frame. The tic that brings velX to 0
    // ends the slide without a further move, and in the air, where the slope is 0, the speed is
    // kept.
    frame().each([&](int32_t tic) {
        if (friction && (friction & tic) == 0) obj.velX = int16_t(obj.velX + (obj.velX < 0 ? 1 : -1));
        if (obj.velX == 0 && friction) {
            obj.currentAction = stops;
            return false;
        }
        ck_nextX = s16(ck_nextX + obj.velX);
        return true;
    });
}

void GalZuvu6::CK6_GikSlideDraw(CK_object &obj) {
    // Only a wall in front stops it; one that it touches behind doesn't count. CK6_GikSlide then
    // finds velX at 0 and ends the slide.
    if (obj.xDirection == IN_motion_Left ? obj.rightTI : obj.leftTI) obj.velX = 0;
    draw_object(obj);
}

// ---- Bobba and babobba: both look before they hop, and bounce off walls. user1: hops since the last shot

// None of the next four columns may be without ground, somewhere about the height of its feet.
void GalZuvu6::_turn_at_gap(CK_object &obj) {
    const int under = obj.clipRects.tileY2 + 1;
    for (int ahead = 0; ahead < 4; ++ahead) {
        const int x = obj.clipRects.tileXmid + ahead * obj.xDirection;
        // Three rows are tried, so ground one tile higher or lower still counts, as on a slope or
        // a step. From column 10 going right it looks at columns 10 to 13.
        if (TI_ForeTop(_fore_tile(x, under - 1)) || TI_ForeTop(_fore_tile(x, under)) ||
            TI_ForeTop(_fore_tile(x, under + 1)))
            continue;
        obj.xDirection = int16_t(-obj.xDirection);
        // The first gap decides, and leaving here keeps a second gap from turning it back.
        return;
    }
}

// Facing and velocity are turned together, so that they agree after a wall. Landing is left to the
// callers, who each go to an action of their own.
void GalZuvu6::_bounce_in_air(CK_object &obj) {
    if (obj.rightTI || obj.leftTI) {
        obj.xDirection = obj.rightTI ? IN_motion_Right : IN_motion_Left;
        obj.velX = int16_t(-obj.velX);
    }
    if (obj.bottomTI) obj.velY = 0;
}

void GalZuvu6::CK6_SpawnBobba(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Bobba, CK_INT("CK6_BobbaSpawnYOffset", -512));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_BobbaJump0"));
}

// Runs once for each hop or shot. With 3, user1 goes 1, 2, and then 3, which shoots instead of
// hopping and starts again at 0: two hops, then a fireball.
void GalZuvu6::CK6_Bobba(CK_object &obj) {
    const bool right = obj.xDirection == IN_motion_Right;
    if (++obj.user1 == CK_INT("CK6_BobbaHopsPerShot", 3)) {
        obj.user1 = 0;
        const int x = right ? CK_INT("CK6_BobbaShotXOffsetRight", 256) : CK_INT("CK6_BobbaShotXOffsetLeft", 176);
        CK_object &fireball =
            new_by_product(CT6_EnemyShot, obj.posX + x, obj.posY + CK_INT("CK6_BobbaShotYOffset", 176));
        fireball.xDirection = obj.xDirection;
        CK_SetAction(fireball, CK_ACTION("CK6_ACT_BobbaTwinkle0"));
        fireball.zLayer = 2;
        obj.currentAction = CK_ACTION("CK6_ACT_BobbaShoot0");
        return;
    }
    // Must come before velX is set, because the hop takes its direction from xDirection.
    _turn_at_gap(obj);
    obj.velX = int16_t(obj.xDirection * CK_INT("CK6_BobbaHopXVel", 32));
    obj.velY = int16_t(CK_INT("CK6_BobbaHopYVel", -32));
    SD_PlaySound(CK_SOUNDNUM("SOUND_BOBBAJUMP"));
}

// Nothing stuns it.
void GalZuvu6::CK6_BobbaCol(CK_object &obj, CK_object &other) {
    // A shot turns its facing but not velX, so a hop in progress goes on as it was, and the next
    // one takes the new direction.
    if (other.type == CT_Stunner) obj.xDirection = int16_t(-obj.xDirection);
    CK_DeadlyCol(obj, other);
}

void GalZuvu6::CK6_BobbaJumpDraw(CK_object &obj) {
    _bounce_in_air(obj);
    if (obj.topTI) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_BOBBALAND"));
        CK_SetAction2(obj, CK_ACTION("CK6_ACT_BobbaStand0"));
    }
    draw_object(obj);
}

void GalZuvu6::CK6_BobbaFireball(CK_object & /*fireball*/) { SD_PlaySound(CK_SOUNDNUM("SOUND_BOBBAFIREBALL")); }

void GalZuvu6::CK6_BobbaFireballDraw(CK_object &fireball) {
    if (fireball.topTI || fireball.bottomTI || fireball.leftTI || fireball.rightTI)
        CK_SetAction2(fireball, CK_ACTION("CK6_ACT_BobbaFireballHits0"));
    draw_object(fireball);
}

void GalZuvu6::CK6_SpawnBabobba(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Babobba, CK_INT("CK6_BabobbaSpawnYOffset", -512));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_BabobbaJump0"));
}

void GalZuvu6::CK6_BabobbaSit(CK_object &obj) {
    // A nap is drawn first, with 4 in 256 or one think in 64. It also clears the count, so after
    // it the hops before the next shot are counted anew.
    if (US_RndT() < CK_INT("CK6_BabobbaNapChance", 4)) {
        obj.user1 = 0;
        obj.currentAction = CK_ACTION("CK6_ACT_BabobbaNap0");
        return;
    }
    if (++obj.user1 == CK_INT("CK6_BabobbaHopsPerShot", 3)) {
        obj.user1 = 0;
        const bool right = obj.xDirection == IN_motion_Right;
        const int x = right ? CK_INT("CK6_BabobbaShotXOffsetRight", 256) : CK_INT("CK6_BabobbaShotXOffsetLeft", 176);
        CK_object &shot =
            new_by_product(CT6_EnemyShot, obj.posX + x, obj.posY + CK_INT("CK6_BabobbaShotYOffset", 64), 2);
        // Unlike bobba's fireball, this one gets its speed here, and so has to be given the sign
        // of the direction.
        shot.velX = int16_t(obj.xDirection * CK_INT("CK6_BabobbaShotXVel", 32));
        CK_SetAction(shot, CK_ACTION("CK6_ACT_BabobbaShotStart0"));
        obj.currentAction = CK_ACTION("CK6_ACT_BabobbaSit1");
        return;
    }
    _turn_at_gap(obj);
    obj.velX = int16_t(obj.xDirection * CK_INT("CK6_BabobbaHopXVel", 24));
    obj.velY = int16_t(CK_INT("CK6_BabobbaHopYVel", -32));
}

// Awake it kills by touch; the part about shots is shared with the nap.
void GalZuvu6::CK6_BabobbaCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    CK6_BabobbaNapCol(obj, other);
}

// While this is its collision routine Zuvu can touch it unharmed, but a shot stuns it all the
// same.
void GalZuvu6::CK6_BabobbaNapCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Stunner) CK_StunCreature(obj, other, CK_ACTION("CK6_ACT_BabobbaStunned0"));
}

void GalZuvu6::CK6_BabobbaJumpDraw(CK_object &obj) {
    _bounce_in_air(obj);
    if (obj.topTI) CK_SetAction2(obj, CK_ACTION("CK6_ACT_BabobbaSit0"));
    draw_object(obj);
}

// Its shot lies on the ground for a while. user1: thinks
void GalZuvu6::CK6_BabobbaShot(CK_object &shot) {
    if (++shot.user1 != CK_INT("CK6_BabobbaShotDecayTime", 10)) return;
    // CK6_BabobbaShotVanish counts in the same field and waits for exactly 5. If the 10 were left
    // there, it would already be past that and the shot would stay.
    shot.user1 = 0;
    shot.currentAction = CK_ACTION("CK6_ACT_BabobbaShotVanish0");
}

void GalZuvu6::CK6_BabobbaShotVanish(CK_object &shot) {
    if (++shot.user1 == CK_INT("CK6_BabobbaShotVanishTime", 5)) CK_RemoveObj(shot);
}

void GalZuvu6::add_hopper_routines() {
    using Module = GalZuvu6;
    // _turn_at_gap and _bounce_in_air are called by the routines here and need no entry.
    add_routines({
        ROUTINE(CK6_GikWalk),
        ROUTINE(CK6_GikSlide),
        ROUTINE(CK6_GikJumpDraw),
        ROUTINE(CK6_GikSlideDraw),
        ROUTINE(CK6_Bobba),
        ROUTINE(CK6_BobbaCol),
        ROUTINE(CK6_BobbaJumpDraw),
        ROUTINE(CK6_BobbaFireball),
        ROUTINE(CK6_BobbaFireballDraw),
        ROUTINE(CK6_BabobbaSit),
        ROUTINE(CK6_BabobbaCol),
        ROUTINE(CK6_BabobbaNapCol),
        ROUTINE(CK6_BabobbaJumpDraw),
        ROUTINE(CK6_BabobbaShot),
        ROUTINE(CK6_BabobbaShotVanish),
    });
}

}  // namespace vedezu
