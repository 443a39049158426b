// Not written yet.
#include "games/doruvidez/doru_lib.h"

void DoruLib::DrawWindow(int, int, int, int) { not_ported("DrawWindow"); }
void DoruLib::CenterWindow(int, int) { not_ported("CenterWindow"); }
void DoruLib::ExpWin(int, int) { not_ported("ExpWin"); }
void DoruLib::CharBar(int, int, int, int, int) { not_ported("CharBar"); }
void DoruLib::DrawFrame(int, int, int, int, int) { not_ported("DrawFrame"); }
void DoruLib::Print(std::string_view) { not_ported("Print"); }
void DoruLib::PrintGrey(std::string_view) { not_ported("PrintGrey"); }
void DoruLib::PrintInt(int) { not_ported("PrintInt"); }
void DoruLib::PrintC(std::string_view) { not_ported("PrintC"); }
int DoruLib::Get() { not_ported("Get"); }
bool DoruLib::Input(int, std::string &) { not_ported("Input"); }
bool DoruLib::shell_input(int, std::string &) { not_ported("shell_input"); }
