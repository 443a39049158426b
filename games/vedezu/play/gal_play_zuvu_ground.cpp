// Zuvu on the ground: standing, running, looking up and down, reading.
//
// user1: tics that he has stood still, user2: how bored he is by now (0 to 3), user3: this step was heard.
// A button acts once a press: whoever uses it marks it (..WasPressed), and letting it go takes the mark away.
#include <algorithm>

#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Turns directions and button presses into Zuvu's next action while he has floor under him. The
// think functions read ck_inputFrame and ck_zuvuState, pick currentAction and leave this frame's
// movement in ck_nextX and ck_nextY. Standing and looking up hand new input to
// CK_HandleInputOnGround, which passes sideways input on to the running think. The draw functions
// work from the other end: they look at topTI, the floor he touches, and let him fall, die or
// drift on a belt before he is drawn.
static constexpr int DEADLY_FLOOR = 8, BELT_RIGHT = 41, BELT_LEFT = 49;  // topTI; the first with any slope

// What slopes add to his running speed, by the slope.
static constexpr int ck_ZuvuRunXVels[] = {0, 0, 4, 4, 8, -4, -4, -8};

// Asking uses the press up: a caller should ask only when it will act on the answer, as nobody
// after it gets the same press.
bool GalPlay::_press(bool is_pressed, bool &was_pressed) {
    if (!is_pressed || was_pressed) return false;
    return was_pressed = true;
}

bool GalPlay::_shoots_on_ground(CK_object &zuvu) {
    if (!_press(ck_zuvuState.shootIsPressed, ck_zuvuState.shootWasPressed)) return false;
    zuvu.currentAction =
        ck_inputFrame.yDirection == IN_motion_Up ? CK_ACTION("CK_ACT_zuvuShootUp1") : CK_ACTION("CK_ACT_zuvuShoot1");
    return true;
}

// `velX`: how fast he was, here and below.
bool GalPlay::_jumps(CK_object &zuvu, int velX) {
    if (!_press(ck_zuvuState.jumpIsPressed, ck_zuvuState.jumpWasPressed)) return false;
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUJUMP"));
    zuvu.velX = int16_t(velX);
    zuvu.velY = -40;
    ck_nextY = 0;
    ck_zuvuState.jumpTimer = 18;
    zuvu.currentAction = CK_ACTION("CK_ACT_zuvuJump1");
    return true;
}

// Unlike _jumps it leaves ck_nextY alone, so a caller that wants no more movement in this frame
// clears that itself.
bool GalPlay::_takes_pogo(CK_object &zuvu, int velX) {
    if (!_press(ck_zuvuState.pogoIsPressed, ck_zuvuState.pogoWasPressed)) return false;
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUJUMP"));
    zuvu.velX = int16_t(velX);
    zuvu.velY = -48;
    ck_zuvuState.jumpTimer = 24;
    zuvu.currentAction = CK_ACTION("CK_ACT_zuvuPogo1");
    return true;
}

// Tries things by rank: running, shooting, jumping, pogo, pole, looking. It calls the running
// think only with a sideways direction, and that calls back only without one, so the two can't go
// round in circles.
void GalPlay::CK_HandleInputOnGround(CK_object &zuvu) {
    const IN_ControlFrame &input = ck_inputFrame;
    if (ck_currentEpisode_ep == EP_CK5 && zuvu.topTI == ON_AN_OBJECT)
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuRidePlatform");
    if (input.xDirection) {
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuRun1");
        CK_ZuvuRunningThink(zuvu);
        // Must follow the think, which may have swapped the run for another action, whose velX
        // then counts. What the think put into ck_nextX is replaced, the slope's share included.
        // With a velX of 24 and 2 tics, running left gives -1 * 24 * 2 / 4 = -12.
        ck_nextX = s16(input.xDirection * zuvu.currentAction->velX * SD_GetSpriteSync() / 4);
        return;
    }
    // A shot ends the choice before jump is asked, so a jump pressed with it stays unmarked and
    // can still act later.
    if (_shoots_on_ground(zuvu) || _jumps(zuvu, 0)) return;
    if (_takes_pogo(zuvu, 0)) {
        ck_nextY = 0;
        return;
    }
    if (!input.yDirection || CK_ZuvuTryClimbPole(zuvu)) return;
    // Up goes to a switch or door first. CK_ZuvuPressUp sets zuvuSliding, and while that is set he
    // only looks up instead of trying again.
    if (input.yDirection == IN_motion_Down)
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuLookDown1");
    else if (ck_zuvuState.zuvuSliding || !CK_ZuvuPressUp(zuvu))
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuLookUp1");
}

