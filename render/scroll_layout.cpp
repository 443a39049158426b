/*
 * Turns one draw list of a scrolling level, or a moment between two of them, into the pieces to be
 * drawn. `ops` and `between` first settle where the camera and the sprites stand, then a
 * short-lived `Pieces` adds tiles, sprites and secrets in that order. `between` takes its tiles
 * and sprites from the later list and uses the earlier one only for starting places; where the two
 * don't join, it falls back to `ops`.
 */
#include "render/scroll_layout.h"

#include <algorithm>

namespace {

// Fine coordinates count sixteenths of a game pixel: 24 becomes 1.5.
Spot in_pixels(int x, int y) { return {double(x) / 16, double(y) / 16}; }

// Made for a single `make` call. It keeps references to the list and the pictures, so both must
// outlive it, while the sprites' places are its own and match `list.sprites` index by index.
class Pieces : public LevelPieces {
public:
    // `sprites`: where those of the list stand.
    Pieces(const ScrollList &list, const ScrollPictures &pictures, const ViewShape &shape, Spot camera,
           std::vector<Spot> sprites)
        : LevelPieces(shape, camera, limits_of(list)), list(list), pictures(pictures), sprites(std::move(sprites)) {}

    DrawOps make() {
        made.reserve(list.back.size() * 2 + sprites.size() + 64);
        // Only a view wider than 320 leaves this tile out. Otherwise -1 matches nothing, as
        // `each_tile` skips negative numbers.
        const int left_out = shape.view_w > 320 ? pictures.left_out(list.map) : -1;
        each_tile([&](int x, int y, int back, int front) {
            if (back == left_out && !front) return;
            add(DrawOp::TILE, back, x * TILE, y * TILE);
            if (front) add_front(x, y, front);
        });
        bool stand_before = false;
        for (size_t i = 0; i < sprites.size(); ++i) {
            // Front tiles that cover sprites are added a second time, just before the first sprite
            // of layer 3. Sprites earlier in the list end up behind them, and all from that one on
            // in front, so the list's order matters.
            if (!stand_before && list.sprites[i].layer == 3) stand_before = true, tiles_before_sprites();
            add_sprite(list.sprites[i], sprites[i]);
        }
        // Without a sprite of layer 3 the covering tiles still have to go over all the others.
        if (!stand_before) tiles_before_sprites();
        add_secrets({list.column, list.row, list.columns, list.rows});
        return finish();
    }

private:
    // The screen never crosses a wall. So the wide view ends at the nearest ones.
    static Limits limits_of(const ScrollList &list) {
        // Starts from the level's own limits and narrows them to the closest wall on each side of
        // the 320 pixels that the DOS screen shows. A wall that overlaps those pixels changes
        // neither limit.
        Limits limits{list.x_min, list.x_max};
        for (const int column : list.walls) {
            const int left = column * TILE, right = left + TILE;
            if (right <= list.x) limits.left = std::max(limits.left, right);
            if (left >= list.x + 320) limits.right = std::min(limits.right, left);
        }
        return limits;
    }

    template <class Each>
    void each_tile(Each each) {
        // Cells are stored row by row: with 20 columns, cell 43 is column 3 of row 2, counted from
        // the list's corner. A negative back tile skips the cell, its front tile too.
        for (int i = 0; i < int(list.back.size()); ++i)
            if (list.back[size_t(i)] >= 0)
                each(list.column + i % list.columns, list.row + i / list.columns, list.back[size_t(i)],
                     list.front[size_t(i)]);
    }

    void add_front(int x, int y, int tile) {
        const bool secret = shape.secrets && shape.secrets->contains({x, y});
        add(secret ? DrawOp::GHOST : DrawOp::MTILE, tile, x * TILE, y * TILE);
    }

    void tiles_before_sprites() {
        each_tile([&](int x, int y, int, int front) {
            if (front && pictures.covers_sprites(front)) add_front(x, y, front);
        });
    }

