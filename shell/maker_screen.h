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
#include "shell/maker_texts.h"
#include "shell/maker_view.h"

class GameHost;

class MakerScreen : public LauncherPage {
public:
    static constexpr double REPEAT_FIRST = 0.28, REPEAT_EVERY = 0.06;  // seconds that a direction is held
    static constexpr size_t RECENT_MAX = 6, LONGEST_NAME = 40;

    MakerScreen(const GameLibrary &library, Settings &settings);
    ~MakerScreen() override;
    void open() override;
    bool hides_sky() const override { return true; }

    enum Page { GAMES, LIBRARY, REMIX, EDITOR, SLOTS };
    Page page() const { return page_now; }
    const std::string &status_text() const { return status->text(); }

    // maker_screen.cpp: the frame around all pages, and which game
    void show_games();
    bool open_game(const std::string &id);  // "Opening ..." first; then its library
    bool opening() const { return opener.busy(); }

    // maker_screen_library.cpp: the player's levels
    void show_library(const std::string &focus_path = "");
    void show_remix();
    void new_level();
    void remix(int number);
    void edit_saved(const std::string &path);
    std::string share(const std::string &path);  // the name of the file that it offers to write
    void bring_in();
    int bring_in_from(const std::string &folder);

    // maker_screen_editor.cpp: the editor's page
    void show_editor();
    void set_tool(MakerTool tool);
    void next_tool(int by = 1);
    std::vector<MakerTool> tools() const;
    void toggle_whole();
    bool save();
    void leave_editor();
    void show_slots();
    void refresh();  // words, buttons and the status line

    // maker_screen_parts.cpp: what is built with
    void show_kind(int by);  // the one so many further on
    void choose_recent(size_t number);
    const std::vector<Part> &recent_parts() const { return recent; }

    // maker_screen_tour.cpp: help for who is new
    void start_tour();
    std::string tip() const;
    int tour_step = -1;

    // maker_screen_dialogs.cpp
    using Answers = std::vector<std::pair<std::string, std::function<void()>>>;
    Layer &ask(const std::string &text, const Answers &answers);  // the first gets the focus
    void close_dialog();
    bool asks() const { return bool(dialog); }
    void open_menu();
    void rename_box(const std::string &path, const std::string &name);  // path "": the level in the editor

    // maker_screen_play.cpp: trying a level out
    void play_start();
    void play_here();
    void play_saved(const std::string &path);
    GameHost *host() const;  // while a game runs
    double play_speed = 1;   // machine time against real time, for tests

    // maker_screen_input.cpp: keys, pads, Back
    bool input(const Event &event) override;
    void frame(double seconds) override;
    bool back() override;
    bool may_close() override;  // an unsaved level is saved first

    MakerModel &model() { return *open_model; }
    MakerView *view() const { return canvas.get(); }            // on the editor's page
    MakerPalette *palette() const { return parts_list.get(); }  // likewise

protected:
    void draw(Canvas &canvas) override;

private:
    // maker_screen.cpp
    Column &_clear_page(Page next);  // the new one, empty
    static Label &_heading(Column &page, const std::string &text);
    Column &_scroll_list(Column &page);
    static Button &_button(Control &list, const std::string &text, std::function<void()> pressed);
    void _on_game_button(const std::string &id);
    void say(const std::string &text, const std::string &keys = "");
    void _apply_scale();
    void sized(Control &control, std::function<void()> fit);  // now, and whenever the pages change their scale
    void release_lines();                                     // the lines below need no more room than their words
    void fit_lines();
    static std::string title(const std::string &id);
    std::string title() const { return title(game); }  // of the open game

    // maker_screen_library.cpp
    void _on_level_button(const SavedLevel &level);
    void _confirm_delete(const SavedLevel &level);
    void _duplicate(const std::string &path);
    void choose(std::string &folder, const std::string &question, const std::string &accept, const std::string &note,
                std::function<void()> chosen);
    void add_levels(Column &list, const std::vector<LevelSlot> &slots, int now, std::function<void(int)> chosen);

    // maker_screen_editor.cpp
    void add_tools(Column &page);
    void fit_tools();
    float close_zoom() const;
    void notice(const std::string &text, double seconds);  // before the status, for a while
    void follow_up();                                      // what the model suggests after a change
    void refresh_soon();
    std::string under_cursor() const;
    std::string status_of_level() const;

    // maker_screen_parts.cpp
    void add_side(Row &page);
    void add_recent();
    void note_recent(Part part);
    void take_part(Part part);  // to build with
    void show_in_palette(Part part);

    // maker_screen_tour.cpp
    void show_tour(int step);
    void end_tour();

    // maker_screen_dialogs.cpp
    void _rename(const std::string &path, const std::string &name);

    // maker_screen_play.cpp
    void _play(LevelCell at, bool in_spite_of_problems);
    void play_ended(const std::string &message, const PlayedLevel &end);

    // maker_screen_input.cpp
    bool editing() const;  // the editor's page has the keys
    bool perform(maker_texts::Action action);
    bool key(const Event &event);
    bool pad(const Event &event);
    bool name_input(const Event &event);
    void let_go();
    void steer();  // the directions held have changed
    void step();
    void _erase_at_cursor(bool drag);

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
    int scale = 0;
    StylePtr look;                                                     // of the pages and what lies over them
    std::vector<std::pair<ControlRef, std::function<void()>>> fitted;  // what depends on the scale
    std::string share_dir = MakerLibrary::shared_dir(), inbox_dir = MakerLibrary::inbox_dir();

    std::vector<Part> recent;  // newest first
    bool stale = false;        // what the editor's page says
    std::string notice_text;
    int64_t notice_until = 0;

    std::string played_path;  // of a level that is tried out from the library
    bool from_start = false, was_full_screen = false;

    unsigned directions = 0;                               // held, a bit each
    LevelCell heading{0, 0};                               // where they lead
    double held_for = 0;                                   // seconds
    int pressed_key = 0;                                   // the last one; while it is held it repeats
    maker_texts::Action held = maker_texts::Action::NONE;  // by a button of the pad
    bool trigger_down[2] = {};
    bool pad_types = false;  // in the field for names

    Control *whole = nullptr, *content = nullptr;
    Label *sign = nullptr, *small_sign = nullptr, *status = nullptr, *hints = nullptr;
    Row *state_row = nullptr, *hints_row = nullptr;
    std::vector<std::pair<MakerTool, Button *>> tool_buttons;  // of the editor's page, as are these
    Button *undo_button = nullptr, *redo_button = nullptr;
    Label *kind_name = nullptr, *part_name = nullptr;
    Control *tool_bar = nullptr;
    Row *recent_row = nullptr;
    Ref<MakerView> canvas;
    Ref<MakerPalette> parts_list;
    Ref<Layer> dialog;
    Ref<TextField> name_field;
    Ref<GameHost> playing;
};
