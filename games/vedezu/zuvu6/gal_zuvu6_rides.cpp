// What carries Zuvu over Zuvu 6's world map: a rocket between two pads, and a satellite between two stations. Both follow the
// info plane's arrows: user1, user2 as follow_arrows has them.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// ---- The rocket flies once for each time that Zuvu boards it, to where the arrows end. The next one goes back

void GalZuvu6::CK6_SpawnRocket(int tileX, int tileY, int pad) {
    if (ck_gameState.ck6_inRocket() != pad) return;
    CK_SetAction(_new_thing(tileX, tileY, CT6_Rocket, 3), CK_ACTION("CK6_ACT_RocketSit0"));
}

void GalZuvu6::CK6_Rocket(CK_object &rocket) { rocket.visible = true; }

void GalZuvu6::CK6_RocketCol(CK_object &rocket, CK_object &other) {
    if (!_on_foot(other)) return;
    const int passcard = ck_gameState.ck6_passcard();
    if (passcard == 0) return _refuse(other, CK_STRING("ck6_str_rocketNoPasscard"), 5);
    if (passcard != 1) return;
    rocket.user1 = 0;  // up
    rocket.user2 = TILEGLOBAL;
    CK_SetAction2(rocket, CK_ACTION("CK6_ACT_RocketFly0"));
    other.posX = rocket.posX;
    other.posY = u16(rocket.posY + CK_INT("CK6_RocketFlyYOffset", 256));
    other.clipped = CLIP_not;
    CK_SetAction2(other, CK_ACTION("CK6_ACT_MapZuvuRocketSit0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_ROCKETLAUNCH"));
    SD_WaitSoundDone();
}

void GalZuvu6::CK6_RocketFlyCol(CK_object &rocket, CK_object &other) {
    if (other.type != CT_Player) return;
    other.posX = rocket.posX;
    other.posY = u16(rocket.posY + 256);
    CK_SetAction2(other, other.currentAction);
}

void GalZuvu6::CK6_RocketFly(CK_object &rocket) {
    if (ck_nextX || ck_nextY) return;
    if (!SD_SoundPlaying()) SD_PlaySound(CK_SOUNDNUM("SOUND_ROCKETFLY"));
    if (follow_arrows(rocket, SD_GetSpriteSync() * CK_INT("CK6_RocketFlySpeed", 32))) return;

    rocket.posX = u16(rocket.posX + ck_nextX);
    rocket.posY = u16(rocket.posY + ck_nextY);
    CK_SetAction2(rocket, CK_ACTION("CK6_ACT_RocketSit0"));
    CK_object &zuvu = *ck_zuvuObj;  // he gets out at its lower right
    zuvu.posX = u16(RF_TileToUnit(RF_UnitToTile(rocket.posX) + 1) + 16);
    zuvu.posY = u16(RF_TileToUnit(RF_UnitToTile(rocket.posY) + 1));
    zuvu.type = CT_Player;
    zuvu.gfxChunk = u16(CK_CHUNKNUM("SPR_MAPZUVU_STAND_E"));
    zuvu.clipped = CLIP_normal;
    CK_SetAction(zuvu, CK_ACTION("CK_ACT_MapZuvuStart"));
    ck_gameState.ck6_inRocket() ^= 1;
}

// ---- The satellite never stops. At a station it takes Zuvu along or sets him down, but only every other station counts
//
// A station's user1: its number, 1 or 2. The satellite's user3: the numbers of the stations that it touches (low byte) and
// touched in the frame before (high byte); user4: the last one that it served

void GalZuvu6::CK6_SpawnSatelliteLoading(int tileX, int tileY, int second) {
    CK_object &station = _new_thing(tileX, tileY, CT6_SatelliteLoading);
    station.active = OBJ_ALWAYS_ACTIVE;
    station.user1 = int16_t((second ^ 1) + 1);
    _set_box(station, station.posX, station.posY, TILEGLOBAL, TILEGLOBAL);
    CK_SetAction2(station, CK_ACTION("CK6_ACT_SatelliteInvisible0"));
}

