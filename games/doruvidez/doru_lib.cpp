// Waiting as these games do, and the routines that data names.
#include "games/doruvidez/doru_lib.h"

namespace doru {

// Counts whole retraces, and turns routine names from the data into member calls. WaitVBL lets a
// running retrace end first, so each count is a fresh one. A name whose table entry is empty makes
// call do nothing.
void DoruLib::WaitVBL(int number) {
    for (; number > 0; --number) {
        wait_retrace_end();
        wait_retrace_start();
        instructions(203);
    }
}

void DoruLib::call(Fn think) {
    if (const auto routine = routines.thinks[size_t(think)]) (this->*routine)();
}

void DoruLib::call(Fn contact, Obj &ob, Obj &hit) {
    if (const auto routine = routines.contacts[size_t(contact)]) (this->*routine)(ob, hit);
}

void DoruLib::call(Fn think, PObj &pob) {
    if (const auto routine = routines.pthinks[size_t(think)]) (this->*routine)(pob);
}

void DoruLib::call_hook(Fn hook) {
    if (const auto routine = routines.hooks[size_t(hook)]) (this->*routine)();
}

}  // namespace doru
