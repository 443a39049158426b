// The shell's options, controls and cheats in the game's own window: one page of rows at a time.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "games/doruvidez/doru_screens.h"

namespace doru {

namespace {
constexpr int DESCRIPTION_LINES = 4, DESCRIPTION_WIDTH = 27;
constexpr const char *FROM_TITLE = "From the title screen";

bool is_cheat(const OptionRow &row) { return row.key.starts_with("cheat:"); }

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
}  // namespace

void DoruScreens::OptionsMenu(const std::string &start) {
    if (!options) return;
    OptionsPlace place{start};
    std::vector<OptionsPlace> above;
    if (start == "keys" || start == "pad") {  // Back leads up the pages that would have led here
        const OptionRows top = options->page("options");
        const auto controls = std::ranges::find(top, "controls", &OptionRow::key);
        above.push_back({"options", controls == top.end() ? 0 : int(controls - top.begin())});
        above.push_back({"controls", start == "pad" ? 1 : 0});
    }
    _options_window();
    while (_options_act(_options_page(place), place, above)) {
    }
    ClearKeys();
}

OptionRows DoruScreens::_extras_rows(bool in_game) {
    OptionRows rows = options->page("extras");
    for (OptionRow &row : rows) {
        if (!in_game || row.key == "exit") continue;
        row.enabled = false;
        row.why = FROM_TITLE;
    }
    rows.insert(rows.begin(), {"help", "Help"});
    return rows;
}

OptionRows DoruScreens::_options_rows(const std::string &page) {
    if (page == "extras") return _extras_rows(true);
    if (page == "cheats") return _cheat_rows();
    if (page.starts_with("levels:")) return _level_rows(std::atoi(page.c_str() + 7));
    if (page == "codes") {
        OptionRows rows;
        for (const auto &[code, explanation] : cheat_pages->codes("doruvidez")) {
            rows.push_back({"cheat:info", code});
            rows.back().desc = explanation;
        }
        rows.push_back({"exit", "Back"});
        return rows;
    }
    if (page != "pause") return options->page(page);
    OptionRows rows = options->main_rows(true);
    for (OptionRow &row : rows) {
        if (row.key != "high_scores") continue;
        row.enabled = false;
        row.why = FROM_TITLE;
    }
    return rows;
}

OptionRows DoruScreens::_cheat_rows() {
    OptionRows rows;
    if (cheat_pages) {
        for (const CheatRow &cheat : cheat_pages->rows(*this)) {
            OptionRow row{"cheat:" + cheat.key, cheat.label};
            if (cheat.kind == CheatRow::TOGGLE) {
                row.kind = OptionRow::VALUE;
                row.value = cheat.value ? "On" : "Off";
            } else if (cheat.kind == CheatRow::PICK) {
                row = {"cheat:levels:0", cheat.label + "...", OptionRow::PAGE};
            }
            row.enabled = cheat.enabled;
            rows.push_back(row);
        }
        if (!cheat_pages->codes("doruvidez").empty())
            rows.push_back({"cheat:codes", "Original codes...", OptionRow::PAGE});
    }
    rows.push_back({"exit", "Back"});
    return rows;
}

OptionRows DoruScreens::_level_rows(int first) {
    constexpr int A_PAGE = 10;
    const auto levels = shell_levels();
    const int count = int(levels.size()), last = std::min(first + A_PAGE, count);
    OptionRows rows;
    for (int i = std::max(first, 0); i < last; ++i) {
        rows.push_back({text_format("cheat:warp:%d", levels[i].first), levels[i].second});
        rows.back().enabled = shell_in_game();
    }
    if (last < count) rows.push_back({text_format("cheat:levels:%d", last), "More levels...", OptionRow::PAGE});
    rows.push_back({"exit", "Back"});
    return rows;
}

void DoruScreens::_draw_options(const OptionsList &list) {
    const int last = std::min(list.first + list.visible, int(list.rows.size()));
    for (int i = 0; i < OPTIONS_H; ++i) {
        std::string line;
        const OptionRow *row = list.first + i < last ? &list.rows[list.first + i] : nullptr;
        if (row) {
            line = "   " + row->label;
            if (row->kind == OptionRow::VALUE) {
                const int gap = OPTIONS_W - int(line.size() + row->value.size());
                line += std::string(std::max(gap, 1), ' ') + row->value;
            }
        }
        line.resize(OPTIONS_W, ' ');
        PrintAt(win_xl + 1, win_yl + 1 + i, line, row && !row->enabled);
    }
}

void DoruScreens::_draw_description(const OptionRow &row) {
    std::vector<std::string> lines = broken(row.desc, DESCRIPTION_WIDTH);
    lines.resize(DESCRIPTION_LINES);
    for (int i = 0; i < DESCRIPTION_LINES; ++i) {
        std::string line = "   " + lines[i];
        line.resize(OPTIONS_W, ' ');
        PrintAt(win_xl + 1, win_yh - DESCRIPTION_LINES + i, line, !lines[i].empty());
    }
}

// Reads the page's rows anew, for any of them may have changed.
void DoruScreens::_list_options(OptionsPlace &place, OptionsList &list) {
    list.rows = _options_rows(place.page);
    if (list.rows.empty()) list.rows.push_back({"exit", "Back"});
    list.visible = OPTIONS_H - (has_descriptions(list.rows) ? DESCRIPTION_LINES : 0);
    place.marked = std::clamp(place.marked, 0, int(list.rows.size()) - 1);
    _scroll_options(place, list, true);
}

// A list that is longer than its room follows the mark.
void DoruScreens::_scroll_options(const OptionsPlace &place, OptionsList &list, bool draws_anyway) {
    const int before = list.first;
    list.first = std::clamp(before, std::max(0, place.marked - list.visible + 1), place.marked);
    if (draws_anyway || list.first != before) _draw_options(list);
    if (list.visible < OPTIONS_H) _draw_description(list.rows[place.marked]);
}

std::string DoruScreens::_options_page(OptionsPlace &place) {
    OptionsList list;
    const auto cursor = [&](int glyph) { DrawChar(win_xl + 2, (win_yl + 1 + place.marked - list.first) * 8, glyph); };
    _list_options(place, list);
    _options_release();

    for (int glyph = 0;; glyph = (glyph + 1) % 3) {
        cursor(9 + glyph);
        ControlRecord c;
        for (int i = 0; i < 6; ++i) {
            c = ControlPlayer(1);
            if (c.dir != nodir || c.button1 || c.button2 || NoBiosKey(1)) break;
            WaitVBL(1);
        }
        const int character = NoBiosKey(1) ? NoBiosKey(0) & 255 : 0;
        const OptionRow &row = list.rows[place.marked];
        if (c.dir == north || c.dir == south) {
            cursor(BLANKCHAR + (row.enabled ? 0 : 128));
            const int count = int(list.rows.size());
            place.marked = (place.marked + (c.dir == north ? count - 1 : 1)) % count;
            _scroll_options(place, list, false);
            _options_release();
        } else if ((c.dir == west || c.dir == east) && row.kind == OptionRow::VALUE && row.enabled) {
            if (is_cheat(row))
                _cheat_chosen(row);
            else
                options->step(row.key, c.dir == west ? -1 : 1);
            _list_options(place, list);
            _options_release();
        } else if (character == CHAR_ENTER || character == ' ' || c.button1) {
            const std::string result = _option_chosen(row);
            if (!result.empty()) return result;
            _list_options(place, list);
            _options_release();
        } else if (character == CHAR_ESCAPE || c.button2) {  // fire presses both: then the first one counts
            return "action:exit";
        } else if (c.dir != nodir) {
            WaitVBL(6);  // a direction that means nothing here
        }
    }
}

std::string DoruScreens::_option_chosen(const OptionRow &row) {
    if (is_cheat(row)) return _cheat_chosen(row);
    if (!row.enabled) return "say:" + (row.why.empty() ? "Not now" : row.why);
    if (row.key == "help" || row.key == "exit") return "action:" + row.key;
    return options->activate(row.key);
}

std::string DoruScreens::_cheat_chosen(const OptionRow &row) {
    const std::string key = row.key.substr(6);
    if (!row.enabled) return "say:Only during a game";
    if (key == "info") return "";
    if (key == "codes" || key.starts_with("levels:")) return "page:" + key;
    if (key.starts_with("warp:")) {
        const std::string reason = shell_warp_to(std::atoi(key.c_str() + 5));
        return reason.empty() ? "action:close" : "say:" + reason;
    }
    if (row.kind == OptionRow::VALUE) return cheat_pages->toggle(*this, key), "";
    return "say:" + shell_cheat_fire(key);
}

// Does what a page came back with; false when the menu closes.
bool DoruScreens::_options_act(const std::string &result, OptionsPlace &place, std::vector<OptionsPlace> &above) {
    const auto back = [&] {
        if (above.empty()) return false;
        place = above.back();
        above.pop_back();
        return true;
    };
    const std::vector<std::string> part = split(result, ':');
    const std::string &kind = part[0], action = part.size() > 1 ? part[1] : "";
    if (kind == "page") {
        above.push_back(place);
        place = {result.substr(5), 0};
        return true;
    }
    if (kind == "say") {
        _options_say(result.substr(4));
    } else if (action == "close" || action == "resume") {
        return false;
    } else if (action == "exit") {
        return back();
    } else if (action == "new_game" || action == "load_game") {
        if (_leave_for(action == "new_game" ? "new" : "load")) return false;
    } else if (action == "save_game") {
        SaveMenu();
    } else if (action == "quit") {
        AskQuit();
        if (resetgame) return false;
    } else if (action == "help") {
        _help_from_options();
    } else if (action == "capture" && part.size() == 5) {
        _options_capture(part[2], part[3], std::atoi(part[4].c_str()));
        back();
    } else if (action == "clear" && part.size() == 4) {
        options->clear_binding(part[2], part[3]);
        _options_say(options->action_label(part[3]) + ": none");
        back();
    } else if (action == "reset_controls") {
        _reset_controls();
    } else {
        return true;
    }
    _options_window();
    return true;
}

void DoruScreens::_help_from_options() {
    _options_release();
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

// The host sends the next key or button; without one within five seconds nothing changes.
void DoruScreens::_options_capture(const std::string &device, const std::string &action, int slot) {
    const std::string prompt = options->capture_prompt(device, action);
    const int width = std::max(20, int(prompt.size()));
    ExpWin(width, 2);
    Print(prompt);
    std::string hint = device == "keys" ? "Esc cancels" : "Start cancels";
    hint.resize(width - 2, ' ');

    constexpr double PATIENCE = 5;
    const double end = vm->seconds() + PATIENCE;
    controls_captured = -2;
    controls_capture = device == "keys" ? Capture::KEYS : Capture::PAD;
    int shown = -1;
    while (controls_captured == -2 && vm->seconds() < end) {
        if (const int left = int(std::ceil(end - vm->seconds())); left != shown) {
            shown = left;
            PrintAt(leftedge, win_yl + 2, hint + text_format("%2d", left));
        }
        WaitVBL(1);
    }
    controls_capture = Capture::NONE;
    const int code = std::max(controls_captured, -1);
    controls_captured = -2;
    ClearKeys();
    _options_say(options->capture_done(device, action, slot, code), width, 2);
}

// A column more than the text, for the cursor that waits behind it; at least as large as a window that it covers.
void DoruScreens::_options_say(const std::string &text, int least_width, int least_height) {
    constexpr size_t WIDEST = 36;
    const std::vector<std::string> lines = broken(text, WIDEST);
    size_t width = 0;
    for (const std::string &line : lines) width = std::max(width, line.size());
    _notice(std::max(least_width, int(width) + 1), std::max(least_height, int(lines.size())), join(lines, "\n"));
}

// A held direction moves the mark again about three times a second.
void DoruScreens::_options_release() {
    for (int i = 0; i < 20; ++i) {
        const ControlRecord c = ControlPlayer(1);
        if (c.dir == nodir && !c.button1 && !c.button2) break;
        WaitVBL(1);
    }
    ClearKeys();
}

}  // namespace doru
