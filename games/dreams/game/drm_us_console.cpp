// The text screen, and a key before the game has its own keyboard.
#include "games/dreams/game/drm_us.h"

namespace dreams {

static constexpr int COLUMNS = 80, ROWS = 25, LINE = COLUMNS * 2;

void DrmUS::BE_ST_clrscr() {
    USL_ScreenFill(0, 0, COLUMNS, ROWS, ' ', be_textattr);
    BE_ST_MoveTextCursorTo(0, 0);
}

void DrmUS::BE_ST_puts(std::string_view text) {
    BE_ST_printf(text);
    BE_ST_printf("\n");
}

void DrmUS::BE_ST_printf(std::string_view text) {
    for (const char c : text) {
        if (c != '\n') USL_ScreenDraw(textcursor_x++, textcursor_y, {&c, 1}, be_textattr);
        // The cursor wraps as soon as column 79 is filled, so a text of 80 letters with a newline
        // after it leaves an empty row.
        if (c == '\n' || textcursor_x == COLUMNS) textcursor_x = 0, ++textcursor_y;
        if (textcursor_y < ROWS) continue;
        // Moves rows 1 to 24 up by one; copying forwards is right because the target lies before
        // the source.
        std::copy(textmem.begin() + LINE, textmem.end(), textmem.begin());
        textcursor_y = ROWS - 1;
        USL_ScreenFill(0, textcursor_y, COLUMNS, 1, ' ', be_textattr);
    }
}

void DrmUS::BE_ST_textcolor(int colour) { be_textattr = uint8_t((be_textattr & 0xF0) | (colour & 15)); }

// 0x8F keeps the blink bit and the letter's colour: 7 with ground 4 becomes 71.
void DrmUS::BE_ST_textbackground(int colour) { be_textattr = uint8_t((be_textattr & 0x8F) | (colour & 7) << 4); }

void DrmUS::BE_ST_MoveTextCursorTo(int x, int y) { textcursor_x = x, textcursor_y = y; }

// The game's own keyboard hears nothing of it.
int DrmUS::BE_ST_BiosScanCode() {
    int pressed = 0;
    // Codes from 128 up are released keys, and the first press wins. The old handler returns when
    // bios goes out of scope.
    const Meanwhile bios(vm->int9, [this, &pressed] {
        if (!pressed && vm->port60 < 128) pressed = vm->port60;
    });
    while (!pressed) poll_event();
    return pressed;
}

}  // namespace dreams
