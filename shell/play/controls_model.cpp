/*
 * Keeps which keys and pad inputs answer to each action and turns them into the codes a game
 * receives. bindings lays what the player stored over the device's defaults, and the lookups, the
 * shown names and table all build on it. bind and clear hold the store's lock while they change a
 * full copy of the device's bindings, which keep writes back. table merges keys, pad and touch
 * buttons into one list per action.
 */
#include "shell/play/controls_model.h"

#include <algorithm>

#include "base/text.h"
#include "games/releases/known_games.h"
#include "sim/scancodes.h"

using Bindings = std::map<std::string, std::vector<int>>;

const std::vector<ControlsModel::Action> ControlsModel::LABELS = {
    {"up", "Up"},     {"down", "Down"}, {"left", "Left"},     {"right", "Right"},         {"jump", "Jump"},
    {"pogo", "Pogo"}, {"fire", "Fire"}, {"status", "Status"}, {"quicksave", "Quicksave"}, {"quickload", "Quickload"},
};

// What each device can bind, with the inputs it has until the player changes them. Moving on a pad is always the d-pad
// and the left stick.
static const Bindings KEY_DEFAULTS = {
    {"up", {KEY_UP}},
    {"down", {KEY_DOWN}},
    {"left", {KEY_LEFT}},
    {"right", {KEY_RIGHT}},
    {"jump", {KEY_CTRL, 'Z'}},
    {"pogo", {KEY_ALT, 'X'}},
    {"fire", {KEY_SPACE, KEY_SHIFT}},
    {"status", {KEY_ENTER}},
};
// An action missing from a device's table cannot be bound there: bind refuses it and rows leaves
// it out.
static const Bindings PAD_DEFAULTS = {
    {"jump", {PAD_A}},
    {"pogo", {PAD_B}},
    {"fire", {PAD_X, ControlsModel::PAD_RT}},
    {"status", {PAD_Y, PAD_BACK}},
    {"quicksave", {PAD_LEFT_SHOULDER}},
    {"quickload", {PAD_RIGHT_SHOULDER}},
};

static const Bindings &defaults(const std::string &device) { return device == "pad" ? PAD_DEFAULTS : KEY_DEFAULTS; }

// Scancodes follow one another along each row of the keyboard, so a row needs only its first.
static std::map<int, int> make_scancodes() {
    std::map<int, int> codes;
    // Counts up from first: after KEY_TAB come Q at KEY_TAB + 1 and W at KEY_TAB + 2. A key left
    // out or put in would shift all that follow it in its row.
    const auto row = [&codes](int first, const std::vector<int> &keys) {
        for (const int key : keys) codes[key] = first++;
    };
    row(Scancodes::KEY_ESC, {KEY_ESCAPE, '1', '2', '3', '4', '5', '6', '7', '8', '9', '0', '-', '=', KEY_BACKSPACE});
    row(Scancodes::KEY_TAB, {KEY_TAB, 'Q', 'W', 'E', 'R', 'T', 'Y', 'U', 'I', 'O', 'P', '[', ']', KEY_ENTER, KEY_CTRL});
    row(Scancodes::KEY_ENTER, {KEY_PAD_ENTER});
    row(Scancodes::KEY_A, {'A', 'S', 'D', 'F', 'G', 'H', 'J', 'K', 'L', ';', '\'', '`', KEY_SHIFT, '\\'});
    row(Scancodes::KEY_Z, {'Z', 'X', 'C', 'V', 'B', 'N', 'M', ',', '.', '/'});
    row(Scancodes::KEY_RSHIFT + 1, {KEY_PAD_TIMES, KEY_ALT, KEY_SPACE, KEY_CAPS_LOCK});
    // Relies on F1 to F10 being numbered in a row on both sides; F11 and F12 get theirs further
    // down.
    for (int i = 0; i < 10; ++i) codes[KEY_F1 + i] = Scancodes::KEY_F1 + i;
    row(Scancodes::KEY_F10 + 1, {KEY_NUM_LOCK, KEY_SCROLL_LOCK});
    // The navigation keys are the numeric keypad's places, as on the first PC keyboards.
    row(Scancodes::KEY_HOME, {KEY_HOME, KEY_UP, KEY_PAGE_UP, KEY_PAD_MINUS, KEY_LEFT});
    // A new row, since the keypad's 5 lies between Left and Right and no key here stands for it.
    row(Scancodes::KEY_RIGHT, {KEY_RIGHT, KEY_PAD_PLUS, KEY_END, KEY_DOWN, KEY_PAGE_DOWN, KEY_INSERT, KEY_DELETE});
    row(86, {'<', KEY_F1 + 10, KEY_F12, '?'});  // no PC of the time sent 89
    return codes;
}

