/*
 * Places one frame's pieces in the view. The constructor of LevelPieces settles the view's corner,
 * `add` measures each level position from that corner and scales it to view pixels, and `finish`
 * appends the side bars and the corner itself. `finish` moves the list out, so it has to be the
 * last call.
 */
#include "render/draw_layout.h"

#include <algorithm>

Spot ViewShape::between(Spot from, Spot to, double part) const {
    Spot at = from.toward(to, part);
    // Each axis is settled by itself. At a scale of 3, a sprite resting at 10.4 lies at 31 / 3,
    // whatever `part` is.
    if (from.x == to.x) at.x = whole_step(to.x * scale.x) / scale.x;
    if (from.y == to.y) at.y = whole_step(to.y * scale.y) / scale.y;
    return at;
}

LevelPieces::LevelPieces(const ViewShape &shape, Spot camera, Limits limits)
    : shape(shape), limits(limits), view(camera) {
    const auto [left, right] = limits;
    const int w = shape.view_w;
    if (w <= 320) return;
    // A view 400 wide starts 40 pixels left of the camera, held within the limits. If the level is
    // narrower, it is centred instead: limits of 0 and 320 put the corner at -40.
    view.x = right - left >= w ? std::clamp(view.x - (w - 320) / 2.0, double(left), double(right - w))
                               : (left + right - w) / 2.0;
    if (shape.snap) view.x = std::floor(view.x);
}

void LevelPieces::add(DrawOp::Kind kind, int id, double x, double y, double w, double h, bool trap) {
    const auto [across, down] = shape.scale;
    made.push_back({kind, trap, id, (x - view.x) * across, (y - view.y) * down, w * across, h * down});
}

void LevelPieces::add_secrets(const Grid &known) {
    if (!shape.secrets) return;
    for (const auto &[cell, kind] : *shape.secrets) {
        const int column = cell.first - known.column, row = cell.second - known.row, x = cell.first * TILE;
        if (x < limits.left || x >= limits.right) continue;  // beside the map
        if (column >= 0 && column < known.columns && row >= 0 && row < known.rows)
            add(DrawOp::REVEAL, 0, cell.first * TILE, cell.second * TILE, TILE, TILE, kind == SecretsList::TRAP);
    }
}

DrawOps LevelPieces::finish() {
    // Beside a level that is narrower than the view.
    if (shape.view_w > 320 && limits.right - limits.left < shape.view_w) {
        const double left = limits.left - view.x, right = limits.right - view.x, across = shape.scale.x;
        // With that corner of -40, each of the two bars is 40 game pixels wide.
        made.push_back({DrawOp::MASK, false, 0, 0, 0, left * across});
        made.push_back({DrawOp::MASK, false, 0, right * across, 0, (shape.view_w - right) * across});
    }
    made.push_back({DrawOp::VIEW, false, 0, view.x, view.y});
    return std::move(made);
}
