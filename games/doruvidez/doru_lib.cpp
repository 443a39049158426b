// Time on the simulated PC, the end of a game, and the routines that data names.
#include "games/doruvidez/doru_lib.h"

namespace doru {

// The machine has returned: whatever its callbacks asked for can be done now.
static void stop_here(const DoruLib &engine, bool exited) {
    if (exited && engine.running) throw EngineStop();
}

void DoruLib::cost(int64_t units) {
    vm->cpu_work(units);
    stop_here(*this, exited);
}

void DoruLib::instructions(int64_t count) {
    vm->instructions(count);
    stop_here(*this, exited);
}

void DoruLib::poll() {
    vm->poll();
    stop_here(*this, exited);
}

void DoruLib::wait_retrace_end() {
    vm->wait_retrace_end();
    stop_here(*this, exited);
}

void DoruLib::wait_retrace_start() {
    vm->wait_retrace_start();
    stop_here(*this, exited);
}

void DoruLib::WaitVBL(int number) {
    for (; number > 0; --number) {
        wait_retrace_end();
        wait_retrace_start();
        instructions(203);
    }
}

void DoruLib::Quit(const std::string &error) {
    if (vm) vm->card.bios_set_video_mode(EgaCard::MODE_TEXT);
    quit_message = error;
    exited = true;
    throw EngineStop();
}

void DoruLib::not_ported(const char *routine) { Quit(std::string("not ported yet: ") + routine); }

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
