// Zuvu 6's world map: teleporters, the grabbiter who blocks a way until he is fed, and cliffs that want a rope. Who wants
// something that Zuvu doesn't have pushes him back.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

void GalZuvu6::CK6_MapMiscFlagsCheck(CK_object &zuvu) {
    if (zuvu.user3 || !_on_foot(zuvu)) return;
    const auto [x, y] = _tile_under(zuvu);
    if (TI_ForeMisc(CA_TileAtPos(x, y, 1)) == MISCFLAG_TELEPORT) CK_AnimateMapTeleporter(x, y);
}

bool GalZuvu6::_on_foot(const CK_object &obj) {
    return &obj == ck_zuvuObj && obj.currentAction != CK_ACTION("CK6_ACT_MapZuvuRocketSit0") &&
           obj.currentAction != CK_ACTION("CK6_ACT_ZuvuSatellite0");
}

CK_object &GalZuvu6::_new_thing(int tileX, int tileY, int type, int layer) {
    CK_object &obj = new_creature(tileX, tileY, type, 0, layer);
    obj.yDirection = IN_motion_None;
    obj.clipped = CLIP_not;
    return obj;
}

// For what has no sprite, which would have a box of its own. Its tiles stay those of its place.
void GalZuvu6::_set_box(CK_object &obj, int posX, int posY, int width, int height) {
    CK_objPhysData &box = obj.clipRects;
    box.tileX1 = box.tileX2 = box.tileXmid = uint16_t(RF_UnitToTile(obj.posX));
    box.tileY1 = box.tileY2 = uint16_t(RF_UnitToTile(obj.posY));
    obj.posX = box.unitX1 = u16(posX);
    obj.posY = box.unitY1 = u16(posY);
    box.unitX2 = u16(posX + width);
    box.unitY2 = u16(posY + height);
    box.unitXmid = u16(posX + width / 2);
}

void GalZuvu6::_say_on_map(std::string_view text, int down, int sound) {
    CA_CacheGrChunk(CK_CHUNKNUM("PIC_ZUVUTALK1"));
    talk("PIC_ZUVUTALK1", FaceSide::RIGHT, down, text);
    talk_wait(30, sound);
}

void GalZuvu6::_refuse(CK_object &zuvu, std::string_view text, int down) {
    _say_on_map(text, down, CK_SOUNDNUM("SOUND_NEEDKEYCARD"));
    RF_ForceRefresh();
    _send_back(zuvu);
}

// ---- The grabbiter

void GalZuvu6::CK6_SpawnGrabbiter(int tileX, int tileY) {
    const bool fed = ck_gameState.ck6_sandwich() == 2;
    CK_SetAction(_new_thing(tileX, tileY, CT6_Grabbiter),
                 fed ? CK_ACTION("CK6_ACT_GrabbiterNapping0") : CK_ACTION("CK6_ACT_GrabbiterHungry0"));
}

void GalZuvu6::CK6_GrabbiterCol(CK_object &obj, CK_object &other) {
    if (!_on_foot(other)) return;
    int16_t &sandwich = ck_gameState.ck6_sandwich();
    if (sandwich == 0) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_GRABBITER"));
        return _refuse(other, CK_STRING("ck6_str_grabbiterHungry"), 5);
    }
    sandwich = 2;
    _say_on_map(CK_STRING("ck6_str_grabbiterFed"), 2);
    CK_SetAction2(obj, CK_ACTION("CK6_ACT_GrabbiterNapping0"));
    RF_ForceRefresh();
}

// ---- Cliffs. A trigger is a line as wide as a tile. user1: 0 at the foot, 1 at the top
//
// Zuvu is CT_Friendly while he throws the rope or climbs, so that no trigger minds him. His user4: thinks of the climb left

void GalZuvu6::CK6_SpawnMapCliff(int tileX, int tileY, int top) {
    const int height = CK_INT("CK6_MapCliffTileHeight", 1);
    CK_object &trigger = _new_thing(tileX, tileY, CT6_MapCliff);
    _set_box(trigger, trigger.posX, top ? RF_TileToUnit(tileY + height) - 1 : trigger.posY,
             RF_TileToUnit(CK_INT("CK6_MapCliffTileWidth", 1)), 1);
    trigger.user1 = int16_t(top);
    CK_SetAction(trigger, CK_ACTION("CK6_ACT_MapCliff0"));
    if (top && ck_gameState.ck6_rope() == 2) _hang_rope(RF_TileToUnit(tileX), RF_TileToUnit(tileY + height));
}

void GalZuvu6::CK6_MapCliffCol(CK_object &trigger, CK_object &other) {
    if (!_on_foot(other) || other.type != CT_Player) return;
    int16_t &rope = ck_gameState.ck6_rope();
    if (rope == 0) return _refuse(other, CK_STRING("ck6_str_cliffNoRope"), 15);
    if (rope == 1) {
        rope = 2;
        SD_PlaySound(CK_SOUNDNUM("SOUND_ZUVUTHROWROPE"));
        CK_SetAction2(other, CK_ACTION("CK6_ACT_MapZuvuThrowRope0"));
    } else {
        other.yDirection = trigger.user1 ? IN_motion_Down : IN_motion_Up;
        other.posY = u16(other.posY + other.yDirection * CK_INT("CK6_MapZuvuRopeClimbStartY", 64));
        other.user4 = int16_t(CK_INT("CK6_MapZuvuRopeClimbDist", 6));
        CK_SetAction(other, CK_ACTION("CK6_ACT_MapZuvuClimbRope0"));
    }
    other.type = CT_Friendly;
}

void GalZuvu6::CK6_MapZuvuThrowRope(CK_object &zuvu) {
    _hang_rope(RF_TileToUnit(zuvu.clipRects.tileX2), zuvu.posY + CK_INT("CK6_MapZuvuRopeSpawnYOffset", -512));
    zuvu.type = CT_Player;
    zuvu.gfxChunk = u16(CK_CHUNKNUM("SPR_MAPZUVU_STAND_N"));
}

void GalZuvu6::_hang_rope(int posX, int posY) {
    CK_object &rope = _new_thing(0, 0, CT_Friendly, 0);
    rope.posX = u16(posX);
    rope.posY = u16(posY);
    CK_SetAction(rope, CK_ACTION("CK6_ACT_RopeOnMap0"));
}

void GalZuvu6::CK6_MapZuvuClimb(CK_object &zuvu) {
    if (--zuvu.user4 > 0) return;
    const bool down = zuvu.yDirection == IN_motion_Down;
    zuvu.posY = u16(zuvu.posY + (down ? 1 : -1) * CK_INT("CK6_MapZuvuRopeClimbSpeed", 48));
    zuvu.gfxChunk = u16(down ? CK_CHUNKNUM("SPR_MAPZUVU_STAND_S") : CK_CHUNKNUM("SPR_MAPZUVU_STAND_N"));
    zuvu.type = CT_Player;
    CK_SetAction(zuvu, CK_ACTION("CK_ACT_MapZuvuStart"));
}

void GalZuvu6::add_map_routines() {
    using Module = GalZuvu6;
    add_routines({
        ROUTINE(CK6_MapMiscFlagsCheck),
        ROUTINE(CK6_GrabbiterCol),
        ROUTINE(CK6_MapCliffCol),
        ROUTINE(CK6_MapZuvuThrowRope),
        ROUTINE(CK6_MapZuvuClimb),
    });
}

}  // namespace vedezu
