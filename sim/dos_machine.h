// The simulated PC that every engine runs on. Nothing in an engine waits on real time: it spends machine time here, and
// the clock runs through the retraces, timer ticks, key events and picture bands that fall due on the way.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "sim/ega_card.h"

// What is heard of the PC, in the order in which it happened.
struct SoundEvent {
    enum Kind : uint8_t {
        SPEAKER,  // value: timer ticks per period of the tone; 0 is silence
        ADLIB,    // value: the byte written to the chip's register `reg`
        EFFECT,   // value: the game's number of a sound that starts; speaker or chip play it by themselves
    };
    int64_t at = 0;  // machine time
    Kind kind = SPEAKER;
    uint16_t value = 0;
    uint8_t reg = 0;
    bool operator==(const SoundEvent &) const = default;
};

// The clock, timer and port state: what a snapshot holds besides the card. Times are in units of 1/1000 timer tick.
struct DosClock {
    static constexpr int64_t NEVER = int64_t(1) << 62;

    int64_t now = 0;
    int64_t next_vbl = 0, last_vbl = -(int64_t(1) << 60);  // retrace starts
    int64_t vbl_count = 0;
    int64_t display_due = NEVER;  // the next band of the picture
    int band = 0;

    int pit0_reload = 65536;  // timer channel 0, in ticks
    int64_t next_tick = 65536000;
    int64_t tick_count = 0;
    uint8_t pit0_low = 0, pit2_low = 0;
    bool pit0_expect_high = false, pit2_expect_high = false;
    uint16_t pit2_count = 0;  // timer channel 2: the speaker's pitch
    uint8_t port60 = 0, port61 = 0;
    int64_t instr_rem = 0;

    size_t key_index = 0;     // key events delivered or skipped so far
    size_t script_index = 0;  // the first script entry not yet delivered
    int held_key = -1;        // the key that repeats
    int64_t next_repeat = 0, repeats_end = 0;
    int64_t last_key = -NEVER;  // when the last key event fell due

    bool operator==(const DosClock &) const = default;
};

class DosMachine : public DosClock {
public:
    static constexpr int64_t PIT_HZ = 1193182, UNIT = 1000, SECOND = PIT_HZ * UNIT;
    static constexpr int64_t VBL_PERIOD = 17024567;  // about 70.086 Hz
    static constexpr int64_t RETRACE_LEN = 76000;
    static constexpr int LINES_PER_REFRESH = 449, LINES_AFTER_RETRACE = 37, BAND_ROWS = 4;

    DosMachine() = default;
    DosMachine(const DosMachine &) = delete;
    DosMachine &operator=(const DosMachine &) = delete;

    // dos_machine.cpp: time. Each of these runs the clock, and with it the callbacks below, on the calling thread.
    void cpu_work(int64_t units);
    void instructions(int64_t n);  // at `cycles_per_ms`; fractions carry over to the next charge
    void advance_to(int64_t target);
    void wait_retrace_end();    // returns at once outside a retrace
    void wait_retrace_start();  // always the next one
    void wait_in_retrace();     // returns at once inside a retrace
    void wait_vbl(int n);       // n fresh retrace starts; the one in progress doesn't count
    void poll();                // to the next event of any kind: for loops that wait for something
    void poll_event();          // to the next timer tick, retrace or key

    static int64_t seconds_to_units(double s);
    double seconds() const { return double(now) / double(SECOND); }
    bool in_retrace() const { return last_vbl <= now && now < last_vbl + RETRACE_LEN; }
    void set_cycles(int64_t per_ms) { cycles_per_ms = per_ms, instr_rem = 0; }

    // dos_machine.cpp: ports. What the machine doesn't know goes to the card.
    void out8(int port, int value);
    void out16(int port, int value) { out8(port, value & 255), out8(port + 1, value >> 8 & 255); }
    int in8(int port);

    // dos_machine.cpp: sound. The speaker is heard through its ports; the rest is the engine's to tell.
    void adlib(int reg, int value) { note_sound(SoundEvent::ADLIB, value, reg); }
    void effect(int number) { note_sound(SoundEvent::EFFECT, number); }
    bool record_sounds = false;
    std::vector<SoundEvent> sounds;  // their consumer empties it

    // dos_machine_keys.cpp: the keyboard. Held keys repeat as on a PC.
    void key_down_now(int scancode);  // the player's keys, from inside `pace`
    void key_up_now(int scancode);
    void add_key(double at, int scancode, double hold = 0.1);  // scripted runs; times in seconds
    void add_key_after(const std::string &mark, double after, int scancode, double hold = 0.1);
    void mark(const std::string &name);     // a moment that scripted keys can wait for; the first call counts
    bool cancel_key(int code, int64_t at);  // a scheduled key byte that hasn't happened yet

    struct Snapshot {
        DosClock clock;
        EgaCard::Snapshot card;
        int64_t owed_accesses = 0;  // counted by the card, not yet charged
        bool operator==(const Snapshot &) const = default;
    };
    Snapshot snapshot() const;
    void restore(const Snapshot &s);

    EgaCard card;

    // Called inside the clock's loop; an unset one is skipped. None of them may spend machine time or throw.
    std::function<void()> pace;        // before every step: the host paces real time and hands in keys
    std::function<void()> int8;        // every timer tick
    std::function<void()> int9;        // every key event, its byte in port60
    std::function<void()> on_display;  // once a refresh, when the card's frame is complete
    std::function<void()> on_limit;    // once, when `time_limit` is reached
    int64_t time_limit = -1;
    bool limit_fired = false;

    // Set before the run.
    int64_t vbl_period = VBL_PERIOD;
    int64_t timer_offset = 0;      // added to the first tick after channel 0 is programmed
    int64_t vga_access_units = 0;  // charged for each access to the card
    int64_t cycles_per_ms = 0;     // 0: instructions cost nothing

    int repeat_pause_ms = 500;  // before a held key repeats; 0 or less: never
    int repeat_rate_ms = 33;
    double repeat_phase_ms = 0;  // of the keyboard's own millisecond grid

    std::map<std::string, int64_t> marks;

private:
    struct ScriptKey {
        int64_t at;
        uint8_t code;  // bit 7: release
    };
    struct KeyAfterMark {
        std::string mark;
        double after;
        int scancode;
        double hold;
    };
    void run_to(int64_t target);
    void deliver(int64_t t);
    void start_retrace(int64_t t);
    void scan_band(int64_t t);
    void settle();
    bool speaker_on() const { return (port61 & 3) == 3; }
    void note_speaker() { note_sound(SoundEvent::SPEAKER, speaker_on() ? pit2_count : 0); }
    void note_sound(SoundEvent::Kind kind, int value, int reg = 0);

    void schedule(int64_t at, int code);
    void schedule_press(int64_t at, int scancode, double hold);
    uint8_t take_key();  // moves past the next key event and gives its byte
    void skip_past_key();
    void follow_held_key(const ScriptKey &key);
    bool repeat_is_next() const;
    int64_t repeat_step() const;
    void plan_key();

    int64_t next_key = NEVER;  // when the next key event falls due
    int64_t charged_accesses = 0;
    std::vector<ScriptKey> key_script;  // in order of time
    std::vector<KeyAfterMark> keys_after_mark;
};
