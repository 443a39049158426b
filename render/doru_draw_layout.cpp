#include "render/doru_draw_layout.h"

#include <algorithm>
#include <cmath>

#include "games/doruvidez/doru_data.h"

namespace doru {

namespace {

using C = DoruConstants;

constexpr int ROWS = C::PORTTILESHIGH + 2;

class Pieces : public LevelPieces {
public:
    // `sprites`: where the list's world sprites stand.
    Pieces(const DoruDrawList &list, const ViewShape &shape, Spot camera, std::vector<Spot> sprites)
        : LevelPieces(shape, camera, {list.xmin, list.xmax}),
          list(list),
          tables(*list.tables),
          sprites(std::move(sprites)) {
        columns = C::PORTTILESWIDE + 2 + 2 * list.wide;
        gx = (list.originx >> C::G_T_SHIFT) * TILE, gy = (list.originy >> C::G_T_SHIFT) * TILE;
        x0 = gx - (1 + list.wide) * TILE, y0 = gy - TILE;
    }

    DrawOps make() {
        made.reserve(list.grid.size() + sprites.size() + 64);
        add_secrets({x0 / TILE, y0 / TILE, columns, ROWS});
        for (int i = 0; i < int(list.grid.size()); ++i)
            add(DrawOp::TILE, animated(list.grid[size_t(i)]), x0 + i % columns * TILE, y0 + i / columns * TILE);
        for (size_t i = 0; i < sprites.size(); ++i)
            if (list.world[i].shown || !dos_screen()) add(DrawOp::SPRITE, list.world[i].shapenum, sprites[i]);
        if (list.wide > 0 || !shape.snap) foreground();
        for (const auto &tile : list.tiles) {
            const Spot at{double(gx + 8 * (tile.column - 4)), double(gy + tile.row - 32)};
            if (tile.number & 0x8000)
                add(DrawOp::MTILE, tile.number & 0x7FFF, at);
            else
                add(DrawOp::TILE, animated(tile.number), at);
        }
        for (const auto &pic : list.pics) add(DrawOp::PIC, pic.number, gx + 8 * (pic.column - 4), gy + pic.row - 32);
        return finish();
    }

private:
    bool dos_screen() const { return shape.snap && shape.view_w == 320; }

    int animated(int tile) const {
        return tile < C::MAXTILES ? tables.tile_anim[size_t(list.animtable * C::MAXTILES + tile)] / 32 : 0;
    }

    // The list's own foreground tiles lie where the DOS screen showed the sprites. Beyond it, and between two frames,
    // they are those that the sprites stand behind now.
    void foreground() {
        std::vector<bool> done(list.grid.size());
        for (size_t i = 0; i < sprites.size(); ++i) {
            const size_t shapenum = size_t(list.world[i].shapenum);
            if (shapenum >= tables.data->sprites.size()) continue;
            const auto &sprite = tables.data->sprites[shapenum];
            const auto cell = [](double at, int from) { return int(std::floor((at - from) / TILE)); };
            const int left = std::max(cell(sprites[i].x, x0), 0), top = std::max(cell(sprites[i].y, y0), 0);
            const int right = std::min(cell(sprites[i].x + sprite.w - 0.01, x0), columns - 1);
            const int bottom = std::min(cell(sprites[i].y + sprite.h - 0.01, y0), ROWS - 1);
            for (int row = top; row <= bottom; ++row)
                for (int column = left; column <= right; ++column) {
                    const size_t at = size_t(row * columns + column);
                    const int tile = list.grid[at], kind = tables.intile[size_t(tile)];
                    if (kind >= 0 || done[at]) continue;
                    done[at] = true;
                    add(kind == -2 ? DrawOp::MTILE : DrawOp::TILE, kind == -2 ? tile : animated(tile),
                        x0 + column * TILE, y0 + row * TILE);
                }
        }
    }

