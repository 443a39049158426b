// What texts are drawn with.
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

TextSize GalUS::text_size(std::string_view line) { return VH_MeasurePropString(line, us_printFont); }

void GalUS::draw_text(std::string_view line, int x, int y) {
    (this->*USL_DrawString)(line, x, y, us_printFont, us_printColour);
}

void GalUS::US_CPrint(std::string_view text) {
    // A text of 255 characters still passes; one of 256 quits.
    if (text.size() >= 256) Quit("US_CPrint() - String too long");
    LaterGame::US_CPrint(text);
}

TextSize GalUS::CK_MeasureMultiline(std::string_view text) {
    TextSize all;
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        const TextSize line = VH_MeasurePropString(text.substr(0, end), us_printFont);
        all = {std::max(all.w, line.w), all.h + line.h};
        // The last line has no newline behind it, so the step is cut to what is left: "ab\ncd"
        // loses 3 characters, then 2. A newline at the very end adds no line to the height.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return all;
}

}  // namespace vedezu
