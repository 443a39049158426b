// Zuvu 6's nospike: sits, walks, and charges at Zuvu, so blindly that it runs over ledges and into others of its kind.
//
// user1: frames in the air, in a charge; user2: low byte 1 while it charges because it saw Zuvu, high byte white pictures
// left; user3: the question mark's sprite; user4: shots that it still takes
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// It changes its gait in the middle of a step: into the next picture of the other one.
static constexpr Name WALK[] = {"CK6_ACT_NospikeWalk0", "CK6_ACT_NospikeWalk1", "CK6_ACT_NospikeWalk2",
                                "CK6_ACT_NospikeWalk3"};
// Must have as many entries as WALK and in the same order, since next_step matches them by their
// index.
static constexpr Name CHARGE[] = {"CK6_ACT_NospikeCharge0", "CK6_ACT_NospikeCharge1", "CK6_ACT_NospikeCharge2",
                                  "CK6_ACT_NospikeCharge3"};

// Finds the present step in one gait and gives the following one of the other: from walk 1 to
// charge 2, and from walk 3 round to charge 0. An action that isn't in the first list comes back
// unchanged, and CK6_NospikeCol relies on that.
static const CK_action *next_step(GalZuvu6 &engine, const CK_object &obj, const Name (&from)[4], const Name (&to)[4]) {
    for (size_t step = 0; step < 4; ++step)
        if (obj.currentAction == engine.CK_ACTION(from[step])) return engine.CK_ACTION(to[(step + 1) % 4]);
    return obj.currentAction;
}

void GalZuvu6::CK6_SpawnNospike(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Nospike, CK_INT("CK6_NospikeSpawnYOffset", -384));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_NospikeSit0"));
    obj.user4 = int16_t(CK_INT("CK6_NospikeHealth", 4));
}

// Sitting down is drawn first, one think in 16. A charge needs Zuvu on the same floor and a draw
// of 0 to 32, which is 33 values of 256.
void GalZuvu6::CK6_NospikeWalk(CK_object &obj) {
    if (US_RndT() < CK_INT("CK6_NospikeSitChance", 16)) {
        obj.currentAction = CK_ACTION("CK6_ACT_NospikeSit0");
        return;
    }
    if (!_on_zuvus_floor(obj) || US_RndT() > CK_INT("CK6_NospikeChargeChance", 32)) return;
    face_zuvu(obj);
    obj.user1 = 0;
    obj.user2 = 1;
    obj.currentAction = next_step(*this, obj, WALK, CHARGE);
}

void GalZuvu6::CK6_NospikeCharge(CK_object &obj) {
    // In the air it decides nothing; CK6_NospikeChargeDraw counts those frames and ends the charge
    // if they become too many.
    if (obj.user1) return;
    const bool lost = !_on_zuvus_floor(obj) || (obj.xDirection == IN_motion_Left && obj.posX < ck_zuvuObj->posX) ||
                      (obj.xDirection == IN_motion_Right && obj.posX > ck_zuvuObj->posX);
    const bool gives_up = lost && US_RndT() < CK_INT("CK6_NospikeGiveUpChance", 8);
    // Having lost him, by floor or by running past, it gives up in one think of 32. Out of sight
    // of the screen it stops charging at once, lost or not.
    if (!gives_up && CK_ObjectVisible(obj)) return;
    obj.user2 = 0;
    obj.currentAction = next_step(*this, obj, CHARGE, WALK);
}

void GalZuvu6::CK6_NospikeChargeDraw(CK_object &obj) {
    if (obj.topTI) {
        obj.user1 = 0;
        if (obj.rightTI || obj.leftTI) {
            // Sets it back half a tile from the wall, against its own direction: going right at
            // 3000 it lands at 2872. It then sits, and the charge is forgotten.
            obj.posX = u16(obj.posX - 128 * obj.xDirection);
            CK_SetAction(obj, CK_ACTION("CK6_ACT_NospikeSit0"));
            draw_object(obj);
            obj.user2 = 0;
            return;
        }
    } else if (++obj.user1 == CK_INT("CK6_NospikeAirHangTime", 6)) {
        CK_SetAction2(obj, CK_ACTION("CK6_ACT_NospikeFall0"));
    }
    // After a hit in a charge at Zuvu user2 is 1025, that is 4 white pictures and the 1. Taking
    // off 256 each time leaves the low byte alone, and after four draws it is 1 again.
    const bool white = obj.user2 >> 8;
    if (white) obj.user2 = int16_t(obj.user2 - 256);
    draw_object(obj, white);
}

