// Where the view is.
#include "games/dreams/core/drm_rf.h"

namespace dreams {

void DrmRF::RF_Startup() { not_ported("RF_Startup"); }
void DrmRF::RF_NewMap() { not_ported("RF_NewMap"); }
void DrmRF::RF_NewPosition(int /*x*/, int /*y*/) { not_ported("RF_NewPosition"); }
void DrmRF::RF_Scroll(int /*x*/, int /*y*/) { not_ported("RF_Scroll"); }
void DrmRF::RFL_CalcOriginStuff(int /*x*/, int /*y*/) { not_ported("RFL_CalcOriginStuff"); }
void DrmRF::RFL_NewRow(int /*dir*/) { not_ported("RFL_NewRow"); }
void DrmRF::RFL_OldRow(int /*column*/, int /*row*/, int /*count*/, bool /*down*/) { not_ported("RFL_OldRow"); }

}  // namespace dreams
