// The page that shows while the game starts: 1.00 tells what PC it found, 1.93 has a panel on red.
//
// An attribute is 16 times the ground's colour (0 to 7) and the letter's colour, and 128 more when the letter blinks.
#include "base/text.h"
#include "games/dreams/game/drm_us.h"

namespace dreams {

static constexpr int COLUMNS = 80, ROWS = 25;

// Lines around a box: upper left corner, level, upper right corner, upright, lower left and lower right corner
static constexpr std::string_view SINGLE = "\xDA\xC4\xBF\xB3\xC0\xD9", DOUBLE = "\xC9\xCD\xBB\xBA\xC8\xBC",
                                  FLAT = "\xD5\xCD\xB8\xB3\xD4\xBE";
// Half blocks fill half a cell and leave the other half in the ground's colour, so edges and
// shadows can be thinner than a row.
static constexpr char FULL = '\xDB', LOWER_HALF = '\xDC', UPPER_HALF = '\xDF', CHECK_MARK = '\xFB';

struct Label {
    int x, y;
    std::string_view text;
    int attr;
};

// ---- Drawing on the text screen

void DrmUS::USL_ScreenDraw(int x, int y, std::string_view text, int attr) {
    // Two bytes for each cell: column 53 in row 15 starts at 2506. Text isn't cut at the right
    // edge but runs on into the next row, and stops at the end of the screen.
    size_t at = size_t(y * COLUMNS + x) * 2;
    for (const char letter : text) {
        if (at + 1 >= textmem.size()) return;
        textmem[at++] = uint8_t(letter);
        textmem[at++] = uint8_t(attr);
    }
}

void DrmUS::USL_ScreenCentre(int y, std::string_view text, int attr) {
    // An odd rest goes to the right: 23 letters start at column 28 and leave 29 free after them.
    USL_ScreenDraw((COLUMNS - int(text.size())) / 2, y, text, attr);
}

void DrmUS::USL_ScreenFill(int x, int y, int w, int h, char letter, int attr) {
    for (int row = y; row < y + h; ++row) USL_ScreenDraw(x, row, std::string(size_t(w), letter), attr);
}

// lines has the six characters in the order given at SINGLE. The inside is blanked, so a box has
// to be drawn before its contents, and w must be at least 2 because w - 2 becomes a size_t.
void DrmUS::USL_ScreenBox(int x, int y, int w, int h, std::string_view lines, int attr) {
    const auto row = [&](int at, char left, char middle, char right) {
        USL_ScreenDraw(x, at, left + std::string(size_t(w - 2), middle) + right, attr);
    };
    row(y, lines[0], lines[1], lines[2]);
    for (int at = y + 1; at < y + h - 1; ++at) row(at, lines[3], ' ', lines[3]);
    row(y + h - 1, lines[4], lines[1], lines[5]);
}

void DrmUS::USL_ClearTextScreen() {
    constexpr int GREY = 7;
    BE_ST_SetScreenMode(EgaCard::MODE_TEXT);
    USL_ScreenFill(0, 0, COLUMNS, ROWS, ' ', GREY);
    BE_ST_MoveTextCursorTo(0, ROWS - 1);
}

// ---- The pages

void DrmUS::US_TextScreen() {
    USL_ClearTextScreen();
    current_gamever_int < 110 ? _show_first_page() : _show_later_page();
}

// The three on red share ground 4 (78 is 4 * 16 + 14) and differ in the letter's colour, so text
// can be lit up by changing its attribute alone.
static constexpr int ON_BLUE = 30, ON_RED = 78, DIM_ON_RED = 72, LIT_ON_RED = 79;

void DrmUS::_show_first_page() {
    constexpr int SHADOW = 16;
    USL_ScreenFill(0, 0, COLUMNS, ROWS, ' ', ON_BLUE);
    USL_ScreenBox(0, 0, COLUMNS, 5, FLAT, ON_BLUE);
    USL_ScreenCentre(1, "Tonight in your dreams:", ON_BLUE);
    USL_ScreenCentre(2, "Zizevidur Azer in \"Dere Zavazo\"", ON_BLUE);
    // Writes the end of the centred title again, in colour 15 instead of 14. The title has 31
    // letters and starts at 24, and 18 stand before the quotation mark, hence 42; another title
    // needs another column.
    USL_ScreenDraw(42, 2, "\"Dere Zavazo\"", ON_BLUE + 1);

    static constexpr int BOXES[][4] = {{2, 6, 37, 6}, {41, 6, 36, 6}, {2, 13, 37, 7}, {41, 13, 36, 7}};
    for (const auto &[x, y, w, h] : BOXES) {
        USL_ScreenBox(x, y, w, h, SINGLE, ON_RED);
        USL_ScreenFill(x + w, y, 1, 1, LOWER_HALF, SHADOW);
        USL_ScreenFill(x + w, y + 1, 1, h - 1, FULL, SHADOW);
        USL_ScreenFill(x + 1, y + h, w, 1, UPPER_HALF, SHADOW);
    }
    // The column before each device stays free for USL_Show's mark, and the x's start at column
    // 63, where US_UpdateTextScreen writes its numbers.
    static constexpr Label LABELS[] = {
        {4, 7, "Video Modes", ON_RED},
        {4, 8, "Available", ON_RED},
        {21, 7, "CGA", DIM_ON_RED},
        {21, 8, "EGA", DIM_ON_RED},
        {21, 9, "VGA", DIM_ON_RED},
        {43, 7, "Detected Input", ON_RED},
        {43, 8, "Devices", ON_RED},
        {60, 7, "Keyboard", DIM_ON_RED},
        {60, 8, "Joystick #1", DIM_ON_RED},
        {60, 9, "Joystick #2", DIM_ON_RED},
        {60, 10, "Mouse", DIM_ON_RED},
        {4, 14, "Detected Sound", ON_RED},
        {4, 15, "Hardware", ON_RED},
        {21, 14, "PC Speaker", DIM_ON_RED},
        {21, 15, "AdLib", DIM_ON_RED},
        {21, 16, "Sound Blaster", DIM_ON_RED},
        {21, 17, "Sound Source", DIM_ON_RED},
        {43, 14, "Memory", ON_RED},
        {53, 14, "Available to Game", ON_RED},
        {53, 15, "Standard  xxxxx Kbytes", DIM_ON_RED},
        {53, 16, "Extended  xxxxx Kbytes", DIM_ON_RED},
        {53, 17, "Expanded  xxxxx Kbytes", DIM_ON_RED},
        {53, 18, "Total     xxxxx Kbytes", DIM_ON_RED},
    };
    for (const Label &label : LABELS) USL_ScreenDraw(label.x, label.y, label.text, label.attr);

    USL_ScreenBox(16, 21, 48, 3, DOUBLE, ON_BLUE);
    USL_ScreenDraw(27, 22, "Initializing...Please Wait ", 156);
}

void DrmUS::_show_later_page() {
    constexpr int RED = 196, STRIPE = 76, GREY = 112, LIGHT_EDGE = 79, DARK_EDGE = 72;
    USL_ScreenFill(0, 0, COLUMNS, ROWS, ' ', RED);
    for (const int y : {11, 16, 20, 23}) USL_ScreenFill(0, y, COLUMNS, 1, LOWER_HALF, STRIPE);

    // Centred: 11 columns are free on either side and 3 rows above and below. It covers the
    // stripes in rows 11, 16 and 20 except at its sides.
    constexpr int X = 11, Y = 3, W = 58, H = 19;  // a panel with the light from its upper left
    USL_ScreenFill(X, Y, W, H, ' ', GREY);
    USL_ScreenFill(X, Y, W, 1, LOWER_HALF, LIGHT_EDGE);
    USL_ScreenFill(X, Y + 1, 1, H - 2, FULL, LIGHT_EDGE);
    USL_ScreenFill(X + W - 1, Y + 1, 1, H - 2, FULL, DARK_EDGE);
    USL_ScreenFill(X, Y + H - 1, W, 1, UPPER_HALF, DARK_EDGE);

    for (const int y : {6, 18}) USL_ScreenFill(X + 1, y, W - 2, 1, ' ', ON_RED);
    USL_ScreenDraw(30, 6, "Let the Dreams begin!", ON_RED);
    USL_ScreenBox(18, 8, 45, 9, DOUBLE, GREY);
    USL_ScreenCentre(9, "Zizevidur Azer falls asleep, and enters", GREY);
    USL_ScreenDraw(34, 11, "DERE ZAVAZO", GREY + 4);
    USL_ScreenCentre(14, "Sleep well, and mind the vegetables.", GREY + 8);
    USL_ScreenDraw(32, 18, "Please standby...", ON_RED);
}

// ---- What was found, and the end

void DrmUS::USL_Show(int x, int y, int cells, bool highlight) {
    USL_ScreenDraw(x, y, {&CHECK_MARK, 1}, DIM_ON_RED);
    if (!highlight) return;
    // Changes the colours alone, the mark's included; x + cells has to stay on the screen.
    for (int at = x; at < x + cells; ++at) textmem[size_t(y * COLUMNS + at) * 2 + 1] = LIT_ON_RED;
}

// This PC has a VGA card, a mouse that nobody moves, and a Sound Blaster, which is an AdLib as well.
void DrmUS::US_UpdateTextScreen() {
    const int main_memory = mainmem / 1024;
    // %5d fills the five x's exactly. The total equals the standard memory, as the other two are
    // 0.
    for (const auto &[y, kilobytes] : {std::pair(15, main_memory), {16, 0}, {17, 0}, {18, main_memory}})
        USL_ScreenDraw(63, y, text_format("%5d", kilobytes), DIM_ON_RED);

    const struct {
        int x, y, cells;
        bool highlight;
    } found[] = {
        {20, 7, 5, false},                                                  // CGA,
        {20, 8, 5, true},                                                   // EGA: the game's mode,
        {20, 9, 5, false},                                                  // VGA
        {59, 7, 10, true},                                                  // keyboard
        {59, 10, 7, true},                                                  // mouse
        {20, 14, 12, sd_soundMode == sdm_PC},                               // speaker
        {20, 16, 15, sd_soundMode == sdm_AdLib || MusicMode == smm_AdLib},  // Sound Blaster
        {52, 15, 24, true},                                                 // standard memory
    };
    for (const auto &item : found) USL_Show(item.x, item.y, item.cells, item.highlight);
    for (int x = 62; x < 75; ++x) textmem[size_t(18 * COLUMNS + x) * 2 + 1] = LIT_ON_RED;
    if (compatability) USL_ScreenDraw(5, 10, "SVGA Compatibility Mode Enabled.", LIT_ON_RED);
    // Covers just the 15 cells of "Initializing...", so "Please Wait" stays behind it.
    USL_ScreenDraw(27, 22, "  Loading...   ", 156);
}

void DrmUS::US_FinishTextScreen() {
    // Each text covers what stood there: 25 cells from column 29 clear the rest of "Please Wait",
    // and 19 from column 30 hide "Please standby..." at 32 to 48.
    if (current_gamever_int < 110)
        USL_ScreenDraw(29, 22, " Ready - Press a Key     ", 154);
    else
        USL_ScreenDraw(30, 18, "Ready - Press a Key", 206);
    // Keys pressed while loading mustn't count as the answer, and the second call keeps the answer
    // from reaching the game. There is no wait if a level was already chosen by play_level or
    // TEDLEVEL.
    IN_ClearKeysDown();
    if (play_level < 0 && !US_ParmPresent("TEDLEVEL")) IN_Ack();
    IN_ClearKeysDown();
    USL_ClearTextScreen();
}

}  // namespace dreams
