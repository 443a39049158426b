// What the archives of a made-up Zuvu 4, 5 or 6 hold: pictures, letters, words that slide through the title and stars, each as
// one chunk.
#pragma once

#include "tests/releases/art.h"

Bytes planes_of(const Drawing &drawing, bool masked);  // the mask, if there is one, then the colours' four bits
Bytes font_chunk(const ArtBook &art, int height);
Bytes story_font(const ArtBook &art);
Bytes sliding_word(const ArtBook &art, const std::string &name, const std::string &word);
Bytes flying_stars();
