#include "shell/play/host_input.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>
#include <vector>

#include "sim/scancodes.h"

namespace {

constexpr int LIVE_RETRACES = 6;

// Directions of the left stick, numbered above every button and trigger.
enum Stick : int { STICK_UP = 200, STICK_DOWN, STICK_LEFT, STICK_RIGHT };

struct Direction {
    int stick, button;  // the two ways to say it on a pad
    int arrow;          // the arrow key's scancode
    int code;           // the program's own
};
const Direction DIRECTIONS[] = {
    {STICK_UP, PAD_UP, Scancodes::KEY_UP, ControlsModel::CODE_UP},
    {STICK_DOWN, PAD_DOWN, Scancodes::KEY_DOWN, ControlsModel::CODE_DOWN},
    {STICK_LEFT, PAD_LEFT, Scancodes::KEY_LEFT, ControlsModel::CODE_LEFT},
    {STICK_RIGHT, PAD_RIGHT, Scancodes::KEY_RIGHT, ControlsModel::CODE_RIGHT},
};

const Direction *direction_of(int input) {
    for (const Direction &direction : DIRECTIONS)
        if (input == direction.stick || input == direction.button) return &direction;
    return nullptr;
}

int menu_scancode(int button) {
    switch (button) {
        case PAD_A:
        case PAD_Y: return Scancodes::KEY_ENTER;
        case PAD_B: return Scancodes::KEY_ESC;
        case PAD_X: return Scancodes::KEY_SPACE;
        default: return 0;
    }
}

}  // namespace

bool HostInput::controls_live() const {
    return !engine.shell_menu_keys && vbl_count() - engine.controls_read_vbl <= LIVE_RETRACES;
}

void HostInput::put(int scancode, bool down, KeySource from, std::optional<char> letter) {
    send(scancode, down, from, letter);
    last_press = clock();
    if (down)
        held.insert(scancode);
    else
        held.erase(scancode);
}

void HostInput::release_all() {
    while (!held.empty()) put(*held.begin(), false);
    pad_sent.clear();
    touch_sent.clear();
    chord_held.clear();
    chord_since = -1;
}

// None: as on a PC's keyboard. 0: nothing that DOS has, or nobody knows: the system doesn't tell what Shift makes of a sign.
static std::optional<char> typed_letter(const Event &event) {
    const int key = event.key;
    if (key >= 'A' && key <= 'Z') return char(event.shift != event.caps ? key : key - 'A' + 'a');
    if (key <= KEY_SPACE || key > '~') return std::nullopt;
    const bool as_on_a_pc = event.sign == key;
    const bool is_digit = key >= '0' && key <= '9';  // printed only with Shift on some keyboards
    if (event.shift) return as_on_a_pc ? std::nullopt : std::optional(is_digit ? char(key) : '\0');
    // An accent waits for its letter. Some systems tell none, others the sign.
    const bool is_accent = !as_on_a_pc && (event.sign == '^' || event.sign == '`' || event.sign == '~');
    return event.sign <= '~' && !is_accent ? char(event.sign) : '\0';
}

bool HostInput::key(const Event &event) {
    if (event.repeat) return true;  // the machine repeats held keys itself
    if (capture(event)) return true;
    const int scancode = ControlsModel::scancode(event.key);
    if (!scancode) return false;
    const std::optional<char> letter = engine.shell_reads_text ? typed_letter(event) : std::nullopt;
    put(scancode, event.type == Event::KEY_PRESS, KeySource::KEYBOARD, letter);
    return true;
}

// The other stick does nothing, and none stands quite still.
static bool presses(const Event &event) {
    switch (event.type == Event::PAD_MOVE ? event.axis : -1) {
        case AXIS_LEFT_X:
        case AXIS_LEFT_Y: return std::abs(event.value) >= HostInput::STICK_DEADZONE;
        case AXIS_LEFT_TRIGGER:
        case AXIS_RIGHT_TRIGGER: return event.value > 0.5f;
        default: return event.type == Event::PAD_PRESS;
    }
}

void HostInput::pad(const Event &event) {
    if (presses(event)) pad_device = event.pad;
    const bool button = event.type != Event::PAD_MOVE;
    const bool completes_chord = button && chord(event);
    if (capture(event) || completes_chord) return;
    if (button)
        pad_input(event.button, event.type == Event::PAD_PRESS);
    else
        axis(event);
}

void HostInput::axis(const Event &event) {
    const auto want = [this](int input, bool on) {
        if (on != (pad_sent.count(input) > 0)) pad_input(input, on);
    };
    switch (event.axis) {
        case AXIS_LEFT_X:
            want(STICK_LEFT, event.value <= -STICK_DEADZONE);
            want(STICK_RIGHT, event.value >= STICK_DEADZONE);
            break;
        case AXIS_LEFT_Y:
            want(STICK_UP, event.value <= -STICK_DEADZONE);
            want(STICK_DOWN, event.value >= STICK_DEADZONE);
            break;
        case AXIS_LEFT_TRIGGER: want(ControlsModel::PAD_LT, event.value > 0.5f); break;
        case AXIS_RIGHT_TRIGGER: want(ControlsModel::PAD_RT, event.value > 0.5f); break;
        default: break;
    }
}

