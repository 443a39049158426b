/*
 * Lists the packs of the chosen game and writes each change of switch or order to the settings at
 * once. The list in memory leads: read_game fills it, the rows are built from it, and their
 * buttons change it by index and then call store. A new order rebuilds the rows, which keeps those
 * indexes true. Templates and the mods folder are handled apart from the list and report through
 * the message line.
 */
#include "shell/suite/packs_page.h"

#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "games/engines.h"
#include "platform/system.h"
#include "shell/look/tova_theme.h"

void PacksPage::read_game() {
    packs = game.empty() ? PackList() : AssetPacks::listing(settings, game);
    say_where();
}

// This text takes the place of a warning about a failed save, so the mark for that warning goes
// with it.
void PacksPage::say_where() {
    lost = false;
    say(INFO, game.empty()
                  ? ""
                  : text_format("Put a pack in %s, a folder of PNG pictures named as the templates are (the same "
                                "size, or 2x, 3x, 4x for more detail in Enhanced). Later packs win.",
                                shown_path(AssetPacks::mods_dir(game))));
}

void PacksPage::build() {
    Column &page = add_page();
    add_game_row(page, "Asset packs");
    ScrollArea &area = page.add<ScrollArea>();
    area.grow = 1;
    rows = &area.add<Column>(px(2));
    // Needs the column made just above; move calls it again later without building the page anew.
    fill_rows();
    add_message_line(page);
    Flow &buttons = page.add<Flow>(px(4));
    buttons.add<Button>("Open the mods folder", [this] { open_mods_folder(); });
    buttons.add<Button>("Export templates", [this] { export_templates(); }).set_enabled(found());
    bring_button = &buttons.add<Button>("Bring in a pack...", [this] { choose_pack(start_folder(downloads_dir())); });
    buttons.add<Button>("Back", [this] { leave(); });
    for (const auto &button : buttons.children()) button->grow = 1;
}

// ---- The packs in their order

void PacksPage::fill_rows() {
    rows->clear();
    // These point to buttons in the rows just cleared, so both lists have to be emptied together.
    movers.clear();
    for (size_t i = 0; i < packs.size(); ++i) add_pack_row(i);
    if (packs.empty() && !game.empty())
        rows->add<Label>("No packs yet.", Label::LINE, Align::CENTER).set_color(TovaTheme::ega(7));
}

void PacksPage::add_pack_row(size_t at) {
    const std::string &name = packs[at].name;
    Control &strip = rows->add<CanvasBox>([](Canvas &canvas, const Rect &box) { canvas.fill_rect(box, {16, 16, 40}); });
    Row &row = strip.add<Margins>(px(3), px(1), px(1), px(1)).add<Row>(px(4));
    // Row and pack share the index, which holds because move fills the rows again after each swap.
    Switch &on = row.add<Switch>("", packs[at].on, [this, at](bool yes) {
        packs[at].on = yes;
        store();
    });
    on.grow = 1;
    Button &up = row.add<Button>("Up", [this, at] { move(at, -1); });
    movers.push_back({&up, &row.add<Button>("Down", [this, at] { move(at, 1); })});
    row.add<Button>("Share...", [this, name] { share(name); });

    // Measured while the switch still has no text, so the least width covers everything in the
    // strip but the name. Once the text is set, the name would be counted against its own room.
    const float room = width_in_page() - strip.least_width() - px(16);  // for its name, beside a scroll bar
    const std::string fits = style().font->cut(name, style().scale, room);
    on.set_text(fits);
    if (fits != name) on.tooltip = name;
}

// A failed save leaves the change in memory and sets the mark. The next save that succeeds brings
// the usual hint back; without a failure before it, the message on the page is left alone.
void PacksPage::store() {
    if (!AssetPacks::store(settings, game, packs)) {
        say(BAD, "", false);
        lost = true;
    } else if (lost) {
        say_where();
    }
}

void PacksPage::move(size_t at, int by) {
    // One test covers both ends: up from row 0 wraps round to the largest size_t, and down from
    // the last row gives the size itself. Both are refused.
    const size_t to = at + size_t(by);
    if (to >= packs.size()) return;
    std::swap(packs[at], packs[to]);
    store();
    fill_rows();
    // The pressed button went with the old rows. Its counterpart in the moved row takes the focus,
    // so that pressing again moves the same pack further.
    movers[to][by < 0 ? 0 : 1]->grab_focus();
}

void PacksPage::packs_changed(const std::string &game_id) {
    // A game that this page can't show leaves the current one in place, but its list is still
    // shown anew.
    show_game(can_show(game_id) ? game_id : game);
    bring_button->grab_focus();  // its row has moved everything on
}

// ---- Templates and folders

void PacksPage::export_templates() {
    if (!found()) return;
    const GameContentsPtr contents = load_contents(*found());
    if (!contents) return say(BAD, "The game's files could not be read.");
    const TemplatesWritten written = AssetPacks::export_templates(*contents);
    if (written.folder.empty()) return say(BAD, "The templates folder could not be written.");
    const std::string where = text_format(
        "Templates written to %s: sprites/ has a picture per sprite, named as a pack wants it; sheets/ a "
        "sheet per set with its grid.",
        shown_path(written.folder));
    // With some pictures failed the folder is still named, as the others are there to be used.
    if (written.failed == 0) return say(GOOD, where);
    say(PARTLY, where + text_format(" %d pictures could not be written.", written.failed));
}

void PacksPage::open_mods_folder() {
    const std::string folder = AssetPacks::mods_dir(game);
    std::string error;
    // The folder may not exist before the first pack, so it is made before it is opened.
    if (!make_folders(folder))
        say(BAD, text_format("Tovaglider could not make the folder %s.", shown_path(folder)));
    else if (!open_folder(folder, &error))
        say(BAD, text_format("%s could not be opened. %s", shown_path(folder), error));
}
