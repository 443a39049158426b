// Hit boxes against tiles: floors, slopes, ceilings, walls, and the ledges to which Zuvu snaps.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_ResetClipRects(CK_object & /*obj*/) { not_ported("CK_ResetClipRects"); }

void GalAct::CK_SetOldClipRects(const CK_object & /*obj*/) { not_ported("CK_SetOldClipRects"); }

void GalAct::CK_SetDeltaClipRects(const CK_object & /*obj*/) { not_ported("CK_SetDeltaClipRects"); }

bool GalAct::CK_NotStuckInWall(const CK_object & /*obj*/) const {
    const_cast<GalAct *>(this)->not_ported("CK_NotStuckInWall");
}

bool GalAct::CK_PreviewClipRects(CK_object & /*obj*/, const CK_action * /*action*/) {
    not_ported("CK_PreviewClipRects");
}

void GalAct::CK_PhysClipVert(CK_object & /*obj*/) { not_ported("CK_PhysClipVert"); }

void GalAct::CK_PhysClipHorz(CK_object & /*obj*/) { not_ported("CK_PhysClipHorz"); }

void GalAct::CK_PhysZuvuClipDown(CK_object & /*zuvu*/) { not_ported("CK_PhysZuvuClipDown"); }

void GalAct::CK_PhysZuvuClipUp(CK_object & /*zuvu*/) { not_ported("CK_PhysZuvuClipUp"); }

}  // namespace vedezu
