// Zuvu 4's rogues: smirky, who steals what Zuvu wants, and mimrock, a stone that sneaks up behind his back.
#include <cstdlib>

#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// ---- Smirky. user1: searches without a way on, and walls met, since it teleported

void GalZuvu4::CK4_SpawnSmirky(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Smirky, CK_INT("CK4_SmirkySpawnYOffset", -384), 3);
    face_either_way(obj);
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Smirky0"));
}

// Up to an item, else forward, else back without turning, and after some tries away to another item.
void GalZuvu4::CK4_SmirkySearch(CK_object &obj) {
    const int tries = CK_INT("CK4_SmirkyTeleCycle", 2);
    // The jump is the usual outcome, so it is set first; the ways that end in a teleport replace
    // it.
    obj.currentAction = CK_ACTION("CK4_ACT_SmirkyJump0");
    // An item within reach comes before the count of tries, so it still jumps for one when its
    // tries are used up.
    if (_item_above(obj)) {
        obj.velX = int16_t(CK_INT("CK4_SmirkyJumpXVelocity", 0));
        obj.velY = int16_t(CK_INT("CK4_SmirkyJumpYVelocity", -48));
        return;
    }
    // CK4_SmirkyDraw adds to user1 at walls as well, so the count may already have reached or
    // passed the limit before this search adds anything.
    if (obj.user1 >= tries) {
        obj.currentAction = CK_ACTION("CK4_ACT_SmirkyTele0");
        return;
    }
    const bool goes_on = _footing_ahead(obj);
    // user1 grows only when there is no footing. With 2 tries, the first failure makes it 1 and
    // hops back; the second makes it 2 and teleports.
    if (!goes_on && ++obj.user1 == tries) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_SMIRKYTELE"));
        obj.currentAction = CK_ACTION("CK4_ACT_SmirkyTele0");
        return;
    }
    // A hop back turns only the speed: facing right at a ledge it gets a velX of -20 and still
    // faces right, so the next search looks the same way again.
    obj.velX = int16_t((goes_on ? obj.xDirection : -obj.xDirection) * CK_INT("CK4_SmirkyHopXVelocity", 20));
    obj.velY = int16_t(CK_INT("CK4_SmirkyHopYVelocity", -24));
}

bool GalZuvu4::_is_item_tile(int x, int y) const {
    // Only the low seven bits tell the kind of tile. The range relies on the order of the MF_
    // values, from MF_Points100 to MF_Stunner; MF_Centilife is tested by itself.
    const int kind = TI_ForeMisc(CA_TileAtPos(x, y, 1)) & 127;
    return kind == MF_Centilife || (kind >= MF_Points100 && kind <= MF_Stunner);
}

bool GalZuvu4::_item_above(const CK_object &obj) const {
    const int rows = CK_INT("CK4_SmirkyHeightInTiles", 3);
    const CK_objPhysData &box = obj.clipRects;
    // Items can be objects or tiles, so both are searched. An object must be active, overlap its
    // width, and have its underside above smirky's head by less than the given rows.
    for (const CK_object *other = ck_zuvuObj; other; other = other->next) {
        const CK_objPhysData &item = other->clipRects;
        if (other->type == CT4_Item && other->active == OBJ_ACTIVE && item.unitX2 > box.unitX1 &&
            item.unitX1 < box.unitX2 && item.unitY2 < box.unitY1 && item.unitY2 > box.unitY1 - RF_TileToUnit(rows))
            return true;
    }
    // The rows end just above its head: with tileY1 at 10 and 3 rows they are 7, 8 and 9. Item
    // tiles that it already touches are left to CK4_SmirkyCheckTiles.
    for (int y = box.tileY1 - rows; y < box.tileY1; ++y)
        for (int x = box.tileX1; x <= box.tileX2; ++x)
            if (_is_item_tile(x, y)) return true;
    return false;
}

bool GalZuvu4::_footing_ahead(const CK_object &obj) const {
    const CK_objPhysData &box = obj.clipRects;
    // It looks four tiles ahead of its middle, from two rows above the row of its feet to one
    // below. At tileXmid 20 and tileY2 30, facing left, that is column 16, rows 28 to 31; one tile
    // with a top is enough. Walls on the way aren't looked at; it finds them by running into them.
    const int x = box.tileXmid + 4 * obj.xDirection;
    for (int y = box.tileY2 - 2; y <= box.tileY2 + 1; ++y)
        if (TI_ForeTop(CA_TileAtPos(x, y, 1))) return true;
    return false;
}

