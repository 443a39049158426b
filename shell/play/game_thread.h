// One game running on a thread of its own: its pace against real time, the player's keys going in, and frames and sound
// events coming out.
#pragma once

#include <array>
#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>
#include <vector>

#include "games/engine/game_engine.h"
#include "render/frame_view.h"
#include "sim/dos_machine.h"

class GameThread {
public:
    static constexpr int64_t CATCH_UP_USEC = 14268;  // one refresh of the PC's display: what may be caught up with

    // The engine stands on the machine, ready to run.
    GameThread(DosMachine &vm, GameEngine &engine, double speed = 1);
    ~GameThread() { end(); }
    GameThread(const GameThread &) = delete;
    GameThread &operator=(const GameThread &) = delete;

    void start();
    void stop() { stopping = true, wake(); }  // the game ends at its next step, also out of a pause
    bool done() const { return is_done; }
    void end();  // stops, waits for the thread, and lets go of the machine; engine and machine are the caller's again

    void send_key(int scancode, bool down, KeySource from = KeySource::KEYBOARD, std::optional<char> letter = {});
    // Keys sent before a pause reach the game before it stands still; afterwards it goes on where it stopped.
    void set_paused(bool on) { pausing = on, wake(); }

    // Does something with the engine on the game's own thread, at its next step, and waits for it. False: the game ended
    // first.
    bool visit(const std::function<void(GameEngine &)> &what);

    FramePtr new_frame();                   // the newest since the last call, or none
    std::vector<SoundEvent> take_sounds();  // since the last call, for the thread that makes them audible
    double machine_t() const { return seconds; }
    double even_t() const;  // the same without the game's little leaps ahead of the clock: for smooth motion
    int64_t vbl_count() const { return retraces; }
    int frames_made() const { return frames; }
    int stalls_dropped() const { return stalls; }  // times the game was too late to catch up

    const double speed;

private:
    struct Key {
        int scancode;
        bool down;
        KeySource from;
        std::optional<char> letter;
    };
    void run();
    void pace();
    void receive_visitor();
    void hand_in_keys();
    void hand_over_sounds();
    void stand_still();
    void wake();  // a game that stands still looks whether it still should
    void keep_time();
    void on_display();
    int64_t real_usec() const;  // what machine time takes at this speed

    DosMachine &vm;
    GameEngine &engine;
    std::thread thread;

    std::atomic<bool> stopping{false}, pausing{false}, is_done{false};
    std::atomic<bool> keys_waiting{false};
    std::atomic<const std::function<void(GameEngine &)> *> visitor{nullptr};
    std::atomic<double> seconds{0};
    std::atomic<int64_t> start_usec{0};  // the clock when machine time 0 was, or would have been
    std::atomic<int64_t> retraces{0};
    std::atomic<int> frames{0}, stalls{0};

    std::condition_variable woken;
    std::mutex mutex;  // guards what follows; held for copying only
    std::vector<Key> keys;
    std::vector<SoundEvent> sounds;
    std::shared_ptr<GameFrame> newest;

    // The game thread's own
    int64_t keys_until = 0;  // machine time up to which a pause, or the next typed letter, waits for a key to arrive
    std::deque<Key> keys_due;
    std::array<int64_t, 128> pressed_at;  // machine time, by scancode
};
