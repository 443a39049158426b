// An object makes the step that its thinks have asked for.
#include <algorithm>
#include <cstdlib>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// Carries out the step in ck_nextX and ck_nextY: moves the object, rebuilds its hit box, lets
// tiles correct the position and notes the sides touched in the four TI fields. What is left of
// the step after that is added to deltaPosX and deltaPosY, which the push methods compare. The
// normal update limits the step and can hold an object to the ground, the simple one does neither,
// and CK_PhysFullClipToWalls tests a box of fixed size. The first and the last also change the
// shared step itself when they clamp it.
static constexpr int FASTEST = 239;  // units in one frame: less than a tile, so that nothing passes through a wall

// Shifts position and box together and asks no tile about it, so the same call with the sign
// turned undoes it. CK_PhysFullClipToWalls uses this to try one axis at a time.
void GalAct::CK_PhysUpdateX(CK_object &obj, int deltaUnitX) {
    CK_objPhysData &box = obj.clipRects;
    obj.posX = u16(obj.posX + deltaUnitX);
    box.unitX1 = u16(box.unitX1 + deltaUnitX);
    box.unitX2 = u16(box.unitX2 + deltaUnitX);
    box.tileX1 = u16(RF_UnitToTile(box.unitX1));
    box.tileX2 = u16(RF_UnitToTile(box.unitX2));
    if (ck_currentEpisode_ep == EP_CK6) box.unitXmid = u16(box.unitXmid + deltaUnitX);  // elsewhere it stays behind
}

void GalAct::CK_PhysUpdateY(CK_object &obj, int deltaUnitY) {
    CK_objPhysData &box = obj.clipRects;
    obj.posY = u16(obj.posY + deltaUnitY);
    box.unitY1 = u16(box.unitY1 + deltaUnitY);
    box.unitY2 = u16(box.unitY2 + deltaUnitY);
    box.tileY1 = u16(RF_UnitToTile(box.unitY1));
    box.tileY2 = u16(RF_UnitToTile(box.unitY2));
}

void GalAct::CK_PhysUpdateNormalObj(CK_object &obj, bool may_stick) {
    const uint16_t oldX = obj.posX, oldY = obj.posY;
    bool feels_for_ground = false;
    if (may_stick && obj.currentAction && obj.currentAction->stickToGround) {
        feels_for_ground = obj.topTI != ON_AN_OBJECT;
        // A step of 40 sideways feels 56 units down, enough to stay on ground that falls as
        // steeply as it goes along. On an object the reach is a fixed 145.
        ck_nextY = s16(feels_for_ground ? std::abs(ck_nextX) + 16 : 145);
    }
    ck_nextX = std::clamp<int16_t>(ck_nextX, -FASTEST, FASTEST);
    // Downwards 255 is allowed, still one less than a tile.
    ck_nextY = std::clamp<int16_t>(ck_nextY, -FASTEST, 255);
    obj.posX = u16(obj.posX + ck_nextX);
    obj.posY = u16(obj.posY + ck_nextY);
    obj.visible = true;
    // Without a sprite there is no hit box to test: the object moves freely, and neither its
    // contacts nor its deltas change.
    if (!obj.gfxChunk) return;

    // The old box must be kept before the new one replaces it, as the clipping works with the
    // difference between them.
    CK_SetOldClipRects(obj);
    CK_ResetClipRects(obj);
    obj.topTI = obj.rightTI = obj.bottomTI = obj.leftTI = 0;
    if (obj.clipped != CLIP_not) {
        CK_SetDeltaClipRects(obj);
        CK_PhysClipVert(obj);
        const bool zuvu = &obj == ck_zuvuObj, zuvu6 = ck_currentEpisode_ep == EP_CK6;
        // The additional tests up and down are for Zuvu alone, and only where the general clipping
        // found nothing. ck_zuvuIgnoreVertClip turns them off in Zuvu 6 only.
        if (zuvu && !(zuvu6 && ck_zuvuIgnoreVertClip)) {
            if (!obj.topTI && ck_deltaRects.unitY2 > 0) CK_PhysZuvuClipDown(obj);
            if (!obj.bottomTI && ck_deltaRects.unitY1 < 0) CK_PhysZuvuClipUp(obj);
        }
        CK_PhysClipHorz(obj);
        // A sloping floor and a wall met in the same step.
        const bool wall_at_slope = (obj.topTI & SLOPEMASK) > 1 && (obj.rightTI || obj.leftTI);
        if (zuvu && zuvu6 && wall_at_slope && _stand_on_slope_again(obj)) return;  // which no delta tells of
    }
    if (feels_for_ground && !obj.topTI) {  // none within reach: it goes straight on
        obj.posX = u16(oldX + ck_nextX);
        obj.posY = oldY;
        CK_ResetClipRects(obj);
    }
    // Added up, not set, because an object may be updated several times in a frame. Only the way
    // really gone counts: a step of 100 that a wall cuts to 60 adds 60.
    obj.deltaPosX = s16(obj.deltaPosX + obj.posX - oldX);
    obj.deltaPosY = s16(obj.deltaPosY + obj.posY - oldY);
}

