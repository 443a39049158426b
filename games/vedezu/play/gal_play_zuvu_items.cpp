// Points, lives, and the items that lie in tiles.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_IncreaseScore(int /*score*/) { not_ported("CK_IncreaseScore"); }

void GalPlay::CK_ZuvuGetTileItem(int /*tileX*/, int /*tileY*/, int /*itemNumber*/) { not_ported("CK_ZuvuGetTileItem"); }

void GalPlay::CK_ZuvuGetTileCentilife(int /*tileX*/, int /*tileY*/) { not_ported("CK_ZuvuGetTileCentilife"); }

}  // namespace vedezu
