// Keys that work on every screen, the questions they ask, points and the DOS games' own cheats.
#include <algorithm>
#include <cctype>

#include "base/text.h"
#include "games/doruvidez/doru_main.h"

namespace doru {

// Serves the keys that work during play and asks the questions they lead to. DoFkeys() takes the
// function keys and Escape, HandleUserKeys() the cheats and the status box. Questions go through
// _ask(), which hands over to _shell_pick() or reads a single key; both give the answer's index or
// -1, so callers such as AskQuit() needn't know which was used, and -1 there just lets play go on.
// DoFkeys() and DoCheat() put timecount back afterwards and force a redraw, since a window covered
// the screen while the clock ran.
void DoruMain::AskQuit() {
    if (for_maker()) _quit_game();
    if (level == TITLEMAP) {
        if (_ask("Quit (Y/N)?", 12, {"Yes", "No"}, "YN", 1) == 0) _quit_game();
        return;
    }
    switch (_ask("Quit to (D)os or\n(T)itle:", 20, {"Dos", "Title"}, "DT", 1)) {
        case 0: _quit_game();
        case 1: resetgame = true;
    }
}

void DoruMain::_quit_game() {
    if (!SaveCtrls()) _notice(20, 2, "Your controls could\nnot be saved!");
    Quit("");
}

void DoruMain::_open_window(int width, int height, std::string_view text) {
    ExpWin(width, height);
    Print(text);
}

void DoruMain::_notice(int width, int height, std::string_view text) {
    _open_window(width, height, text);
    Get();
}

// The number of the answer, or -1: with the shell's rows to choose from, else by one key as the DOS game did.
int DoruMain::_ask(const std::string &question, int width, const std::vector<std::string> &answers,
                   std::string_view keys, int start) {
    if (options) return _shell_pick(question, width, answers, keys, start);
    _open_window(width, 1 + int(std::ranges::count(question, '\n')), question);
    // The low byte is the character. `keys` must hold capitals in the order of the answers,
    // because the character is raised to a capital before the search.
    const size_t answer = keys.find(char(std::toupper(Get() & 255)));
    return answer == std::string_view::npos ? -1 : int(answer);
}

// `rows` mustn't be empty, as the mark moves modulo their count. Grey changes only the drawing: a
// grey row can still be marked and picked, and its number is returned like another's.
int DoruMain::_shell_pick(const std::string &question, int width, const std::vector<std::string> &rows,
                          std::string_view keys, int start, const std::vector<int> &grey) {
    const MenuKeys menu(*this);
    const int count = int(rows.size());
    for (const std::string &row : rows) width = std::max(width, int(row.size()) + 4);
    _open_window(width, 1 + int(std::ranges::count(question, '\n')) + count, question + "\n");
    const int column = leftedge + 1, top = sy;
    const auto is_grey = [&](int row) { return std::ranges::find(grey, row) != grey.end(); };
    for (int row = 0; row < count; ++row) {
        std::string line = "   " + rows[row];
        line.resize(width, ' ');
        sx = leftedge;
        sy = top + row;
        if (is_grey(row))
            PrintGrey(line);
        else
            Print(line);
    }

    int marked = std::clamp(start, 0, count - 1);
    const auto erase = [&] { DrawChar(column, (top + marked) * 8, BLANKCHAR + (is_grey(marked) ? 128 : 0)); };
    shell_asking = question;
    for (int glyph = 0;; glyph = (glyph + 1) % 3) {
        DrawChar(column, (top + marked) * 8, 9 + glyph);
        // Each of the three mark pictures stays for six screen refreshes at the most; a waiting
        // key ends the wait early, so the menu answers at once.
        for (int i = 0; i < 6 && !NoBiosKey(1); ++i) WaitVBL(1);
        if (!NoBiosKey(1)) continue;
        const int key = NoBiosKey(0), scancode = key >> 8, character = key & 255;
        if (scancode == KEY_UP || scancode == KEY_DOWN) {
            erase();
            // Up adds count - 1 instead of taking 1 away, which keeps the sum from going negative:
            // with three rows, up from row 0 gives 2.
            marked = (marked + (scancode == KEY_UP ? count - 1 : 1)) % count;
            continue;
        }
        const size_t letter = keys.find(char(std::toupper(character)));
        const bool chosen = character == CHAR_ENTER || character == ' ';
        if (!chosen && character != CHAR_ESCAPE && letter == std::string_view::npos) continue;
        erase();
        shell_asking.clear();
        return chosen ? marked : character == CHAR_ESCAPE ? -1 : int(letter);
    }
}

// The last key pressed, taken or not. Time spent in what it opens isn't play time.
bool DoruMain::DoFkeys() {
    const int key = keys.NBKscan & 127;
    const bool saves = key == KEY_F5 && !for_maker();
    const bool known = (key >= KEY_F1 && key <= KEY_F4) || saves || key == KEY_ESC;
    const bool quick = (key == KEY_F7 || key == KEY_F9) && shell_quicksave_on();
    if (!known && !quick) return false;

    const uint32_t before = timecount;
    PauseSound();
    ClearKeys();
    switch (key) {
        case KEY_F1: ShowHelpText(); break;
        case KEY_F2:
            // The mark starts on the present setting, and -1 leaves that setting as it is.
            if (const int answer = _ask("Sound (Y/N)?", 13, {"Yes", "No"}, "YN", soundmode ? 0 : 1); answer >= 0)
                soundmode = answer == 0;
            break;
        case KEY_F3:
            if (options)
                OptionsMenu("keys");
            else
                CalibrateKeys();
            break;
        case KEY_F4:
            if (options)
                OptionsMenu("pad");
            else
                CalibrateJoy(1);
            break;
        case KEY_F5: SaveMenu(); break;
        case KEY_ESC:
            if (options && shell_playing && !resetgame)
                OptionsMenu("pause");
            else
                AskQuit();
            break;
        // Just F7 and F9 get here, and only while shell_quicksave_on() holds.
        default: shell_quick_key(key);
    }
    timecount = before;
    ClearKeys();
    ContinueSound();
    RF_ForceRefresh();
    return true;
}

// One call gives one Zuvu at the most, however many thresholds it crosses.
void DoruMain::GivePoints(int toadd) {
    // Added in 64 bits and then cut to 32, so a score too large wraps round instead of overflowing
    // in the sum.
    gamestate.score = int32_t(int64_t(gamestate.score) + toadd);
    if (int64_t(gamestate.score) - lastextra < EXTRASCORE) return;
    PlaySound(SND.EXTRAMANSND);
    // Rounded down to a whole multiple, so the next threshold lies ahead of the score. Were
    // EXTRASCORE 20000, a jump from 19900 to 45000 would set 40000, give one life and put the next
    // at 60000.
    lastextra = gamestate.score / EXTRASCORE * EXTRASCORE;
    ++gamestate.lives;
}

void DoruMain::DoCheat() {
    const uint32_t before = timecount;
    _open_window(
        26, 4,
        episode == 1
            ? "You are now cheating!\nYou just got a pogo stick,\nall the key cards, and\nlots of ray gun charges."
            : "You are now cheating!\nYou just got all the\nkey cards, and lots of\nray gun charges.");
    gamestate.gotPogo = true;
    // Set, not added: the charges are 100 afterwards whatever they were before.
    gamestate.ammo = 100;
    gamestate.keys.fill(true);
    Get();
    RF_ForceRefresh();
    RF_Refresh();
    RF_Refresh();
    timecount = before;
    ClearKeys();
}

void DoruMain::HandleUserKeys() {
    if (keydown[KEY_C] && keydown[KEY_T] && keydown[KEY_SPACE]) return DoCheat();
    if (keydown[KEY_G] && keydown[KEY_O] && keydown[KEY_D]) {
        cheatmode = !cheatmode;
        _notice(20, 1, cheatmode ? "God mode enabled" : "God mode disabled");
        ClearKeys();  // the three are still down
        RF_ForceRefresh();
        if (fix_on("god_lurch")) lasttimecount = timecount;  // without it the next frame counts the time that passed
        return;
    }
    if (wants_status(KEY_SPACE)) {
        PauseSound();
        ShowStatusScreen();
        ContinueSound();
    }
}

int DoruMain::JoyButton() {
    const int port = vm->in8(0x201);  // a pressed button reads 0
    // Button 1 wins when both are held.
    return !(port & 16) ? 1 : !(port & 32) ? 2 : 0;
}

}  // namespace doru
