// Actions change, speeds grow tic by tic, and things push each other.
#include <algorithm>
#include <utility>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// Switches objects to other actions, moves what is pushed out of the thing that pushes it, and
// turns speeds into this frame's step. The speed methods add to ck_nextX and ck_nextY, and a
// physics update later makes that step. Changes of action and pushes overwrite these shared values
// and call the update themselves, so a step gathered before them is lost. Pushes compare the
// deltas of both objects, which must therefore already hold this frame's movement. A sprite number
// of 65535 is worn as 0, no sprite.
void GalAct::_wear(CK_object &obj, int chunk) { obj.gfxChunk = u16(chunk) == 65535 ? 0 : u16(chunk); }

void GalAct::_begin(CK_object &obj, const CK_action *action) {
    // The message names the action that led here, so currentAction must not be replaced before
    // this test.
    if (!action)  // somebody's `next`
        Quit("action missing: what follows " + (obj.currentAction ? obj.currentAction->name : "no action"));
    obj.currentAction = action;
}

// The new sprite may have another hit box: the object is seated with it first, and only then meets the tiles.
void GalAct::CK_SetAction(CK_object &obj, const CK_action *action) {
    _begin(obj, action);
    // Facing right without a chunkRight falls back to chunkLeft; an action with neither keeps the
    // sprite.
    if (action->chunkRight && obj.xDirection > 0) {
        _wear(obj, action->chunkRight);
    } else if (action->chunkLeft) {
        _wear(obj, action->chunkLeft);
    }
    ck_nextX = ck_nextY = 0;
    const int16_t clipped = std::exchange(obj.clipped, CLIP_not);
    CK_PhysUpdateNormalObj(obj);
    obj.clipped = clipped;
    // This path quits for a type that has no entry in the table of CK_PhysFullClipToWalls.
    if (clipped == CLIP_simple) CK_PhysFullClipToWalls(obj);
    if (clipped == CLIP_normal) CK_PhysUpdateNormalObj(obj);
}

void GalAct::CK_SetAction2(CK_object &obj, const CK_action *action) {
    _begin(obj, action);
    obj.actionTimer = 0;
    // Unlike in CK_SetAction, an action without a chunkRight keeps the old sprite, even if it has
    // a chunkLeft.
    if (action->chunkRight) _wear(obj, obj.xDirection > 0 ? action->chunkRight : action->chunkLeft);
    obj.visible = true;
    ck_nextX = ck_nextY = 0;
    // The update would clear topTI, and a creature standing on an object would lose its footing.
    if (obj.topTI != ON_AN_OBJECT) CK_PhysUpdateNormalObj(obj);
}

// An overlap counts as a push when it came about in this frame: no deeper than the two have moved towards each other.
void GalAct::CK_PhysPushX(CK_object &pushee, CK_object &pusher) {
    const int moved = s16(pusher.deltaPosX - pushee.deltaPosX);
    const int to_right = s16(pusher.clipRects.unitX2 - pushee.clipRects.unitX1),
              to_left = s16(pushee.clipRects.unitX2 - pusher.clipRects.unitX1);
    // If the pusher went 32 right and the pushee 8 left, moved is 40: an overlap of 24 pushes it
    // 24 to the right, one of 60 is left alone.
    if (to_right > 0 && to_right <= moved) {
        ck_nextX = s16(to_right);
        CK_PhysUpdateNormalObj(pushee);
        // Set after the update, which clears the four contact fields. They name the side of the
        // other thing that is touched: here the pusher's right one.
        pushee.rightTI = 1;
    } else if (to_left > 0 && to_left <= -moved) {
        ck_nextX = s16(-to_left);
        CK_PhysUpdateNormalObj(pushee);
        pushee.leftTI = 1;
    }
}

void GalAct::CK_PhysPushY(CK_object &pushee, CK_object &pusher) {
    const int moved = s16(pushee.deltaPosY - pusher.deltaPosY);
    const int up = s16(pushee.clipRects.unitY2 - pusher.clipRects.unitY1);
    // An overlap of 0 counts, so that a passenger standing exactly on top stays attached from
    // frame to frame.
    if (up < 0 || up > moved) return;
    if (&pushee == ck_zuvuObj) ck_zuvuState.platform = &pusher;
    ck_nextY = s16(-up);
    // Sticking to the ground is switched off, as it would replace the ck_nextY just set.
    CK_PhysUpdateNormalObj(pushee, false);
    // With a ceiling touched overhead, it does not count as standing on the pusher.
    if (!pushee.bottomTI) pushee.topTI = ON_AN_OBJECT;
}

