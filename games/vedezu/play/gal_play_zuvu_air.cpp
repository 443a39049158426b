// Zuvu in the air: jumps, falls, and ledges that he catches.
//
// While ck_zuvuState.jumpTimer runs he rises at the same speed; then gravity takes him.
#include <algorithm>

#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Handles Zuvu off the ground in two stages. CK_ZuvuJumpThink turns input and gravity into the
// next move and may choose a new action. CK_ZuvuJumpDrawFunc then looks at the tile edges he has
// met and lets him land, bump his head, pass a pole hole or catch a ledge. Both work on
// ck_zuvuState.jumpTimer, which has to be 0 before gravity acts.
static constexpr int POLE_HOLE = 17, BIG_SWITCH = 33, FUSE = 57;  // edges of tiles

void GalPlay::_fall_faster(CK_object &zuvu) {
    if (ck_gameState.difficulty == D_Easy && CK_INT("ck_easyJumpGravity", 1))
        CK_PhysGravityMid(zuvu);
    else
        CK_PhysGravityHigh(zuvu);
}

void GalPlay::_next_action(CK_object &zuvu) {
    if (zuvu.currentAction->next) zuvu.currentAction = zuvu.currentAction->next;
}

bool GalPlay::_shoots_in_air(CK_object &zuvu) {
    if (!_press(ck_zuvuState.shootIsPressed, ck_zuvuState.shootWasPressed)) return false;
    zuvu.currentAction = ck_inputFrame.yDirection == IN_motion_Up     ? CK_ACTION("CK_ACT_zuvuJumpShootUp1")
                         : ck_inputFrame.yDirection == IN_motion_Down ? CK_ACTION("CK_ACT_zuvuJumpShootDown1")
                                                                      : CK_ACTION("CK_ACT_zuvuJumpShoot1");
    return true;
}

void GalPlay::CK_ZuvuJumpThink(CK_object &zuvu) {
    CK_zuvuState &state = ck_zuvuState;
    const int tics = SD_GetSpriteSync();
    // While jump is held the cheat renews speed and timer in each frame, so the rise has no end.
    if (ck_gameState.jumpCheat && state.jumpIsPressed) {
        zuvu.velY = -40;
        state.jumpTimer = 18;
        state.jumpWasPressed = true;
    }
    if (state.jumpTimer) {
        // Only the tics left on the timer count: with 2 left in a frame of 3 and a speed of -40 he
        // rises 80 units, not 120.
        ck_nextY = s16(zuvu.velY * std::min(state.jumpTimer, tics));
        // Letting go of jump ends the rise early, and that is how a short jump is made.
        if (state.jumpTimer <= tics || !state.jumpIsPressed)
            state.jumpTimer = 0;
        else if (!ck_gameState.jumpCheat)
            state.jumpTimer -= tics;
        if (!state.jumpTimer) _next_action(zuvu);
    } else {
        _fall_faster(zuvu);
        // The two fall actions are left out, or a falling Zuvu would step on to another action in
        // each frame.
        if (zuvu.velY > 0 && zuvu.currentAction != CK_ACTION("CK_ACT_zuvuFall1") &&
            zuvu.currentAction != CK_ACTION("CK_ACT_zuvuFall2"))
            _next_action(zuvu);
    }

    if (const int16_t way = ck_inputFrame.xDirection) {
        zuvu.xDirection = way;
        CK_PhysAccelHorz(zuvu, 2 * way, 24);
    } else {
        CK_PhysDampHorz(zuvu);
    }
    // Within a pole hole he mustn't drift sideways, or he would leave its line.
    if (zuvu.bottomTI == POLE_HOLE) ck_nextX = zuvu.velX = 0;

    if (_shoots_in_air(zuvu)) return;
    if (_press(state.pogoIsPressed, state.pogoWasPressed)) {
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuPogo2");
        // The pogo takes over at once, so what is left of the rise is dropped.
        state.jumpTimer = 0;
    } else if (ck_inputFrame.yDirection == IN_motion_Up) {
        CK_ZuvuTryClimbPole(zuvu);
    }
}

void GalPlay::_bump_head(CK_object &zuvu, bool softly) {
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUHITCEILING"));
    // Upward speed is negative, so the result is never upward: softly, -40 becomes 0 and -10
    // becomes 6.
    zuvu.velY = softly ? std::max<int16_t>(int16_t(zuvu.velY + 16), 0) : int16_t(0);
    ck_zuvuState.jumpTimer = 0;
}

void GalPlay::_hit_ceiling(CK_object &zuvu) {
    if (zuvu.bottomTI == POLE_HOLE) {  // in line with it he goes through
        // The upper edge of the box moves along with posY, so that both agree for the rest of this
        // frame.
        zuvu.posY = u16(zuvu.posY - 32);
        zuvu.clipRects.unitY1 = u16(zuvu.clipRects.unitY1 - 32);
        zuvu.velX = 0;
        zuvu.posX = u16(RF_TileToUnit(zuvu.clipRects.tileXmid) - 32);
        return;
    }
    if (ck_currentEpisode_ep == EP_CK6 && zuvu.bottomTI == BIG_SWITCH) CK6_ToggleBigSwitch(zuvu, false);
    if (!ck_gameState.jumpCheat) _bump_head(zuvu, zuvu.bottomTI > 1);
}

