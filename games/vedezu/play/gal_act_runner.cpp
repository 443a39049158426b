// The runner: each frame takes an object through its actions, and then moves it.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_RunAction(CK_object & /*obj*/) { not_ported("CK_RunAction"); }

int GalAct::CK_ActionThink(CK_object & /*obj*/, int /*tics*/) { not_ported("CK_ActionThink"); }

}  // namespace vedezu
