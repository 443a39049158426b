/*
 * Turns keys, pad buttons, triggers and held directions into work on the level. input() sorts the
 * events: directions become bits, from which steer() works out a heading that step() follows and
 * frame() repeats. Keys and buttons are looked up in tables and go to perform(), which does the
 * editor's own actions and hands the others to `wanted`. `held` links the two halves: while a pad
 * button uses or erases, each step does so too.
 */
#include <algorithm>

#include "shell/maker/maker_editor.h"

using maker_texts::Action;

// A layer on top, such as a dialog, takes the keys away even though the page is still visible.
bool MakerEditor::has_keys() const { return visible() && !ui()->top_layer(); }

// Needs the four directions to be neighbours in the enum, from UP to RIGHT. UP gives 1 and the
// last 8; 0 means that it is no direction.
static unsigned bit_of(Event::Action action) {
    return action >= Event::UP && action <= Event::RIGHT ? 1u << (action - Event::UP) : 0;
}

bool MakerEditor::input(const Event &event) {
    // Handled before asking who has the keys. A direction let go while a layer is open would
    // otherwise count as held for good.
    if (event.type == Event::ACTION_RELEASE) {
        directions &= ~bit_of(event.action);
        steer();
    }
    if (!has_keys()) return false;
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
            // Counts only the moment of passing the middle: from 0.4 to 0.7 changes the kind once,
            // and from 0.7 to 0.9 does nothing.
            if (std::exchange(trigger_down[right], down) != down && down) show_kind(right ? 1 : -1);
            return false;  // what is taken keeps the stick from steering
        }
        default: return false;
    }
}

// ---- What is asked for

bool MakerEditor::perform(Action action) {
    // True means that the event is taken. Actions that break out of the switch are followed by a
    // redraw and a refresh; those that return are not. `wanted` has to be set before an action of
    // another page arrives, as calling an empty std::function throws.
    switch (action) {
        case Action::UNDO: model.undo(); break;
        case Action::REDO: model.redo(); break;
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
        case Action::SEE_ALL: toggle_whole(); break;
        case Action::TOUR: return start_tour(), true;
        case Action::BACK_TO_EDITING: break;
        case Action::RECENT:
        case Action::NONE: return false;
        default: return wanted(action), true;
    }
    canvas->redraw();
    refresh();
    return true;
}

bool MakerEditor::key(const Event &event) {
    if (event.alt) return false;
    // A repeat counts only for the key last pressed here. After let_go() this is 0, so a key still
    // down from before is swallowed until it is pressed anew.
    if (!event.repeat) pressed_key = event.key;
    if (event.key != pressed_key) return true;  // it was pressed for something else, which is over
    // '1' is recent part 0 and '6' is part 5. With Ctrl a digit goes on to the table.
    if (!event.ctrl && event.key >= '1' && event.key < '1' + int(RECENT_MAX))
        return choose_recent(size_t(event.key - '1')), true;
    // The brackets have other places on some keyboards.
    const int asked = event.sign == '[' || event.sign == ']' ? event.sign : event.key;
    // The first match wins, and a Shift that a row doesn't ask for is ignored. A row with Shift
    // must therefore stand before one for the same key without it.
    const auto row = std::ranges::find_if(maker_texts::KEYS, [&](const maker_texts::KeyRow &one) {
        return one.key == asked && one.ctrl == event.ctrl && (!one.shift || event.shift);
    });
    if (row == maker_texts::KEYS.end()) return false;
    const bool once = row->action == Action::USE || row->action == Action::PLAY_HERE ||
                      row->action == Action::PLAY_START || row->action == Action::MENU;
    // Still taken, so that holding such a key doesn't set off something elsewhere.
    if (event.repeat && once) return true;
    perform(row->action);
    // Each key press is a stroke of its own, whereas the pad's lasts until the button is let go.
    if (row->action == Action::USE || row->action == Action::ERASE) canvas->act_end();
    return true;
}

// A button that uses or erases is held while the cursor moves on.
bool MakerEditor::pad(const Event &event) {
    const auto row = std::ranges::find(maker_texts::PAD, event.button, &maker_texts::PadRow::button);
    if (row == maker_texts::PAD.end()) return false;
    const bool strokes = row->action == Action::USE || row->action == Action::ERASE;
    if (event.type == Event::PAD_PRESS) {
        if (strokes) held = row->action;
        return perform(row->action);
    }
    // If let_go() or the other stroke button came in between, `held` no longer matches and this
    // release ends nothing.
    if (strokes && held == row->action) {
        held = Action::NONE;
        canvas->act_end();
        refresh();
    }
    return true;
}

// ---- The cursor

// What is held when something else takes the keys doesn't go on afterwards.
void MakerEditor::let_go() {
    // Also ends the model's open stroke, as the release that would have done it may go to someone
    // else.
    directions = 0;
    heading = {0, 0};
    held = Action::NONE;
    pressed_key = 0;
    model.end_stroke();
}

// Triggers already down are marked as such, so their next movement doesn't count as a press and
// change the kind.
void MakerEditor::take_over() {
    // A trigger that is still held was the game's.
    if (const Window *const window = ui()->window)
        for (const int pad : window->pads())
            for (const bool right : {false, true})
                trigger_down[right] |= window->pad_axis(pad, right ? AXIS_RIGHT_TRIGGER : AXIS_LEFT_TRIGGER) > 0.5f;
    canvas->grab_focus();
    canvas->redraw();
    refresh();
}

// Opposite directions cancel out. A new heading steps at once and starts the first delay again:
// with Up held, adding Right moves to {1, -1}. Without the keys the heading is noted, but nothing
// moves.
void MakerEditor::steer() {
    const auto on = [this](Event::Action way) { return int((directions & bit_of(way)) != 0); };
    const LevelCell now = {on(Event::RIGHT) - on(Event::LEFT), on(Event::DOWN) - on(Event::UP)};
    if (now == heading) return;
    heading = now;
    held_for = 0;
    if (heading == LevelCell{0, 0} || !has_keys()) return;
    step();
    animate(true);
}

void MakerEditor::step() {
    canvas->move_cursor(heading);
    // The drag flag marks this as part of the stroke that the button's press began.
    if (held == Action::USE) canvas->act_at(canvas->cursor, true);
    if (held == Action::ERASE) _erase_at_cursor(true);
    refresh();
}

void MakerEditor::frame(double seconds) {
    if (stale) refresh();
    if (heading == LevelCell{0, 0} || !has_keys()) return animate(false);
    held_for += seconds;
    // The first repeat comes after 0.28 seconds. Taking off 0.06 leaves 0.22, so the next ones
    // follow at 0.34 and 0.40. A frame makes one step at most, however long it took.
    if (held_for < REPEAT_FIRST) return;
    held_for -= REPEAT_EVERY;
    step();
}

// The tool is swapped directly and put back, since set_tool() would drop the anchor and refresh
// the page twice. The brush has an eraser of its own.
void MakerEditor::_erase_at_cursor(bool drag) {
    const MakerTool own = canvas->tool;
    canvas->tool = own == MakerTool::BRUSH ? MakerTool::UNBRUSH : MakerTool::ERASE;
    canvas->act_at(canvas->cursor, drag);
    canvas->tool = own;
}
