// What a view puts on a stage of any size.
#pragma once

#include "render/frame_view.h"
#include "tests/platform/test_window.h"

// Lets a view draw offscreen on a stage of a given size and reads the pixels back for tests to
// look at. A game pixel measures w / view_w by h / 200, so at 640 by 400 it is two by two.
inline StagePlace stage(float w, float h, int view_w = 320) {
    StagePlace place;
    place.area = place.picture = {0, 0, w, h};
    place.unit = {w / float(view_w), h / 200};
    place.view_w = view_w;
    place.framed = false;
    return place;
}

template <class View>
Picture shown(View &view, const StagePlace &place) {
    Canvas &canvas = test_window().canvas();
    canvas.begin_offscreen(int(place.area.w), int(place.area.h));
    view.draw(canvas, place);
    return canvas.read_back(*canvas.end_offscreen());
}

inline Color color_at(const Picture &picture, float x, float y) {
    const uint8_t *const at = picture.at(int(x), int(y));
    return {at[0], at[1], at[2], at[3]};
}
