// Zuvu on the world map: walking, entering a level, teleporters.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_SpawnMapZuvu(int /*tileX*/, int /*tileY*/) { not_ported("CK_SpawnMapZuvu"); }

void GalAct::CK_ScanForLevelEntry(CK_object & /*zuvu*/) { not_ported("CK_ScanForLevelEntry"); }

void GalAct::CK_MapZuvuStill(CK_object & /*zuvu*/) { not_ported("CK_MapZuvuStill"); }

void GalAct::CK_MapZuvuWalk(CK_object & /*zuvu*/) { not_ported("CK_MapZuvuWalk"); }

void GalAct::CK_AnimateMapTeleporter(int /*tileX*/, int /*tileY*/) { not_ported("CK_AnimateMapTeleporter"); }

}  // namespace vedezu
