// The player's controls, and waits for a key.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::IN_ReadControls(IN_ControlFrame & /*frame*/) { not_ported("IN_ReadControls"); }

void GalIO::IN_WaitKey() { not_ported("IN_WaitKey"); }

void GalIO::IN_WaitForButtonPress() { not_ported("IN_WaitForButtonPress"); }

void GalIO::IN_WaitButton() { not_ported("IN_WaitButton"); }

bool GalIO::IN_UserInput(int /*tics*/, bool /*waitPress*/) { not_ported("IN_UserInput"); }

bool GalIO::IN_YesNo() { not_ported("IN_YesNo"); }

}  // namespace vedezu
