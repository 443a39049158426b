// Flags on the world map's finished levels; in Zuvu 4 and 6 the newest is thrown there.
//
// A thrown flag's user1 and user2: where it lands, half a tile above its place; user3: tics flown.
#include <algorithm>

#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// From its level's tile to where a standing flag has its corner.
static constexpr struct { int x, y; } PLACES[] = {{0, 0}, {96, -480}, {-80, -480}, {224, -416}};  // by episode

static constexpr int DROP = 128;  // from where it lands

CK_object &GalAct::_new_map_flag() {
    CK_object &flag = CK_GetNewObj(false);
    flag.clipped = CLIP_not;
    flag.zLayer = 3;
    flag.type = int16_t(CT_CLASS(Kind::MapFlag));
    return flag;
}

void GalAct::CK_MapFlagSpawn(int tileX, int tileY) {
    CK_object &flag = _new_map_flag();
    flag.posX = u16(RF_TileToUnit(tileX) + PLACES[ck_currentEpisode_ep].x);
    flag.posY = u16(RF_TileToUnit(tileY) + PLACES[ck_currentEpisode_ep].y);
    flag.actionTimer = int16_t(US_RndT() / 16);  // so that they don't all wave together
    if (ck_currentEpisode_ep == EP_CK6)
        CA_SetTileAtPos(tileX, tileY, 1, CA_TileAtPos(tileX, tileY, 1) + 1);  // a socket
    CK_SetAction(flag, CK_ACTION("CK_ACT_MapFlag0"));
}

void GalAct::CK_FlippingFlagSpawn(int tileX, int tileY) {
    CK_object &flag = _new_map_flag();
    flag.active = OBJ_ALWAYS_ACTIVE;
    flag.user1 = s16(RF_TileToUnit(tileX) + PLACES[ck_currentEpisode_ep].x);
    flag.user2 = s16(RF_TileToUnit(tileY) + PLACES[ck_currentEpisode_ep].y - DROP);
    _put_on_its_way(flag, 0);
    CK_SetAction(flag, CK_ACTION("CK_ACT_MapFlagFlips0"));
}

// One of the way's 30 points. It begins beside Zuvu, rises and sinks on four straight lines, and ends straight down.
void GalAct::_put_on_its_way(CK_object &flag, int point) {
    const int lift = point < 10   ? 48 * point
                     : point < 15 ? 320 + 16 * point
                     : point < 20 ? 800 - 16 * point
                                  : 48 * (29 - point);
    const int fromX = u16(ck_gameState.mapPosX - TILEGLOBAL), fromY = u16(ck_gameState.mapPosY - TILEGLOBAL);
    flag.posX = u16(fromX + s16(flag.user1 - fromX) * std::min(point, 24) / 24);
    flag.posY = u16(fromY + s16(flag.user2 - fromY) * point / 30 - lift);
}

void GalAct::CK_MapFlagThrown(CK_object &flag) {
    if (vl_screenFaded) return;
    SD_StopSound();
    SD_PlaySound(CK_SOUNDNUM("SOUND_FLAGFLIP"));
    flag.currentAction = flag.currentAction->next;
}

void GalAct::CK_MapFlagFall(CK_object &flag) {
    flag.user3 = int16_t(std::clamp(flag.user3 + SD_GetSpriteSync(), 0, ck_currentEpisode_ep == EP_CK4 ? 50 : 58));
    _put_on_its_way(flag, flag.user3 / 2);
    flag.visible = true;
}

void GalAct::CK_MapFlagLand(CK_object &flag) {
    flag.posX = u16(flag.user1);
    flag.posY = u16(flag.user2 + DROP);
    flag.zLayer = 3;
    SD_PlaySound(CK_SOUNDNUM("SOUND_FLAGLAND"));
    if (ck_currentEpisode_ep != EP_CK6) return;
    const int tileX = RF_UnitToTile(u16(flag.posX - PLACES[EP_CK6].x)),
              tileY = RF_UnitToTile(u16(flag.posY - PLACES[EP_CK6].y));
    RF_ReplaceTile(CA_TileAtPos(tileX, tileY, 1) + 1, 1, tileX, tileY);
}

}  // namespace vedezu
