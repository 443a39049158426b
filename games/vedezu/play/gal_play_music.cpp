// A level's song.
#include <algorithm>

#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// A level without a song of its own is played in silence.
void GalPlay::StartMusic(int level) {
    SD_MusicOff();
    sd_music = {};  // the end of a pause would go on with the last level's song
    const std::span<const int32_t> songs = vars.int_list("CK_LevelMusic");
    int song = -1;
    if (level == -1 && ck_currentEpisode_ep == EP_CK4)
        song = CK_INT("ck4_specialMusic", 5);
    else if (level >= 0 && size_t(level) < songs.size())
        song = songs[size_t(level)];
    else
        log_line(text_format("Level %d has no song in the episode's list", level));
    if (song < 0 || song >= data->aud.numSongs || sd_musicMode != smm_AdLib) return;

    const size_t chunk = size_t(data->aud.startMusic + song);
    if (chunk >= CA_audio.size() || !CA_audio[chunk]) cost(costs.musicload);
    {
        const Meanwhile goes_on_without(mm.fatal, false);
        CA_CacheAudioChunk(int(chunk));
    }
    mm.failed = false;
    if (chunk < CA_audio.size() && CA_audio[chunk]) SD_StartMusic(CA_audio[chunk]);
}

void GalPlay::StopMusic() {
    SD_MusicOff();
    const size_t first = data->aud.startMusic, end = std::min(CA_audio.size(), first + data->aud.numSongs);
    for (size_t chunk = first; chunk < end; ++chunk)
        if (CA_audio[chunk]) mm.set_purge({MemoryKey::AUDIO, int(chunk)}, 1);
}

}  // namespace vedezu
