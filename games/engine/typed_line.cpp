/*
 * Edits a line by scancodes, with the cursor kept between 0 and the text's length. Pad keys go to
 * PadTextEntry if the rules allow it, and both ways of typing ask has_room first. Enter and Escape
 * merely set the state, which the caller has to look at.
 */
#include "games/engine/typed_line.h"

#include <algorithm>

#include "sim/scancodes.h"

static constexpr int KEY_PAD_5 = 76;

TypedLine::TypedLine(const std::string &start, Rules rules)
    : rules(std::move(rules)), line{start.substr(0, LONGEST), int(std::min(start.size(), LONGEST))} {}

bool TypedLine::has_room(const std::string &text) const {
    return text.size() < LONGEST && (!rules.characters || int(text.size()) < rules.characters) &&
           (!rules.narrow || rules.narrow(text));
}

void TypedLine::take_out(int at) {
    // Backspace at the start of the line asks for -1, which takes nothing out.
    if (at >= 0 && at < int(line.text.size())) line.text.erase(size_t(at), 1);
}

void TypedLine::type(int scancode, char character) {
    if (rules.pad && PadTextEntry::is_pad(scancode)) {
        line = PadTextEntry::press(line, scancode, [this](const std::string &text) { return has_room(text); });
        moved = true;
        return;
    }
    const int length = int(line.text.size());
    switch (scancode) {
        case Scancodes::KEY_LEFT: line.cursor = std::max(line.cursor - 1, 0); break;
        case Scancodes::KEY_RIGHT: line.cursor = std::min(line.cursor + 1, length); break;
        case Scancodes::KEY_HOME: line.cursor = 0; break;
        case Scancodes::KEY_END: line.cursor = length; break;
        case Scancodes::KEY_BACKSPACE:
            take_out(line.cursor - 1);
            line.cursor = std::max(line.cursor - 1, 0);
            break;
        case Scancodes::KEY_DEL: take_out(line.cursor); break;
        case Scancodes::KEY_ENTER:
            // has_room limits what is typed, but the starting text may be longer: "ABCDEF" with 4
            // characters allowed is accepted as "ABCD".
            if (rules.characters) line.text.resize(size_t(std::min(length, rules.characters)));
            how = ACCEPTED;
            return;
        case Scancodes::KEY_ESC:
            if (rules.escape) how = GIVEN_UP;
            return;
        // The number pad's other keys type nothing here, though the keyboard gives them digits.
        case Scancodes::KEY_UP:
        case Scancodes::KEY_DOWN:
        case Scancodes::KEY_PGUP:
        case Scancodes::KEY_PGDN:
        case Scancodes::KEY_INS:
        case KEY_PAD_5: return;
        default:
            if (character >= ' ' && character <= '~' && has_room(line.text))
                line.text.insert(size_t(line.cursor++), 1, character);
            return;
    }
    moved = true;
}

bool TypedLine::cursor_shows(uint32_t now) {
    // Putting the last change 70 ticks back makes the next test true, so the cursor turns from
    // hidden to shown in this very call.
    if (moved) visible = moved = false, changed = now - 70;
    // Unsigned subtraction gives the right distance even when `now` has wrapped around to 0.
    if (now - changed > 35) changed = now, visible = !visible;
    return visible;
}
