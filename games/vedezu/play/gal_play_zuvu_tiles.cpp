// Zuvu and the level's special tiles: switches, doors, gem holders, poles; and platforms that carry him.
//
// The info plane tells what a switch, a door or a gem holder works on: the target's column in the high byte, its row in
// the low one. Zuvu slides to the right spot before it first (user1: the place, map units).
#include <algorithm>

#include "base/log.h"
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

static constexpr int KIND = 127;  // of TI_ForeMisc; bit 7 says that the tile hides sprites

// With a wall at its right the spot is a unit too far.
static bool is_at(const CK_object &zuvu, int spot) {
    return zuvu.posX == spot || (zuvu.posX + 1 == spot && zuvu.leftTI);
}

static bool is_door(int kind) { return kind == GalPlay::MF_Door || kind == GalPlay::MF_KeycardDoor; }

void GalPlay::CK_ZuvuCheckSpecialTileInfo(CK_object &zuvu) {
    if (ck_zuvuMoon == 1) ck_zuvuMoon = 0;
    const CK_objPhysData box = zuvu.clipRects;
    for (int y = box.tileY1; y <= box.tileY2; ++y)
        for (int x = box.tileX1; x <= box.tileX2; ++x) {
            const int kind = TI_ForeMisc(CA_TileAtPos(x, y, 1)) & KIND;
            if (kind == MF_Deadly) {
                CK_KillZuvu();
            } else if (kind == MF_Centilife) {
                CK_ZuvuGetTileCentilife(x, y);
            } else if (kind >= MF_KeyholderA && kind <= MF_KeyholderD) {
                if (y == box.tileY2) _meet_gem_holder(zuvu, x, kind - MF_KeyholderA);
                return;  // whatever else he touches waits for the next frame
            } else if (kind == MF_Moon) {
                if (ck_zuvuMoon == 0) ck_zuvuMoon = 1;
            } else if (kind >= MF_Points100 && kind <= MF_SecurityCard) {
                CK_ZuvuGetTileItem(x, y, kind - MF_Points100 + 4);
            }
        }
}

// Zuvu's feet are in the column of a gem holder.
void GalPlay::_meet_gem_holder(CK_object &zuvu, int tileX, int gem) {
    const CK_action *const place = CK_ACTION("CK_ACT_zuvuPlaceGem");
    int16_t &gems = ck_gameState.keyGems[size_t(gem)];
    if (!gems || !zuvu.topTI || zuvu.currentAction == place) return;
    const int spot = u16(RF_TileToUnit(tileX) - 64);
    if (is_at(zuvu, spot)) {
        --gems;
        CK_SetAction2(zuvu, place);
    } else {
        _slide_to(zuvu, spot);
    }
}

void GalPlay::_slide_to(CK_object &zuvu, int spot) {
    zuvu.user1 = s16(spot);
    zuvu.currentAction = CK_ACTION("CK_ACT_zuvuSlide");
}

bool GalPlay::CK_ZuvuPressUp(CK_object &zuvu) {
    const int x = zuvu.clipRects.tileXmid, y = zuvu.clipRects.tileY1;
    const auto kind_at = [&](int column) { return TI_ForeMisc(CA_TileAtPos(column, y, 1)); };
    const int kind = kind_at(x);
    const bool is_switch = kind == MF_SwitchOff || kind == MF_SwitchOn || kind == MF_BridgeSwitch;
    if (!is_switch && !is_door(kind)) return false;

    // Doors are two tiles wide, and he goes through their middle.
    const int spot = u16(is_switch ? RF_TileToUnit(x) - 64 : RF_TileToUnit(is_door(kind_at(x - 1)) ? x - 1 : x) + 96);
    ck_zuvuState.zuvuSliding = true;
    if (!is_at(zuvu, spot)) {
        _slide_to(zuvu, spot);
    } else if (is_switch) {
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuPressSwitch1");
    } else if (kind == MF_Door) {
        ck_invincibilityTimer = 110;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuEnterDoor0");
        zuvu.zLayer = 0;
        if (ck_currentEpisode_ep == EP_CK5 && CA_TileAtPos(x, y, 2) == 0) CK5_SpawnLightning();
    } else if (ck_gameState.ck5_securityCard()) {
        ck_gameState.ck5_securityCard() = 0;
        SD_PlaySound(CK_SOUNDNUM("SOUND_OPENSECURITYDOOR"));
        CK_object &door = CK_GetNewObj(false);  // it counts its place in tiles
        door.posX = u16(x - 2);
        door.posY = u16(zuvu.clipRects.tileY2 - 4);
        door.active = OBJ_ALWAYS_ACTIVE;
        door.type = CT_Friendly;
        CK_SetAction(door, CK_ACTION("CK_ACT_SecurityDoorOpen"));
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuEnterSecurityDoor");
        zuvu.zLayer = 0;
    } else {
        SD_PlaySound(CK_SOUNDNUM("SOUND_NEEDKEYCARD"));
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStanding");
        return false;
    }
    return true;
}

