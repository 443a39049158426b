// The shell's pages: their key caps, and their rows in the panel's lower part.
#include <algorithm>
#include <utility>

#include "base/text.h"
#include "games/dreams/game/drm_panel.h"
#include "games/engine/text_window.h"

namespace dreams {

// The cards of the controls' button.
static constexpr struct {
    const char *caption, *help;
    // USL_CheckScan takes the column first and then the cards in order, so a key that an enabled
    // item uses earlier never reaches this one.
    int key;
    const char *page;
} SHELL_CARDS[] = {{"Input", "Controls: Keys, Controller, Touch", Scancodes::KEY_F3, "controls"},
                   {"Video", "Display: Fullscreen, Pixel Shape", Scancodes::KEY_V, "display"},
                   {"Audio", "Audio: the Volume of Effects", Scancodes::KEY_A, "sound"},
                   {"Game", "Gameplay: Mode, Quicksave, Fixes", Scancodes::KEY_G, "gameplay"},
                   {"Cheat", "Cheats (Only During a Game)", Scancodes::KEY_C, "cheats"}};

// The column's order changes, so that help and the best players come last, and the controls' card gets the shell's pages.
void DrmPanel::_shell_panel_setup() {
    // USL_SetUpCtlPanel asks for this flag, so the changes happen once. A second run would add
    // another "Score" cap.
    shell_cards = true;
    shell_rows.only_in_game = "Only During a Game";
    shell_rows.not_now = "Not Now";
    shell_rows.edit = [](const ShellPage &, OptionRows &rows) {
        std::erase_if(rows, [](const OptionRow &row) { return row.key == "pad_fixed"; });
    };

    // Only the rectangles move. START, DISK and the others stay the indexes into CtlPanels and
    // CtlPanels2, so Shift with a digit still follows the old order, not the one on the screen.
    constexpr int ORDER[] = {START, DISK, CONTROLS, SOUND, MUSIC, HELP}, HEIGHT = 32;
    int16_t y = 4;
    for (const int button : ORDER) {
        Rect &r = CtlPanels[size_t(button)].r;
        // The top gets the old y and the bottom the new one: 4 to 36, then 36 to 68, down to 196
        // for the sixth.
        r.top = std::exchange(y, int16_t(y + HEIGHT)), r.bottom = y;
    }
    CtlPanels[CONTROLS].help = "Options: Controls, Display, Gameplay";
    CtlPanels[CONTROLS].key = KEY_O;
    CtlPanels[HELP].help = "Extras: Help, the Story, High Scores";
    CtlPanels[HELP].key = KEY_E;

    const auto cap = [](int x, int width, const char *text, const char *help, int key, UserItem::Custom custom) {
        const Rect r = {int16_t(x), 16, int16_t(x + width), 48};
        return UserItem{r, uii_KeyCap, CTL_KEYCAPPIC, CTL_KEYCAPCURPIC, help, key, custom, text};
    };
    constexpr int WIDTH = 48;
    // Five caps of 48 reach from 64 to 304. Their pictures are 56 wide, so each next one covers 8
    // pixels, and _draw_card restores the frame where the last one sticks out.
    int16_t x = 64;
    // None of the new caps gets selected by the setup, so opening this card starts no page by
    // itself.
    CtlPanels2[CONTROLS].clear();
    for (const auto &card : SHELL_CARDS) {
        CtlPanels2[CONTROLS].push_back(
            cap(x, WIDTH, card.caption, card.help, card.key, &DrmPanel::USL_CtlShellKeyCustom));
        x = int16_t(x + WIDTH);
    }
    x = 96;
    // Each button is 32 wide and starts 40 after the one before: 96, 136, 176. That keeps three of
    // them clear of the cap at 224.
    for (UserItem &button : CtlPanels2[HELP]) button.r.left = x, button.r.right = int16_t(x + 32), x = int16_t(x + 40);
    // It has to come last: USL_CtlHButtonCustom uses the numbers of the buttons before it as
    // indexes into its texts.
    CtlPanels2[HELP].push_back(
        cap(224, 56, "Score", "See the High Scores", KEY_S, &DrmPanel::USL_CtlShellScoresCustom));
}

bool DrmPanel::USL_CtlShellKeyCustom(UICall call, int /*level*/, int n) {
    if (call == uic_Draw) return false;
    // The caps were added in the order of SHELL_CARDS, so n fits both lists.
    _shell_page_list(SHELL_CARDS[n].page);
    return false;
}

bool DrmPanel::USL_CtlShellScoresCustom(UICall call, int /*level*/, int /*n*/) {
    if (call == uic_Draw) return false;
    VW_HideCursor();
    US_DisplayHighScores(-1);
    // Keys from before are cleared first, so that the press which opened the scores doesn't close
    // them too.
    IN_ClearKeysDown();
    IN_Ack();
    VW_ShowCursor();
    // The scores took the screen, so everything is drawn again, not just the card.
    _draw_panel();
    return false;
}

// ---- A page

void DrmPanel::_shell_page_list(const std::string &start) {
    ShellPages pages(shell_rows, start);
    std::string message;  // in place of the help, until the next key
    VW_HideCursor();
    while (true) {
        // Read again in every round, since the last key may have changed a value or led to another
        // page.
        pages.read();
        _shell_list_draw(pages);
        // A message stands for one key only: what _shell_act returns for that key replaces it, and
        // an empty text brings the help back.
        const int key = _key_after(message.empty() ? _shell_list_help(pages) : message);
        Choice choice;
        if (key == KEY_UP || key == KEY_DOWN)
            pages.move(key == KEY_UP ? -1 : 1);
        else if (key == KEY_LEFT || key == KEY_RIGHT)
            pages.step(key == KEY_LEFT ? -1 : 1);
        else if (key == KEY_ESC)
            choice = pages.back();
        else if (key == KEY_ENTER || key == KEY_SPACE)
            choice = pages.choose();

        // ResumeGame ends the panel's loop as well, so the page mustn't hold it up.
        if (choice.kind == Choice::CLOSE || ResumeGame) break;
        message = _shell_act(choice);
    }
    IN_ClearKeysDown();
    USL_ClearBottom();
    VW_ShowCursor();
}

// Does what the pages left to do. Returns what there is to say.
std::string DrmPanel::_shell_act(const Choice &choice) {
    // There is no default, so a compiler that warns about unhandled values points here when a kind
    // is added.
    switch (choice.kind) {
        case Choice::SAY: return choice.text;
        case Choice::CAPTURE: return _shell_capture(choice.binding);
        case Choice::RESET_CONTROLS: return _shell_reset_controls();
        case Choice::NOTHING:
        case Choice::PAGE:
        case Choice::BACK:
        case Choice::CLOSE:
        case Choice::NEW_GAME:  // the panel has buttons of its own for these
        case Choice::LOAD_GAME:
        case Choice::SAVE_GAME:
        case Choice::HIGH_SCORES:
        case Choice::HELP:
        case Choice::STORY:
        case Choice::ABOUT_US:
        case Choice::ORDERING_INFO:
        case Choice::PREVIEWS:
        case Choice::DEMO:
        case Choice::PADDLE_WAR:
        case Choice::QUIT:
        case Choice::STEP:  // and these are done
        case Choice::CHEAT:
        case Choice::WARP:
        case Choice::CLEAR: break;
    }
    return "";
}

void DrmPanel::_shell_list_draw(ShellPages &pages) {
    constexpr int X = 72, Y = 58, WIDTH = 224, HEIGHT = 102, ROW = 10, HEADING = 14;
    const auto bar = [this](int x, int y, int w, int h) { VWB_Bar(x, y, w, h, SECONDCOLOR); };
    const auto colour_of = [](bool marked) { return uint8_t(marked ? F_SECONDCOLOR : F_BLACK); };
    VWB_Bar(66, 57, 234, HEIGHT, WHITE);
    const OptionRows &rows = pages.rows();
    int y = Y;
    if (pages.page().name == "binding") {
        const Meanwhile colour(fontcolor, colour_of(true));
        draw_text(rows[0].desc, X, y);
        y += HEADING;
    }
    // Without a heading 102 / 10 gives 10 rows; the heading of a binding page takes 14 pixels and
    // leaves 8.
    const int visible = (HEIGHT - (y - Y)) / ROW, first = pages.first_shown(visible);
    const int end = std::min(first + visible, int(rows.size()));
    // Small bars at the upper and lower edge tell that the list goes on there.
    if (first > 0) bar(180, 57, 8, 2);
    if (end < int(rows.size())) bar(180, 157, 8, 2);
    for (int i = first; i < end; ++i, y += ROW) {
        const OptionRow &row = rows[size_t(i)];
        const Meanwhile colour(fontcolor, colour_of(i == pages.marked()));
        if (i == pages.marked()) bar(67, y + 1, 3, 6);
        draw_text(row.label, X, y);
        // Values end at the same right edge, 296: one that is 40 wide starts at 256.
        if (row.kind == OptionRow::VALUE) draw_text(row.value, X + WIDTH - text_size(row.value).w, y);
    }
}

// A binding page has its rows' help as its heading.
std::string DrmPanel::_shell_list_help(const ShellPages &pages) const {
    if (!pages.row().desc.empty() && pages.page().name != "binding") return pages.row().desc;
    return shell_last_press.from == KeySource::PAD ? "D-pad Moves  A Chooses  B Goes Back"
                                                   : "Arrows Move  Enter Chooses  Esc Goes Back";
}

// Shows the help until a key comes; what is too long for its line in turns.
int DrmPanel::_key_after(const std::string &help) {
    constexpr int TURN = 3 * TickBase;
    const auto parts =
        lines_within(help, HelpWindow.us_windowW, [this](std::string_view part) { return text_size(part).w; });
    const uint32_t start = SD_GetTimeCount();
    // No turn has this number, so the first round shows a part.
    size_t shown = parts.size();
    // The key starts as 0, so the help is on the screen before a key is asked for and a waiting
    // one can't skip it.
    for (int key = 0;; key = _panel_key()) {
        if (key) return key;
        // With two parts, the first shows for three seconds, the second for the next three, then
        // the first again. The text must give at least one part, which is why _shell_list_help
        // falls back to the list of keys.
        const size_t turn = (SD_GetTimeCount() - start) / TURN % parts.size();
        if (turn == std::exchange(shown, turn)) continue;
        USL_ShowHelp(parts[turn]);
        VW_UpdateScreen();
    }
}

std::string DrmPanel::_shell_capture(const Binding &binding) {
    ShellCapture capture(*this, binding);
    int shown = 0;
    while (const int left = capture.seconds_left()) {
        // The line is drawn only when the second changes. Within the loop left is never 0, so the
        // first round draws too.
        if (left != std::exchange(shown, left)) {
            _warn(text_format("%s (%s Cancels) %d", capture.prompt(), capture.cancel_key(), left));
            VW_UpdateScreen();
        }
        poll_event();
    }
    // Cleared before the list reads keys again, since what was pressed here was meant for the
    // capture.
    IN_ClearKeysDown();
    return capture.finish();
}

// Pads and touch controls have no Y key, but an Enter.
std::string DrmPanel::_shell_reset_controls() {
    const int key =
        _key_after(shell_last_press.from == KeySource::KEYBOARD ? "Reset Every Control? Press Y"
                                                                : "Reset Every Control? A Resets, B Backs Out");
    // Asked again after the wait, because the answer may come from another device than the one
    // that the question was worded for. Enter on a keyboard doesn't agree; like any other key, it
    // leaves the controls as they are.
    const bool agreed = key == KEY_Y || (key == KEY_ENTER && shell_last_press.from != KeySource::KEYBOARD);
    if (!agreed) return "";
    // The options exist here, since USL_SetUpCtlPanel makes the shell's cards only with them.
    options->reset_controls();
    return "The Controls Are Reset";
}

}  // namespace dreams
