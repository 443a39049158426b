#include "maker/maker_terrain.h"

#include "base/not_ported.h"

void MakerTerrain::build(const std::vector<const ZuvuLevel *> & /*levels*/, const MakerParts & /*parts*/) {
    not_ported("MakerTerrain::build");
}