// It hangs in the air and wonders, until this routine ends that.
void GalZuvu6::CK6_NospikeFall(CK_object &obj) { CK_RemoveOtherSprites(obj); }

void GalZuvu6::CK6_NospikeFallDraw(CK_object &obj) {
    draw_object(obj);
    // The handle goes in and comes back, so that the same question mark is moved at each draw
    // instead of a new one being added.
    obj.user3 = RF_AddSpriteDrawUsing16BitOffset(obj.user3, obj.posX + CK_INT("CK6_NospikeQuestionXOffset", 256),
                                                 obj.posY + CK_INT("CK6_NospikeQuestionYOffset", -128),
                                                 CK_CHUNKNUM("SPR_NOSPIKE_QUESTIONMARK"), false, 3);
}

// The fall itself does the harm: as soon as it has ground again it is stunned, without any shot.
void GalZuvu6::CK6_NospikeFallDraw2(CK_object &obj) {
    draw_object(obj);
    if (!obj.topTI) return;
    _knock_out(obj);
    SD_PlaySound(CK_SOUNDNUM("SOUND_NOSPIKECOLLIDE"));
}

// Stuns without a shot, for a fall or a collision. The question mark must go before user3 is
// cleared, as its handle is kept there. Because type is overwritten, user4 keeps what it was.
void GalZuvu6::_knock_out(CK_object &nospike) {
    CK_RemoveOtherSprites(nospike);
    nospike.user1 = nospike.user2 = nospike.user3 = 0;
    nospike.user4 = CT6_Nospike;
    CK_SetAction2(nospike, CK_ACTION("CK6_ACT_NospikeStunned0"));
    nospike.type = CT6_StunnedCreature;
    nospike.velY = int16_t(CK_INT("CK6_NospikeDeathHopYVel", -24));
}

void GalZuvu6::CK6_NospikeCol(CK_object &obj, CK_object &other) {
    constexpr int FOUR_WHITE = 4 << 8;
    if (other.type == CT_Player) {
        CK_KillZuvu();
    } else if (other.type == CT_Stunner) {
        // With 4 in user4, three shots only anger it and the fourth brings it to 0.
        if (--obj.user4 <= 0) {
            CK_StunCreature(obj, other, CK_ACTION("CK6_ACT_NospikeStunned0"));
            obj.velY = int16_t(CK_INT("CK6_NospikeDeathHopYVel", -24));
            return;
        }
        face_zuvu(obj, IN_motion_Right);
        // The low byte stays as it was, so one that charges merely because it was shot at isn't
        // counted as having seen Zuvu.
        obj.user2 = int16_t(obj.user2 | FOUR_WHITE);
        obj.visible = true;
        const bool sits = obj.currentAction == CK_ACTION("CK6_ACT_NospikeSit0");
        // From sitting it starts at charge 1, from walking at the next step. If it charges
        // already, next_step returns the present action, and the test below keeps that from being
        // started again.
        const CK_action *const then = sits ? CK_ACTION("CK6_ACT_NospikeCharge1") : next_step(*this, obj, WALK, CHARGE);
        if (then != obj.currentAction) CK_SetAction2(obj, then);
        CK_ShotHit(other);
    } else if (other.type == CT6_Nospike && (obj.user2 & 255) && (other.user2 & 255) &&
               obj.xDirection != other.xDirection) {
        // Both must be charging at Zuvu and facing opposite ways. One call settles it for the two:
        // afterwards neither has the type or the low byte that would let this happen again.
        _knock_out(obj);
        _knock_out(other);
        SD_PlaySound(CK_SOUNDNUM("SOUND_NOSPIKECOLLIDE"));
    }
}

void GalZuvu6::add_nospike_routines() {
    using Module = GalZuvu6;
    add_routines({
        ROUTINE(CK6_NospikeWalk),
        ROUTINE(CK6_NospikeCharge),
        ROUTINE(CK6_NospikeChargeDraw),
        ROUTINE(CK6_NospikeFall),
        ROUTINE(CK6_NospikeFallDraw),
        ROUTINE(CK6_NospikeFallDraw2),
        ROUTINE(CK6_NospikeCol),
    });
}

}  // namespace vedezu
