// The box in the corner of Zuvu 4-6 and Dere Zavazo that tells score, lives and what can be thrown: one sprite, into whose
// picture its numbers are written.
#pragma once

#include "games/formats/chunk_archive.h"

class ScoreBox {
public:
    ScoreBox(ShiftedSprite &picture, const SpriteInfo &size, ByteView tiles)
        : picture(picture), size(size), tiles(tiles) {}

    // One of the tiles of 8 x 8 pixels, at a column of 8 pixels and a row of one. What lies outside is left out.
    void draw(int tile, int column, int row);
    struct Digits {
        int blank, zero;  // tiles
    };
    // Flush right; a longer number goes on to the right.
    void write(int value, int column, int row, int cells, Digits digits);
    void shift_again();  // the copies for places between two bytes follow the picture

private:
    ShiftedSprite &picture;
    const SpriteInfo &size;
    const ByteView tiles;
};
