// Windows and text in the game's font. Characters 1-8 are a window's border, 9-12 the turning cursor, and 128 more is
// the grey form of a character.
#include <cctype>

#include "base/pad_text_entry.h"
#include "games/doruvidez/doru_lib.h"

namespace doru {

// Draws bordered windows, prints text in them and reads keys and typed lines. All of it shares the
// print position: sx and sy count character cells, and leftedge is the column a new line returns
// to. DrawWindow sets all three to the inside corner, so a window has to be drawn before text is
// printed into it. Input reads its keys through Get and hands them to typed(), or leaves the whole
// line to shell_input when there are shell options.
void DoruLib::DrawWindow(int xl, int yl, int xh, int yh) {
    window.win_xl = xl, window.win_yl = yl, window.win_xh = xh, window.win_yh = yh;
    DrawChar(xl, yl * 8, 1);
    for (int x = xl + 1; x < xh; ++x) DrawChar(x, yl * 8, 2);
    DrawChar(xh, yl * 8, 3);
    for (int y = yl + 1; y < yh; ++y) {
        DrawChar(xl, y * 8, 4);
        for (int x = xl + 1; x < xh; ++x) DrawChar(x, y * 8, BLANKCHAR);
        DrawChar(xh, y * 8, 5);
    }
    DrawChar(xl, yh * 8, 6);
    for (int x = xl + 1; x < xh; ++x) DrawChar(x, yh * 8, 7);
    DrawChar(xh, yh * 8, 8);
    sx = leftedge = xl + 1;
    sy = yl + 1;
}

void DoruLib::CenterWindow(int width, int height) {
    // Width and height are those of the inside; the border adds a cell on each side.
    const int xl = screencenterx - width / 2, yl = screencentery - height / 2;
    DrawWindow(xl, yl, xl + width + 1, yl + height + 1);
}

void DoruLib::_grow_window(int width, int height) {
    // The smaller sizes are drawn first, each for one retrace, so the window seems to grow. A 5 by
    // 3 window appears as 1 by 1, 3 by 1 and then 5 by 3.
    if (width > 2 || height > 2) _grow_window(width > 2 ? width - 2 : width, height > 2 ? height - 2 : height);
    WaitVBL(1);
    CenterWindow(width, height);
}

void DoruLib::ExpWin(int width, int height) {
    _grow_window(width, height);
    ignore_held_keys();  // whoever opens a window asks something new: nobody could read it before
}

// Who knows a menu goes on before it stands there. What else is pressed meanwhile may still be meant for play.
void DoruLib::_menu_window(int width, int height) {
    ignore_held_keys();
    _grow_window(width, height);
    const int last = keys.NBKscan & 127;
    ignore_held_keys();
    // ignore_held_keys has just emptied NBKscan, so the saved code is put back with bit 128, the
    // mark of a key not yet read.
    if (last == KEY_ENTER || last == KEY_ESC) keys.NBKscan = uint16_t(last | 128);
}

void DoruLib::CharBar(int xl, int yl, int xh, int yh, int c) {
    for (int y = yl; y <= yh; ++y)
        for (int x = xl; x <= xh; ++x) DrawChar(x, y * 8, c);
}

void DoruLib::DrawFrame(int x1, int y1, int x2, int y2, int type) {
    // Each type of frame has its characters 22 further on: type 0 uses 1 to 8, the window's own
    // border, and type 1 uses 23 to 30.
    const int first = type * 22 + 1;
    for (int x = x1 + 1; x < x2; ++x) DrawChar(x, y1 * 8, first + 1), DrawChar(x, y2 * 8, first + 6);
    for (int y = y1 + 1; y < y2; ++y) DrawChar(x1, y * 8, first + 3), DrawChar(x2, y * 8, first + 4);
    DrawChar(x1, y1 * 8, first), DrawChar(x2, y1 * 8, first + 2);
    DrawChar(x1, y2 * 8, first + 5), DrawChar(x2, y2 * 8, first + 7);
}

// Adds `more` to each character that isn't a line break, so 'A' is drawn as 65 or, in grey, as
// 193. Nothing wraps at the window's edge.
static void print(DoruLib &lib, std::string_view text, int more) {
    for (const char letter : text) {
        if (letter == '\n')
            ++lib.sy, lib.sx = lib.leftedge;
        else if (letter == '\r')
            lib.sx = lib.leftedge;
        else
            lib.DrawChar(lib.sx++, lib.sy * 8, (uint8_t(letter) + more) & 255);
    }
}

void DoruLib::Print(std::string_view text) { print(*this, text, 0); }
void DoruLib::PrintGrey(std::string_view text) { print(*this, text, 128); }
void DoruLib::PrintInt(int value) { Print(std::to_string(value)); }

void DoruLib::PrintC(std::string_view text) {
    sx = 1 + screencenterx - int(text.size()) / 2;
    Print(text);
}

int DoruLib::Get() {
    // NoBiosKey(1) only looks, so the key is still there for NoBiosKey(0) to take once the cursor
    // has been wiped.
    for (int frame = 0; NoBiosKey(1) == 0; frame = (frame + 1) & 3) {
        DrawChar(sx, sy * 8, 9 + frame);
        WaitVBL(5);
    }
    DrawChar(sx, sy * 8, BLANKCHAR);
    return NoBiosKey(0);
}

// A typed key in a line of text. True when it ends the line.
static bool typed(DoruLib &lib, int character, size_t max_len, std::string &text) {
    character = std::toupper(character);
    if (character == DoruLib::CHAR_ENTER || character == DoruLib::CHAR_ESCAPE) return true;
    if ((character == 8 || character == 127) && !text.empty()) {
        text.pop_back();
        // Blanks the cursor's cell and steps back onto the removed letter, which the next cursor
        // then draws over.
        lib.DrawChar(lib.sx--, lib.sy * 8, DoruLib::BLANKCHAR);
    } else if (character >= 32 && character <= 122 && text.size() < max_len) {
        text += char(character);
        lib.DrawChar(lib.sx++, lib.sy * 8, character);
    }
    return false;
}

bool DoruLib::Input(int max_len, std::string &text) {
    text.clear();
    if (options) return shell_input(max_len, text);
    while (true) {
        const int character = Get() & 255;
        // After Esc the letters typed so far stay in `text`; only the result tells that the player
        // gave up.
        if (typed(*this, character, size_t(max_len), text)) return character == CHAR_ENTER;
    }
}

// For pads and touch screens as well: up and down choose a letter, right takes it, left goes back.
bool DoruLib::shell_input(int max_len, std::string &text) {
    constexpr std::string_view LETTERS = PadTextEntry::LETTERS;
    struct Asking {  // also when a quit ends the wait
        DoruLib &lib;
        explicit Asking(DoruLib &lib) : lib(lib) { lib.shell_asking = "name", lib.shell_reads_text = true; }
        ~Asking() { lib.shell_asking.clear(), lib.shell_reads_text = false; }
    } asking(*this);

    const int letters = int(LETTERS.size());
    // -1 means that no letter is being chosen.
    int candidate = -1;
    const auto take = [&] {
        // With no letter chosen, taking one types a space.
        const char letter = candidate < 0 ? ' ' : LETTERS[candidate];
        text += letter;
        DrawChar(sx++, sy * 8, letter);
        candidate = -1;
    };
    while (true) {
        int k;
        if (candidate < 0) {
            k = Get();
        } else {
            DrawChar(sx, sy * 8, LETTERS[candidate] + 128);
            while (NoBiosKey(1) == 0) WaitVBL(1);
            DrawChar(sx, sy * 8, BLANKCHAR);
            k = NoBiosKey(0);
        }
        const int scancode = k >> 8, character = k & 255;
        const bool room = int(text.size()) < max_len, arrow = character == 1;
        if (arrow && scancode == KEY_UP) {
            // From -1 this gives the first letter, and the last letter leads round to the first.
            if (room) candidate = (candidate + 1) % letters;
        } else if (arrow && scancode == KEY_DOWN) {
            if (room) candidate = candidate <= 0 ? letters - 1 : candidate - 1;
        } else if (arrow && scancode == KEY_RIGHT) {
            if (room) take();
        } else if (arrow && scancode == KEY_LEFT) {
            // Left drops the letter being chosen; only when there is none does it delete the last
            // one typed.
            if (candidate < 0) typed(*this, 8, size_t(max_len), text);
            candidate = -1;
        } else {
            // Enter first takes the letter being chosen, then ends the line below: BO with A on
            // offer gives BOA.
            if (character == CHAR_ENTER && candidate >= 0 && room) take();
            candidate = -1;
            if (typed(*this, shell_letter(scancode, char(character)), size_t(max_len), text))
                return character == CHAR_ENTER;
        }
    }
}

}  // namespace doru
