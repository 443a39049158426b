// What the engines' own menus ask of the shell: option pages, cheats, controls and fixes. The host implements the
// two interfaces; both are called on the game thread, and one lock of the host's guards the models behind them.
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "games/engine/shell_rows.h"

class GameEngine;

// Action ("up", "down", "left", "right", "jump", "pogo", "fire", "status", ...) to the scancodes that press it.
using ControlTable = std::map<std::string, std::vector<int>, std::less<>>;
// Fix key ("god_lurch", ...) to on or off.
using FixSwitches = std::map<std::string, bool, std::less<>>;

class OptionPages {
public:
    virtual ~OptionPages() = default;
    virtual OptionRows page(const std::string &name) = 0;  // "options", "keys", ...
    virtual OptionRows binding_rows(const Binding &binding) = 0;
    virtual OptionRows main_rows(bool in_game) = 0;
    virtual void step(const std::string &key, int direction) = 0;  // -1 or +1
    virtual void cycle(const std::string &key) = 0;  // a step up, and from the highest value to the lowest
    virtual bool is_on(const std::string &key) = 0;  // "quicksave", "quicksave_confirm", ...

    virtual std::string action_label(const std::string &action) = 0;
    virtual std::string capture_prompt(const Binding &binding) = 0;
    virtual std::string capture_done(const Binding &binding, int code) = 0;  // -1 for a cancel; what to tell the player
    virtual void clear_binding(const Binding &binding) = 0;                  // both slots
    virtual void reset_controls() = 0;

    // A level of the level maker is tried out: the menus lead back there with one press, and nothing is saved or loaded.
    bool for_maker = false;
};

struct CheatRow {
    enum Kind { TOGGLE, ONCE, PICK };
    std::string key, label;
    Kind kind = TOGGLE;
    bool value = false;    // a TOGGLE's state
    bool enabled = false;  // while a game is played
};

class CheatPages {
public:
    static constexpr int EXTRA_LIVES = 9;  // what one use of "extra_lives" adds
    static constexpr int MAX_LIVES = 99;   // and where it stops
    // The lives after one use; someone who has more than the most keeps them.
    static constexpr int with_extra_lives(int lives) {
        return std::max(lives, std::min(lives + EXTRA_LIVES, MAX_LIVES));
    }

    virtual ~CheatPages() = default;
    virtual std::vector<CheatRow> rows(GameEngine &engine) = 0;
    virtual bool toggle(GameEngine &engine, const std::string &key) = 0;  // the state it has afterwards
    // The games' own key combinations and what they do, by family ("doruvidez", "vedezu", "dreams").
    virtual std::vector<std::pair<std::string, std::string>> codes(const std::string &family) = 0;
};
