// The keyboard's interrupt: which keys are held, the last one pressed and the character that it types.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

void GalIO::IN_Startup() { not_ported("IN_Startup"); }

void GalIO::INL_KeyService() { not_ported("INL_KeyService"); }

void GalIO::INL_KeyPressed(int /*scancode*/) { not_ported("INL_KeyPressed"); }

void GalIO::IN_SetupKbdControls() { not_ported("IN_SetupKbdControls"); }

void GalIO::IN_ClearKeysDown() {}  // still to be written

std::string GalIO::IN_GetScanName(int /*scancode*/) const { const_cast<GalIO *>(this)->not_ported("IN_GetScanName"); }

}  // namespace vedezu
