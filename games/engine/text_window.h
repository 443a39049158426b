// The text windows of Zuvu 4-6 and Dere Zavazo: the frames around them and around a choice, and lines that would be too wide.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

// The masked 8 x 8 tiles 0 to 8 around a window's inside (x, y, w, h), all in pixels: draw(tile, x, y).
void draw_window_frame(int x, int y, int w, int h, const std::function<void(int tile, int x, int y)> &draw);

// Two pixels thick, around a line that can be chosen; `y` is 2 above its letters. bar(x, y, w, h)
void draw_choice_frame(int x, int w, int y, const std::function<void(int x, int y, int w, int h)> &bar);

// A line in as many pieces as a width makes necessary, broken at blanks, or cut where there are none.
std::vector<std::string_view> lines_within(std::string_view line, int width,
                                           const std::function<int(std::string_view)> &width_of);
