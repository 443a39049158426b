// Effects come into the cache: those for the speaker, or those for the AdLib.
#include "base/log.h"
#include "games/dreams/core/drm_ca.h"

namespace dreams {

// Keeps the effects of the current sound mode in the cache. The speaker's NUMSOUNDS chunks come
// first and the AdLib's follow. CA_LoadAllSounds first marks the chunks of the mode loaded last as
// purgeable, then CA_CacheAudioChunk loads each one of the new mode, or sets its purge level back
// to 0 if it is still there.
static int first_chunk(int sound_mode) { return sound_mode == SoundModes::sdm_AdLib ? NUMSOUNDS : 0; }

int DrmCA::_sound_chunk(int sound) const { return first_chunk(sd_soundMode) + sound; }

void DrmCA::CA_CacheAudioChunk(int chunk) {
    // The cast turns a negative chunk into a huge number, so one test refuses both ends.
    if (size_t(chunk) >= CA_audio.size()) return;
    if (CA_audio[size_t(chunk)]) return mm.set_purge({MemoryKey::AUDIO, chunk}, 0);
    std::string why;
    auto bytes = std::make_shared<const Bytes>(data->audio_chunk(chunk, &why));
    if (!why.empty()) return log_line(why);  // it stays silent
    const int size = int(bytes->size());
    const bool large = _take_big_buffer(size + 4);
    mm.get({MemoryKey::AUDIO, chunk}, size);
    CA_audio[size_t(chunk)] = std::move(bytes);
    cost(costs.audiobyte, size);
    if (large) mm.free({MemoryKey::BIG_BUFFER});
}

void DrmCA::CA_LoadAllSounds() {
    if (oldsoundmode != sdm_Off)
        for (int chunk = first_chunk(oldsoundmode), end = chunk + NUMSOUNDS; chunk < end; ++chunk)
            if (size_t(chunk) < CA_audio.size() && CA_audio[size_t(chunk)]) mm.set_purge({MemoryKey::AUDIO, chunk}, 3);
    // oldsoundmode stays as it was, so the next call marks the same chunks again.
    if (sd_soundMode == sdm_Off) return;
    for (int sound = 0; sound < NUMSOUNDS; ++sound) CA_CacheAudioChunk(_sound_chunk(sound));
    oldsoundmode = sd_soundMode;
}

}  // namespace dreams
