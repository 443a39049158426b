// Zuvu 4's world map: Zuvu swims once he has the wetsuit, or rides on the foot; and Zerivuz comes and goes.
//
// Zuvu's user words there: see gal_act_map.cpp. On the foot, user1 is the rest of the ride in tics.
#include <algorithm>

#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// Where land and water meet, tiles say on which side of the water they lie: he swims to the opposite one.
void GalZuvu4::CK4_MapMiscFlagsCheck(CK_object &zuvu) {
    if (zuvu.user3) return;
    const auto [x, y] = _tile_under(zuvu);
    const int edge = (TI_ForeMisc(CA_TileAtPos(x, y, 1)) & 127) - MF_WaterN;
    if (edge < 0 || edge > MF_WaterW - MF_WaterN) return;

    if (!ck_gameState.ck4_wetsuit()) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_NEEDKEYCARD"));
        CK4_ShowCantSwimMessage();
        return _send_back(zuvu);
    }

    static constexpr int ck4_wetsuitOffs[] = {IN_dir_South, IN_dir_West, IN_dir_North, IN_dir_East};
    const bool swims = zuvu.currentAction == CK_ACTION("CK4_ACT_MapZuvuSwim0");
    zuvu.user1 = int16_t((ck4_wetsuitOffs[edge] + (swims ? 4 : 0)) & 7);
    zuvu.xDirection = int16_t(zuvu.user1 == IN_dir_East ? 1 : zuvu.user1 == IN_dir_West ? -1 : 0);
    zuvu.yDirection = int16_t(zuvu.user1 == IN_dir_South ? 1 : zuvu.user1 == IN_dir_North ? -1 : 0);
    zuvu.user2 = 0;
    zuvu.user3 = swims ? 28 : 18;  // until he has left the tile: his steps are shorter than his strokes
    CK_SetAction2(zuvu, swims ? CK_ACTION("CK_ACT_MapZuvuStart") : CK_ACTION("CK4_ACT_MapZuvuSwim0"));
}

void GalZuvu4::CK4_MapZuvuSwim(CK_object &zuvu) {
    static constexpr int ck4_swimFrames[] = {280, 288, 282, 290, 284, 292, 286, 294};  // by direction, two each
    if (zuvu.user3) {
        zuvu.user3 = int16_t(std::max(zuvu.user3 - 6, 0));
    } else {
        zuvu.xDirection = ck_inputFrame.xDirection;
        zuvu.yDirection = ck_inputFrame.yDirection;
        if (zuvu.xDirection || zuvu.yDirection) zuvu.user1 = ck_inputFrame.dir;
    }
    zuvu.gfxChunk = u16(ck4_swimFrames[zuvu.user1 & 7] + (zuvu.user2 & 1));
    zuvu.user2 = zuvu.user2 ? 0 : 1;
    SD_PlaySound(zuvu.user2 ? CK_SOUNDNUM("SOUND_ZUVUSWIMHI") : CK_SOUNDNUM("SOUND_ZUVUSWIMLO"));
}

// CK_SpawnMapZuvu has set him on his way.
void GalZuvu4::CK4_MapZuvuFoot(CK_object &zuvu) {
    const int tics = SD_GetSpriteSync();
    zuvu.user1 = s16(zuvu.user1 - tics);
    const int ridden = tics + std::min<int>(zuvu.user1, 0);
    ck_nextX = s16(ridden * zuvu.velX);
    ck_nextY = s16(ridden * zuvu.velY);
    if (zuvu.user1 > 0) return;
    _stand_on_map(zuvu, IN_dir_West, CK_CHUNKNUM("SPR_MAPZUVU_STAND_W"));
    zuvu.currentAction = CK_ACTION("CK_ACT_MapZuvuStart");
    zuvu.clipped = CLIP_normal;
}

// ---- Zerivuz: 6 x 4 tiles, which copies of them in row 60 replace in turn. His posX and posY are tiles

void GalZuvu4::CK4_SpawnZerivuz(int tileX, int tileY) {
    CK_object &obj = CK_GetNewObj(false);
    obj.type = CT_Friendly;
    obj.active = OBJ_ALWAYS_ACTIVE;
    obj.posX = u16(tileX);
    obj.posY = u16(tileY);
    obj.currentAction = CK_ACTION("CK4_ACT_Zerivuz0");
}

void GalZuvu4::_show_mirage(const CK_object &obj, int column) {
    RF_ReplaceTileBlock(column, 60, obj.posX, obj.posY, 6, 4);
}

// He doesn't appear around Zuvu.
void GalZuvu4::CK4_Zerivuz0(CK_object &obj) {
    const CK_objPhysData &zuvu = ck_zuvuObj->clipRects;
    const bool in_mirage = zuvu.tileX2 >= obj.posX && zuvu.tileX1 <= obj.posX + 5 && zuvu.tileY1 >= obj.posY &&
                           zuvu.tileY2 <= obj.posY + 4;
    if (!in_mirage) return _show_mirage(obj, 8);
    obj.currentAction = CK_ACTION("CK4_ACT_Zerivuz7");
}

void GalZuvu4::add_map_routines() {
    using Module = GalZuvu4;
    add_routines({ROUTINE(CK4_MapMiscFlagsCheck), ROUTINE(CK4_MapZuvuSwim), ROUTINE(CK4_MapZuvuFoot),
                  ROUTINE(CK4_Zerivuz0), ROUTINE(CK4_Zerivuz1), ROUTINE(CK4_Zerivuz2), ROUTINE(CK4_Zerivuz3),
                  ROUTINE(CK4_Zerivuz4), ROUTINE(CK4_Zerivuz5), ROUTINE(CK4_Zerivuz6), ROUTINE(CK4_Zerivuz7)});
}

}  // namespace vedezu
