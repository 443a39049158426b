// Not written yet.
#include "games/doruvidez/doru_lib.h"

void DoruLib::StartupSound() { not_ported("StartupSound"); }
void DoruLib::ShutdownSound() { not_ported("ShutdownSound"); }
void DoruLib::PlaySound(int) { not_ported("PlaySound"); }
void DoruLib::StopSound() { not_ported("StopSound"); }
void DoruLib::PauseSound() { not_ported("PauseSound"); }
void DoruLib::ContinueSound() { not_ported("ContinueSound"); }
void DoruLib::WaitEndSound() { not_ported("WaitEndSound"); }
void DoruLib::UpdateSPKR() { not_ported("UpdateSPKR"); }
void DoruLib::speaker_off(int) { not_ported("speaker_off"); }
