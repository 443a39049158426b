// Modes, colours, pages.
#include <utility>

#include "games/dreams/core/drm_vw.h"

namespace dreams {

void DrmVW::VW_Shutdown() {
    VW_SetScreenMode(EgaCard::MODE_TEXT);
    VW_SetLineWidth(80);
}

void DrmVW::VW_SetScreenMode(int mode) {
    lists.forget();
    BE_ST_SetScreenMode(mode);
    VW_SetLineWidth(SCREENWIDTH);
}

void DrmVW::VW_SetLineWidth(int width) {
    BE_ST_EGASetLineWidth(width);
    linewidth = uint16_t(width);
}

// The last byte keeps its value: the DOS program's counter doesn't reach it.
void DrmVW::VW_ClearVideo(int colour) {
    lists.forget();
    vm->card.color_fill(0, colour, 65535);
}

// ---- Colours

void DrmVW::_show_fade(int step) {
    static constexpr uint8_t FADES[4][16] = {{0},
                                             {0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7},
                                             {0, 0, 0, 0, 0, 0, 0, 0, 24, 25, 26, 27, 28, 29, 30, 31},
                                             {0, 1, 2, 3, 4, 5, 6, 7, 24, 25, 26, 27, 28, 29, 30, 31}};
    vm->card.bios_set_palette(FADES[step]);
    vm->card.bios_set_border(BLACK);
    wait_vbl(6);
}

void DrmVW::VW_FadeOut() {
    for (const int step : {3, 2, 1, 0}) _show_fade(step);
    screenfaded = true;
}

void DrmVW::VW_FadeIn() {
    for (const int step : {0, 1, 2, 3}) _show_fade(step);
    screenfaded = false;
}

// ---- Pages

// The card takes the start with a retrace, and the panning at once: so that comes inside of one.
void DrmVW::VW_SetScreen(int start, int pelpan) {
    wait_retrace_end();
    BE_ST_SetScreenStartAddress(start);
    const ShownLists::Display display{uint16_t(start), pelpan & 7};
    lists.present(display, vm->vbl_count, display != playdisplay);
    vm->cpu_work(0);  // first, the writes to the card take their time
    if (!vm->in_retrace()) wait_retrace_start();
    BE_ST_EGASetPelPanning(pelpan);
}

void DrmVW::VW_InitDoubleBuffer() { VW_SetScreen(displayofs + panadjust, 0); }

// Of each line it copies twice as much as the view has, and so most of it again with the next one. That takes its time.
void DrmVW::VW_FixRefreshBuffer() {
    VW_ScreenToScreen(displayofs, bufferofs, 2 * 2 * PORTTILESWIDE, 16 * PORTTILESHIGH);
}

FrameNotes DrmVW::frame_notes() {
    FrameNotes notes;
    const int pan = vm->card.atc[EgaCard::ATR_PELPAN] & 7;
    if (draw_capture) lists.tell(notes, {vm->card.display_start, pan}, vm->vbl_count);
    lists.cover(std::exchange(coverlater, {}));
    return notes;
}

}  // namespace dreams
