// Not written yet.
#include "games/doruvidez/doru_screens.h"

Bytes DoruScreens::PrepareText(const Bytes &) { not_ported("PrepareText"); }
int DoruScreens::GetLineOffsets(const Bytes &, int, int) { not_ported("GetLineOffsets"); }
void DoruScreens::DrawTextLines(int, int, const Bytes &, int, int) { not_ported("DrawTextLines"); }
void DoruScreens::DrawTextWindow() { not_ported("DrawTextWindow"); }
void DoruScreens::DrawTextScreen(const Bytes &, int, int) { not_ported("DrawTextScreen"); }
void DoruScreens::ShowText(const Bytes &, int, int) { not_ported("ShowText"); }
void DoruScreens::ScrollTextWindow(int, int, int) { not_ported("ScrollTextWindow"); }
void DoruScreens::ShowStoryText() { not_ported("ShowStoryText"); }
void DoruScreens::ShowHelpText() { not_ported("ShowHelpText"); }
void DoruScreens::DrawTextEx(bool, int, int, std::string_view) { not_ported("DrawTextEx"); }