// Takes the step unclamped and does not itself clear the contact fields, so CK_PhysPushXY can use
// it without the ground pull replacing its ck_nextY.
void GalAct::CK_PhysUpdateSimpleObj(CK_object &obj) {
    const uint16_t oldX = obj.posX, oldY = obj.posY;
    obj.posX = u16(obj.posX + ck_nextX);
    obj.posY = u16(obj.posY + ck_nextY);
    obj.visible = true;
    if (!obj.gfxChunk) return;

    CK_SetOldClipRects(obj);
    CK_ResetClipRects(obj);
    if (obj.clipped != CLIP_not) {
        CK_SetDeltaClipRects(obj);
        CK_PhysClipVert(obj);
        CK_PhysClipHorz(obj);
    }
    obj.deltaPosX = s16(obj.deltaPosX + obj.posX - oldX);
    obj.deltaPosY = s16(obj.deltaPosY + obj.posY - oldY);
}

// For what flies and swims: a box of its own size, whatever its sprite shows, stops at any solid edge.
void GalAct::CK_PhysFullClipToWalls(CK_object &obj) {
    static constexpr struct {
        int episode, type, width, height;
    } BOXES[] = {
        {EP_CK4, CT4_Schoolfish, 256, 128}, {EP_CK4, CT4_Gulpfish, 1408, 1024}, {EP_CK4, CT4_Bird, 1024, 512},
        {EP_CK4, CT_Player, 640, 384},  // swimming
        {EP_CK5, CT5_SliceStar, 512, 512},  {EP_CK5, CT5_Sphereful, 512, 512},  {EP_CK6, CT6_Blorb, 512, 512},
    };
    const auto *size = std::ranges::find_if(
        BOXES, [&](const auto &entry) { return entry.episode == ck_currentEpisode_ep && entry.type == obj.type; });
    // Each type that clips this way needs a row for its episode, or the game quits here.
    if (size == std::end(BOXES)) Quit("FullClipToWalls: Bad obclass");

    const uint16_t oldX = obj.posX, oldY = obj.posY;
    ck_nextX = std::clamp<int16_t>(ck_nextX, -FASTEST, FASTEST);
    ck_nextY = std::clamp<int16_t>(ck_nextY, -FASTEST, FASTEST);
    obj.posX = u16(obj.posX + ck_nextX);
    obj.posY = u16(obj.posY + ck_nextY);
    obj.visible = true;
    CK_objPhysData &box = obj.clipRects;
    box.unitX1 = obj.posX, box.unitX2 = u16(obj.posX + size->width);
    box.unitY1 = obj.posY, box.unitY2 = u16(obj.posY + size->height);
    box.tileX1 = u16(RF_UnitToTile(box.unitX1)), box.tileX2 = u16(RF_UnitToTile(box.unitX2));
    box.tileY1 = u16(RF_UnitToTile(box.unitY1)), box.tileY2 = u16(RF_UnitToTile(box.unitY2));
    obj.topTI = obj.rightTI = obj.bottomTI = obj.leftTI = 0;

    // First the sideways part is taken back. If that frees the box, a wall was met; if not, that
    // part is restored and the vertical one is taken back, and both go if it is still stuck. A
    // step of 30 right and 20 down onto a floor thus keeps the 30, loses the 20 and sets topTI.
    if (!CK_NotStuckInWall(obj)) {
        // Going right, it meets a wall's left side, hence leftTI.
        const auto meets_wall = [&] { (ck_nextX > 0 ? obj.leftTI : obj.rightTI) = 1; };
        CK_PhysUpdateX(obj, -ck_nextX);
        if (CK_NotStuckInWall(obj)) {
            meets_wall();
        } else {
            (ck_nextY > 0 ? obj.topTI : obj.bottomTI) = 1;
            CK_PhysUpdateX(obj, ck_nextX);
            CK_PhysUpdateY(obj, -ck_nextY);
            if (!CK_NotStuckInWall(obj)) CK_PhysUpdateX(obj, -ck_nextX), meets_wall();
        }
    }
    obj.deltaPosX = s16(obj.deltaPosX + obj.posX - oldX);
    obj.deltaPosY = s16(obj.deltaPosY + obj.posY - oldY);

    const CK_objPhysData fixed = box;  // its tiles stay those of the fixed box, for waking and sleeping
    // The edges in units come from the sprite again, and those are what the push methods compare.
    CK_ResetClipRects(obj);
    box.tileX1 = fixed.tileX1, box.tileY1 = fixed.tileY1, box.tileX2 = fixed.tileX2, box.tileY2 = fixed.tileY2;
    box.tileXmid = fixed.tileXmid;
}

}  // namespace vedezu
