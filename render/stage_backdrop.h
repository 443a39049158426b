// What the stage shows around the picture: a pattern of one of the game's own tiles in the game's colours, and a bevelled
// frame.
#pragma once

#include <vector>

#include "render/frame_view.h"

class StageBackdrop : public Backdrop {
public:
    using Cell = std::pair<int, int>;  // column and row, of 4 x 4 in the pattern
    static const std::vector<Cell> PATCH_CELLS, EVERY_CELL;

    // 256 colour numbers and the cells that show them; the others have the palette's first colour. Fewer: a plain field.
    StageBackdrop(ByteView tile, const std::vector<Cell> &cells);

    bool set_palette(const std::array<uint8_t, 48> &palette) override;
    void draw(Canvas &canvas, const StagePlace &place) override;

private:
    void paint(Canvas &canvas);
    void draw_frame(Canvas &canvas, const StagePlace &place) const;

    static constexpr int SIDE = 64;
    Texture pattern{SIDE, SIDE, Texture::R8};
    Shader repeated, copied;
    StagePlace painted_for;
    TexturePtr painted;
    bool fresh = false;  // `painted` has today's colours
};
