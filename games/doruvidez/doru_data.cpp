// Not written yet.
#include "games/doruvidez/doru_data.h"

bool DoruData::load_game(const ReleaseFiles &, const std::string &) { return {}; }
Bytes DoruData::_read(const std::string &) { return {}; }
bool DoruData::load_graphics() { return {}; }
bool DoruData::load_latch(ByteView) { return {}; }
bool DoruData::load_sprites(ByteView) { return {}; }
void DoruData::filter_sprites() {}
bool DoruData::load_sounds() { return {}; }
bool DoruData::load_texts() { return {}; }
Bytes DoruData::linked(const std::string &, bool) { return {}; }
bool DoruData::fail(const std::string &) { return {}; }
