// What every family's engine stands on: a DOS program that runs on the simulated PC.
//
//     GameEngine   what the host sees of any game
//     DosGame      time, the end of a game, held keys, whole numbers as a DOS program has them
//     DoruLib ...  the root of a family's own chain
//
// Time passes only in the calls below, and in all that draws or waits through them. Each may run the timer, keyboard,
// pacing and display functions, and each may end the game by throwing EngineStop: leave state whole before a call.
// Nothing needs to test `exited`. The machine's own calls (vm->...) never throw: use them for ports and the card only.
//
// What else is ready, each with its own first lines; in this folder, unless another one is named:
//
//     reading     releases/game_data (a release as read), formats/ (packed_data, lzh, asset_stage: sprites on their way in)
//     playing     dos_memory, dos_keyboard, random_table, effect_player, motion, score_box, state_stream (play state)
//     text        text_window, typed_line; later_game draws and types with them, for Zuvu 4-6 and Dere Zavazo
//     the shell   shell_rows, shell_pages (its menus inside the game's), releases/known_games (what it asks of a family)
//     views       scroll_list (a frame as a draw list), shown_lists (which list the display shows)
//     the player  user_files (saves, configuration), high_scores
#pragma once

#include <array>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/meanwhile.h"
#include "games/engine/game_engine.h"
#include "sim/dos_machine.h"

// The DOS programs' integers: the low bits of any number, and what they mean there. Cast by hand what may wrap.
constexpr uint8_t u8(int64_t value) { return uint8_t(value); }
constexpr int8_t s8(int64_t value) { return int8_t(value); }
constexpr uint16_t u16(int64_t value) { return uint16_t(value); }
constexpr int16_t s16(int64_t value) { return int16_t(value); }
constexpr uint32_t u32(int64_t value) { return uint32_t(value); }
constexpr int32_t s32(int64_t value) { return int32_t(value); }

class DosGame : public GameEngine {
public:
    explicit DosGame(const char *family_name) : family_name(family_name) {}

    // The whole game: main() to its end, whatever ends it, then shut_down().
    void run() final;

    // Time on the simulated PC.
    void cost(int64_t units, int64_t times = 1);  // machine time for work that took time; nothing for 0 and less
    void instructions(int64_t count);             // of the DOS program, at the machine's speed
    void poll();                                  // to the machine's next event: for loops that wait for something
    void poll_event();                            // the same, but the picture's bands don't count as events
    void wait_retrace_end();                      // of the one under way, if any
    void wait_retrace_start();
    void wait_vbl(int number);  // fresh retraces

    // The end. The first reason stays in quit_message; "" is a normal end. Not for the machine's callbacks.
    [[noreturn]] void Quit(const std::string &error);
    [[noreturn]] void not_ported(const char *routine);  // for what a higher module fills in

    // Keys: the family's keyboard interrupt keeps the table.
    std::array<uint8_t, 128> keydown{};  // by scancode: held
    // Pressed since the game last cleared its keys: what has been held since before answers no wait.
    virtual bool new_key(int scancode) const { return keydown[size_t(scancode)] != 0; }
    template <class Question>
    auto of_new_keys(Question question) {  // its answer as if only new keys were down
        std::array<uint8_t, 128> down{};
        for (int code = 0; code < int(down.size()); ++code) down[size_t(code)] = new_key(code);
        const Meanwhile keys(keydown, down);
        return question();
    }
    bool shell_held(std::string_view action) const;  // by any of the keys and buttons that the player gave it
    bool wants_status(int own_key);  // by a new press: what closed the status window doesn't open it again

    // Cheats: every engine has the same, and says which of its own switches stands for which.
    std::vector<std::string> shell_cheat_supported() override;
    bool shell_cheat_get(const std::string &cheat) override;
    void shell_cheat_set(const std::string &cheat, bool on) override;
    virtual bool *_cheat_switch(std::string_view /*cheat*/) { return nullptr; }  // none: that cheat isn't on or off

    // Open to tests and tools; the host posts them through the mailbox.
    using EngineSettings::draw_capture;
    using EngineSettings::fixes;
    using EngineSettings::shell_controls;
    using EngineSettings::shell_one_fire;
    using EngineSettings::wide_tiles;

protected:
    virtual void main() = 0;  // the DOS program
    static bool *_switch_of(std::string_view cheat,
                            std::initializer_list<std::pair<std::string_view, bool *>> switches);

    // What it does on its way out, however it was stopped: writes the player's controls and configuration, lets go of
    // the machine. Nothing throws here any more, and nobody is asked anything: time that passes isn't shown.
    virtual void shut_down() {}

private:
    void go_on() const;

    const char *const family_name;
    bool running = false;  // main() is on the stack, so EngineStop may be thrown
};