    const DoruDrawList &list;
    const DoruTables &tables;
    const std::vector<Spot> sprites;
    int columns, gx, gy;  // of the grid; the corner of the tile that holds the DOS screen's corner
    int x0, y0;           // where the grid begins
};

Spot in_pixels(int32_t x, int32_t y) { return {double(x) / C::PIXGLOBAL, double(y) / C::PIXGLOBAL}; }

// Zuvu rides half a pixel above a platform, where the game finds him falling onto it again in every frame. The DOS
// screen couldn't show it.
bool rides(const DoruDrawList &list, const DoruDrawList::WorldSprite &zuvu) {
    constexpr int HOVER = 128;
    const auto box = [&](const auto &sprite) {
        const size_t copy = size_t(sprite.shapenum) * 4;
        SpriteEntry box = copy < list.tables->spritetable.size() ? list.tables->spritetable[copy] : SpriteEntry();
        box.xl += sprite.x, box.xh += sprite.x, box.yl += sprite.y, box.yh += sprite.y;
        return box;
    };
    if (zuvu.owner != C::OWNER_ZUVU) return false;
    const SpriteEntry his = box(zuvu);
    return std::ranges::any_of(list.world, [&](const auto &other) {
        const SpriteEntry below = box(other);
        return below.yl - (his.yh + 1) == HOVER && below.xl <= his.xh && below.xh >= his.xl;
    });
}

std::vector<Spot> places(const DoruDrawList &list) {
    std::vector<Spot> sprites;
    for (const auto &sprite : list.world) {
        sprites.push_back(in_pixels(sprite.x, sprite.y));
        if (rides(list, sprite)) sprites.back().y += 0.5;
    }
    return sprites;
}

// The same `alpha` of the way from one frame to the next.
std::vector<Spot> places(const DoruDrawList &a, const DoruDrawList &b, double alpha, const ViewShape &shape) {
    const std::vector<Spot> old = places(a);
    std::vector<Spot> sprites = places(b);
    for (size_t i = 0; i < sprites.size(); ++i) {
        const auto &sprite = b.world[i];
        const auto before = std::ranges::find(a.world, sprite.owner, &DoruDrawList::WorldSprite::owner);
        const bool same = sprite.owner >= 0 && before != a.world.end() && before->generation == sprite.generation;
        const Spot to = sprites[i], from = same ? old[size_t(before - a.world.begin())] : to;
        sprites[i] = shape.between(from.near(to, LevelPieces::JUMP) ? from : to, to, alpha);
    }
    return sprites;
}

// The DOS game has its sprites ready for every second pixel, counted from the screen's first tile.
std::vector<Spot> dos_places(const DoruDrawList &list) {
    const int base = list.originx / C::PIXGLOBAL & ~15;
    std::vector<Spot> sprites;
    for (const auto &sprite : list.world)
        sprites.push_back({double(base + ((sprite.x / C::PIXGLOBAL - base) & ~1)), double(sprite.y / C::PIXGLOBAL)});
    return sprites;
}

}  // namespace

DrawOps DoruDrawLayout::ops(const DoruDrawList &list, const ViewShape &shape) {
    if (!shape.snap)
        return Pieces(list, shape, in_pixels(list.originx, list.originy), places(list, list, 1, shape)).make();
    const Spot corner{double(list.originx / C::PIXGLOBAL), double(list.originy / C::PIXGLOBAL)};
    return Pieces(list, shape, corner, dos_places(list)).make();
}

DrawOps DoruDrawLayout::between(const DoruDrawList &a, const DoruDrawList &b, double alpha, const ViewShape &given) {
    ViewShape shape = given;
    shape.snap = false;
    const Spot from = in_pixels(a.originx, a.originy), to = in_pixels(b.originx, b.originy);
    // The frame knows its tiles one tile beyond the screen. A view that moved farther was cut, not scrolled.
    if (a.level != b.level || !from.near(to, LevelPieces::TILE)) return ops(b, shape);
    return Pieces(b, shape, from.toward(to, alpha), places(a, b, alpha, shape)).make();
}

}  // namespace doru