void GalPlay::CK_ZuvuSlide(CK_object &zuvu) {
    const int way = s16(zuvu.user1 - zuvu.posX), step = SD_GetSpriteSync() * 16;
    if ((way < 0 && zuvu.rightTI) || (way > 1 && zuvu.leftTI)) {  // he can't get there
        zuvu.user1 = 0;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStanding");
        return;
    }
    if (way < 0) {
        ck_nextX = s16(ck_nextX - step);
        if (ck_nextX > way) return;
    } else if (way > 0) {
        ck_nextX = s16(ck_nextX + step);
        if (ck_nextX < way) return;
    }
    // There. He still has to make this last step, so pressing up makes him slide once more, over no distance.
    ck_nextX = int16_t(way);
    zuvu.user1 = 0;
    if (!CK_ZuvuPressUp(zuvu)) zuvu.currentAction = CK_ACTION("CK_ACT_zuvuStanding");
}

void GalPlay::CK_ZuvuPressSwitchThink(CK_object &zuvu) {
    const int x = zuvu.clipRects.tileXmid, y = zuvu.clipRects.tileY1;
    const int target = CA_TileAtPos(x, y, 2), targetX = target >> 8, targetY = target & 255;
    const int tile = CA_TileAtPos(x, y, 1);
    RF_ReplaceTile(u16(tile + TI_ForeAnimTile(tile)), 1, x, y);
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUOUTOFAMMO"));

    if (TI_ForeMisc(tile) == MF_BridgeSwitch)
        _switch_bridge(targetX, targetY);
    else if (on_map(targetX, targetY))
        _switch_track(targetX, targetY);
}

// A bridge is two rows high; the lower one begins a column further left.
void GalPlay::_switch_bridge(int tileX, int tileY) {
    for (int row = 0; row < 2; ++row)
        for (int column = tileX - row; column < ca_mapWidth; ++column) {
            const int part = CA_TileAtPos(column, tileY + row, 1), step = TI_ForeAnimTile(part);
            if (!step) break;
            RF_ReplaceTile(u16(part + step), 1, column, tileY + row);
        }
}

// An arrow turns round; a place where platforms turn stops being one, or becomes one.
void GalPlay::_switch_track(int tileX, int tileY) {
    static constexpr int OPPOSITE[] = {2, 3, 0, 1, 6, 7, 4, 5};
    const int mark = CA_TileAtPos(tileX, tileY, 2), arrow = mark - INFO_ARROWS;
    CA_SetTileAtPos(tileX, tileY, 2, arrow >= 0 && arrow < 8 ? INFO_ARROWS + OPPOSITE[arrow] : mark ^ INFO_BLOCK);
}

