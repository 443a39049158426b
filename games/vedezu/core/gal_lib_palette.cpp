// Colours, the border, and fades. Only the card's 16 palette registers change, never its colours.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::VL_SetPaletteAndBorderColor(const Palette & /*palette*/) { not_ported("VL_SetPaletteAndBorderColor"); }

void GalLib::VL_SetPaletteFromArray(std::span<const int32_t> /*colours*/) { not_ported("VL_SetPaletteFromArray"); }

void GalLib::VL_ColorBorder(int /*colour*/) { not_ported("VL_ColorBorder"); }

void GalLib::VL_SetDefaultPalette() { not_ported("VL_SetDefaultPalette"); }

void GalLib::VL_FadeToBlack() { not_ported("VL_FadeToBlack"); }

void GalLib::VL_FadeFromBlack(bool /*flip*/) { not_ported("VL_FadeFromBlack"); }

}  // namespace vedezu
