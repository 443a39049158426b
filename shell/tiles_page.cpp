/*
 * Builds the page's controls once and afterwards only changes their texts and visibility. The
 * constructor stacks the top row, the notes, the tiles and the last lines in one column, and keeps
 * pointers to what the layout code adjusts later. Focus on a tile sets `selected`, which the
 * details and hints follow, and a press goes out through `chosen`. News from the library comes in
 * through refresh(), which updates the tiles and then lays the page out, as longer texts leave
 * less room for them.
 */
#include "shell/tiles_page.h"

#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/brand_header.h"
#include "shell/look/tova_theme.h"

// The library is kept by reference and has to outlive the page.
TilesPage::TilesPage(const GameLibrary &games) : library(games) {
    margins = &add<Margins>();
    column = &margins->add<Column>();
    build_top_row(*column);
    notes_line = &add_sky(*column).add<Label>("", Label::WRAP);
    // Shown together with `below` only around the carousel; in a grid `area` grows into the free
    // height itself.
    above = &column->add<Space>(0.f, 0.f, 1.f);
    area = &column->add<ScrollArea>();
    grid = &area->add<Grid>(4);
    grid->set_align(Align::CENTER, Align::CENTER);
    for (const KnownGame &game : KNOWN_GAMES) {
        GameTile &tile = grid->add<GameTile>(game.id, game.title, game.subtitle);
        tile.focused = [this, id = std::string(game.id)] {
            selected = id;
            update_details();
        };
        // `selected` stays when the focus leaves, so the details remain and only the hint for
        // Enter changes.
        tile.unfocused = [this] { update_hints(); };
        tile.chosen = [this, id = std::string(game.id)] { chosen(id); };
        tiles[game.id] = &tile;
    }
    below = &column->add<Space>(0.f, 0.f, 1.f);
    build_last_lines(*column);
}

// The sign with what was found below it, and beside them the buttons.
void TilesPage::build_top_row(Column &page) {
    top_row = &page.add<Flow>();
    sign = &top_row->add<Column>();
    sign->grow = 1;
    brand = &sign->add<BrandHeader>();
    summary_line = &add_sky(*sign).add<Label>("", Label::WRAP);
    buttons = &top_row->add<Flow>();
    buttons->align_y = Align::START;
}

Button &TilesPage::add_button(const std::string &text, std::function<void()> pressed) {
    // The ends of the row don't lead down to the tiles.
    Control *const last = buttons->children().empty() ? nullptr : buttons->children().back().get();
    // Until now this was the right end and led to itself. Without clearing that, the focus could
    // not move on to the new button.
    if (last) last->clear_neighbor(Event::RIGHT);
    Button &button = buttons->add<Button>(text, std::move(pressed));
    button.grow = 1;  // lines of buttons end below each other
    // Only the first button stops the focus on the left. `last` has to be read before the new
    // button is added, or it would never be null.
    if (!last) button.set_neighbor(Event::LEFT, button);
    button.set_neighbor(Event::RIGHT, button);
    return button;
}

// For texts: no star shines through, where it would read as a full stop.
Control &TilesPage::add_sky(Column &page) {
    return page.add<CanvasBox>([](Canvas &canvas, const Rect &box) { canvas.fill_rect(box, TovaTheme::SPACE); });
}

void TilesPage::build_last_lines(Column &page) {
    last_lines = &add_sky(page).add<Column>();
    // lay_lines() gives this a height for the longest details, and the label sits at its top, so
    // shorter texts don't move the lines below.
    details_room = &last_lines->add<Control>();
    details_line = &details_room->add<Label>("", Label::WRAP);
    details_line->align_y = Align::START;
    last_row = &last_lines->add<Row>();
    hints_line = &last_row->add<Label>("Move: arrows / stick   Play: Enter / A   Back: Esc / B");
    hints_line->set_color(TovaTheme::ega(7));
    hints_line->name = "hints";
    log_beside = &last_row->add<Label>("", Label::ELLIPSIS, Align::END);
    log_beside->grow = 1;
    log_below = &last_lines->add<Label>("", Label::ELLIPSIS);
    for (Label *label : {log_beside, log_below}) {
        label->set_color(TovaTheme::FAINT);
        // Where to cut the path depends on the label's width, so the text is set only once that is
        // known, and again after each change.
        label->resized = [this, label] {
            const std::string log = "Log: " + ShellMessages::log_path();
            label->set_text(TovaTheme::font()->elide_middle(log, scale, label->box().w));
        };
    }
}

void TilesPage::set_notes(std::string text) {
    notes = std::move(text);
    refresh();
}

void TilesPage::refresh() {
    for (const auto &[id, tile] : tiles) tile->show_game(library.game(id));
    // lay_out() does this too, but returns early as long as fit() has given no window width.
    update_details();
    lay_out();
}

std::string TilesPage::details_of(const std::string &id) const {
    const LibraryGame &game = library.game(id);
    if (game.text.empty()) return GameLibrary::title_of(id);
    // Line breaks become spaces, so that the text wraps to the window's width alone.
    if (game.state != GameState::READY) return GameLibrary::title_of(id) + " · " + replace_all(game.text, "\n", " ");
    // READY has to mean that there is at least one copy, as front() of an empty list is undefined.
    const FoundGame &copy = game.copies.front();
    // A path of one line at most, so that no text needs more than two.
    return copy.title + " · " + copy.version + " · " +
           TovaTheme::font()->elide_middle(shown_path(copy.folder), scale, usable());
}

void TilesPage::update_details() {
    details_line->set_text(fit_text(details_of(selected), most_details()));
    update_hints();
}

void TilesPage::update_hints() {
    // at() throws for an unknown id. `selected` starts as the first known game and changes only to
    // ids of tiles, so it finds one.
    const bool on_tile = tiles.at(selected)->has_focus();
    const char *accept = !on_tile ? "Choose" : library.game(selected).playable() ? "Play" : "What it needs";
    hints_line->set_text(text_format("Move: arrows / stick   %s: Enter / A   Back: Esc / B", accept));
}
