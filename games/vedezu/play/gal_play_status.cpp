// The status window, which slides down over the picture of play.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_ShowStatusWindow() { not_ported("CK_ShowStatusWindow"); }

void GalPlay::CK_DrawStatusWindow() { not_ported("CK_DrawStatusWindow"); }

void GalPlay::CK_ScrollStatusWindow() { not_ported("CK_ScrollStatusWindow"); }

void GalPlay::CK_DrawLongRight(int /*x*/, int /*y*/, int /*places*/, int /*blankTile*/, int /*value*/) {
    not_ported("CK_DrawLongRight");
}

}  // namespace vedezu
