/*
 * Works out where a frame's pieces lie and breaks lines to a width, leaving drawing and measuring
 * to the caller's functions.
 */
#include "games/engine/text_window.h"

void draw_window_frame(int x, int y, int w, int h, const std::function<void(int, int, int)> &draw) {
    const int left = x - 8, top = y - 8, right = x + w, bottom = y + h;
    draw(0, left, top), draw(2, right, top), draw(6, left, bottom), draw(8, right, bottom);
    // Whole tiles only: a w of 20 gets two of them and leaves 4 pixels open before the corner.
    for (int i = x; i <= right - 8; i += 8) draw(1, i, top), draw(7, i, bottom);
    for (int i = y; i <= bottom - 8; i += 8) draw(3, left, i), draw(5, right, i);
}

void draw_choice_frame(int x, int w, int y, const std::function<void(int, int, int, int)> &bar) {
    constexpr int HEIGHT = 14, THICK = 2;
    for (const int top : {y, y + HEIGHT - THICK}) bar(x, top, w, THICK);
    for (const int left : {x, x + w - THICK}) bar(left, y + THICK, THICK, HEIGHT - 2 * THICK);
}

std::vector<std::string_view> lines_within(std::string_view line, int width,
                                           const std::function<int(std::string_view)> &width_of) {
    std::vector<std::string_view> lines;
    // A single character stays even if it is too wide, so the loop ends.
    while (line.size() > 1 && width_of(line) > width) {
        size_t fits = line.size() - 1;
        while (fits > 1 && width_of(line.substr(0, fits)) > width) --fits;
        // The blank may be the first character that no longer fits: "AB CD" with room for two
        // gives "AB" and "CD".
        const size_t blank = line.substr(0, fits + 1).rfind(' ');
        const bool at_blank = blank != std::string_view::npos && blank > 0;
        lines.push_back(line.substr(0, at_blank ? blank : fits));
        line.remove_prefix(at_blank ? blank + 1 : fits);
    }
    lines.push_back(line);
    return lines;
}
