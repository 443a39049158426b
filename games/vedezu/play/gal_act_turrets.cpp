// Turrets in the wall, and their shots.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

// A turret has no sprite. Its hit box, the tile that it sits in, only tells when it is near the screen.
// user1: 0 up, 1 right, 2 down, 3 left
void GalAct::CK_TurretSpawn(int tileX, int tileY, int direction) {
    CK_object &turret = new_creature(tileX, tileY, CT_CLASS(Kind::Turret));
    CK_objPhysData &box = turret.clipRects;
    turret.yDirection = IN_motion_None;
    turret.user1 = int16_t(direction);
    box.tileX1 = box.tileX2 = u16(tileX);
    box.tileY1 = box.tileY2 = u16(tileY);
    box.unitX1 = box.unitX2 = turret.posX;
    box.unitY1 = box.unitY2 = turret.posY;
    CK_SetAction(turret, CK_ACTION("CK_ACT_turretWait"));
}

void GalAct::CK_TurretShoot(CK_object &obj) {
    static constexpr int SPEED = 64;
    const bool persists = CK_INT("ck_turretShotsPersist", ck_currentEpisode_ep == EP_CK6);
    CK_object &shot = CK_GetNewObj(true);
    shot.type = int16_t(CT_CLASS(Kind::EnemyShot));
    shot.active = persists ? OBJ_ACTIVE : OBJ_EXISTS_ONLY_ONSCREEN;
    shot.clipped = CLIP_normal;
    shot.posX = obj.posX;
    shot.posY = obj.posY;
    shot.velX = int16_t(SPEED * ck_infoplaneArrowsX[size_t(obj.user1 & 3)]);
    shot.velY = int16_t(SPEED * ck_infoplaneArrowsY[size_t(obj.user1 & 3)]);
    CK_SetAction(shot, CK_ACTION("CK_ACT_turretShot1"));
    SD_PlaySound(CK_SOUNDNUM("SOUND_ENEMYSHOOT"));
}

void GalAct::CK_TurretShotCol(CK_object &shot, CK_object &other) {
    if (other.type != CT_Player) return;
    CK_KillZuvu();
    CK_SetAction2(shot, CK_ACTION("CK_ACT_turretShotHit1"));
}

void GalAct::CK_TurretShotDraw(CK_object &shot) {
    if (shot.topTI || shot.rightTI || shot.bottomTI || shot.leftTI) {
        SD_PlaySound(CK_SOUNDNUM("SOUND_ENEMYSHOTHIT"));
        CK_SetAction2(shot, CK_ACTION("CK_ACT_turretShotHit1"));
    }
    shot.sde = RF_AddSpriteDraw(shot.sde, shot.posX, shot.posY, shot.currentAction->chunkLeft, false, shot.zLayer);
}

}  // namespace vedezu
