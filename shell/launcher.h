// The main screen: a tile for each game, what the machine holds of them, and the pages that open from it.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/settings.h"
#include "base/worker.h"
#include "platform/ui/controls.h"
#include "platform/ui/ui.h"
#include "shell/game_export.h"
#include "shell/game_finder.h"
#include "shell/game_import.h"
#include "shell/game_tile.h"
#include "shell/title_art.h"

class BrandHeader;
class FolderChooser;
class GameHost;
class Starfield;

struct LauncherGame {
    const char *id, *title, *subtitle;
};

class Launcher : public Control {
public:
    static const std::vector<LauncherGame> GAMES;  // in tile order
    static std::string title_of(const std::string &id);
    // How much larger than its dots a phone draws everything.
    static float scale_for(float dots_per_inch, bool mobile);

    Launcher();
    ~Launcher() override;
    void start();  // once it is on a page and its options are set

    // Set before start()
    bool make_art = true;
    std::vector<std::string> more_folders;  // searched as well, but not remembered
    std::string settings_error;             // of whoever read the settings before
    std::function<std::shared_ptr<GameFinder>()> make_finder = [] { return std::make_shared<GameFinder>(); };

    // launcher.cpp: start, the single copy, scans
    bool other_copy_running() const;
    void take_lock();
    void start_anyway();
    std::vector<std::string> scan_roots() const;
    void scan();
    bool scanning() const { return scan_worker.busy(); }
    void show_results(const std::vector<FoundGame> &results);
    GameTile &tile(const std::string &id) { return *tiles.at(id); }
    const std::string &summary() const { return summary_line->text(); }
    const std::string &details() const { return details_line->text(); }

    // launcher_games.cpp: playing, and title pictures
    bool launch(const std::string &id);
    GameHost *host() const;  // while a game runs
    bool may_close();        // the window wants to: false while a game still has to end, which then ends the program

    // launcher_transfers.cpp: adding, importing and exporting games
    bool add_folder(const std::string &folder);
    void import_games(std::shared_ptr<ImportSource> source);
    void show_export();
    void export_games(const std::string &target, bool zip);
    bool working() const { return import_worker.busy() || export_worker.busy(); }

    // launcher_pages.cpp
    void show_howto();
    static std::string howto_text(bool phone);

    // launcher_input.cpp: keys, and leaving
    void confirm_quit();
    bool close_page();   // the topmost that may close now; false when none was open
    std::string back();  // the phone's back request: what it did
    void toggle_fullscreen();
    bool input(const Event &event) override;
    bool unhandled(const Event &event) override;
    void frame(double seconds) override;

private:
    // launcher_layout.cpp
    void build_page();
    void build_top_row(Column &page);
    Column &add_lines(Column &page);
    bool upright() const;
    int window_scale() const;
    void apply_scale(int pixels);
    void lay_out();
    void lay_lines(bool carousel);
    bool lay_grid();
    void lay_carousel();
    int best_grid(int subtitle_lines, TileRoom &room) const;
    void place_tiles(ScrollArea::Way way, int columns, const TileRoom &room);
    bool subtitles_fit(float width) const;
    float usable() const;
    float tile_room() const;
    float px(float units) const { return units * float(scale); }
    float gap(float units) const { return units * std::max(1.f, float(scale) / 2); }  // distances grow with the pixels

    // launcher.cpp
    void show_wait_panel();
    void say_looking();
    std::string looks_for(const std::string &id) const;
    std::string status_text(const FoundGame &game) const;
    void choose_results(const std::vector<FoundGame> &results);
    void selected_tile(const std::string &id);
    std::string details_of(const std::string &id) const;
    void update_details();
    void update_texts();
    void set_tile_status(const std::string &id, const std::string &status);
    void save_settings();
    std::vector<FoundGame> exportable() const;

    // launcher_games.cpp
    void game_finished(const std::string &id, const std::string &message);
    void show_main(bool yes);
    void queue_art();
    void next_art();

    // launcher_pages.cpp
    Column &open_page();
    void end_page();
    void choose_folder(std::function<void(FolderChooser &)> set_up, std::function<void(const std::string &)> chosen);
    std::function<void(const std::string &)> page_teller();
    void show_outcome(const std::vector<std::string> &lines);

    // launcher_transfers.cpp
    void pick_games();
    void picked(const std::string &folder);
    void choose_export(bool zip);

    int scale = 0;
    Settings settings;
    const std::string lock_path;
    bool phone = false, waiting_for_other = false, scan_again = false, leave_after_game = false;
    std::vector<std::string> extra_folders;
    std::map<std::string, GameTile *> tiles;
    std::map<std::string, FoundGame> found;  // the chosen record of each game, playable or not
    std::string selected = "zuvu1";
    int64_t escape_until = 0;             // a game's Escape key is held for the phone's back request
    std::string summary_text, not_saved;  // what the last scan found; the message of settings that are lost

    Starfield *stars = nullptr;
    Control *main_page = nullptr;
    BrandHeader *brand = nullptr;
    ScrollArea *area = nullptr;
    Grid *grid = nullptr;
    Margins *margins = nullptr;
    Column *column = nullptr, *last_lines = nullptr;
    Control *above = nullptr, *below = nullptr, *details_room = nullptr;
    Flow *top_row = nullptr, *buttons = nullptr;
    Button *add_button = nullptr, *export_button = nullptr, *howto_button = nullptr, *quit_button = nullptr;
    Label *summary_line = nullptr, *details_line = nullptr, *hints_line = nullptr;
    Label *log_beside = nullptr, *log_below = nullptr;  // the same line, in a wide window and in a narrow one

    enum PageKind { NONE, HOWTO, IMPORT, EXPORT };
    PageKind page_kind = NONE;
    Ref<Control> page;
    Panel *page_panel = nullptr;
    Label *page_text = nullptr;
    Ref<Layer> wait_layer, chooser_layer, quit_layer;
    Ref<GameHost> playing;

    std::shared_ptr<GameFinder> finder;
    std::shared_ptr<GameImporter> importer;
    std::shared_ptr<GameExporter> exporter;
    std::shared_ptr<TitleArt> artist = std::make_shared<TitleArt>();
    std::vector<FoundGame> art_queue;
    Worker scan_worker, import_worker, export_worker, art_worker;
};
