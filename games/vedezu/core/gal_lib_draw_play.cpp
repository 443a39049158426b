// Drawing over the play view: where it scrolls to, and what the next refresh has to mend.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

bool GalLib::VH_MarkUpdateBlock(int /*x1px*/, int /*y1px*/, int /*x2px*/, int /*y2px*/) {
    not_ported("VH_MarkUpdateBlock");
}

void GalLib::VHB_DrawTile8(int /*x*/, int /*y*/, int /*tile*/) { not_ported("VHB_DrawTile8"); }

void GalLib::VHB_DrawTile8M(int /*x*/, int /*y*/, int /*tile*/) { not_ported("VHB_DrawTile8M"); }

void GalLib::VHB_DrawBitmap(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VHB_DrawBitmap"); }

void GalLib::VHB_DrawMaskedBitmap(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VHB_DrawMaskedBitmap"); }

void GalLib::VHB_DrawSprite(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VHB_DrawSprite"); }

void GalLib::VHB_HLine(int /*x1*/, int /*x2*/, int /*y*/, int /*colour*/) { not_ported("VHB_HLine"); }

void GalLib::VHB_VLine(int /*y1*/, int /*y2*/, int /*x*/, int /*colour*/) { not_ported("VHB_VLine"); }

void GalLib::VHB_Bar(int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) { not_ported("VHB_Bar"); }

void GalLib::VHB_DrawPropString(std::string_view /*text*/, int /*x*/, int /*y*/, int /*font*/, int /*colour*/) {
    not_ported("VHB_DrawPropString");
}

}  // namespace vedezu
