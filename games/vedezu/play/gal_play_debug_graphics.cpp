// The debug keys that look at graphics: a viewer of sprites, and walls made visible.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_SpriteTest() { not_ported("CK_SpriteTest"); }

void GalPlay::CK_WallDebug() { not_ported("CK_WallDebug"); }

void GalPlay::CK_OverlayForegroundTile(int /*fgTile*/, int /*overlayTile*/) { not_ported("CK_OverlayForegroundTile"); }

}  // namespace vedezu
