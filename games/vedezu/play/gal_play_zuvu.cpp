// Zuvu comes into a level, touches others, and dies.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Places Zuvu in a level, answers what he touches and carries out his death. CK_ZuvuColFunc runs
// as a collide routine from the play loop; it pushes him, removes the other object or ends the
// level through levelState. CK_KillZuvu only begins the death, and the loop goes on until
// CK_ZuvuDeathThink finds him off the screen and sets LS_Died.
void GalPlay::CK_SpawnZuvu(int tileX, int tileY, int direction) {
    CK_object &zuvu = *ck_zuvuObj;
    zuvu.type = CT_Player;
    zuvu.active = OBJ_ALWAYS_ACTIVE;
    zuvu.visible = true;
    zuvu.zLayer = 1;
    zuvu.clipped = cheat_noClip ? CLIP_not : CLIP_normal;
    zuvu.posX = u16(RF_TileToUnit(tileX));
    // He starts above the top of the tile he is given: row 5 is 1280 units, so posY becomes 1039.
    zuvu.posY = u16(RF_TileToUnit(tileY) - 241);
    zuvu.xDirection = int16_t(direction);
    zuvu.yDirection = IN_motion_Down;
    CK_SetAction(zuvu, CK_ACTION("CK_ACT_zuvuStanding"));
}

void GalPlay::CK_ZuvuColFunc(CK_object &zuvu, CK_object &other) {
    // While a platform carries him, the other things he could stand on don't push him up.
    const bool rides = ck_zuvuState.platform;
    // In Zuvu 6 he can stand on his own shots.
    const bool shots_carry = CK_INT("ck6_impossibleBullet", ck_currentEpisode_ep == EP_CK6);

    if (other.type == CT_CLASS(Kind::Item)) {
        _take_item(other);
    } else if (other.type == CT_CLASS(Kind::Platform)) {
        if (!rides) CK_PhysPushY(zuvu, other);
    } else if (other.type == CT_Stunner) {
        if (ck_currentEpisode_ep == EP_CK6 && other.user4) {  // a flect has turned it back
            CK_ShotHit(other);
            CK_SetAction2(zuvu, CK_ACTION("CK6_ACT_zuvuStunned0"));
        }
        if (shots_carry && !rides) CK_PhysPushY(zuvu, other);
    } else if (ck_currentEpisode_ep == EP_CK4) {
        switch (other.type) {
            case CT4_Foot: ck_gameState.levelState = LS_Foot; break;
            case CT4_StunnedCreature:
                // A stunned creature keeps its former type in user4, and only a former Bounder can
                // be stood on.
                if (other.user4 == CT4_Bounder && !rides) CK_PhysPushY(zuvu, other);
                break;
            case CT4_Riraviz:
                CK4_ShowPrincessMessage();
                CK_RemoveObj(other);
                break;
            case CT4_CouncilMember:
                if (!zuvu.topTI) break;  // he lands first
                if (ca_mapOn == CK_INT("CK4_JanitorLevel", 14)) {
                    CK4_ShowJanitorMessage();
                    CK_RemoveObj(other);
                } else {
                    SD_PlaySound(CK_SOUNDNUM("SOUND_COUNCILSAVE"));
                    ck_gameState.levelState = LS_CouncilRescued;
                }
                break;
            case CT4_Bounder: CK_PhysPushXY(zuvu, other, false); break;
            default: break;
        }
    }
}

void GalPlay::CK_KillZuvu() {
    CK_object &zuvu = *ck_zuvuObj;
    // The timer set below also keeps further hits from starting the death again; at 3 tics a frame
    // it lasts 10 frames.
    if (ck_invincibilityTimer || ck_godMode || zuvu.currentAction == CK_ACTION("CK_ACT_zuvuNot")) return;
    ck_zuvuMoon = 0;
    ck_invincibilityTimer = 30;
    ck_scrollDisabled = true;
    // Without clipping no tile can stop his flight off the screen.
    zuvu.clipped = CLIP_not;
    zuvu.zLayer = 3;
    const bool first = US_RndT() < 128;
    if (under_water())
        CK_SetAction2(zuvu, first ? CK_ACTION("CK4_ACT_ZuvuSwimDie0") : CK_ACTION("CK4_ACT_ZuvuSwimDie1"));
    else
        CK_SetAction2(zuvu, first ? CK_ACTION("CK_ACT_zuvuDie0") : CK_ACTION("CK_ACT_zuvuDie1"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUDIE"));
    zuvu.velX = 16;
    zuvu.velY = -40;
}

// He flies off the screen, and the level is over.
void GalPlay::CK_ZuvuDeathThink(CK_object &zuvu) {
    CK_PhysGravityMid(zuvu);
    // velX isn't damped here, so at a sync of 3 he moves 48 units sideways each frame.
    ck_nextX = s16(zuvu.velX * SD_GetSpriteSync());
    if (!CK_ObjectVisible(zuvu)) ck_gameState.levelState = LS_Died;
}

}  // namespace vedezu
