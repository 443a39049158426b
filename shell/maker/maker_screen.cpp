// Which game, and what the level maker's pages are made of.
#include "shell/maker/maker_screen.h"

#include <algorithm>

#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/look/tova_theme.h"
#include "shell/play/game_host.h"

MakerScreen::MakerScreen(const GameLibrary &library, Settings &settings) : library(library), settings(settings) {
    name = "Zozu Vudov";
    // Runs again whenever the window's size changes. The scale is renewed first, since what
    // follows is laid out by it; while `whole` is null there are no pages yet and nothing more is
    // done.
    resized = [this] {
        apply_scale();
        if (!whole) return;
        release_lines();
        if (editor()) editor()->fit_window();
    };
}

// The header only forward-declares GameHost. Defining the destructor here, where its full type is
// included, lets the members that refer to it be destroyed properly.
MakerScreen::~MakerScreen() = default;

void MakerScreen::open() {
    const auto found =
        std::ranges::count_if(KNOWN_GAMES, [&](const KnownGame &one) { return library.game(one.id).good(); });
    ShellMessages::note(text_format("Zozu Vudov opened (%d games)", int(found)));
    add_frame();
    show_games();
}

std::string MakerScreen::title(const std::string &id) {
    const KnownGame *const known = known_game(id);
    return known ? known->short_name : id;
}

// The page is noted before it is built, because back() and frame() decide by page_now what to do.
// Controls of the old page must not be used after this call.
Column &MakerScreen::_clear_page(Page next) {
    page_now = next;
    return new_page(next == EDITOR);
}

Label &MakerScreen::_heading(Column &page, const std::string &text) { return page.add<Label>(text, Label::WRAP); }

Column &MakerScreen::_scroll_list(Column &page) {
    ScrollArea &area = page.add<ScrollArea>();
    area.grow = 1;
    Column &list = area.add<Column>();
    // The gap is set in a callback and not just once, so that it can follow pages_scale() when
    // that changes.
    sized(list, [this, &list] { list.set_gap(2.f * float(pages_scale())); });
    list.align_y = Align::START;
    return list;
}

Button &MakerScreen::_button(Control &list, const std::string &text, std::function<void()> pressed) {
    Button &button = list.add<Button>(text, std::move(pressed));
    button.left_aligned = button.ellipsis = true;
    return button;
}

// ---- Which game

// A floppy disk in the game's colour.
static TexturePtr disk_of(const KnownGame &one, bool found) {
    std::vector<std::string> rows = {".ccccccc.", "cc77777cc", "cc77777cc", "ccccccccc",
                                     "cFFFFFFFc", "cF88888Fc", "cFFFFFFFc"};
    // A lower-case c marks the cells that take the game's colour; the other digits stay. With
    // accent 10 the row "cc77777cc" becomes "AA77777AA", and a game that wasn't found gets 8
    // instead. An accent has to lie in 0 to 15, as it indexes the sixteen digits.
    for (std::string &row : rows) std::ranges::replace(row, 'c', "0123456789ABCDEF"[found ? one.accent : 8]);
    return TovaTheme::icon({rows.begin(), rows.end()});
}

void MakerScreen::show_games() {
    Column &page = _clear_page(GAMES);
    _heading(page, "Pick the game you are making a level for");
    Column &list = _scroll_list(page);
    // Read before the copies are looked up: if the search ends in between, searching is still true
    // and frame() builds the page once more with the full result. That second build finds the
    // search over, so the next frame() turns animation off.
    searching = library.scanning();
    int found = 0;
    // Focus goes to the button of the game that is open, else to the first game found, else to the
    // way back, so the page can be used with keys or a pad in each case.
    Button *first = nullptr, *last_game = nullptr;
    for (const KnownGame &one : KNOWN_GAMES) {
        const LibraryGame &copies = library.game(one.id);
        // The front copy is read only when good() holds. During the search a missing game gets no
        // remark, since it may still turn up.
        const std::string version = copies.good() ? copies.copies.front().version : searching ? "" : "- not found";
        Button &button = _button(list, text_format("%s   %s", one.short_name, version),
                                 [this, id = std::string(one.id)] { _on_game_button(id); });
        button.name = one.id;
        button.set_icon(disk_of(one, copies.good()));
        if (copies.good())
            ++found, first = first ? first : &button;
        else
            button.set_color(TovaTheme::FAINT);
        if (game == one.id) last_game = &button;
    }
    Button &away = _button(list, "Back to Tovaglider", [this] { leave(); });
    (last_game ? last_game : first ? first : &away)->grab_focus();
    say(searching ? "Looking for your games..."
        : found   ? text_format("%d of your games can be built for.", found)
                : "None of your Zuvu games were found. Add them on Tovaglider's main screen (Add a folder), then come "
                  "back.",
        "Move: arrows / d-pad   Pick: Enter / A   Back: Esc / B");
    if (searching) animate(true);
}

