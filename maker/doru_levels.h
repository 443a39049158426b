// The level files of Zuvu 1-3.
#pragma once

#include <optional>
#include <string>

#include "maker/zuvu_level.h"

namespace DoruLevels {

std::optional<ZuvuLevel> read(ByteView bytes, const std::string &label, int number = -1, ErrorText error = nullptr);
Bytes write(const ZuvuLevel &level, ErrorText error = nullptr);   // empty: it can't be
std::string file_name(int number, const std::string &extension);  // "LEVEL05.CK1"

}  // namespace DoruLevels
