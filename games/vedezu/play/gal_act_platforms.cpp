// Platforms: to and fro, falling under Zuvu, along a track of arrows, and away from him.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_SpawnAxisPlatform(int /*tileX*/, int /*tileY*/, int /*direction*/, bool /*purple*/) {
    not_ported("CK_SpawnAxisPlatform");
}

void GalAct::CK_AxisPlatform(CK_object & /*obj*/) { not_ported("CK_AxisPlatform"); }

void GalAct::CK_SpawnFallPlat(int /*tileX*/, int /*tileY*/) { not_ported("CK_SpawnFallPlat"); }

void GalAct::CK_FallPlatSit(CK_object & /*obj*/) { not_ported("CK_FallPlatSit"); }

void GalAct::CK_FallPlatFall(CK_object & /*obj*/) { not_ported("CK_FallPlatFall"); }

void GalAct::CK_FallPlatRise(CK_object & /*obj*/) { not_ported("CK_FallPlatRise"); }

void GalAct::CK_SpawnStandPlatform(int /*tileX*/, int /*tileY*/) { not_ported("CK_SpawnStandPlatform"); }

void GalAct::CK_SpawnGoPlat(int /*tileX*/, int /*tileY*/, int /*direction*/, bool /*purple*/) {
    not_ported("CK_SpawnGoPlat");
}

void GalAct::CK_GoPlatThink(CK_object & /*obj*/) { not_ported("CK_GoPlatThink"); }

void GalAct::CK_SneakPlatSpawn(int /*tileX*/, int /*tileY*/) { not_ported("CK_SneakPlatSpawn"); }

void GalAct::CK_SneakPlatThink(CK_object & /*obj*/) { not_ported("CK_SneakPlatThink"); }

}  // namespace vedezu
