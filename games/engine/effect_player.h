// The sound effects of Zuvu 4-6 and Dere Zavazo. One plays at a time, on the PC's speaker or on channel 0 of the AdLib.
//
// An effect is a chunk of the game's audio archive: in 32 bits its number of steps, in 16 bits how important it is, then for
// the AdLib an instrument and an octave; last a byte for each step, its tone. Words are little-endian.
#pragma once

#include <array>
#include <memory>

#include "base/files.h"
#include "sim/dos_machine.h"

class EffectPlayer {
public:
    enum Device : uint8_t { NONE, SPEAKER, ADLIB };
    static constexpr int STEPS_PER_SECOND = 140;

    // Starts an effect, unless a more important one plays. False, and `error` says why: it makes no sound.
    bool play(DosMachine &vm, Device on, int effect, std::shared_ptr<const Bytes> chunk, bool quiet = false,
              ErrorText error = nullptr);
    void step(DosMachine &vm);  // from the timer's interrupt
    void stop(DosMachine &vm);
    int playing() const { return number; }  // 0: none

    // What a chunk for the AdLib says.
    struct Write {
        uint8_t reg = 0, value = 0;
    };
    static constexpr size_t ADLIB_TONES = 23;          // where they begin
    static constexpr uint8_t TONE = 0xA0, KEY = 0xB0;  // registers: a tone's low 8 bits; key on and octave, or 0
    static std::array<Write, 10> instrument(ByteView chunk);
    static uint8_t key_on(ByteView chunk) { return uint8_t((chunk[22] & 7) << 2 | 0x20); }

private:
    Device device = NONE;  // that it plays on
    int number = 0, importance = 0;
    std::shared_ptr<const Bytes> sound;
    size_t at = 0, end = 0;  // in the chunk: the next step's tone
    uint8_t last_tone = 0;   // on the speaker, which is only told of changes
};
