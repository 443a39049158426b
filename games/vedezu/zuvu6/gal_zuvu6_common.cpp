// What several of Zuvu 6's creatures do, and how its platforms look.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// A bip drives it, and looks where they go. user3: its sprite
void GalZuvu6::CK6_GoPlatDraw(CK_object &platform) {
    draw_object(platform);
    platform.user3 = RF_AddSpriteDrawUsing16BitOffset(
        platform.user3, platform.posX + CK_INT("CK6_GoplatGikXOffset", 256), platform.posY + 256,
        CK_CHUNKNUM("SPR_PLATBIP1") + (platform.user1 & 7), false, 0);
}

// A walker that is white for a while when it was hit.
void GalZuvu6::CK6_MultihitDraw(CK_object &obj) {
    _draw_walker(obj, !obj.topTI, 2);
    if (_is_white(obj.user1)) draw_object(obj, true);
}

bool GalZuvu6::_on_zuvus_floor(const CK_object &obj) const {
    return obj.clipRects.unitY2 == ck_zuvuObj->clipRects.unitY2;
}

int GalZuvu6::_fore_tile(int tileX, int tileY) const {
    const Words &plane = CA_mapPlanes[1];
    const int64_t at = int64_t(tileY) * ca_mapWidth + tileX;
    return at >= 0 && size_t(at) < plane.size() ? plane[size_t(at)] : 0;
}

void GalZuvu6::add_common_routines() {
    using Module = GalZuvu6;
    add_routines({ROUTINE(CK6_GoPlatDraw), ROUTINE(CK6_MultihitDraw)});
}

}  // namespace vedezu
