// The release's pictures, tiles, sprites and letters on the screen surface; lines and bars.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

template <class Entry>
static const Entry &entry_of(const std::vector<Entry> &table, int number) {
    static const Entry NONE;
    return number >= 0 && size_t(number) < table.size() ? table[size_t(number)] : NONE;
}

const PictureSize &GalLib::VH_GetBitmapTableEntry(int bitmap) const { return entry_of(data->bitmap_table, bitmap); }

const PictureSize &GalLib::VH_GetMaskedBitmapTableEntry(int bitmap) const {
    return entry_of(data->masked_table, bitmap);
}

const SpriteInfo &GalLib::VH_GetSpriteTableEntry(int sprite) const { return entry_of(data->sprite_table, sprite); }

GalLib::Size GalLib::VH_MeasurePropString(std::string_view /*text*/, int /*font*/) {
    not_ported("VH_MeasurePropString");
}

void GalLib::VH_Plot(int /*x*/, int /*y*/, int /*colour*/) { not_ported("VH_Plot"); }

void GalLib::VH_HLine(int /*x1*/, int /*x2*/, int /*y*/, int /*colour*/) { not_ported("VH_HLine"); }

void GalLib::VH_VLine(int /*y1*/, int /*y2*/, int /*x*/, int /*colour*/) { not_ported("VH_VLine"); }

void GalLib::VH_Bar(int /*x*/, int /*y*/, int /*w*/, int /*h*/, int /*colour*/) { not_ported("VH_Bar"); }

void GalLib::VH_DrawTile8(int /*x*/, int /*y*/, int /*tile*/) { not_ported("VH_DrawTile8"); }

void GalLib::VH_DrawTile8M(int /*x*/, int /*y*/, int /*tile*/) { not_ported("VH_DrawTile8M"); }

void GalLib::VH_DrawBitmap(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VH_DrawBitmap"); }

void GalLib::VH_DrawMaskedBitmap(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VH_DrawMaskedBitmap"); }

void GalLib::VH_DrawSprite(int /*x*/, int /*y*/, int /*chunk*/) { not_ported("VH_DrawSprite"); }

void GalLib::VH_DrawShiftedSprite(int /*x*/, int /*y*/, int /*chunk*/, int /*shift*/) {
    not_ported("VH_DrawShiftedSprite");
}

void GalLib::VH_DrawShiftedSpriteMask(int /*x*/, int /*y*/, int /*chunk*/, int /*shift*/, int /*colour*/) {
    not_ported("VH_DrawShiftedSpriteMask");
}

void GalLib::VH_DrawPropChar(int /*x*/, int /*y*/, int /*font*/, int /*character*/, int /*colour*/) {
    not_ported("VH_DrawPropChar");
}

void GalLib::VH_DrawPropString(std::string_view /*text*/, int /*x*/, int /*y*/, int /*font*/, int /*colour*/) {
    not_ported("VH_DrawPropString");
}

}  // namespace vedezu