// A press while another game is being opened is dropped here, so that it doesn't lead to the "not
// found" box below.
void MakerScreen::_on_game_button(const std::string &id) {
    if (opening() || open_game(id)) return;
    ask(text_format("%s was not found.\n\nTo add it: on Tovaglider's main screen press Add a folder (Import games on "
                    "Android) and choose the folder that holds it; How to add games explains where to get it.\n\n%s",
                    title(id), remedy(id)),
        {{"OK", nullptr}});
}

// The first copy that can be read; a damaged one makes room for the next.
static std::string open_copy(MakerModel &model, const std::vector<FoundGame> &copies) {
    std::string why;
    for (const FoundGame &copy : copies) {
        if (copy.status != FoundGame::OK) break;
        if (model.open(copy)) return "";
        // Only the first failure is kept as the reason. If the first copy is damaged and the
        // second opens, the result is "", which the caller takes as success; if both fail, the
        // player reads what was wrong with the first.
        if (why.empty()) why = model.error;
    }
    return why;
}

// True means that the opening has begun, not that it has succeeded. The new game is read into a
// model of its own, so after a failure the open model, its page and `game` are as they were.
bool MakerScreen::open_game(const std::string &id) {
    if (!known_game(id) || !library.game(id).good()) return false;
    struct Opened {
        std::unique_ptr<MakerModel> model = std::make_unique<MakerModel>();
        std::string why_not;
    };
    // Shared by the two callbacks below: the first fills it, the second takes the model out of it.
    // The first touches no member of the screen, which stays in use meanwhile.
    const auto opened = std::make_shared<Opened>();
    const bool begun = opener.start(
        [opened, copies = library.game(id).copies] { opened->why_not = open_copy(*opened->model, copies); },
        [this, opened, id] {
            if (!opened->why_not.empty()) return say(text_format("Could not open %s: %s", title(id), opened->why_not));
            close_dialog();
            new_page(false);  // nothing of the page may look into the old game any longer
            open_model = std::move(opened->model);
            // Tiles get a plain pointer into the model, so this has to follow each replacement of
            // open_model.
            tiles.use(open_model->parts.get());
            // Set before show_library(), which takes both its title and its list of levels from
            // this id.
            game = id;
            show_library();
        });
    if (begun) say(text_format("Opening %s...", title(id)));
    return begun;
}

// ---- What the window asks for

void MakerScreen::let_go() {
    if (editor()) editor()->let_go();
}

bool MakerScreen::input(const Event &event) {
    if (event.type == Event::FOCUS_OUT) {
        // Done even while a game runs.
        let_go();
        // A phone may end a program that is out of sight.
        if (model().dirty && !model().save_doc() && editor()) editor()->notice("Not saved: " + model().error, 8);
        refresh();
    }
    // While a game runs, the keys are not offered to the name box.
    return !host() && name_input(event);
}

// Two jobs share the animation: during a play-test it records where Zuvu is, and on the games page
// it waits for the search to end. With neither to do, it switches itself off.
void MakerScreen::frame(double /*seconds*/) {
    if (const GameHost *const game_host = host()) {
        // Null until the game has shown its first frame.
        if (!game_host->shown_frame) return;
        const FrameNotes &notes = game_host->shown_frame->notes;
        model().note_place(notes.zuvu_x, notes.zuvu_y);
    } else if (!searching || page_now != GAMES || opening()) {
        animate(false);
    } else if (!library.scanning()) {
        show_games();
    }
}

// The order matters: a running game comes first, then an open dialog, then the page itself. In the
// editor this opens the menu, so a level isn't left by one stray press.
bool MakerScreen::back() {
    if (host()) return true;  // the game has ways of its own
    if (asks()) return close_dialog(), true;
    switch (page_now) {
        case EDITOR: open_menu(); break;
        case SLOTS: show_editor(); break;
        case REMIX: show_library(); break;
        case LIBRARY: show_games(); break;
        case GAMES: leave(); break;
    }
    return true;
}

// False keeps the window open. A level without changes, or one that saves now, lets it close; only
// a failed save leads to the question, whose second answer quits by itself.
bool MakerScreen::may_close() {
    if (!model().dirty || model().save_doc()) return true;
    if (GameHost *const game_host = host()) return game_host->stop(), false;  // it would take the answer's keys
    ask("Not saved: " + model().error,
        {{"Keep building", nullptr}, {"Close without saving", [this] { ui()->window->quit(); }}});
    return false;
}