// Another rule for pole holes, which some releases have: one that is near the ceiling is good enough.
bool GalPlay::_pass_near_hole(CK_object &zuvu) {
    const CK_objPhysData &box = zuvu.clipRects;
    for (int y = box.tileY1 - 1; y < box.tileY2; ++y)
        for (int x = box.tileX1; x <= box.tileX2; ++x)
            if (TI_ForeBottom(CA_TileAtPos(x, y, 1)) == POLE_HOLE) {
                // Adds this frame's rise to his height once more: 120 units up at a speed of -40
                // and a sync of 3.
                const int rise = s16(zuvu.velY * SD_GetSpriteSync());
                zuvu.velX = 0;
                zuvu.posX = u16(RF_TileToUnit(box.tileXmid) - 32);
                zuvu.posY = u16(zuvu.posY + rise);
                zuvu.clipRects.unitY1 = u16(box.unitY1 + rise);
                return true;
            }
    return false;
}

void GalPlay::CK_ZuvuJumpDrawFunc(CK_object &zuvu) {
    if (_faces_wall(zuvu)) zuvu.velX = 0;
    const bool near_holes = CK_INT("CK_ZuvuPoleHoleV10", 0);
    if (zuvu.bottomTI && !(near_holes && _pass_near_hole(zuvu))) {
        const bool hole = zuvu.bottomTI == POLE_HOLE;
        _hit_ceiling(zuvu);
        // The hole was noted before _hit_ceiling. Under this rule one that wasn't near enough
        // still ends the rise, even after the shift upward.
        if (hole && near_holes && !ck_gameState.jumpCheat) _bump_head(zuvu, true);
    }
    if (zuvu.topTI)
        _land(zuvu);
    else if (zuvu.deltaPosY > 0)
        _grab_ledge(zuvu);
    // Drawn last, so that the sprite shows the place and action chosen above.
    draw_object(zuvu);
}

void GalPlay::_land(CK_object &zuvu) {
    zuvu.deltaPosY = 0;
    // The slope bits are masked off, so that deadly ground kills on a slope as well.
    if ((zuvu.topTI & ~SLOPEMASK) == 8) {
        CK_KillZuvu();
        return;
    }
    if (zuvu.topTI == FUSE) SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVULANDONFUSE"));
    if (ck_currentEpisode_ep == EP_CK6 && zuvu.topTI == BIG_SWITCH) CK6_ToggleBigSwitch(zuvu, true);
    if (zuvu.topTI == ON_AN_OBJECT && ck_zuvuState.jumpTimer) return;  // he is just leaving it
    zuvu.user1 = zuvu.user2 = 0;
    const CK_action *const was = zuvu.currentAction;
    // A shot begun in the air goes on as the one on the ground. The downward shot has no such
    // partner and ends in running or standing.
    CK_SetAction2(zuvu, was == CK_ACTION("CK_ACT_zuvuJumpShoot1")     ? CK_ACTION("CK_ACT_zuvuShoot1")
                        : was == CK_ACTION("CK_ACT_zuvuJumpShootUp1") ? CK_ACTION("CK_ACT_zuvuShootUp1")
                        : ck_inputFrame.xDirection                    ? CK_ACTION("CK_ACT_zuvuRun1")
                                                                      : CK_ACTION("CK_ACT_zuvuStanding"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVULAND"));
}

// He falls past a ledge's edge and reaches for it: a tile with a top and a side, and nothing above it.
void GalPlay::_grab_ledge(CK_object &zuvu) {
    const CK_objPhysData &box = zuvu.clipRects;
    const int top = u16(box.unitY1 - 64) & ~255, line = top + 64;  // his hands pass it in this frame
    if (box.unitY1 < line || box.unitY1 - zuvu.deltaPosY >= line) return;

    const int way = ck_inputFrame.xDirection;
    if (!way) return;
    const bool left = way == IN_motion_Left;
    // If he already touches a wall, his box stops short of it and the ledge is one column further.
    const int x = left ? box.tileX1 - (zuvu.rightTI != 0) : box.tileX2 + (zuvu.leftTI != 0), y = RF_UnitToTile(top);
    const int above = CA_TileAtPos(x, y - 1, 1), ledge = CA_TileAtPos(x, y, 1);
    if (TI_ForeTop(above) || TI_ForeRight(above) || TI_ForeBottom(above) || TI_ForeLeft(above)) return;
    if (!TI_ForeTop(ledge) || !(left ? TI_ForeRight(ledge) : TI_ForeLeft(ledge))) return;

    zuvu.xDirection = int16_t(way);
    zuvu.clipped = CLIP_not;
    // Measured from the start of his tile: a posX of 1000 becomes 896 on the left and 1024 on the
    // right.
    zuvu.posX = u16((zuvu.posX & ~255) + (left ? 128 : 256));
    zuvu.posY = u16(top);
    zuvu.velY = zuvu.deltaPosY = 0;
    CK_SetAction2(zuvu, CK_ACTION("CK_ACT_zuvuHang1"));
}

}  // namespace vedezu
