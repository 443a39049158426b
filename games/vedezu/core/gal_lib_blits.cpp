// The games' planar pictures onto drawing surfaces, eight pixels at a time.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::VL_UnmaskedToSurface(ByteView /*planes*/, VL_Surface & /*dest*/, int /*x*/, int /*y*/, int /*w*/,
                                  int /*h*/) {
    not_ported("VL_UnmaskedToSurface");
}

void GalLib::VL_UnmaskedToScreen(ByteView /*planes*/, int /*x*/, int /*y*/, int /*w*/, int /*h*/) {
    not_ported("VL_UnmaskedToScreen");
}

void GalLib::VL_MaskedBlitToSurface(ByteView /*planes*/, VL_Surface & /*dest*/, int /*x*/, int /*y*/, int /*w*/,
                                    int /*h*/) {
    not_ported("VL_MaskedBlitToSurface");
}

void GalLib::VL_MaskedBlitToScreen(ByteView /*planes*/, int /*x*/, int /*y*/, int /*w*/, int /*h*/) {
    not_ported("VL_MaskedBlitToScreen");
}

void GalLib::VL_1bppToScreen_PM(ByteView /*bits*/, int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) {
    not_ported("VL_1bppToScreen_PM");
}

void GalLib::VL_1bppXorWithScreen(ByteView /*bits*/, int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) {
    not_ported("VL_1bppXorWithScreen");
}

void GalLib::VL_1bppInvBlitToScreen(ByteView /*bits*/, int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) {
    not_ported("VL_1bppInvBlitToScreen");
}

}  // namespace vedezu
