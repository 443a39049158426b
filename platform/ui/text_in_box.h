// Where a line of text stands inside a control, so that its capitals look centred.
#pragma once

#include <cmath>

#include "platform/ui/style.h"

// The top of the text's line; a line has more room below its capitals than above them.
inline float line_top(const Rect &box, const Style &style, int size) {
    return std::floor(box.y + (box.h - style.font->height(size)) / 2) + float(size);
}

// Without the gap behind the last character.
inline float ink_width(const Style &style, std::string_view text, int size) {
    return text.empty() ? 0 : style.font->width(text, size) - float(size);
}
