// The clock and its events, the timer chip and the speaker gate.
#include "sim/dos_machine.h"

#include <algorithm>
#include <cmath>

static void call(const std::function<void()> &callback) {
    if (callback) callback();
}

// Rounds to a whole timer tick first, so the result is a multiple of 1000: 0.1 s is 119318.2 ticks
// and gives 119318000.
int64_t DosMachine::seconds_to_units(double s) { return std::llround(s * double(PIT_HZ)) * UNIT; }

// The only place where time passes. Events of one instant come one a pass, `pace` before each.
void DosMachine::run_to(int64_t target) {
    if (target < now) return;
    while (true) {
        // This may hand in keys and so move next_key, which is why the earliest event is picked
        // only afterwards.
        call(pace);
        const int64_t t = std::min(std::min(next_vbl, display_due), std::min(next_tick, next_key));
        if (t > target) break;
        if (next_key < now && t == next_key) {
            skip_past_key();
            continue;
        }
        // An overdue event is delivered at the present time; it can't turn the clock back.
        now = std::max(now, t);
        deliver(t);
        if (time_limit >= 0 && now >= time_limit && !limit_fired) {
            limit_fired = true;
            call(on_limit);
        }
    }
    now = target;
}

// Handles one event a call. When a tick and a key are due at the same instant the tick goes first,
// and the key, still due, comes in the next pass of run_to.
void DosMachine::deliver(int64_t t) {
    if (t == next_vbl) {
        start_retrace(t);
    } else if (t == display_due) {
        scan_band(t);
    } else if (t == next_tick) {
        ++tick_count;
        next_tick = t + pit0_reload * UNIT;  // before the handler, which may program another period
        call(int8);
    } else {
        port60 = take_key();
        call(int9);
    }
}

void DosMachine::start_retrace(int64_t t) {
    last_vbl = t;
    ++vbl_count;
    next_vbl = t + vbl_period;
    card.latch_start();
    band = 0;
    // At the default period a scan line is 17024567 / 449 = 37916 units. The first band comes 37
    // lines or 1402892 units after the retrace start, and the last, 49 steps of 303328 later,
    // still falls before the next retrace.
    display_due = t + vbl_period / LINES_PER_REFRESH * LINES_AFTER_RETRACE;
}

void DosMachine::scan_band(int64_t t) {
    if (band == 0) card.begin_frame();
    const int row = band * BAND_ROWS;
    card.scan_rows(row, row + BAND_ROWS);
    ++band;
    if (row + BAND_ROWS < EgaCard::HEIGHT) {
        display_due = t + vbl_period / LINES_PER_REFRESH * BAND_ROWS * 2;  // every row is two scan lines
    } else {
        display_due = NEVER;
        call(on_display);
    }
}

// Charges the card accesses made since the last time.
void DosMachine::settle() {
    const int64_t pending = card.accesses - charged_accesses;
    if (pending <= 0) return;
    // Marked before the clock runs, so that accesses made by callbacks meanwhile stay pending for
    // the next call and none is charged twice.
    charged_accesses = card.accesses;
    if (vga_access_units > 0) run_to(now + pending * vga_access_units);
}

void DosMachine::cpu_work(int64_t units) {
    settle();
    if (units > 0) run_to(now + units);
}

void DosMachine::instructions(int64_t n) {
    if (cycles_per_ms <= 0 || n <= 0) return;
    // At 3000 cycles per ms one instruction is 1193182000 / 3000000: 397 units are spent now, and
    // the remainder of 2182000 goes into the next charge.
    const int64_t total = n * SECOND + instr_rem, per_unit = cycles_per_ms * 1000;
    const int64_t units = total / per_unit;
    instr_rem = total - units * per_unit;
    cpu_work(units);
}

void DosMachine::advance_to(int64_t target) {
    settle();
    run_to(target);
}

void DosMachine::wait_retrace_end() {
    settle();
    if (in_retrace()) run_to(last_vbl + RETRACE_LEN);
}

void DosMachine::wait_retrace_start() {
    settle();
    run_to(next_vbl);
}

void DosMachine::wait_in_retrace() {
    settle();
    if (!in_retrace()) run_to(next_vbl);
}

void DosMachine::wait_vbl(int n) {
    for (int i = 0; i < n; ++i) {
        wait_retrace_end();
        wait_retrace_start();
    }
}

void DosMachine::poll() {
    settle();
    // run_to ignores a target in the past, so a loop that polls would otherwise never get beyond
    // an overdue key.
    if (next_key < now) return skip_past_key();
    run_to(std::min(std::min(next_tick, next_vbl), std::min(next_key, display_due)));
}

void DosMachine::poll_event() {
    settle();
    if (next_key < now) return skip_past_key();
    run_to(std::min({next_tick, next_vbl, next_key}));
}

void DosMachine::out8(int port, int value) {
    const uint8_t byte = uint8_t(value);
    switch (port) {
        case 0x43:  // timer control: the next byte for that channel is the low one
            if (byte >> 6 == 0) pit0_expect_high = false;
            if (byte >> 6 == 2) pit2_expect_high = false;
            break;
        case 0x40:
            if (pit0_expect_high) {
                const int count = pit0_low | byte << 8;
                // The chip takes a count of 0 as 65536. Low byte A9h and then high byte 04h make
                // 1193 ticks, about 1000 Hz.
                pit0_reload = count ? count : 65536;
                next_tick = now + pit0_reload * UNIT + timer_offset;
            } else {
                pit0_low = byte;
            }
            pit0_expect_high = !pit0_expect_high;
            break;
        case 0x42:
            if (pit2_expect_high) {
                pit2_count = uint16_t(pit2_low | byte << 8);
                note_speaker();
            } else {
                pit2_low = byte;
            }
            pit2_expect_high = !pit2_expect_high;
            break;
        case 0x61: {
            const bool was_on = speaker_on();
            // Stored before the comparison because speaker_on and note_speaker read it. Only a
            // change of bits 0 and 1 together counts: going from 1 to 3 notes a tone, and later
            // changes to other bits note nothing.
            port61 = byte;
            if (speaker_on() != was_on) note_speaker();
            break;
        }
        case 0x20: break;  // end of interrupt
        default: card.out8(port, byte);
    }
}

int DosMachine::in8(int port) {
    switch (port) {
        case 0x60: return port60;
        case 0x61: return port61;
        case 0x201: return 255;  // no joystick
        default: return card.in8(port);
    }
}

void DosMachine::note_sound(SoundEvent::Kind kind, int value, int reg) {
    if (record_sounds) sounds.push_back({now, kind, uint16_t(value), uint8_t(reg)});
}

DosMachine::Snapshot DosMachine::snapshot() const { return {*this, card.snapshot(), card.accesses - charged_accesses}; }

void DosMachine::restore(const Snapshot &s) {
    card.restore(s.card);
    static_cast<DosClock &>(*this) = s.clock;
    script_index = std::min(script_index, key_script.size());  // another machine's script was longer
    // The card's count isn't restored, so the debt is carried over as a difference: with 3
    // accesses owed and 500 counted here, 497 become the charged ones and the next settle charges
    // 3.
    charged_accesses = card.accesses - s.owed_accesses;
    // next_key isn't part of the snapshot; it follows from the restored clock and this machine's
    // own script, so it has to come last.
    plan_key();
}
