// Questions over the page: the menu, a level's name, and whatever wants an answer first.
#include <algorithm>

#include "base/text.h"
#include "shell/maker_screen.h"
#include "shell/tova_theme.h"

using maker_texts::Action;

// One column takes three to seven answers, or a single one. Exactly two go side by side, and from
// eight on the first stands alone with the rest in a two-wide grid.
static constexpr size_t PAIR = 2, COLUMN = 7;  // so many answers at most stand in one; more in pairs below the first

// One dialog at a time: an open one is closed first, and let_go() ends the stroke and forgets held
// keys, so nothing runs on behind the question. The layer is handed back so that callers can add
// to it, as rename_box() does, or look up its buttons.
Layer &MakerScreen::ask(const std::string &text, const Answers &answers) {
    close_dialog();
    let_go();
    Layer &layer = ui()->open_layer();
    dialog = layer;
    sized(layer, [this, &layer] { layer.set_style(look); });
    layer.canceled = [this] { close_dialog(); };
    Margins &room = layer.add<Margins>();
    room.name = "room";
    room.grow = 1;
    Panel &panel = room.add<Panel>();
    panel.set_align(Align::CENTER, Align::CENTER);
    Margins &inside = panel.add<Margins>();
    Column &column = inside.add<Column>();
    column.name = "question";
    Label &words = column.add<Label>(text, Label::WRAP);
    if (text.empty()) words.hide();
    sized(column, [this, &inside, &column, &words] {
        const float room = gap(12), window = ui()->root.box().w;
        inside.set_margins(room, room, room, room);
        column.set_gap(gap(6));
        // The words get 60% of the window's width, but no more than 320 scaled pixels. At scale 2
        // a window 800 wide gives min(480, 640) = 480, and one 1600 wide gives min(960, 640) =
        // 640.
        words.set_least(std::floor(std::min(0.6f * window, 320.f * float(scale))), 0);
    });

    const size_t count = answers.size();
    Grid *pairs = nullptr;
    Button *first = nullptr;
    for (size_t i = 0; i < count; ++i) {
        // With 2 answers neither is alone, so both share the grid; with 5 all are; with 9 only i
        // == 0 is, and the other eight fill four rows of the grid.
        const bool alone = count != PAIR && (count <= COLUMN || i == 0);
        if (!alone && !pairs) {
            pairs = &column.add<Grid>(2);
            sized(*pairs, [this, pairs] { pairs->set_gap(gap(6), gap(6)); });
        }
        Control &place = alone ? static_cast<Control &>(column) : *pairs;
        Button &button = place.add<Button>(answers[i].first, [this, answer = answers[i].second] {
            const auto chosen = answer;  // the button goes with its dialog
            // Closed before the answer runs, since an answer may open a dialog of its own, which
            // this would otherwise shut again.
            close_dialog();
            if (chosen) chosen();
        });
        // The label doubles as the name, by which open_menu() finds a button again.
        button.name = answers[i].first;
        button.grow = 1;
        if (!first) first = &button;
    }
    ui()->layout();
    if (first) first->grab_focus();
    return layer;
}

// Also resets the tour and the name field, so input() stops handing events to name_input(). With
// nothing open it only resets, which ask() counts on.
void MakerScreen::close_dialog() {
    tour_step = -1;
    name_field = {};
    if (Layer *const open = dialog.get()) open->close();
    dialog = {};
}

void MakerScreen::open_menu() {
    Answers answers;
    for (const maker_texts::MenuRow &row : maker_texts::MENU)
        answers.emplace_back(row.label, [this, action = row.action] { perform(action); });
    Layer &menu = ask(model().doc_name, answers);
    // Needs the buttons to exist already, so it comes after ask(). The state is read once: undo
    // and redo can't change while the menu is up without closing it.
    for (const maker_texts::MenuRow &row : maker_texts::MENU)
        if ((row.action == Action::UNDO && !model().can_undo()) || (row.action == Action::REDO && !model().can_redo()))
            menu.find(row.label)->set_enabled(false);
}

// ---- Names

void MakerScreen::rename_box(const std::string &path, const std::string &name) {
    // The typed text is kept outside the field, because the rename runs after the dialog, and the
    // field with it, has been closed.
    const auto wanted = std::make_shared<std::string>(name);
    const auto done = [this, path, wanted] { _rename(path, strip(*wanted)); };
    Layer &layer = ask("New name (keys, or the d-pad: up/down change the letter, right adds one, left erases):",
                       {{"OK", done}, {"Cancel", nullptr}});
    auto made = std::make_unique<TextField>(name, LONGEST_NAME);
    TextField &field = *made;
    layer.find("question")->adopt(std::move(made), 1);
    sized(field, [this, &field] { field.set_least(180.f * float(scale), 0); });
    field.changed = [wanted](const std::string &text) { *wanted = text; };
    field.submitted = [this, done](const std::string &) {
        const auto rename = done;  // the field goes with its dialog
        close_dialog();
        rename();
    };
    field.unfocused = [this] { pad_types = false; };
    pad_types = false;
    // Set only after ask(), whose close_dialog() would have emptied it.
    name_field = field;
    ui()->layout();
    field.grab_focus();
}

// An empty path means the level being edited: only the model changes, and it counts as unsaved.
// Any other path names a saved level, renamed through levels.
void MakerScreen::_rename(const std::string &path, const std::string &name) {
    if (name.empty()) return say("A level needs a name.");
    if (path.empty()) {
        model().doc_name = name;
        model().dirty = true;
        return refresh();
    }
    const bool renamed = levels.rename(path, name);
    // Shown first, so that the outcome is the last thing said.
    show_library(path);
    say(renamed ? text_format("Renamed \"%s\".", name) : "Not renamed: " + levels.error);
}