// 0 means that the key has no scancode; can_bind refuses such a key and table drops it. The map is
// built at the first call and then kept.
int ControlsModel::scancode(int key) {
    static const std::map<int, int> CODES = make_scancodes();
    const auto found = CODES.find(key);
    return found == CODES.end() ? 0 : found->second;
}

struct PadName {
    int input;
    const char *name;
    int code;
};
// The button codes from 98 on lie above 89, where the last row of make_scancodes ends, so keys and
// buttons can share a list. Start's 0 keeps it from being bound.
static const PadName PAD_INPUTS[] = {
    {PAD_A, "A", 98},
    {PAD_B, "B", 99},
    {PAD_X, "X", 100},
    {PAD_Y, "Y", 101},
    {PAD_LEFT_SHOULDER, "LB", 102},
    {PAD_RIGHT_SHOULDER, "RB", 103},
    {ControlsModel::PAD_LT, "LT", 104},
    {ControlsModel::PAD_RT, "RT", 105},
    {PAD_BACK, "Back", 106},
    {PAD_LEFT_STICK, "L-stick", 107},
    {PAD_RIGHT_STICK, "R-stick", 108},
    {PAD_UP, "D-up", ControlsModel::CODE_UP},
    {PAD_DOWN, "D-down", ControlsModel::CODE_DOWN},
    {PAD_LEFT, "D-left", ControlsModel::CODE_LEFT},
    {PAD_RIGHT, "D-right", ControlsModel::CODE_RIGHT},
    {PAD_START, "Start", 0},  // always sends Escape
};

static const PadName *pad_input(int input) {
    for (const PadName &known : PAD_INPUTS)
        if (known.input == input) return &known;
    return nullptr;
}

int ControlsModel::pad_code(int input) {
    const PadName *known = pad_input(input);
    return known ? known->code : 0;
}

std::string ControlsModel::button_name(int input) {
    const PadName *known = pad_input(input);
    return known ? known->name : text_format("Button %d", input);
}

// Escape, the function keys, Start and the d-pad always keep their own meaning.
static bool can_bind(const std::string &device, int code) {
    // Both range tests count on the d-pad inputs, and F1 to F12, being numbered in a row.
    if (device == "pad") return ControlsModel::pad_code(code) != 0 && !(code >= PAD_UP && code <= PAD_RIGHT);
    return ControlsModel::scancode(code) != 0 && code != KEY_ESCAPE && !(code >= KEY_F1 && code <= KEY_F12);
}

// The device's bindable actions, each with what the player stored for it, else its defaults.
Bindings ControlsModel::bindings(const std::string &device) const {
    // Starting from the defaults fixes which actions exist; anything else in the store is ignored.
    // A stored empty list replaces the default too, which is how a cleared action stays cleared.
    Bindings result = defaults(device);
    const Json stored = store.settings.get_value(device);
    for (auto &[action, codes] : result) {
        const auto found = stored.find(action);
        if (found != stored.end()) codes = found->get<std::vector<int>>();
    }
    return result;
}

std::vector<int> ControlsModel::bound(const std::string &device, const std::string &action) const {
    const Bindings all = bindings(device);
    const auto found = all.find(action);
    return found == all.end() ? std::vector<int>() : found->second;
}

