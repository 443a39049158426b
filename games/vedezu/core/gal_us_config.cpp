// The configuration file, with the high scores in it, and the DOS program's switches.
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

void GalUS::US_LoadConfig() { not_ported("US_LoadConfig"); }

bool GalUS::US_SaveConfig() { not_ported("US_SaveConfig"); }

void GalUS::US_Startup() { not_ported("US_Startup"); }

void GalUS::US_Shutdown() { not_ported("US_Shutdown"); }

int GalUS::US_CheckParm(std::string_view /*argument*/, std::span<const std::string_view> /*words*/) const {
    const_cast<GalUS *>(this)->not_ported("US_CheckParm");
}

bool GalUS::US_ParmPresent(std::string_view /*word*/) const { const_cast<GalUS *>(this)->not_ported("US_ParmPresent"); }

}  // namespace vedezu
