// Not written yet.
#include "games/doruvidez/doru_lib.h"

void DoruLib::CalibrateKeys() { not_ported("CalibrateKeys"); }
void DoruLib::CalibrateJoy(int) { not_ported("CalibrateJoy"); }
void DoruLib::printscan(int) { not_ported("printscan"); }
