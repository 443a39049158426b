// Not written yet.
#include "games/doruvidez/doru_data.h"

std::optional<DoruData::Level> DoruData::load_level(int) { return {}; }
Bytes DoruData::load_picture_file(const std::string &) { return {}; }
std::vector<int> DoruData::level_numbers() const { return {}; }
std::string DoruData::level_name(int, const std::string &) { return {}; }
