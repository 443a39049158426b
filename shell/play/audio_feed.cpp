#include "shell/play/audio_feed.h"

#include <algorithm>

#include "base/clock.h"
#include "base/shell_messages.h"
#include "base/text.h"

static constexpr double SKIP_MARGIN = 0.4;   // seconds beyond the latency before the sound jumps ahead
static constexpr double TOO_LATE = 0.2;      // seconds: as late all the time is more than the output needs
static constexpr double ON_TIME_AGAIN = 10;  // seconds without being late
static constexpr int64_t STEP_USEC = 5000;

int AudioFeed::audio_refill(double held, double ready) {
    const double there = held + ready;
    return there >= LATENCY / 3 ? 0 : int((LATENCY - there) * HostAudio::RATE);
}

void AudioFeed::take_events(const std::vector<SoundEvent> &events) {
    const bool effects = borrowed.from && borrowed.effects && borrowed.from->why_not("vedezu_sfx").empty();
    for (const SoundEvent &event : events) {
        const double at = double(event.at) / double(DosMachine::SECOND);
        switch (event.kind) {
            case SoundEvent::SPEAKER: audio.push_speaker(at, effects ? 0 : event.value); break;
            case SoundEvent::ADLIB: audio.push_opl(at, event.reg, event.value); break;
            case SoundEvent::EFFECT:  // heard through the other two, or by itself
                if (effects && event.value > 0 && event.value <= borrowed.names.size())
                    audio.play_sfx(
                        at, VedezuSounds::writes(borrowed.from->sound_for(borrowed.names[event.value - 1u]), at));
        }
    }
}

void AudioFeed::change_song(double machine_t) {
    if (!borrowed.from || !borrowed.from->is_ready()) return;
    const int wanted = borrowed.music ? borrowed.level() : -1;
    if (wanted == song_of) return;
    song_of = wanted;
    audio.play_music(machine_t, borrowed.from->music_for(borrowed.game, wanted));
}

const std::vector<StereoFrame> &AudioFeed::step(const std::vector<SoundEvent> &events, double machine_t, int room,
                                                uint64_t missing) {
    frames.clear();
    change_song(machine_t);
    take_events(events);
    if (muted) {
        audio.skip_to(machine_t);
        return frames;
    }
    if (!started) {
        if (machine_t <= LATENCY) return frames;
        audio.t = machine_t - LATENCY;
        started = true;
    }
    if (const double late = machine_t - audio.t; late > LATENCY + SKIP_MARGIN) {
        note_late(machine_t, text_format("fell %.2f s behind the game at %.2f s; skipped ahead", late, machine_t));
        audio.skip_to(machine_t - LATENCY);
    }
    note_missing(machine_t, missing);

    const double held = double(std::max(0, SoundStream::QUEUE - room)) / HostAudio::RATE;
    catch_up(machine_t, held);
    const int gap = std::min(audio_refill(held, machine_t - audio.t), room);
    audio.render(frames, gap, true);
    const int ready = std::max(0, int((machine_t - audio.t) * HostAudio::RATE));
    audio.render(frames, std::min(room - gap, ready));
    return frames;
}

// A device that stood still for a moment, or runs a little slow, leaves more sound waiting than the output needs, and
// everything after it would be late. What there is too much of is left out. A device takes its sound in blocks: only
// what was there all through a second of game time is too much.
void AudioFeed::catch_up(double machine_t, double held) {
    least_late = std::min(least_late, held + machine_t - audio.t);
    if (machine_t - second_began >= 1) {
        if (least_late > TOO_LATE) {
            note_late(machine_t, text_format("was %.2f s late at %.2f s; caught up", least_late, machine_t));
            surplus = least_late - LATENCY;
        }
        least_late = held + machine_t - audio.t;
        second_began = machine_t;
    }
    if (surplus <= 0) return;
    const double left_out = std::min(surplus, machine_t - audio.t);  // the rest as soon as the game has come so far
    audio.skip_to(audio.t + left_out);
    surplus -= left_out;
}

// A device that stands still or is always slow is told once: the log has room for other things.
void AudioFeed::note_late(double machine_t, const std::string &what) {
    if (machine_t - last_late > ON_TIME_AGAIN) ShellMessages::note("Audio: " + what);
    last_late = machine_t;
}

void AudioFeed::note_missing(double machine_t, uint64_t missing) {
    if (machine_t >= 2 * LATENCY && missing > missing_told)
        ShellMessages::note(text_format(
            "Audio: the output ran dry (%d frames, %d in all) at game time %.2f s; %.3f s of sound was ready",
            missing - missing_told, missing, machine_t, machine_t - audio.t));
    missing_told = missing;
}

AudioThread::AudioThread(GameThread &game) : game(game), feed(game.speed > 1) {}

void AudioThread::start() {
    running = true;
    thread = std::thread([this] { run(); });
}

void AudioThread::end() {
    running = false;
    stand_still(false);
    if (thread.joinable()) thread.join();
}

void AudioThread::stand_still(bool on) {
    standing = on;
    standing.notify_one();
}

void AudioThread::run() {
    while (running) {
        const double machine_t = game.machine_t();  // before the events: none that is due may be missing
        stream.push(feed.step(game.take_sounds(), machine_t, stream.room(), stream.missing()));
        sleep_usec(STEP_USEC);
        standing.wait(true);
    }
}
