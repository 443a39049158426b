// Sounds and songs come into the cache.
#include "base/log.h"
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

// Brings audio chunks from the release's data into CA_audio and books their room in the DOS memory
// model. CA_LoadAllSounds does so for a whole sound mode, releasing the former mode's effects
// first.
void GalIO::CA_CacheAudioChunk(int chunk) {
    CA_audio.resize(std::max(CA_audio.size(), size_t(data->num_audio_chunks())));
    if (chunk < 0 || size_t(chunk) >= CA_audio.size()) return;
    const MemoryKey key{MemoryKey::AUDIO, chunk}, transfer{MemoryKey::BIG_BUFFER};
    if (CA_audio[size_t(chunk)]) return mm.set_purge(key, 0);

    std::string error;
    Bytes bytes = data->audio_chunk(chunk, &error);
    if (!error.empty()) log_line("Vedezu: " + error);
    if (bytes.empty()) return;

    const int64_t size = int64_t(bytes.size()), stored = data->audio_comp_length(chunk);
    const bool large = stored > MM_BUFFERSIZE;
    // The stored bytes pass through a big buffer, locked so that making room for the chunk can't
    // throw it out.
    if (large) {
        if (!mm.get(transfer, stored)) return;
        mm.set_locked(transfer, true);
    }
    if (mm.get(key, size)) {
        CA_audio[size_t(chunk)] = std::make_shared<const Bytes>(std::move(bytes));
        cost(costs.audiobyte, size);
    }
    if (large) mm.free(transfer);
}

void GalIO::CA_LoadAllSounds() {
    const auto first = [this](int mode) {
        return mode == sdm_PC ? data->aud.startPCSounds : data->aud.startAdlibSounds;
    };
    const int count = data->aud.numSounds;
    // Purge level 1 lets these go. If the mode hasn't changed, the calls below set them back to 0.
    // With sound off, ca_oldSoundMode keeps the mode whose effects may still be there.
    if (ca_oldSoundMode != sdm_Off)
        for (int chunk = first(ca_oldSoundMode), end = chunk + count; chunk < end; ++chunk)
            if (size_t(chunk) < CA_audio.size() && CA_audio[size_t(chunk)]) mm.set_purge({MemoryKey::AUDIO, chunk}, 1);
    if (sd_soundMode == sdm_Off) return;
    for (int i = 0; i < count; ++i) CA_CacheAudioChunk(first(sd_soundMode) + i);
    ca_oldSoundMode = sd_soundMode;
}

}  // namespace vedezu
