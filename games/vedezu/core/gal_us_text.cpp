// Text windows, and printing into them. Texts are drawn by exclusive or: colour 15 is black on a window's white.
#include "base/log.h"
#include "games/text_window.h"
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

void GalUS::US_Print(std::string_view text) {
    while (!text.empty()) {
        const size_t end = text.find('\n');
        const std::string_view line = text.substr(0, end);
        const Size size = VH_MeasurePropString(line, us_printFont);
        (this->*USL_DrawString)(line, us_printX, us_printY, us_printFont, us_printColour);
        if (end == std::string_view::npos) {
            us_printX = s16(us_printX + size.w);
            return;
        }
        us_printX = us_windowX, us_printY = s16(us_printY + size.h);
        text.remove_prefix(end + 1);
    }
}

void GalUS::US_PrintCentered(std::string_view text) {
    USL_PrintInCenter(text, us_windowX, us_windowY, us_windowX + us_windowW, us_windowY + us_windowH);
}

// A text wider than its box lands far outside the picture, as ever.
void GalUS::USL_PrintInCenter(std::string_view text, int x1, int y1, int x2, int y2) {
    const Size size = VH_MeasurePropString(text, us_printFont);
    const auto centred = [](int from, int to, int length) { return u16(from + u16(u16(to - from) - length) / 2); };
    VHB_DrawPropString(text, centred(x1, x2, size.w), centred(y1, y2, size.h), us_printFont, us_printColour);
}

void GalUS::US_CPrintLine(std::string_view text) {
    constexpr int MAIN_FONT = 3;
    CA_EnsureGrChunk(MAIN_FONT);
    const auto lines = lines_within(
        text, us_windowW, [this](std::string_view part) { return VH_MeasurePropString(part, us_printFont).w; });
    if (lines.size() > 1 && us_brokenLines.insert(std::string(text)).second)
        log_line("Too wide for its window: " + std::string(text));
    for (const std::string_view line : lines) {
        const Size size = VH_MeasurePropString(line, us_printFont);
        (this->*USL_DrawString)(line, us_windowX + (us_windowW - size.w) / 2, us_printY, us_printFont, us_printColour);
        us_printY = s16(us_printY + size.h);
    }
}

void GalUS::US_CPrint(std::string_view text) {
    if (text.size() >= 256) Quit("US_CPrint() - String too long");
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        US_CPrintLine(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

void GalUS::US_ClearWindow() {
    constexpr int WHITE = 15;
    VHB_Bar(us_windowX, us_windowY, us_windowW, us_windowH, WHITE);
    us_printX = us_windowX, us_printY = us_windowY;
}

void GalUS::US_DrawWindow(int x, int y, int w, int h) {
    us_windowX = s16(x * 8), us_windowY = s16(y * 8);
    us_windowW = s16(w * 8), us_windowH = s16(h * 8);
    US_ClearWindow();
    draw_window_frame(us_windowX, us_windowY, us_windowW, us_windowH,
                      [this](int tile, int at_x, int at_y) { VHB_DrawTile8M(at_x, at_y, tile); });
}

void GalUS::US_CenterWindow(int w, int h) {
    US_DrawWindow((VL_EGAVGA_GFX_WIDTH / 8 - w) / 2, (VL_EGAVGA_GFX_HEIGHT / 8 - h) / 2, w, h);
}

// Drawn again at the same place it is gone.
void GalUS::USL_XORICursor(int x, int y, std::string_view text, int cursor) {
    constexpr std::string_view CURSOR = "\x80";  // a letter of the fonts
    us_printX = s16(x + VH_MeasurePropString(text.substr(0, size_t(cursor)), us_printFont).w - 1);
    us_printY = s16(y);
    VHB_DrawPropString(CURSOR, us_printX, us_printY, us_printFont, us_printColour);
}

GalLib::Size GalUS::CK_MeasureMultiline(std::string_view text) {
    Size all;
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        const Size line = VH_MeasurePropString(text.substr(0, end), us_printFont);
        all = {std::max(all.w, line.w), all.h + line.h};
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return all;
}

}  // namespace vedezu
