// Not written yet.
#include "games/doruvidez/doru_acts.h"

void DoruActs::PlayerCheckTiles() { not_ported("PlayerCheckTiles"); }
void DoruActs::_touch_tile(int, int, int) { not_ported("_touch_tile"); }
int DoruActs::_blank_for(int, ItemRule) const { const_cast<DoruActs *>(this)->not_ported("_blank_for"); }
void DoruActs::OpenDoor(int, int) { not_ported("OpenDoor"); }
void DoruActs::DoorThink(PObj &) { not_ported("DoorThink"); }
void DoruActs::ToggleSwitch() { not_ported("ToggleSwitch"); }
void DoruActs::_tuvazus_switch() { not_ported("_tuvazus_switch"); }
void DoruActs::TurnLightsOn() { not_ported("TurnLightsOn"); }
void DoruActs::TurnLightsOff() { not_ported("TurnLightsOff"); }
void DoruActs::BridgeCreate(PObj &) { not_ported("BridgeCreate"); }
void DoruActs::BridgeRemove(PObj &) { not_ported("BridgeRemove"); }
