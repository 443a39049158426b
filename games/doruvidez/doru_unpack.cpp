// Not written yet.
#include "games/doruvidez/doru_data.h"

Bytes DoruData::lzw_expand(ByteView, const std::string &) { return {}; }
Bytes DoruData::rlew_expand(ByteView, const std::string &) { return {}; }
Bytes DoruData::rle_expand(ByteView, const std::string &) { return {}; }
Bytes DoruData::unplane(ByteView, size_t, size_t, int, int) { return {}; }
