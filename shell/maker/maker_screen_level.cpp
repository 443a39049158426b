// The level that is open: its page, its menu, which of the game's levels it plays as, and keeping it.
#include "base/text.h"
#include "shell/maker/maker_screen.h"

using maker_texts::Action;

void MakerScreen::show_editor() {
    editor_page = _clear_page(EDITOR).add<MakerEditor>(*this, model(), tiles, sounds, settings);
    // Set before open(), so that the editor can already pass on an action when it starts.
    editor()->wanted = [this](Action action) { carry_out(action); };
    editor()->open();
}

void MakerScreen::refresh() {
    if (editor()) editor()->refresh();
}

// Takes the actions that need the screen: pages, dialogs, saving and playing. Others, such as UNDO
// and REDO, are ignored here.
void MakerScreen::carry_out(Action action) {
    switch (action) {
        case Action::SAVE: save(); break;
        case Action::PLAY_HERE: play_here(); break;
        case Action::PLAY_START: play_start(); break;
        case Action::MENU: open_menu(); break;
        case Action::RENAME: rename_box("", model().doc_name); break;
        case Action::SETTINGS: show_slots(); break;
        case Action::LEAVE: leave_editor(); break;
        default: break;
    }
}

void MakerScreen::open_menu() {
    Answers answers;
    // Rows go through the editor's perform() and not straight to carry_out(), which has no case
    // for UNDO or REDO.
    for (const maker_texts::MenuRow &row : maker_texts::MENU)
        answers.emplace_back(row.label, [this, action = row.action] { editor()->perform(action); });
    Layer &menu = ask(model().doc_name, answers);
    // Rows are found again by their label, so the labels in MENU must differ from each other.
    for (const maker_texts::MenuRow &row : maker_texts::MENU)
        if ((row.action == Action::UNDO && !model().can_undo()) || (row.action == Action::REDO && !model().can_redo()))
            menu.find(row.label)->set_enabled(false);
}

// On failure the reason is in the status and the level stays dirty for another try; leave_editor()
// then keeps the editor open.
bool MakerScreen::save() {
    if (!model().save_doc()) return say("Not saved: " + model().error), false;
    refresh();
    say(text_format("Saved \"%s\" into your levels.", model().doc_name));
    return true;
}

void MakerScreen::leave_editor() {
    // An unchanged level skips the save. The path is read after saving, so the list puts its focus
    // on the file just written.
    if (!model().dirty || save()) show_library(model().path);
}

void MakerScreen::show_slots() {
    Column &page = _clear_page(SLOTS);
    _heading(page, text_format("\"%s\" plays as which of %s's levels? (its music and that level's ways come with it)",
                               model().doc_name, title()));
    const int now = model().level->number;
    // Only choosing a level changes the slot; going back leaves it as it was. The editor's page is
    // built anew, as _clear_page() above has removed the old one.
    add_levels(_scroll_list(page), model().slot_choices(), now, [this](int number) {
        model().set_slot(number);
        show_editor();
        say(text_format("Plays as level %d now.", number));
    });
    say(text_format("Now level %d.", now), "Move: arrows / d-pad   Choose: Enter / A   Back: Esc / B");
}