// To the first item that there is; without any it is gone for good. Its action's row goes on with what follows.
void GalZuvu4::CK4_SmirkyTeleport(CK_object &obj) {
    // Its tries begin anew at the new place; otherwise the next search there without an item above
    // would send it away at once.
    obj.user1 = 0;
    for (const CK_object *item = ck_zuvuObj; item; item = item->next) {
        if (item->type != CT4_Item) continue;
        obj.posX = u16(item->posX + CK_INT("CK4_SmirkyTeleItemXOffset", -128));
        obj.posY = item->posY;
        return CK_SetAction(obj, CK_ACTION("CK4_ACT_SmirkyTele0"));
    }
    CK_RemoveObj(obj);
}

void GalZuvu4::CK4_SmirkyCol(CK_object &obj, CK_object &other) {
    if (other.type == CT4_Item) {
        // With its type changed, the item is no longer a goal for _item_above or
        // CK4_SmirkyTeleport, and can't be stolen a second time.
        other.type = CT_Friendly;
        other.zLayer = 3;
        CK_SetAction2(other, CK_ACTION("CK4_ACT_StolenItem0"));
        SD_PlaySound(CK_SOUNDNUM("SOUND_SMIRKYSTEAL"));
    } else if (other.type == CT_Stunner) {
        _stun_with_hop(obj, other, CK_ACTION("CK4_ACT_SmirkyStunned0"), CK_INT("CK4_SmirkyDeathHopYVelocity", -16));
    }
}

void GalZuvu4::CK4_SmirkyCheckTiles(CK_object &obj) {
    // This is a copy, so the loops keep their bounds whatever the calls inside them do.
    const CK_objPhysData box = obj.clipRects;
    for (int y = box.tileY1; y <= box.tileY2; ++y)
        for (int x = box.tileX1; x <= box.tileX2; ++x) {
            if (!_is_item_tile(x, y)) continue;
            // The tile has to go, or the next draw would find it again and make another puff.
            RF_ReplaceTile(0, 1, x, y);
            CK_object &puff = new_by_product(CT_Friendly, RF_TileToUnit(x), RF_TileToUnit(y), 3);
            puff.clipped = CLIP_not;
            CK_SetAction2(puff, CK_ACTION("CK4_ACT_StolenItem0"));
        }
}

void GalZuvu4::CK4_SmirkyDraw(CK_object &obj) {
    // The tiles are checked at each draw, so it also takes items that it passes in the middle of a
    // jump.
    CK4_SmirkyCheckTiles(obj);
    if (obj.topTI) CK_SetAction2(obj, CK_ACTION("CK4_ACT_Smirky0"));
    if (obj.leftTI || obj.rightTI) {
        // A wall counts as a failed try, too. Without speed it then comes down where it is, and
        // the next search starts in the new direction.
        ++obj.user1;
        obj.xDirection = int16_t(-obj.xDirection);
        obj.velX = 0;
    }
    if (obj.topTI) obj.velY = 0;
    draw_object(obj);
}

// ---- Mimrock

void GalZuvu4::CK4_SpawnMimrock(int tileX, int tileY) {
    CK_object &obj = new_creature(tileX, tileY, CT4_Mimrock, -CK_INT("CK4_MimrockSpawnYOffset", 208), 3);
    obj.xDirection = IN_motion_Right;
    CK_SetAction(obj, CK_ACTION("CK4_ACT_Mimrock0"));
}

void GalZuvu4::CK4_MimrockWait(CK_object &obj) {
    // Zuvu must be near enough in height but more than 768 units away to the side: it doesn't set
    // out when he is close.
    if (std::abs(_to_zuvus_feet(obj)) > CK_INT("CK4_MimrockWaitYRadius", 1280) ||
        std::abs(_to_zuvu_x(obj)) <= CK_INT("CK4_MimrockWaitXRadius", 768))
        return;
    const int to_zuvu = ck_zuvuObj->posX < obj.posX ? IN_motion_Left : IN_motion_Right;
    // If he faces the way that leads from it to him, his back is turned. With mimrock at 5000 and
    // Zuvu at 6000, it walks while he faces right and stays a stone while he faces left.
    if (ck_zuvuObj->xDirection != to_zuvu) return;  // he looks at it
    obj.xDirection = int16_t(to_zuvu);
    obj.currentAction = CK_ACTION("CK4_ACT_MimrockWalk0");
}

