// Not written yet.
#include "games/doruvidez/doru_acts.h"

Obj &DoruActs::FindFreeObj() { not_ported("FindFreeObj"); }
PObj &DoruActs::FindFreePObj() { not_ported("FindFreePObj"); }
void DoruActs::BadThink() { not_ported("BadThink"); }
void DoruActs::BadPThink(PObj &) { not_ported("BadPThink"); }
void DoruActs::BadContact(Obj &, Obj &) { not_ported("BadContact"); }
void DoruActs::RemoveThink() { not_ported("RemoveThink"); }
void DoruActs::AccelerateX(int) { not_ported("AccelerateX"); }
void DoruActs::AccelerateY(int, int) { not_ported("AccelerateY"); }
void DoruActs::slow_down(int) { not_ported("slow_down"); }
void DoruActs::DoGravity() { not_ported("DoGravity"); }
int DoruActs::MoveObon() { not_ported("MoveObon"); }
int DoruActs::ClipMoveObon() { not_ported("ClipMoveObon"); }
bool DoruActs::ObjectsCollide(const Obj &, const Obj &) { throw EngineStop(); }
void DoruActs::RideObj(Obj &, Obj &) { not_ported("RideObj"); }
void DoruActs::PushObj(Obj &, Obj &) { not_ported("PushObj"); }
void DoruActs::_finish_push(Obj &) { not_ported("_finish_push"); }
bool DoruActs::Wakes(int, int) const { const_cast<DoruActs *>(this)->not_ported("Wakes"); }
bool DoruActs::RemoveInactive() { not_ported("RemoveInactive"); }
void DoruActs::ScrollScreen() { not_ported("ScrollScreen"); }
