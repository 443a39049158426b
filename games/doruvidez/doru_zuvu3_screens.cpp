// Not written yet.
#include "games/doruvidez/doru_zuvu3.h"

void DoruZuvu3::_finale_other() { not_ported("_finale_other"); }
void DoruZuvu3::PhotoFlash() { not_ported("PhotoFlash"); }
void DoruZuvu3::_take_photo(int, int, int, int, int) { not_ported("_take_photo"); }
void DoruZuvu3::_status_screen_other() { not_ported("_status_screen_other"); }
void DoruZuvu3::_ordering_screen_other(bool) { not_ported("_ordering_screen_other"); }
void DoruZuvu3::_ordering_info_other() { not_ported("_ordering_info_other"); }
