// Where the picture of a game lies in the window, and how wide a view may be.
#pragma once

#include "render/frame_view.h"

struct StageLayout {
    static constexpr int WIDE_MAX = 448;  // game pixels
    static constexpr int FRAME = 10;      // the backdrop's frame around the picture, in game pixels

    static float pixel_width(bool square_pixels) { return square_pixels ? 1 : 4.0f / 3 * 200 / 320; }

    // Game pixels that a view as high as the area can show, at least the 320 of the game's own screen.
    static int wide_width(const Rect &area, bool square_pixels);
    // Columns of tiles that the game must draw beyond its screen for such a width.
    static int wide_tiles(int width) { return width > 320 ? (width - 320 + 15) / 16 : 0; }

    // The full height, no frame. A picture that knows fewer columns of tiles is narrower.
    static StagePlace wide(const Rect &area, bool square_pixels, int known_tiles = WIDE_MAX);
    static StagePlace framed(const Rect &area, bool square_pixels);  // 320 x 200 with the backdrop's frame around it
};
