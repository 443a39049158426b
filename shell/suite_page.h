// What the three pages of the asset suite have alike: one game at a time with "<" and ">" to the others, and a line that says
// what became of something.
#pragma once

#include <string>
#include <vector>

#include "base/settings.h"
#include "shell/folder_chooser.h"
#include "shell/game_library.h"
#include "shell/launcher_page.h"

class SuitePage : public LauncherPage {
public:
    SuitePage(const GameLibrary &library, Settings &settings, std::string first_game)
        : library(library), settings(settings), game(std::move(first_game)) {}

    // Shows that game, or the first that can be shown; "" when there is none.
    void show_game(const std::string &id);
    const std::string &shown_game() const { return game; }

    // The choosers that packs come and go through
    static void choose_share_folder(Ui &ui, const std::string &game_id, const std::string &pack,
                                    std::function<void(const std::string &)> chosen);
    static void choose_pack(Ui &ui, const std::string &start, std::function<void(const std::string &)> chosen);

protected:
    enum Kind { GOOD = 10, INFO = 11, BAD = 12, PARTLY = 14 };  // colours of the message line

    // suite_page.cpp
    virtual bool offers(const LibraryGame &found) const { return found.playable(); }
    virtual void game_shown() = 0;  // after another one was chosen
    Row &add_game_row(Column &column, const std::string &page_title, const std::string &without_game);
    Label &add_message_line(Column &column);  // two lines high
    void say(Kind kind, const std::string &text);
    bool saved(bool done, const std::string &message);  // adds that the settings couldn't be saved
    const FoundGame *found() const;                     // the copy of the shown game
    void step(int by);                                  // the next one, around

    const GameLibrary &library;
    Settings &settings;
    std::string game;
    Label *title = nullptr, *message = nullptr;
    Button *before = nullptr, *after = nullptr;

private:
    std::string page_title, without_game;
};
