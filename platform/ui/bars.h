// The scroll bar that scroll areas, lists and long texts share.
#pragma once

#include <algorithm>
#include <cmath>

#include "platform/ui/style.h"

// The part of the bar that stands for what is in sight: `length` is the whole content's.
inline Rect thumb_of(const Rect &bar, bool upright, float offset, float length) {
    const float room = upright ? bar.h : bar.w;
    if (length <= room || room <= 0) return {};
    const float size = std::floor(std::max(room * room / length, std::min(room, 2 * (upright ? bar.w : bar.h))));
    const float from = std::floor((room - size) * offset / (length - room));
    return upright ? Rect{bar.x, bar.y + from, bar.w, size} : Rect{bar.x + from, bar.y, size, bar.h};
}

inline void draw_bar(Canvas &canvas, const Style &style, const Rect &bar, const Rect &thumb, bool lit) {
    canvas.fill_rect(bar, style.bar.track);
    canvas.fill_rect(thumb, lit ? style.bar.lit : style.bar.thumb);
    const float unit = float(style.scale);
    canvas.fill_rect({thumb.x, thumb.y, thumb.w, unit}, style.bar.lit);
    canvas.fill_rect({thumb.x, thumb.y, unit, thumb.h}, style.bar.lit);
}
