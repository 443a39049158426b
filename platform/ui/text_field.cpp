// One line of text: typed with keys, or letter by letter with a pad.
#include <algorithm>
#include <cmath>

#include "base/pad_text_entry.h"
#include "platform/clipboard.h"
#include "platform/ui/controls.h"
#include "platform/ui/text_in_box.h"
#include "platform/ui/ui.h"

constexpr double BLINK = 0.5;  // seconds the caret is seen, then not

static size_t byte_of(std::string_view text, size_t character) {
    // Caret, anchor, length and limit count characters, while std::string counts bytes: in "éa"
    // character 1 starts at byte 2. An index behind the end gives the text's size.
    size_t at = 0;
    while (character-- > 0 && at < text.size()) next_character(text, at);
    return at;
}

// One line, without what can't be seen.
static std::string printable(std::string_view text) {
    std::string clean;
    for (size_t at = 0; at < text.size();) {
        const size_t from = at;
        const char32_t character = next_character(text, at);
        // Line breaks and tabs fall below the space and are dropped. Bytes that aren't UTF-8 come
        // back as U+FFFD and go too; what remains is copied byte for byte.
        if (character >= ' ' && character != 127 && character != 0xFFFD) clean += text.substr(from, at - from);
    }
    return clean;
}

TextField::TextField(const std::string &text, size_t longest) : longest(longest) {
    focusable = pointer = types = true;
    set_text(text);
}

void TextField::set_text(const std::string &text) {
    text_ = printable(text);
    // Cut at the start of a character, so that none is left with half its bytes. `changed` is not
    // called for a text set this way.
    text_.resize(byte_of(text_, longest));
    length = count_characters(text_);
    caret_ = anchor = length;
    redraw();
}

void TextField::select_all() {
    anchor = 0;
    move_caret(length, true);
}

std::string TextField::part(size_t from, size_t to) const {
    const size_t start = byte_of(text_, from);
    return text_.substr(start, byte_of(text_, to) - start);
}

void TextField::replace(size_t from, size_t to, const std::string &typed) {
    // What fits once the replaced part is gone: with a limit of 10 and 9 characters, replacing 2
    // leaves room for 3. The inner minimum keeps the unsigned difference from wrapping around.
    const size_t room = longest - std::min(longest, length - (to - from));
    const std::string fits = typed.substr(0, byte_of(typed, room));
    if (fits.empty() && from == to) return;
    // Both parts are taken by the old `length`, which is counted anew before the caret moves, as
    // move_caret limits by it.
    text_ = part(0, from) + fits + part(to, length);
    length = count_characters(text_);
    move_caret(from + count_characters(fits), false);
    if (changed) changed(text_);
}

void TextField::type(const std::string &typed) {
    // With text selected this replaces it, so an empty string deletes the selection; otherwise it
    // inserts at the caret.
    replace(std::min(caret_, anchor), std::max(caret_, anchor), printable(typed));
}

void TextField::move_caret(size_t to, bool selecting) {
    caret_ = std::min(to, length);
    if (!selecting) anchor = caret_;
    // Restarts the blinking, so that the caret is seen right after each move.
    blink = 0;
    redraw();
}

size_t TextField::word_from(size_t at, int by) const {
    const auto blank = [&](size_t character) { return part(character, character + 1) == " "; };
    // Both ways end at the start of a word: in "one two" 5 goes back to 4 and then to 0, and 0
    // goes on to 4.
    if (by < 0) {
        while (at > 0 && blank(at - 1)) --at;
        while (at > 0 && !blank(at - 1)) --at;
    } else {
        while (at < length && !blank(at)) ++at;
        while (at < length && blank(at)) ++at;
    }
    return at;
}

// ---- Keys

