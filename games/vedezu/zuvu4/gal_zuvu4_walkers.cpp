// Who walks or crawls on Zuvu 4's ground: the members of the council, slugs, arachnuts, wormmouths, and the inchworms
// that become a foot.
#include <cstdlib>

#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// ---- A member of the council. Zuvu's own contact frees him

void GalZuvu4::CK4_SpawnCouncilMember(int tileX, int tileY) {
    // The setting is a positive height, negated here to lift him above the tile's place.
    CK_object &obj = new_creature(tileX, tileY, CT4_CouncilMember, -CK_INT("CK4_CouncilSpawnYOffset", 369));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_CouncilWalk0"));
}

void GalZuvu4::CK4_CouncilWalk(CK_object &obj) {
    // The chance grows with the length of the frame, so the pace of pauses hardly depends on the
    // frame rate: 5 tics give 5 << 3 = 40, which beats the rolls 0 to 39.
    if (SD_GetSpriteSync() << CK_INT("CK4_CouncilPauseProbability", 3) > US_RndT())
        obj.currentAction = CK_ACTION("CK4_ACT_CouncilPause");
}

// ---- Slug: leaves slime that kills

void GalZuvu4::CK4_SpawnSlug(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Slug, -CK_INT("CK4_SlugSpawnYOffset", 113), 2);
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_SlugMove0"));
}

void GalZuvu4::CK4_SlugMove(CK_object &obj) {
    // By default the rolls 0 to 15 go on, one call in sixteen. It turns to Zuvu before it starts
    // sliming; the slime itself comes from CK4_SlugSlime.
    if (US_RndT() >= CK_INT("CK4_SlugSlimeChance", 16)) return;
    face_zuvu(obj);
    obj.currentAction = CK_ACTION("CK4_ACT_SlugSliming0");
    SD_PlaySound(CK_SOUNDNUM("SOUND_SLUGSLIME"));
}

void GalZuvu4::CK4_SlugSlime(CK_object &obj) {
    // Measured from the lower edge of the slug's clip rectangle, so the slime lies at its foot
    // whatever the height of the picture.
    CK_object &slime =
        new_by_product(CT_Friendly, obj.posX, obj.clipRects.unitY2 - CK_INT("CK4_SlugSlimeYOffset", 128));
    CK_SetAction(slime, CK_ACTION("CK4_ACT_SlugSlime0"));
}

void GalZuvu4::CK4_SlugCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type != CT_Stunner) return;
    // An even choice between two stunned pictures.
    const bool first = US_RndT() < 128;
    CK_StunCreature(obj, other, first ? CK_ACTION("CK4_ACT_SlugStunned0") : CK_ACTION("CK4_ACT_SlugStunned1"));
    obj.velY = int16_t(CK_INT("CK4_SlugDeathYVel", -24));
    // The shot slug hops up and on in the direction it faced, 8 units to the right or -8 to the
    // left.
    obj.velX = int16_t(8 * obj.xDirection);
}

// ---- Arachnut: hunts Zuvu, and wakes up again when it was stunned

void GalZuvu4::CK4_SpawnArachnut(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Arachnut, -CK_INT("CK4_ArachnutSpawnYOffset", 369));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_ArachnutWalk0"));
}

void GalZuvu4::CK4_ArachnutSearch(CK_object &obj) { face_zuvu(obj); }

void GalZuvu4::CK4_ArachnutCol(CK_object &obj, CK_object &other) {
    // Shots are handled as for a stunned one; only the deadly touch is added here. A stunned
    // arachnut therefore does not kill, but another shot stuns it anew.
    CK4_ArachnutStunnedCol(obj, other);
    if (other.type == CT_Player) CK_KillZuvu();
}

void GalZuvu4::CK4_ArachnutStunnedCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Stunner) CK_StunCreature(obj, other, CK_ACTION("CK4_ACT_ArachnutStunned0"));
}

// ---- Wormmouth: hardly to be seen until it peeps, and bites who stands before it

