// What the views have the GPU do for every texel.
#pragma once

#include <array>
#include <string>

#include "platform/canvas.h"

// Enlarges a picture by any factor so that all its pixels look equally large: a screen pixel on the border of two of
// them gets some of both colours, and inside them everything stays sharp. `color_at` is the source of a function
// `vec3 color_at(vec2 at)`, the picture's colour at a place in its pixels.
std::string even_pixels(const std::string &color_at);
extern const char EVEN_COLORS[];  // the same for an off-screen picture, whose colours the GPU can mix

extern const char INDEXED_COLORS[];   // color_at of a picture of colour numbers, through the palette
extern const char REPEATED_COLORS[];  // the same of a pattern of 64 x 64 that goes on and on

// Draws the pictures of an ImageSheet: colour numbers through the palette, recoloured parts in the shader's six
// colours, and replacement pictures, which fade with the game by the shader's number.
extern const char GAME_IMAGES[];

// A shader's palette takes a frame's 16 colours, red, green and blue each. False when it has them already.
bool set_colors(Texture &palette, const std::array<uint8_t, 48> &colors);
