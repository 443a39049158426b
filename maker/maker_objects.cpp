// On these planes, in this order; `empty` holds what counts as nothing on a plane.
#include "maker/maker_objects.h"

#include "base/not_ported.h"

void MakerObjects::build(const std::vector<const ZuvuLevel *> & /*levels*/, const MakerParts & /*parts*/,
                         const std::vector<int> & /*planes*/, const std::map<int, std::set<int>> & /*empty*/) {
    not_ported("MakerObjects::build");
}
