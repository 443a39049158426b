// Questions over the page: whatever wants an answer first, and a name, letter by letter.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "shell/maker/maker_frame.h"

static constexpr size_t PAIR = 2, COLUMN = 7;  // so many answers at most stand in one; more in pairs below the first

Layer &MakerFrame::ask(const std::string &text, const Answers &answers) {
    // One question at a time: dialog remembers a single layer, so the one before has to go first.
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
        // The words get 0.6 of the window's width, up to 320 for each step of scale: at 1280 and
        // scale 3 that is 768, below the limit of 960.
        words.set_least(std::floor(std::min(0.6f * window, 320.f * float(scale))), 0);
    });

    const size_t count = answers.size();
    Grid *pairs = nullptr;
    Button *first = nullptr;
    for (size_t i = 0; i < count; ++i) {
        // Two answers share one pair, and three to seven stand in a column. Of eight, the first
        // stands alone and the other seven fill four rows of pairs, the last one half empty.
        const bool alone = count != PAIR && (count <= COLUMN || i == 0);
        // Made when it is first needed, so that it comes below the first answer in the column.
        if (!alone && !pairs) {
            pairs = &column.add<Grid>(2);
            sized(*pairs, [this, pairs] { pairs->set_gap(gap(6), gap(6)); });
        }
        Control &place = alone ? static_cast<Control &>(column) : *pairs;
        Button &button = place.add<Button>(answers[i].first, [this, answer = answers[i].second] {
            const auto chosen = answer;  // the button goes with its dialog
            // Closing comes before the answer, because the answer may open a dialog itself, as the
            // tour's next step does; closing afterwards would take that one away. An empty answer,
            // such as Cancel, does nothing more.
            close_dialog();
            if (chosen) chosen();
        });
        button.name = answers[i].first;
        button.grow = 1;
        if (!first) first = &button;
    }
    ui()->layout();
    if (first) first->grab_focus();
    return layer;
}

void MakerFrame::close_dialog() {
    // The reference is empty when no layer is open, so closing twice does no harm.
    if (Layer *const open = dialog.get()) open->close();
    dialog = {};
}

// ---- Names

void MakerFrame::ask_name(const std::string &name, std::function<void(const std::string &name)> done) {
    // The OK button is made before the field exists, so both share this string: the field writes
    // each change into it and OK reads it. It begins as the given name, which OK returns,
    // stripped, if nothing was typed. The result may be empty.
    const auto wanted = std::make_shared<std::string>(name);
    const auto take = [wanted, done = std::move(done)] { done(strip(*wanted)); };
    Layer &layer = ask("New name (keys, or the d-pad: up/down change the letter, right adds one, left erases):",
                       {{"OK", take}, {"Cancel", nullptr}});
    auto made = std::make_unique<TextField>(name, LONGEST_NAME);
    TextField &field = *made;
    // Place 1 is between the question and its answers.
    layer.find("question")->adopt(std::move(made), 1);
    sized(field, [this, &field] { field.set_least(180.f * float(scale), 0); });
    field.changed = [wanted](const std::string &text) { *wanted = text; };
    field.submitted = [this, take](const std::string &) {
        const auto taken = take;  // the field goes with its dialog
        close_dialog();
        taken();
    };
    // Without the focus the field has to be begun again, so the next direction must send ACCEPT
    // once more.
    field.unfocused = [this] { pad_types = false; };
    pad_types = false;
    name_field = field;
    ui()->layout();
    // ask has given the focus to OK; the field takes it over.
    field.grab_focus();
}

// A pad's directions type at once: the field itself would wait for A first.
bool MakerFrame::name_input(const Event &event) {
    // The reference empties with the field, so without a name dialog the event is left to others.
    if (!name_field) return false;
    TextField &field = *name_field;
    const bool way = event.action >= Event::UP && event.action <= Event::RIGHT;
    if (event.type == Event::KEY_PRESS || event.type == Event::MOUSE_PRESS) pad_types = false;
    if (event.type == Event::PAD_PRESS && event.button == PAD_A && field.has_focus())
        return field.submitted(field.text()), true;
    if (event.type == Event::PAD_PRESS && event.button == PAD_B) return close_dialog(), true;
    // Only a direction that did not come from a key gets here. The first one sends the field an
    // ACCEPT to begin typing, and pad_types keeps later ones from repeating it. The method then
    // returns false, so the same direction still goes on and can change a letter.
    if (event.type == Event::ACTION_PRESS && !event.key && way && field.has_focus() && !pad_types) {
        Event begin;
        begin.type = Event::ACTION_PRESS;
        begin.action = Event::ACCEPT;
        field.event(begin);
        pad_types = true;
    }
    return false;
}
