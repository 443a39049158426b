// The mailbox between the host's main thread and a running engine.
#include "games/engine/game_engine.h"

void GameEngine::change_settings(EngineSettings settings) {
    std::lock_guard lock(mailbox);
    new_settings = std::move(settings);
    mail = true;
}

void GameEngine::give_captured(int code) {
    std::lock_guard lock(mailbox);
    new_captured = code;
    mail = true;
}

void GameEngine::give_cheat(const std::string &key, bool on) {
    std::lock_guard lock(mailbox);
    new_cheats.emplace_back(key, on);
    mail = true;
}

void GameEngine::empty_mailbox() {
    if (!mail) return;
    std::vector<std::pair<std::string, bool>> cheats;
    {
        std::lock_guard lock(mailbox);
        mail = false;
        if (new_settings) static_cast<EngineSettings &>(*this) = std::move(*new_settings);
        if (new_captured) controls_captured = *new_captured;
        new_settings.reset();
        new_captured.reset();
        cheats.swap(new_cheats);
    }
    for (const auto &[key, on] : cheats) shell_cheat_set(key, on);
}

char GameEngine::shell_letter(int scancode, char on_a_pc) const {
    if (shell_last_press.scancode != scancode) return on_a_pc;
    const char letter = shell_last_press.letter.value_or(on_a_pc);
    const bool prints = on_a_pc >= ' ' && on_a_pc <= '~';
    return letter || prints ? letter : on_a_pc;  // Enter stays Enter
}

bool GameEngine::fix_on(std::string_view fix) const {
    const auto found = fixes.find(fix);
    return found != fixes.end() && found->second;
}
