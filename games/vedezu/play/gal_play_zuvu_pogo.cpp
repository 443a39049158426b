// Zuvu on his pogo stick, which jumps by itself until he puts it away.
#include <algorithm>

#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Keeps Zuvu bouncing. CK_ZuvuPogoThink makes his movement out of jumpTimer, velY and velX;
// CK_ZuvuPogoDrawFunc then answers to what he has hit. A landing sets velY and jumpTimer afresh
// for the next rise, after deadly floor, belts, switches and fuses have had their effect.
static constexpr int POLE_HOLE = 17, BIG_SWITCH = 33, BELT_RIGHT = 41, BELT_LEFT = 49, FUSE = 57;  // edges of tiles

void GalPlay::CK_ZuvuPogoBounceThink(CK_object &zuvu) {
    zuvu.velY = -48;
    ck_nextY = int16_t(6 * zuvu.velY);
    ck_zuvuState.jumpTimer = 24;
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUPOGO"));
}

void GalPlay::CK_ZuvuPogoThink(CK_object &zuvu) {
    CK_zuvuState &state = ck_zuvuState;
    if (state.jumpTimer) {  // higher while jump is held
        // The last 9 tics get low gravity in any case, so letting go of jump shortens the bounce
        // only before that.
        if (state.jumpIsPressed || state.jumpTimer <= 9)
            CK_PhysGravityLow(zuvu);
        else
            CK_PhysGravityHigh(zuvu);
        // Stops at 0, since a timer below it would still count as running: 2 left and 3 tics gone
        // give 0, not -1.
        state.jumpTimer = std::max(state.jumpTimer - SD_GetSpriteSync(), 0);
        if (!state.jumpTimer) _next_action(zuvu);
    } else {
        _fall_faster(zuvu);
    }

    if (const int16_t way = ck_inputFrame.xDirection) {
        if (!zuvu.velX) zuvu.xDirection = way;
        CK_PhysAccelHorz(zuvu, way, 24);
    } else {
        ck_nextX = s16(ck_nextX + zuvu.velX * SD_GetSpriteSync());
        if (zuvu.velX) zuvu.xDirection = zuvu.velX < 0 ? IN_motion_Left : IN_motion_Right;
    }
    // Sideways speed goes, so that he rises straight through the hole.
    if (zuvu.bottomTI == POLE_HOLE) ck_nextX = zuvu.velX = 0;

    // A shot comes first and leaves the pogo press unmarked.
    if (!_shoots_in_air(zuvu) && _press(state.pogoIsPressed, state.pogoWasPressed))
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuFall1");
}

void GalPlay::CK_ZuvuPogoDrawFunc(CK_object &zuvu) {
    if (_faces_wall(zuvu)) zuvu.velX = 0;
    if (zuvu.bottomTI) _hit_ceiling(zuvu);
    if (zuvu.topTI) _pogo_lands(zuvu);
    draw_object(zuvu);
}

void GalPlay::_pogo_lands(CK_object &zuvu) {
    const int ground = zuvu.topTI;
    zuvu.deltaPosY = 0;
    if ((ground & ~SLOPEMASK) == 8) {
        CK_KillZuvu();
        return;
    }
    if (ck_currentEpisode_ep == EP_CK6) {
        if (ground == BIG_SWITCH) CK6_ToggleBigSwitch(zuvu, true);
        // The limit holds on one side only: -24 becomes -16, so a rider against the belt slows
        // bounce by bounce, while 4 and 20 both become 8.
        if (ground == BELT_RIGHT) zuvu.velX = int16_t(std::min(zuvu.velX + 8, 8));
        if (ground == BELT_LEFT) zuvu.velX = int16_t(std::max(zuvu.velX - 8, -8));
    }
    if (ck_currentEpisode_ep == EP_CK5 && ground == FUSE) {
        if (zuvu.velY >= 48) {
            CK_ZuvuBreakFuse(zuvu.clipRects.tileXmid, zuvu.clipRects.tileY2);
            return;
        }
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVULANDONFUSE"));
    }
    if (ground == ON_AN_OBJECT && ck_zuvuState.jumpTimer) return;  // he is just leaving it
    zuvu.velY = -48;
    ck_zuvuState.jumpTimer = 24;
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUPOGO"));
    CK_SetAction2(zuvu, CK_ACTION("CK_ACT_zuvuPogo2"));
}

// A fuse is two tiles high. What is left of one lies in the corner of each level that has any.
void GalPlay::CK_ZuvuBreakFuse(int tileX, int tileY) {
    CK5_SpawnFuseExplosion(tileX, tileY);
    int16_t &fuses = ck_gameState.ck5_fusesRemaining();
    fuses = s16(fuses - 1);
    if (!fuses) CK5_SpawnLevelEnd();
    // Column 0, rows 0 and 1, hold the remains, so tileY must be the upper tile of the fuse.
    for (int row = 0; row < 2; ++row) RF_ReplaceTile(CA_TileAtPos(0, row, 1), 1, tileX, tileY + row);
}

}  // namespace vedezu
