// Zuvu 5's world map: doors that open as the game goes on, lifts, and the way back from Durura.
//
// On a lift Zuvu's user2 and user1 are the place where it goes.
#include <algorithm>

#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

void GalZuvu5::CK5_MapMiscFlagsCheck(CK_object &zuvu) {
    if (zuvu.user3 || zuvu.currentAction == CK_ACTION("CK5_ACT_MapZuvuElevator")) return;
    const auto [x, y] = _tile_under(zuvu);
    switch (TI_ForeMisc(CA_TileAtPos(x, y, 1))) {
        case MISCFLAG_TELEPORT: return CK_AnimateMapTeleporter(x, y);
        case MISCFLAG_LEFTELEVATOR: return CK5_AnimateMapElevator(x, y, 0);
        case MISCFLAG_RIGHTELEVATOR: return CK5_AnimateMapElevator(x, y, -1);
    }
}

// Like any other arrival on the map, but not where he left it.
void GalZuvu5::CK5_MapZuvuTeleSpawn(int tileX, int tileY) {
    const Meanwhile elsewhere(ck_gameState.mapPosX, 0);
    spawn_shared(3, tileX, tileY);
}

// ---- Doors, two tiles each way. Their pictures lie side by side in the map's first two rows

void GalZuvu5::_show_doors(int frame, int tileX, int tileY) {
    const int x = 2 * frame;
    const int tiles[] = {CA_TileAtPos(x, 0, 1), CA_TileAtPos(x + 1, 0, 1), CA_TileAtPos(x, 1, 1),
                         CA_TileAtPos(x + 1, 1, 1)};
    RF_ReplaceTiles(tiles, 1, tileX, tileY, 2, 2);
}

void GalZuvu5::_move_doors(std::initializer_list<int> frames, int tileX, int tileY) {
    for (const int frame : frames) {
        _show_doors(frame, tileX, tileY);
        RF_Refresh();
        VL_DelayTics(8);
    }
}

// By where he is, and by the fuses that he has broken.
void GalZuvu5::_set_map_doors() {
    const int row = RF_UnitToTile(ck_zuvuObj->posY);
    const auto &done = ck_gameState.levelsDone;
    if (row < 75 || row > 100) {
        CK5_CloseMapTeleporter(24, 76);
        CK5_OpenMapTeleporter(22, 55);
    }
    if (done[4] && done[6] && done[8] && done[10] && row > 39) CK5_OpenMapTeleporter(26, 55);
    if (row < 39 || row > 100) CK5_OpenMapTeleporter(24, 30);
}

// ---- Lifts. The info plane tells under each where it goes: the column, and the row above with bit 7 set

void GalZuvu5::_show_map() {
    CK_MapCamera(*ck_zuvuObj);
    CK_UpdateScoreBox(*ck_scoreBoxObj);
    RF_Refresh();
}

void GalZuvu5::_show_step(CK_object &zuvu, int first_chunk, int step) {
    zuvu.sde = RF_AddSpriteDraw(zuvu.sde, zuvu.posX, zuvu.posY, first_chunk + step % 3, false, zuvu.zLayer);
}

// He walks in, and the doors close behind him. All that runs inside one frame of play.
void GalZuvu5::CK5_AnimateMapElevator(int tileX, int tileY, int doors_aside) {
    constexpr int PATIENCE = 130;  // tics, if something is in his way
    CK_object &zuvu = *ck_zuvuObj;
    const uint16_t targetX = u16(RF_TileToUnit(tileX)), targetY = u16(RF_TileToUnit(tileY));
    for (int time = 0; time < PATIENCE;) {
        CK_ResetClipRects(zuvu);
        _show_map();
        time += SD_GetSpriteSync();
        if (zuvu.posX == targetX && zuvu.posY == targetY) break;
        _walk_towards(zuvu, targetX, targetY);
        _show_step(zuvu, CK_CHUNKNUM("SPR_MAPZUVU_WALK1_N"), int(SD_GetTimeCount() / 8 % 3));
    }
    SD_PlaySound(CK_SOUNDNUM("SOUND_UNKNOWN63"));
    _move_doors({5, 4, 3, 2, 1, 0}, tileX + doors_aside, tileY - 1);
    zuvu.sde = RF_RemoveSpriteDraw(zuvu.sde);

    const int destination = CA_TileAtPos(tileX, tileY, 2);
    const int toX = RF_TileToUnit(destination >> 8), toY = RF_TileToUnit((destination & 127) + 1);
    zuvu.user2 = s16(toX);
    zuvu.user1 = s16(toY);
    zuvu.xDirection = toX < zuvu.posX ? IN_motion_Left : IN_motion_Right;
    zuvu.yDirection = toY < zuvu.posY ? IN_motion_Up : IN_motion_Down;
    zuvu.clipped = CLIP_not;
    zuvu.currentAction = CK_ACTION("CK5_ACT_MapZuvuElevator");
}

void GalZuvu5::CK5_MapZuvuElevator(CK_object &zuvu) {
    const int toX = u16(zuvu.user2), toY = u16(zuvu.user1), tics = SD_GetSpriteSync();
    ck_nextY = s16(zuvu.yDirection * 64 * tics);
    if (zuvu.posX != toX) {
        const int step = 12 * tics;
        ck_nextX = s16(zuvu.xDirection == IN_motion_Right ? std::min(step, toX - zuvu.posX)
                                                          : std::max(-step, toX - zuvu.posX));
    }
    CK_objPhysData &box = zuvu.clipRects;  // the camera follows it; he himself can't be seen
    box.unitX1 = u16(zuvu.posX + ck_nextX), box.unitX2 = u16(box.unitX1 + 255);
    box.unitY1 = u16(zuvu.posY + ck_nextY), box.unitY2 = u16(box.unitY1 + 255);
    if (zuvu.yDirection == IN_motion_Down ? box.unitY1 < toY : box.unitY1 > toY) return;
    zuvu.posX = u16(toX);
    zuvu.posY = u16(toY);
    _leave_elevator(zuvu);
}

void GalZuvu5::_leave_elevator(CK_object &zuvu) {
    constexpr int STANDING = 2, STEPS = 32, STEP = 8;
    const int walking = CK_CHUNKNUM("SPR_MAPZUVU_WALK1_S");
    ck_nextX = ck_nextY = 0;
    _stand_on_map(zuvu, IN_dir_South, walking + STANDING);
    zuvu.currentAction = CK_ACTION("CK_ACT_MapZuvuStart");
    zuvu.clipped = CLIP_normal;
    _show_map();
    RF_Refresh();

    const int tileX = RF_UnitToTile(zuvu.posX), tileY = RF_UnitToTile(zuvu.posY);
    zuvu.posY = u16(zuvu.posY - STEPS * STEP);
    draw_object(zuvu);
    SD_PlaySound(CK_SOUNDNUM("SOUND_UNKNOWN63"));
    _move_doors({0, 1, 2, 3, 4, 5}, tileX, tileY - 2);
    for (int step = 0; step < STEPS; ++step) {
        zuvu.posY = u16(zuvu.posY + STEP);
        _show_step(zuvu, walking, step / 4);
        RF_Refresh();
    }
}

void GalZuvu5::add_map_routines() {
    using Module = GalZuvu5;
    add_routines({ROUTINE(CK5_MapZuvuElevator), ROUTINE(CK5_MapMiscFlagsCheck)});
}

}  // namespace vedezu
