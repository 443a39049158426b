// Text windows, printing into them, and typed lines. Texts are drawn by exclusive or: colour 15 is black on a window's white.
#include "base/log.h"
#include "games/engine/later_game.h"
#include "games/engine/text_window.h"
#include "games/engine/typed_line.h"

void LaterGame::US_Print(std::string_view text) {
    while (!text.empty()) {
        const size_t end = text.find('\n');
        const std::string_view line = text.substr(0, end);
        const TextSize size = text_size(line);
        draw_text(line, us_printX, us_printY);
        if (end == std::string_view::npos) {
            us_printX = s16(us_printX + size.w);
            return;
        }
        us_printX = us_windowX, us_printY = s16(us_printY + size.h);
        text.remove_prefix(end + 1);
    }
}

void LaterGame::US_PrintCentered(std::string_view text) {
    USL_PrintInCenter(text, us_windowX, us_windowY, us_windowX + us_windowW, us_windowY + us_windowH);
}

void LaterGame::USL_PrintInCenter(std::string_view text, int x1, int y1, int x2, int y2) {
    const TextSize size = text_size(text);
    draw_text(text, x1 + std::max(0, x2 - x1 - size.w) / 2, y1 + std::max(0, y2 - y1 - size.h) / 2);
}

void LaterGame::US_CPrintLine(std::string_view text) {
    const auto lines = lines_within(text, us_windowW, [this](std::string_view part) { return text_size(part).w; });
    if (lines.size() > 1 && broken_lines.insert(std::string(text)).second)
        log_line("Too wide for its window: " + std::string(text));
    for (const std::string_view line : lines) {
        const TextSize size = text_size(line);
        draw_text(line, us_windowX + (us_windowW - size.w) / 2, us_printY);
        us_printY = s16(us_printY + size.h);
    }
}

void LaterGame::US_CPrint(std::string_view text) {
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        US_CPrintLine(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

void LaterGame::US_ClearWindow() {
    constexpr int WHITE = 15;
    draw_bar(us_windowX, us_windowY, us_windowW, us_windowH, WHITE);
    us_printX = us_windowX, us_printY = us_windowY;
}

void LaterGame::US_DrawWindow(int x, int y, int w, int h) {
    us_windowX = s16(x * 8), us_windowY = s16(y * 8);
    us_windowW = s16(w * 8), us_windowH = s16(h * 8);
    US_ClearWindow();
    draw_window_frame(us_windowX, us_windowY, us_windowW, us_windowH,
                      [this](int tile, int at_x, int at_y) { draw_masked_tile8(at_x, at_y, tile); });
}

void LaterGame::US_CenterWindow(int w, int h) {
    constexpr int COLUMNS = 40, ROWS = 25;
    US_DrawWindow((COLUMNS - w) / 2, (ROWS - h) / 2, w, h);
}

// Drawn again at the same place it is gone.
void LaterGame::USL_XORICursor(int x, int y, std::string_view text, int cursor) {
    constexpr std::string_view CURSOR = "\x80";  // a letter of the fonts
    draw_text(CURSOR, x + text_size(text.substr(0, size_t(cursor))).w - 1, y);
}

namespace {

// While it lives, pads and touch controls send letters instead of the game's controls, and keys what they print.
class TextEntry {
public:
    TextEntry(GameEngine &engine, bool on) : engine(engine) { set(on); }
    ~TextEntry() { set(false); }
    TextEntry(const TextEntry &) = delete;
    TextEntry &operator=(const TextEntry &) = delete;

private:
    void set(bool on) { engine.shell_text_entry = engine.shell_reads_text = on; }
    GameEngine &engine;
};

struct Shown {
    std::string text;
    bool with_cursor = false;
    int cursor = 0;
    bool operator==(const Shown &) const = default;
};

}  // namespace

bool LaterGame::US_LineInput(int x, int y, std::string &text, bool escok, int maxchars, int maxwidth) {
    const auto narrow = [this, maxwidth](const std::string &line) { return !maxwidth || text_size(line).w < maxwidth; };
    TypedLine line(text, {.escape = escok, .pad = options != nullptr, .characters = maxchars, .narrow = narrow});

    Shown shown;
    const auto draw = [&](const std::string &letters) { draw_text(letters, x, y); };
    const auto show = [&](const Shown &now) {  // what is drawn a second time vanishes
        if (now == shown) return;
        if (shown.with_cursor) USL_XORICursor(x, y, shown.text, shown.cursor);
        if (now.text != shown.text) draw(shown.text), draw(now.text);
        if (now.with_cursor) USL_XORICursor(x, y, now.text, now.cursor);
        shown = now;
        show_drawn();
    };

    const TextEntry entry(*this, options != nullptr);
    in_lastKeyScanned = 0, in_lastASCII = 0;
    bool typing = false;  // what is still held from before types nothing
    while (line.state() == TypedLine::TYPING) {
        poll();
        typing = typing || IN_CheckAck();
        const int key = std::exchange(in_lastKeyScanned, uint8_t(0));
        const char character = std::exchange(in_lastASCII, char(0));
        if (typing) line.type(key, character);
        const bool with_cursor = line.cursor_shows(SD_GetTimeCount());
        show({line.text(), with_cursor, with_cursor ? line.cursor() : 0});
    }
    const bool accepted = line.state() == TypedLine::ACCEPTED;
    show({accepted ? line.text() : ""});
    if (accepted) text = line.text();
    IN_ClearKeysDown();
    return accepted;
}
