// Colours, the border, and fades. Only the card's 16 palette registers change, never its colours.
#include <algorithm>

#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// From black to the default colours: the bright half comes first. The border never fades.
static constexpr Palette FADE[] = {{},
                                   {0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7},
                                   {0, 0, 0, 0, 0, 0, 0, 0, 24, 25, 26, 27, 28, 29, 30, 31},
                                   {0, 1, 2, 3, 4, 5, 6, 7, 24, 25, 26, 27, 28, 29, 30, 31}};
// The first two are places in FADE. A fade shows all four steps for 6 tics each, 24 in all.
static constexpr int FADED = 0, FULL = 3, TICS_A_STEP = 6;

// Entry 16 is the border, which the rows of FADE don't set. The palette comes by value, so FADE
// itself stays unchanged.
static Palette with_border(Palette palette, int colour) {
    palette[16] = u8(colour);
    return palette;
}

// The other palette functions here go through this one, which keeps vl_adapterPalette equal to
// what the card was given. _memory_rules relies on that to restore the border.
void GalLib::VL_SetPaletteAndBorderColor(const Palette &palette) {
    vl_adapterPalette = palette;
    vm->card.bios_set_palette(palette);
}

void GalLib::VL_SetPaletteFromArray(std::span<const int32_t> colours) {
    Palette palette = vl_adapterPalette;
    // A shorter list leaves the remaining colours as they are, and entries past 16 are ignored, so
    // the border is never touched.
    for (size_t i = 0; i < std::min<size_t>(colours.size(), 16); ++i) palette[i] = u8(colours[i]);
    VL_SetPaletteAndBorderColor(palette);
}

void GalLib::VL_ColorBorder(int colour) {
    // Remembered as well, since fades and the default palette build their border from it.
    vl_border_color = u8(colour);
    VL_SetPaletteAndBorderColor(with_border(vl_adapterPalette, colour));
}

void GalLib::VL_SetDefaultPalette() {
    VL_SetPaletteAndBorderColor(with_border(FADE[FULL], vl_border_color));
    vl_screenFaded = false;
}

void GalLib::VL_FadeToBlack() {
    // Begins with the full default colours, whatever palette was set before.
    for (int step = FULL; step >= FADED; --step) {
        VL_SetPaletteAndBorderColor(with_border(FADE[step], vl_border_color));
        VL_Present();
        VL_DelayTics(TICS_A_STEP);
    }
    vl_screenFaded = true;
}

void GalLib::VL_FadeFromBlack(bool flip) {
    for (int step = FADED; step <= FULL; ++step) {
        VL_SetPaletteAndBorderColor(with_border(FADE[step], vl_border_color));
        if (flip) {
            VL_Present();
            VL_DelayTics(TICS_A_STEP);
        } else {
            // Without `flip` the picture isn't presented anew; only the palette changes between
            // the waits.
            wait_vbl(TICS_A_STEP);
        }
    }
    vl_screenFaded = false;
}

}  // namespace vedezu
