// Zuvu under water, in his wetsuit. A press of jump is a stroke.
//
// His user4: tics since the last bubble.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// Turns steering and presses of jump into the swimmer's speed, and lets out his bubbles. The plain
// swimming routine brakes him on every eighth tic, while the stroke routine keeps his speed and
// alternates two actions. Both add their way to ck_nextX and ck_nextY and do not touch his place.
// The draw routine then clears the speed that ran into a wall, floor or ceiling, so the next frame
// starts without it.
static constexpr int STROKE = 18, SINKING = 4;  // units by tic

void GalZuvu4::CK4_SpawnScubaZuvu(int tileX, int tileY) {
    CK_object &zuvu = *ck_zuvuObj;
    zuvu.type = CT_Player;
    zuvu.active = OBJ_ALWAYS_ACTIVE;
    zuvu.zLayer = 1;
    zuvu.posX = u16(RF_TileToUnit(tileX));
    zuvu.posY = u16(RF_TileToUnit(tileY));
    zuvu.xDirection = IN_motion_Right;
    zuvu.yDirection = IN_motion_Down;
    zuvu.clipped = cheat_noClip ? CLIP_not : CLIP_simple;
    CK_SetAction(zuvu, CK_ACTION("CK4_ACT_ZuvuSwim0"));
}

// The water brakes whoever is faster than `rest`, hardest at first, and speeds up who is slower.
static int drag(int speed, int rest) { return speed > 12 ? -3 : speed > rest ? -1 : speed > -12 ? 1 : 3; }

void GalZuvu4::CK4_ZuvuSwim(CK_object &zuvu) {
    const bool went_left = zuvu.velX < 0, rose = zuvu.velY < SINKING;
    const int aside = ck_inputFrame.xDirection, down = ck_inputFrame.yDirection;
    _breathe(zuvu);
    if (_press(ck_zuvuState.jumpIsPressed, ck_zuvuState.jumpWasPressed)) {
        // The stroke replaces the old speed, and a direction that is not held keeps what it had.
        if (aside) zuvu.velX = int16_t(STROKE * aside);
        if (down) zuvu.velY = int16_t(STROKE * down);
        if (zuvu.currentAction->next) zuvu.currentAction = zuvu.currentAction->next;
    }
    if (aside) zuvu.xDirection = int16_t(aside);

    const int32_t end = SD_GetLastTimeCount();
    // Braking goes by the game's clock and not by frames: with 5 tics ending at 42, only tic 40
    // brakes.
    for (int32_t tic = end - SD_GetSpriteSync(); tic < end; ++tic) {
        if (tic % 8 == 0) {
            // Steering right settles between 12 and 13: 12 gains 2 - 1, 13 loses 3 - 2. Let go
            // after a stroke, 18 falls to 15, 12, 11.
            zuvu.velX = s16(zuvu.velX + drag(zuvu.velX, 0) + 2 * aside);
            if (!aside && (zuvu.velX < 0) != went_left) zuvu.velX = 0;
            zuvu.velY = s16(zuvu.velY + drag(zuvu.velY, SINKING) + 2 * down);
            if (!down && zuvu.velY > SINKING && rose) zuvu.velY = 0;
        }
        ck_nextX = s16(ck_nextX + zuvu.velX);
        ck_nextY = s16(ck_nextY + zuvu.velY);
    }
}

// During a stroke nothing brakes him; another press begins the next one.
void GalZuvu4::CK4_ZuvuSwimFast(CK_object &zuvu) {
    const int aside = ck_inputFrame.xDirection, down = ck_inputFrame.yDirection, tics = SD_GetSpriteSync();
    _breathe(zuvu);
    if (_press(ck_zuvuState.jumpIsPressed, ck_zuvuState.jumpWasPressed)) {
        // Unlike in CK4_ZuvuSwim, a press without a sideways direction stops the sideways motion.
        zuvu.velX = int16_t(STROKE * aside);
        if (down) zuvu.velY = int16_t(STROKE * down);
        const CK_action *const first = CK_ACTION("CK4_ACT_ZuvuSwimFast0");
        zuvu.currentAction = zuvu.currentAction == first ? CK_ACTION("CK4_ACT_ZuvuSwimFast1") : first;
    }
    ck_nextX = s16(ck_nextX + zuvu.velX * tics);
    ck_nextY = s16(ck_nextY + zuvu.velY * tics);
    if (ck_nextX) zuvu.xDirection = ck_nextX > 0 ? IN_motion_Right : IN_motion_Left;
    // Sinking moves him but stays out of velY, or it would add up with each frame. A stroke up
    // makes 18 - 4 = 14 units a tic.
    ck_nextY = s16(ck_nextY + SINKING * tics);
}

void GalZuvu4::_breathe(CK_object &zuvu) {
    zuvu.user4 = s16(zuvu.user4 + SD_GetSpriteSync());
    // The surplus is dropped: frames of 5 tics give a bubble at 65, and the count restarts at 0.
    if (zuvu.user4 > 60) CK4_SpawnZuvuBubble(zuvu);
}

void GalZuvu4::CK4_SpawnZuvuBubble(CK_object &zuvu) {
    static constexpr Name BUBBLES[] = {"CK4_ACT_Bubble0", "CK4_ACT_Bubble1", "CK4_ACT_Bubble2", "CK4_ACT_Bubble3"};
    zuvu.user4 = 0;
    const int mouth = zuvu.xDirection == IN_motion_Right ? 384 : 0;
    CK_object &bubble = new_by_product(CT_Friendly, zuvu.posX + mouth, zuvu.posY, 3);
    bubble.clipped = CLIP_not;
    bubble.velX = 4;
    bubble.velY = -24;
    // Needs a roll below 256: 0 to 63 takes the first action, 192 to 255 the last.
    CK_SetAction(bubble, CK_ACTION(BUBBLES[US_RndT() / 64]));
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUBUBBLE"));
}

void GalZuvu4::CK4_ZuvuSwimCol(CK_object & /*zuvu*/, CK_object &other) {
    if (other.type == CT4_Item) _take_item(other);
    if (other.type == CT4_CouncilMember) ck_gameState.levelState = LS_CouncilRescued;
}

void GalZuvu4::CK4_ZuvuSwimDraw(CK_object &zuvu) {
    // topTI means a floor under him and bottomTI a ceiling, so each stops only the motion towards
    // it.
    if (zuvu.rightTI || zuvu.leftTI) zuvu.velX = 0;
    if ((zuvu.topTI && zuvu.velY > 0) || (zuvu.bottomTI && zuvu.velY < 0)) zuvu.velY = 0;
    draw_object(zuvu);
}

void GalZuvu4::add_swimmer_routines() {
    using Module = GalZuvu4;
    add_routines(
        {ROUTINE(CK4_ZuvuSwim), ROUTINE(CK4_ZuvuSwimFast), ROUTINE(CK4_ZuvuSwimDraw), ROUTINE(CK4_ZuvuSwimCol)});
}

}  // namespace vedezu
