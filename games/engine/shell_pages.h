// The shell's pages in a menu that shows one list at a time, as in Zuvu 1-3 and Dere Zavazo: the page and its marked
// row, the way back, and levels in tens. The menu draws, reads its keys, and does what choose() leaves to it.
#pragma once

#include "games/engine/shell_rows.h"

class ShellPages {
public:
    static constexpr int LEVELS_A_PAGE = 10;

    // Back leads from "keys" and "pad" up the pages that would have led there.
    ShellPages(ShellRows &shell, const std::string &start);

    const ShellPage &page() const { return here.page; }
    const OptionRows &rows() const { return list; }  // never empty
    int marked() const { return here.marked; }
    const OptionRow &row() const { return list[size_t(here.marked)]; }  // the marked one

    void read();                   // the page's rows anew, for any choice may have changed them
    void move(int by);             // the mark, around both ends
    int first_shown(int visible);  // a list longer than its room follows the mark

    bool step(int direction) { return shell.step(row(), direction); }  // left or right; false: it means nothing here

    // What is left to do. Never PAGE or BACK: the other page is open then, and CLOSE is the way back from the first.
    Choice choose();
    Choice back();

private:
    struct Place {
        ShellPage page;
        int marked = 0;
    };
    void go_to(const Place &place);

    ShellRows &shell;
    Place here;
    std::vector<Place> above;
    OptionRows list;
    int first = 0;
};
