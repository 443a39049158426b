// Keys, pads and Back. Mouse and fingers are the canvas's own matter, and that of buttons.
#include <algorithm>

#include "base/text.h"
#include "shell/game_host.h"
#include "shell/maker_screen.h"

using maker_texts::Action;

// The level takes input only with its page up, a canvas made, no game running and no layer on top.
// input(), steer() and frame() all go by this.
bool MakerScreen::editing() const { return page_now == EDITOR && canvas && !host() && !ui()->top_layer(); }

// Counts on the four directions standing in a row in the enum: UP gives 1, the next one 2. Any
// other action gives 0, so the result also tells whether it is a direction.
static unsigned bit_of(Event::Action action) {
    return action >= Event::UP && action <= Event::RIGHT ? 1u << (action - Event::UP) : 0;
}

// True means the event is taken. Lost focus and releases come before all other tests, so a
// direction let go during a dialog or a game doesn't stay held.
bool MakerScreen::input(const Event &event) {
    if (event.type == Event::FOCUS_OUT) {
        // The stroke is ended before the save, so the level isn't written in the middle of one.
        let_go();
        // A phone may end a program that is out of sight.
        if (model().dirty && !model().save_doc()) notice("Not saved: " + model().error, 8);
        refresh();
    }
    if (event.type == Event::ACTION_RELEASE) {
        directions &= ~bit_of(event.action);
        steer();
    }
    if (host()) return false;
    if (name_field) return name_input(event);
    if (!editing()) return false;
    switch (event.type) {
        case Event::ACTION_PRESS:
            if (!bit_of(event.action)) return false;
            if (event.repeat) return true;  // it goes on by itself, unless it was pressed for something else
            directions |= bit_of(event.action);
            steer();
            return true;
        case Event::KEY_PRESS: return key(event);
        case Event::PAD_PRESS:
        case Event::PAD_RELEASE: return pad(event);
        case Event::PAD_MOVE: {
            if (event.axis != AXIS_LEFT_TRIGGER && event.axis != AXIS_RIGHT_TRIGGER) return false;
            const bool right = event.axis == AXIS_RIGHT_TRIGGER, down = event.value > 0.5f;
            // A trigger acts like a button: going from 0.3 to 0.7 changes the kind once, 0.9 after
            // that does nothing, and it must fall to 0.5 or below before it counts again.
            if (std::exchange(trigger_down[right], down) != down && down) show_kind(right ? 1 : -1);
            return false;  // what is taken keeps the stick from steering
        }
        default: return false;
    }
}

// ---- What is asked for

bool MakerScreen::perform(Action action) {
    switch (action) {
        case Action::UNDO: model().undo(); break;
        case Action::REDO: model().redo(); break;
        case Action::SAVE: return save(), true;
        case Action::USE: canvas->act_at(canvas->cursor); break;
        case Action::ERASE: _erase_at_cursor(false); break;
        case Action::NEXT_TOOL: next_tool(); break;
        case Action::PREVIOUS_TOOL: next_tool(-1); break;
        case Action::PART_BEFORE:
        case Action::NEXT_PART:
            parts_list->step(action == Action::NEXT_PART ? 1 : -1);
            parts_list->show_chosen();
            break;
        case Action::KIND_BEFORE: show_kind(-1); break;
        case Action::NEXT_KIND: show_kind(1); break;
        case Action::PLAY_HERE: return play_here(), true;
        case Action::PLAY_START: return play_start(), true;
        case Action::SEE_ALL: toggle_whole(); break;
        case Action::MENU: return open_menu(), true;
        case Action::RENAME: return rename_box("", model().doc_name), true;
        case Action::SETTINGS: return show_slots(), true;
        case Action::TOUR: return start_tour(), true;
        case Action::LEAVE: return leave_editor(), true;
        // The menu closed before its answer ran, so there is nothing left to do.
        case Action::BACK_TO_EDITING: break;
        case Action::RECENT:
        case Action::NONE: return false;
    }
    if (canvas) canvas->redraw();
    refresh();
    return true;
}

bool MakerScreen::key(const Event &event) {
    if (event.alt) return false;
    // let_go() sets this to 0, so a key still held when a dialog opened goes on repeating without
    // effect until it is pressed anew.
    if (!event.repeat) pressed_key = event.key;
    if (event.key != pressed_key) return true;  // it was pressed for something else, which is over
    // '1' chooses entry 0, '2' entry 1, and so on up to RECENT_MAX.
    if (!event.ctrl && event.key >= '1' && event.key < '1' + int(RECENT_MAX))
        return choose_recent(size_t(event.key - '1')), true;
    // The first match wins. A row without shift also accepts shift, so a row that needs it must
    // stand above the plain one for the same key.
    const auto row = std::ranges::find_if(maker_texts::KEYS, [&](const maker_texts::KeyRow &one) {
        return one.key == event.key && one.ctrl == event.ctrl && (!one.shift || event.shift);
    });
    if (row == maker_texts::KEYS.end()) return false;
    // Held down, these would fire again and again; others, such as undo, may repeat.
    const bool once = row->action == Action::USE || row->action == Action::PLAY_HERE ||
                      row->action == Action::PLAY_START || row->action == Action::MENU;
    if (event.repeat && once) return true;
    perform(row->action);
    if (row->action == Action::USE || row->action == Action::ERASE) canvas->act_end();
    return true;
}

