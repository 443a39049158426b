/*
 * Works out how many game pixels fit across the window and where the picture goes. The wide and
 * the framed place each choose a unit, the window pixels per game pixel, and share one helper that
 * centres the result. Wide falls back to framed when the window is too narrow.
 */
#include "shell/play/stage_layout.h"

#include <algorithm>
#include <cmath>

int StageLayout::wide_width(const Rect &area, bool square_pixels) {
    // At 1920 x 1080 a square pixel is 5.4 high, which gives 356 across; otherwise it is 4.5 and
    // gives 427. An area without height gives 320.
    const double pixel = double(area.h) / 200 * (square_pixels ? 1 : 5.0 / 6);
    return pixel > 0 ? std::clamp(int(std::lround(area.w / pixel)), 320, WIDE_MAX) : 320;
}

static StagePlace centred(const Rect &area, Point unit, int view_w) {
    StagePlace place;
    place.area = area;
    place.unit = unit;
    place.view_w = view_w;
    // Size and offset are rounded so that the picture's edges keep to whole pixels within the
    // area.
    const float w = std::round(float(view_w) * unit.x), h = std::round(200 * unit.y);
    place.picture = {area.x + std::round((area.w - w) / 2), area.y + std::round((area.h - h) / 2), w, h};
    return place;
}

StagePlace StageLayout::wide(const Rect &area, bool square_pixels, int known_tiles) {
    const float height = area.h / 200;
    // A window narrower than the game's own screen: nothing may be cut off its sides.
    if (area.w < 319 * height * pixel_width(square_pixels)) return framed(area, square_pixels);
    // With 2 known columns the view is at most 320 + 32 = 352.
    StagePlace place = centred(area, {height * pixel_width(square_pixels), height},
                               std::min(wide_width(area, square_pixels), 320 + 16 * known_tiles));
    place.framed = false;
    return place;
}

StagePlace StageLayout::framed(const Rect &area, bool square_pixels) {
    const float pixel = pixel_width(square_pixels);
    // The tighter side decides: at 1920 x 1080 with square pixels, 1080 / 220 = 4.9 beats 1920 /
    // 340 = 5.6.
    const float unit = std::min(area.h / (200 + 2 * FRAME), area.w / ((320 + 2 * FRAME) * pixel));
    return centred(area, {unit * pixel, unit}, 320);
}
