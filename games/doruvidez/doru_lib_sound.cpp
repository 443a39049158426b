// The PC speaker: one step of the current sound on every timer tick. The same ticks are the game's clock.
#include "games/doruvidez/doru_lib.h"

namespace doru {

void DoruLib::speaker_off(int bits) { vm->out8(0x61, vm->in8(0x61) & ~bits); }

void DoruLib::StartupSound() {
    if (!SPKactive) {
        StopSound();
        intcount = 8;
        vm->int8 = [this] { UpdateSPKR(); };
        vm->out8(0x43, 0x36);
        vm->out8(0x40, 0x00);  // 8192 counts: 145.652 ticks a second
        vm->out8(0x40, 0x20);
        SPKactive = true;
    }
    soundmode = 1;
}

void DoruLib::ShutdownSound() {
    vm->out8(0x43, 0x36);
    vm->out8(0x40, 0);
    vm->out8(0x40, 0);
    if (!SPKactive) return;
    vm->int8 = nullptr;
    SPKactive = false;
    speaker_off(2);
}

void DoruLib::PlaySound(int number) {
    if (number <= 0 || size_t(number) >= data->sounds.size()) return;
    const int priority = data->sounds[number].priority;
    if (priority < SndPriority) return;
    SndPriority = priority;
    SndPtr = uint32_t(number) << 16;
    if (soundmode != 0) vm->effect(number);
}

void DoruLib::StopSound() {
    SndPtr = 0;
    SndPriority = 0;
    speaker_off(2);
}

void DoruLib::PauseSound() {
    pausesndptr = SndPtr, pausepriority = SndPriority, pauseintcount = intcount;
    StopSound();
}

void DoruLib::ContinueSound() { SndPtr = pausesndptr, SndPriority = pausepriority, intcount = pauseintcount; }

void DoruLib::WaitEndSound() {
    UpdateSPKR();
    while (SndPtr != 0) poll();
}

void DoruLib::UpdateSPKR() {
    ++timecount;
    if (--intcount <= 0) intcount = 8;
    if (SndPtr == 0) return speaker_off(3);
    const std::vector<uint16_t> &divisors = data->sounds[SndPtr >> 16].divisors;
    const size_t step = SndPtr++ & 0xFFFF;
    const uint16_t divisor = step < divisors.size() ? divisors[step] : 0xFFFF;
    if (divisor == 0xFFFF) return StopSound();
    if (divisor == 0 || !(soundmode & 255)) return speaker_off(3);
    vm->out8(0x43, 0xB6);
    vm->out8(0x42, divisor & 255);
    vm->out8(0x42, divisor >> 8);
    vm->out8(0x61, vm->in8(0x61) | 3);
}

}  // namespace doru
