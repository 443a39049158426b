// Not written yet.
#include "games/doruvidez/doru_screens.h"

void DoruScreens::ControlMapZuvu(const ControlRecord &, Obj &) { not_ported("ControlMapZuvu"); }
bool DoruScreens::ClipMapZuvu(Obj &) { not_ported("ClipMapZuvu"); }
bool DoruScreens::CheckMapZuvuTiles(int, Obj &, int, int) { not_ported("CheckMapZuvuTiles"); }
void DoruScreens::_ship_window() { not_ported("_ship_window"); }
void DoruScreens::_teleport(int, int, Obj &, int, int) { not_ported("_teleport"); }
void DoruScreens::_teleport_frames(int, int, int, int &) { not_ported("_teleport_frames"); }
