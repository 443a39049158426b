// Not written yet.
#include "games/doruvidez/doru_zuvu1.h"

void DoruZuvu1::SpawnCannon(int, int, int) { not_ported("SpawnCannon"); }
void DoruZuvu1::CannonThink(PObj &) { not_ported("CannonThink"); }
void DoruZuvu1::SpawnIceball(int32_t, int32_t, int) { not_ported("SpawnIceball"); }
void DoruZuvu1::IceballThink() { not_ported("IceballThink"); }
void DoruZuvu1::IceballContact(Obj &, Obj &) { not_ported("IceballContact"); }
void DoruZuvu1::_spawn_chunk(int32_t, int32_t, int, int) { not_ported("_spawn_chunk"); }
void DoruZuvu1::IcechunkThink() { not_ported("IcechunkThink"); }
void DoruZuvu1::SpawnChain(int, int) { not_ported("SpawnChain"); }
void DoruZuvu1::ChainContact(Obj &, Obj &) { not_ported("ChainContact"); }
void DoruZuvu1::BlockFall(PObj &) { not_ported("BlockFall"); }
