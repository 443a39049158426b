// Turns a game's timed sound events into samples: the AdLib chip, the PC speaker, and effects and music that replace
// a game's own. Its clock is machine time.
//
// One thread at a time pushes and renders; configure() may come from another.
#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <vector>

#include "base/bytes.h"
#include "platform/sound.h"

class HostAudio {
public:
    static constexpr int RATE = SOUND_RATE;
    static constexpr double PIT_HZ = 1193182;
    static constexpr double MUSIC_RATE = 560;  // ticks a second in a Zuvu 4 or 5 music chunk

    struct Write {
        double at;  // seconds
        int reg, value;
    };

    HostAudio();

    void configure(double music, double effects);  // volumes, 0 to 1

    // Times never go back.
    void push_opl(double at, int reg, int value) { events.push_back({at, reg, value}); }
    void push_speaker(double at, int count) { events.push_back({at, SPEAKER, count}); }  // 0: silence
    void play_sfx(double at, const std::vector<Write> &writes);  // in place of what is left of the last one
    void play_music(double at, Bytes chunk);                     // over and over; an empty chunk: silence

    // The next frames. With `hold` the clock stands still and what sounds now goes on sounding.
    void render(std::vector<StereoFrame> &out, int count, bool hold = false);  // adds to `out`
    void skip_to(double to);  // everything up to then takes effect unheard

    double t = 0;            // seconds
    int writes_applied = 0;  // to the chip, from events

    // What belongs to channel 0, where the games play their effects, and what the whole chip shares.
    static bool is_effects_register(int reg);
    static bool is_shared_register(int reg);

private:
    static constexpr int SPEAKER = -1;
    static constexpr double OPL_VOLUME = 0.6, SPEAKER_VOLUME = 0.2;

    void write(int reg, int value);
    std::vector<Write> prepare_chip(double at);  // once
    void apply_events(double to);
    void apply_music(double to);
    bool play_records(double to);
    double sample();

    std::deque<Write> events, sfx;
    double speaker_hz = 0, speaker_phase = 0;
    bool chip_prepared = false;

    struct Track {
        double at;
        Bytes chunk;
    };
    std::deque<Track> music_queue;
    Bytes music;           // the records of the track that plays
    size_t music_pos = 0;  // the next one
    double music_due = 0;

    std::mutex mutex;  // guards the volumes and the chips
    double music_volume = 1, effects_volume = 1;
    std::unique_ptr<OplChip> opl, opl_fx;  // the second for effects, once the volumes have differed
    bool chips_sound = false;              // they are silent until the first write
};
