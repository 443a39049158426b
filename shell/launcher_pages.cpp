// The pages over the main screen: adding folders, import, export, the how-to, and the question before leaving.
#include <algorithm>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/main_thread.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/folder_chooser.h"
#include "shell/game_host.h"
#include "shell/launcher.h"
#include "shell/tova_theme.h"

// ---- Pages and choosers in general

Column &Launcher::open_page() {
    main_page->hide();
    Control &opened = add<Control>();
    page = opened;
    page_panel = &opened.add<Margins>(gap(24)).add<Panel>();
    page_panel->set_align(Align::FILL, Align::CENTER);
    return page_panel->add<Margins>(gap(8)).add<Column>(gap(12));
}

// The focus goes back to the button that opened the page.
void Launcher::end_page() {
    const PageKind was = page_kind;
    if (page) page->close();
    page = {};
    page_kind = NONE;
    page_text = nullptr;
    main_page->show();
    Button *opener = was == HOWTO ? howto_button : was == EXPORT ? export_button : add_button;
    if (opener) opener->grab_focus();
    if (was == IMPORT) scan();
}

void Launcher::choose_folder(std::function<void(FolderChooser &)> set_up,
                             std::function<void(const std::string &)> chosen) {
    if (chooser_layer) chooser_layer->close();
    Layer &layer = ui()->open_layer();
    chooser_layer = layer;
    FolderChooser &chooser = layer.add<FolderChooser>();
    chooser.chosen = [this, chosen = std::move(chosen)](const std::string &path) {
        chooser_layer->close();
        chosen(path);
    };
    chooser.canceled = [this] { chooser_layer->close(); };
    set_up(chooser);
    ui()->layout();
    chooser.start();
}

// ---- Adding and importing games

void Launcher::pick_games() {
    choose_folder(
        [this](FolderChooser &chooser) {
            if (!extra_folders.empty()) chooser.start_dir = extra_folders.back();
        },
        [this](const std::string &folder) { picked(folder); });
}

void Launcher::picked(const std::string &folder) {
    if (folder.starts_with("content://") && AndroidSaf::available())
        return import_games(std::make_shared<SafSource>(folder));
    if (phone) return import_games(std::make_shared<FolderSource>(folder));
    add_folder(folder);
}

bool Launcher::add_folder(const std::string &folder) {
    Json folders = settings.get_value("game_folders");
    if (std::ranges::find(folders, Json(folder)) != folders.end()) return false;
    folders.push_back(folder);
    extra_folders.push_back(folder);
    settings.set_value("game_folders", folders);
    save_settings();
    scan();
    return true;
}

static std::string noted(const std::string &line) {
    ShellMessages::note(line);
    return line;
}

void Launcher::import_games(std::shared_ptr<ImportSource> source) {
    if (import_worker.busy()) return;
    page_text = &open_page().add<Label>("Looking at the folder...", Label::WRAP);
    page_kind = IMPORT;
    importer = std::make_shared<GameImporter>();
    importer->progress = [tell = page_teller()](const std::string &path, int done, int wanted) {
        tell(text_format("Copying %d of %d: %s", done, wanted, path));
    };
    auto results = std::make_shared<std::vector<ImportResult>>();
    import_worker.start([importer = importer, source, results] { *results = importer->import_from(*source); },
                        [this, results] {
                            std::vector<std::string> lines;
                            for (const ImportResult &result : *results)
                                lines.push_back(noted((result.ok ? "Imported: " : "Not imported: ") + result.message));
                            show_outcome(lines);
                        });
}

// For a worker: shows a text on the page that waits for it, which may be gone by then.
std::function<void(const std::string &)> Launcher::page_teller() {
    return [ref = Ref<Launcher>(*this)](const std::string &text) {
        call_deferred([ref, text] {
            if (ref && ref->page_text) ref->page_text->set_text(text);
        });
    };
}

