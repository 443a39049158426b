// The keyboard: a script of presses and releases in order of time, and the repeats of the key that is held.
#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "base/text.h"
#include "sim/dos_machine.h"

namespace {

constexpr int64_t MS = DosMachine::PIT_HZ;  // a millisecond in machine time
constexpr int64_t KEY_DELAY = 357955;       // 0.3 ms from a key stroke to its byte at the PC
constexpr int64_t REPEATS_LAST = 60000 * MS;

}  // namespace

void DosMachine::key_down_now(int scancode) { schedule(now + 1, scancode & 127); }
void DosMachine::key_up_now(int scancode) { schedule(now + 1, (scancode & 127) | 128); }

void DosMachine::add_key(double at, int scancode, double hold) { schedule_press(seconds_to_units(at), scancode, hold); }

void DosMachine::add_key_after(const std::string &mark, double after, int scancode, double hold) {
    keys_after_mark.push_back({mark, after, scancode, hold});
}

void DosMachine::mark(const std::string &name) {
    if (!marks.emplace(name, now).second) return;
    for (const KeyAfterMark &key : keys_after_mark)
        if (key.mark == name) schedule_press(now + seconds_to_units(key.after), key.scancode, key.hold);
}

void DosMachine::schedule_press(int64_t at, int scancode, double hold) {
    schedule(at, scancode & 127);
    schedule(at + seconds_to_units(hold), (scancode & 127) | 128);
}

void DosMachine::schedule(int64_t at, int code) {
    if (at < last_key) log_error("DosMachine: adding a key changed events already delivered");
    const auto later = std::upper_bound(key_script.begin() + script_index, key_script.end(), at,
                                        [](int64_t time, const ScriptKey &key) { return time < key.at; });
    key_script.insert(later, {at, uint8_t(code)});
    plan_key();
}

bool DosMachine::cancel_key(int code, int64_t at) {
    const auto key = std::find_if(key_script.begin() + script_index, key_script.end(),
                                  [&](const ScriptKey &k) { return k.at == at && k.code == uint8_t(code); });
    if (at <= now || key == key_script.end()) return false;
    key_script.erase(key);
    plan_key();
    return true;
}

int64_t DosMachine::repeat_step() const { return std::max(repeat_rate_ms, 1) * MS; }

bool DosMachine::repeat_is_next() const {
    if (held_key < 0 || repeat_pause_ms <= 0) return false;
    return next_repeat < (script_index < key_script.size() ? key_script[script_index].at : repeats_end);
}

void DosMachine::plan_key() {
    // A key held so long that it fell silent repeats again from now on, not from where it stopped.
    if (held_key >= 0 && next_repeat < now) {
        const int64_t step = repeat_step();
        next_repeat += (now - next_repeat + step - 1) / step * step;
    }
    if (repeat_is_next())
        next_key = next_repeat;
    else
        next_key = script_index < key_script.size() ? key_script[script_index].at : NEVER;
}

uint8_t DosMachine::take_key() {
    ++key_index;
    last_key = next_key;
    uint8_t code = uint8_t(held_key);
    if (repeat_is_next()) {
        next_repeat += repeat_step();
    } else {
        code = key_script[script_index].code;
        follow_held_key(key_script[script_index++]);
    }
    plan_key();
    return code;
}

// The keyboard looks at its keys every millisecond, counts whole milliseconds from there, and repeats only the key
// pressed last.
void DosMachine::follow_held_key(const ScriptKey &key) {
    if (key.code < 128) {
        const int64_t phase = std::llround(repeat_phase_ms * double(MS)), queued = key.at - KEY_DELAY;
        const int64_t tick = queued < phase ? phase : phase + ((queued - phase) / MS + 1) * MS;
        const int pause = key.code == held_key ? repeat_rate_ms : repeat_pause_ms;
        next_repeat = tick + (pause - 1) * MS + KEY_DELAY;
        held_key = key.code;
    } else if ((key.code & 127) == held_key) {
        held_key = -1;
    }
    repeats_end = next_repeat + REPEATS_LAST;
}

void DosMachine::skip_past_key() {
    log_error(text_format("DosMachine: an undelivered key event lies in the past (index %d)", key_index));
    take_key();
}
