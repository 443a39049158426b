// Not written yet.
#include "games/doruvidez/doru_demo.h"

bool DoruDemo::MainMenuLoop(int) { not_ported("MainMenuLoop"); }
bool DoruDemo::_modern_menu_loop() { not_ported("_modern_menu_loop"); }
OptionRows DoruDemo::_menu_rows() { not_ported("_menu_rows"); }
void DoruDemo::DrawMainMenuScreen() { not_ported("DrawMainMenuScreen"); }
void DoruDemo::DrawMainMenu() { not_ported("DrawMainMenu"); }
