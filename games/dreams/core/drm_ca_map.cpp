// The map, and what its tiles do.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

void DrmCA::CA_CacheMap(int /*map*/) { not_ported("CA_CacheMap"); }

}  // namespace dreams
