// Zuvu 5's machines: purple platforms, the lightning around the door to Durura, and fuses, whose end is the level's.
#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

// It hangs between two columns. What turns it on its way up and down stands in the right one.
void GalZuvu5::CK5_PurpleAxisPlatform(CK_object &obj) { _go_to_and_fro(obj, 1); }

void GalZuvu5::CK5_PurpleGoPlatThink(CK_object &obj) { CK_GoPlatThink(obj); }

void GalZuvu5::_spawn_flash(int posX, int posY, const CK_action *action) {
    CK_object &flash = new_by_product(CT5_Lightning, posX, posY, 3);
    flash.active = OBJ_ACTIVE;
    flash.clipped = CLIP_not;
    CK_SetAction(flash, action);
}

void GalZuvu5::CK5_SpawnLightning() {
    const CK_objPhysData &zuvu = ck_zuvuObj->clipRects;
    const int x = RF_TileToUnit(zuvu.tileX1);
    _spawn_flash(x - 128, RF_TileToUnit(zuvu.tileY2 - 5), CK_ACTION("CK5_ACT_LightningH0"));
    _spawn_flash(x, RF_TileToUnit(zuvu.tileY1) - 128, CK_ACTION("CK5_ACT_LightningV0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_UNKNOWN41"));
}

void GalZuvu5::CK5_SpawnFuseExplosion(int tileX, int tileY) {
    _spawn_flash(RF_TileToUnit(tileX - 1), RF_TileToUnit(tileY), CK_ACTION("CK5_ACT_FuseExplosion0"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_UNKNOWN52"));
}

// After its action's time, in which the explosions play, the level is over.
void GalZuvu5::CK5_SpawnLevelEnd() {
    CK_object &end = CK_GetNewObj(false);
    end.active = OBJ_ALWAYS_ACTIVE;
    end.clipped = CLIP_not;
    CK_SetAction(end, CK_ACTION("CK5_ACT_LevelEnd"));
}

void GalZuvu5::CK5_LevelEnd(CK_object & /*obj*/) {
    ck_gameState.levelState = ca_mapOn == QED_LEVEL ? LS_DestroyedQED : LS_DururaFuse;
}

void GalZuvu5::add_machine_routines() {
    using Module = GalZuvu5;
    add_routines({ROUTINE(CK5_PurpleAxisPlatform), ROUTINE(CK5_PurpleGoPlatThink), ROUTINE(CK5_LevelEnd)});
}

}  // namespace vedezu