void Launcher::show_outcome(const std::vector<std::string> &lines) {
    Control *column = page_text->parent();
    page_text->close();
    page_text = nullptr;
    page_panel->set_align(Align::FILL, Align::FILL);
    TextBox &text = column->add<TextBox>();
    text.grow = 1;
    for (const std::string &line : lines) {
        Label &paragraph = text.add_paragraph(line);
        if (line.starts_with("Imported: ") || line.starts_with("Exported: ")) paragraph.set_color(TovaTheme::ega(10));
        if (line.starts_with("Not ")) paragraph.set_color(TovaTheme::ega(12));
    }
    Button &done = column->add<Row>(0, Align::CENTER).add<Button>("Done", [this] { end_page(); });
    done.grab_focus();
}

// ---- Export

void Launcher::show_export() {
    const int count = int(exportable().size());
    if (page || !count) return;
    Column &column = open_page();
    page_kind = EXPORT;
    page_text = &column.add<Label>(
        text_format("Export the %d game%s found here for Tovaglider on Android: their files go into a folder named "
                    "\"%s\" (or one ZIP), with a note saying what to do on the phone. Your games' own folders are only "
                    "read.",
                    count, count == 1 ? "" : "s", GameExporter::FOLDER),
        Label::WRAP);
    Row &choices = column.add<Row>(gap(8));
    Button &first = choices.add<Button>("To a folder", [this] { choose_export(false); });
    choices.add<Button>("As a ZIP", [this] { choose_export(true); });
    choices.add<Button>("Back", [this] { end_page(); });
    choices.name = "choices";
    first.grab_focus();
}

void Launcher::choose_export(bool zip) {
    const std::string folder = GameExporter::FOLDER, file = folder + ".zip";
    choose_folder(
        [&](FolderChooser &chooser) {
            chooser.look_for_games = false;
            chooser.start_dir = documents_dir();
            chooser.title_text = zip ? "Where to save " + file : "Where to put the \"" + folder + "\" folder";
            chooser.accept_text = zip ? "Save the ZIP here" : "Export here";
            if (zip)
                chooser.file_name = file;
            else
                chooser.note_text = "The \"" + folder + "\" folder goes inside the folder shown.";
        },
        [this, zip, file](const std::string &path) { export_games(zip ? join_path(path, file) : path, zip); });
}

void Launcher::export_games(const std::string &target, bool zip) {
    if (export_worker.busy()) return;
    if (page_kind != EXPORT) show_export();
    if (page_kind != EXPORT || !page_text) return;
    if (Control *choices = page->find("choices")) choices->close();
    page_text->set_text("Exporting...");
    exporter = std::make_shared<GameExporter>();
    const auto progress = [tell = page_teller()](const std::string &id, int done, int files) {
        tell(text_format("%s: %d of %d files", title_of(id), done, files));
    };
    auto results = std::make_shared<std::vector<ExportResult>>();
    export_worker.start(
        [exporter = exporter, games = exportable(), target, zip, progress, results] {
            *results =
                zip ? exporter->export_zip(games, target, progress) : exporter->export_folder(games, target, progress);
        },
        [this, results, target] {
            std::vector<std::string> lines;
            if (!exporter->error.empty()) lines.push_back(exporter->error);
            for (const ExportResult &result : *results)
                lines.push_back(noted((result.ok ? "Exported: " : "Not exported: ") + result.message));
            if (std::ranges::any_of(*results, &ExportResult::ok))
                lines.push_back(ShellMessages::say(
                    "The export is in " + target, "Copy it to the phone, then choose Import games there and pick it."));
            show_outcome(lines);
        });
}

// ---- How to add games

std::string Launcher::howto_text(bool phone) {
    std::vector<std::string> lines;
    if (phone) {
        lines = {"Bringing games to the phone", "",
                 "Copy a game's folder to the phone, or the folder or ZIP that Export for Android makes on a computer. "
                 "Press Import games and pick it; Android asks once whether Tovaglider may read it.",
                 "",
                 "Tovaglider copies the game's files into its own storage, checks each one and says what came in. The "
                 "copies on the phone are only read."};
    } else {
        lines = {
            "Where Tovaglider looks",
            "",
            "· Your Steam libraries, on every drive: the Zizevidur Azer pack with Zuvu 1 to 5, and Dere Zavazo from "
            "the Definitive Edition's DOS/EGA folder.",
            "· The games that GOG Vedezu has installed.",
            "· Any folder or ZIP that you choose with Add a folder. It is searched two levels deep and remembered.",
            "",
            "The names of folders and files don't matter. Tovaglider only reads your games: it never changes or adds "
            "anything in a game's folder."};
    }
    lines.insert(lines.end(), {"", "What each game needs", ""});
    for (const LauncherGame &game : GAMES) lines.push_back(text_format("· %s: %s", game.title, remedy(game.id)));
    return join(lines, "\n");
}

