// What the three pages of the asset suite have alike: one game at a time with "<" and ">" to the others, packs that come
// and go, and a line that says what became of something.
#pragma once

#include <string>
#include <vector>

#include "base/settings.h"
#include "shell/library/folder_chooser.h"
#include "shell/library/game_library.h"
#include "shell/look/launcher_page.h"
#include "suite/asset_packs.h"

class SuitePage : public LauncherPage {
public:
    SuitePage(const GameLibrary &library, Settings &settings, std::string first_game)
        : library(library), settings(settings), game(std::move(first_game)) {}

    void open() override;
    void games_changed() override;
    void frame(double seconds) override;

    void show_game(const std::string &id);  // that one, or the first that can be shown; "" when there is none
    const std::string &shown_game() const { return game; }
    void bring_in(const std::string &path);  // a pack that somebody shared: its ZIP or its folder

protected:
    enum Kind { GOOD = 10, INFO = 11, BAD = 12, PARTLY = 14 };  // colours of the message line

    // What each page does. It is built anew whenever the window's size changes: what it shows is kept elsewhere.
    virtual void read_game() = 0;  // another one was chosen
    virtual void build() = 0;  // add_page(); in it add_game_row() and add_message_line(), which open() and say() need
    virtual void packs_changed(const std::string & /*game_id*/) {}  // one was brought in
    virtual bool offers(const LibraryGame &found) const { return found.playable(); }

    // suite_page.cpp: the frame, and which game
    void rebuild();
    Column &add_page();
    void add_game_row(Column &column, const std::string &page_title);
    bool can_show(const std::string &id) const;
    const FoundGame *found() const;  // the copy of the shown game
    void step(int by);               // to the next one, around
    float px(float units) const { return units * float(style().scale); }
    float width_in_page() const;   // between the frame's sides
    bool wide() const;             // there is room for columns side by side
    StylePtr tight_style() const;  // lower buttons, so that all are in sight
    std::vector<Control *> focusables() const;

    // suite_page_packs.cpp: what is said, and packs on their way
    void add_message_line(Column &column);
    void say(Kind kind, const std::string &text, bool settings_saved = true);
    void share(const std::string &pack);
    void choose_pack(const std::string &start);
    std::string start_folder(const std::string &otherwise) const;  // where the player took his last picture from

    const GameLibrary &library;
    Settings &settings;
    std::string game;
    Button *before = nullptr, *after = nullptr;

private:
    void fit_message();
    Label *message = nullptr;
    bool stale = false;  // another size came while something lay over the page
    std::string said;
    Kind said_as = INFO;
};
