// Zuvu 4's fish: schoolfish follow Zuvu, and the gulpfish swallows them and him.
#include <algorithm>

#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// ---- Gulpfish. user1: see _chase_zuvu; user2, user3: where it caught somebody, and swims back to; user4: whom, as an
// object's number under DOS

void GalZuvu4::CK4_SpawnGulpfish(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Gulpfish, CK_INT("CK4_GulpfishSpawnYOffset", -768), 2);
    obj.clipped = CLIP_simple;
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_GulpfishSwim0"));
}

void GalZuvu4::CK4_GulpfishMove(CK_object &obj) {
    _chase_zuvu(obj, CK_INT("CK4_GulpfishXAccel", 10), CK_INT("CK4_GulpfishYAccel", 10));
}

// Only god mode protects Zuvu from it.
void GalZuvu4::CK4_GulpfishCol(CK_object &obj, CK_object &other) {
    if (other.type == CT4_Schoolfish) {
        CK_SetAction2(other, CK_ACTION("CK4_ACT_SchoolfishEaten0"));
    } else if (other.type == CT_Player && !ck_godMode) {
        // As CT_Friendly he is no longer the CT_Player that collision routines look for, so he
        // can't be caught a second time.
        other.type = CT_Friendly;
        other.clipped = CLIP_not;
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUDIE"));
        CK_SetAction2(other, CK_ACTION("CK4_ACT_ZuvuEaten0"));
    } else {
        return;
    }
    // From here on the fish goes through tiles. This spot, where it still swam with clipping, is
    // where CK4_GulpfishAfterBurp takes it before clipping returns.
    obj.user2 = s16(obj.posX);
    obj.user3 = s16(obj.posY);
    obj.user4 = s16(CK_ConvertObjPointerTo16BitOffset(&other));
    obj.xDirection = other.clipRects.unitXmid < obj.clipRects.unitXmid ? IN_motion_Left : IN_motion_Right;
    CK_SetAction2(obj, CK_ACTION("CK4_ACT_GulpfishEat0"));
    obj.clipped = CLIP_not;
}

// Its mouth goes to the victim; a fish that somebody else has eaten meanwhile leaves it with nothing.
void GalZuvu4::CK4_GulpfishEat(CK_object &obj) {
    CK_object *const victim = CK_ConvertObj16BitOffsetToPointer(obj.user4);
    // The number may be of an object that is gone or whose place something else has taken, hence
    // the checks of listed and type. Zuvu is compared by pointer because CK4_GulpfishCol has
    // changed his type.
    if (!victim || !victim->listed || (victim != ck_zuvuObj && victim->type != CT4_Schoolfish)) {
        obj.currentAction = CK_ACTION("CK4_ACT_GulpfishBurp0");
        return;
    }
    const CK_objPhysData &fish = obj.clipRects, &food = victim->clipRects;
    const int past_edge = CK_INT("CK4_GulpfishMouthXOffset", 32);
    // The fish's front edge has to end up 32 units beyond the victim's. Facing right, with the
    // victim's edge at 1000 and its own at 980, dx is 52.
    const int dx = obj.xDirection == IN_motion_Right ? s16(food.unitX2 + past_edge - fish.unitX2)
                                                     : s16(food.unitX1 - past_edge - fish.unitX1);
    const int dy = s16(victim->posY - CK_INT("CK4_GulpfishMouthYOffset", 256) - obj.posY);
    // At most 32 units per tic: with 2 tics that is 64, so a dx of 52 is covered at once, while
    // 100 leaves 36 for later.
    const int most = CK_INT("CK4_GulpfishEatVelocity", 32) * SD_GetSpriteSync();
    const int stepX = std::clamp(dx, -most, most), stepY = std::clamp(dy, -most, most);
    // Nothing was cut off in either direction, so this step reaches the victim.
    if (stepX == dx && stepY == dy) {
        if (victim == ck_zuvuObj)
            CK_SetAction2(*victim, CK_ACTION("CK4_ACT_ZuvuEaten1"));
        else if (victim->currentAction && victim->currentAction->next)
            CK_SetAction2(*victim, victim->currentAction->next);
        else
            CK_RemoveObj(*victim);
        obj.currentAction = CK_ACTION("CK4_ACT_GulpfishBurp0");
    }
    // Also on arrival, so that the last step is still made.
    ck_nextX = s16(stepX);
    ck_nextY = s16(stepY);
}

