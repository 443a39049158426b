// Thinks and draws that fit any creature.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_SetDraw(CK_object & /*obj*/) { not_ported("CK_SetDraw"); }

void GalAct::CK_Fall(CK_object & /*obj*/) { not_ported("CK_Fall"); }

void GalAct::CK_Fall2(CK_object & /*obj*/) { not_ported("CK_Fall2"); }

void GalAct::CK_Glide(CK_object & /*obj*/) { not_ported("CK_Glide"); }

void GalAct::CK_BasicDrawFunc1(CK_object & /*obj*/) { not_ported("CK_BasicDrawFunc1"); }

void GalAct::CK_BasicDrawFunc2(CK_object & /*obj*/) { not_ported("CK_BasicDrawFunc2"); }

void GalAct::CK_BasicDrawFunc3(CK_object & /*obj*/) { not_ported("CK_BasicDrawFunc3"); }

void GalAct::CK_BasicDrawFunc4(CK_object & /*obj*/) { not_ported("CK_BasicDrawFunc4"); }

void GalAct::CK_ShrapnelTileCol(CK_object & /*obj*/) { not_ported("CK_ShrapnelTileCol"); }

void GalAct::CK_DieOnContactDraw(CK_object & /*obj*/) { not_ported("CK_DieOnContactDraw"); }

void GalAct::CK_ObjBadstate(CK_object & /*obj*/) { not_ported("CK_ObjBadstate"); }

}  // namespace vedezu
