/*
 * Numbers become 8 x 8 tiles in the colour planes of the unshifted picture, and the mask stays as
 * it is. Call shift_again() after the last draw() or write(), since these leave the shifted copies
 * as they were.
 */
#include "games/engine/score_box.h"

#include <algorithm>
#include <charconv>

static constexpr int PLANES = 5;  // the mask, then four of colours

void ScoreBox::draw(int tile, int column, int row) {
    const size_t from = size_t(tile) * 32, plane_size = size_t(size.width) * size.height;
    // A tile has 32 bytes, 8 for each plane, so tile 3 begins at byte 96.
    if (tile < 0 || column >= size.width || from + 32 > tiles.size() || picture.data.size() < PLANES * plane_size)
        return;
    for (int y = 0; y < std::min(8, size.height - row); ++y)
        for (size_t plane = 0; plane < 4; ++plane)
            picture.data[(1 + plane) * plane_size + size_t((row + y) * size.width + column)] =
                tiles[from + plane * 8 + size_t(y)];
}

void ScoreBox::write(int value, int column, int row, int cells, Digits digits) {
    char text[12];
    const auto length = int(std::to_chars(text, std::end(text), value).ptr - text);
    // 42 in four cells draws two blanks first, which also wipe a longer number.
    for (int blank = length; blank < cells; ++blank) draw(digits.blank, column++, row);
    for (int i = 0; i < length; ++i) draw(digits.zero + text[i] - '0', column++, row);
}

void ScoreBox::shift_again() {
    // Shifted rows are a byte wider, for the bits pushed out on the right.
    const int plane_size = size.width * size.height, shifted_size = (size.width + 1) * size.height;
    for (size_t place = 1; place < picture.start.size(); ++place) {
        if (picture.start[place] == picture.start[place - 1]) continue;  // it has none of its own
        for (int plane = 0; plane < PLANES; ++plane)
            shift_plane(&picture.data[size_t(plane * plane_size)], size.width, size.height, int(place) * 2,
                        plane == 0 ? 255 : 0, &picture.data[size_t(picture.start[place] + plane * shifted_size)]);
    }
}
