// Not written yet.
#include "games/doruvidez/doru_zuvu2.h"

void DoruZuvu2::ShowMessage() { not_ported("ShowMessage"); }
void DoruZuvu2::TheEarthExplodes() { not_ported("TheEarthExplodes"); }
void DoruZuvu2::_earth_chunks(int) { not_ported("_earth_chunks"); }
void DoruZuvu2::_earth_fireballs(int) { not_ported("_earth_fireballs"); }
void DoruZuvu2::_finale_other() { not_ported("_finale_other"); }
void DoruZuvu2::EraseWin() { not_ported("EraseWin"); }
bool DoruZuvu2::_esc_skips() { not_ported("_esc_skips"); }