void GalPlay::CK_ZuvuRunningThink(CK_object &zuvu) {
    const IN_ControlFrame &input = ck_inputFrame;
    if (!input.xDirection) {
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStanding");
        CK_HandleInputOnGround(zuvu);
        return;
    }
    zuvu.xDirection = input.xDirection;
    if (input.yDirection && CK_ZuvuTryClimbPole(zuvu)) return;
    if (input.yDirection == IN_motion_Up && (ck_zuvuState.zuvuSliding || CK_ZuvuPressUp(zuvu))) return;
    if (_shoots_on_ground(zuvu)) return;
    const int velX = zuvu.xDirection * 16;
    if (_jumps(zuvu, velX)) ck_nextX = 0;  // a pogo stick taken in the same moment wins
    if (_takes_pogo(zuvu, velX)) {
        ck_nextX = 0;
        return;
    }
    // The sign is that of the map, not of his facing: slope 4 in 3 tics adds 8 * 3 = 24, which
    // speeds him to the right and slows him to the left.
    ck_nextX = s16(ck_nextX + ck_ZuvuRunXVels[zuvu.topTI & SLOPEMASK] * SD_GetSpriteSync());

    const int picture = zuvu.currentAction->chunkLeft;
    const auto shows = [picture](const CK_action *step) { return picture == step->chunkLeft; };
    // A step lasts longer than one think, so user3 keeps its sound from starting again until the
    // silent steps 2 and 4 clear it. The left picture merely identifies the step, whichever way he
    // faces.
    if (!zuvu.user3 && shows(CK_ACTION("CK_ACT_zuvuRun1"))) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUWALK0"));
        zuvu.user3 = 1;
    } else if (!zuvu.user3 && shows(CK_ACTION("CK_ACT_zuvuRun3"))) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUWALK1"));
        zuvu.user3 = 1;
    } else if (shows(CK_ACTION("CK_ACT_zuvuRun2")) || shows(CK_ACTION("CK_ACT_zuvuRun4"))) {
        zuvu.user3 = 0;
    }
}

void GalPlay::CK_ZuvuStandingThink(CK_object &zuvu) {
    const CK_zuvuState &buttons = ck_zuvuState;
    if (ck_currentEpisode_ep == EP_CK5 && zuvu.topTI == ON_AN_OBJECT)
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuRidePlatform");
    // Held buttons count even if their press is used up, so holding one keeps him from getting
    // bored. Standing is set first because it is what remains when CK_HandleInputOnGround finds
    // nothing new to do.
    if (ck_inputFrame.xDirection || ck_inputFrame.yDirection || buttons.jumpIsPressed || buttons.pogoIsPressed ||
        buttons.shootIsPressed) {
        zuvu.user1 = zuvu.user2 = 0;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStanding");
        CK_HandleInputOnGround(zuvu);
        return;
    }
    if ((zuvu.topTI & ~SLOPEMASK) != (ON_AN_OBJECT & ~SLOPEMASK))  // riding isn't boring
        zuvu.user1 = s16(zuvu.user1 + SD_GetSpriteSync());
    const auto gets_bored = [&zuvu](const CK_action *action) {
        ++zuvu.user2;
        zuvu.user1 = 0;
        zuvu.currentAction = action;
    };
    // user1 starts over at each stage, so the waits add up: more than 200 tics, then more than
    // 300, then more than 700. At 2 tics a frame the first comes in frame 101, with 202. Once
    // user2 is 3 no case fits until input resets it.
    if (zuvu.user2 == 0 && zuvu.user1 > 200) {
        gets_bored(CK_ACTION("CK_ACT_zuvuIdle"));
    } else if (zuvu.user2 == 1 && zuvu.user1 > 300) {
        const bool sees_moon = ck_currentEpisode_ep == EP_CK4 && ck_zuvuMoon == 1;
        // CK_ZuvuCheckSpecialTileInfo changes only 0 and 1, so a 2 outlasts it and this scene
        // doesn't come again by standing there.
        if (sees_moon) ck_zuvuMoon = 2;
        gets_bored(sees_moon ? CK_ACTION("CK_ACT_zuvuMoon1") : CK_ACTION("CK_ACT_zuvuBored1"));
    } else if (zuvu.user2 == 2 && zuvu.user1 > 700) {
        gets_bored(CK_ACTION("CK_ACT_zuvuOpenBook1"));
    }
}

void GalPlay::CK_ZuvuLookUpThink(CK_object &zuvu) {
    const CK_zuvuState &buttons = ck_zuvuState;
    if (ck_inputFrame.yDirection == IN_motion_Up && !ck_inputFrame.xDirection && !_jump_or_pogo() &&
        !buttons.shootIsPressed)
        return;
    zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStanding");
    CK_HandleInputOnGround(zuvu);
}

// A new press of one of the two, which nobody has used yet.
bool GalPlay::_jump_or_pogo() const {
    return (ck_zuvuState.jumpIsPressed && !ck_zuvuState.jumpWasPressed) ||
           (ck_zuvuState.pogoIsPressed && !ck_zuvuState.pogoWasPressed);
}

