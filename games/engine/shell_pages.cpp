/*
 * A stack of places leads back through the pages: choosing a page row pushes the present place
 * with its mark, and back() pops it. Both read the rows anew, so a mark is only a row number that
 * must be fitted to the new list.
 */
#include "games/engine/shell_pages.h"

#include <algorithm>

ShellPages::ShellPages(ShellRows &shell, const std::string &start) : shell(shell) {
    here.page.name = start;
    if (start == "keys" || start == "pad") {
        // Marks the row that would have led on, or the first if the page lacks it.
        const auto row_of = [&](const std::string &page, const std::string &key) {
            const OptionRows rows = shell.page({page});
            const auto row = std::ranges::find(rows, key, &OptionRow::key);
            return row == rows.end() ? 0 : int(row - rows.begin());
        };
        above = {{{"options"}, row_of("options", "controls")}, {{"controls"}, row_of("controls", start)}};
    }
    read();
}

void ShellPages::read() {
    list = shell.page(here.page);
    if (here.page.name == "levels") {
        // Back is taken off first so that it isn't counted as a level.
        const OptionRow back = list.back();
        list.pop_back();
        // Of 23 levels, first = 10 shows ten and a row that opens 20; first = 20 shows the last
        // three without one.
        const int begin = std::min(here.page.first, int(list.size()));
        const int end = std::min(begin + LEVELS_A_PAGE, int(list.size()));
        const bool more = end < int(list.size());
        list = OptionRows(list.begin() + begin, list.begin() + end);
        if (more) list.push_back(OptionRow::opens({.name = "levels", .first = end}, "More levels..."));
        list.push_back(back);
    }
    if (list.empty()) list.push_back(OptionRow::back());
    here.marked = std::clamp(here.marked, 0, int(list.size()) - 1);
}

void ShellPages::go_to(const Place &place) {
    here = place;
    first = 0;
    read();
}

void ShellPages::move(int by) {
    const int count = int(list.size());
    // The second remainder keeps it positive: -1 of 5 rows becomes 4.
    here.marked = ((here.marked + by) % count + count) % count;
}

int ShellPages::first_shown(int visible) {
    // With room for 8 rows and the mark at 12, first goes from 0 to 5, no further than needed. The
    // next clamp leaves no gap below a list that became shorter.
    first = std::clamp(first, std::max(0, here.marked - visible + 1), here.marked);
    first = std::clamp(first, 0, std::max(0, int(list.size()) - visible));
    return first;
}

Choice ShellPages::choose() {
    // This is asked before choosing, because a CLEAR comes back as SAY. A disabled row doesn't
    // count, so its page stays open.
    const bool binds = row().enabled && (row().choice.kind == Choice::CAPTURE || row().choice.kind == Choice::CLEAR);
    const Choice choice = shell.choose(row());
    if (choice.kind == Choice::BACK) return back();
    if (choice.kind == Choice::PAGE) {
        above.push_back(here);
        go_to({choice.page});
        return {};
    }
    if (binds) back();  // to the list of all keys or buttons, which shows the new one
    return choice;
}

Choice ShellPages::back() {
    if (above.empty()) return {Choice::CLOSE};
    const Place place = above.back();
    above.pop_back();
    go_to(place);
    return {};
}
