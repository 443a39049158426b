// An object's frame.
#include "games/dreams/game/drm_obj.h"

namespace dreams {

void DrmObj::StateMachine(objtype & /*ob*/) { not_ported("StateMachine"); }
int DrmObj::DoActor(objtype & /*ob*/, int /*numtics*/) { not_ported("DoActor"); }
void DrmObj::NewState(objtype & /*ob*/, StateName /*state*/) { not_ported("NewState"); }
void DrmObj::ChangeState(objtype & /*ob*/, StateName /*state*/) { not_ported("ChangeState"); }

}  // namespace dreams
