/*
 * Turns frames of one rate into frames of another with a table of filter weights that the
 * constructor computes once. A caller asks needed() about a number of frames, adds that many, then
 * has make() fill the same number. What is left in waiting and the fraction in position carry
 * over, so that rounds join without a seam.
 */
#include "platform/resampler.h"

#include <algorithm>
#include <cmath>
#include <numbers>

Resampler::Resampler(double from, double to) : step(from / to), position(TAPS / 2 - 1), weights((PHASES + 1) * TAPS) {
    // From 49716 to 44100 this is 0.887 * 0.94 = 0.834; to a higher rate it stays 0.94.
    const double cutoff = std::min(1.0, to / from) * 0.94;  // of half the old rate: room for the filter's slope
    for (int phase = 0; phase <= PHASES; ++phase) {
        float *row = &weights[size_t(phase) * TAPS], sum = 0;
        for (int tap = 0; tap < TAPS; ++tap) {
            const double x = tap - (TAPS / 2 - 1) - double(phase) / PHASES, angle = std::numbers::pi * x;
            const double sinc = std::abs(x) < 1e-9 ? cutoff : std::sin(angle * cutoff) / angle;
            const double around = std::clamp(angle * 2 / TAPS, -std::numbers::pi, std::numbers::pi);
            row[tap] = float(sinc * (0.42 + 0.5 * std::cos(around) + 0.08 * std::cos(2 * around)));
            sum += row[tap];
        }
        // Each row sums to 1, so a steady level comes out equally loud at every phase.
        for (int tap = 0; tap < TAPS; ++tap) row[tap] /= sum;
    }
    waiting.resize(TAPS / 2 - 1);  // silence before the first frame
}

// From 49716 to 48000, the first 1024 frames need 1072: the last one lies at 1070.57 and reads up
// to index 1082, and 11 silent ones are waiting already.
int Resampler::needed(int frames) const {
    if (frames <= 0) return 0;
    const double last = position + step * (frames - 1);
    return std::max(0, int(last) + TAPS / 2 + 1 - int(waiting.size()));
}

void Resampler::make(std::span<StereoFrame> out) {
    for (StereoFrame &frame : out) {
        const int whole = int(position), first = whole - (TAPS / 2 - 1);
        const double phase = (position - whole) * PHASES;  // as a float it could round up to the end
        const float between = float(phase - std::floor(phase));
        const float *row = &weights[size_t(phase) * TAPS];
        for (int tap = 0; tap < TAPS; ++tap) {
            const float weight = row[tap] + (row[tap + TAPS] - row[tap]) * between;
            frame.left += waiting[first + tap].left * weight;
            frame.right += waiting[first + tap].right * weight;
        }
        position += step;
    }
    // The 11 frames before position stay, as the next call's first sum still reads them.
    const int done = std::max(0, std::min(int(position) - (TAPS / 2 - 1), int(waiting.size())));
    waiting.erase(waiting.begin(), waiting.begin() + done);
    position -= done;
}
