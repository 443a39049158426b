// What the engines' own menus ask of the shell: option pages, cheats, controls and fixes. The host implements the
// two interfaces; both are called on the game thread, and one lock of the host's guards the models behind them.
#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <utility>
#include <vector>

class GameEngine;

// Action ("up", "down", "left", "right", "jump", "pogo", "fire", "status", ...) to the scancodes that press it.
using ControlTable = std::map<std::string, std::vector<int>, std::less<>>;
// Fix key ("god_lurch", ...) to on or off.
using FixSwitches = std::map<std::string, bool, std::less<>>;

struct OptionRow {
    enum Kind { VALUE, PAGE, ACTION };
    std::string key, label;
    Kind kind = ACTION;
    std::string value = {};  // shown with a VALUE row
    bool enabled = true;
    std::string why = {};   // said when a disabled row is chosen
    std::string desc = {};  // one line of help
};
using OptionRows = std::vector<OptionRow>;

class OptionPages {
public:
    virtual ~OptionPages() = default;
    virtual OptionRows page(const std::string &name) = 0;  // "options", "keys", "bindact:keys:jump", ...
    virtual OptionRows main_rows(bool in_game) = 0;
    virtual void step(const std::string &key, int direction) = 0;  // -1 or +1
    virtual std::string activate(const std::string &key) = 0;      // "page:NAME", "action:NAME", or "" when done
    virtual bool is_on(const std::string &key) = 0;                // "quicksave", "quicksave_confirm", ...

    // Bindings: device is "keys" or "pad", slot 0 or 1, code -1 for a cancel.
    virtual std::string action_label(const std::string &action) = 0;
    virtual std::string capture_prompt(const std::string &device, const std::string &action) = 0;
    virtual std::string capture_done(const std::string &device, const std::string &action, int slot, int code) = 0;
    virtual void clear_binding(const std::string &device, const std::string &action) = 0;
    virtual void reset_controls() = 0;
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
