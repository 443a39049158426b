// What the engines with scrolling levels of two tile layers tell of a frame, and what a view needs of their releases to
// draw it. Units: tiles of 16 x 16 pixels, pixels, and sixteenths of a pixel; all from the level's corner.
#pragma once

#include <bitset>
#include <tuple>
#include <utility>
#include <vector>

#include "games/engine/game_engine.h"
#include "games/formats/asset_stage.h"

struct ScrollList : DrawList {
    struct Sprite {
        int x = 0, y = 0;            // pixels, where the DOS game puts it
        int fine_x = 0, fine_y = 0;  // sixteenths, where it really is
        int chunk = 0;
        int layer = 0;  // 0 to 3. Those of layer 3 stand before all tiles
        int slot = -1;  // in the engine's table, and which of its users it is: what glides from frame to frame
        uint32_t generation = 0;
        bool white = false;  // its shape alone: it was hit
    };

    int x = 0, y = 0;            // pixels: the DOS screen's corner, as the DOS game shows it
    int fine_x = 0, fine_y = 0;  // sixteenths: where it really is
    int x_min = 0, x_max = 0;    // pixels: all that the screen can ever reach
    std::vector<int> walls;      // tile columns that the screen never crosses
    int map = 0;

    // The tiles around the screen, row by row.
    int column = 0, row = 0;  // of the first one
    int columns = 0, rows = 0;
    std::vector<int32_t> back, front;  // tile numbers. back: -1 outside the map; front: 0 for none

    std::vector<Sprite> sprites;  // later over earlier
    std::bitset<128> stepped;     // by slot: moved by whole steps, which nothing may smooth

    // The score box keeps its place on the screen, and the game draws its digits into its picture.
    int score_box = -1;  // slot; none: -1
    Bytes score_planes;  // its picture now: the mask, then four planes of colour bits. Empty: as in the release
    bool score_in_middle = false;  // of a wide view

    // Takes the tiles around the screen, which begins somewhere in (first_column, first_row). `tile(column, row)` gives
    // the back and the front tile of a place inside the map.
    template <class Tile>
    void take_tiles(int first_column, int first_row, int map_columns, int map_rows, Tile tile) {
        column = first_column - 1 - wide, row = first_row - 1;
        columns = 21 + 2 + 2 * wide, rows = 14 + 2;
        back.assign(size_t(columns * rows), -1);
        front.assign(back.size(), 0);
        for (int i = 0; i < columns * rows; ++i) {
            const int x = column + i % columns, y = row + i / columns;
            if (x >= 0 && y >= 0 && x < map_columns && y < map_rows)
                std::tie(back[size_t(i)], front[size_t(i)]) = std::pair<int, int>(tile(x, y));
        }
    }
};

// A release's pictures, and how a view treats its tiles. Nothing of it changes, and any thread may ask.
class ScrollPictures {
public:
    virtual ~ScrollPictures() = default;
    virtual const AssetStage &stage() const = 0;

    virtual int tile_count() const = 0;
    virtual int masked_tile_count() const = 0;
    virtual int first_sprite() const = 0;  // chunk
    virtual int sprite_count() const = 0;
    virtual ImageRecord tile(int number) const = 0;  // empty: it has none
    virtual ImageRecord masked_tile(int number) const = 0;
    virtual ImageRecord sprite(int chunk) const = 0;

    virtual bool covers_sprites(int masked_tile) const = 0;  // those of layers 0 to 2
    virtual int left_out(int /*map*/) const { return -1; }   // a back tile that the wide view shows as nothing
};
