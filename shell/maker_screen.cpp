// The frame around all pages of the level maker, and the first one: which game.
#include "shell/maker_screen.h"

#include <algorithm>

#include "base/main_thread.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "shell/game_host.h"
#include "shell/tova_theme.h"

static constexpr float MARGIN = 8, ROW_GAP = 6;

MakerScreen::MakerScreen(const GameLibrary &library, Settings &settings) : library(library), settings(settings) {
    name = "Zozu Vudov";
    resized = [this] {
        _apply_scale();
        fit_tools();
        // status is null until open has built the frame, so an earlier call goes no further than
        // the scale and the tools.
        if (!status) return;
        release_lines();
        call_deferred([page = Ref<MakerScreen>(*this)] {  // once everything has its new place
            if (!page || !page->canvas) return;
            // Setting the cursor to itself makes the view scroll to it again, since the new size
            // may have pushed it out of sight. Page or canvas may be gone by the time this runs,
            // hence the test above.
            page->canvas->set_cursor(page->canvas->cursor);
            page->refresh();
        });
    };
}

// Defined here because the header only declares GameHost, which the member playing refers to.
MakerScreen::~MakerScreen() = default;

void MakerScreen::open() {
    _apply_scale();
    const auto found =
        std::ranges::count_if(KNOWN_GAMES, [&](const KnownGame &one) { return library.game(one.id).good(); });
    ShellMessages::note(text_format("Zozu Vudov opened (%d games)", int(found)));
    whole = &add<Margins>(gap(MARGIN));
    Column &rows = whole->add<Column>(gap(ROW_GAP));
    sign = &rows.add<Label>("ZOZU VUDOV");
    sign->set_color(TovaTheme::ega(14));
    sized(*sign, [this] { sign->set_style(TovaTheme::build(scale + 1)); });
    content = &rows.add<Control>();
    content->grow = 1;
    state_row = &rows.add<Row>();
    small_sign = &state_row->add<Label>(sign->text());
    small_sign->set_color(TovaTheme::ega(14));
    status = &state_row->add<Label>("", Label::WRAP);
    hints_row = &rows.add<Row>();
    hints = &hints_row->add<Label>("", Label::WRAP);
    hints->set_color(TovaTheme::ega(7));
    status->grow = hints->grow = 1;
    for (Label *words : {small_sign, status, hints}) words->align_y = Align::START;
    // fit_lines works on sign, small_sign and both rows and is run at once by sized, so it is
    // registered last, when they exist.
    sized(*hints_row, [this] { fit_lines(); });
    show_games();
}

void MakerScreen::draw(Canvas &canvas) { canvas.fill_rect(box(), TovaTheme::SPACE); }

// A size below the main screen's where there is room for it: a level wants to be seen.
static int ui_scale(float w, float h) {
    const int pixels = TovaTheme::page_scale(w, h);
    // A page scale of 5 becomes 4 and 4 becomes 3, while 3 and less stay as they are.
    return pixels >= 4 ? pixels - 1 : pixels;
}

void MakerScreen::_apply_scale() {
    const int fits = box().w > 0 ? ui_scale(box().w, box().h) : 1;
    if (fits == scale) return;
    scale = fits;
    look = TovaTheme::build(scale);
    set_style(look);
    // The functions may hold plain references to their controls, so one may run only while its
    // control still exists. They read scale, which is why it was set first.
    for (const auto &[control, fit] : fitted)
        if (control) fit();
    if (parts_list) parts_list->set_zoom(int(close_zoom()));
    if (recent_row) add_recent();
}

std::string MakerScreen::title(const std::string &id) {
    const KnownGame *const known = known_game(id);
    return known ? known->short_name : id;
}

void MakerScreen::sized(Control &control, std::function<void()> fit) {
    fit();
    // Entries of controls that went with an earlier page are dropped here, which keeps the list
    // from growing with each page shown.
    std::erase_if(fitted, [](const auto &one) { return !one.first; });
    fitted.emplace_back(control, std::move(fit));
}

void MakerScreen::release_lines() {
    for (Row *line : {state_row, hints_row}) line->set_least(0, 0);
}

// A level needs the room: beside it the sign stands with the status, and large words are a third smaller.
void MakerScreen::fit_lines() {
    const bool level = page_now == EDITOR;
    sign->set_shown(!level);
    small_sign->set_shown(level);
    // On the editor's page scale 6 gives 4 and 3 gives 2; scales 1 and 2 stay as they are.
    const int pixels = level && scale > 2 ? std::max(2, scale * 2 / 3) : scale;
    for (Row *line : {state_row, hints_row}) line->set_style(TovaTheme::build(pixels));
    state_row->set_gap(12.f * float(pixels));
}

// ---- What pages are made of

