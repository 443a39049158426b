// The PC speaker: one step of the current sound on every timer tick. The same ticks are the game's clock.
#include "games/doruvidez/doru_lib.h"

namespace doru {

// Plays one sound at a time, a divisor for each timer tick. PlaySound only records what to play;
// UpdateSPKR, which StartupSound installs as the timer handler, does the port writes and counts
// timecount. SndPtr holds the sound's number in its high word and the next step in its low word,
// and 0 means silence, which is why sound 0 is refused.
void DoruLib::speaker_off(int bits) { vm->out8(0x61, vm->in8(0x61) & ~bits); }

void DoruLib::StartupSound() {
    if (!speaker.SPKactive) {
        StopSound();
        speaker.intcount = 8;
        vm->int8 = [this] { UpdateSPKR(); };
        vm->out8(0x43, 0x36);
        vm->out8(0x40, 0x00);  // 8192 counts: 145.652 ticks a second
        vm->out8(0x40, 0x20);
        speaker.SPKactive = true;
    }
    soundmode = 1;
}

void DoruLib::ShutdownSound() {
    // A count of 0 means 65536 to the timer chip, which brings back the usual 18.2 ticks a second.
    vm->out8(0x43, 0x36);
    vm->out8(0x40, 0);
    vm->out8(0x40, 0);
    if (!speaker.SPKactive) return;
    vm->int8 = nullptr;
    speaker.SPKactive = false;
    speaker_off(2);
}

void DoruLib::PlaySound(int number) {
    if (number <= 0 || size_t(number) >= data->sounds.size()) return;
    const int priority = data->sounds[number].priority;
    // A sound of equal priority replaces the current one; a lower one is dropped.
    if (priority < speaker.SndPriority) return;
    speaker.SndPriority = priority;
    speaker.SndPtr = uint32_t(number) << 16;
    if (soundmode != 0) vm->effect(number);
}

void DoruLib::StopSound() {
    speaker.SndPtr = 0;
    speaker.SndPriority = 0;
    speaker_off(2);
}

void DoruLib::PauseSound() {
    // There is one place to keep a paused sound, so a second pause overwrites the first.
    speaker.pausesndptr = speaker.SndPtr, speaker.pausepriority = speaker.SndPriority,
    speaker.pauseintcount = speaker.intcount;
    StopSound();
}

void DoruLib::ContinueSound() {
    speaker.SndPtr = speaker.pausesndptr, speaker.SndPriority = speaker.pausepriority,
    speaker.intcount = speaker.pauseintcount;
}

void DoruLib::WaitEndSound() {
    UpdateSPKR();
    while (speaker.SndPtr != 0) poll();
}

void DoruLib::UpdateSPKR() {
    ++timecount;
    if (--speaker.intcount <= 0) speaker.intcount = 8;
    if (speaker.SndPtr == 0) return speaker_off(3);
    const std::vector<uint16_t> &divisors = data->sounds[speaker.SndPtr >> 16].divisors;
    const size_t step = speaker.SndPtr++ & 0xFFFF;
    // A list that runs out ends the sound just as the end mark 0xFFFF does.
    const uint16_t divisor = step < divisors.size() ? divisors[step] : 0xFFFF;
    if (divisor == 0xFFFF) return StopSound();
    // A rest or a muted speaker is silent, but the step has already moved on, so the sound keeps
    // its length.
    if (divisor == 0 || !(soundmode & 255)) return speaker_off(3);
    vm->out8(0x43, 0xB6);
    vm->out8(0x42, divisor & 255);
    vm->out8(0x42, divisor >> 8);
    vm->out8(0x61, vm->in8(0x61) | 3);
}

}  // namespace doru
