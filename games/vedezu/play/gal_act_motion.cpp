// Actions change, speeds grow tic by tic, and things push each other.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_SetAction(CK_object & /*obj*/, const CK_action * /*action*/) { not_ported("CK_SetAction"); }

void GalAct::CK_SetAction2(CK_object & /*obj*/, const CK_action * /*action*/) { not_ported("CK_SetAction2"); }

void GalAct::CK_PhysPushX(CK_object & /*pushee*/, CK_object & /*pusher*/) { not_ported("CK_PhysPushX"); }

void GalAct::CK_PhysPushY(CK_object & /*pushee*/, CK_object & /*pusher*/) { not_ported("CK_PhysPushY"); }

void GalAct::CK_PhysPushXY(CK_object & /*passenger*/, CK_object & /*platform*/, bool /*squish*/) {
    not_ported("CK_PhysPushXY");
}

bool GalAct::CK_ObjectVisible(const CK_object & /*obj*/) const {
    const_cast<GalAct *>(this)->not_ported("CK_ObjectVisible");
}

void GalAct::CK_PhysGravityHigh(CK_object & /*obj*/) { not_ported("CK_PhysGravityHigh"); }

void GalAct::CK_PhysGravityMid(CK_object & /*obj*/) { not_ported("CK_PhysGravityMid"); }

void GalAct::CK_PhysGravityLow(CK_object & /*obj*/) { not_ported("CK_PhysGravityLow"); }

void GalAct::CK_PhysDampHorz(CK_object & /*obj*/) { not_ported("CK_PhysDampHorz"); }

void GalAct::CK_PhysAccelHorz(CK_object & /*obj*/, int /*accX*/, int /*velLimit*/) { not_ported("CK_PhysAccelHorz"); }

void GalAct::CK_PhysAccelHorz2(CK_object & /*obj*/, int /*accX*/, int /*velLimit*/) { not_ported("CK_PhysAccelHorz2"); }

void GalAct::CK_PhysAccelVert1(CK_object & /*obj*/, int /*accY*/, int /*velLimit*/) { not_ported("CK_PhysAccelVert1"); }

}  // namespace vedezu
