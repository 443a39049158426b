// Zuvu's buttons, and the keys that stop play for a while.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_HandleInput() { not_ported("CK_HandleInput"); }

void GalPlay::CK_CheckKeys() { not_ported("CK_CheckKeys"); }

void GalPlay::CK_ItemCheat() { not_ported("CK_ItemCheat"); }

}  // namespace vedezu
