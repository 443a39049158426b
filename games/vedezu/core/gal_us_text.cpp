// Text windows, and printing into them.
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

void GalUS::US_Print(std::string_view /*text*/) { not_ported("US_Print"); }

void GalUS::US_PrintCentered(std::string_view /*text*/) { not_ported("US_PrintCentered"); }

void GalUS::USL_PrintInCenter(std::string_view /*text*/, int /*x1*/, int /*y1*/, int /*x2*/, int /*y2*/) {
    not_ported("USL_PrintInCenter");
}

void GalUS::US_CPrintLine(std::string_view /*text*/) { not_ported("US_CPrintLine"); }

void GalUS::US_CPrint(std::string_view /*text*/) { not_ported("US_CPrint"); }

void GalUS::US_ClearWindow() { not_ported("US_ClearWindow"); }

void GalUS::US_DrawWindow(int /*x*/, int /*y*/, int /*w*/, int /*h*/) { not_ported("US_DrawWindow"); }

void GalUS::US_CenterWindow(int /*w*/, int /*h*/) { not_ported("US_CenterWindow"); }

void GalUS::USL_XORICursor(int /*x*/, int /*y*/, std::string_view /*text*/, int /*cursor*/) {
    not_ported("USL_XORICursor");
}

GalLib::Size GalUS::CK_MeasureMultiline(std::string_view /*text*/) { not_ported("CK_MeasureMultiline"); }

}  // namespace vedezu
