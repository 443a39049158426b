// Zuvu 6's drogs: the common one, the guard with his club, and the droglets in four colours.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// Sets type, facing and starting action only; what the drog does from there lies in CK6_Drog and
// CK6_DrogCol.
void GalZuvu6::CK6_SpawnDrog(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Drog, CK_INT("CK6_DrogSpawnYOffset", -512));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_DrogWalk0"));
}

void GalZuvu6::CK6_Drog(CK_object &obj) {
    // US_RndT gives 0 to 255, so a chance of 32 means one think in eight.
    if (US_RndT() < CK_INT("CK6_DrogTurnChance", 32)) face_zuvu(obj);
}

// One shot is enough for a drog: it keeps no count of hits, unlike the guard below.
void GalZuvu6::CK6_DrogCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    if (other.type == CT_Stunner) CK_StunCreature(obj, other, CK_ACTION("CK6_ACT_DrogStunned0"));
}

// ---- The guard: his blow shakes the ground under Zuvu, wherever he stands. user1: white pictures left; user2: shots until he
// is stunned

void GalZuvu6::CK6_SpawnDrogguard(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT6_Drogguard, CK_INT("CK6_DrogguardSpawnYOffset", -640));
    obj.user2 = int16_t(CK_INT("CK6_DrogguardHealth", 3));
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK6_ACT_DrogguardWalk0"));
}

// He may turn to Zuvu first, and the test for seeing him then uses the new direction. If both have
// the same posX he sees nobody, whichever way he faces. The club's chance is drawn after the other
// two tests have passed, and then it is 32 in 256 again.
void GalZuvu6::CK6_DrogguardWalk(CK_object &obj) {
    if (US_RndT() < CK_INT("CK6_DrogguardTurnChance", 32)) face_zuvu(obj);
    const bool sees_zuvu =
        obj.xDirection == IN_motion_Right ? ck_zuvuObj->posX > obj.posX : ck_zuvuObj->posX < obj.posX;
    if (sees_zuvu && _on_zuvus_floor(obj) && US_RndT() < CK_INT("CK6_DrogguardClubChance", 32))
        obj.currentAction = CK_ACTION("CK6_ACT_DrogguardClub0");
}

// No distance is tested, so the blow works from any place where this action runs.
void GalZuvu6::CK6_DrogguardSmash(CK_object & /*obj*/) {
    SD_PlaySound(CK_SOUNDNUM("SOUND_DROGGUARDSMASH"));
    ck6_smashScreenDistance = CK_INT("CK6_DrogguardSmashDist", 23);
    CK_object &zuvu = *ck_zuvuObj;
    const bool in_door = !zuvu.currentAction->collide;  // he would come to stand behind it
    // A topTI of 0 means that he has no ground under him, so a Zuvu who is in the air when the
    // club comes down isn't stunned.
    if (zuvu.topTI && !in_door) CK_SetAction2(zuvu, CK_ACTION("CK6_ACT_zuvuStunned0"));
}

void GalZuvu6::CK6_DrogguardCol(CK_object &obj, CK_object &other) {
    if (other.type == CT_Player) CK_KillZuvu();
    // As long as _takes_hit answers true, he stays on his feet and keeps his action; the stun
    // follows when it answers false.
    if (other.type == CT_Stunner && !_takes_hit(obj, other, obj.user1))
        CK_StunCreature(obj, other, CK_ACTION("CK6_ACT_DrogguardStunned0"));
}

// ---- Droglets run about and harm nobody. user1: red, yellow, blue or green; 4 more when it carries that colour's gem

void GalZuvu6::CK6_SpawnDroglet(int tileX, int tileY, int kind) {
    static constexpr Name RUNS[] = {"CK6_ACT_DrogletRRun0", "CK6_ACT_DrogletYRun0", "CK6_ACT_DrogletBRun0",
                                    "CK6_ACT_DrogletGRun0"};
    CK_object &obj = new_creature(tileX, tileY, CT6_Droglet, CK_INT("CK6_DrogletSpawnYOffset", -128));
    obj.user1 = int16_t(kind);
    face_either_way(obj);
    // The low two bits pick the colour and the rest is ignored here. Kind 6 gives 6 & 3 = 2, a
    // blue droglet, and as 6 is more than 3 it carries a gem.
    CK_SetAction(obj, CK_ACTION(RUNS[kind & 3]));
}

void GalZuvu6::CK6_DrogletCol(CK_object &obj, CK_object &other) {
    static constexpr Name STUNNED[] = {"CK6_ACT_DrogletRStunned0", "CK6_ACT_DrogletYStunned0",
                                       "CK6_ACT_DrogletBStunned0", "CK6_ACT_DrogletGStunned0"};
    if (other.type == CT_Player && other.currentAction->collide) CK_PushZuvuCol(obj, other);
    if (other.type != CT_Stunner) return;
    const int colour = obj.user1 & 3;
    // Colour and gem are dealt with before the stun, so that neither depends on what the stun does
    // to the droglet's fields.
    if (obj.user1 > 3) _drop_gem(obj, colour);
    CK_StunCreature(obj, other, CK_ACTION(STUNNED[colour]));
}

// The colour serves as the index of the gem's pictures and as the item's user1, so the order red,
// yellow, blue, green must be that of the first four items too. The negative velY throws the gem
// up from the droglet's place before it falls.
void GalZuvu6::_drop_gem(const CK_object &droglet, int colour) {
    const int chunk = CK_LookupChunk(CK_ItemSpriteChunks[colour]);
    CK_object &gem = CK_GetNewObj(false);
    gem.zLayer = 2;
    gem.type = CT6_Item;
    gem.posX = droglet.posX;
    gem.posY = droglet.posY;
    gem.yDirection = IN_motion_Up;
    gem.velY = int16_t(CK_INT("CK6_DrogletGemYVel", -40));
    gem.user1 = int16_t(colour);
    gem.gfxChunk = u16(chunk);
    gem.user2 = s16(chunk);
    gem.user3 = s16(chunk + 2);
    CK_SetAction(gem, CK_ACTION("CK_ACT_fallingitem"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_DROGLETGEM"));
}

void GalZuvu6::add_drog_routines() {
    using Module = GalZuvu6;
    // _drop_gem isn't listed, as CK6_DrogletCol calls it directly.
    add_routines({
        ROUTINE(CK6_Drog),
        ROUTINE(CK6_DrogCol),
        ROUTINE(CK6_DrogguardWalk),
        ROUTINE(CK6_DrogguardSmash),
        ROUTINE(CK6_DrogguardCol),
        ROUTINE(CK6_DrogletCol),
    });
}

}  // namespace vedezu