// A button that uses or erases is held while the cursor moves on.
bool MakerScreen::pad(const Event &event) {
    const auto row = std::ranges::find(maker_texts::PAD, event.button, &maker_texts::PadRow::button);
    if (row == maker_texts::PAD.end()) return false;
    const bool strokes = row->action == Action::USE || row->action == Action::ERASE;
    if (event.type == Event::PAD_PRESS) {
        // Set before the action, and then read by step(), which goes on using or erasing in each
        // cell the cursor enters.
        if (strokes) held = row->action;
        return perform(row->action);
    }
    // If let_go() has cleared held meanwhile, the stroke is over already and the release does
    // nothing.
    if (strokes && held == row->action) {
        held = Action::NONE;
        canvas->act_end();
        refresh();
    }
    return true;
}

// ---- The cursor

// What is held when something else takes the keys doesn't go on afterwards.
void MakerScreen::let_go() {
    // Called by ask() and on lost focus. Directions and heading are cleared together, so the next
    // press counts as a change in steer().
    directions = 0;
    heading = {0, 0};
    held = Action::NONE;
    pressed_key = 0;
    model().end_stroke();
}

void MakerScreen::steer() {
    const auto on = [this](Event::Action way) { return int((directions & bit_of(way)) != 0); };
    // Opposite directions cancel out: left with right gives 0, while right with up gives {1, -1}.
    const LevelCell now = {on(Event::RIGHT) - on(Event::LEFT), on(Event::DOWN) - on(Event::UP)};
    // Without a change the repeat runs on and held_for isn't started over.
    if (now == heading) return;
    heading = now;
    held_for = 0;
    if (heading == LevelCell{0, 0} || !editing()) return;
    // The first step is taken at once; later ones come from frame().
    step();
    animate(true);
}

void MakerScreen::step() {
    canvas->move_cursor(heading);
    if (held == Action::USE) canvas->act_at(canvas->cursor, true);
    if (held == Action::ERASE) _erase_at_cursor(true);
    refresh();
}

// Does a waiting refresh first, then one of three things: notes where Zuvu is in a running game,
// shows the games once the library's scan is over, or repeats the cursor's step.
void MakerScreen::frame(double seconds) {
    if (stale) refresh();
    if (const GameHost *const game_host = host()) {
        if (game_host->shown_frame) {
            const FrameNotes &notes = game_host->shown_frame->notes;
            model().note_place(notes.zuvu_x, notes.zuvu_y);
        }
        return;
    }
    if (searching && page_now == GAMES && !opening()) {
        if (!library.scanning()) show_games();
        return;
    }
    if (heading == LevelCell{0, 0} || !editing()) return animate(false);
    held_for += seconds;
    if (held_for < REPEAT_FIRST) return;
    // Taking off REPEAT_EVERY, not starting from zero, makes the first wait long and the rest
    // short. Were they 0.30 and 0.05, a step at 0.30 would leave 0.25, and the next would come
    // 0.05 later.
    held_for -= REPEAT_EVERY;
    step();
}

void MakerScreen::_erase_at_cursor(bool drag) {
    const MakerTool own = canvas->tool;
    // Set directly, for set_tool() would drop the anchor and refresh. The player's own tool is put
    // back right after.
    canvas->tool = own == MakerTool::BRUSH ? MakerTool::UNBRUSH : MakerTool::ERASE;
    canvas->act_at(canvas->cursor, drag);
    canvas->tool = own;
}

// ---- A name, letter by letter

// A pad's directions type at once: the field itself would wait for A first.
bool MakerScreen::name_input(const Event &event) {
    TextField &field = *name_field;
    if (event.type == Event::KEY_PRESS || event.type == Event::MOUSE_PRESS) pad_types = false;
    if (event.type == Event::PAD_PRESS && event.button == PAD_A && field.has_focus())
        return field.submitted(field.text()), true;
    if (event.type == Event::PAD_PRESS && event.button == PAD_B) return close_dialog(), true;
    // A direction without a key comes from a pad. The first one sends the field an ACCEPT ahead of
    // it, then goes on itself; pad_types keeps the next ones from sending another.
    if (event.type == Event::ACTION_PRESS && !event.key && bit_of(event.action) && field.has_focus() && !pad_types) {
        Event begin;
        begin.type = Event::ACTION_PRESS;
        begin.action = Event::ACCEPT;
        field.event(begin);
        pad_types = true;
    }
    return false;
}

// ---- Back, and closing the window

bool MakerScreen::back() {
    if (host()) return true;  // the game has ways of its own
    // A dialog goes first, so Back never changes the page under an open question.
    if (dialog) return close_dialog(), true;
    switch (page_now) {
        case EDITOR: open_menu(); break;
        case SLOTS: show_editor(); break;
        case REMIX: show_library(); break;
        case LIBRARY: show_games(); break;
        case GAMES: leave(); break;
    }
    return true;
}

bool MakerScreen::may_close() {
    // Saves without asking, and only when something changed, so the question below comes up just
    // when that save fails.
    if (!model().dirty || model().save_doc()) return true;
    // Stops the game and refuses this time; the question is left for the next try at closing.
    if (GameHost *const game_host = host()) return game_host->stop(), false;  // it would take the answer's keys
    ask("Not saved: " + model().error,
        {{"Keep building", nullptr}, {"Close without saving", [this] { ui()->window->quit(); }}});
    return false;
}
