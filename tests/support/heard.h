// What came out of the synthesis: as a file to listen to, and how strongly a tone sounds in it.
#pragma once

#include <cmath>
#include <string>
#include <vector>

#include "base/files.h"
#include "base/folders.h"
#include "platform/sound.h"

// Into the folder that TEST_TMPDIR names, for whoever wants to listen.
inline bool write_wav(const std::string &name, const std::vector<StereoFrame> &frames) {
    const std::string folder = environment("TEST_TMPDIR");
    if (folder.empty()) return true;
    ByteWriter out;
    const uint32_t size = uint32_t(frames.size() * 4);
    out.text("RIFF"), out.u32(36 + size), out.text("WAVEfmt "), out.u32(16), out.u16(1), out.u16(2);
    out.u32(SOUND_RATE), out.u32(SOUND_RATE * 4), out.u16(4), out.u16(16), out.text("data"), out.u32(size);
    for (const StereoFrame &frame : frames)
        for (const float value : {frame.left, frame.right}) out.u16(uint16_t(int16_t(std::lround(value * 32767))));
    return write_file(join_path(folder, name), out.data);
}

// Between two moments in seconds. Tones that are further apart than 2 / (to - from) Hz don't mix.
inline double strength(const std::vector<StereoFrame> &frames, double from, double to, double hz) {
    const size_t first = size_t(from * SOUND_RATE), last = std::min(size_t(to * SOUND_RATE), frames.size());
    const double turn = 2 * 3.14159265358979 / double(last - first);
    double re = 0, im = 0;
    for (size_t i = first; i < last; ++i) {
        const double at = double(i - first), value = double(frames[i].left) * (1 - std::cos(turn * at));
        const double phase = turn * at * hz * (to - from);
        re += value * std::cos(phase), im += value * std::sin(phase);
    }
    return std::hypot(re, im) / double(last - first);
}