void GalPlay::CK_ZuvuEnterDoor0(CK_object &) { SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUWALK0")); }

void GalPlay::CK_ZuvuEnterDoor1(CK_object &) { SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUWALK1")); }

void GalPlay::CK_ZuvuEnterDoor(CK_object &zuvu) {
    const int target = CA_TileAtPos(zuvu.clipRects.tileX1, zuvu.clipRects.tileY2, 2);
    if (ck_currentEpisode_ep == EP_CK5 && (target == 0 || target == 0xB1B1)) {
        ck_gameState.levelState = target ? LS_LevelComplete : LS_TeleportToDurura;
        zuvu.currentAction = CK_ACTION("CK_ACT_zuvuEnteredDoor");
        return;
    }
    zuvu.posX = u16(RF_TileToUnit(target >> 8));
    zuvu.posY = u16(RF_TileToUnit(target & 255) - 256 + 15);
    zuvu.zLayer = 1;
    zuvu.clipped = CLIP_not;
    CK_SetAction2(zuvu, zuvu.currentAction->next);
    zuvu.clipped = CLIP_normal;
    CK_CentreCamera(zuvu);
}

void GalPlay::CK_ZuvuPlaceGem(CK_object &zuvu) {
    const int x = zuvu.clipRects.tileXmid, y = zuvu.clipRects.tileY2;
    const int target = CA_TileAtPos(x, y, 2), doorX = target >> 8, doorY = target & 255;
    RF_ReplaceTile(u16(CA_TileAtPos(x, y, 1) + 18), 1, x, y);  // the tile with the gem in it
    SD_PlaySound(CK_SOUNDNUM("SOUND_OPENGEMDOOR"));
    if (doorX < 2 || doorX > ca_mapWidth || doorY < 2 || doorY > ca_mapHeight)  // somebody's level lacks the link
        return log_line("Keyholder points to a bad spot!");

    int height = 1;
    while (doorY + height < ca_mapHeight && CA_TileAtPos(doorX, doorY + height, 1) == CA_TileAtPos(doorX, doorY, 1))
        ++height;
    CK_object &door = CK_GetNewObj(false);  // it counts its place in tiles
    door.posX = u16(doorX);
    door.posY = u16(doorY);
    door.user1 = int16_t(height);
    door.clipped = CLIP_not;
    door.type = CT_Friendly;
    door.active = OBJ_ALWAYS_ACTIVE;
    CK_SetAction(door, CK_ACTION("CK_ACT_DoorOpen1"));
}

void GalPlay::CK_ZuvuRidePlatform(CK_object &zuvu) {
    const CK_object &platform = *ck_zuvuState.platform;
    const CK_objPhysData &box = zuvu.clipRects, &under = platform.clipRects;
    if (box.unitX2 < under.unitX1 || box.unitX1 > under.unitX2) {  // he has walked off
        ck_zuvuState.platform = nullptr;
    } else if (zuvu.deltaPosY < 0) {  // he jumps, and takes its rise along
        ck_zuvuState.platform = nullptr;
        if (platform.deltaPosY >= 0) return;
        ck_nextX = 0;
        ck_nextY = platform.deltaPosY;
        CK_PhysUpdateSimpleObj(zuvu);
    } else {
        ck_nextX = platform.deltaPosX;
        ck_nextY = s16(under.unitY1 - box.unitY2 - 16);
        CK_PhysUpdateSimpleObj(zuvu);
        // Both lie alike between two bytes of the screen, so that he doesn't tremble on it.
        zuvu.posX = u16(vl_noPan ? (zuvu.posX & ~127) | (platform.posX & 127) : zuvu.posX | (platform.posX & 31));
        if (zuvu.bottomTI)
            ck_zuvuState.platform = nullptr;
        else
            zuvu.topTI = ON_AN_OBJECT;
    }
}

bool GalPlay::CK_ZuvuTryClimbPole(CK_object &zuvu) {
    const int now = SD_GetLastTimeCount();
    if (now < ck_zuvuState.poleGrabTime)
        ck_zuvuState.poleGrabTime = 0;  // that was in another level
    else if (now - ck_zuvuState.poleGrabTime < 19)
        return false;  // he has just jumped off one

    const CK_objPhysData &box = zuvu.clipRects;
    const bool up = ck_inputFrame.yDirection == IN_motion_Up;
    if (!_is_pole(box.tileXmid, up ? RF_UnitToTile(box.unitY1 + 96) : box.tileY2 + 1)) return false;
    zuvu.posX = u16(RF_TileToUnit(box.tileXmid - 1) + 128);
    ck_nextX = 0;
    ck_nextY = int16_t(ck_inputFrame.yDirection * 32);
    zuvu.clipped = CLIP_not;
    zuvu.currentAction = CK_ACTION("CK_ACT_zuvuPoleSit");
    return true;
}

bool GalPlay::_is_pole(int tileX, int tileY) const {
    return (TI_ForeMisc(CA_TileAtPos(tileX, tileY, 1)) & KIND) == MF_Pole;
}

}  // namespace vedezu
