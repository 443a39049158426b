// A line that is typed in Zuvu 4-6 and Dere Zavazo: names, and the numbers that their debug keys ask for. This knows what
// keys and a pad's directions do to it, and when its cursor shows; the engine draws it.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "base/pad_text_entry.h"

class TypedLine {
public:
    struct Rules {
        bool escape = true;  // gives it up
        bool pad = false;    // a pad types as well
        int characters = 0;  // the most of them; 0: LONGEST
        // Whether a text leaves room for one more character; none: it always does. It is asked before a character comes
        // in, so a text can be one wider than its place.
        std::function<bool(const std::string &)> narrow = {};
    };
    static constexpr size_t LONGEST = 127;

    TypedLine(const std::string &start, Rules rules);

    void type(int scancode, char character);  // the key pressed last and what it types; 0: none
    bool cursor_shows(uint32_t now);          // in 1/70 seconds. It blinks, and shows at once after a key

    enum State { TYPING, ACCEPTED, GIVEN_UP };
    State state() const { return how; }
    const std::string &text() const { return line.text; }
    int cursor() const { return line.cursor; }  // characters before it

private:
    bool has_room(const std::string &text) const;
    void take_out(int at);

    const Rules rules;
    PadTextEntry::Line line;
    State how = TYPING;
    bool moved = true, visible = false;
    uint32_t changed = 0;  // when the cursor blinked last
};
