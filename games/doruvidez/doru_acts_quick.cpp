// Not written yet.
#include "games/doruvidez/doru_acts.h"

bool DoruActs::shell_quicksave_on() { not_ported("shell_quicksave_on"); }
bool DoruActs::shell_quick_key(int) { not_ported("shell_quick_key"); }
bool DoruActs::_quick_confirm(const std::string &) { not_ported("_quick_confirm"); }
void DoruActs::_quick_say(const std::string &) { not_ported("_quick_say"); }
int DoruActs::_quick_wait_key(const std::vector<int> &) { not_ported("_quick_wait_key"); }
void DoruActs::_quick_apply() { not_ported("_quick_apply"); }
std::string DoruActs::_quick_path() const { const_cast<DoruActs *>(this)->not_ported("_quick_path"); }
bool DoruActs::_quick_write() { not_ported("_quick_write"); }
void DoruActs::_quick_read() { not_ported("_quick_read"); }
