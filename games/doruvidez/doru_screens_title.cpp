// Not written yet.
#include "games/doruvidez/doru_screens.h"

void DoruScreens::DrawTitleScreen() { not_ported("DrawTitleScreen"); }
void DoruScreens::DrawMakerScreen() { not_ported("DrawMakerScreen"); }
void DoruScreens::DrawScoreScreen() { not_ported("DrawScoreScreen"); }
void DoruScreens::DrawOrderingScreen() { not_ported("DrawOrderingScreen"); }
void DoruScreens::ShowAboutUs() { not_ported("ShowAboutUs"); }
void DoruScreens::ShowScoreScreen() { not_ported("ShowScoreScreen"); }
void DoruScreens::ShowOrderingScreen(bool) { not_ported("ShowOrderingScreen"); }
void DoruScreens::Previews() { not_ported("Previews"); }
void DoruScreens::ShowZodeviIntro() { not_ported("ShowZodeviIntro"); }
void DoruScreens::Ack() { not_ported("Ack"); }
void DoruScreens::DrawTitlePics() { not_ported("DrawTitlePics"); }
void DoruScreens::DrawMakerPics() { not_ported("DrawMakerPics"); }
void DoruScreens::DrawScoreTable() { not_ported("DrawScoreTable"); }
void DoruScreens::DrawOrderingInfo() { not_ported("DrawOrderingInfo"); }
void DoruScreens::DrawZodeviPic() { not_ported("DrawZodeviPic"); }
void DoruScreens::DrawFullIntro() { not_ported("DrawFullIntro"); }
