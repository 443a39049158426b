// The main screen's start, the lock that notices a second copy of the program, and the search for games.
#include "shell/launcher.h"

#include <algorithm>

#include "base/files.h"
#include "base/folders.h"
#include "base/main_thread.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "base/version.h"
#include "platform/system.h"
#include "shell/game_host.h"
#include "shell/tova_theme.h"

const std::vector<LauncherGame> Launcher::GAMES = {
    {"zuvu1", "Zizevidur Azer 1", "Castaway on the Red World"},
    {"zuvu2", "Zizevidur Azer 2", "The Last Eight Cities"},
    {"zuvu3", "Zizevidur Azer 3", "Zuvu Must Fall!"},
    {"zuvu4", "Zizevidur Azer 4", "Riddle of the Seers"},
    {"zuvu5", "Zizevidur Azer 5", "The Doomsday Station"},
    {"zuvu6", "Zizevidur Azer 6", "The Stolen Sitter!"},
    {"vadadir", "Dere Zavazo", ""},
};

std::string Launcher::title_of(const std::string &id) {
    for (const LauncherGame &game : GAMES)
        if (id == game.id) return game.title;
    return id;
}

Launcher::Launcher() : lock_path(join_path(user_dir(), "tovaglider.lock")) {
    phone = on_android() || AndroidSaf::available();
    resized = [this] { lay_out(); };
}

// Everything at work is told to end first, so that leaving never waits for a scan, a picture or a copy.
Launcher::~Launcher() {
    const auto lock = read_text(lock_path, 64);
    if (lock && strip(*lock) == std::to_string(process_id())) remove_file(lock_path);
    artist->cancel = true;
    if (finder) finder->cancel = true;
    if (importer) importer->cancel = true;
    if (exporter) exporter->cancel = true;
}

void Launcher::start() {
    Window *window = ui()->window;
    ShellMessages::note(text_format("Tovaglider %s on %s (%s), sound chip %s", program_version(), system_name(),
                                    window ? window->renderer() : "no window", "ready"));
    GameImporter::bring_back_games();
    for (const Json &folder : settings.get_value("game_folders")) extra_folders.push_back(folder);
    build_page();
    lay_out();
    tile("zuvu1").grab_focus();
    if (other_copy_running()) {
        show_results({});
        return show_wait_panel();
    }
    take_lock();
    say_looking();
    call_deferred([ref = Ref<Launcher>(*this)] {
        if (ref) ref->scan();
    });
}

// A number in the lock counts only while a process bears it and, where the system tells, runs this same program.
bool Launcher::other_copy_running() const {
    if (on_android()) return false;
    const auto lock = read_text(lock_path, 64);
    if (!lock) return false;
    const int64_t id = std::strtoll(strip(*lock).c_str(), nullptr, 10);
    if (id <= 0 || id == process_id() || !process_running(id)) return false;
    const std::string program = process_program(id);
    return program.empty() || file_name(program) == file_name(executable_path());
}

void Launcher::take_lock() { write_text(lock_path, std::to_string(process_id())); }

void Launcher::show_wait_panel() {
    waiting_for_other = true;
    Layer &layer = ui()->open_layer();
    wait_layer = layer;
    layer.set_style(std::make_shared<Style>(style()));
    Column &box = layer.add<Panel>().add<Margins>(px(8)).add<Column>(px(10));
    box.add<Label>(ShellMessages::already_running(), Label::WRAP, Align::CENTER)
        .set_least(std::min(px(300), usable() - px(40)), 0);
    box.add<Row>(0, Align::CENTER).add<Button>("Start anyway", [this] { start_anyway(); }).grab_focus();
}

void Launcher::start_anyway() {
    if (!waiting_for_other) return;
    waiting_for_other = false;
    if (wait_layer) wait_layer->close();
    take_lock();
    scan();
}

std::vector<std::string> Launcher::scan_roots() const {
    std::vector<std::string> roots = extra_folders;
    const auto add = [&](const std::string &folder) {
        if (is_folder(folder) && std::ranges::find(roots, folder) == roots.end()) roots.push_back(folder);
    };
    for (const std::string &folder : more_folders) add(folder);
    add(GameImporter::default_games_root());
    if (!portable_dir().empty()) add(join_path(parent_folder(portable_dir()), GameExporter::FOLDER));
    return roots;
}

