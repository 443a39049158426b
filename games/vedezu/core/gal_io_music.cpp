// Songs, on channels 1 to 8 of the AdLib: each begins anew when it has ended.
//
// A song is a chunk with its size in 16 bits, then events of 4 bytes: a register, its value, and how many steps later the
// next event comes.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::SD_StartMusic(std::shared_ptr<const Bytes> chunk) {
    SD_MusicOff();
    if (sd_musicMode != smm_AdLib || !chunk || chunk->size() < 2) return;
    const size_t size = std::min<size_t>(word_at(*chunk, 0), chunk->size() - 2) & ~size_t(3);
    sd_music = {.chunk = std::move(chunk), .size = uint32_t(size), .started = !in_Paused};
}

void GalIO::SD_MusicOff() {
    sd_music.started = false;
    if (sd_musicMode != smm_AdLib) return;
    constexpr int RHYTHM = 0xBD;
    vm->adlib(RHYTHM, 0);
    for (int channel = 1; channel <= 8; ++channel) vm->adlib(EffectPlayer::KEY + channel, 0);
}

void GalIO::SD_AL_MusicService() {
    Music &song = sd_music;
    if (!song.started) return;
    while (song.index < song.size && song.next_event <= song.time) {
        const uint8_t *event = &(*song.chunk)[2 + song.index];
        vm->adlib(event[0], event[1]);
        song.next_event += uint32_t(event[2] | event[3] << 8);
        song.index += 4;
    }
    ++song.time;
    if (song.index >= song.size) song.index = song.time = song.next_event = 0;
}

}  // namespace vedezu
