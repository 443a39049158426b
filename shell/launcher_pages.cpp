// Pages over the main screen: how one opens, tells of work in progress and closes, and the how-to.
#include "base/main_thread.h"
#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/folder_chooser.h"
#include "shell/launcher.h"
#include "shell/tova_theme.h"

// Lays a page over the launcher's main screen and takes it away again. The state of the one open
// page sits in page, page_panel, page_kind and page_text. An opener calls open_page() and then
// sets page_kind itself; end_page() reads that kind to pick the button to focus and to decide on a
// scan. Long work reports through page_teller(), and show_outcome() then swaps page_text for the
// results and a Done button. choose_folder() puts its chooser on a layer of its own, apart from
// the page.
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
    // Kept before the reset below, as both the focus and the scan depend on it.
    const PageKind was = page_kind;
    if (page) page->close();
    page = {};
    page_kind = NONE;
    // With this null, a text still on its way from page_teller() is dropped.
    page_text = nullptr;
    main_page->show();
    Button *opener = was == HOWTO ? howto_button : was == EXPORT ? export_button : add_button;
    if (opener) opener->grab_focus();
    // An import may have added games, which a new scan has to pick up.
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
    // Options come first, then the layout, then start(): the chooser reads its options while it
    // builds its controls, and takes its scale from the box that the layout gives it.
    ui()->layout();
    chooser.start();
}

// For a worker: shows a text on the page that waits for it, which may be gone by then.
std::function<void(const std::string &)> Launcher::page_teller() {
    return [ref = Ref<Launcher>(*this)](const std::string &text) {
        // Both checks run inside the deferred call, just before the label is touched, since the
        // launcher or the text can go while the call waits its turn.
        call_deferred([ref, text] {
            if (ref && ref->page_text) ref->page_text->set_text(text);
        });
    };
}

void Launcher::show_outcome(const std::vector<std::string> &lines) {
    // Taken before page_text closes, as the results go into the same column.
    Control *column = page_text->parent();
    page_text->close();
    page_text = nullptr;
    page_panel->set_align(Align::FILL, Align::FILL);
    TextBox &text = column->add<TextBox>();
    text.grow = 1;
    for (const std::string &line : lines) {
        Label &paragraph = text.add_paragraph(line);
        // import_games() and export_games() put these prefixes before their messages, so new
        // wording there needs the same change here or the colour is lost.
        if (line.starts_with("Imported: ") || line.starts_with("Exported: ")) paragraph.set_color(TovaTheme::ega(10));
        if (line.starts_with("Not ")) paragraph.set_color(TovaTheme::ega(12));
    }
    Button &done = column->add<Row>(0, Align::CENTER).add<Button>("Done", [this] { end_page(); });
    done.grab_focus();
}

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
        // howto_text() marks a heading only by the lack of a final full stop, so body lines,
        // remedies included, must end in one.
        const bool heading = !line.ends_with(".");
        // The empty lines were skipped above, so this blank paragraph makes the gap. On the phone
        // "What each game needs" gets one, while "Bringing games to the phone" is the first line
        // and gets none.
        if (heading && &line != &lines.front()) text.add_paragraph(" ");
        Label &paragraph = text.add_paragraph(line);
        if (heading) paragraph.set_color(TovaTheme::ega(14));
    }
    column.add<Row>(0, Align::CENTER).add<Button>("Back", [this] { end_page(); }).grab_focus();
}