bool TextField::key(const Event &event) {
    const bool marked = caret_ != anchor;
    // Indices are unsigned, so at the start nothing is subtracted.
    const size_t left = event.ctrl ? word_from(caret_, -1) : caret_ - (caret_ > 0);
    const size_t right = event.ctrl ? word_from(caret_, 1) : std::min(caret_ + 1, length);
    switch (event.key) {
        // Without shift a selection collapses to its near end instead of moving on from the caret.
        case KEY_LEFT: move_caret(marked && !event.shift ? std::min(caret_, anchor) : left, event.shift); return true;
        case KEY_RIGHT: move_caret(marked && !event.shift ? std::max(caret_, anchor) : right, event.shift); return true;
        case KEY_HOME: move_caret(0, event.shift); return true;
        case KEY_END: move_caret(length, event.shift); return true;
        case KEY_BACKSPACE: marked ? type("") : replace(left, caret_, ""); return true;
        case KEY_DELETE: marked ? type("") : replace(caret_, right, ""); return true;
        case KEY_ENTER:
        case KEY_PAD_ENTER:
            // Without a handler a fresh press is left to others, but a held key is swallowed
            // either way.
            if (!submitted || event.repeat) return event.repeat;
            submitted(text_);
            return true;
        default: break;
    }
    if (!event.ctrl) return event.key >= KEY_SPACE && event.key < 127 && !event.alt;  // its text comes by itself
    const std::string selected = part(std::min(caret_, anchor), std::max(caret_, anchor));
    if (event.key == 'A') select_all();
    // Cutting copies before it deletes. With nothing selected the clipboard stays as it was,
    // though the key still counts as handled.
    if ((event.key == 'C' || event.key == 'X') && marked) set_clipboard_text(selected);
    if (event.key == 'X' && marked) type("");
    if (event.key == 'V') type(clipboard_text());
    return event.key == 'A' || event.key == 'C' || event.key == 'X' || event.key == 'V';
}

// ---- Pad

void TextField::pad_letter(int by) {
    const bool on_letter = caret_ < length;
    if (!on_letter && length >= longest) return;
    const std::string old = part(caret_, caret_ + 1);
    // The stepper takes a single byte, so a longer character, like the missing one at the end,
    // starts from 0.
    const char letter = PadTextEntry::step(old.size() == 1 ? old[0] : 0, by);
    const size_t caret = caret_;
    // on_letter is 0 or 1: a letter under the caret is replaced, while at the end a new one is
    // added.
    replace(caret, caret + on_letter, std::string(1, letter));
    move_caret(caret, false);  // it stands on the letter, for the next step
}

bool TextField::action(const Event &event) {
    if (event.key) return false;  // keys type by themselves
    if (event.type == Event::ACTION_RELEASE) return pad_typing;
    if (event.action == Event::ACCEPT && !event.repeat) {
        pad_typing = !pad_typing;
        // Entering keeps the caret and drops the selection; finishing puts the caret at the end
        // and submits. Cancel only leaves the mode.
        move_caret(pad_typing ? caret_ : length, false);
        if (!pad_typing && submitted) submitted(text_);
        redraw();
        return true;
    }
    if (!pad_typing) return false;
    switch (event.action) {
        case Event::UP: pad_letter(1); break;
        case Event::DOWN: pad_letter(-1); break;
        case Event::RIGHT: move_caret(caret_ + 1, false); break;
        case Event::LEFT:
            if (length > 0) {
                // Deletes the letter under the caret, or the last one if the caret is behind it:
                // "abc" with the caret at 3 becomes "ab" with it at 2.
                const size_t before = caret_, on = std::min(caret_, length - 1);
                replace(on, on + 1, "");
                move_caret(before - (before > 0), false);
            }
            break;
        case Event::CANCEL: pad_typing = false; break;
        default: break;
    }
    redraw();
    return true;
}

// ---- Pointer

Rect TextField::inner() const {
    const float inset = style().field.rest.content;
    return {box().x + inset, box().y + inset, box().w - 2 * inset, box().h - 2 * inset};
}

float TextField::x_of(size_t character) const { return style().font->width(part(0, character), style().scale); }

size_t TextField::character_at(float x) const {
    size_t character = 0;
    while (character < length && (x_of(character) + x_of(character + 1)) / 2 <= x) ++character;
    return character;
}

