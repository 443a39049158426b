// Zozu Vudov, the level maker: its pages over the main screen's tiles, and the play-test that takes their place.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/settings.h"
#include "base/worker.h"
#include "maker/maker_model.h"
#include "platform/ui/ui.h"
#include "shell/game_library.h"
#include "shell/launcher_page.h"
#include "shell/maker_palette.h"
#include "shell/maker_sounds.h"
#include "shell/maker_view.h"

class GameHost;

class MakerScreen : public LauncherPage {
public:
    MakerScreen(const GameLibrary &library, Settings &settings) : library(library), settings(settings) {}
    ~MakerScreen() override;
    void open() override;

    enum Page { GAMES, LIBRARY, REMIX, EDITOR, SLOTS };
    Page page() const { return shown; }

    // maker_screen.cpp: the frame around all pages, and which game
    void show_games();
    void open_game(const std::string &id);  // "Opening ..." first; then its library
    bool opening() const { return opener.busy(); }

    // maker_screen_library.cpp: the player's levels
    void show_library(const std::string &focus_path = "");
    void show_remix();
    void new_level();
    void remix(int number);
    void edit_saved(const std::string &path);
    void share(const std::string &path);
    void bring_in();
    int bring_in_from(const std::string &folder);

    // maker_screen_editor.cpp: the editor's page
    void show_editor();
    void set_tool(MakerTool tool);
    void next_tool(int by = 1);
    std::vector<MakerTool> tools() const;
    void show_kind(int by);  // the one so many further on
    void choose_recent(int number);
    void toggle_whole();
    bool save();
    void leave_editor();
    void show_slots();
    void refresh();  // words, buttons and the status line

    // maker_screen_tour.cpp: help for who is new
    void start_tour();
    std::string tip() const;
    int tour_step = -1;

    // maker_screen_dialogs.cpp
    using Answers = std::vector<std::pair<std::string, std::function<void()>>>;
    Layer &ask(const std::string &text, const Answers &answers);  // the first gets the focus
    void close_dialog();
    void open_menu();
    void rename_box(const std::string &path, const std::string &name);  // path "": the level in the editor

    // maker_screen_play.cpp: trying a level out
    void play_start();
    void play_here();
    void play_saved(const std::string &path);
    GameHost *host() const;  // while a game runs

    // maker_screen_input.cpp: keys, pads, Back
    bool input(const Event &event) override;
    void frame(double seconds) override;
    bool back() override;
    bool may_close() override;  // an unsaved level is saved first

    MakerModel &model() { return *open_model; }
    MakerView *view() const;        // on the editor's page
    MakerPalette *palette() const;  // likewise

private:
    void build();
    void _clear_page(Page next);
    Column &_scroll_list();
    void say(const std::string &status, const std::string &hints = "");
    void notice(const std::string &text, double seconds);  // before the status, for a while
    void note_recent(Part part);
    void follow_up();  // what the model suggests after a change
    void _play(LevelCell at, bool in_spite_of_problems);
    void play_ended(const std::string &message, const PlayedLevel &end);
    void _erase_at_cursor(bool drag);
    bool key(const Event &event);
    bool pad(const Event &event);
    void _apply_scale();
    static int ui_scale(float w, float h);
    std::string title() const;  // of the open game

    const GameLibrary &library;
    Settings &settings;
    std::unique_ptr<MakerModel> open_model = std::make_unique<MakerModel>();
    MakerTiles tiles;
    MakerSounds sounds;
    MakerLibrary levels;
    Worker opener;

    Page shown = GAMES;
    std::string game;
    std::vector<Part> recent;  // newest first
    std::string played_path;   // of a level that is tried out from the library
    bool from_start = false;

    Control *content = nullptr;
    Label *status = nullptr, *hints = nullptr;
    Ref<MakerView> canvas;
    Ref<MakerPalette> parts_list;
    Ref<Layer> dialog;
    Ref<GameHost> playing;
};
