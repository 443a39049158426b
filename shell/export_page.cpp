/*
 * Lets the player send the found games to a folder or a ZIP and shows how it went. The buttons
 * lead to a folder chooser, whose answer starts the one export a page can run. The copying is
 * handed to the worker with its own copies of what it needs, and its results come back through a
 * shared vector. The closing callback turns these and the exporter's error into lines for the
 * outcome.
 */
#include "shell/export_page.h"

#include <algorithm>

#include "base/folders.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/library/folder_chooser.h"
#include "shell/library/game_library.h"

void ExportPage::open() {
    Column &column = add_panel(SMALL);
    text = &column.add<Label>(
        text_format(
            "There is no Tovaglider for Android yet. This gets your games ready for it: the files of the %d "
            "game%s found here go into a folder named \"%s\" (or one ZIP), with a note saying what to do on the "
            "phone. Your games' own folders are only read.",
            int(games.size()), games.size() == 1 ? "" : "s", GameExporter::FOLDER),
        Label::WRAP);
    // Kept in choices as well, because export_to() closes the whole row and reads the pointer as
    // its sign that no export has begun.
    Row &row = column.add<Row>(gap(8));
    choices = &row;
    Button &first = row.add<Button>("To a folder", [this] { choose(false); });
    row.add<Button>("As a ZIP", [this] { choose(true); });
    row.add<Button>("Back", [this] { leave(); });
    first.grab_focus();
}

void ExportPage::choose(bool zip) {
    const std::string folder = GameExporter::FOLDER, file = folder + ".zip";
    choose_folder(
        *ui(),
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
        [page = Ref<ExportPage>(*this), zip, file](const std::string &path) {
            // The page is held by a Ref and tested, since it may be gone by the time a folder is
            // chosen. For a ZIP the file name is joined on here; for a folder the exporter adds
            // its own subfolder.
            if (page) page->export_to(zip ? join_path(path, file) : path, zip);
        });
}

void ExportPage::export_to(const std::string &target, bool zip) {
    // Null before open() and again once an export has started, so a call at either time does
    // nothing.
    if (!choices) return;  // one export a page
    choices->close();
    choices = nullptr;
    text->set_text("Exporting...");
    const auto progress = [tell = teller()](const std::string &id, int done, int files) {
        tell(text_format("%s: %d of %d files", GameLibrary::title_of(id), done, files));
    };
    auto results = std::make_shared<std::vector<ExportResult>>();
    // The job captures the shared exporter and a copy of the games, not the page. If the page goes
    // away, its destructor sets cancel and the exporter lives on until the job lets go of it.
    worker.start(
        [exporter = exporter, games = games, target, zip, progress, results] {
            *results =
                zip ? exporter->export_zip(games, target, progress) : exporter->export_folder(games, target, progress);
        },
        [this, results, place = zip ? target : join_path(target, GameExporter::FOLDER)] {
            std::vector<Line> lines;
            // An error can come along with good results, for instance when the games were copied
            // but the manifest could not be written.
            if (!exporter->error.empty()) lines.push_back({Line::BAD, exporter->error});
            for (const ExportResult &result : *results) {
                lines.push_back(result.ok ? Line{Line::GOOD, "Exported: " + result.message}
                                          : Line{Line::BAD, "Not exported: " + result.message});
                ShellMessages::note(lines.back().text);
            }
            // One exported game is enough for this line. A ZIP that failed to close has had its
            // results set to not ok, so it gets none.
            if (std::ranges::any_of(*results, &ExportResult::ok))
                lines.push_back(
                    {Line::PLAIN, ShellMessages::say("The export is in " + shown_path(place),
                                                     "Copy it to the phone once there is a Tovaglider for Android.")});
            show_outcome(lines);
        });
}