void GalZuvu4::CK4_SpawnWormmouth(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Wormmouth, CK_INT("CK4_WormmouthSpawnYOffset", 143));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_WormmouthMove0"));
}

void GalZuvu4::CK4_WormmouthMove(CK_object &obj) {
    const int dx = _to_zuvu_x(obj);
    // It peeps only while Zuvu is far off, and then on the rolls 0 to 5. With the default
    // distances the bite below cannot apply at the same time, as its reach ends at 384 to the
    // right and 512 to the left.
    if (std::abs(dx) > CK_INT("CK4_WormmouthPeepXRadius", 768) && US_RndT() < CK_INT("CK4_WormmouthPeepChance", 6)) {
        obj.currentAction = CK_ACTION("CK4_ACT_WormmouthPeep0");
        return;
    }
    // dx is positive when Zuvu is to the right. Facing right, 200 is in reach, while 100 is too
    // close and -200 is behind it. The limits themselves do not count.
    const bool in_reach =
        obj.xDirection == IN_motion_Right
            ? dx > CK_INT("CK4_WormmouthBiteRightMinX", 128) && dx < CK_INT("CK4_WormmouthBiteRightMaxX", 384)
            : dx > CK_INT("CK4_WormmouthBiteLeftMinX", -512) && dx < CK_INT("CK4_WormmouthBiteLeftMaxX", -128);
    if (!in_reach || std::abs(_to_zuvus_feet(obj)) > CK_INT("CK4_WormmouthBiteYRadius", 256)) return;
    SD_PlaySound(CK_SOUNDNUM("SOUND_WORMMOUTHBITE"));
    obj.currentAction = CK_ACTION("CK4_ACT_WormmouthBite0");
}

void GalZuvu4::CK4_WormmouthLookRight(CK_object &obj) {
    // At the very same posX neither this nor CK4_WormmouthLookLeft acts, and the peeping action
    // runs on.
    if (ck_zuvuObj->posX <= obj.posX) return;
    obj.xDirection = IN_motion_Right;
    obj.currentAction = CK_ACTION("CK4_ACT_WormmouthLand0");
}

void GalZuvu4::CK4_WormmouthLookLeft(CK_object &obj) {
    if (ck_zuvuObj->posX >= obj.posX) return;
    obj.xDirection = IN_motion_Left;
    obj.currentAction = CK_ACTION("CK4_ACT_WormmouthLand0");
}

void GalZuvu4::CK4_WormmouthGoToPlayer(CK_object &obj) { face_zuvu(obj); }

void GalZuvu4::CK4_WormmouthCheckShot(CK_object &obj, CK_object &other) {
    if (other.type == CT_Stunner) CK_StunCreature(obj, other, CK_ACTION("CK4_ACT_WormmouthStunned0"));
}

void GalZuvu4::CK4_WormmouthCol(CK_object &obj, CK_object &other) {
    // An equal posX counts as before it, whichever way it faces. A touch from behind goes on to
    // CK4_WormmouthCheckShot, which ignores Zuvu, so only shots work from both sides.
    const bool faces_it = obj.xDirection == IN_motion_Right ? obj.posX <= other.posX : obj.posX >= other.posX;
    if (other.type == CT_Player && faces_it) return CK_KillZuvu();
    CK4_WormmouthCheckShot(obj, other);
}

// ---- Inchworms: twelve in a heap become the foot, which carries Zuvu over the world map
//
// user1: the time of the frame in which user2 others have touched it

void GalZuvu4::CK4_SpawnInchworm(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Inchworm, 0, 2);
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Inchworm0"));
    // Rolls up to 255 give 0 to 7, so worms that come into the level together do not all think at
    // the same time.
    obj.actionTimer = int16_t(US_RndT() / CK_INT("CK4_InchwormThinkTimeDivisor", 32));
}

void GalZuvu4::CK4_InchwormMove(CK_object &obj) { face_zuvu(obj, IN_motion_Right); }

