// Not written yet.
#include "games/doruvidez/doru_main.h"

void DoruMain::AskQuit() { not_ported("AskQuit"); }
int DoruMain::_shell_pick(const std::string &, int, const std::vector<std::string> &, std::string_view, int,
                          const std::vector<int> &) {
    not_ported("_shell_pick");
}
bool DoruMain::DoFkeys() { not_ported("DoFkeys"); }
void DoruMain::HandleUserKeys() { not_ported("HandleUserKeys"); }
void DoruMain::DoCheat() { not_ported("DoCheat"); }
void DoruMain::GivePoints(int) { not_ported("GivePoints"); }
int DoruMain::JoyButton() { not_ported("JoyButton"); }