// On a worker, so that the page answers meanwhile. A scan wanted during a scan replaces it.
void Launcher::scan() {
    if (scan_worker.busy()) {
        scan_again = true;
        finder->cancel = true;
        return;
    }
    scan_again = false;
    finder = make_finder();
    if (found.empty()) say_looking();
    auto results = std::make_shared<std::vector<FoundGame>>();
    scan_worker.start([finder = finder, results, roots = scan_roots()] { *results = finder->scan_all(roots); },
                      [this, results] {
                          if (scan_again) return scan();
                          show_results(*results);
                      });
}

void Launcher::say_looking() {
    static constexpr const char *LOOKING = "Looking for your games...";
    summary_text = LOOKING;
    for (const auto &[id, tile] : tiles) {
        tile->set_state(GameTile::MISSING, LOOKING);
        tile->set_brief("Looking...");
    }
    update_texts();
}

std::string Launcher::looks_for(const std::string &id) const {
    return "Looks for " + KnownReleases::in_use()->looks_for(id) + ".";
}

std::string Launcher::status_text(const FoundGame &game) const {
    if (game.status != FoundGame::OK)
        return ShellMessages::not_run(game.version.empty() ? game.title : game.version, game.message);
    if (!release_needs(game.id, game.version).engine_built) return "Found, not playable yet";
    return text_format("Ready · %s", game.version);
}

// The first copy of a game counts, unless a later one can be played and it can't.
void Launcher::choose_results(const std::vector<FoundGame> &results) {
    found.clear();
    for (const FoundGame &game : results) {
        const auto [kept, first] = found.emplace(game.id, game);
        if (!first && game.status == FoundGame::OK && kept->second.status != FoundGame::OK) kept->second = game;
    }
}

void Launcher::show_results(const std::vector<FoundGame> &results) {
    choose_results(results);
    int count = 0;
    for (const LauncherGame &game : GAMES) {
        GameTile &tile = *tiles.at(game.id);
        const auto record = found.find(game.id);
        if (record == found.end()) {
            tile.set_state(GameTile::MISSING, ShellMessages::missing(looks_for(game.id)));
            continue;
        }
        const bool ok = record->second.status == FoundGame::OK;
        tile.set_state(ok ? GameTile::FOUND : GameTile::UNSUPPORTED, status_text(record->second));
        count += ok;
    }
    if (make_art) queue_art();

    summary_text = count ? text_format("%d of %d games found.", count, int(GAMES.size()))
                         : "No games found yet. Each tile says what Tovaglider looks for.";
    if (export_button) export_button->set_enabled(!exportable().empty());
    update_texts();
    ShellMessages::note(summary());
}

// Messages about the settings stand below what a scan found, for as long as they hold.
void Launcher::update_texts() {
    std::string text = summary_text;
    for (const std::string &message : {settings_error, settings.error, not_saved})
        if (!message.empty()) text += "\n" + message;
    summary_line->set_text(text);
    update_details();
    lay_out();
}

void Launcher::save_settings() {
    not_saved = settings.save() ? "" : ShellMessages::settings_not_saved(file_name(settings.path));
    update_texts();
}

std::vector<FoundGame> Launcher::exportable() const {
    std::vector<FoundGame> games;
    for (const auto &[id, game] : found) games.push_back(game);
    return GameExporter::exportable(games);
}

void Launcher::selected_tile(const std::string &id) {
    selected = id;
    update_details();
}

std::string Launcher::details_of(const std::string &id) const {
    const GameTile &tile = *tiles.at(id);
    const auto record = found.find(id);
    if (record == found.end() || !tile.status().starts_with("Ready"))
        return title_of(id) + " · " + replace_all(tile.status(), "\n", " ");
    const FoundGame &game = record->second;
    // A path of one line at most, so that no text needs more than two.
    return game.title + " · " + game.version + " · " + TovaTheme::font()->elide_middle(game.folder, scale, usable());
}

void Launcher::update_details() { details_line->set_text(details_of(selected)); }

void Launcher::set_tile_status(const std::string &id, const std::string &status) {
    tiles.at(id)->set_status(status);
    update_texts();
}