// Writes all the device's actions, also those still at their defaults, so one change sets the
// whole device apart from its defaults until a reset.
void ControlsModel::keep(const std::string &device, const Bindings &bindings) {
    store.settings.set_value(device, Json(bindings));
    store.save();
}

// Returns "!" when refused, else the action that the input was taken from, empty if none. The
// checks need only fixed tables, so they come before the lock.
std::string ControlsModel::bind(const std::string &device, const std::string &action, int code, int slot) {
    if (!can_bind(device, code) || !defaults(device).count(action)) return "!";
    const std::lock_guard hold(store.lock);
    Bindings all = bindings(device);
    std::string taken_from;
    // The input is erased from the action itself too, so binding it again moves it rather than
    // doubling it.
    for (auto &[other, codes] : all)
        if (std::erase(codes, code) && other != action) taken_from = other;
    std::vector<int> &own = all[action];
    // With jump on Ctrl and Z, binding C in slot 0 gives C, Ctrl, Z, cut to C and Ctrl; slot 1
    // gives Ctrl, C, Z, cut to Ctrl and C.
    own.insert(slot <= 0 || own.empty() ? own.begin() : own.begin() + 1, code);
    if (own.size() > 2) own.resize(2);
    keep(device, all);
    return taken_from;
}

void ControlsModel::clear(const std::string &device, const std::string &action) {
    const std::lock_guard hold(store.lock);
    Bindings all = bindings(device);
    if (!all.count(action)) return;
    all[action].clear();
    keep(device, all);
}

// "keys" or "pad" resets that device alone, any other name both.
void ControlsModel::reset(const std::string &device) {
    const std::lock_guard hold(store.lock);
    if (device != "pad") store.settings.reset("keys");
    if (device != "keys") store.settings.reset("pad");
    store.save();
}

std::string ControlsModel::shown(const std::string &device, const std::string &action) const {
    std::vector<std::string> names;
    for (const int code : bound(device, action)) names.push_back(device == "pad" ? button_name(code) : key_name(code));
    return names.empty() ? "none" : join(names, ", ");
}

std::vector<ControlsModel::Row> ControlsModel::rows(const std::string &device, const std::string &engine) const {
    const KnownFamily &family = known_family(engine);
    std::vector<Row> result;
    for (const Action &action : LABELS) {
        const std::string name = action.name;
        if (!defaults(device).count(name)) continue;
        if (!family.has_pogo && (name == "pogo" || name == "quicksave" || name == "quickload")) continue;
        result.push_back({name, name == "fire" ? family.fire : action.label, shown(device, name)});
    }
    return result;
}

// Unchanged, fire answers to the scancodes of Space and Shift, then 100 and 105 for X and RT, then
// the touch button's code.
ControlTable ControlsModel::table() const {
    // What each action answers to besides its bindings: a pad's directions and the touch buttons.
    static const std::map<std::string, int> ALWAYS = {
        {"up", CODE_UP},           {"down", CODE_DOWN},       {"left", CODE_LEFT},       {"right", CODE_RIGHT},
        {"jump", CODE_TOUCH_JUMP}, {"pogo", CODE_TOUCH_POGO}, {"fire", CODE_TOUCH_FIRE}, {"status", CODE_TOUCH_STATUS},
    };
    const Bindings on_keys = bindings("keys"), on_pad = bindings("pad");
    ControlTable result;
    for (const Action &action : LABELS) {
        std::vector<int> &codes = result[action.name];
        const auto add = [&codes](int code) {
            if (code) codes.push_back(code);
        };
        if (const auto keys = on_keys.find(action.name); keys != on_keys.end())
            for (const int key : keys->second) add(scancode(key));
        if (const auto inputs = on_pad.find(action.name); inputs != on_pad.end())
            for (const int input : inputs->second) add(pad_code(input));
        if (const auto always = ALWAYS.find(action.name); always != ALWAYS.end()) add(always->second);
    }
    return result;
}
