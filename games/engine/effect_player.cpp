/*
 * Plays an effect one tone byte per timer step, on the speaker or the AdLib. play() checks the
 * chunk and sets the AdLib's instrument, but the first tone sounds only with the next step().
 * After the last byte step() calls stop(), which silences the device and resets the whole object,
 * so that an effect of any importance may follow.
 */
#include "games/engine/effect_player.h"

static constexpr size_t SPEAKER_TONES = 6;

static void set_speaker(DosMachine &vm, uint8_t tone) {
    if (tone == 0) return vm.out8(0x61, vm.in8(0x61) & 0xFC);
    // The timer chip divides its clock by this, so a higher tone byte sounds lower. Tone 20 gives
    // 1200, about 994 Hz, sent as 176 and then 4; even 255 gives 15300, which fits the 16 bits.
    const int divisor = tone * 60;
    vm.out8(0x43, 0xB6);
    vm.out8(0x42, divisor & 255);
    vm.out8(0x42, divisor >> 8);
    vm.out8(0x61, vm.in8(0x61) | 3);
}

std::array<EffectPlayer::Write, 10> EffectPlayer::instrument(ByteView chunk) {
    static constexpr uint8_t REGISTERS[10] = {0x20, 0x23, 0x40, 0x43, 0x60, 0x63, 0x80, 0x83, 0xE0, 0xE3};
    std::array<Write, 10> writes;
    // Reads bytes 6 to 15, so the chunk must have at least 16; play() has made sure of more.
    for (size_t i = 0; i < writes.size(); ++i) writes[i] = {REGISTERS[i], chunk[6 + i]};
    return writes;
}

// The carrier's level holds its loudness upside down, in 6 bits: three quarters of it stay. 8-bit sums, as ever.
static uint8_t quieter(uint8_t level) {
    // The loudest level, 0, has loudness 63: 31 + 15 = 46 stay, which is level 17.
    const uint8_t loudness = uint8_t(63 - level);
    return uint8_t(63 - uint8_t((loudness >> 1) + (loudness >> 2)));
}

bool EffectPlayer::play(DosMachine &vm, Device on, int effect, std::shared_ptr<const Bytes> chunk, bool quiet,
                        ErrorText error) {
    const size_t first = on == ADLIB ? ADLIB_TONES : SPEAKER_TONES;
    if (!chunk) return fail(error, "it isn't loaded");
    if (chunk->size() <= first || long_at(*chunk, 0) == 0) return fail(error, "it has no length");
    if (on == ADLIB && !(*chunk)[12] && !(*chunk)[13]) return fail(error, "its instrument never ends");
    const int important = word_at(*chunk, 4);
    // An effect of equal importance replaces the one that plays. A lesser one is dropped, which
    // counts as success.
    if (important < importance) return true;

    if (on == ADLIB) {
        vm.adlib(KEY, 0);
        for (Write write : instrument(*chunk)) {
            if (write.reg == 0x43 && quiet) write.value = quieter(write.value);
            vm.adlib(write.reg, write.value);
        }
    }
    // The stated length may exceed the bytes present, so the shorter counts. It is at least 1
    // after the checks above, as step() reads before it compares with `end`.
    const size_t tones = std::min<size_t>(long_at(*chunk, 0), chunk->size() - first);
    device = on, number = effect, importance = important, sound = std::move(chunk);
    at = first, end = first + tones;
    last_tone = 255;  // so an effect that begins with this tone leaves the speaker as it is
    return true;
}

void EffectPlayer::step(DosMachine &vm) {
    if (device == NONE) return;
    const uint8_t tone = (*sound)[at++];
    if (device == ADLIB) {
        if (tone) vm.adlib(TONE, tone);
        vm.adlib(KEY, tone ? key_on(*sound) : 0);
    } else if (tone != last_tone) {
        set_speaker(vm, last_tone = tone);
    }
    if (at == end) stop(vm);
}

// With nothing playing, no port is written. The reset also lets go of the chunk.
void EffectPlayer::stop(DosMachine &vm) {
    if (device == SPEAKER) set_speaker(vm, 0);
    if (device == ADLIB) vm.adlib(KEY, 0);
    *this = {};
}
