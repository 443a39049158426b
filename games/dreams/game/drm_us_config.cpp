// Start and end, and the configuration file with the best players in it.
#include "games/dreams/game/drm_us.h"

namespace dreams {

void DrmUS::US_Startup() { not_ported("US_Startup"); }
void DrmUS::US_Setup() { not_ported("US_Setup"); }
void DrmUS::US_Shutdown() { not_ported("US_Shutdown"); }
void DrmUS::USL_ReadConfig() { not_ported("USL_ReadConfig"); }
bool DrmUS::USL_WriteConfig() { not_ported("USL_WriteConfig"); }

}  // namespace dreams
