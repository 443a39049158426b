// Typing without a keyboard: the d-pad chooses letters one at a time. The program's own text fields take their letters
// from here, and so does the name entry of Zuvu 1-3, whose keys differ a little.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class PadTextEntry {
public:
    // The program's own scancodes of the pad's directions.
    enum Code : int { UP = 109, DOWN = 110, LEFT = 111, RIGHT = 112 };
    static constexpr std::string_view LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789 .-!?";

    struct Line {
        std::string text;
        int cursor = 0;  // 0: before the first character; the text's length: after the last
        bool operator==(const Line &) const = default;
    };
    // Whether a text still has room for one more character.
    using Fits = std::function<bool(const std::string &)>;

    static bool is_pad(int code) { return code >= UP && code <= RIGHT; }
    static char step(char from, int direction);  // the next (+1) or previous (-1) letter; from 0: none yet
    static Line press(Line line, int code, const Fits &fits);
};
