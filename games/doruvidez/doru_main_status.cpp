// Not written yet.
#include "games/doruvidez/doru_main.h"

void DoruMain::ShowStatusScreen() { not_ported("ShowStatusScreen"); }
void DoruMain::_status_screen_one() { not_ported("_status_screen_one"); }
