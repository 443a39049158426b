// The graphics archive.
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

int GalData::chunk_start(int /*chunk*/) const { return {}; }  // still to be written

int GalData::chunk_comp_length(int /*chunk*/) const { return {}; }  // still to be written

int GalData::chunk_exp_length(int /*chunk*/) const { return {}; }  // still to be written

Bytes GalData::chunk(int /*chunk*/, ErrorText /*error*/) const { return {}; }  // still to be written

}  // namespace vedezu