// Treats the platform as solid on all sides, the left and right ones first, and only one of them
// acts in a call. squish kills Zuvu whoever the passenger is, so it is meant to be true for him
// alone.
void GalAct::CK_PhysPushXY(CK_object &passenger, CK_object &platform, bool squish) {
    const CK_objPhysData &box = passenger.clipRects, &solid = platform.clipRects;
    const int moved = s16(platform.deltaPosX - passenger.deltaPosX);
    const int to_right = s16(solid.unitX2 - box.unitX1), to_left = s16(box.unitX2 - solid.unitX1);
    ck_nextX = ck_nextY = 0;
    // The extra 1 still catches an overlap of one unit when neither has moved sideways.
    if (to_right > 0 && to_right <= moved + 1) {
        ck_nextX = s16(to_right);
        passenger.velX = 0;
        CK_PhysUpdateSimpleObj(passenger);
        // Pushed right while touching something's left side, he is caught between the two.
        if (squish && passenger.leftTI) CK_KillZuvu();
        passenger.rightTI = 1;
        return;
    }
    if (to_left > 0 && to_left <= -moved + 1) {
        ck_nextX = s16(-to_left);
        passenger.velX = 0;
        CK_PhysUpdateSimpleObj(passenger);
        if (squish && passenger.rightTI) CK_KillZuvu();
        passenger.leftTI = 1;
        return;
    }

    const int fallen = s16(passenger.deltaPosY - platform.deltaPosY);
    const int up = s16(box.unitY2 - solid.unitY1), down = s16(solid.unitY2 - box.unitY1);
    if (up >= 0 && up <= fallen) {
        if (&passenger == ck_zuvuObj) ck_zuvuState.platform = &platform;
        ck_nextY = s16(-up);
        CK_PhysUpdateSimpleObj(passenger);
        if (squish && passenger.bottomTI) CK_KillZuvu();
        if (!passenger.bottomTI) passenger.topTI = ON_AN_OBJECT;
    } else if (down >= 0 && down <= fallen) {  // only what falls out of it below, not what jumps against it
        ck_nextY = s16(down);
        CK_PhysUpdateNormalObj(passenger);
        if (squish && passenger.topTI) CK_KillZuvu();
        passenger.bottomTI = ON_AN_OBJECT;
    }
}

// The limits at the right and bottom take in one column and row more than the screen's size, which
// show when the scroll is not on a tile's edge.
bool GalAct::CK_ObjectVisible(const CK_object &obj) const {
    const int x = RF_UnitToTile(rf_scrollXUnit), y = RF_UnitToTile(rf_scrollYUnit);
    const CK_objPhysData &box = obj.clipRects;
    return box.tileX2 >= x && box.tileY2 >= y && box.tileX1 <= x + RF_SCREEN_WIDTH_TILES &&
           box.tileY1 <= y + RF_SCREEN_HEIGHT_TILES;
}

void GalAct::CK_PhysGravityHigh(CK_object &obj) { frame().fall(obj.velY, ck_nextY, 4, FASTEST_FALL); }

void GalAct::CK_PhysGravityMid(CK_object &obj) { frame().fall(obj.velY, ck_nextY, 3, FASTEST_FALL); }

// It pulls on tic 0 alone, the first one of a level; after that things keep their speed. Demos rely on it.
void GalAct::CK_PhysGravityLow(CK_object &obj) {
    frame().each([&](int32_t tic) {
        if (tic == 0) obj.velY = s16(std::min(obj.velY + 1, FASTEST_FALL));
        // The speed counts once a tic: 3 tics at speed 10 add 30 units.
        ck_nextY = s16(ck_nextY + obj.velY);
        return true;
    });
}

void GalAct::CK_PhysDampHorz(CK_object &obj) { frame().brake(obj.velX, ck_nextX); }

// Hands over xDirection as well, so that it can change with the speed; CK_PhysAccelHorz2 leaves it
// out.
void GalAct::CK_PhysAccelHorz(CK_object &obj, int accX, int velLimit) {
    frame().accelerate(obj.velX, ck_nextX, accX, velLimit, &obj.xDirection);
}

void GalAct::CK_PhysAccelHorz2(CK_object &obj, int accX, int velLimit) {
    frame().accelerate(obj.velX, ck_nextX, accX, velLimit);
}

void GalAct::CK_PhysAccelVert1(CK_object &obj, int accY, int velLimit) {
    frame().accelerate(obj.velY, ck_nextY, accY, velLimit);
}

}  // namespace vedezu
