// The text screen, and a key before the game has its own keyboard.
#include "games/dreams/game/drm_us.h"

namespace dreams {

void DrmUS::BE_ST_clrscr() { not_ported("BE_ST_clrscr"); }
void DrmUS::BE_ST_puts(std::string_view /*text*/) { not_ported("BE_ST_puts"); }
void DrmUS::BE_ST_printf(std::string_view /*text*/) { not_ported("BE_ST_printf"); }
void DrmUS::BE_ST_textcolor(int /*colour*/) { not_ported("BE_ST_textcolor"); }
void DrmUS::BE_ST_textbackground(int /*colour*/) { not_ported("BE_ST_textbackground"); }
void DrmUS::BE_ST_MoveTextCursorTo(int /*x*/, int /*y*/) { not_ported("BE_ST_MoveTextCursorTo"); }
int DrmUS::BE_ST_BiosScanCode() { not_ported("BE_ST_BiosScanCode"); }

}  // namespace dreams
