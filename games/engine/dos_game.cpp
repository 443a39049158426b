/*
 * Couples a DOS program's flow of control to the simulated PC. The calls that let time pass hand
 * over to the machine and then go through go_on(), which throws EngineStop once `exited` is set
 * while main() is on the stack. Quit() throws as well, so the game unwinds from any depth to
 * run(), which goes on to shut_down().
 */
#include "games/engine/dos_game.h"

#include "base/log.h"

// `running` falls before shut_down() is called, so go_on() no longer throws there and time can
// still pass. Quit() throws even then, hence the second catch.
void DosGame::run() {
    empty_mailbox();
    running = true;
    try {
        main();
    } catch (const EngineStop &) {
    }
    running = false;
    exited = true;
    try {
        shut_down();
    } catch (const EngineStop &) {  // it failed on its way out: the first reason stands
    }
}

// The machine has returned: whatever its callbacks asked for can be done now.
void DosGame::go_on() const {
    if (exited && running) throw EngineStop();
}

void DosGame::cost(int64_t units, int64_t times) {
    if (units * times > 0) vm->cpu_work(units * times);
    go_on();
}

void DosGame::instructions(int64_t count) {
    vm->instructions(count);
    go_on();
}

void DosGame::poll() {
    vm->poll();
    go_on();
}

void DosGame::poll_event() {
    vm->poll_event();
    go_on();
}

void DosGame::wait_retrace_end() {
    vm->wait_retrace_end();
    go_on();
}

void DosGame::wait_retrace_start() {
    vm->wait_retrace_start();
    go_on();
}

// Each round first leaves the retrace under way, so that one isn't counted: wait_vbl(1) called
// within a retrace returns at the start of the next.
void DosGame::wait_vbl(int number) {
    for (; number > 0; --number) {
        wait_retrace_end();
        wait_retrace_start();
    }
}

void DosGame::Quit(const std::string &error) {
    // Only the first caller finds `exited` unset and writes the message; later ones just set text
    // mode and throw.
    if (!exited.exchange(true)) {
        quit_message = error;
        if (!error.empty()) log_error(std::string(family_name) + " engine quit: " + error);
    }
    if (vm) vm->card.bios_set_video_mode(EgaCard::MODE_TEXT);
    throw EngineStop();
}

void DosGame::not_ported(const char *routine) { Quit(std::string("not ported yet: ") + routine); }

bool DosGame::shell_held(std::string_view action) const {
    const auto codes = shell_controls.find(action);
    if (codes == shell_controls.end()) return false;
    // A negative code becomes a huge size_t, so the one comparison guards both ends of the table.
    for (const int code : codes->second)
        if (size_t(code) < keydown.size() && keydown[size_t(code)]) return true;
    return false;
}

bool DosGame::wants_status(int own_key) {
    return of_new_keys([&] { return shell_controls.empty() ? keydown[size_t(own_key)] != 0 : shell_held("status"); });
}

// ---- Cheats

std::vector<std::string> DosGame::shell_cheat_supported() {
    std::vector<std::string> cheats = {"god",        "infinite_ammo", "infinite_lives", "no_clip",
                                       "jump",       "slow_motion",   "reveal_secrets", "freeze_enemies",
                                       "free_items", "extra_lives",   "skip_level"};
    if (!shell_levels().empty()) cheats.emplace_back("level_select");
    return cheats;
}

bool *DosGame::_switch_of(std::string_view cheat, std::initializer_list<std::pair<std::string_view, bool *>> switches) {
    for (const auto &[name, on] : switches)
        if (name == cheat) return on;
    return nullptr;
}

// A cheat without a switch reads as off, and setting it does nothing.
bool DosGame::shell_cheat_get(const std::string &cheat) {
    const bool *const on = _cheat_switch(cheat);
    return on && *on;
}

void DosGame::shell_cheat_set(const std::string &cheat, bool on) {
    if (bool *const place = _cheat_switch(cheat)) *place = on;
}
