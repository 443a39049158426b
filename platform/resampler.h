// Changes the rate of sound: each frame is a weighted sum of its neighbours (a windowed sinc), so that high tones
// neither vanish nor come back as others.
#pragma once

#include <span>
#include <vector>

#include "platform/sound.h"

class Resampler {
public:
    Resampler(double from, double to);

    int needed(int frames) const;  // how many more frames must be added before so many can be made
    void add(StereoFrame frame) { waiting.push_back(frame); }
    void make(std::span<StereoFrame> out);  // adds to what is in `out`

private:
    static constexpr int TAPS = 24, PHASES = 256;

    double step, position;             // in frames of the old rate; position counts from the first one waiting
    std::vector<float> weights;        // (PHASES + 1) x TAPS
    std::vector<StereoFrame> waiting;  // those still needed
};
