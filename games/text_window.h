// The text windows of Zuvu 4-6 and Dere Zavazo: the frame around them, and lines that would be too wide.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

// The masked 8 x 8 tiles 0 to 8 around a window's inside (x, y, w, h), all in pixels: draw(tile, x, y).
void draw_window_frame(int x, int y, int w, int h, const std::function<void(int tile, int x, int y)> &draw);

// A line in as many pieces as a width makes necessary, broken at blanks, or cut where there are none.
std::vector<std::string_view> lines_within(std::string_view line, int width,
                                           const std::function<int(std::string_view)> &width_of);
