// What a view draws of a frame, piece by piece. Each family's layout makes such a list from what its engine drew.
#pragma once

#include <cmath>
#include <cstdint>
#include <vector>

#include "games/secrets/secrets_list.h"
#include "platform/canvas.h"

struct DrawOp {
    enum Kind : uint8_t {
        TILE,   // every pixel drawn
        MTILE,  // a tile with see-through pixels
        GHOST,  // the same, half seen: a secret lies behind it
        SPRITE,
        FLASH,  // a sprite's shape in white: it was hit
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

    bool operator==(const DrawOp &) const = default;
};
using DrawOps = std::vector<DrawOp>;  // later over earlier

// Where a piece lies on whole pixels of its picture. What stands exactly between two of them goes the same way as all
// that it touches.
inline float whole_step(double at) { return float(std::floor(at + 0.5001)); }

// Game pixels of the level.
struct Spot {
    double x = 0, y = 0;

    bool near(Spot other, double most) const { return std::abs(other.x - x) <= most && std::abs(other.y - y) <= most; }
    Spot toward(Spot other, double part) const { return {x + (other.x - x) * part, y + (other.y - y) * part}; }
};

// How the view shows the level.
struct ViewShape {
    Point scale = {1, 1};                         // view pixels to a game pixel
    bool snap = true;                             // everything lies on whole game pixels, where the DOS game puts it
    int view_w = 320;                             // game pixels; the height is always 200
    const SecretsList::Cells *secrets = nullptr;  // to mark; none: the player doesn't want to know them

    // Where a sprite is between two frames. One that keeps its place lies on whole view pixels of the level, as the
    // tiles do: it would tremble against them while the view moves.
    Spot between(Spot from, Spot to, double part) const;
};

// One frame's pieces in the making: each family's layout adds its own. Positions are given in the level and leave in
// view pixels.
class LevelPieces {
public:
    static constexpr int TILE = 16;
    // Game pixels: what moved farther between two frames is shown in its new place at once.
    static constexpr double JUMP = 48;

protected:
    struct Limits {
        int left = 0, right = 0;  // game pixels of the level that may ever be seen
    };
    struct Grid {
        int column = 0, row = 0, columns = 0, rows = 0;  // the tiles that a list knows
    };

    // `camera` is the DOS screen's corner. The wide view reaches beyond that screen on both sides, but never out of the
    // limits.
    LevelPieces(const ViewShape &shape, Spot camera, Limits limits);

    void add(DrawOp::Kind kind, int id, double x, double y, double w = 0, double h = 0, bool trap = false);
    void add(DrawOp::Kind kind, int id, Spot at) { add(kind, id, at.x, at.y); }
    void add_secrets(const Grid &known);
    DrawOps finish();

    const ViewShape shape;
    DrawOps made;

private:
    const Limits limits;
    Spot view;  // its corner
};
