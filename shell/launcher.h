// The main screen: the stars, the page of tiles, the pages that open over it, and the game that runs in their place.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/settings.h"
#include "platform/ui/controls.h"
#include "platform/ui/ui.h"
#include "shell/library/game_library.h"
#include "shell/program_lock.h"
#include "shell/tiles_page.h"

class ExportPage;
class GameHost;
class ImportSource;
class LauncherPage;
class Starfield;

class Launcher : public Control {
public:
    // How much larger than its dots a phone draws everything.
    static float scale_for(float dots_per_inch, bool mobile);

    Launcher();
    void start();  // once it is on a page and its options are set

    GameLibrary library;         // set its options before start()
    std::string settings_error;  // of whoever read the settings before

    // launcher.cpp: the start, folders of games, and the pages
    void start_anyway();
    void add_folder(const std::string &folder);
    void import_games(std::shared_ptr<ImportSource> source);
    ExportPage *show_export();                    // null: there is nothing to export, or another page is open
    void show_howto(const std::string &id = "");  // with a game: begins with what is to be done for it
    // `opener` gets the focus back when the page is left. Only one page is open at a time: else null.
    template <class Page, class... Arguments>
    Page *open_page(Control &opener, Arguments &&...arguments) {
        if (page) return nullptr;
        Page &opened = add<Page>(std::forward<Arguments>(arguments)...);
        take_page(opened, opener);
        return &opened;
    }
    TilesPage &tiles() const { return *tiles_page; }

    // launcher_games.cpp: playing
    bool launch(const std::string &id);
    GameHost *host() const;  // while a game runs

    // launcher_input.cpp: keys, and leaving
    void confirm_quit();
    bool close_page();   // the topmost that may close now, whoever opened it; false when none did
    std::string back();  // the phone's back request: what it did
    bool may_close();    // the window wants to: false while a game still has to end, or a page has something to ask
    void toggle_fullscreen();
    bool input(const Event &event) override;
    bool unhandled(const Event &event) override;
    void frame(double seconds) override;

private:
    void build();
    void follow_size();
    void show_wait_panel();
    void pick_games();
    void show_packs(const std::string &id);
    void show_studio();
    void save_settings();
    void update_notes();
    std::string nothing_in_folder() const;
    void take_page(LauncherPage &opened, Control &opener);
    void show_tiles(bool yes);
    void take_host(GameHost &started, const FoundGame &copy);
    void game_finished(const std::string &id, const std::string &message);

    Settings settings;
    ProgramLock lock;
    const bool phone;
    bool leave_after_game = false;
    int64_t escape_until = 0;  // a game's Escape key is held for the phone's back request
    std::string not_saved;     // the message of settings that are lost
    std::string added;         // a folder just chosen: are there games in it?

    Starfield *stars = nullptr;
    TilesPage *tiles_page = nullptr;
    Button *add_button = nullptr, *export_button = nullptr, *howto_button = nullptr, *quit_button = nullptr;
    Button *maker_button = nullptr, *closet_button = nullptr, *packs_button = nullptr, *studio_button = nullptr;
    Ref<LauncherPage> page;
    Ref<Layer> wait_layer, quit_layer;
    Ref<GameHost> playing;
};
