// An entry in a level.
#include "maker/maker_objects.h"

#include "base/not_ported.h"

PlacedTiles MakerObjects::stretch_cells(const KitEntry & /*stretch*/, LevelCell /*from*/, LevelCell /*to*/) {
    not_ported("MakerObjects::stretch_cells");
    return {};
}
int MakerObjects::backdrop_tile(const KitEntry & /*backdrop*/, LevelCell /*cell*/) {
    not_ported("MakerObjects::backdrop_tile");
    return {};
}
int MakerObjects::object_at(const ZuvuLevel & /*level*/, int /*plane*/, LevelCell /*cell*/) const {
    not_ported("MakerObjects::object_at");
    return {};
}
std::vector<LevelCell> MakerObjects::cells_at(const ZuvuLevel & /*level*/, int /*plane*/, LevelCell /*cell*/) const {
    not_ported("MakerObjects::cells_at");
    return {};
}
void MakerObjects::learn_glue(const std::vector<const ZuvuLevel *> & /*levels*/, int /*plane*/,
                              const MakerParts & /*parts*/) {
    not_ported("MakerObjects::learn_glue");
}
void MakerObjects::learn_stretches(const std::vector<const ZuvuLevel *> & /*levels*/, const MakerParts & /*parts*/) {
    not_ported("MakerObjects::learn_stretches");
}
void MakerObjects::learn_backdrops(const std::vector<const ZuvuLevel *> & /*levels*/, int /*plane*/) {
    not_ported("MakerObjects::learn_backdrops");
}
PlacedTiles MakerObjects::_reach(const ZuvuLevel & /*level*/, int /*plane*/, LevelCell /*from*/) const {
    not_ported("MakerObjects::_reach");
    return {};
}
int MakerObjects::_repeat(const PlacedTiles & /*region*/, LevelCell /*step*/) const {
    not_ported("MakerObjects::_repeat");
    return {};
}
int MakerObjects::_stretch_at(const ZuvuLevel & /*level*/, int /*plane*/, LevelCell /*cell*/,
                              std::vector<LevelCell> * /*cells*/) const {
    not_ported("MakerObjects::_stretch_at");
    return {};
}
bool MakerObjects::is_empty(int /*plane*/, int /*tile*/) const {
    not_ported("MakerObjects::is_empty");
    return {};
}