void GalZuvu4::CK4_GulpfishBurp(CK_object &obj) {
    CK_object &bubble = new_by_product(CT_Friendly, obj.posX + CK_INT("CK4_GulpfishBurpBubbleXOffset", 896),
                                       obj.posY + CK_INT("CK4_GulpfishBurpBubbleYOffset", 512), 3);
    bubble.clipped = CLIP_not;
    bubble.velX = int16_t(CK_INT("CK4_GulpfishBurpBubbleXVelocity", 4));
    bubble.velY = int16_t(CK_INT("CK4_GulpfishBurpBubbleYVelocity", -20));
    CK_SetAction(bubble, CK_ACTION("CK4_ACT_DopeBubble0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_GULPFISHBURP"));
}

void GalZuvu4::CK4_GulpfishAfterBurp(CK_object &obj) {
    const int dx = s16(obj.user2 - obj.posX), dy = s16(obj.user3 - obj.posY);
    const int most = CK_INT("CK4_GulpfishEatVelocity", 32) * SD_GetSpriteSync();
    ck_nextX = s16(std::clamp(dx, -most, most));
    ck_nextY = s16(std::clamp(dy, -most, most));
    // Not there yet if either step was cut short; action and clipping wait until both distances
    // fit.
    if (ck_nextX != dx || ck_nextY != dy) return;
    obj.currentAction = obj.currentAction->next;
    // Only at the old spot, since on the way it may have been inside a wall.
    obj.clipped = CLIP_simple;
}

// Ends the level through its state alone; the object isn't touched.
void GalZuvu4::CK4_KillZuvuUnderwater(CK_object & /*zuvu*/) { ck_gameState.levelState = LS_Died; }

void GalZuvu4::CK4_Bubbles(CK_object &bubble) {
    CK_Glide(bubble);
    // With 2 tics the chance is 32 in 256, one in eight, which makes the bubble waver on its way
    // up.
    if (US_RndT() < CK_INT("CK4_GulpfishBubbleWaveChance", 16) * SD_GetSpriteSync()) bubble.velX = s16(-bubble.velX);
    // Comes last, as the bubble must not be used after its removal.
    if (bubble.posY < CK_INT("CK4_GulpfishBurpBubbleMaxY", 768)) CK_RemoveObj(bubble);
}

// ---- Schoolfish. user1: see _chase_zuvu

void GalZuvu4::CK4_SpawnSchoolfish(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Schoolfish);
    obj.clipped = CLIP_simple;
    obj.xDirection = IN_motion_Right;
    CK_SetAction(obj, CK_ACTION("CK4_ACT_SchoolfishSwim0"));
}

void GalZuvu4::CK4_SchoolfishMove(CK_object &obj) {
    _chase_zuvu(obj, CK_INT("CK4_SchoolfishXVelocity", 10), CK_INT("CK4_SchoolfishYVelocity", 10));
}

void GalZuvu4::CK4_FishDraw(CK_object &obj) {
    if (obj.leftTI || obj.rightTI) {
        // Without the stop, the old speed would press the fish on against the wall after its turn.
        obj.velX = 0;
        obj.xDirection = int16_t(-obj.xDirection);
    }
    // Set anew at each drawing, so it goes back to 0 as soon as floor and ceiling are clear, and
    // _chase_zuvu may turn the fish again.
    obj.user1 = obj.topTI || obj.bottomTI;
    draw_object(obj);
}

void GalZuvu4::add_fish_routines() {
    using Module = GalZuvu4;
    add_routines({
        ROUTINE(CK4_KillZuvuUnderwater),
        ROUTINE(CK4_GulpfishMove),
        ROUTINE(CK4_GulpfishCol),
        ROUTINE(CK4_GulpfishEat),
        ROUTINE(CK4_GulpfishBurp),
        ROUTINE(CK4_GulpfishAfterBurp),
        ROUTINE(CK4_Bubbles),
        ROUTINE(CK4_SchoolfishMove),
        ROUTINE(CK4_FishDraw),
    });
}

}  // namespace vedezu