void GalPlay::CK_ZuvuLookDownThink(CK_object &zuvu) {
    // Slope 1 is flat floor. The press is used up even if the floor turns out to be solid, and
    // then he goes on looking down.
    if ((zuvu.topTI & SLOPEMASK) == 1 && _press(ck_zuvuState.jumpIsPressed, ck_zuvuState.jumpWasPressed)) {
        _drop_through_floor(zuvu);
        return;
    }
    if (ck_inputFrame.yDirection != IN_motion_Down || ck_inputFrame.xDirection || _jump_or_pogo())
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuLookDown4");
}

// ... unless the floor is more than a top.
void GalPlay::_drop_through_floor(CK_object &zuvu) {
    CK_objPhysData &box = zuvu.clipRects;
    for (const int y : {int(box.tileY2), box.tileY2 + 1}) {
        const int tile = CA_TileAtPos(box.tileXmid, y, 1);
        if (TI_ForeLeft(tile) || TI_ForeBottom(tile) || TI_ForeRight(tile)) return;
    }
    // At least 64 units, a quarter of a tile, to get his feet below the top: 2 tics give 64, 5
    // give 80. A platform's own movement is added, so its pointer may be cleared only afterwards.
    int down = std::max(SD_GetSpriteSync(), 4) * 16;
    if (ck_zuvuState.platform) down += ck_zuvuState.platform->deltaPosY;
    ck_zuvuState.platform = nullptr;
    box.unitY2 = u16(box.unitY2 + down);
    zuvu.posY = u16(zuvu.posY + down);
    ck_nextX = ck_nextY = 0;
    zuvu.currentAction = CK_ACTION("CK_ACT_zuvuFall1");
    zuvu.velX = zuvu.velY = 0;
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUFALL"));
}

void GalPlay::CK_ZuvuReadThink(CK_object &zuvu) {
    if (ck_storeDemo) {  // nobody is watching in the shop
        ck_gameState.levelState = LS_AbortGame;
        IN_ClearKeysDown();
    }
    if (ck_inputFrame.xDirection || ck_zuvuState.jumpIsPressed || ck_zuvuState.pogoIsPressed) {
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStowBook1");
        // Without this user2 would stay at 3, where no stage of boredom matches any more.
        zuvu.user1 = zuvu.user2 = 0;
    }
}

// The ground under him is gone, kills, or moves.
void GalPlay::_feel_ground(CK_object &zuvu) {
    if (!zuvu.topTI) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUFALL"));
        zuvu.velX = int16_t(zuvu.xDirection * 8);
        zuvu.velY = 0;
        CK_SetAction2(zuvu, CK_ACTION("CK_ACT_zuvuFall1"));
        ck_zuvuState.jumpTimer = 0;
    } else if ((zuvu.topTI & ~SLOPEMASK) == DEADLY_FLOOR) {
        CK_KillZuvu();
    } else if (zuvu.topTI == BELT_RIGHT || zuvu.topTI == BELT_LEFT) {
        // Thinking is over by now, so the belt has to move him by a physics update of its own: 3
        // tics make 24 units.
        ck_nextX = s16(SD_GetSpriteSync() * (zuvu.topTI == BELT_RIGHT ? 8 : -8));
        ck_nextY = 0;
        CK_PhysUpdateNormalObj(zuvu);
    }
}

void GalPlay::CK_ZuvuDrawFunc(CK_object &zuvu) {
    if (zuvu.topTI == BELT_RIGHT || zuvu.topTI == BELT_LEFT) zuvu.user1 = 0;  // nor is a belt boring
    _feel_ground(zuvu);
    draw_object(zuvu);
}

void GalPlay::CK_ZuvuRunDrawFunc(CK_object &zuvu) {
    // Noted beforehand, because _feel_ground can move him or change his action.
    const bool on_ground = zuvu.topTI;  // else he falls: a wall holds nobody in the air
    _feel_ground(zuvu);
    if (on_ground && _faces_wall(zuvu)) {
        zuvu.actionTimer = 0;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStanding");
        // Setting currentAction doesn't change the picture, so without this the running one would
        // be drawn once more.
        zuvu.gfxChunk =
            u16(zuvu.xDirection == IN_motion_Left ? zuvu.currentAction->chunkLeft : zuvu.currentAction->chunkRight);
    }
    draw_object(zuvu);
}

// The edges are those of the tile he meets: going left he runs into its right side, going right
// into its left.
bool GalPlay::_faces_wall(const CK_object &zuvu) {
    return (zuvu.xDirection == IN_motion_Left && zuvu.rightTI) || (zuvu.xDirection == IN_motion_Right && zuvu.leftTI);
}

}  // namespace vedezu
