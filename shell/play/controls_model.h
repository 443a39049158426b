// Which keys and pad inputs mean which game action: the player's bindings, the fixed tables that turn keys and pad
// inputs into scancodes, and the table of scancodes that an engine reads as its controls.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "games/engine/engine_links.h"
#include "platform/events.h"
#include "shell/play/model_settings.h"

class ControlsModel {
public:
    // The triggers, wherever a pad button's number is expected.
    enum PadInput : int { PAD_LT = 100, PAD_RT = 101 };

    // The program's own scancodes: pad inputs send 98 to 112, the touch buttons 113 to 116.
    enum Code : int {
        CODE_UP = 109,  // the d-pad and the left stick
        CODE_DOWN,
        CODE_LEFT,
        CODE_RIGHT,
        CODE_TOUCH_JUMP,
        CODE_TOUCH_POGO,
        CODE_TOUCH_FIRE,
        CODE_TOUCH_STATUS,
    };

    struct Action {
        const char *name, *label;
    };
    static const std::vector<Action> LABELS;

    static int scancode(int key);    // the PC keyboard's code of a key; 0 when it has none
    static int pad_code(int input);  // the program's code of a pad button or trigger; 0 when it has none (Start)
    static std::string button_name(int input);

    explicit ControlsModel(ModelSettings &settings) : store(settings) {}

    std::vector<int> keys(const std::string &action) const { return bound("keys", action); }
    std::vector<int> buttons(const std::string &action) const { return bound("pad", action); }
    std::vector<int> bound(const std::string &device, const std::string &action) const;  // device: "keys" or "pad"

    // Binds a key or pad input. "!": it can't be bound; else the action that lost it, or "".
    std::string bind(const std::string &device, const std::string &action, int code, int slot);
    void clear(const std::string &device, const std::string &action);
    void reset(const std::string &device = "");  // "": both

    std::string shown(const std::string &device, const std::string &action) const;  // "Ctrl, Z" or "none"

    struct Row {
        std::string action, label, value;
    };
    std::vector<Row> rows(const std::string &device, const std::string &engine) const;

    // Every action's scancodes: an engine takes an action as held while any of them is down.
    ControlTable table() const;

private:
    using Bindings = std::map<std::string, std::vector<int>>;
    Bindings bindings(const std::string &device) const;
    void keep(const std::string &device, const Bindings &bindings);

    ModelSettings &store;
};
