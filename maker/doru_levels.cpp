#include "maker/doru_levels.h"

#include "base/not_ported.h"

namespace DoruLevels {

std::optional<ZuvuLevel> read(ByteView /*bytes*/, const std::string & /*label*/, int /*number*/, ErrorText /*error*/) {
    not_ported("DoruLevels::read");
    return {};
}

Bytes write(const ZuvuLevel & /*level*/, ErrorText /*error*/) {
    not_ported("DoruLevels::write");
    return {};
}

std::string file_name(int /*number*/, const std::string & /*extension*/) {
    not_ported("DoruLevels::file_name");
    return {};
}

}  // namespace DoruLevels
