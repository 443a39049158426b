// Flags on the world map's finished levels; the newest is thrown there.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_MapFlagSpawn(int /*tileX*/, int /*tileY*/) { not_ported("CK_MapFlagSpawn"); }

void GalAct::CK_FlippingFlagSpawn(int /*tileX*/, int /*tileY*/) { not_ported("CK_FlippingFlagSpawn"); }

void GalAct::CK_MapFlagThrown(CK_object & /*flag*/) { not_ported("CK_MapFlagThrown"); }

void GalAct::CK_MapFlagFall(CK_object & /*flag*/) { not_ported("CK_MapFlagFall"); }

void GalAct::CK_MapFlagLand(CK_object & /*flag*/) { not_ported("CK_MapFlagLand"); }

}  // namespace vedezu
