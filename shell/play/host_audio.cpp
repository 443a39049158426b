/*
 * Each output sample first takes in what is due at the clock t, in the order game events,
 * replacement effects, music, then mixes chips and speaker into one value for both sides. The
 * queues are read only from the front, so their times must not fall. All register writes but one
 * pass through write(), which picks the chip. The mutex keeps configure() from changing volumes or
 * chips in the middle of a render.
 */
#include "shell/play/host_audio.h"

#include <algorithm>
#include <cmath>
#include <utility>

static constexpr size_t RECORD = 4;       // register, value, delay in ticks (two bytes)
static constexpr int EFFECTS_KEY = 0xB0;  // holds channel 0's note

HostAudio::HostAudio() : opl(make_opl_chip()) {}

void HostAudio::configure(double music_level, double effects_level) {
    const std::lock_guard lock(mutex);
    music_volume = std::clamp(music_level, 0.0, 1.0);
    effects_volume = std::clamp(effects_level, 0.0, 1.0);
    // Once made, the second chip stays, even if the volumes become equal again.
    if (music_volume == effects_volume || !opl || opl_fx) return;
    opl_fx = make_opl_chip();
    opl->write(EFFECTS_KEY, 0);  // the end of an effect that sounds now goes to the other chip
}

bool HostAudio::is_effects_register(int reg) {
    switch (reg) {
        case 0x20:
        case 0x23:
        case 0x40:
        case 0x43:
        case 0x60:
        case 0x63:
        case 0x80:
        case 0x83:
        case 0xA0:
        case 0xB0:
        case 0xC0:
        case 0xE0:
        case 0xE3: return true;
        default: return false;
    }
}

bool HostAudio::is_shared_register(int reg) { return reg == 1 || reg == 4 || reg == 8 || reg == 0xBD; }

void HostAudio::write(int reg, int value) {
    if (!opl) return;
    chips_sound = true;
    // With two chips, channel 0's registers reach only the second, shared ones both, and the rest
    // only the first.
    if (!opl_fx || !is_effects_register(reg)) opl->write(reg, value);
    if (opl_fx && (is_effects_register(reg) || is_shared_register(reg))) opl_fx->write(reg, value);
}

// Effects and music from other games expect all waveforms, and no drums.
std::vector<HostAudio::Write> HostAudio::prepare_chip(double at) {
    if (std::exchange(chip_prepared, true)) return {};
    return {{at, 1, 32}, {at, 0xBD, 0}};
}

// With writes left at 1.0 and 1.2, a new effect at 1.1 drops the one at 1.2 and keeps the other,
// so the queue stays sorted.
void HostAudio::play_sfx(double at, const std::vector<Write> &writes) {
    while (!sfx.empty() && sfx.back().at >= at) sfx.pop_back();
    for (const auto &list : {prepare_chip(at), writes}) sfx.insert(sfx.end(), list.begin(), list.end());
}

void HostAudio::play_music(double at, Bytes chunk) { music_queue.push_back({at, std::move(chunk)}); }

void HostAudio::apply_events(double to) {
    for (; !events.empty() && events.front().at <= to; events.pop_front()) {
        const Write &event = events.front();
        if (event.reg == SPEAKER) {
            // A count of 1193 gives about 1000 Hz.
            speaker_hz = event.value > 0 ? PIT_HZ / event.value : 0;
        } else {
            write(event.reg, event.value);
            ++writes_applied;
        }
    }
    for (; !sfx.empty() && sfx.front().at <= to; sfx.pop_front()) write(sfx.front().reg, sfx.front().value);
    apply_music(to);
}

void HostAudio::apply_music(double to) {
    while (!music_queue.empty() && music_queue.front().at <= to) {
        Track track = std::move(music_queue.front());
        music_queue.pop_front();
        // Channels 1 to 8 are let go, or the old track's last notes would sound on; channel 0 is
        // left to the effects.
        for (int key_off = 0xB1; key_off <= 0xB8; ++key_off) write(key_off, 0);
        const size_t stored = track.chunk.size() < 2 ? 0 : track.chunk.size() - 2;
        // A chunk of 10 bytes that claims 20 gives 8, so the copy stays inside it. Length 0 leaves
        // no records: silence.
        const size_t length = std::min<size_t>(stored ? word_at(track.chunk, 0) : 0, stored);
        music.assign(track.chunk.begin() + (length ? 2 : 0), track.chunk.begin() + (length ? 2 + length : 0));
        music_pos = 0;
        music_due = track.at;
        for (const Write &first : prepare_chip(track.at)) write(first.reg, first.value);
    }
    while (music.size() > RECORD && music_due <= to)
        if (!play_records(to)) music.clear();
}

// From the next record to the end of the track, or until one is due later. False when that took no time at all: such
// a track would never end.
bool HostAudio::play_records(double to) {
    const double began = music_due;
    const bool whole = music_pos == 0;
    for (; music_pos + RECORD <= music.size(); music_pos += RECORD) {
        if (music_due > to) return true;
        write(music[music_pos], music[music_pos + 1]);
        // 280 ticks add half a second. Counting from the due time, not from `to`, keeps rounding
        // to samples from adding up.
        music_due += word_at(music, music_pos + 2) / MUSIC_RATE;
    }
    music_pos = 0;
    // A pass resumed midway has already waited for a record, so only a pass from the first record
    // can prove that the track takes no time.
    return !whole || music_due > began;
}

double HostAudio::sample() {
    double sum = 0;
    if (opl && chips_sound) {
        sum = opl->sample() * music_volume;
        if (opl_fx) sum += opl_fx->sample() * effects_volume;
        sum *= OPL_VOLUME / 32768;
    }
    if (speaker_hz > 0) {
        // The phase is the part of a period gone by, and carries on when the pitch changes.
        speaker_phase = std::fmod(speaker_phase + speaker_hz / RATE, 1);
        sum += (speaker_phase < 0.5 ? SPEAKER_VOLUME : -SPEAKER_VOLUME) * effects_volume;
    }
    return std::clamp(sum, -1.0, 1.0);
}

void HostAudio::render(std::vector<StereoFrame> &out, int count, bool hold) {
    const std::lock_guard lock(mutex);
    for (; count > 0; --count) {
        if (!hold) apply_events(t);
        const float value = float(sample());
        out.push_back({value, value});
        if (!hold) t += 1.0 / RATE;
    }
}

void HostAudio::skip_to(double to) {
    const std::lock_guard lock(mutex);
    apply_events(to);
    // A time already passed doesn't turn the clock back.
    t = std::max(t, to);
}