void Launcher::show_howto() {
    if (page) return;
    Column &column = open_page();
    page_kind = HOWTO;
    page_panel->set_align(Align::FILL, Align::FILL);
    TextBox &text = column.add<TextBox>();
    text.grow = 1;
    const std::vector<std::string> lines = split(howto_text(phone), '\n');
    for (const std::string &line : lines) {
        if (line.empty()) continue;
        const bool heading = !line.ends_with(".");
        if (heading && &line != &lines.front()) text.add_paragraph(" ");
        Label &paragraph = text.add_paragraph(line);
        if (heading) paragraph.set_color(TovaTheme::ega(14));
    }
    column.add<Row>(0, Align::CENTER).add<Button>("Back", [this] { end_page(); }).grab_focus();
}

// ---- Leaving

void Launcher::confirm_quit() {
    if (quit_layer) return;
    Layer &layer = ui()->open_layer();
    quit_layer = layer;
    layer.set_style(TovaTheme::build(scale));
    Column &box = layer.add<Panel>().add<Margins>(px(10)).add<Column>(px(10));
    box.add<Label>("Quit Tovaglider?", Label::LINE, Align::CENTER);
    Row &answers = box.add<Row>(px(8), Align::CENTER);
    Button &quit = answers.add<Button>("Quit", [this] { ui()->window->quit(); });
    Button &stay = answers.add<Button>("Stay", [this] { close_page(); });
    const float wide = std::max(quit.least_width(), stay.least_width()) + px(8);
    for (Button *button : {&quit, &stay}) {
        button->set_least(wide, 0);
        button->set_neighbor(Event::UP, *button);
        button->set_neighbor(Event::DOWN, *button);
    }
    quit.set_neighbor(Event::LEFT, quit);
    stay.set_neighbor(Event::RIGHT, stay);
    layer.canceled = [this] { close_page(); };
    stay.grab_focus();
}

bool Launcher::close_page() {
    if (chooser_layer) return chooser_layer->close(), true;
    if (quit_layer) {
        quit_layer->close();
        if (quit_button) quit_button->grab_focus();
        return true;
    }
    if (!page || working()) return false;
    end_page();
    return true;
}

constexpr int ESCAPE = 1;  // its scancode

std::string Launcher::back() {
    std::string did;
    if (host()) {
        host()->send_key(ESCAPE, true);
        escape_until = clock_usec() + 100000;  // games look at their keys now and then only
        animate(true);
        did = "Escape to the game";
    } else if (close_page()) {
        did = "page closed";
    } else {
        did = "to the background";
    }
    ShellMessages::note("Back: " + did);
    return did;
}

void Launcher::frame(double) {
    if (clock_usec() < escape_until) return;
    animate(false);
    if (host()) host()->send_key(ESCAPE, false);
}

void Launcher::toggle_fullscreen() {
    Window *window = ui()->window;
    if (!window) return;
    window->set_full_screen(!window->full_screen());
    settings.set_value("fullscreen", window->full_screen());
    save_settings();
}

bool Launcher::input(const Event &event) {
    if (event.type == Event::BACK) return back(), true;
    if (host()) return false;
    if (event.type == Event::PAD_PRESS && event.button == PAD_START && ui()->window) {
        ui()->window->put_action(Event::ACCEPT);
        return true;
    }
    if (event.type != Event::KEY_PRESS || event.key != KEY_F1 + 10 || event.repeat) return false;
    toggle_fullscreen();
    return true;
}

// Esc and B that nobody took: the topmost page closes, else the player wants to leave.
bool Launcher::unhandled(const Event &event) {
    if (event.type != Event::ACTION_PRESS || event.action != Event::CANCEL || host()) return false;
    if (!close_page() && !working() && !on_android()) confirm_quit();
    return true;
}