void GalZuvu6::CK6_SpawnSatellite(int tileX, int tileY) {
    constexpr int LEFT = 3;
    CA_SetTileAtPos(tileX, tileY, 2, INFO_ARROWS + LEFT);
    CK_object &satellite = _new_thing(tileX, tileY, CT6_Satellite);
    satellite.active = OBJ_ALWAYS_ACTIVE;
    satellite.user1 = LEFT;
    satellite.user2 = TILEGLOBAL;
    satellite.user4 = 2;
    CK_SetAction(satellite, CK_ACTION("CK6_ACT_Satellite0"));
}

static int station_before(const CK_object &satellite) { return uint16_t(satellite.user3) >> 8; }

void GalZuvu6::CK6_Satellite(CK_object &satellite) {
    if (ck_nextX || ck_nextY) return;
    const bool has_left = (satellite.user3 & 255) == 0 && station_before(satellite) != 0;
    if (has_left) satellite.user4 = int16_t(station_before(satellite));
    satellite.user3 = s16(satellite.user3 << 8);
    CK_GoPlatThink(satellite);
}

void GalZuvu6::CK6_SatelliteCol(CK_object &satellite, CK_object &other) {
    if (other.currentAction == CK_ACTION("CK6_ACT_SatelliteInvisible0")) {
        satellite.user3 = int16_t(satellite.user3 | other.user1);
        return;
    }
    if (other.type != CT_Player) return;
    const bool hangs = other.currentAction == CK_ACTION("CK6_ACT_ZuvuSatellite0");
    const int station = station_before(satellite);
    if (station == 0 || station == satellite.user4) {
        if (hangs) _carry(other, satellite);
        return;
    }
    if (!hangs && !_on_foot(other)) return;  // the rocket passes
    SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUSATELLITE"));
    satellite.user4 = int16_t(station);
    if (!hangs) {
        other.clipped = CLIP_not;
        return _carry(other, satellite);
    }
    for (const CK_object *obj = ck_zuvuObj->next; obj; obj = obj->next) {
        if (obj->type != CT6_SatelliteLoading || obj->user1 != station) continue;
        other.posX = obj->posX;
        other.posY = obj->posY;
        other.gfxChunk = u16(CK_CHUNKNUM("SPR_MAPZUVU_STAND_N"));
        CK_SetAction2(other, CK_ACTION("CK_ACT_MapZuvuStart"));
        other.clipped = CLIP_normal;
        return;
    }
}

void GalZuvu6::_carry(CK_object &zuvu, const CK_object &satellite) {
    zuvu.posX = u16(satellite.posX + CK_INT("CK6_ZuvuSatelliteXOffset", 192));
    zuvu.posY = u16(satellite.posY + CK_INT("CK6_ZuvuSatelliteYOffset", 256));
    CK_SetAction2(zuvu, CK_ACTION("CK6_ACT_ZuvuSatellite0"));
}

void GalZuvu6::CK6_ZuvuSatelliteDraw(CK_object &zuvu) {
    zuvu.sde = RF_AddSpriteDraw(zuvu.sde, zuvu.posX + CK_INT("CK6_SatelliteDrawXOffset", 64),
                                zuvu.posY + CK_INT("CK6_SatelliteDrawYOffset", 128), CK_CHUNKNUM("SPR_MAPZUVU_HANG"),
                                false, 1);
}

void GalZuvu6::add_ride_routines() {
    using Module = GalZuvu6;
    add_routines({
        ROUTINE(CK6_Rocket),
        ROUTINE(CK6_RocketCol),
        ROUTINE(CK6_RocketFly),
        ROUTINE(CK6_RocketFlyCol),
        ROUTINE(CK6_Satellite),
        ROUTINE(CK6_SatelliteCol),
        ROUTINE(CK6_ZuvuSatelliteDraw),
    });
}

}  // namespace vedezu
