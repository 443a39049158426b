// The help texts, in the panel's lower part. They scroll line by line or page by page.
#include <cstdlib>

#include "games/dreams/game/drm_panel.h"
#include "games/engine/text_window.h"

namespace dreams {

static constexpr int MARGIN = 4;  // pixels to the left of a text

bool DrmPanel::USL_CtlHButtonCustom(UICall call, int level, int n) {
    if (call == uic_Draw) return false;
    UserItem &item = _item({level, n});
    const Bytes *const texts[] = {&data->game_text, &data->context_text, &data->story_text};
    const size_t size = current_gamever_int < 110 ? 5000 : 5600;  // more of a text doesn't show
    const MemoryKey copy{MemoryKey::SCREEN, HELP_TEXT}, lines{MemoryKey::SCREEN, HELP_LINES};

    item.selected = true;
    USL_DrawItem(level, n);
    USL_ClearBottom();
    _warn("Loading & Formatting Text...");
    VW_UpdateScreen();
    const std::string text = text_of(*texts[n]).substr(0, size);
    mm.get(copy, int64_t(size));
    mm.get(lines, 1000);
    USL_DoHelp(text.empty() ? "This copy of the game doesn't have the text.\n" : text);
    mm.free(copy);
    mm.free(lines);
    item.selected = false;
    USL_DrawItem(level, n);
    return false;
}

// A line ends at its line feed, or after the last word that fits. What follows the last line feed doesn't show.
std::vector<std::string> DrmPanel::USL_FormatHelp(std::string text) {
    const int width = us_windowW - MARGIN;
    const auto width_of = [this](std::string_view part) { return text_size(part).w; };
    std::vector<std::string> lines;
    size_t start = 0, fits = 0;  // of the line, and the end of its last word that fits
    const auto end_line = [&](size_t end) {
        std::string_view line = std::string_view(text).substr(start, end - start);
        if (line.ends_with(' ')) line.remove_suffix(1);
        for (const std::string_view part : lines_within(line, width, width_of)) lines.emplace_back(part);
        start = fits = end + 1;
    };
    for (size_t at = 0; at < text.size() && text[at] != '~'; ++at) {
        if (text[at] == '\r') text[at] = ' ';
        if (text[at] == '\n') {
            end_line(at);
        } else if (text[at] != ' ') {
            continue;
        } else if (at == start && at > 0 && text.substr(at + 1, 1) != " ") {
            start = fits = at + 1;  // two blanks after a line's end indent the next one, a single one doesn't
        } else if (width_of(std::string_view(text).substr(start, at - start)) < width) {
            fits = at;
        } else if (fits > start) {
            end_line(fits);
            at = start;  // so a blank that comes first stays
        } else {
            end_line(at);
        }
    }
    return lines;
}

void DrmPanel::USL_DrawHelp(const std::vector<std::string> &lines, int first, int end, int at, int height) {
    for (int line = first; line < std::min(end, int(lines.size())); ++line, ++at)
        draw_text(lines[size_t(line)], us_windowX + MARGIN, us_windowY + at * height);
}

// Only the new line is drawn; the others move on the display itself.
void DrmPanel::_scroll_help(const std::vector<std::string> &lines, int first, int step, int height) {
    const int page = us_windowH / height, fresh = step > 0 ? page - 1 : 0, width = us_windowW / 8;
    VWB_Bar(us_windowX, us_windowY + fresh * height, us_windowW, height, WHITE);
    USL_DrawHelp(lines, first + fresh, first + fresh + 1, fresh, height);

    const auto at = [&](int line) { return panadjust + ylookup(us_windowY + line * height) + us_windowX / 8; };
    if (step > 0) {
        wait_vbl(1);
        VW_ScreenToScreen(displayofs + at(1), displayofs + at(0), width, us_windowH - height);
    } else {
        for (int line = page - 1; line > 0; --line)
            VW_ScreenToScreen(displayofs + at(line - 1), displayofs + at(line), width, height);
    }
    VW_ScreenToScreen(bufferofs + at(fresh), displayofs + at(fresh), width, height);
}

void DrmPanel::USL_DoHelp(const std::string &text) {
    _warn("Arrow Keys Move / Escape Exits");
    const Meanwhile lower(window(), BottomWindow);
    US_ClearWindow();
    VW_HideCursor();
    VW_UpdateScreen();

    const std::vector<std::string> lines = USL_FormatHelp(text);
    const int height = std::max(text_size("").h, 1), page = us_windowH / height;
    const int last = std::max(int(lines.size()) - page, 0);
    constexpr uint32_t PACE = 5;  // tics from move to move
    uint32_t moved = 0;
    int first = 0, shown = -2;  // lines at the top. Nothing shows yet
    IN_ClearKeysDown();
    while (true) {
        if (std::abs(first - shown) == 1) {
            _scroll_help(lines, first, first - shown, height);
        } else if (first != shown) {
            US_ClearWindow();
            USL_DrawHelp(lines, first, first + page, 0, height);
            VW_UpdateScreen();
        }
        if (first != shown) moved = SD_GetTimeCount();
        shown = first;

        poll_event();
        const int key = IN_GetKeyState(IN_GetLastScan()) ? IN_GetLastScan() : 0;
        if (key == KEY_ESC && !in_keyRepeats) break;
        if (SD_GetTimeCount() - moved < PACE) continue;  // a short press is one line
        if (key == KEY_UP) first = std::max(first - 1, 0);
        if (key == KEY_DOWN) first = std::min(first + 1, last);
        if (key != KEY_PGUP && key != KEY_PGDN) continue;
        if (!in_keyRepeats) first = std::clamp(first + (key == KEY_PGUP ? -page : page), 0, last);
        IN_SetLastScan(0);  // a page for each press
    }
    IN_ClearKeysDown();
    VW_ShowCursor();
    US_ClearWindow();
    VW_UpdateScreen();
}

}  // namespace dreams
