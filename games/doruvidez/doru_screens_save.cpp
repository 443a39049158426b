// Not written yet.
#include "games/doruvidez/doru_screens.h"

void DoruScreens::SaveMenu() { not_ported("SaveMenu"); }
bool DoruScreens::RestoreMenu() { not_ported("RestoreMenu"); }
int DoruScreens::_shell_slot_pick(const std::string &, int, bool) { not_ported("_shell_slot_pick"); }
std::string DoruScreens::_slot_path(int) const { const_cast<DoruScreens *>(this)->not_ported("_slot_path"); }
