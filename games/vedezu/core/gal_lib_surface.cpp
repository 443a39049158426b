// Fills and copies on drawing surfaces.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::VL_SurfaceRect(VL_Surface & /*dst*/, int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) {
    not_ported("VL_SurfaceRect");
}

void GalLib::VL_SurfaceRect_PM(VL_Surface & /*dst*/, int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/,
                               int /*mapmask*/) {
    not_ported("VL_SurfaceRect_PM");
}

void GalLib::VL_ScreenRect(int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) { not_ported("VL_ScreenRect"); }

void GalLib::VL_ScreenRect_PM(int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) {
    not_ported("VL_ScreenRect_PM");
}

void GalLib::VL_ClearScreen(int /*colour*/) { not_ported("VL_ClearScreen"); }

void GalLib::VL_SurfaceToSurface(const VL_Surface & /*src*/, VL_Surface & /*dst*/, int /*x*/, int /*y*/, int /*sx*/,
                                 int /*sy*/, int /*sw*/, int /*sh*/) {
    not_ported("VL_SurfaceToSurface");
}

void GalLib::VL_SurfaceToScreen(const VL_Surface & /*src*/, int /*x*/, int /*y*/, int /*sx*/, int /*sy*/, int /*sw*/,
                                int /*sh*/) {
    not_ported("VL_SurfaceToScreen");
}

void GalLib::VL_SurfaceToSelf(VL_Surface & /*surface*/, int /*x*/, int /*y*/, int /*sx*/, int /*sy*/, int /*sw*/,
                              int /*sh*/) {
    not_ported("VL_SurfaceToSelf");
}

void GalLib::VL_ScrollScreen(int /*x*/, int /*y*/) { not_ported("VL_ScrollScreen"); }

}  // namespace vedezu