void GalZuvu4::CK4_MimrockCheckJump(CK_object &obj) {
    // It walks in the direction that CK4_MimrockWait gave it. Once Zuvu faces another way, or is
    // too far above or below, it is a stone again.
    if (std::abs(_to_zuvus_feet(obj)) > CK_INT("CK4_MimrockJumpYRadius", 1280) ||
        obj.xDirection != ck_zuvuObj->xDirection) {
        obj.currentAction = CK_ACTION("CK4_ACT_Mimrock0");
        return;
    }
    // It may set out from just over 768 units but leaps from anywhere below 1024, so a walk begun
    // at 900 can turn into a leap at the first check.
    if (std::abs(_to_zuvu_x(obj)) >= CK_INT("CK4_MimrockJumpXRadius", 1024)) return;
    obj.velX = int16_t(obj.xDirection * CK_INT("CK4_MimrockJumpXVelocity", 20));
    obj.velY = int16_t(CK_INT("CK4_MimrockJumpYVelocity", -40));
    // The upward step is set for this frame as well, so the leap starts at once: at -40 and two
    // tics it is -80.
    ck_nextY = s16(obj.velY * SD_GetSpriteSync());
    obj.currentAction = CK_ACTION("CK4_ACT_MimrockJump0");
}

void GalZuvu4::CK4_MimrockCol(CK_object &obj, CK_object &other) {
    if (other.type != CT_Stunner) return;
    _stun_with_hop(obj, other, CK_ACTION("CK4_ACT_MimrockStunned0"), CK_INT("CK4_MimrockDeathHopYVelocity", -16));
}

void GalZuvu4::CK4_MimrockAirCol(CK_object &obj, CK_object &other) {
    // Its touch kills only in actions that use this routine; CK4_MimrockCol ignores Zuvu, so he
    // can walk into the stone.
    if (other.type == CT_Player) return CK_KillZuvu();
    CK4_MimrockCol(obj, other);
}

// Walls at its left don't stop the leap, as ever.
void GalZuvu4::CK4_MimrockJumpDraw(CK_object &obj) {
    if (obj.topTI) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_MIMROCKJUMP"));
        obj.velY = int16_t(CK_INT("CK4_MimrockBounceYVelocity", -20));
        CK_SetAction2(obj, CK_ACTION("CK4_ACT_MimrockBounce0"));
    }
    if (obj.leftTI || obj.topTI) obj.velX = 0;
    if (obj.topTI || obj.bottomTI) obj.velY = 0;
    draw_object(obj);
}

void GalZuvu4::CK4_MimrockBounceDraw(CK_object &obj) {
    // This landing ends the attack. It goes back to the action it spawned with, the same one in
    // which CK4_MimrockCheckJump gives up.
    if (obj.topTI) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_MIMROCKJUMP"));
        CK_SetAction2(obj, CK_ACTION("CK4_ACT_Mimrock0"));
    }
    if (obj.leftTI || obj.rightTI) obj.velX = 0;
    if (obj.topTI) obj.velY = 0;
    draw_object(obj);
}

void GalZuvu4::add_rogue_routines() {
    using Module = GalZuvu4;
    // CK4_SmirkyCheckTiles has no entry, as it runs from CK4_SmirkyDraw.
    add_routines({
        ROUTINE(CK4_SmirkySearch),
        ROUTINE(CK4_SmirkyTeleport),
        ROUTINE(CK4_SmirkyCol),
        ROUTINE(CK4_SmirkyDraw),
        ROUTINE(CK4_MimrockWait),
        ROUTINE(CK4_MimrockCheckJump),
        ROUTINE(CK4_MimrockCol),
        ROUTINE(CK4_MimrockAirCol),
        ROUTINE(CK4_MimrockJumpDraw),
        ROUTINE(CK4_MimrockBounceDraw),
    });
}

}  // namespace vedezu
