// Random numbers: a table that is walked through.
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

void GalUS::US_InitRndT(bool randomize) {
    us_randomIndex = uint8_t(random_start);
    if (!randomize)
        us_randomIndex = 0;
    else if (us_dosClockAtStart >= 0)
        us_randomIndex = uint8_t(US_DOSHundredths(sd_startupNow >= 0 ? sd_startupNow : vm->now, sd_biosTicks));
}

int GalUS::US_RndT() { return RANDOM_TABLE[++us_randomIndex]; }

}  // namespace vedezu