void GalZuvu4::CK4_InchwormCol(CK_object &obj, CK_object &other) {
    if (other.type != CT4_Inchworm) return;
    // Cut to 16 bits like user1. With the full time the two would differ for good once the clock
    // passed 32767, and each touch would restart the count.
    const int now = s16(SD_GetLastTimeCount());
    if (obj.user1 != now) {
        obj.user1 = int16_t(now);
        obj.user2 = 0;
    }
    // The worm itself is not counted: 11 touches in one frame make a heap of twelve. Touches
    // spread over several frames never add up, since the first one in a new frame sets the count
    // back to 0.
    if (++obj.user2 >= CK_INT("CK4_InchworkMaxCount", 11)) _become_foot(obj);
}

void GalZuvu4::_become_foot(CK_object &worm) {
    const struct {
        int x, y;
    } puffs[] = {{CK_INT("CK4_FootPoof1XOffset", -128), CK_INT("CK4_FootPoof1YOffset", 256)},
                 {CK_INT("CK4_FootPoof2XOffset", 256), CK_INT("CK4_FootPoof2YOffset", 384)},
                 {CK_INT("CK4_FootPoof3XOffset", 640), CK_INT("CK4_FootPoof3YOffset", 256)},
                 {CK_INT("CK4_FootPoof4XOffset", 0), CK_INT("CK4_FootPoof4YOffset", -128)}};
    SD_PlaySound(CK_SOUNDNUM("SOUND_FOOTAPPEAR"));
    // Raised before the puffs are made, as their offsets are measured from the foot's new place.
    worm.posY = u16(worm.posY - CK_INT("CK4_InchwormFootYOffset", 1280));
    // The new type must be set before the loop at the end, which removes whatever is still an
    // inchworm; otherwise the foot would go too.
    worm.type = CT4_Foot;
    CK_SetAction2(worm, CK_ACTION("CK4_ACT_Foot1"));
    for (const auto &at : puffs) {
        CK_object &puff = new_by_product(CT_Nothing, worm.posX + at.x, worm.posY + at.y, 3);
        puff.active = OBJ_ACTIVE;
        CK_SetAction(puff, CK_ACTION("CK4_ACT_FootPoof0"));
    }
    for (CK_object *obj = ck_zuvuObj; obj; obj = obj->next)
        if (obj->type == CT4_Inchworm) CK_RemoveObj(*obj);
}

void GalZuvu4::CK4_SpawnFoot(int tileX, int tileY) {
    // Lifted by whole tiles here, while a heap of worms is lifted in units.
    CK_object &foot = new_creature(tileX, tileY - CK_INT("CK4_FootSpawnYOffsetTiles", 3), CT4_Foot);
    foot.yDirection = IN_motion_None;
    CK_SetAction(foot, CK_ACTION("CK4_ACT_Foot1"));
}

void GalZuvu4::CK4_FootCol(CK_object & /*foot*/, CK_object & /*other*/) {}  // Zuvu's own contact ends the level

void GalZuvu4::add_walker_routines() {
    using Module = GalZuvu4;
    // An action row finds a routine by its name here, so even the empty CK4_FootCol is entered.
    // The spawning methods and _become_foot are called directly and need no entry.
    add_routines({
        ROUTINE(CK4_CouncilWalk),
        ROUTINE(CK4_SlugMove),
        ROUTINE(CK4_SlugSlime),
        ROUTINE(CK4_SlugCol),
        ROUTINE(CK4_ArachnutSearch),
        ROUTINE(CK4_ArachnutCol),
        ROUTINE(CK4_ArachnutStunnedCol),
        ROUTINE(CK4_WormmouthMove),
        ROUTINE(CK4_WormmouthLookRight),
        ROUTINE(CK4_WormmouthLookLeft),
        ROUTINE(CK4_WormmouthGoToPlayer),
        ROUTINE(CK4_WormmouthCheckShot),
        ROUTINE(CK4_WormmouthCol),
        ROUTINE(CK4_InchwormMove),
        ROUTINE(CK4_InchwormCol),
        ROUTINE(CK4_FootCol),
    });
}

}  // namespace vedezu
