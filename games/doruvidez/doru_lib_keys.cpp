// Not written yet.
#include "games/doruvidez/doru_lib.h"

void DoruLib::Int9ISR() { not_ported("Int9ISR"); }
void DoruLib::ClearKeys() { not_ported("ClearKeys"); }
int DoruLib::NoBiosKey(int) { not_ported("NoBiosKey"); }
ControlRecord DoruLib::ControlPlayer(int) { not_ported("ControlPlayer"); }
ControlRecord DoruLib::ControlKBD() { not_ported("ControlKBD"); }
ControlRecord DoruLib::ControlMouse() { not_ported("ControlMouse"); }
ControlRecord DoruLib::ControlJoystick(int) { not_ported("ControlJoystick"); }
void DoruLib::ReadJoystick(int, int &, int &) { not_ported("ReadJoystick"); }
bool DoruLib::shell_held(std::string_view) const { const_cast<DoruLib *>(this)->not_ported("shell_held"); }
void DoruLib::RecordDemo() { not_ported("RecordDemo"); }
int DoruLib::direction(int, int) { throw EngineStop(); }
uint8_t DoruLib::scanascii(int) { throw EngineStop(); }
void DoruLib::LoadCtrls() { not_ported("LoadCtrls"); }
bool DoruLib::SaveCtrls() { not_ported("SaveCtrls"); }
