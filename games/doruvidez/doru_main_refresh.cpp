// Not written yet.
#include "games/doruvidez/doru_main.h"

void DoruMain::ReadLevel(int) { not_ported("ReadLevel"); }
void DoruMain::RF_Clear() { not_ported("RF_Clear"); }
void DoruMain::RF_Refresh() { not_ported("RF_Refresh"); }
bool DoruMain::RF_PlaceSprite(int32_t, int32_t, int) { not_ported("RF_PlaceSprite"); }
bool DoruMain::RF_PlaceTile(int32_t, int32_t, int) { not_ported("RF_PlaceTile"); }
void DoruMain::DrawPicFile(const std::string &) { not_ported("DrawPicFile"); }
void DoruMain::UpdateObjHitbox(Obj &) { not_ported("UpdateObjHitbox"); }
void DoruMain::cover(int) { not_ported("cover"); }
