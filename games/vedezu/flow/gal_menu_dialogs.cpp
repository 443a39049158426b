// The control panel's questions and messages.
#include <algorithm>

#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

// Draws the boxes that cover the watch's face with a question or a short message. USL_DialogSetup
// paints the face, clears a centred area of w by h on it, frames that one pixel outside and
// returns its top left corner, from which the callers place their text. USL_CtlDialog then waits
// for a key and redraws the open card, while USL_LoadSaveMessage returns at once and leaves its
// box on the screen.
GalMenu::Corner GalMenu::USL_DialogSetup(int w, int h) {
    constexpr int FACE_X = 74, FACE_Y = 48, FACE_W = 160, FACE_H = 102;
    VH_DrawMaskedBitmap(FACE_X, FACE_Y, CK_CHUNKNUM("MPIC_WRISTWATCHSCREEN"));
    const int x = FACE_X + (FACE_W - w) / 2, y = FACE_Y + (FACE_H - h) / 2;
    VH_Bar(x, y, w + 1, h + 1, us_menu_backgroundColour);
    for (const int row : {y - 1, y + h + 1}) VH_HLine(x - 1, x + w + 1, row, us_menu_foregroundColour);
    for (const int column : {x - 1, x + w + 1}) VH_VLine(y - 1, y + h + 1, column, us_menu_foregroundColour);
    return {x, y};
}

// The DOS games' letters are 6 pixels high and leave the lowest one free. Taller ones would touch the frame.
int GalMenu::_dialog_height(int lines, int line_h) {
    constexpr int DOS_LETTERS = 6;
    return lines * line_h + (line_h > DOS_LETTERS ? 2 : 0);
}

bool GalMenu::USL_CtlDialog(const std::string &s1, const std::string &s2, const std::string &s3, int min_w) {
    // With 300 pixels of text w is 307 and the box starts at 74 + (160 - 307) / 2 = 1, which puts
    // the frame's left edge in column 0.
    constexpr int WIDEST = 300;
    const std::string lines[] = {_cut_to(s1, WIDEST), _cut_to(s2, WIDEST), _cut_to(s3, WIDEST)};
    int w = min_w;
    for (const std::string &line : lines) w = std::max(w, _watch_size(line).w + 7);
    const int line_h = _watch_size(s1).h;
    const Corner box = USL_DialogSetup(w, _dialog_height(s3.empty() ? 4 : 5, line_h));
    const auto centred = [&](const std::string &line, int y, int colour) {
        _watch_text(line, box.x + (w - _watch_size(line).w) / 2, y, colour);
    };
    // With letters 6 high the three lines start 7, 20 and 26 below the corner, and the rule lies
    // at 18.
    const int first = box.y + line_h + 1, rule = first + 2 * line_h - 1;
    centred(lines[0], first, us_menu_selectedColour);
    VH_HLine(box.x + 3, box.x + w - 3, rule, us_menu_foregroundColour);
    centred(lines[1], rule + 2, us_menu_foregroundColour);
    centred(lines[2], rule + 2 + line_h, us_menu_foregroundColour);

    int key;
    // _menu_key lets a repeating arrow through, so in_keyRepeats is checked here again: a held
    // arrow doesn't answer the question.
    do VL_Present();
    while (!(key = _menu_key()) || in_keyRepeats);
    US_DrawCards();
    if (key == KEY_N) return false;  // also for a player who jumps with it
    return key == KEY_Y || (options && key == KEY_ENTER) || _is_key_of(CTL_JUMP, "jump", key);
}

void GalMenu::USL_LoadSaveMessage(const std::string &s1, const std::string &s2) {
    constexpr size_t LONGEST = 35;
    // The cut counts the quotes too, so a name of more than 33 letters loses the closing one.
    const std::string name = ("'" + s2 + "'").substr(0, LONGEST);
    const Size first = _watch_size(s1), second = _watch_size(name);
    const int w = std::max(first.w, second.w) + 6;
    const Corner box = USL_DialogSetup(w, 2 * first.h + 2);
    _watch_text(s1, box.x + (w - first.w) / 2, box.y + 2, us_menu_selectedColour);
    _watch_text(name, box.x + (w - second.w) / 2, box.y + 2 + first.h, us_menu_selectedColour);
    VH_UpdateScreen();
}

}  // namespace vedezu
