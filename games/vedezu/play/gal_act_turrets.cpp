// Turrets in the wall, and their shots.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_TurretSpawn(int /*tileX*/, int /*tileY*/, int /*direction*/) { not_ported("CK_TurretSpawn"); }

void GalAct::CK_TurretShoot(CK_object & /*obj*/) { not_ported("CK_TurretShoot"); }

void GalAct::CK_TurretShotCol(CK_object & /*shot*/, CK_object & /*other*/) { not_ported("CK_TurretShotCol"); }

void GalAct::CK_TurretShotDraw(CK_object & /*shot*/) { not_ported("CK_TurretShotDraw"); }

}  // namespace vedezu
