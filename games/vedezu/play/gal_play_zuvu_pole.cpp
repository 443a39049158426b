// Zuvu on a pole. The speed is that of his pole actions; here is said which way he climbs (yDirection).
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Sideways, when he leaves a pole.
static int leaves(int xDirection) { return 8 * xDirection; }

// Both buttons are asked: if shot and jump come together, both presses are used and the jump's
// action replaces the shot's.
void GalPlay::CK_ZuvuPoleHandleInput(CK_object &zuvu) {
    const IN_ControlFrame &input = ck_inputFrame;
    if (input.xDirection) zuvu.xDirection = input.xDirection;
    if (_press(ck_zuvuState.shootIsPressed, ck_zuvuState.shootWasPressed))
        zuvu.currentAction = input.yDirection == IN_motion_Up     ? CK_ACTION("CK_ACT_zuvuPoleShootUp1")
                             : input.yDirection == IN_motion_Down ? CK_ACTION("CK_ACT_zuvuPoleShootDown1")
                                                                  : CK_ACTION("CK_ACT_zuvuPoleShoot1");
    if (_press(ck_zuvuState.jumpIsPressed, ck_zuvuState.jumpWasPressed)) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUJUMP"));
        zuvu.velX = int16_t(leaves(input.xDirection));
        zuvu.velY = -20;
        zuvu.clipped = CLIP_normal;
        ck_zuvuState.jumpTimer = 10;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuJump1");
        zuvu.yDirection = IN_motion_Down;
        // CK_ZuvuTryClimbPole refuses for 19 tics from here; otherwise a held up or down could put
        // him straight back on the pole.
        ck_zuvuState.poleGrabTime = SD_GetLastTimeCount();
    }
}

// Clipping is off on a pole and has to come back here, or he would fall through floors.
// poleGrabTime stays as it is, so unlike after a jump he may grab a pole at once.
void GalPlay::_falls_off_pole(CK_object &zuvu, int velX) {
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUFALL"));
    zuvu.currentAction = CK_ACTION("CK_ACT_zuvuFall1");
    ck_zuvuState.jumpTimer = 0;
    zuvu.velX = int16_t(velX);
    zuvu.velY = 0;
    zuvu.clipped = CLIP_normal;
}

void GalPlay::_climbs(CK_object &zuvu, int yDirection) {
    zuvu.yDirection = int16_t(yDirection);
    zuvu.currentAction = yDirection == IN_motion_Up     ? CK_ACTION("CK_ACT_zuvuPoleUp1")
                         : yDirection == IN_motion_Down ? CK_ACTION("CK_ACT_zuvuPoleDown1")
                                                        : CK_ACTION("CK_ACT_zuvuPoleSit");
}

void GalPlay::CK_ZuvuPoleSitThink(CK_object &zuvu) {
    const IN_ControlFrame &input = ck_inputFrame;
    if (input.yDirection) {
        _climbs(zuvu, input.yDirection);
        // Looks for the pole's end in this same frame, before he moves down.
        if (input.yDirection == IN_motion_Down) CK_ZuvuPoleDownThink(zuvu);
    } else if (input.xDirection && TI_ForeTop(CA_TileAtPos(zuvu.clipRects.tileXmid, zuvu.clipRects.tileY2 + 1, 1))) {
        _falls_off_pole(zuvu, 0);  // he steps off onto the floor
        zuvu.yDirection = IN_motion_Down;
    } else {
        CK_ZuvuPoleHandleInput(zuvu);
    }
}

void GalPlay::CK_ZuvuPoleUpThink(CK_object &zuvu) {
    const int way = ck_inputFrame.yDirection;
    if (!_is_pole(zuvu.clipRects.tileXmid, zuvu.clipRects.tileY1)) {  // it ends at his head
        ck_nextY = 0;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuPoleSit");
    } else if (way != IN_motion_Up) {
        _climbs(zuvu, way);
        // That think may have handled the buttons already. Line by line the call below is harmless
        // then, because _press doesn't grant a marked press twice.
        if (way == IN_motion_Down) CK_ZuvuPoleDownThink(zuvu);
    }
    CK_ZuvuPoleHandleInput(zuvu);
}

void GalPlay::CK_ZuvuPoleDownThink(CK_object &zuvu) {
    // Measured 64 units above his feet, so they may hang a little past the end: with feet at 2600,
    // in row 10, it is 2536 that counts, still in row 9.
    if (!_is_pole(zuvu.clipRects.tileXmid, RF_UnitToTile(zuvu.clipRects.unitY2 - 64))) {  // it ends below him
        _falls_off_pole(zuvu, leaves(ck_inputFrame.xDirection));
        zuvu.clipRects.tileY2 = u16(zuvu.clipRects.tileY2 - 1);
        return;
    }
    if (ck_inputFrame.yDirection != IN_motion_Down) _climbs(zuvu, ck_inputFrame.yDirection);
    CK_ZuvuPoleHandleInput(zuvu);
}

// At its foot he stands on the floor.
void GalPlay::CK_ZuvuPoleDownDrawFunc(CK_object &zuvu) {
    CK_objPhysData &box = zuvu.clipRects;
    if (TI_ForeTop(CA_TileAtPos(box.tileXmid, box.tileY2, 1)) == 1) {
        // Sets his feet one unit above the floor tile: 2600 & 255 is 40, so he moves by -41 to
        // 2559, the last unit of row 9. Place, box and row must change together, or the next
        // collision check would start from feet inside the floor.
        const int up = -(box.unitY2 & 255) - 1;
        zuvu.posY = u16(zuvu.posY + up);
        box.unitY2 = u16(box.unitY2 + up);
        box.tileY2 = u16(box.tileY2 - 1);
        zuvu.clipped = CLIP_normal;
        CK_SetAction2(zuvu, CK_ACTION("CK_ACT_zuvuLookDown1"));
    }
    draw_object(zuvu);
}

}  // namespace vedezu
