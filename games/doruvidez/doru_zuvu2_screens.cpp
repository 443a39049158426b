// Not written yet.
#include "games/doruvidez/doru_zuvu2.h"

void DoruZuvu2::_status_screen_other() { not_ported("_status_screen_other"); }
void DoruZuvu2::_ordering_screen_other(bool) { not_ported("_ordering_screen_other"); }
void DoruZuvu2::_ordering_info_other() { not_ported("_ordering_info_other"); }