void HostInput::pad_input(int input, bool down) {
    const auto sent = pad_sent.find(input);
    if (!down) {
        if (sent == pad_sent.end()) return;
        const int scancode = sent->second;
        pad_sent.erase(sent);
        put(scancode, false, KeySource::PAD);
    } else if (sent == pad_sent.end()) {
        const int scancode = scancode_of(input);
        if (!scancode) return;
        pad_sent[input] = scancode;
        put(scancode, true, KeySource::PAD);
    }
}

int HostInput::scancode_of(int input) const {
    if (input == PAD_START) return Scancodes::KEY_ESC;
    const Direction *direction = direction_of(input);
    if (text_entry()) return direction ? direction->code : menu_scancode(input);
    if (const int scancode = quick_scancode(input)) return scancode;
    if (direction) return controls_live() ? direction->code : direction->arrow;
    return controls_live() ? ControlsModel::pad_code(input) : menu_scancode(input);
}

// Quicksave and quickload are keys of the games, another one in each family.
int HostInput::quick_scancode(int input) const {
    if (!options.get_bool("quicksave")) return 0;
    const auto bound = [&](const char *action) {
        const std::vector<int> inputs = controls.buttons(action);
        return std::find(inputs.begin(), inputs.end(), input) != inputs.end();
    };
    if (bound("quicksave")) return known_family(family).quicksave_key;
    return bound("quickload") ? Scancodes::KEY_F9 : 0;
}

// The touch controls' arrows move Zuvu whatever keys the player has given that to.
void HostInput::touch(int code, bool down) {
    if (down) {
        touched();
        int scancode = code;
        if (text_entry() || controls_live())
            for (const Direction &direction : DIRECTIONS)
                if (code == direction.arrow) scancode = direction.code;
        touch_sent[code] = scancode;
        put(scancode, true, KeySource::TOUCH);
        return;
    }
    const auto sent = touch_sent.find(code);
    const int scancode = sent == touch_sent.end() ? code : sent->second;
    if (sent != touch_sent.end()) touch_sent.erase(sent);
    put(scancode, false, KeySource::TOUCH);
}

// The game's binding page waits for a key or a button. Escape and Start give up, whatever it waits for.
bool HostInput::capture(const Event &event) {
    const Capture wanted = engine.controls_capture;
    if (wanted == Capture::NONE) return false;
    std::optional<int> code;
    if (event.type == Event::KEY_PRESS) {
        if (event.key == KEY_ESCAPE)
            code = -1;
        else if (wanted == Capture::KEYS)
            code = event.key;
    } else if (event.type == Event::PAD_PRESS) {
        if (event.button == PAD_START)
            code = -1;
        else if (wanted == Capture::PAD)
            code = event.button;
    } else if (event.type == Event::PAD_MOVE && wanted == Capture::PAD && event.value > 0.5f) {
        if (event.axis == AXIS_LEFT_TRIGGER) code = ControlsModel::PAD_LT;
        if (event.axis == AXIS_RIGHT_TRIGGER) code = ControlsModel::PAD_RT;
    }
    if (code) engine.give_captured(*code);
    return code.has_value();
}

// Back and Start held together on one pad. True for the press that completes them: the game doesn't get it.
bool HostInput::chord(const Event &event) {
    if (event.button != PAD_BACK && event.button != PAD_START) return false;
    std::set<int> &down = chord_held[event.pad];
    if (event.type == Event::PAD_RELEASE) {
        down.erase(event.button);
        if (chord_pad == event.pad) chord_since = -1;
        return false;
    }
    if (!down.insert(event.button).second || down.size() < 2) return false;
    chord_pad = event.pad;
    chord_since = clock();
    return true;
}

// A direction that was held before the game looked at its controls (a level fades in) was sent as an arrow key, which
// may mean nothing there. It is never let go in between, so that a game can tell it from a new press.
void HostInput::turn_arrows_into_moves() {
    if (!controls_live()) return;
    for (const auto &[sent, from] : {std::pair(&pad_sent, KeySource::PAD), {&touch_sent, KeySource::TOUCH}})
        for (auto &[input, scancode] : *sent)
            for (const Direction &direction : DIRECTIONS) {
                if (scancode != direction.arrow) continue;
                put(direction.code, true, from);
                put(std::exchange(scancode, direction.code), false, from);
            }
}

void HostInput::frame() {
    turn_arrows_into_moves();
    if (chord_since < 0 || clock() - chord_since < RESET_HOLD_USEC) return;
    chord_since = -1;
    reset_buttons();
}
