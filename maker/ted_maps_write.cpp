// The whole set anew, with what the files that were read carried beside the maps.
#include "maker/ted_maps.h"

#include "base/not_ported.h"

std::optional<LevelFiles> TedMaps::write() {
    not_ported("TedMaps::write");
    return {};
}
Bytes TedMaps::_name_field(const ZuvuLevel & /*level*/) {
    not_ported("TedMaps::_name_field");
    return {};
}
