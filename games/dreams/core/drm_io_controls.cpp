// What the player does, and waits for a key.
#include "games/dreams/core/drm_io.h"

namespace dreams {

void DrmIO::IN_Startup() { not_ported("IN_Startup"); }
void DrmIO::IN_Shutdown() { not_ported("IN_Shutdown"); }
void DrmIO::IN_Default(bool /*gotit*/, int /*type*/) { not_ported("IN_Default"); }
void DrmIO::IN_ReadControl(CursorInfo & /*info*/) { not_ported("IN_ReadControl"); }
void DrmIO::IN_ClearKey(int /*scancode*/) { not_ported("IN_ClearKey"); }
void DrmIO::IN_Ack() { not_ported("IN_Ack"); }
void DrmIO::IN_AckBack() { not_ported("IN_AckBack"); }
bool DrmIO::IN_UserInput(int /*delay*/, bool /*clear*/) { not_ported("IN_UserInput"); }

}  // namespace dreams
