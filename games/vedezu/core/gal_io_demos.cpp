// Demos: controls that were recorded, frame by frame.
//
// They are pairs of bytes: for how many frames, and what was held: bits 0-1 up, none or down, bits 2-3 left, none or right,
// bit 4 jump, bit 5 pogo. Both together fire.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

bool GalIO::IN_DemoStartRecording(int bufferSize) {
    if (bufferSize <= 0) return false;
    in_demoBuf.assign(size_t(bufferSize), 0);
    in_demoPtr = 0, in_demoBytes = bufferSize & ~1;
    in_demoState = IN_Demo_Record;
    return true;
}

void GalIO::IN_DemoStartPlaying(ByteView pairs) {
    in_demoBuf.assign(pairs.begin(), pairs.end());
    in_demoPtr = 0, in_demoBytes = int(pairs.size()) & ~1;
    in_demoState = in_demoBytes ? IN_Demo_Playback : IN_Demo_PlayDone;
}

void GalIO::IN_DemoStopPlaying() {
    // From here on in_demoPtr counts the bytes that were recorded. A single frame counts as nothing.
    if (in_demoState == IN_Demo_Record && in_demoPtr) in_demoPtr += 2;
    in_demoState = IN_Demo_Off;
}

void GalIO::IN_DemoFreeBuffer() { in_demoBuf = {}; }

void GalIO::IN_DemoSaveToFile(const std::string &fileName, int mapNumber) {
    const size_t size = std::min(size_t(in_demoPtr), in_demoBuf.size());
    ByteWriter file;
    file.u16(uint16_t(mapNumber));
    file.u16(uint16_t(size));
    file.bytes(ByteView(in_demoBuf).first(size));
    in_savedDemos[fileName] = file.data;
}

// A pair that says 0 frames lasts 256.
void GalIO::_play_demo_frame(IN_ControlFrame &frame) {
    uint8_t &frames = in_demoBuf[size_t(in_demoPtr)];
    const int held = in_demoBuf[size_t(in_demoPtr) + 1];
    // Damaged data may hold 3, which is no direction.
    frame.yDirection = int16_t(std::min((held & 3) - 1, 1));
    frame.xDirection = int16_t(std::min((held >> 2 & 3) - 1, 1));
    frame.jump = held & 16, frame.pogo = held & 32;
    if (--frames) return;
    in_demoPtr += 2;
    if (in_demoPtr >= in_demoBytes) in_demoState = IN_Demo_PlayDone;
}

// The first frame always has a pair of its own. The record grows as long as a word, as the file has it, can tell its length;
// what comes later is left out.
void GalIO::_record_demo_frame(const IN_ControlFrame &frame) {
    constexpr int LONGEST = 0xFFFE;
    if (in_demoPtr >= LONGEST) return;
    const auto held = uint8_t((frame.yDirection + 1) | (frame.xDirection + 1) << 2 | frame.jump << 4 | frame.pogo << 5);
    if (in_demoPtr && in_demoBuf[size_t(in_demoPtr) + 1] == held && in_demoBuf[size_t(in_demoPtr)] < 254) {
        ++in_demoBuf[size_t(in_demoPtr)];
        return;
    }
    if (in_demoPtr || in_demoBuf[0]) in_demoPtr += 2;
    if (in_demoPtr >= LONGEST) return;
    if (in_demoPtr >= in_demoBytes) in_demoBuf.resize(size_t(in_demoBytes = in_demoPtr + 2));
    in_demoBuf[size_t(in_demoPtr)] = 1;
    in_demoBuf[size_t(in_demoPtr) + 1] = held;
}

}  // namespace vedezu
