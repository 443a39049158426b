// The shell's options, controls and cheats in the game's own window: one page of rows at a time.
#include <algorithm>

#include "base/text.h"
#include "games/doruvidez/doru_screens.h"
#include "games/engine/shell_pages.h"

namespace doru {

namespace {
constexpr int DESCRIPTION_LINES = 4, DESCRIPTION_WIDTH = 27;

// Lines of whole words; a longer word stands alone.
std::vector<std::string> broken(const std::string &text, int width) {
    std::vector<std::string> lines(1);
    for (const std::string &word : split(text, ' ')) {
        if (!lines.back().empty() && int(lines.back().size() + 1 + word.size()) > width) lines.emplace_back();
        lines.back() += (lines.back().empty() ? "" : " ") + word;
    }
    return lines;
}

bool has_descriptions(const OptionRows &rows) {
    return std::ranges::any_of(rows, [](const OptionRow &row) { return !row.desc.empty(); });
}

// What would take the title screen, and with it the game that is played.
bool needs_title(Choice::Kind kind) {
    return kind == Choice::HIGH_SCORES || kind == Choice::STORY || kind == Choice::ABOUT_US ||
           kind == Choice::ORDERING_INFO || kind == Choice::PREVIEWS || kind == Choice::DEMO;
}
}  // namespace

void DoruScreens::OptionsMenu(const std::string &start) {
    if (!options) return;
    const MenuKeys menu(*this);
    ShellPages pages(shell_rows, start);
    _options_window();
    while (_options_act(_options_page(pages))) _options_window();
    ClearKeys();
}

void DoruScreens::_edit_page(const ShellPage &page, OptionRows &rows) {
    if (page.name == "extras") rows.insert(rows.begin(), OptionRow::action(Choice::HELP, "Help"));
    if (!shell_in_game()) return;
    for (OptionRow &row : rows) {
        if (!needs_title(row.choice.kind)) continue;
        row.enabled = false;
        row.why = "From the title screen";
    }
}

// Arrows, Enter, Space and Escape mean the same in every menu, whatever the player has bound them to. The DOS game's
// own menus know its controls only.
ControlRecord DoruScreens::_menu_controls() {
    const ControlRecord bound = _new_controls();
    if (!options) return bound;
    const bool chooses = new_key(KEY_ENTER) || new_key(KEY_SPACE), goes_back = new_key(KEY_ESC);
    if (chooses || goes_back) return {nodir, chooses, goes_back};
    const int arrow = direction(keydown[KEY_RIGHT] - keydown[KEY_LEFT], keydown[KEY_DOWN] - keydown[KEY_UP]);
    return arrow == nodir ? bound : ControlRecord{arrow, false, false};
}

void DoruScreens::_draw_options(const OptionRows &rows, int first, int visible) {
    const int last = std::min(first + visible, int(rows.size()));
    for (int i = 0; i < OPTIONS_H; ++i) {
        std::string line;
        const OptionRow *row = first + i < last ? &rows[first + i] : nullptr;
        if (row) {
            line = "   " + row->label;
            if (row->kind == OptionRow::VALUE) {
                const int gap = OPTIONS_W - int(line.size() + row->value.size());
                line += std::string(std::max(gap, 1), ' ') + row->value;
            }
        }
        line.resize(OPTIONS_W, ' ');
        PrintAt(window.win_xl + 1, window.win_yl + 1 + i, line, row && !row->enabled);
    }
}

void DoruScreens::_draw_description(const OptionRow &row) {
    std::vector<std::string> lines = broken(row.desc, DESCRIPTION_WIDTH);
    lines.resize(DESCRIPTION_LINES);
    for (int i = 0; i < DESCRIPTION_LINES; ++i) {
        std::string line = "   " + lines[i];
        line.resize(OPTIONS_W, ' ');
        PrintAt(window.win_xl + 1, window.win_yh - DESCRIPTION_LINES + i, line, !lines[i].empty());
    }
}

// The player on one page after the other, until something is left to do outside of them.
Choice DoruScreens::_options_page(ShellPages &pages) {
    int first = 0, visible = 0;
    const auto cursor = [&](int glyph) {
        DrawChar(window.win_xl + 2, (window.win_yl + 1 + pages.marked() - first) * 8, glyph);
    };
    const auto show = [&](bool whole) {
        const int before = std::exchange(first, pages.first_shown(visible));
        if (whole || first != before) _draw_options(pages.rows(), first, visible);
        if (visible < OPTIONS_H) _draw_description(pages.row());
    };
    const auto show_anew = [&] {
        pages.read();
        visible = OPTIONS_H - (has_descriptions(pages.rows()) ? DESCRIPTION_LINES : 0);
        show(true);
    };
    show_anew();

    for (int glyph = 0;; glyph = (glyph + 1) % 3) {
        cursor(9 + glyph);
        ControlRecord c;
        for (int i = 0; i < 6; ++i) {
            c = _menu_controls();
            if (c.dir != nodir || c.button1 || c.button2 || NoBiosKey(1)) break;
            WaitVBL(1);
        }
        const int character = NoBiosKey(1) ? NoBiosKey(0) & 255 : 0;
        const bool chooses = character == CHAR_ENTER || character == ' ' || c.button1;  // fire presses both buttons
        const bool goes_back = !chooses && (character == CHAR_ESCAPE || c.button2);
        const bool moves = c.dir == north || c.dir == south;
        if (chooses || goes_back || moves) ignore_held_keys();
        if (chooses || goes_back) {
            const Choice choice = chooses ? pages.choose() : pages.back();
            if (choice.kind != Choice::NOTHING) return choice;
            show_anew();
        } else if (moves) {
            cursor(BLANKCHAR + (pages.row().enabled ? 0 : 128));
            pages.move(c.dir == north ? -1 : 1);
            show(false);
            _menu_pause();
        } else if ((c.dir == west || c.dir == east) && pages.step(c.dir == west ? -1 : 1)) {
            ignore_held_keys();
            show_anew();
            _menu_pause();
        } else if (c.dir != nodir) {
            WaitVBL(6);  // a direction that means nothing here
        }
    }
}

// Does what the pages left to do; false when the menu closes.
bool DoruScreens::_options_act(const Choice &choice) {
    switch (choice.kind) {
        case Choice::CLOSE: return false;
        case Choice::SAY: _options_say(choice.text); break;
        case Choice::CAPTURE: _options_capture(choice.binding); break;
        case Choice::RESET_CONTROLS: _reset_controls(); break;
        case Choice::NEW_GAME: return !_leave_for("new");
        case Choice::LOAD_GAME: return !_leave_for("load");
        case Choice::SAVE_GAME: SaveMenu(); break;
        case Choice::HELP: _help_from_options(); break;
        case Choice::QUIT: AskQuit(); return !resetgame;
        case Choice::NOTHING:
        case Choice::PAGE:
        case Choice::BACK:
        case Choice::HIGH_SCORES:  // these belong to the title's menu
        case Choice::STORY:
        case Choice::ABOUT_US:
        case Choice::ORDERING_INFO:
        case Choice::PREVIEWS:
        case Choice::DEMO:
        case Choice::PADDLE_WAR:  // not in these games
        case Choice::STEP:        // and these are done
        case Choice::CHEAT:
        case Choice::WARP:
        case Choice::CLEAR: break;
    }
    return true;
}

void DoruScreens::_help_from_options() {
    ShowHelpText();
    RF_ForceRefresh();
    RF_Refresh();
    RF_Refresh();
}

void DoruScreens::_reset_controls() {
    if (_shell_pick("Reset every control (Y/N)?", 28, {"Yes", "No"}, "YN", 1) != 0) return;
    options->reset_controls();
    _options_say("The controls are reset");
}

bool DoruScreens::_leave_for(const std::string &what) {
    if (_shell_pick("Leave this game (Y/N)?", 24, {"Yes", "No"}, "YN", 1) != 0) return false;
    shell_menu_go = what;
    forcemenu = resetgame = true;
    return true;
}

void DoruScreens::_options_capture(const Binding &binding) {
    ShellCapture capture(*this, binding);
    const std::string prompt = capture.prompt();
    const int width = std::max(20, int(prompt.size()));
    ExpWin(width, 2);
    Print(prompt);
    std::string hint = std::string(capture.cancel_key()) + " cancels";
    hint.resize(width - 2, ' ');

    int shown = 0;
    while (const int left = capture.seconds_left()) {
        if (left != shown) PrintAt(leftedge, window.win_yl + 2, hint + text_format("%2d", left));
        shown = left;
        WaitVBL(1);
    }
    ClearKeys();
    _options_say(capture.finish(), width, 2);
}

// A column more than the text, for the cursor that waits behind it; at least as large as a window that it covers, and no
// wider than the menu, whose next page would leave a strip of it.
void DoruScreens::_options_say(const std::string &text, int least_width, int least_height) {
    const std::vector<std::string> lines = broken(text, OPTIONS_W - 1);
    size_t width = 0;
    for (const std::string &line : lines) width = std::max(width, line.size());
    _notice(std::max(least_width, int(width) + 1), std::max(least_height, int(lines.size())), join(lines, "\n"));
}

// A held direction moves the mark again about three times a second; what is pressed meanwhile is answered at once.
void DoruScreens::_menu_pause() {
    for (int i = 0;; ++i) {
        const ControlRecord c = _menu_controls();
        if (c.button1 || c.button2 || NoBiosKey(1)) return;
        if (c.dir == nodir || i == 20) break;
        WaitVBL(1);
    }
    ClearKeys();
}

}  // namespace doru
