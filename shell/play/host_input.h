// Turns what the player does on keyboard, pads and touch controls into the scancodes that the games read, and serves a
// game that waits for the next key or button. What an input sends depends on whether the game reads its controls,
// shows a menu or takes typed text; its release always sends what its press sent.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <set>

#include "base/clock.h"
#include "games/engine/game_engine.h"
#include "games/releases/known_releases.h"
#include "platform/events.h"
#include "shell/play/controls_model.h"
#include "shell/play/options_model.h"

class HostInput {
public:
    static constexpr int64_t RESET_HOLD_USEC = 3'000'000;  // Back and Start held so long reset the pad's buttons
    static constexpr float STICK_DEADZONE = 0.5f;
    static constexpr int64_t ATTENTION_USEC = 300'000'000;  // without a press: a menu left open may go dark

    HostInput(GameEngine &engine, GameFamily family, OptionsModel &options, const ControlsModel &controls)
        : engine(engine), family(family), options(options), controls(controls) {}

    // The host's side. `letter`: what the key types in a name, if that isn't what a PC's does
    std::function<void(int scancode, bool down, KeySource from, std::optional<char> letter)> send = [](auto...) {};
    std::function<int64_t()> vbl_count = [] { return 0; };  // the machine's retraces so far
    std::function<void()> reset_buttons = [] {};
    std::function<int64_t()> clock = clock_usec;

    bool key(const Event &event);  // false: not the game's
    void pad(const Event &event);
    void touch(int code, bool down);
    void touched() { pad_device = -1; }  // anywhere
    void frame();  // once a refresh: directions still held when play begins, and the held reset chord

    void put(int scancode, bool down, KeySource from = KeySource::KEYBOARD, std::optional<char> letter = {});
    void release_all();  // before a pause: the game sees every key let go

    bool controls_live() const;  // the game has read its controls a moment ago
    bool player_there() const { return clock() - last_press < ATTENTION_USEC; }
    bool text_entry() const { return engine.shell_text_entry; }
    int pad_device = -1;  // the pad used last; -1: none, or the screen was touched since

private:
    bool capture(const Event &event);
    bool chord(const Event &event);
    void pad_input(int input, bool down);
    void axis(const Event &event);
    int scancode_of(int input) const;
    int quick_scancode(int input) const;
    void turn_arrows_into_moves();

    GameEngine &engine;
    const GameFamily family;
    OptionsModel &options;
    const ControlsModel &controls;

    int64_t last_press = clock_usec();
    std::set<int> held;             // scancodes that the game believes pressed
    std::map<int, int> pad_sent;    // pad input to what its press sent
    std::map<int, int> touch_sent;  // touch code likewise

    std::map<int, std::set<int>> chord_held;  // by pad: which of Back and Start
    int chord_pad = -1;
    int64_t chord_since = -1;  // -1: nothing is timed, or it has had its effect
};
