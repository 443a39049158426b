// Sounds for the PC speaker written as text: a name and priority, then what happens in ticks of 6.9 ms.
//
//   sound ZUVUJUMPSND 40
//     slide 200 900 14        from one pitch (Hz) to another in so many ticks
//     rest 2
//     tune 6 c4 e4 g4 -       notes of so many ticks each, "-" is a rest
//     noise 300 2000 10       a random pitch between the two each tick
#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/bytes.h"

struct SpeakerSound {
    int priority = 0;
    std::vector<uint16_t> steps;  // the timer's divisor for each tick, 0 for silence

    void tone(double hz);
};
std::map<std::string, SpeakerSound> read_sounds(const std::string &text, std::vector<std::string> &errors);
double pitch(const std::string &note);  // of "c4" to "b7", with "#" or "b" behind the letter; 0 for "-"

// The block of all sounds in the order of the names: its header, a table, the timer divisors.
Bytes make_sounds(const std::string &text, const std::vector<std::string> &names, std::vector<std::string> &errors);
