// Not written yet.
#include "games/doruvidez/doru_lib.h"

// Each of these methods, for random numbers and for saving, hashing and restoring the state of
// play, only passes its own name to not_ported; none reads its arguments or touches a field here.
void DoruLib::InitRndT(bool) { not_ported("InitRndT"); }
int DoruLib::RndT() { not_ported("RndT"); }
void DoruLib::InitRnd(bool) { not_ported("InitRnd"); }
int DoruLib::Rnd(int) { not_ported("Rnd"); }
void DoruLib::play_state(StateStream &) { not_ported("play_state"); }
Bytes DoruLib::play_state_bytes() { not_ported("play_state_bytes"); }
bool DoruLib::restore_play_state(ByteView) { not_ported("restore_play_state"); }
uint64_t DoruLib::state_hash() { not_ported("state_hash"); }
DoruLib::Snapshot DoruLib::state_snapshot() { not_ported("state_snapshot"); }
bool DoruLib::state_restore(const Snapshot &) { not_ported("state_restore"); }
