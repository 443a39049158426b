#include "base/pad_text_entry.h"

#include <algorithm>

char PadTextEntry::step(char from, int direction) {
    if (from >= 'a' && from <= 'z') from = char(from - 'a' + 'A');
    const size_t at = from ? LETTERS.find(from) : LETTERS.npos;
    if (at == LETTERS.npos) return direction > 0 ? 'A' : 'Z';
    const int count = int(LETTERS.size());
    return LETTERS[size_t((int(at) + direction + count) % count)];
}

PadTextEntry::Line PadTextEntry::press(Line line, int code, const Fits &fits) {
    if (!is_pad(code)) return line;
    std::string &text = line.text;
    line.cursor = std::clamp(line.cursor, 0, int(text.size()));
    const size_t cursor = size_t(line.cursor);
    const bool on_character = cursor < text.size();
    if (code == UP || code == DOWN) {
        const char letter = step(on_character ? text[cursor] : 0, code == UP ? 1 : -1);
        std::string rest = text;
        if (on_character) rest.erase(cursor, 1);
        if (!fits(rest)) return line;
        if (on_character)
            text[cursor] = letter;
        else
            text += letter;
    } else if (code == RIGHT) {
        if (on_character) ++line.cursor;
    } else if (code == LEFT && !text.empty()) {
        text.erase(on_character ? cursor : cursor - 1, 1);
        line.cursor = std::max(0, line.cursor - 1);
    }
    return line;
}
