// Contacts that fit any creature: what happens to Zuvu, and to whoever he shoots.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_StunCreature(CK_object & /*creature*/, CK_object & /*stunner*/, const CK_action * /*action*/) {
    not_ported("CK_StunCreature");
}

void GalAct::CK_DeadlyCol(CK_object & /*obj*/, CK_object & /*other*/) { not_ported("CK_DeadlyCol"); }

void GalAct::CK_LethalCol(CK_object & /*obj*/, CK_object & /*other*/) { not_ported("CK_LethalCol"); }

void GalAct::CK_PushZuvuCol(CK_object & /*obj*/, CK_object & /*other*/) { not_ported("CK_PushZuvuCol"); }

void GalAct::CK_CarryZuvuCol(CK_object & /*obj*/, CK_object & /*other*/) { not_ported("CK_CarryZuvuCol"); }

}  // namespace vedezu
