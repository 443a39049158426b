// Files of saved games. Their first bytes say what they are.
#include "games/dreams/game/drm_us.h"

namespace dreams {

std::string DrmUS::USL_GiveSaveName(int /*game*/) const { return ""; }
void DrmUS::USL_CheckSavedGames() { not_ported("USL_CheckSavedGames"); }
US_SaveGame DrmUS::_us_read_game_header(ByteView /*file*/) const { return {}; }
Bytes DrmUS::_us_game_header(std::string_view /*name*/, bool /*present*/) const { return {}; }
Words DrmUS::CA_RLEWCompress(const Words & /*plane*/) { not_ported("CA_RLEWCompress"); }

}  // namespace dreams
