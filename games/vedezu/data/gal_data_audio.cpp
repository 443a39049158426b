// Sounds and songs.
#include "base/text.h"
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

int GalData::audio_comp_length(int chunk) const { return sounds.stored_length(chunk); }

// A failed expansion still returns whatever `expand` gave, so the error has to be looked at, not
// the size.
Bytes GalData::audio_chunk(int chunk, ErrorText why) const {
    if (sounds.start(chunk) < 0) {
        ::fail(why, text_format("AUDIO: no chunk %d", chunk));
        return {};
    }
    // Returned before `why` is touched, so that a caller can tell an empty chunk from a failed
    // one.
    if (sounds.stored_length(chunk) <= ChunkArchive::FIELD) return {};  // nothing but a length
    std::string reason;
    Bytes bytes = sounds.expand(chunk, &reason);
    if (!reason.empty()) ::fail(why, text_format("AUDIO: chunk %d: %s", chunk, reason));
    return bytes;
}

}  // namespace vedezu
