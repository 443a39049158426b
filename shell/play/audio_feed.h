// Keeps the sound of a running game a fixed time behind its machine: a thread of its own takes the game's sound events,
// has them turned into samples and fills the output.
#pragma once

#include <atomic>
#include <functional>
#include <thread>
#include <vector>

#include "shell/play/game_thread.h"
#include "shell/play/host_audio.h"
#include "shell/play/vedezu_sounds.h"

// What a game without music borrows from others.
struct BorrowedSounds {
    std::unique_ptr<VedezuSounds> from;  // none: nothing. This and what follows is set before the first step
    std::string game;                    // the one that borrows, "zuvu1"
    std::vector<std::string> names;      // of its effects, from 1 on
    std::function<int()> level;          // whose song is to be heard: 0 the world map, -1 none

    std::atomic<bool> effects{false}, music{false};  // as the player wishes, at any time
};

// What goes into the output at each step. Apart from threads and devices, so that it can be tried step by step.
class AudioFeed {
public:
    static constexpr double LATENCY = 0.12;  // seconds

    explicit AudioFeed(bool muted = false) : muted(muted) {}

    // The frames for an output with so much room that has missed so many frames.
    const std::vector<StereoFrame> &step(const std::vector<SoundEvent> &events, double machine_t, int room,
                                         uint64_t missing);

    // Frames of held sound that bring the output back to its latency, from the seconds in its queue and those of
    // machine time not yet rendered. 0 while there is enough.
    static int audio_refill(double held, double ready);

    HostAudio audio;
    BorrowedSounds borrowed;

private:
    void take_events(const std::vector<SoundEvent> &events);
    void change_song(double machine_t);
    void catch_up(double machine_t, double held);
    void note_late(double machine_t, const std::string &what);
    void note_missing(double machine_t, uint64_t missing);

    const bool muted;  // events take effect, nothing is heard
    bool started = false;
    int song_of = -1;  // the level whose song was begun last
    uint64_t missing_told = 0;
    double second_began = 0, least_late = 1e9;  // the least that was waiting, in the output and here, in this second
    double surplus = 0;                         // seconds of game time still to be left out
    double last_late = -1e9;
    std::vector<StereoFrame> frames;
};

class AudioThread {
public:
    explicit AudioThread(GameThread &game);
    ~AudioThread() { end(); }

    void start();
    void end();
    void set_paused(bool on) { stream.set_paused(on), stand_still(on); }
    void configure(double music, double effects) { feed.audio.configure(music, effects); }
    uint64_t missing() const { return stream.missing(); }  // frames that the device had to do without
    BorrowedSounds &borrowed() { return feed.borrowed; }

private:
    void run();
    void stand_still(bool on);

    GameThread &game;
    SoundStream stream;
    AudioFeed feed;
    std::atomic<bool> running{false}, standing{false};
    std::thread thread;
};