Column &MakerScreen::_clear_page(Page next) {
    close_dialog();
    // These point into the old page and are let go before content is cleared.
    canvas = {}, parts_list = {};
    tool_bar = nullptr, recent_row = nullptr;
    tool_buttons.clear();
    notice_text.clear();
    content->clear();
    release_lines();
    // fit_lines chooses the sign and the size of the words by page_now, so the new page is set
    // first.
    page_now = next;
    fit_lines();
    Column &page = content->add<Column>();
    sized(page, [this, &page] { page.set_gap(gap(ROW_GAP)); });
    return page;
}

Label &MakerScreen::_heading(Column &page, const std::string &text) { return page.add<Label>(text, Label::WRAP); }

Column &MakerScreen::_scroll_list(Column &page) {
    ScrollArea &area = page.add<ScrollArea>();
    area.grow = 1;
    Column &list = area.add<Column>();
    sized(list, [this, &list] { list.set_gap(2.f * float(scale)); });
    list.align_y = Align::START;
    return list;
}

Button &MakerScreen::_button(Control &list, const std::string &text, std::function<void()> pressed) {
    Button &button = list.add<Button>(text, std::move(pressed));
    button.left_aligned = button.ellipsis = true;
    return button;
}

void MakerScreen::say(const std::string &text, const std::string &keys) {
    status->set_text(text);
    if (!keys.empty()) hints->set_text(keys);
}

// ---- Which game

// A floppy disk in the game's colour.
static TexturePtr disk_of(const KnownGame &one, bool found) {
    std::vector<std::string> rows = {".ccccccc.", "cc77777cc", "cc77777cc", "ccccccccc",
                                     "cFFFFFFFc", "cF88888Fc", "cFFFFFFFc"};
    // Only the small c is swapped, for the hex digit of the accent or, for a game not found, for
    // 8. The accent must lie in 0 to 15 to stay within the string.
    for (std::string &row : rows) std::ranges::replace(row, 'c', "0123456789ABCDEF"[found ? one.accent : 8]);
    return TovaTheme::icon({rows.begin(), rows.end()});
}

void MakerScreen::show_games() {
    Column &page = _clear_page(GAMES);
    _heading(page, "Pick the game you are making a level for");
    Column &list = _scroll_list(page);
    searching = library.scanning();
    int found = 0;
    Button *first = nullptr, *last_game = nullptr;
    for (const KnownGame &one : KNOWN_GAMES) {
        const LibraryGame &copies = library.game(one.id);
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

void MakerScreen::_on_game_button(const std::string &id) {
    // A press while another game is being opened is dropped. Otherwise open_game answers false at
    // once for a game without a good copy, and the dialog tells how to add it.
    if (opening() || open_game(id)) return;
    ask(text_format("%s was not found.\n\nTo add it: on Tovaglider's main screen press Add a folder (Import games on "
                    "Android) and choose the folder that holds it; How to add games explains where to get it.\n\n%s",
                    title(id), remedy(id)),
        {{"OK", nullptr}});
}

// The first copy that can be read; a damaged one makes room for the next.
static std::string open_copy(MakerModel &model, const std::vector<FoundGame> &copies) {
    // An empty answer means success. why keeps the first error, even if later copies fail in other
    // ways, and the search ends at the first copy whose status is not OK. With no copy tried the
    // answer is empty as well, so open_game asks good first.
    std::string why;
    for (const FoundGame &copy : copies) {
        if (copy.status != FoundGame::OK) break;
        if (model.open(copy)) return "";
        if (why.empty()) why = model.error;
    }
    return why;
}

bool MakerScreen::open_game(const std::string &id) {
    if (!known_game(id) || !library.game(id).good()) return false;
    // Shared by the two functions below: the first fills it in, the second takes the model out.
    // Until then open_model stays, so a failed opening keeps the old game and its page.
    struct Opened {
        std::unique_ptr<MakerModel> model = std::make_unique<MakerModel>();
        std::string why_not;
    };
    const auto opened = std::make_shared<Opened>();
    // The list of copies is captured by value, so the job does not read the library. True means
    // that the job has begun; whether the game could be opened shows later.
    const bool begun = opener.start(
        [opened, copies = library.game(id).copies] { opened->why_not = open_copy(*opened->model, copies); },
        [this, opened, id] {
            if (!opened->why_not.empty()) return say(text_format("Could not open %s: %s", title(id), opened->why_not));
            close_dialog();
            content->clear();  // nothing of the page may look into the old game any longer
            open_model = std::move(opened->model);
            // The tiles have to change over to the new model's parts, and game has to be set,
            // before the next page is built.
            tiles.use(open_model->parts.get());
            game = id;
            show_library();
        });
    if (begun) say(text_format("Opening %s...", title(id)));
    return begun;
}
