// Games come in and go out: folders to search, imports into the program's own storage, and the export for a phone.
#include <algorithm>

#include "base/folders.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/folder_chooser.h"
#include "shell/launcher.h"

// Brings picked folders in and writes games out. pick_games() leads through choose_folder() to
// picked(), which either starts an import or adds the folder to those that are searched. For the
// way out, show_export() offers the choices, choose_export() asks for the place and export_games()
// does the work. Import and export share one pattern: a page with page_text, a worker that fills a
// shared vector of results, progress through page_teller(), and show_outcome() at the end.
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

// Returns false, without saving or scanning, when the very same text is already in the list.
// extra_folders has to grow along with the setting, as pick_games() starts from its last entry.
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
    // Shared by both functions given to the worker: the first fills the vector, the second reads
    // it once the work is done.
    auto results = std::make_shared<std::vector<ImportResult>>();
    import_worker.start([importer = importer, source, results] { *results = importer->import_from(*source); },
                        [this, results] {
                            std::vector<std::string> lines;
                            for (const ImportResult &result : *results)
                                lines.push_back(noted((result.ok ? "Imported: " : "Not imported: ") + result.message));
                            show_outcome(lines);
                        });
}

void Launcher::show_export() {
    const int count = int(exportable().size());
    // Returns without a page when another one is open or there is nothing to export;
    // export_games() relies on page_kind to notice that.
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
    // export_games() finds the row by this name in order to close it.
    choices.name = "choices";
    first.grab_focus();
}

void Launcher::choose_export(bool zip) {
    // The set-up function may capture these by reference because choose_folder() runs it before it
    // returns. The function for the chosen path runs later and so holds copies.
    const std::string folder = GameExporter::FOLDER, file = folder + ".zip";
    choose_folder(
        [&](FolderChooser &chooser) {
            // Must be off here: update_note() puts the search for games before file_name and
            // note_text, which would then not be shown.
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
    // show_export() may have declined, and page_text is null once an earlier export on this page
    // has shown its outcome.
    if (page_kind != EXPORT || !page_text) return;
    // With the row gone, neither Back nor a second export can be pressed while the files are
    // copied.
    if (Control *choices = page->find("choices")) choices->close();
    page_text->set_text("Exporting...");
    exporter = std::make_shared<GameExporter>();
    const auto progress = [tell = page_teller()](const std::string &id, int done, int files) {
        tell(text_format("%s: %d of %d files", title_of(id), done, files));
    };
    auto results = std::make_shared<std::vector<ExportResult>>();
    // The captures are evaluated here, before the work begins, so the worker has its own list of
    // games and doesn't ask the launcher for it.
    export_worker.start(
        [exporter = exporter, games = exportable(), target, zip, progress, results] {
            *results =
                zip ? exporter->export_zip(games, target, progress) : exporter->export_folder(games, target, progress);
        },
        [this, results, place = zip ? target : join_path(target, GameExporter::FOLDER)] {
            std::vector<std::string> lines;
            if (!exporter->error.empty()) lines.push_back(exporter->error);
            for (const ExportResult &result : *results)
                lines.push_back(noted((result.ok ? "Exported: " : "Not exported: ") + result.message));
            // One exported game is enough for the hint. The place named is the ZIP itself, or the
            // export folder inside the target.
            if (std::ranges::any_of(*results, &ExportResult::ok))
                lines.push_back(ShellMessages::say(
                    "The export is in " + place, "Copy it to the phone, then choose Import games there and pick it."));
            show_outcome(lines);
        });
}
