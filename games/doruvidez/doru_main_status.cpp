// The status box: what Zuvu has. The episodes fill the same frame with their own things.
#include <algorithm>
#include <string>

#include "games/doruvidez/doru_main.h"

namespace doru {

void DoruMain::ShowStatusScreen() {
    const uint32_t before = timecount;
    ClearKeys();
    _status_box();
    ClearKeys();
    while (!(NoBiosKey(0) & 255)) {
    }
    RF_ForceRefresh();
    RF_Refresh();
    RF_Refresh();
    ClearKeys();
    timecount = before;
}

void DoruMain::PrintAt(int x, int y, std::string_view text, bool grey) {
    const int keep_x = sx, keep_y = sy;
    sx = x;
    sy = y;
    if (grey)
        PrintGrey(text);
    else
        Print(text);
    sx = keep_x;
    sy = keep_y;
}

void DoruMain::PrintEndingAt(int x, int y, int64_t number, bool grey) {
    const std::string text = std::to_string(number);
    PrintAt(x + 1 - int(text.size()), y, text, grey);
}

// Columns and rows count from the window's inside; `lower` moves a tile down by pixels.
void DoruMain::_status_text(int row, std::string_view text) { PrintAt(status_x, status_y + row, text, true); }
void DoruMain::_status_blanks(int column, int first, int last) {
    for (int row = first; row <= last; ++row) PrintAt(status_x + column, status_y + row, " ", true);
}
void DoruMain::_status_tile(int column, int row, int lower, int tile) {
    DrawTile(status_x + column, (status_y + row) * 8 + lower, tile);
}

// The upper half of all three boxes: score, next extra Zuvu, and a Zuvu for each life.
void DoruMain::_status_open(int height, std::string_view lives_row, int most_lives) {
    ExpWin(28, height);
    status_x = sx;
    status_y = sy;
    _status_text(0, "    SCORE     EXTRA ZUVU AT ");
    _status_blanks(12, 1, 1);
    PrintEndingAt(status_x + 9, status_y + 1, gamestate.score);
    PrintEndingAt(status_x + 25, status_y + 1, int64_t(lastextra) + EXTRASCORE);
    _status_text(2, lives_row);
    for (int i = 0; i < std::min<int>(gamestate.lives, most_lives); ++i)
        DrawSprite(status_x + 1 + 2 * i, (status_y + 3) * 8, S.ZUVUWALKR1SPR * 4);
    _status_text(height - 1, "     PLEASE PRESS A KEY     ");
}

void DoruMain::_status_open_with_pistol(int height, int pistol_tile) {
    _status_open(height, "    VIVOV            PISTOL ", 9);
    _status_blanks(19, 3, 5);
    _status_tile(21, 3, 4, pistol_tile);
    PrintAt(status_x + 24, status_y + 4, std::to_string(gamestate.ammo));
}

}  // namespace doru
