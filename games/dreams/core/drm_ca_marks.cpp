// Everything that is marked, with the loading window and its thermometer.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

void DrmCA::CA_UpLevel() { not_ported("CA_UpLevel"); }
void DrmCA::CA_DownLevel() { not_ported("CA_DownLevel"); }
void DrmCA::CA_ClearMarks() {}
void DrmCA::CA_CacheMarks(const std::string & /*title*/, bool /*cachedownlevel*/) { not_ported("CA_CacheMarks"); }

}  // namespace dreams
