// Zozu Vudov, the level maker: its pages over the main screen's tiles, and the play-test that takes their place.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/settings.h"
#include "base/worker.h"
#include "maker/maker_model.h"
#include "shell/library/game_library.h"
#include "shell/maker/maker_editor.h"
#include "shell/maker/maker_frame.h"

class GameHost;

class MakerScreen : public MakerFrame {
public:
    MakerScreen(const GameLibrary &library, Settings &settings);
    ~MakerScreen() override;
    void open() override;

    enum Page { GAMES, LIBRARY, REMIX, EDITOR, SLOTS };
    Page page() const { return page_now; }

    // maker_screen.cpp: which game, and what the window asks for
    void show_games();
    bool open_game(const std::string &id);  // "Opening ..." first; then its library
    bool opening() const { return opener.busy(); }
    bool input(const Event &event) override;
    void frame(double seconds) override;
    bool back() override;
    bool may_close() override;  // an unsaved level is saved first

    // maker_screen_library.cpp: the player's levels
    void show_library(const std::string &focus_path = "");
    void show_remix();
    void new_level();
    void remix(int number);
    void edit_saved(const std::string &path);
    std::string share(const std::string &path);  // the name of the file that it offers to write
    void bring_in();
    int bring_in_from(const std::string &folder);
    void rename_box(const std::string &path, const std::string &name);  // path "": the level in the editor

    // maker_screen_level.cpp: the level that is open
    void show_editor();
    void show_slots();
    void open_menu();
    bool save();
    void leave_editor();

    // maker_screen_play.cpp: trying a level out
    void play_start();
    void play_here();
    void play_saved(const std::string &path);
    GameHost *host() const;  // while a game runs
    double play_speed = 1;   // machine time against real time, for tests

    MakerModel &model() { return *open_model; }
    MakerEditor *editor() const { return editor_page.get(); }  // while its page is shown

protected:
    void let_go() override;

private:
    // maker_screen.cpp
    Column &_clear_page(Page next);  // the new one, empty
    static Label &_heading(Column &page, const std::string &text);
    Column &_scroll_list(Column &page);
    static Button &_button(Control &list, const std::string &text, std::function<void()> pressed);
    void _on_game_button(const std::string &id);
    static std::string title(const std::string &id);
    std::string title() const { return title(game); }  // of the open game

    // maker_screen_library.cpp
    void _on_level_button(const SavedLevel &level);
    void _confirm_delete(const SavedLevel &level);
    void _duplicate(const std::string &path);
    void _rename(const std::string &path, const std::string &name);
    void choose(std::string &folder, const std::string &question, const std::string &accept, const std::string &note,
                std::function<void()> chosen);
    void add_levels(Column &list, const std::vector<LevelSlot> &slots, int now, std::function<void(int)> chosen);

    // maker_screen_level.cpp
    void carry_out(maker_texts::Action action);  // for the editor's page
    void refresh();                              // what that page says

    // maker_screen_play.cpp
    void _play(LevelCell at, bool in_spite_of_problems);
    void play_ended(const std::string &message, const PlayedLevel &end);

    const GameLibrary &library;
    Settings &settings;
    std::unique_ptr<MakerModel> open_model = std::make_unique<MakerModel>();
    MakerTiles tiles;
    MakerSounds sounds;
    MakerLibrary levels;
    Worker opener;

    Page page_now = GAMES;
    std::string game;        // its id; "" until one is open
    bool searching = false;  // the games page will know more when the search for games is over
    std::string share_dir = MakerLibrary::shared_dir(), inbox_dir = MakerLibrary::inbox_dir();

    std::string played_path;  // of a level that is tried out from the library
    bool from_start = false, was_full_screen = false;

    Ref<MakerEditor> editor_page;
    Ref<GameHost> playing;
};
