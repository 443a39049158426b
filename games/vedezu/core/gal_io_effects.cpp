// Sound effects, on the PC's speaker or on channel 0 of the AdLib.
#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

// Starts effects on the device of the current sound mode and waits for their end. A sound's number
// becomes a chunk number by adding where that mode's effects start.
int GalIO::_sound_chunk(int sound) const {
    return sound + (sd_soundMode == sdm_AdLib ? data->aud.startAdlibSounds : data->aud.startPCSounds);
}

void GalIO::SD_PlaySound(int sound) {
    if (sd_soundMode == sdm_Off) return;
    const int number = _sound_chunk(sound);
    // A negative number turns huge as size_t and so finds no chunk either.
    const auto chunk = size_t(number) < CA_audio.size() ? CA_audio[size_t(number)] : nullptr;
    const auto device = sd_soundMode == sdm_AdLib ? EffectPlayer::ADLIB : EffectPlayer::SPEAKER;
    std::string error;
    if (sd_effect.play(*vm, device, sound, chunk, sd_quietAdlibSfx, &error)) return;
    // The set lets each chunk number be logged just once.
    if (sd_silent.insert(number).second) log_line(text_format("Sound %d stays silent: %s", sound, error));
}

void GalIO::SD_WaitSoundDone() {
    while (SD_SoundPlaying()) SD_WaitTick();
}

std::optional<MemoryKey> GalIO::_sound_in_memory() const {
    // Sound 0 stands for silence here.
    if (!SD_SoundPlaying()) return {};
    return MemoryKey{MemoryKey::AUDIO, _sound_chunk(SD_SoundPlaying())};
}

}  // namespace vedezu
