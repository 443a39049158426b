#include "maker/ted_maps.h"

#include "base/not_ported.h"

bool TedMaps::read(const LevelFiles & /*files*/) {
    not_ported("TedMaps::read");
    return {};
}
int TedMaps::map_count() const {
    not_ported("TedMaps::map_count");
    return {};
}
