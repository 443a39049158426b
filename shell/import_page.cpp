/*
 * Runs an import while the page shows how far it is, then notes and lists each result as good or
 * bad. Going back during the work first asks the importer to cancel.
 */
#include "shell/import_page.h"

#include "base/shell_messages.h"
#include "base/text.h"

void ImportPage::open() {
    text = &add_panel(SMALL).add<Label>("Looking at the folder...", Label::WRAP);
    importer->progress = [tell = teller()](const std::string &path, int done, int wanted) {
        tell(text_format("Copying %d of %d: %s", done, wanted, path));
    };
    auto results = std::make_shared<std::vector<ImportResult>>();
    // The job holds the importer, the source and the results by shared pointers and not through
    // `this`, so they stay alive even if the page is destroyed before the job ends.
    worker.start([importer = importer, source = source, results] { *results = importer->import_from(*source); },
                 [this, results] {
                     std::vector<Line> lines;
                     for (const ImportResult &result : *results)
                         lines.push_back(result.ok ? Line{Line::GOOD, "Imported: " + result.message}
                                                   : Line{Line::BAD, "Not imported: " + result.message});
                     for (const Line &line : lines) ShellMessages::note(line.text);
                     show_outcome(lines);
                 });
}

bool ImportPage::back() {
    if (worker.busy()) {
        stop();
        text->set_text("Stopping...");
    }
    return WorkPage::back();
}
