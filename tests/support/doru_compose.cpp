/*
 * Paints a draw list into a page larger than the screen and cuts the 320 by 200 window out of it.
 * The tile grid comes first, then the sprites, then the single tiles that cover them; each layer
 * reads or overwrites what lies below, so the order matters.
 */
#include "tests/support/doru_compose.h"

#include "games/doruvidez/doru_data.h"

namespace doru {

namespace {

constexpr int PAGE_W = 384, PAGE_H = 288, MARGIN = 32;

struct Page {
    Bytes pixels = Bytes(PAGE_W * PAGE_H);
    uint8_t *at(int x, int y) {
        // Null outside the page: the drawing functions clip pixel by pixel with it.
        return x < 0 || y < 0 || x >= PAGE_W || y >= PAGE_H ? nullptr : &pixels[y * PAGE_W + x];
    }
};

void draw_tile(Page &page, const DoruTables &tables, int x, int y, int tile) {
    const uint8_t *from = &tables.data->tiles[size_t(tile) * 256];
    for (int i = 0; i < 256; ++i)
        if (uint8_t *to = page.at(x + i % 16, y + i / 16)) *to = from[i];
}

// The next tile is its mask: ones let the screen through.
void draw_masked_tile(Page &page, const DoruTables &tables, int x, int y, int tile) {
    // Where the mask is 15, a 9 on the page stays 9; where it is 0, the tile's 12 replaces it.
    const uint8_t *from = &tables.data->tiles[size_t(tile) * 256], *mask = from + 256;
    for (int i = 0; i < 256; ++i)
        if (uint8_t *to = page.at(x + i % 16, y + i / 16)) *to = uint8_t((*to & mask[i]) | (from[i] & ~mask[i] & 15));
}

void draw_sprite(Page &page, const DoruTables &tables, int x, int y, int number) {
    const SpriteEntry &copy = tables.spritetable[size_t(number)];
    for (int i = 0; i < copy.w * copy.h * 8; ++i) {
        uint8_t *to = page.at(x + i % (copy.w * 8), y + i / (copy.w * 8));
        if (!to) continue;
        const auto bit = [&](int plane) {
            return tables.egasprites[size_t(plane) * tables.spriteplanesize + copy.shape + i / 8] >> (7 - i % 8) & 1;
        };
        // Plane 4 is the mask: set, it keeps the page's colour and the other planes are ORed into
        // it; clear, they start from 0. So 9 under a set mask and planes of 6 gives 15.
        int colour = bit(4) ? *to : 0;
        for (int plane = 0; plane < 4; ++plane) colour |= bit(plane) << plane;
        *to = uint8_t(colour);
    }
}

}  // namespace

Bytes compose_list(const DoruDrawList &list) {
    using C = DoruConstants;
    const DoruTables &tables = *list.tables;
    // Table entries are 32 times the tile to show: 96 means tile 3.
    const auto shown = [&](int tile) {
        return tile < C::MAXTILES ? tables.tile_anim[size_t(list.animtable * C::MAXTILES + tile)] / 32 : 0;
    };
    Page page;
    // The grid has a border of one cell around the port, hence the + 1 and + 2.
    for (int row = 0; row < C::PORTTILESHIGH; ++row)
        for (int column = 0; column < C::PORTTILESWIDE; ++column)
            draw_tile(page, tables, MARGIN + 16 * column, MARGIN + 16 * row,
                      shown(list.grid[size_t((row + 1) * (C::PORTTILESWIDE + 2) + column + 1)]));
    // Columns count 8 pixels, and positions already include the margin.
    for (const auto &sprite : list.sprites) draw_sprite(page, tables, sprite.column * 8, sprite.row, sprite.number);
    for (const auto &tile : list.tiles) {
        if (tile.number & 0x8000)
            draw_masked_tile(page, tables, tile.column * 8, tile.row, tile.number & 0x7FFF);
        else
            draw_tile(page, tables, tile.column * 8, tile.row, shown(tile.number));
    }
    Bytes screen;
    // An origin has 256 units to a pixel: 0x1A00 is pixel 26, 10 into its tile, so left is 42. At
    // most it is 47, and 47 + 320 still fits in the page's width.
    const int left = MARGIN + (list.originx >> 8 & 15), top = MARGIN + (list.originy >> 8 & 15);
    for (int y = 0; y < 200; ++y) screen.insert(screen.end(), page.at(left, top + y), page.at(left, top + y) + 320);
    return screen;
}

}  // namespace doru
