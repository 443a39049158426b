// What the archives of a made-up Zuvu 4, 5 or 6 or Dere Zavazo hold: pictures, letters, tiles and what they do, words
// that slide through the title, and stars.
#pragma once

#include "tests/releases/art.h"

Bytes planes_of(const Drawing &drawing, bool masked);  // the mask, if there is one, then the colours' four bits
void add_sprite_size(ByteWriter &table, const SpriteArt &sprite);
Bytes small_tiles(const ArtBook &art, int first, int count, bool masked);  // letters of its font as tiles of 8 x 8

// The tiles of the layer behind or before Zuvu by number; those that nobody drew are empty, but for the first.
std::vector<Drawing> tile_pictures(const ArtBook &art, bool back);
Bytes tile_information(const ArtBook &art, size_t back_tiles, size_t tiles);  // a byte a tile, table after table
Bytes font_chunk(const ArtBook &art, int height, int above = 0);              // with so many empty rows above
Bytes story_font(const ArtBook &art);
Bytes sliding_word(const ArtBook &art, const std::string &name, const std::string &word);
Bytes flying_stars();
