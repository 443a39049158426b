// Music for the AdLib written as text: instruments, then songs of up to eight voices that play together.
//
//   instrument flute 21 21 1C 00 F3 F4 35 47 00 00 06
//   song HILLS 112                      so many quarter notes a minute
//     flute:  o5 l8 c d e4. g16 r16 [ a g ]2 > c2
//     flute 2: o4 l4 c e g e            a second voice of the same instrument
//
// A voice may go on in a further line that begins with the same words. o is the octave, > and < one up and down, l the
// length of notes without one (4 is a quarter, 4. one and a half of that), r a rest, v the loudness from 0 to 15, + or #
// sharpens a note and - flattens it, & lets it go on in the next one of its pitch, [ ... ]3 plays three times, | means
// nothing. A song begins again when its longest voice ends.
//
// An instrument is eleven registers of the chip: for its two waves (the second is the one that one hears) how they sound,
// how quiet they are, how they begin and fade, how they stay and end, their shapes; last, how the first bends the second.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "tests/releases/sounds.h"

struct Song {
    std::string name;
    Bytes chunk;  // as the games have it
};
std::vector<Song> make_songs(const std::string &text, std::vector<std::string> &errors);

// The two forms of a sound effect in Zuvu 4-6.
Bytes speaker_chunk(const SpeakerSound &sound);
Bytes adlib_chunk(const SpeakerSound &sound);
