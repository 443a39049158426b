// The sound device that everything audible shares. Without one, time passes all the same.
#pragma once

#include <SDL.h>

#include <atomic>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "platform/sound.h"

class SoundSource {
public:
    virtual ~SoundSource() = default;
    // Adds its next frames; on the device's thread. False: it has none until its owner asks for something.
    virtual bool mix(std::span<StereoFrame> out, int rate) = 0;
};

class SoundOutput : public std::enable_shared_from_this<SoundOutput> {
public:
    static std::shared_ptr<SoundOutput> shared();  // opened by its first user, closed by its last, and while all rest
    ~SoundOutput();

    void add(SoundSource *source);
    void remove(SoundSource *source);  // afterwards it isn't called any more
    int rate() const;
    bool has_device() const;
    void pass_time();  // without a device: takes from the sources what would have been played by now

private:
    void open();
    void close();
    void device_gone();
    void rest();
    bool still_fades() const;
    bool play(std::span<StereoFrame> out, int at_rate);  // false: nobody needs a device
    static void callback(void *self, uint8_t *bytes, int count);
    static int notice(void *self, SDL_Event *event);

    bool audio = false, told = false;
    std::atomic<int> expected{0};  // how many devices SDL should list, by those that it told of; any thread

    mutable std::mutex mutex;  // guards all below
    std::vector<SoundSource *> sources;
    std::vector<StereoFrame> fading;  // the ends of those that were removed
    SDL_AudioDeviceID device = 0;
    int device_rate = SOUND_RATE;
    int64_t silent_since = 0;  // up to where pass_time has come
    int64_t next_look = 0;     // when to look for a device again; 0: there never was one
    int unneeded = 0;          // frames since anybody needed the device
};
