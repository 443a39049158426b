// How controls look: a theme fills one Style, and the controls below the one that it is set on follow it.
#pragma once

#include "platform/ui/font.h"

struct Style {
    FontPtr font = std::make_shared<BitmapFont>();
    int scale = 1;  // screen pixels in a font pixel; small distances inside controls are multiples of it
    float line_gap = 0;
    Color text = WHITE;
    Color quiet = {170, 170, 170};  // hints, captions

    NinePatch panel;

    struct {
        NinePatch rest, hover, pressed, disabled;
        NinePatch on;                                                  // a toggle that stays down
        NinePatch focus;                                               // drawn over the other one
        Color text = WHITE, lit = {255, 255, 85}, off = {85, 85, 85};  // at rest; hover, focus, pressed; disabled
    } button;

    struct {
        NinePatch rest, focus;
        Color text = WHITE, caret = {255, 255, 85}, selection = {0, 0, 170}, hint = {85, 85, 85};
    } field;

    struct {
        NinePatch frame, focus;
        Color text = WHITE, chosen = {255, 255, 85}, off = {85, 85, 85};
        Color selection = {0, 0, 170}, cursor = {255, 255, 85}, hover = {30, 30, 64};
    } list;

    struct {
        Color track = {20, 20, 44}, thumb = {85, 85, 85}, lit = {170, 170, 170};
        float width = 4;  // times scale
    } bar;

    struct {
        Color off = {85, 85, 85}, on = {85, 255, 85}, knob = WHITE, shade = {170, 170, 170}, edge = BLACK;
        Color hover = {170, 170, 170};
    } toggle;

    struct {
        NinePatch frame;
        Color text = WHITE;
    } tooltip;

    Color separator = {85, 85, 85};
    Color veil = {0, 0, 0, 153};  // over what lies behind a layer
};
using StylePtr = std::shared_ptr<const Style>;
