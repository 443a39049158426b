// Sounds and songs.
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

int GalData::audio_comp_length(int /*chunk*/) const { return {}; }  // still to be written

Bytes GalData::audio_chunk(int /*chunk*/, ErrorText /*error*/) const { return {}; }  // still to be written

}  // namespace vedezu