bool TextField::pointer_event(const Event &event) {
    const size_t here = character_at(event.at.x - inner().x + scroll);
    if (event.type == Event::MOUSE_PRESS && event.button == 1) {
        pad_typing = false;
        // Returns without setting `aimed`, so that moving the pointer afterwards doesn't shrink
        // the full selection.
        if (ui() && ui()->clicks() > 1) {
            select_all();
            return true;
        }
        move_caret(here, event.shift);
        return aimed = true;
    }
    if (event.type == Event::MOUSE_MOVE && aimed) {
        move_caret(here, true);
        return true;
    }
    // The release is taken only if the press began here, and it ends the drag in the same step.
    return event.type == Event::MOUSE_RELEASE && std::exchange(aimed, false);
}

bool TextField::event(const Event &event) {
    if (!enabled()) return false;
    switch (event.type) {
        case Event::KEY_PRESS: pad_typing = false; return key(event);
        case Event::TEXT: type(event.text); return true;
        case Event::ACTION_PRESS:
        case Event::ACTION_RELEASE: return action(event);
        default: return pointer_event(event);
    }
}

// ---- Look

void TextField::focus_changed(bool has) {
    pad_typing = aimed = false;
    blink = 0;
    // Frames are needed only while the caret can blink, which is with the focus.
    animate(has);
    if (!has) anchor = caret_;
}

void TextField::frame(double seconds) {
    const bool before = std::fmod(blink, 2 * BLINK) < BLINK;
    blink += seconds;
    // Redraws only when the caret appears or vanishes, not on each frame.
    if (before != (std::fmod(blink, 2 * BLINK) < BLINK)) redraw();
}

float TextField::measure_width() {
    return style().font->width("MMMMMMMM", style().scale) + 2 * style().field.rest.content;
}

float TextField::measure_height(float) { return style().font->height(style().scale) + 2 * style().field.rest.content; }

void TextField::draw(Canvas &canvas) {
    const auto &look = style().field;
    const int size = style().scale;
    const float unit = float(size);
    const NinePatch &frame = has_focus() ? look.focus : look.rest;
    if (frame.texture) canvas.nine_patch(frame, box());

    const Rect room = inner();
    const float caret = x_of(caret_), letter = style().font->width("M", size);
    // Keeps the caret and a letter's width behind it in sight: a caret at 300 in a room of 100
    // with an M of 12 needs at least 212.
    scroll = std::clamp(scroll, std::max(0.f, caret + letter - room.w), caret);
    // After deleting, the text slides back so that no needless space stays at its end.
    scroll = std::min(scroll, std::max(0.f, x_of(length) + letter - room.w));
    // One font pixel wider than the room, because caret and selection begin that much left of
    // their letter.
    canvas.push_clip({room.x - unit, room.y - unit, room.w + 2 * unit, room.h + 2 * unit});
    const float x = room.x - scroll, y = line_top(room, style(), size), high = 9 * unit;
    if (caret_ != anchor && has_focus()) {
        const float from = std::min(caret, x_of(anchor)), to = std::max(caret, x_of(anchor));
        canvas.fill_rect({x + from - unit, y - unit, to - from + unit, high + 2 * unit}, look.selection);
    }
    const bool seen = has_focus() && std::fmod(blink, 2 * BLINK) < BLINK;
    // Drawn before the text, so that the letter being picked stands on top of its mark.
    if (pad_typing) canvas.fill_rect({x + caret - unit, y - unit, letter + unit, high + 2 * unit}, look.selection);
    if (pad_typing && seen) canvas.fill_rect({x + caret, y + high, letter - unit, unit}, look.caret);
    if (text_.empty() && !pad_typing) style().font->draw(canvas, {x, y}, hint, size, look.hint);
    style().font->draw(canvas, {x, y}, text_, size, enabled() ? look.text : style().button.off);
    if (!pad_typing && seen) canvas.fill_rect({x + caret - unit, y, unit, high}, look.caret);
    canvas.pop_clip();
}
