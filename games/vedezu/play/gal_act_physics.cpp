// An object makes the step that its thinks have asked for.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_PhysUpdateX(CK_object & /*obj*/, int /*deltaUnitX*/) { not_ported("CK_PhysUpdateX"); }

void GalAct::CK_PhysUpdateY(CK_object & /*obj*/, int /*deltaUnitY*/) { not_ported("CK_PhysUpdateY"); }

void GalAct::CK_PhysUpdateNormalObj(CK_object & /*obj*/, bool /*may_stick*/) { not_ported("CK_PhysUpdateNormalObj"); }

void GalAct::CK_PhysUpdateSimpleObj(CK_object & /*obj*/) { not_ported("CK_PhysUpdateSimpleObj"); }

void GalAct::CK_PhysFullClipToWalls(CK_object & /*obj*/) { not_ported("CK_PhysFullClipToWalls"); }

}  // namespace vedezu
