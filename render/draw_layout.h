// What a view draws of a frame, piece by piece. Each family's layout makes such a list from what its engine drew.
#pragma once

#include <cmath>
#include <cstdint>
#include <vector>

#include "platform/canvas.h"

struct DrawOp {
    enum Kind : uint8_t {
        TILE,   // every pixel drawn
        MTILE,  // a tile with see-through pixels
        SPRITE,
        PIC,
        MASK,    // a black bar over the view's whole height, from x on and w wide
        VIEW,    // draws nothing: x and y are the view's corner in the level, in game pixels. Always the last one
        REVEAL,  // a secret place to mark above everything, or a trap
    };
    Kind kind;
    bool trap = false;
    int id = 0;           // the tile's, sprite's or picture's number
    double x = 0, y = 0;  // in view pixels, from the view's corner
    double w = 0, h = 0;  // of MASK and REVEAL
};
using DrawOps = std::vector<DrawOp>;  // later over earlier

// Where a piece lies on whole pixels of its picture. What stands exactly between two of them goes the same way as all
// that it touches.
inline float whole_step(double at) { return float(std::floor(at + 0.5001)); }

// How the view shows the level.
struct ViewShape {
    Point scale = {1, 1};  // view pixels to a game pixel
    bool snap = true;      // everything lies on whole game pixels, where the DOS game puts it
    int view_w = 320;      // game pixels; the height is always 200
};
