// The frame around each page of the suite, and which game it shows.
#include "shell/suite/suite_page.h"

#include <algorithm>

#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"

constexpr float OUTSIDE = 24;        // screen pixels around the page
constexpr float INSIDE = 2;          // shell pixels between its frame and what stands in it
constexpr float FRAME = 7;           // of that frame
constexpr int LEAST_H = 340;         // shell pixels that a page needs from top to bottom
constexpr float SIDE_BY_SIDE = 480;  // and from side to side for its columns

void SuitePage::open() {
    ui()->layout();
    animate(true);
    resized = [this] { rebuild(); };
    show_game(game);
    if (!before->grab_focus()) ui()->focus_first(*this);
}

// The search was still going on when the page was opened.
void SuitePage::games_changed() {
    if (game.empty()) show_game("");
}

// ---- Which game

bool SuitePage::can_show(const std::string &id) const {
    return known_game(id) && !library.game(id).copies.empty() && offers(library.game(id));
}

void SuitePage::show_game(const std::string &id) {
    game = can_show(id) ? id : "";
    for (const KnownGame &known : KNOWN_GAMES)
        if (game.empty() && can_show(known.id)) game = known.id;
    read_game();
    rebuild();
}

const FoundGame *SuitePage::found() const {
    return game.empty() || library.game(game).copies.empty() ? nullptr : &library.game(game).copies.front();
}

void SuitePage::step(int by) {
    if (game.empty()) return;
    const int count = int(KNOWN_GAMES.size());
    int at = int(known_game(game) - KNOWN_GAMES.data());
    do at = (at + by + count) % count;
    while (KNOWN_GAMES[size_t(at)].id != game && !can_show(KNOWN_GAMES[size_t(at)].id));
    show_game(KNOWN_GAMES[size_t(at)].id);
}

void SuitePage::add_game_row(Column &column, const std::string &page_title) {
    const std::string shown =
        game.empty() ? "no game found yet (add your games on the main screen)" : GameLibrary::title_of(game);
    Row &row = column.add<Row>(px(4));
    before = &row.add<Button>("<", [this] { step(-1); });
    Label &title = row.add<Label>(page_title + ": " + shown, Label::WRAP, Align::CENTER);
    title.set_color(TovaTheme::ega(14));
    title.grow = 1;
    after = &row.add<Button>(">", [this] { step(1); });
    before->set_neighbor(Event::RIGHT, *after);
    after->set_neighbor(Event::LEFT, *before);
    for (Button *button : {before, after}) button->set_enabled(!game.empty());
}

// ---- The frame

static void collect_focusables(const Control &from, std::vector<Control *> &found) {
    for (const auto &child : from.children()) {
        if (!child->shown() || !child->enabled()) continue;
        if (child->focusable) found.push_back(child.get());
        collect_focusables(*child, found);
    }
}

std::vector<Control *> SuitePage::focusables() const {
    std::vector<Control *> found;
    collect_focusables(*this, found);
    return found;
}

void SuitePage::frame(double) {
    if (stale) rebuild();
}

// The focus stays where it was: the same things stand on the page in the same order. Whatever lies over the page belongs
// to a control of it and gives the focus back to that, so it comes first.
void SuitePage::rebuild() {
    stale = !children().empty() && ui()->top_layer();
    if (stale) return;
    const std::vector<Control *> old = focusables();
    const size_t focus = size_t(std::ranges::find(old, ui()->focus()) - old.begin());

    clear();
    message = nullptr;
    const int scale = std::clamp(int(box().h) / LEAST_H, 1, FolderChooser::scale_for(box().w, box().h));
    if (scale != style().scale || children().empty()) set_style(TovaTheme::build(scale));
    build();

    if (const auto now = focusables(); focus < old.size() && !now.empty())
        now[std::min(focus, now.size() - 1)]->grab_focus();
}

Column &SuitePage::add_page() { return add<Margins>(OUTSIDE).add<Panel>().add<Margins>(px(INSIDE)).add<Column>(px(4)); }

float SuitePage::width_in_page() const { return box().w - 2 * (OUTSIDE + px(FRAME + INSIDE)); }

StylePtr SuitePage::tight_style() const {
    const auto tight = std::make_shared<Style>(style());
    tight->button.rest.content = px(5);
    return tight;
}

bool SuitePage::wide() const { return box().w >= px(SIDE_BY_SIDE); }
