// Doors that open, and items to be taken.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_DoorOpen(CK_object & /*obj*/) { not_ported("CK_DoorOpen"); }

void GalAct::CK_SecurityDoorOpen(CK_object & /*obj*/) { not_ported("CK_SecurityDoorOpen"); }

void GalAct::CK_SpawnItem(int /*tileX*/, int /*tileY*/, int /*itemNumber*/) { not_ported("CK_SpawnItem"); }

void GalAct::CK_SpawnCentilifeNotify(int /*tileX*/, int /*tileY*/) { not_ported("CK_SpawnCentilifeNotify"); }

void GalAct::CK_PointItem(CK_object & /*obj*/) { not_ported("CK_PointItem"); }

void GalAct::CK_FallingItem(CK_object & /*obj*/) { not_ported("CK_FallingItem"); }

}  // namespace vedezu
