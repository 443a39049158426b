// What work costs Dere Zavazo in machine time, by kind. They decide how long levels load and when the game slows down,
// and all nothing will do.
#pragma once

#include <cstdint>
#include <string>

namespace dreams {

struct DrmCosts {
    int64_t mmscan = 0, mmmove = 0;     // memory: a block passed in a search, a paragraph moved
    int64_t grbyte = 0, grexp = 0;      // a picture read, by packed and by expanded byte
    int64_t sprchunk = 0, sprbyte = 0;  // a sprite, and each byte of its shifted copies
    int64_t audiobyte = 0;
    int64_t mapbyte = 0, mapword = 0;  // a level read, by packed byte and by word of its planes
    int64_t mapscan = 0;               // a tile of the world map looked at
    int64_t lzhbyte = 0;               // of the title picture
    int64_t vga = 0;                   // each access to the card
    int64_t pitphase = 0;              // the timer's first tick comes so much later
};

// From the program's file (data/dreams_costs.json): its "costs", and what "by_game" has in their place for this
// release, "vadadir" or "vadadir193". A missing file costs nothing, and the log says so.
DrmCosts read_costs(const std::string &path, const std::string &release);

}  // namespace dreams