    void add_sprite(const ScrollList::Sprite &sprite, Spot at) {
        const DrawOp::Kind kind = sprite.white ? DrawOp::FLASH : DrawOp::SPRITE;
        if (sprite.slot != list.score_box || sprite.slot < 0) return add(kind, sprite.chunk, at);
        // It belongs to the screen, not to the level.
        const Spot screen = shape.snap ? Spot{double(list.x), double(list.y)} : in_pixels(list.fine_x, list.fine_y);
        // Half of what the view has beyond 320 pixels: 40 in a view of 400.
        const double aside = list.score_in_middle ? (shape.view_w - 320) / 2.0 : 0;
        made.push_back(
            {kind, false, sprite.chunk, (at.x - screen.x + aside) * shape.scale.x, (at.y - screen.y) * shape.scale.y});
    }

    const ScrollList &list;
    const ScrollPictures &pictures;
    const std::vector<Spot> sprites;
};

std::vector<Spot> dos_places(const ScrollList &list) {
    std::vector<Spot> made;
    for (const auto &sprite : list.sprites) made.push_back({double(sprite.x), double(sprite.y)});
    return made;
}

// Where the sprites of `b` are `alpha` of the way to it from `a`.
std::vector<Spot> places(const ScrollList &a, const ScrollList &b, double alpha, const ViewShape &shape) {
    std::vector<Spot> made;
    for (const auto &sprite : b.sprites) {
        const Spot to = in_pixels(sprite.fine_x, sprite.fine_y);
        made.push_back(to);
        // The score box stays at its place in `b`, because `add_sprite` subtracts the camera of
        // `b` from it. If it glided, it would shake on the screen.
        if (sprite.slot >= 0 && sprite.slot == b.score_box) continue;
        const auto before = std::ranges::find(a.sprites, sprite.slot, &ScrollList::Sprite::slot);
        // A slot can be given to another sprite. Only an equal generation shows that it is the
        // same one; a new sprite starts at its final place instead of flying in from the old
        // one's.
        const bool same = sprite.slot >= 0 && before != a.sprites.end() && before->generation == sprite.generation;
        const Spot from = same ? in_pixels(before->fine_x, before->fine_y) : to;
        const bool glides = same && !b.stepped[size_t(sprite.slot)] && from.near(to, LevelPieces::JUMP);
        made.back() = shape.between(glides ? from : to, to, alpha);
    }
    return made;
}

// Whether the list has all tiles that the screen shows there.
bool knows(const ScrollList &list, Spot screen) {
    // `between` draws the tiles of `b` while its camera starts where `a` had it, so the 320 x 200
    // pixels there must lie within the cells of `b`.
    constexpr int TILE = LevelPieces::TILE;
    return screen.x >= list.column * TILE && screen.x + 320 <= (list.column + list.columns) * TILE &&
           screen.y >= list.row * TILE && screen.y + 200 <= (list.row + list.rows) * TILE;
}

}  // namespace

DrawOps ScrollLayout::ops(const ScrollList &list, const ScrollPictures &pictures, const ViewShape &shape) {
    if (shape.snap) return Pieces(list, pictures, shape, {double(list.x), double(list.y)}, dos_places(list)).make();
    return Pieces(list, pictures, shape, in_pixels(list.fine_x, list.fine_y), places(list, list, 1, shape)).make();
}

DrawOps ScrollLayout::between(const ScrollList &a, const ScrollList &b, double alpha, const ScrollPictures &pictures,
                              const ViewShape &given) {
    ViewShape shape = given;
    shape.snap = false;
    const Spot from = in_pixels(a.fine_x, a.fine_y), to = in_pixels(b.fine_x, b.fine_y);
    // A view that moved farther was cut, not scrolled.
    if (a.map != b.map || !from.near(to, LevelPieces::JUMP) || !knows(b, from)) return ops(b, pictures, shape);
    return Pieces(b, pictures, shape, from.toward(to, alpha), places(a, b, alpha, shape)).make();
}
